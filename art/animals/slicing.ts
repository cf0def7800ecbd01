// Cutting one skin at its joints. The application bends a part only beyond its joint and lets all that lies before it
// follow the parent bone, so a cut square to the bone, just before the joint, stays closed at any angle.
import { type Canvas, ImageData } from "@napi-rs/canvas";
import type { Rect } from "../../src/shell/geometry";
import { smoothstep } from "../../src/shell/numbers";
import { blank, cropped, pixelsOf, release, visibleBounds } from "../felt/pictures";
import { gap, type Pt } from "../felt/points";

/** A picture and the box of the whole figure's picture that it covers. */
export interface Cutting {
  picture: Canvas;
  bounds: Rect;
}

/** Over how many pixels before the joint the outer part fades in, and for how many more the inner one lies beneath it. */
const FADE = 14;
const UNDERLAP = 6;

/** Crops the picture to what can be seen, and frees it. */
export function tighten(picture: Canvas, originX = 0, originY = 0): Cutting {
  const bounds = visibleBounds(picture, 2);
  if (!bounds) throw new Error("A part has no pixels");
  const tight = cropped(picture, bounds);
  release(picture);
  return { picture: tight, bounds: { ...bounds, x: bounds.x + originX, y: bounds.y + originY } };
}

/** Laid over `inner`, `outer` gives the uncut skin again: fuzz and shadow don't get denser where they overlap. */
export function cutAtJoint({ picture, bounds }: Cutting, joint: Pt, tip: Pt): { inner: Cutting; outer: Cutting } {
  const [alongX, alongY] = [(tip[0] - joint[0]) / gap(joint, tip), (tip[1] - joint[1]) / gap(joint, tip)];
  const inner = Uint8ClampedArray.from(pixelsOf(picture));
  const outer = inner.slice();
  for (let y = 0, at = 3; y < bounds.height; y++) {
    for (let x = 0; x < bounds.width; x++, at += 4) {
      const beyond = (bounds.x + x - joint[0]) * alongX + (bounds.y + y - joint[1]) * alongY;
      const alpha = inner[at]! / 255;
      const above = alpha * smoothstep(-FADE - UNDERLAP, -UNDERLAP, beyond);
      outer[at] = above * 255;
      if (beyond > 0) inner[at] = 0;
      else if (above < 1) inner[at] = ((alpha - above) / (1 - above)) * 255;
    }
  }
  release(picture);
  const cutting = (pixels: Uint8ClampedArray) => {
    const context = blank(bounds.width, bounds.height);
    context.putImageData(new ImageData(pixels, bounds.width, bounds.height), 0, 0);
    return tighten(context.canvas, bounds.x, bounds.y);
  };
  return { inner: cutting(inner), outer: cutting(outer) };
}

/** One cutting for each bone; `joints` holds their joints and then the tip of the last, in pixels. */
export function cutChain(skin: Cutting, joints: readonly Pt[]): Cutting[] {
  if (joints.length <= 2) return [skin];
  const { inner, outer } = cutAtJoint(skin, joints[1]!, joints[2]!);
  return [inner, ...cutChain(outer, joints.slice(1))];
}
