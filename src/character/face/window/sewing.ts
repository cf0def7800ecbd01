import type { FaceMood } from "../../../actions/faces/face-mood";
import { isolated } from "../../../felt/window/needlework";
import { hexToRgb, mixHex } from "../../../shell/color";
import type { Point } from "../../../shell/geometry";
import { smoothstep } from "../../../shell/numbers";
import type { Context2D } from "../../../shell/window/surface";
import { faceEyeCenters, featurePlace, featureScale, OFFSET_REACH } from "../face-layout";
import type { FaceSeat } from "../face-seat";
import type { FaceBuilderSettings, FaceFeatureSettings } from "../face-settings";

/** One face being drawn, on a context that is scaled to design units. */
export interface Sewing {
  context: Context2D;
  settings: FaceBuilderSettings;
  seat: FaceSeat;
  mood: FaceMood;
  /** Width over height of the box that will show the square. Glyphs are drawn that much taller, to come out round. */
  aspect: number;
}

/** −1 where outwards from the nose is to the left, else 1. */
export type Side = -1 | 1;

/** Runs `draw` around a place, in glyph units. */
export function atPlace({ context, aspect }: Sewing, place: Point, scale: Point, draw: () => void): void {
  isolated(context, () => {
    context.transform(scale.x, 0, 0, scale.y * aspect, place.x, place.y);
    draw();
  });
}

/** Runs `draw` for a nose or a mouth, which turns with a face that looks to the right. */
export function withFeatureTransform(
  sewing: Sewing,
  feature: FaceFeatureSettings,
  rest: Point,
  draw: () => void,
): void {
  const { x, y } = featureScale(feature);
  const { muzzleScale } = sewing.seat;
  const turn = sewing.settings.facing === "right" ? -1 : 1;
  atPlace(sewing, featurePlace(rest, feature), { x: turn * x * muzzleScale, y: y * muzzleScale }, draw);
}

export const lightness = (color: string) => hexToRgb(color).reduce((sum, channel) => sum + channel) / (3 * 255);

/** The thread for a line on bare skin: the chosen one, turned towards `rescue` where it would be lost on the skin. */
export function threadOnSkin({ settings }: Sewing, color: string, rescue = "#10060a"): string {
  const contrast = Math.abs(lightness(settings.base.skinTone) - lightness(color));
  return mixHex(color, rescue, 0.85 * (1 - smoothstep(0.12, 0.3, contrast)));
}

/** In profile, outwards is towards the back of the head. */
export function sideOf({ seat, settings }: Sewing, index: number): Side {
  if (seat.eyes.length === 1) return settings.facing === "right" ? -1 : 1;
  return index === 0 ? -1 : 1;
}

/** Runs `draw` for each half of a paired feature, with x pointing outwards. */
export function forEachSide(
  sewing: Sewing,
  feature: FaceFeatureSettings,
  restY: number,
  draw: (side: Side, index: number) => void,
): void {
  const { glyphScale } = sewing.seat;
  const scale = featureScale(feature);
  const y = restY + feature.offsetY * OFFSET_REACH;
  for (const [index, x] of faceEyeCenters(sewing.seat, feature).entries()) {
    const side = sideOf(sewing, index);
    atPlace(sewing, { x, y }, { x: side * scale.x * glyphScale, y: scale.y * glyphScale }, () => draw(side, index));
  }
}

/** Pupils and lashes belong to their eye: their own offset and spacing only nudge them on it, with x pointing outwards. */
export function nudgeOnEye({ offsetX, offsetY, spacing }: FaceFeatureSettings, side: Side, reach: number): Point {
  return { x: reach * (side * offsetX + 0.4 * (spacing - 1)), y: reach * offsetY };
}
