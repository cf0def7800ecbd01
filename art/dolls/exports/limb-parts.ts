import type { Canvas, SKRSContext2D } from "@napi-rs/canvas";
import { TAU } from "../../../src/shell/numbers";
import { apply, chain, type Matrix } from "../../felt/matrix";
import { blank, pixelsOf } from "../../felt/pictures";
import { frameAt, type Limb } from "../figure/limb";

export interface LimbSegment {
  part: Canvas;
  /** A round cap that lies under the part and closes its joint at any angle. */
  joint: Canvas;
}

/** Body units. A part reaches this far under the next, so that no hairline opens between them. */
const OVERLAP = 3;
const FAR = 400;

/** How far the cloth reaches to both sides of a joint, in body units. */
function halfWidthAt(picture: Canvas, frame: Matrix): number {
  const pixels = pixelsOf(picture);
  const isCloth = (across: number) => {
    const [x, y] = apply(frame, [across, 0]);
    return pixels[(Math.round(y) * picture.width + Math.round(x)) * 4 + 3]! > 128;
  };
  let halfWidth = 1;
  while (isCloth(halfWidth) && isCloth(-halfWidth)) halfWidth += 0.25;
  return halfWidth;
}

/** What lies inside all of the outlines, each traced in its own frame. */
function cutOut(picture: Canvas, ...outlines: (readonly [Matrix, (context: SKRSContext2D) => void])[]): Canvas {
  const context = blank(picture.width, picture.height);
  for (const [frame, trace] of outlines) {
    context.setTransform(...frame);
    context.beginPath();
    trace(context);
    context.clip();
  }
  context.resetTransform();
  context.drawImage(picture, 0, 0);
  return context.canvas;
}

/**
 * Cuts the picture of a whole limb into its three parts, from the body outwards.
 * @param toPixels From the limb's space to the picture.
 * @param cuffLength The last part takes this much of the one before, so that a cuff turns with its hand.
 */
export function cutLimb(picture: Canvas, limb: Limb, toPixels: Matrix, cuffLength: number): LimbSegment[] {
  const frames = [0, 1, 2].map((place) => chain(toPixels, frameAt(limb, place)));
  const startOf = (index: number) => (index === 2 ? -cuffLength : 0);
  const after = (index: number) =>
    [frames[index]!, (context: SKRSContext2D) => context.rect(-FAR, startOf(index), FAR * 2, FAR)] as const;
  const before = (index: number) =>
    [
      frames[index]!,
      (context: SKRSContext2D) => context.rect(-FAR, startOf(index) + OVERLAP - FAR, FAR * 2, FAR),
    ] as const;

  return frames.map((frame, index) => {
    const radius = halfWidthAt(picture, frame);
    const cap = (context: SKRSContext2D) => {
      context.arc(0, 0, radius, 0, TAU);
      if (index === 0) context.rect(-FAR, OVERLAP - FAR, FAR * 2, FAR);
    };
    return {
      part: index === 2 ? cutOut(picture, after(2)) : cutOut(picture, after(index), before(index + 1)),
      joint: cutOut(picture, [frame, cap]),
    };
  });
}
