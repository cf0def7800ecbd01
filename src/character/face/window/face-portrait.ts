// A face on a head of its own, as the designer shows it and as it is stored beside the project.

import {
  inLight,
  inShadow,
  isolated,
  paint,
  raiseNap,
  rubIn,
  runningStitch,
  smooth,
  thread,
} from "../../../felt/window/needlework";
import { HEX_COLOR_PATTERN, mixHex, withAlpha } from "../../../shell/color";
import { type Context2D, createSurface } from "../../../shell/window/surface";
import { FACE_CENTER, FACE_SIZE, portraitSeat } from "../face-seat";
import { type FaceBuilderSettings, normalizeFaceBuilderSettings } from "../face-settings";
import { withFeaturesInOrder } from "../feature-order";
import { drawFaceFeatures } from "./face-features";
import { faceOutline, HEAD_CENTER_Y } from "./face-outline";

const FALLBACK_SKIN = "#efc5a7";

/**
 * Text that is not a hex color gives the fallback, so the color mixing further on has a value it
 * can work with.
 */
export const skinOrFallback = (color: string) => (HEX_COLOR_PATTERN.test(color) ? color : FALLBACK_SKIN);

function drawCheekFeathers(context: Context2D, skin: string): void {
  for (const side of [-1, 1]) {
    for (const row of [0, 1, 2]) {
      // Each row starts 12 units nearer the center line and 24 lower: 150 out at y 326, then 138
      // at 350 and 126 at 374. `side` mirrors them.
      const [x, y] = [150 - 12 * row, 326 + 24 * row];
      const line = smooth(
        [FACE_CENTER + side * x, y],
        [FACE_CENTER + side * (x + 14), y + 9],
        [FACE_CENTER + side * (x + 28), y + 10],
      );
      thread(context, line, { color: inLight(skin, 0.3), width: 5 });
    }
  }
}

function drawHead(context: Context2D, settings: FaceBuilderSettings, skin: string): void {
  const outline = faceOutline(settings);
  // The small inner circle sits up and to the left of the outer one, so the light seems to come
  // from there. The plain skin color is reached at 62 percent, and the shade follows towards the
  // rim.
  const ball = context.createRadialGradient(205, 170, 24, 240, HEAD_CENTER_Y - 22, 275);
  ball.addColorStop(0, inLight(skin, 0.3));
  ball.addColorStop(0.62, skin);
  ball.addColorStop(1, inShadow(mixHex(skin, "#d8604c", 0.2), 0.2));
  paint(context, outline, ball);
  isolated(context, () => {
    context.clip(outline);
    context.strokeStyle = withAlpha(inShadow(skin, 0.5), 0.035);
    // The line width itself is the counter: seven strokes from 8 to 56. The clip keeps only their
    // inner halves, so the shade reaches 28 units inwards. All seven overlap at the edge, where
    // 0.035 each adds up to about 0.22, and they fade out towards the inside.
    for (context.lineWidth = 8; context.lineWidth < 60; context.lineWidth += 8) context.stroke(outline);
    if (settings.profile === "mammal") {
      const muzzleX = { front: FACE_CENTER, left: 136, right: 376 }[settings.facing];
      rubIn(context, [muzzleX, 340], [settings.facing === "front" ? 128 : 108, 96], inLight(skin, 0.72), 0.85, 0.6);
    }
    if (settings.profile === "avian") drawCheekFeathers(context, skin);
  });
  raiseNap(context, outline);
  // A second outline at 93.5 percent of the size keeps the seam inside the edge. It comes after
  // the nap so that the stitches lie on top.
  runningStitch(context, faceOutline(settings, 0.935), inLight(skin, 0.62), 4.4);
}

/** Clears a square of `size` pixels at the context's origin and draws the face into it. */
export function drawFaceBuilderFace(context: Context2D, value: unknown, skinColor: string, size: number): void {
  const settings = normalizeFaceBuilderSettings(value);
  const skinTone = skinOrFallback(skinColor);
  // Runs before the scaling, so `size` is still in the caller's units.
  context.clearRect(0, 0, size, size);
  isolated(context, () => {
    context.scale(size / FACE_SIZE, size / FACE_SIZE);
    drawHead(context, settings, skinTone);
    const seat = portraitSeat(settings);
    // Puts the checked skin color into the settings, so the features are given the same skin that
    // the head was painted with, the fallback included.
    const onThisSkin = { ...withFeaturesInOrder(settings, seat, seat), base: { ...settings.base, skinTone } };
    drawFaceFeatures({ context, settings: onThisSkin, seat, mood: {}, aspect: 1 });
  });
}

export function renderFaceCanvas(settings: unknown, skinColor: string, size = FACE_SIZE): OffscreenCanvas {
  const surface = createSurface(size, size);
  drawFaceBuilderFace(surface, settings, skinColor, size);
  return surface.canvas;
}

/** The face as a PNG. It needs a page: only a canvas element encodes without waiting. */
export function renderFaceDataUrl(settings: unknown, skinColor: string, size = FACE_SIZE): string {
  const canvas = Object.assign(document.createElement("canvas"), { width: size, height: size });
  // Without a 2D context nothing is drawn, and the result is the PNG of an empty canvas.
  canvas.getContext("2d")?.drawImage(renderFaceCanvas(settings, skinColor, size), 0, 0);
  return canvas.toDataURL("image/png");
}
