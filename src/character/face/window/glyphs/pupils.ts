/*
 * Paints the glass bead that serves as iris and pupil of an open eye. drawBead looks up the glyph
 * of the option and stacks the layers: the iris, a bright emblem, the black core, the rings and
 * last the white lights. Later layers cover earlier ones, so the order of the calls decides what
 * stays visible. The colors of iris, emblem and rings derive from one setting by way of
 * lightThrough.
 */
import { dropShape, flowerShape, heartShape, motif, sparkShape, starShape } from "../../../../felt/window/motifs";
import { inLight, isolated, oval, paint, rubIn } from "../../../../felt/window/needlework";
import { hexToRgb, mixHex, rgbToHex } from "../../../../shell/color";
import type { Context2D } from "../../../../shell/window/surface";
import type { OptionIdOf } from "../../face-options";

/** A bead is this much taller than wide. */
const TALLNESS = 1.28;
/**
 * Half the width; with TALLNESS the bead is about 48.6 high above and below its center.
 */
const BEAD_RADIUS = 38;
const BLACK = "#120a0e";

interface PupilGlyph {
  /** Multiplies the size of the whole bead. */
  size?: number;
  /** The black of the eye. */
  core?: () => Path2D;
  /** A bright figure in the iris. */
  emblem?: () => Path2D;
  /** Radii of bright rings. */
  rings?: readonly number[];
}

const roundCore = () => oval(0, -1, 17, 24);

/**
 * The dots lie around roundCore, even after drawBead has moved them down by 8. The core is painted
 * later and would swallow any dot beneath it.
 */
function stardust(): Path2D {
  const path = new Path2D();
  for (const [x, y, radius] of [
    [-20, 18, 2.2],
    [-9, 31, 3],
    [4, 36, 1.8],
    [23, 2, 2.2],
    [-25, 4, 1.5],
  ] as const) {
    path.addPath(oval(x, y, radius));
  }
  return path;
}

const PUPIL_GLYPHS: Record<OptionIdOf<"pupils">, PupilGlyph> = {
  "pupil-round": { core: roundCore },
  "pupil-large": { size: 1.1, core: () => oval(0, -2, 24, 31) },
  "pupil-small": { size: 0.84, core: () => oval(0, 0, 13, 18) },
  "pupil-vertical": { core: () => motif("M0-42Q15 0 0 42Q-15 0 0-42Z") },
  "pupil-horizontal": { core: () => oval(0, 2, 28, 16) },
  "pupil-oval": { size: 0.96, core: () => oval(0, 0, 14, 33) },
  "pupil-diamond": { emblem: () => motif("M0-26L19 0L0 26L-19 0Z") },
  "pupil-star": { emblem: () => starShape(25) },
  "pupil-heart": { emblem: () => heartShape(23) },
  "pupil-flower": { emblem: () => flowerShape(24, 6), core: () => oval(0, 8, 6) },
  "pupil-ring": { core: () => oval(0, 0, 12, 15), rings: [22] },
  "pupil-galaxy": { core: roundCore, emblem: stardust },
  "pupil-crescent": { emblem: () => motif("M10-23C-30-26-32 28 6 25Q18 23 23 13C-6 22-14-12 10-23Z") },
  "pupil-cross": { emblem: () => motif("M-6-24H6V-6H22V6H6V24H-6V6H-22V-6H-6Z") },
  "pupil-sparkle": { emblem: () => sparkShape(28) },
  "pupil-slit-round": { core: () => motif("M0-38C22-22 22 22 0 36C-22 22-22-22 0-38Z") },
  "pupil-double": { core: () => oval(0, 0, 7, 9), rings: [14, 26] },
  "pupil-droplet": { emblem: () => dropShape(25) },
  "pupil-soft-square": { core: () => motif("M-9-19H9Q20-19 20-8V12Q20 23 9 23H-9Q-20 23-20 12V-8Q-20-19-9-19Z") },
  "pupil-petal": { emblem: () => flowerShape(26, 4, 0.8) },
};

/** The color as light falls through it: brighter and purer. */
function lightThrough(color: string): string {
  const [red, green, blue] = hexToRgb(color);
  // At least 1, so that black doesn't divide by zero; it stays black.
  const strongest = Math.max(1, red, green, blue);
  const brightness = Math.min(218, strongest * 1.3 + 78);
  // The strongest channel gets the full brightness and weaker ones fall behind, more so in dark
  // colors. A channel at half the strongest keeps about 0.34 of the brightness below 128, and 0.48
  // from there on.
  const lit = (channel: number) => brightness * (channel / strongest) ** (strongest < 128 ? 1.55 : 1.05);
  // Brown glass glows amber rather than red.
  const amber = red > green && green > blue ? Math.min(5, 0.45 * (green - blue)) : 0;
  return rgbToHex([lit(red), lit(green + amber), lit(blue - amber)]);
}

function drawIris(context: Context2D, color: string): void {
  const glow = lightThrough(color);
  const deep = mixHex(color, BLACK, 0.62);
  isolated(context, () => {
    // From here on the bead is a circle of radius 1. The isolation keeps this scale from the
    // emblem and the core, which are in design units.
    context.scale(BEAD_RADIUS, BEAD_RADIUS * TALLNESS);
    paint(context, oval(0, 0, 1), BLACK);
    // The bright spot sits low, opposite the shadow of the lid, as if light from above had passed
    // through the glass.
    const iris = context.createRadialGradient(0, 0.55, 0.05, 0, 0.12, 1);
    iris.addColorStop(0, glow);
    iris.addColorStop(0.5, mixHex(glow, deep, 0.45));
    iris.addColorStop(1, deep);
    paint(context, oval(0, 0, 0.92), iris);
    rubIn(context, [0, 0.66], [0.56, 0.25], inLight(glow, 0.6), 0.55);
    const lidShadow = context.createLinearGradient(0, -0.9, 0, 0.3);
    lidShadow.addColorStop(0, "rgba(14, 6, 12, 0.74)");
    lidShadow.addColorStop(1, "rgba(14, 6, 12, 0)");
    paint(context, oval(0, 0, 0.95), lidShadow);
  });
}

export interface BeadStyle {
  option: OptionIdOf<"pupils">;
  color: string;
  starry: boolean;
  /** How far below its usual place the large light sits, where a lid would hide it. */
  glintDrop: number;
}

/** A glossy glass bead around the origin. */
export function drawBead(context: Context2D, { option, color, starry, glintDrop }: BeadStyle): void {
  const { size = 1, core, emblem, rings = [] } = PUPIL_GLYPHS[option];
  const bright = inLight(lightThrough(color), 0.66);
  // Neither this scale nor the last shift below is undone, so the caller has to isolate the bead.
  context.scale(size, size);
  drawIris(context, color);
  if (emblem) {
    // Moves the emblem away from the light above it. The core of pupil-flower is placed at y 8 to
    // match.
    context.translate(0, 8);
    paint(context, emblem(), bright);
    context.translate(0, -8);
  }
  if (core) paint(context, core(), BLACK);
  context.lineWidth = 3.5;
  context.strokeStyle = bright;
  // Rings are stretched like the bead: 22 wide makes about 28 high.
  for (const radius of rings) context.stroke(oval(0, 0, radius, radius * TALLNESS));

  // An emblem needs the middle of the bead, so the light makes room for it.
  if (emblem && !core) paint(context, oval(-15, -25 + glintDrop / 2, 8.5, 9.5), "#ffffff");
  else {
    // With a glintDrop of 21 this light moves from y -19 to 2. Above an emblem it moves half as
    // far.
    paint(context, oval(-12, -19 + glintDrop, 12, 13.5, -0.4), "#ffffff");
    // A starry bead has its spark in this place instead.
    if (!starry) paint(context, oval(14, 19, 5, 6), "rgba(255, 255, 255, 0.88)");
  }
  if (starry) {
    paint(context, oval(-15, 22, 3.6), "rgba(255, 255, 255, 0.9)");
    context.translate(14, 17);
    paint(context, sparkShape(14), "#ffffff");
  }
}
