/*
 * Draws the mask on a real surface and reads single pixels back, for a face seen from the front
 * and from either side.
 */
import "../../../../tools/node-page";
import { expect, it } from "vitest";
import { computeFaceEffectLayout } from "../../../character/overlays/effect-layout";
import { createSurface } from "../../../shell/window/surface";
import { guessedFaceAnchor } from "../../figure/photo-face";
import { drawSleepMask } from "./sleep-mask";

it.each([undefined, "left", "right"] as const)(
  "covers the eyes of a photo that looks %s, and not its mouth",
  (side) => {
    const face = guessedFaceAnchor({ x: 100, y: 100 }, 240, side);
    const surface = createSurface(200, 200);
    drawSleepMask(surface, face, 1);
    const { eyeCenters, eyeY, mouthX, mouthY } = computeFaceEffectLayout(face);
    // The layout is relative to the anchor at 100, 100. The fourth byte of a pixel is its alpha.
    const alphaAt = (x: number, y: number) => surface.getImageData(100 + x, 100 + y, 1, 1).data[3];
    expect(eyeCenters.map((x) => alphaAt(x, eyeY))).toEqual(eyeCenters.map(() => 255));
    expect(alphaAt(mouthX, mouthY)).toBe(0);
  },
);
