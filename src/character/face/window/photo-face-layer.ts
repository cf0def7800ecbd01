import { withAlpha } from "../../../shell/color";
import { clamp } from "../../../shell/numbers";
import { type Context2D, createSurface, type Picture } from "../../../shell/window/surface";
import type { FaceFit } from "../../project/face-fit";
import type { TemplateFaceSlot } from "../../templates/template-definition";
import { skinOrFallback } from "./face-portrait";

type BlendingSlot = Partial<Pick<TemplateFaceSlot, "skinTone" | "blendStrength" | "maskScaleX" | "maskScaleY">>;

/** "#rrggbb" of three or six hexadecimal digits, with or without the "#". */
function readSkinTone(text: string): string {
  const digits = text.trim().replace(/^#/, "");
  return skinOrFallback(`#${digits.length === 3 ? digits.replace(/./g, "$&$&") : digits}`);
}

function toneFilter({ brightness, warmth: given }: FaceFit): string {
  const warmth = clamp(given, -1, 1);
  return [
    `brightness(${Math.round(brightness * 100)}%)`,
    "contrast(96%)",
    `sepia(${Math.max(0, warmth) * 22}%)`,
    `saturate(${92 + 12 * Math.abs(warmth)}%)`,
    `hue-rotate(${warmth * (warmth < 0 ? 8 : 6)}deg)`,
    "blur(0.2px)",
  ].join(" ");
}

/** Covers the layer with rings of one color around the origin; each stop is a place from `inner` to `outer` and an alpha. */
function fillRings(
  context: Context2D,
  color: string,
  [inner, outer]: [number, number],
  stops: [number, number][],
): void {
  const gradient = context.createRadialGradient(0, 0, inner, 0, 0, outer);
  for (const [place, alpha] of stops) gradient.addColorStop(place, withAlpha(color, alpha));
  context.fillStyle = gradient;
  context.fillRect(-4 * outer, -4 * outer, 8 * outer, 8 * outer);
}

/** Matches a photo of a face to the template's skin and fades its edge. The square is drawn stretched over the slot. */
export function prepareFaceLayer(
  picture: Picture,
  fit: FaceFit,
  slot?: BlendingSlot | null,
  size = 512,
): OffscreenCanvas {
  const { skinTone = "", blendStrength = 0.14, maskScaleX = 0.86, maskScaleY = 1 } = slot ?? {};
  const skin = readSkinTone(skinTone);
  const layer = createSurface(size, size);
  layer.filter = toneFilter(fit);
  layer.drawImage(picture, 0, 0, size, size);
  layer.filter = "none";
  layer.translate(size / 2, size / 2);

  layer.globalCompositeOperation = "soft-light";
  layer.globalAlpha = blendStrength;
  fillRings(
    layer,
    skin,
    [0.18 * size, 0.5 * size],
    [
      [0, 0],
      [0.58, 0.18],
      [1, 1],
    ],
  );

  layer.globalCompositeOperation = "source-atop";
  layer.globalAlpha = 0.08 + 0.08 * fit.feather;
  fillRings(
    layer,
    skin,
    [0.2 * size, 0.52 * size],
    [
      [0.58, 0],
      [0.82, 0.25],
      [1, 0.72],
    ],
  );

  const solidUpTo = Math.max(0.5, 0.78 - 0.26 * fit.feather);
  layer.globalCompositeOperation = "destination-in";
  layer.globalAlpha = 1;
  layer.scale(maskScaleX, maskScaleY);
  fillRings(
    layer,
    "#ffffff",
    [0, size / 2],
    [
      [solidUpTo, 1],
      [solidUpTo + 0.56 * (1 - solidUpTo), 0.58],
      [0.96, 0.12],
      [1, 0],
    ],
  );
  return layer.canvas;
}
