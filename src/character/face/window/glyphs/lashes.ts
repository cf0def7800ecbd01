import { type Knot, paint, sampled, thread, threadOutline } from "../../../../felt/window/needlework";
import { lerp } from "../../../../shell/numbers";
import type { Context2D } from "../../../../shell/window/surface";
import { featureScale } from "../../face-layout";
import { drawnOptionId, type OptionIdOf } from "../../face-options";
import type { FaceFeatureSettings } from "../../face-settings";

interface LashGlyph {
  count: number;
  /** Where the first and the last lash grow: 0 is the inner corner and 1 the outer. */
  span: readonly [first: number, last: number];
  /** How long the first and the last lash are. */
  lengths: readonly [first: number, last: number];
  width: number;
  /** Added to the length in the middle of the row. */
  swell: number;
  /** Radians by which neighbors lean towards each other. */
  cross: number;
  /** Every other lash is this much of its length. */
  stagger: number;
  /** Length of a solid flick at the outer corner. */
  wing: number;
  /** Number of lashes under the eye. */
  lower: number;
}

const PLAIN: LashGlyph = {
  count: 3,
  span: [0.62, 0.84],
  lengths: [13, 16],
  width: 6,
  swell: 0,
  cross: 0,
  stagger: 1,
  wing: 0,
  lower: 0,
};

const LASH_GLYPHS: Record<OptionIdOf<"eyelashes">, Partial<LashGlyph>> = {
  "lash-natural": { count: 2, span: [0.68, 0.81] },
  "lash-short": { count: 1, span: [0.8, 0.8], lengths: [13, 13], width: 10, cross: 0.75 },
  "lash-long": { count: 4, span: [0.52, 0.84], lengths: [23, 28] },
  "lash-cat": { count: 0, wing: 25 },
  "lash-doll": { count: 5, span: [0.34, 0.8], lengths: [13, 15], swell: 8 },
  "lash-cluster": { count: 6, span: [0.42, 0.86], lengths: [17, 20], cross: 0.36 },
  "lash-feather": { count: 6, span: [0.52, 0.88], lengths: [11, 25], width: 4.5 },
  "lash-dense": { count: 10, span: [0.3, 0.88], lengths: [11, 19], width: 8 },
  "lash-sparse": { span: [0.36, 0.8], lengths: [13, 13], width: 4.5 },
  "lash-winged": { count: 2, span: [0.56, 0.68], lengths: [15, 20], wing: 34 },
  "lash-lower": { count: 0, lower: 3 },
  "lash-full": { count: 6, span: [0.38, 0.86], lengths: [14, 20], lower: 4 },
  "lash-cross": { count: 8, span: [0.4, 0.86], lengths: [19, 22], width: 4, cross: 0.6 },
  "lash-spiky": { count: 5, span: [0.42, 0.86], lengths: [21, 26], width: 9, stagger: 0.55 },
  "lash-soft": { count: 5, span: [0.56, 0.88], lengths: [9, 12], width: 3.4 },
  "lash-outer-three": { span: [0.68, 0.9], lengths: [18, 19] },
  "lash-inner-fine": { count: 7, span: [0.24, 0.86], lengths: [6, 23], width: 4.5 },
  "lash-double": { count: 11, span: [0.36, 0.88], lengths: [19, 26], width: 4.5, stagger: 0.6, wing: 12 },
  "lash-round-fan": { count: 8, span: [0.18, 0.84], lengths: [16, 16], width: 5 },
  "lash-clear": { count: 0 },
};

const glyphOf = ({ typeId }: FaceFeatureSettings) => ({ ...PLAIN, ...LASH_GLYPHS[drawnOptionId("eyelashes", typeId)] });

/** Whether the lashes are long enough to be seen on a shut eye. */
export function showsOnShutEye(lashes: FaceFeatureSettings): boolean {
  const { count, lengths, wing } = glyphOf(lashes);
  return wing > 0 || (count > 0 && lengths[1] > 16);
}

/** The place `along` (0..1) a lid, and the direction that points away from the eye there. */
function rootOn(lid: readonly Knot[], along: number, isUpper: boolean): { root: Knot; away: number } {
  const index = Math.round(along * (lid.length - 3)) + 1;
  const [[fromX, fromY], [toX, toY]] = [lid[index - 1]!, lid[index + 1]!];
  return { root: lid[index]!, away: Math.atan2(toY - fromY, toX - fromX) + (isUpper ? -Math.PI / 2 : Math.PI / 2) };
}

/** Sews the lashes along the lids of one eye, with x pointing outwards. */
export function drawLashes(
  context: Context2D,
  lashes: FaceFeatureSettings,
  lids: { upper: Knot[]; lower: Knot[] },
): void {
  const { count, span, lengths, width, swell, cross, stagger, wing, lower } = glyphOf(lashes);
  const scale = featureScale(lashes);
  const color = lashes.color;
  const curl = ([x, y]: Knot, angle: number, length: number, bend: number) =>
    sampled(8, (along) => [
      x + scale.x * length * along * Math.cos(angle - bend * along),
      y + scale.y * length * along * Math.sin(angle - bend * along),
    ]);
  const sewLash = (line: Knot[], rootWidth: number) =>
    paint(context, threadOutline(line, { color, width: rootWidth * 0.8, ends: [1.3, 0.4] }), color);

  for (let index = 0; index < count; index++) {
    const share = index / Math.max(1, count - 1);
    const { root, away } = rootOn(lids.upper, lerp(...span, share), true);
    const isOdd = index % 2 === 1;
    const length = (lerp(...lengths, share) + swell * Math.sin(share * Math.PI)) * (isOdd ? stagger : 1);
    sewLash(curl(root, away + 0.45 + (isOdd ? -cross : cross), length + 3, 0.4), width);
  }
  for (let index = 0; index < lower; index++) {
    const { root, away } = rootOn(lids.lower, 0.8 - index * 0.11, false);
    sewLash(curl(root, away, 12 - index, 0.2), 4.5);
  }
  if (wing > 0) {
    const [tipX, tipY] = curl(lids.upper[26]!, -0.3, wing, 0.2).at(-1)!;
    const flick = new Path2D();
    flick.moveTo(...lids.upper[20]!);
    flick.quadraticCurveTo(tipX - wing * 0.6, tipY + 3, tipX, tipY);
    flick.quadraticCurveTo(tipX - wing * 0.25, tipY + 17, ...lids.upper[29]!);
    paint(context, flick, color);
    thread(context, lids.upper.slice(7, 29), { color, width: 13, ends: [0.4, 0.7] });
  }
}
