// The small previews of the face designer. Each sizes the canvas that it is given.

import { shadeColor } from "../../../felt/window/needlework";
import type { Rect } from "../../../shell/geometry";
import type { Context2D } from "../../../shell/window/surface";
import { FACE_SIZE, portraitSeat } from "../face-seat";
import {
  createDefaultFaceBuilderSettings,
  FACE_BUILDER_FEATURE_KEYS,
  type FaceBuilderSettings,
  type FaceFeatureKey,
  normalizeFaceBuilderSettings,
} from "../face-settings";
import { renderFaceCanvas, skinOrFallback } from "./face-portrait";

interface ThumbnailCanvas {
  width: number;
  height: number;
  getContext(kind: "2d"): Context2D | null;
}

function drawThumbnail(
  canvas: ThumbnailCanvas,
  side: number,
  settings: FaceBuilderSettings,
  surfaceColor: string,
  crop: Rect,
): void {
  canvas.width = side;
  canvas.height = side;
  const context = canvas.getContext("2d");
  if (!context) return;
  // Drawn at twice the size that is shown, so that single stitches survive.
  const zoom = (2 * side) / crop.width;
  const face = renderFaceCanvas(settings, surfaceColor, Math.round(FACE_SIZE * zoom));
  context.fillStyle = shadeColor(skinOrFallback(surfaceColor), -0.18);
  context.fillRect(0, 0, side, side);
  context.drawImage(face, crop.x * zoom, crop.y * zoom, crop.width * zoom, crop.height * zoom, 0, 0, side, side);
  context.lineWidth = 2;
  context.strokeStyle = "rgba(255, 255, 255, 0.26)";
  context.strokeRect(1, 1, side - 2, side - 2);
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
  if (key === "nose" && nose) return around(nose.x, nose.y + 14, settings.profile === "avian" ? 200 : 130);
  if (key === "mouth") return around(mouth.x, mouth.y + 4, 160);
  return around(eyes.at(-1)!, key === "eyebrows" ? browY + 32 : eyeY - 12, 176);
}

/** One option at its plain size and in the user's colours, on the profile's default face. */
export function drawFeatureOptionThumbnail(
  canvas: ThumbnailCanvas,
  featureKey: FaceFeatureKey,
  optionId: string,
  value: unknown,
  surfaceColor: string,
): void {
  const { profile, facing, features } = normalizeFaceBuilderSettings(value);
  const sample = createDefaultFaceBuilderSettings(profile, facing);
  for (const key of FACE_BUILDER_FEATURE_KEYS) sample.features[key].color = features[key].color;
  sample.features[featureKey].typeId = optionId;
  drawThumbnail(canvas, 96, sample, surfaceColor, featureCrop(sample, featureKey));
}
