// The patterns are cut in head units, with the origin between the eyes. A lens is given by the outline of the right
// one.

import type { EyewearShape, TemplateEyewear } from "../../../character/templates/template-definition";
import { CREAM, inLight, isolated, paint, sampled } from "../../../felt/window/needlework";
import { bead, beads, cord, felt, pair, stitches } from "../../../felt/window/notions";
import { withAlpha } from "../../../shell/color";
import type { Context2D } from "../../../shell/window/surface";

/**
 * The colors a pattern may read. `drawEyewear` builds its key from these and the shape, so a
 * pattern that needs more needs a wider key as well.
 */
export type EyewearColors = Pick<TemplateEyewear, "frameColor" | "lensColor" | "accentColor">;

type EyewearPattern = (context: Context2D, colors: EyewearColors) => void;

/**
 * Most outlines lie to the right of x 0 and are mirrored by `pair`. `visor` and `mask` cross the
 * middle and cover both eyes, so they are sewn once, outside `pair`. `round` takes two half
 * circles because an arc that ends where it starts draws nothing.
 */
const LENSES = {
  soft: "M41-30C64-30 74-25 74-3C74 20 64 30 41 30C18 30 9 20 9-3C9-25 18-30 41-30Z",
  /** Tall enough for the brows to play inside it. */
  tall: "M42-43C66-43 76-36 76-8C76 18 65 29 42 29C19 29 8 18 8-8C8-36 18-43 42-43Z",
  round: "M41-32A32 32 0 0 1 41 32A32 32 0 0 1 41-32Z",
  square: "M21-28H63Q74-28 74-17L72 17Q71 28 60 28H23Q12 28 11 17L10-17Q10-28 21-28Z",
  drop: "M38-28C60-29 75-24 75-2C75 22 62 35 48 34C26 33 8 10 8-10C8-25 18-27 38-28Z",
  swept: "M9-6C10-26 36-30 58-30Q72-30 80-37C80 2 70 29 42 29C20 29 8 14 9-6Z",
  visor:
    "M0-26Q50-28 78-22Q85-20 84-10L79 14Q77 25 64 26L22 27Q12 27 7 20Q0 12-7 20Q-12 27-22 27L-64 26Q-77 25-79 14L-84-10Q-85-20-78-22Q-50-28 0-26Z",
  mask: "M0-32C56-34 80-30 80 0C80 28 56 34 28 32C12 31 10 19 0 19C-10 19-12 31-28 32C-56 34-80 28-80 0C-80-30-56-34 0-32Z",
};

/**
 * Its ends at x ±9 lie where the lenses begin, so the rims, sewn later, cover them.
 */
const BRIDGE = "M-9-7Q0-13 9-7";
/**
 * Starts with its own move, so it can also be appended to another outline, as `half-rim` does.
 */
const TEMPLE = "M75-10L84-13";
/**
 * The tint of plain glass, and the limit above which `glaze` lets the accent color into the foot
 * of the lens.
 */
const CLEAR = 0.11;

/** Tinted voile, paler towards the cheek, with a glint that keeps clear of the eye. */
function glaze(context: Context2D, outline: string, { lensColor, accentColor }: EyewearColors, tint: number): void {
  const lens = new Path2D(outline);
  // With a tint of 0.55 the voile runs from an alpha of 0.715 at the top through 0.55 to 0.44 at
  // the bottom. The cap at 1 keeps a strong tint within the range of an alpha.
  const voile = context.createLinearGradient(0, -30, 0, 34);
  voile.addColorStop(0, withAlpha(lensColor, Math.min(1, tint * 1.3)));
  voile.addColorStop(0.55, withAlpha(lensColor, tint));
  voile.addColorStop(1, withAlpha(tint > CLEAR ? accentColor : lensColor, tint * 0.8));
  paint(context, lens, voile);
  // A canvas clip lasts until the state is restored. It is kept to the glint here, or it would
  // also cut the rim that is sewn next.
  isolated(context, () => {
    context.clip(lens);
    paint(context, new Path2D("M80-16L46 36H54L80-4ZM80 1L57 36H60L80 6Z"), `rgba(255, 255, 255, ${0.3 + tint / 4})`);
  });
}

/** Even black thread catches some light. */
const asThread = (color: string) => inLight(color, 0.07);

interface Spectacles {
  lens: string;
  /** The frame's width. */
  width: number;
  /** 0..1: how much the lens hides. */
  tint?: number;
  /** Sewn on the right side and mirrored. */
  trim?: EyewearPattern;
}

/**
 * Takes the cut once and returns the pattern that is run with the colors. The bridge crosses the
 * middle and is sewn once; the rest is sewn for the right eye and mirrored. The rim follows the
 * glaze and the temple to cover their edges, and the trim comes last because it may lie on the
 * rim.
 */
const spectacles =
  ({ lens, width, tint = CLEAR, trim }: Spectacles): EyewearPattern =>
  (context, colors) => {
    const frame = asThread(colors.frameColor);
    cord(context, BRIDGE, frame, width * 0.85);
    pair(context, () => {
      glaze(context, lens, colors, tint);
      cord(context, TEMPLE, frame, width * 0.9);
      cord(context, lens, frame, width);
      trim?.(context, colors);
    });
  };

const hingeBead: EyewearPattern = (context, { accentColor }) =>
  bead(context, [76, -12], 3.6, inLight(accentColor, 0.3));

export const EYEWEAR_PATTERNS: Record<EyewearShape, EyewearPattern> = {
  "classic-black": spectacles({ lens: LENSES.tall, width: 5.6, trim: hingeBead }),

  "round-wire": spectacles({ lens: LENSES.round, width: 4.4, trim: hingeBead }),

  "square-acetate": spectacles({
    lens: LENSES.square,
    width: 9,
    // Follows the same outline as the frame, so the stitches run along the middle of its thread.
    trim: (context, { accentColor }) => stitches(context, LENSES.square, inLight(accentColor, 0.5)),
  }),

  "gold-aviator": spectacles({
    lens: LENSES.drop,
    width: 4.6,
    tint: 0.3,
    trim(context, colors) {
      // Only the right half of the brow bar: it starts at x 0, where its mirrored half joins it.
      cord(context, "M0-27L22-26", colors.frameColor, 3.8);
      hingeBead(context, colors);
    },
  }),

  "cat-eye": spectacles({
    lens: LENSES.swept,
    width: 6,
    trim(context, { frameColor, accentColor }) {
      felt(context, "M40-32Q66-33 82-44Q87-46 86-39Q85-24 78-12Q72-27 40-27Z", asThread(frameColor), 4);
      bead(context, [78, -33], 3.6, accentColor);
      bead(context, [69, -30], 2.6, accentColor);
    },
  }),

  "half-rim"(context, colors) {
    // Sewn by hand rather than by `spectacles`, because the frame covers only the upper edge. The
    // stitches go round the whole lens and stay visible below y -5, where the thick thread ends.
    const frame = asThread(colors.frameColor);
    cord(context, BRIDGE, frame, 4.4);
    pair(context, () => {
      glaze(context, LENSES.soft, colors, CLEAR);
      stitches(context, LENSES.soft, colors.accentColor, 1.7);
      cord(context, `M9-5C9-25 18-30 41-30C64-30 74-25 74-5${TEMPLE}`, frame, 7.5);
      hingeBead(context, colors);
    });
  },

  "amber-sunglasses": spectacles({
    lens: LENSES.soft,
    width: 8.5,
    tint: 0.55,
    trim(context, colors) {
      stitches(context, LENSES.soft, inLight(colors.accentColor, 0.3));
      hingeBead(context, colors);
    },
  }),

  "cyber-visor"(context, colors) {
    // One pane for both eyes, so the stitches are written out for each side and only the beads on
    // the hinges are mirrored.
    glaze(context, LENSES.visor, colors, 0.52);
    stitches(context, "M-72 12H-20M20 12H72", colors.accentColor, 2);
    cord(context, LENSES.visor, asThread(colors.frameColor), 6);
    pair(context, () => bead(context, [83, -8], 7, colors.accentColor));
  },

  monocle(context, colors) {
    // The chain leaves the rim at (62, 27), hangs to about y 56 and rises to (88, 22). The bead
    // sewn last hides where it is fastened.
    const chain = sampled(9, (along) => [62 + 26 * along, 27 + 124 * along * (0.96 - along)]);
    glaze(context, LENSES.round, colors, 0.16);
    beads(context, chain, 2.8, colors.frameColor);
    cord(context, LENSES.round, asThread(colors.frameColor), 6);
    bead(context, [64, 25], 5.2, colors.accentColor);
  },

  "snow-goggles"(context, colors) {
    // The strap goes first, so that the thick rim at x ±80 covers its inner ends.
    pair(context, () => cord(context, "M80-3L104-8", colors.accentColor, 19));
    glaze(context, LENSES.mask, colors, 0.46);
    cord(context, LENSES.mask, asThread(colors.frameColor), 11);
    stitches(context, LENSES.mask, CREAM, 2);
  },
};
