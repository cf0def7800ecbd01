/*
 * Sews a whole shield, from its shadow up to its rivets. `sewShield` enlarges the shield's
 * measures to design units and derives every outline from them. It then hands the surface to the
 * cushion as decoration and lays rim, emblem and rivets on top. Surface patterns and rivets are
 * noted in a box of ±100 or in plain units, and both are fitted to the same enlarged size.
 */
import { CREAM, cushion, inLight, inShadow, paint, runningStitch } from "../../../../felt/window/needlework";
import { at, bead, cord } from "../../../../felt/window/notions";
import { mixHex, withAlpha } from "../../../../shell/color";
import type { Size } from "../../../../shell/geometry";
import type { Context2D } from "../../../../shell/window/surface";
import type { ShieldDefinition } from "../../shield-catalog";
import { strokeLine } from "../prop-felt";
import { drawShieldEmblem } from "./shield-emblems";
import { stretched, traceShieldOutline } from "./shield-outlines";

/** A shield is designed this much larger than it is shown, at which its stitches match a weapon's. */
export const SHIELD_DESIGN_SCALE = 2.6;

const SCALE = "M-21-10V4C-21 32 21 32 21 4V-10Z";
/**
 * Every other one of the eight triangles that meet at (0, -8); the ones between keep the cushion's
 * color.
 */
const FACETS = ["M0-100L78-68L0-8Z", "M100-14L72 58L0-8Z", "M0 100L-72 58L0-8Z", "M-100-14L-78-68L0-8Z"];
/**
 * Upper left and lower right, touching at (0, -8). The outer edges lie at 110, outside the box, so
 * that their seam falls beyond the shield.
 */
const QUARTERS = "M0-110V-8H110V110H0V-8H-110V-110Z";

/** Planks, scales, facets or quarters. Call it clipped to the shield. */
export function drawShieldSurface(
  context: Context2D,
  { shape, primary, secondary }: ShieldDefinition,
  size: Size,
): void {
  const seam = withAlpha(inShadow(primary, 0.5), 0.55);
  if (shape === "dragon") {
    // From the bottom row up, so that each scale overlaps the one below: a scale hangs about 25
    // down, and the next row starts at 27 - 10 = 17.
    for (let row = 7; row >= 0; row--) {
      for (let column = -2; column <= 2; column++) {
        // Odd rows shift by half a column: row 1, column 0 lies at x 21, between 0 and 42 of the
        // rows around it.
        const place = [42 * (column + (row % 2) / 2), 27 * row - size.height / 2] as const;
        at(context, place, 0, 1, () =>
          cushion(context, new Path2D(SCALE), row % 2 ? secondary : inLight(secondary, 0.12), 7),
        );
      }
    }
  } else if (shape === "round" || shape === "buckler") {
    const planks = stretched("M-60-100V100M-20-100V100M20-100V100M60-100V100", size);
    // Seams at ±20 and ±60 make five planks. A stroke a fifth of the width, centered on ±40, tints
    // exactly the second and fourth, and the seams then cover its edges.
    strokeLine(
      context,
      stretched("M-40-100V100M40-100V100", size),
      withAlpha(inLight(secondary, 0.3), 0.4),
      size.width / 5,
    );
    strokeLine(context, planks, seam, 2.6);
  } else if (shape === "crescent") {
    strokeLine(context, stretched("M-60-84C110-90 110 90-60 84", size), inLight(secondary, 0.1), 24);
  } else {
    const patches = stretched(shape === "crystal" ? FACETS.join("") : QUARTERS, size);
    paint(context, patches, inLight(secondary, 0.12));
    strokeLine(context, patches, seam, 2);
  }
}

/** A quilted cushion with a piped rim, in design units around the origin. */
export function sewShield(context: Context2D, shield: ShieldDefinition, hasRivets: boolean): void {
  const size = { width: shield.width * SHIELD_DESIGN_SCALE, height: shield.height * SHIELD_DESIGN_SCALE };
  // A positive inset shrinks the outline on every side, a negative one grows it: -4 makes the
  // shadow 8 wider and 8 taller.
  const outline = (inset: number) => traceShieldOutline(shield.shape, size.width - 2 * inset, size.height - 2 * inset);
  at(context, [3, 7], 0, 1, () => paint(context, outline(-4), "rgba(60, 20, 40, 0.26)"));
  cushion(context, outline(0), inLight(mixHex(shield.primary, shield.secondary, 0.5), 0.06), 32, () =>
    drawShieldSurface(context, shield, size),
  );
  cord(context, outline(1), shield.rim, shield.shape === "tower" ? 15 : 13);
  // Follows the same line as the cord and must come after it, or the cord would bury the stitches.
  runningStitch(context, outline(1), mixHex(shield.secondary, CREAM, 0.1), 2.4);
  drawShieldEmblem(context, shield, size.width);
  if (hasRivets) drawRivets(context, shield, size);
}

/** In the box of ±100: the right one of the upper pair and of the lower pair. */
const RIVETS = {
  buckler: [55, -55, 55, 55],
  round: [72, -22, 46, 60],
  kite: [48, -62, 22, 56],
  tower: [68, -74, 66, 70],
  crescent: null,
  dragon: [54, -62, 24, 58],
  crystal: [56, -52, 48, 46],
  aegis: [66, -62, 24, 58],
} as const;

function drawRivets(context: Context2D, { shape, rim }: ShieldDefinition, { width, height }: Size): void {
  const rivets = RIVETS[shape];
  if (!rivets) return;
  for (const side of [-1, 1]) {
    // Mirrors one noted rivet to both sides: 72 at a width of 260 gives x ±93.6.
    bead(context, [(side * rivets[0] * width) / 200, (rivets[1] * height) / 200], 5, rim);
    bead(context, [(side * rivets[2] * width) / 200, (rivets[3] * height) / 200], 5, rim);
  }
}
