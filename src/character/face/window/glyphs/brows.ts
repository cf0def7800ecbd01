/*
 * Draws a pair of eyebrows as tapered threads. The shape is built in layers: plain defaults, then
 * what the chosen option changes, then what the mood's pose changes, with later layers replacing
 * earlier values. drawBrows does this merging for each side and sets the position, and drawBrow
 * turns the finished numbers into a line, an optional gap and loose hairs.
 */
import type { BrowPose } from "../../../../actions/faces/face-mood";
import { type Knot, sampled, thread } from "../../../../felt/window/needlework";
import { lerp } from "../../../../shell/numbers";
import type { Context2D } from "../../../../shell/window/surface";
import { drawnOptionId, type OptionIdOf } from "../../face-options";
import { forEachSide, type Sewing, threadOnSkin } from "../sewing";

/** A brow around its middle, with x pointing outwards. */
interface BrowGlyph {
  /** Half the length. */
  reach: number;
  width: number;
  /** The share of the width that is left at the inner and at the outer end. */
  ends: readonly [inner: number, outer: number];
  /**
   * Height of the curve from its ends to its peak. A negative value makes the brow sag in the
   * middle.
   */
  arch: number;
  /** Where the arch is highest: 0 is the inner end and 1 the outer. */
  peak: number;
  /** 2 for a round arch, 1 for a gable. */
  roundness: number;
  /** Radians by which the outer end rises. */
  tilt: number;
  notched: boolean;
  /** Single hairs that stand out of it. */
  hairs: number;
}

const PLAIN: BrowGlyph = {
  reach: 26,
  width: 8,
  ends: [0.75, 0.55],
  arch: 7,
  peak: 0.5,
  roundness: 2,
  tilt: -0.08,
  notched: false,
  hairs: 0,
};

/**
 * Each option lists only its differences from PLAIN, so a change there reaches every option that
 * does not set the same field.
 */
const BROW_GLYPHS: Record<OptionIdOf<"eyebrows">, Partial<BrowGlyph>> = {
  "brow-natural": { arch: 8.5 },
  "brow-straight": { reach: 23, width: 9, arch: 5, ends: [0.75, 0.75], tilt: -0.13 },
  "brow-willow": { reach: 33, width: 7, arch: 10, ends: [0.3, 0.25] },
  "brow-arched": { reach: 29, arch: 16, peak: 0.62, ends: [0.8, 0.35], tilt: 0.04 },
  "brow-soft-arch": { reach: 28, width: 7, arch: 8, ends: [0.5, 0.5], tilt: -0.13 },
  "brow-thick": { reach: 27, width: 16, ends: [0.9, 0.7] },
  "brow-thin": { reach: 28, width: 4.2, ends: [0.9, 0.8] },
  "brow-rising": { tilt: 0.22 },
  "brow-drooping": { reach: 22, arch: 2, tilt: -0.4 },
  "brow-rounded": { reach: 23, arch: 13, ends: [0.85, 0.85] },
  "brow-sword": { reach: 33, width: 12, arch: 4, peak: 0.7, ends: [1, 0.2], tilt: 0.22 },
  "brow-short": { reach: 8, width: 17, arch: 1, ends: [0.95, 0.85] },
  "brow-long": { reach: 39, arch: 9 },
  "brow-broken": { reach: 31, width: 11, ends: [0.95, 0.85], tilt: 0.05, notched: true },
  "brow-feathered": { reach: 28, width: 5, hairs: 6 },
  "brow-bushy": { reach: 28, width: 14, hairs: 8 },
  "brow-comma": { reach: 21, width: 11, arch: 10, peak: 0.4, ends: [1.45, 0.2] },
  "brow-sharp": { reach: 30, width: 9, arch: 14, peak: 0.66, roundness: 1.1, ends: [0.9, 0.35], tilt: 0 },
  "brow-cute": { reach: 15, arch: 7, ends: [0.85, 0.85], tilt: -0.16 },
  "brow-angry": { reach: 28, width: 12, arch: -4, ends: [1.1, 0.5], tilt: 0.4 },
};

/**
 * `lift` is a distance upwards, and a negative one lowers the brow. The other fields replace the
 * option's own values and are not added to them.
 */
type BrowMove = Partial<BrowGlyph> & { lift: number };

const RAISED: BrowMove = { lift: 8, arch: 10, tilt: -0.14 };
const SET: BrowMove = { lift: -12, arch: 1, tilt: 0.22 };

/** What a pose does to the first and to the second brow. */
const BROW_MOVES: Record<BrowPose, readonly [BrowMove, BrowMove?]> = {
  raised: [RAISED],
  worried: [{ lift: -7, arch: -5, tilt: -0.38 }],
  cross: [{ lift: -22, arch: -3, tilt: 0.46, width: 11, reach: 28 }],
  set: [SET],
  puzzled: [{ ...SET, lift: -28 }, RAISED],
};

function drawBrow(context: Context2D, glyph: BrowGlyph, color: string): void {
  const { reach, width, ends, arch, peak, roundness, notched, hairs } = glyph;
  const knotAt = (along: number): Knot => {
    // The distance from the peak, 0 at the peak and 1 at either end, whatever the lengths of the
    // two slopes. `peak` has to stay below 1, or the outer end would divide zero by zero.
    const fromPeak = along < peak ? 1 - along / peak : (along - peak) / (1 - peak);
    // Taking off 0.4 keeps the brow roughly centered on its anchor. With an arch of 7 the peak
    // lies at y -2.8 and the ends at 4.2, where negative is up.
    return [lerp(-reach, reach, along), arch * (fromPeak ** roundness - 0.4)];
  };
  const line = sampled(20, knotAt);
  // Negated because y points down: a positive tilt has to raise the outer end.
  context.rotate(-glyph.tilt);
  // A notched brow leaves out points 11 to 15 of the line, past its middle. Each remaining part is
  // a thread of its own and tapers by the same `ends`.
  for (const part of notched ? [line.slice(0, 11), line.slice(16)] : [line])
    thread(context, part, { color, width, ends });
  // Hairs are rooted at even steps from the inner end and stop one step before the outer one.
  // Later hairs lean further outwards and rise a little less.
  for (let hair = 0; hair < hairs; hair++) {
    const [x, y] = knotAt(hair / hairs);
    thread(
      context,
      [
        [x, y + 2],
        [x + 6 + hair, y - width / 2 - 7 + hair * 0.6],
      ],
      { color, width: 4, ends: [1, 0.6] },
    );
  }
}

export function drawBrows(sewing: Sewing): void {
  const { context, settings, seat, mood } = sewing;
  const { eyebrows } = settings.features;
  const glyph = { ...PLAIN, ...BROW_GLYPHS[drawnOptionId("eyebrows", eyebrows.typeId)] };
  forEachSide(sewing, eyebrows, seat.browY, (_, index) => {
    const moves = mood.brows && BROW_MOVES[mood.brows];
    // A pose with a single move uses it for both brows; only `puzzled` names a second. Without a
    // pose the move stays undefined, and spreading that below changes nothing.
    const move = moves?.[index] ?? moves?.[0];
    // Happens before drawBrow rotates the context, so the lift is not skewed by the tilt.
    context.translate(0, -(move?.lift ?? 0));
    drawBrow(context, { ...glyph, ...move }, threadOnSkin(sewing, eyebrows.color));
  });
}
