// The small previews of the face designer. Each sizes the canvas that it is given.

import { paint, raiseNap, shadeColor } from "../../../felt/window/needlework";
import type { Rect } from "../../../shell/geometry";
import { type Context2D, createSurface } from "../../../shell/window/surface";
import { portraitSeat } from "../face-seat";
import {
  createDefaultFaceBuilderSettings,
  FACE_BUILDER_FEATURE_KEYS,
  type FaceBuilderSettings,
  type FaceFeatureKey,
  normalizeFaceBuilderSettings,
} from "../face-settings";
import { skinOrFallback } from "./face-portrait";
import { drawBrows } from "./glyphs/brows";
import { drawEyes } from "./glyphs/eyes";
import { drawMouth } from "./glyphs/mouths";
import { drawNose } from "./glyphs/noses";
import type { Sewing } from "./sewing";

const THUMBNAIL_SIDE = 96;

interface ThumbnailCanvas {
  width: number;
  height: number;
  getContext(kind: "2d"): Context2D | null;
}

/** A square around the feature; of a pair it shows one half, large enough to tell the options apart. */
function featureCrop(settings: FaceBuilderSettings, key: FaceFeatureKey): Rect {
  const { eyes, eyeY, browY, nose, mouth } = portraitSeat(settings);
  const around = (x: number, y: number, side: number) => ({
    x: x - side / 2,
    y: y - side / 2,
    width: side,
    height: side,
  });
  if (settings.profile === "avian" && (key === "nose" || key === "mouth")) return around(mouth.x, mouth.y - 16, 200);
  if (key === "nose" && nose) return around(nose.x, nose.y, settings.profile === "human" ? 96 : 120);
  if (key === "mouth") return around(mouth.x, mouth.y + 4, 150);
  return around(eyes.at(-1)!, key === "eyebrows" ? browY + 32 : eyeY - 12, 176);
}

/** Sews the feature and what it can't do without. Any other neighbor would only be cut in two by the frame. */
function sewAround(key: FaceFeatureKey, sewing: Sewing): void {
  if (key === "nose" || key === "mouth") {
    const isBeak = sewing.settings.profile === "avian";
    if (key === "mouth" || isBeak) drawMouth(sewing);
    if (key === "nose" || isBeak) drawNose(sewing);
  } else {
    drawEyes(sewing);
    drawBrows(sewing);
  }
}

/** One option at its plain size and in the user's colors, on a patch of the profile's skin. */
export function drawFeatureOptionThumbnail(
  canvas: ThumbnailCanvas,
  featureKey: FaceFeatureKey,
  optionId: string,
  value: unknown,
  surfaceColor: string,
): void {
  canvas.width = canvas.height = THUMBNAIL_SIDE;
  const target = canvas.getContext("2d");
  if (!target) return;

  const { profile, facing, features } = normalizeFaceBuilderSettings(value);
  const sample = createDefaultFaceBuilderSettings(profile, facing);
  for (const key of FACE_BUILDER_FEATURE_KEYS) sample.features[key].color = features[key].color;
  sample.features[featureKey].typeId = optionId;
  sample.base.skinTone = skinOrFallback(surfaceColor);

  // Drawn at twice the size that is shown, so that single stitches survive.
  const context = createSurface(2 * THUMBNAIL_SIDE, 2 * THUMBNAIL_SIDE);
  const { x, y, width, height } = featureCrop(sample, featureKey);
  context.scale(context.canvas.width / width, context.canvas.height / height);
  context.translate(-x, -y);
  const skin = new Path2D();
  skin.rect(x, y, width, height);
  const light = context.createLinearGradient(x, y, x, y + height);
  light.addColorStop(0, shadeColor(sample.base.skinTone, 0.05));
  light.addColorStop(1, sample.base.skinTone);
  paint(context, skin, light);
  raiseNap(context, skin);
  sewAround(featureKey, { context, settings: sample, seat: portraitSeat(sample), mood: {}, aspect: 1 });
  target.drawImage(context.canvas, 0, 0, THUMBNAIL_SIDE, THUMBNAIL_SIDE);
}
