import type { FaceMood } from "../../../actions/faces/face-mood";
import { inShadow, isolated, polygon, sampled } from "../../../felt/window/needlework";
import { withAlpha } from "../../../shell/color";
import type { Size } from "../../../shell/geometry";
import { TAU } from "../../../shell/numbers";
import type { Context2D } from "../../../shell/window/surface";
import { FACE_CENTER, FACE_SIZE } from "../face-seat";
import { createDefaultFaceBuilderSettings } from "../face-settings";
import type { SewnFace } from "../template-face-render";
import { drawFaceFeatures } from "./face-features";
import { faceOutline } from "./face-outline";

/** The bare skin of a doll's head, `share` of its size. */
function skinOutline(share: number): Path2D {
  const squarish = (value: number) => Math.sign(value) * Math.abs(value) ** 0.87;
  return polygon(
    sampled(64, (turn) => [
      FACE_CENTER + share * 217 * squarish(Math.cos(turn * TAU)),
      FACE_CENTER + share * 226 * squarish(Math.sin(turn * TAU)),
    ]),
  );
}

/** A stuffed head keeps its size, so a face shape is modelled on it with shadow: the cheeks recede outside its outline. */
function contourSkin(context: Context2D, { settings }: SewnFace): void {
  const plain = createDefaultFaceBuilderSettings(settings.profile);
  const form = ({ base, sculpt }: typeof plain) => JSON.stringify([base.shape, base.width, base.length, sculpt]);
  if (form(settings) === form(plain)) return;
  isolated(context, () => {
    context.clip(skinOutline(0.99));
    context.fillStyle = withAlpha(inShadow(settings.base.skinTone, 0.5), 0.03);
    for (let share = 0.9; share < 1.06; share += 0.02) {
      const outside = faceOutline(settings, share);
      outside.rect(0, 0, FACE_SIZE, FACE_SIZE);
      context.fill(outside, "evenodd");
    }
  });
}

/**
 * Sews a face into a box that is centered on the origin and stands for the template's face slot. The plush shows
 * wherever nothing is sewn. It takes a few milliseconds: for every frame, use `TemplateFaceLayers`.
 */
export function drawSewnFace(context: Context2D, face: SewnFace, box: Size, mood: FaceMood | null = null): void {
  const { settings, seat, aspect } = face;
  isolated(context, () => {
    context.transform(box.width / FACE_SIZE, 0, 0, box.height / FACE_SIZE, -box.width / 2, -box.height / 2);
    // An animal's head has a muzzle of its own, which no shadow would follow.
    if (seat.nose) contourSkin(context, face);
    drawFaceFeatures({ context, settings, seat, aspect, mood: mood ?? {} });
  });
}
