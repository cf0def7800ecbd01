import type { Canvas } from "@napi-rs/canvas";
import type { FaceBox } from "../../../src/pet-window/canvas/face-box";
import type { Size } from "../../../src/shell/geometry";
import { chain, type Matrix, scaling } from "../../felt/matrix";
import { fillOval, withStops } from "../../felt/paint";
import { blank, release } from "../../felt/pictures";
import type { Box } from "../../felt/points";
import { FACE_BOX } from "../figure/build";
import type { Pose } from "../figure/pose";
import { placeSkeleton } from "../figure/skeleton";
import { faceBoxFrame } from "../figure/skin";
import { viewFrom } from "../figure/view";
import type { Portrait } from "./portrait";
import { PICTURE_HEIGHT, type Sitter, standingIn } from "./sitter";

export const toPixels = (sitter: Sitter, size: Size): Matrix =>
  chain(scaling(size.height / PICTURE_HEIGHT), standingIn(sitter, size));

/**
 * Where the application draws the face, in fractions of the picture.
 * @param asFromFront Ignores the head's turn, for a chosen hairstyle: its head is always seen from the front.
 */
export function measureFaceBox(sitter: Sitter, pose: Pose, size: Size, asFromFront = false) {
  const { head, headView } = placeSkeleton(sitter.build, pose);
  const [a, b, c, d, x, y] = chain(toPixels(sitter, size), head, faceBoxFrame(asFromFront ? viewFrom(0) : headView));
  return {
    centerX: x / size.width,
    centerY: y / size.height,
    width: (Math.hypot(a, b) * sitter.build.faceBoxWidth) / size.width,
    height: (Math.hypot(c, d) * FACE_BOX.height) / size.height,
    rotation: Math.atan2(b, a),
  };
}

/** An oval about the face, in sizes of the face box. */
export const REACH = {
  /** All that an uploaded photo can spill onto. */
  photo: { centerY: 0, radiusX: 0.6, radiusY: 0.6 },
  /** Enough where a mask keeps the face on the skin, so that only glasses need covering. */
  glasses: { centerY: 0.14, radiusX: 0.58, radiusY: 0.4 },
};

/** The box around all that `foregroundOf` may return. */
export function foregroundBounds({ rotation = 0, ...box }: FaceBox, { width, height }: Size, reach = REACH.photo): Box {
  const [radiusX, radiusY] = [box.width * width * reach.radiusX, box.height * height * reach.radiusY];
  const [cosine, sine] = [Math.cos(rotation), Math.sin(rotation)];
  const down = box.height * height * reach.centerY;
  const [x, y] = [box.centerX * width - sine * down, box.centerY * height + cosine * down];
  const [reachX, reachY] = [Math.hypot(radiusX * cosine, radiusY * sine), Math.hypot(radiusX * sine, radiusY * cosine)];
  return [x - reachX, y - reachY, x + reachX, y + reachY];
}

/** What frames or covers the face: fringe, side locks, the hat's peak, a collar, a raised hand. */
export function foregroundOf({ picture, mask }: Portrait, box: FaceBox, reach = REACH.photo): Canvas {
  const { width, height } = picture;
  const context = blank(width, height);
  context.translate(box.centerX * width, box.centerY * height);
  context.rotate(box.rotation ?? 0);
  context.translate(0, box.height * height * reach.centerY);
  context.scale(box.width * width * reach.radiusX, box.height * height * reach.radiusY);
  // It fades out, so that no edge shows if it is bent differently from the body under it.
  const fading = withStops(context.createRadialGradient(0, 0, 0, 0, 0, 1), [0.85, "#fff"], [1, "rgba(255,255,255,0)"]);
  fillOval(context, fading, 0, 0, 1);
  context.resetTransform();
  context.globalCompositeOperation = "source-in";
  context.drawImage(picture, 0, 0);
  const skin = mask("face");
  context.globalCompositeOperation = "destination-out";
  context.drawImage(skin, 0, 0);
  release(skin);
  return context.canvas;
}
