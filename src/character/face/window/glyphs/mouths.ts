import type { FaceMood } from "../../../../actions/faces/face-mood";
import { heartShape, motif } from "../../../../felt/window/motifs";
import {
  bow,
  CREAM,
  cushion,
  inShadow,
  isolated,
  type Knot,
  oval,
  paint,
  rubIn,
  sampled,
  smooth,
  thread,
} from "../../../../felt/window/needlework";
import { mixHex, withAlpha } from "../../../../shell/color";
import type { Context2D } from "../../../../shell/window/surface";
import { detectExpressionPreset } from "../../expression-presets";
import { drawnOptionId, type OptionIdOf } from "../../face-options";
import type { FaceSeat } from "../../face-seat";
import { atPlace, lightness, type Sewing, threadOnSkin, withFeatureTransform } from "../sewing";
import { beakReach } from "./noses";

const TONGUE = "#f48a86";

/** From this much gloss on, a human's smile has painted lips. */
const LIPSTICK_GLOSS = 0.3;

/** A mouth is sewn in this order. */
interface MouthGlyph {
  /** The SVG path of an open mouth. */
  opening?: string;
  /** What shows inside it. */
  teeth?: boolean;
  fang?: boolean;
  /** The SVG path of a tongue that hangs out. */
  tongue?: string;
  lips?: () => Path2D;
  lines?: Knot[][];
  /** Whether lipstick suits its line. */
  smiles?: boolean;
}

/** Two bows that meet under the nose. */
const muzzle = (reach: number, sag: number) =>
  [-1, 1].map((side) =>
    smooth([0, -3], [side * reach * 0.24, sag * 0.8], [side * reach * 0.66, sag], [side * reach, -2]),
  );

const MUZZLE_STEM: Knot[] = [
  [0, -18],
  [0, -3],
];

const MOUTH_GLYPHS: Record<OptionIdOf<"mouth">, MouthGlyph> = {
  "mouth-soft-smile": { lines: [smooth([-26, -4], [-12, 8], [12, 8], [26, -4])], smiles: true },
  "mouth-smile": { lines: [smooth([-35, -7], [-17, 11], [17, 11], [35, -7])], smiles: true },
  "mouth-grin": { opening: "M-34-6Q0 0 34-6Q39-6 37-1C28 30-28 30-37-1Q-39-6-34-6Z", teeth: true },
  "mouth-open": { opening: "M-22-5Q0 0 22-5Q26-5 26-1C22 38-22 38-26-1Q-26-5-22-5Z" },
  "mouth-o": { opening: "M0-10C22-10 22 30 0 30C-22 30-22-10 0-10Z" },
  "mouth-cat": { lines: muzzle(33, 11) },
  "mouth-w": { lines: [smooth([-24, -1], [-13, 10], [0, 2], [13, 10], [24, -1])] },
  "mouth-pout": {
    lips: () => motif("M0-5C10-14 22-4 23 4C18 22-18 22-23 4C-22-4-10-14 0-5Z"),
    lines: [bow(17, -3, 5)],
  },
  "mouth-flat": { lines: [bow(20, 0.5, 5)] },
  "mouth-smirk": { lines: [smooth([-27, -1], [-12, 8], [12, 7], [30, -6])], smiles: true },
  "mouth-heart": { lips: () => heartShape(18), lines: [bow(22, 4, -2)] },
  "mouth-tongue": { tongue: "M-8 8L22 4C30 38-6 42-8 8Z", lines: [smooth([-29, -4], [-13, 8], [13, 8], [29, -4])] },
  "mouth-fang": { opening: "M-27-4Q0-6 27-4Q32-3 30 2C22 34-22 34-30 2Q-32-3-27-4Z", fang: true },
  "mouth-laugh": { opening: "M-30-8Q0-2 30-8Q35-8 35-3C30 48-30 48-35-3Q-35-8-30-8Z" },
  "mouth-sad": { lines: [smooth([-21, 13], [-9, 2], [9, 2], [21, 13])] },
  "mouth-wave": { lines: [sampled(32, (along) => [60 * along - 30, 6 + 4.5 * Math.cos(along * 4 * Math.PI)])] },
  "mouth-kiss": { lines: [smooth([-6, -11], [7, -10], [9, -2], [-1, 4]), smooth([-1, 4], [10, 9], [8, 18], [-6, 19])] },
  "mouth-beak-line": { lines: [bow(29, 6)] },
  "mouth-muzzle-smile": { lines: [MUZZLE_STEM, ...muzzle(42, 14)] },
  "mouth-muzzle-open": { opening: "M-24 12L0-2L24 12C22 50-22 50-24 12Z", lines: [MUZZLE_STEM, ...muzzle(42, 13)] },
};

/** The open mouth of a face in tears, which would otherwise seem to laugh. */
const WAIL: MouthGlyph = { opening: "M-22 26Q0 21 22 26Q27 26 26 20C20-16-20-16-26 20Q-27 26-22 26Z" };

function drawOpening(context: Context2D, { opening, teeth, fang }: MouthGlyph, color: string): void {
  if (!opening) return;
  const path = motif(opening);
  paint(context, path, mixHex(color, "#6e1420", 0.62));
  isolated(context, () => {
    context.clip(path);
    cushion(context, oval(0, 32, 21, 18), TONGUE, 5);
    if (teeth) paint(context, motif("M-40-10H40V5Q0 13-40 5Z"), CREAM);
    if (fang) paint(context, motif("M7-6H23L16 11Q15 12 14 11Z"), CREAM);
  });
  context.lineJoin = "round";
  context.lineWidth = 3.6;
  context.strokeStyle = inShadow(color, 0.3);
  context.stroke(path);
}

function drawLips(
  context: Context2D,
  glyph: MouthGlyph,
  color: string,
  lineColor: string,
  wearsLipstick: boolean,
): void {
  const painted = wearsLipstick && glyph.smiles;
  const lips = painted ? motif("M0 3C7-4 14 0 22 5C15 30-15 30-22 5C-14 0-7-4 0 3Z") : glyph.lips?.();
  drawOpening(context, glyph, color);
  if (glyph.tongue) cushion(context, motif(glyph.tongue), TONGUE, 7);
  if (lips) cushion(context, lips, mixHex(color, "#f2607a", 0.5), 6);
  for (const line of glyph.lines ?? []) {
    thread(context, line, { color: lineColor, width: lips ? 5.5 : 8.6, ends: [0.8, 0.8] });
  }
}

/** The lower beak. It is drawn before the upper one, which hides its root. */
function drawLowerBeak(context: Context2D, glyph: MouthGlyph, color: string, beakColor: string, reach: number): void {
  const drop = glyph.opening ? 30 : 8;
  const shape = (halfWidth: number, depth: number) =>
    motif(
      `M${-halfWidth}-26H${halfWidth}C${halfWidth} ${depth * 1.33 + 9} ${-halfWidth} ${depth * 1.33 + 9} ${-halfWidth}-26Z`,
    );
  const width = glyph === MOUTH_GLYPHS["mouth-o"] ? reach * 0.7 : reach;
  cushion(context, shape(width, drop), inShadow(beakColor, 0.12), 8);
  if (glyph.opening) {
    const inside = width - 7;
    drawOpening(context, { opening: `M${-inside}-24H${inside}C${inside} 37 ${-inside} 37 ${-inside}-24Z` }, color);
  } else if (glyph !== MOUTH_GLYPHS["mouth-beak-line"]) {
    // A beak can't bend, so a stitch under it shows the mood.
    context.transform(0.8, 0, 0, 0.7, 0, 20);
    for (const line of glyph.lines ?? []) thread(context, line, { color, width: 7 });
  }
}

/** Where its own color would be lost, a mouth turns to wine red, or to rose on the deepest skin tones. */
function mouthThread(sewing: Sewing): string {
  const { base, features } = sewing.settings;
  const rescue = lightness(base.skinTone) < 0.36 ? "#e88c88" : "#4e1018";
  return threadOnSkin(sewing, mixHex(features.mouth.color, "#762a1e", 0.5), rescue);
}

/** Those for which the stitched smile of an animal can't stand. */
const OVER_SMILE = new Set<FaceMood["mouth"]>([
  "mouth-o",
  "mouth-open",
  "mouth-laugh",
  "mouth-fang",
  "mouth-tongue",
  "mouth-sad",
  "mouth-wave",
]);

/** From the middle of the smile to that of another mouth, which joins the front end of the smile beyond the face. */
const FROM_SMILE = { x: -32, y: 6 };

/** Lays plush over the smile in an animal's own picture, and sews the mood's mouth there. Its nose lies beyond the face. */
function drawOverSmile(sewing: Sewing, { line, plush }: NonNullable<FaceSeat["smile"]>): void {
  const { context, settings, seat, mood } = sewing;
  if (!mood.mouth || !OVER_SMILE.has(mood.mouth)) return;
  for (const knot of smooth(...line.map(({ x, y }): Knot => [x, y])))
    rubIn(context, knot, [20, 20], inShadow(plush, 0.05), 1, 0.55);
  const place = { x: seat.mouth.x + FROM_SMILE.x, y: seat.mouth.y + FROM_SMILE.y };
  atPlace(sewing, place, { x: 1.2, y: 1.2 }, () =>
    drawLips(context, MOUTH_GLYPHS[mood.mouth!], settings.features.mouth.color, "#8c4a3e", false),
  );
}

export function drawMouth(sewing: Sewing): void {
  const { context, settings, seat, mood } = sewing;
  if (seat.smile) drawOverSmile(sewing, seat.smile);
  if (!seat.nose) return;
  const { mouth, nose } = settings.features;
  const { lipGloss } = settings.finish;
  const isWailing = !mood.mouth && detectExpressionPreset(settings)?.id === "sobbing";
  const glyph = isWailing ? WAIL : MOUTH_GLYPHS[mood.mouth ?? drawnOptionId("mouth", mouth.typeId)];
  withFeatureTransform(sewing, mouth, seat.mouth, () => {
    isolated(context, () => {
      if (settings.profile === "avian") drawLowerBeak(context, glyph, mouth.color, nose.color, beakReach(nose.typeId));
      else
        drawLips(
          context,
          glyph,
          mouth.color,
          mouthThread(sewing),
          settings.profile === "human" && lipGloss >= LIPSTICK_GLOSS,
        );
    });
    const glossY = settings.profile === "avian" ? 3 : 15;
    if (lipGloss > 0)
      paint(context, oval(-5, glossY, 3 + 3 * lipGloss, 1.8, 0.15), withAlpha("#fff5f2", 0.1 + 0.7 * lipGloss));
  });
}
