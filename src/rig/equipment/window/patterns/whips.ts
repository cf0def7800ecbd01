// A whip's handle is sewn once like any weapon; its lash is laid anew in every frame, from beads that are sewn once.

import { motif } from "../../../../felt/window/motifs";
import { cushion, type Knot, oval, paint } from "../../../../felt/window/needlework";
import { at, bead, cord, GOLD } from "../../../../felt/window/notions";
import { drawSewnPiece } from "../../../../felt/window/sewn-pieces";
import { mixHex } from "../../../../shell/color";
import { TAU } from "../../../../shell/numbers";
import type { Context2D } from "../../../../shell/window/surface";
import type { WeaponDefinition } from "../../weapon-catalog";
import { BOLT, bar, collar, embroider, FLAME, PROP_SHARPNESS, strokeLine, stuffed } from "../prop-felt";
import { applique, drawWeaponGrip, type FamilyPatterns, type WeaponPattern } from "../weapon-parts";

const handle: WeaponPattern = (context, weapon) => {
  at(context, [4, 0], 0, 0.72, () => drawWeaponGrip(context, weapon));
  collar(context, 26, 23, GOLD, 12);
};

/**
 * The variants share one handle and differ in their lash alone.
 */
export const WHIP_PATTERNS: FamilyPatterns = [handle, handle, handle];

interface Lash {
  beadCount: number;
  /** Around the origin, along +x. */
  evenBead: WeaponPattern;
  oddBead: WeaponPattern;
  tip: WeaponPattern;
}

/**
 * `drawLash` picks by `weapon.variant`, so the order matters.
 */
const LASHES: readonly [Lash, Lash, Lash] = [
  // A friendly snake.
  {
    beadCount: 17,
    evenBead: (context, { accent }) => cushion(context, oval(0, 0, 14, 10), accent, 7),
    oddBead: (context, { metal }) => cushion(context, oval(0, 0, 5, 10), metal, 4),
    tip(context, { accent, handle }) {
      // The tongue starts at x 20, inside the head, and is therefore sewn before it.
      embroider(context, "M20 2H29L34-2M29 2L34 6", "#ee6a78", 3.4);
      stuffed(context, "M-14-4C-12-22 24-20 24 1C24 18-12 20-14-4Z", accent, {
        backing: accent,
        puff: 8,
      });
      paint(context, oval(5, -4, 7), "#ffffff");
      bead(context, [6.5, -4], 4.8, handle);
    },
  },
  // Embers.
  {
    beadCount: 11,
    evenBead: (context, { accent }) => bead(context, [0, 0], 10.5, accent),
    oddBead: (context, { metal }) => bead(context, [0, 0], 8, mixHex(metal, GOLD, 0.6)),
    tip(context, { accent }) {
      applique(context, FLAME, [8, 0], 28, accent);
      applique(context, FLAME, [3, 2], 16, "#ffd35e");
    },
  },
  // A chain with a bolt for its weight.
  {
    beadCount: 9,
    evenBead(context, { metal, accent }) {
      // The wider accent line stays visible as an edge around the metal.
      strokeLine(context, oval(0, 0, 12, 8), accent, 9);
      cord(context, oval(0, 0, 12, 8), metal, 5.5);
    },
    oddBead: (context, { accent }) => cushion(context, bar(-13, 13, 9), accent, 5),
    tip: (context, { accent }) =>
      at(context, [8, 0], -Math.PI / 2 - 0.3, 1, () =>
        stuffed(context, motif(BOLT, 26), "#ffd35e", { backing: accent, thread: GOLD, puff: 6 }),
      ),
  },
];

/**
 * The room for a bead's picture around its origin. The chain link is a tight fit: 12 plus half its
 * stroke of 9 reaches 16.5 of the 18.
 */
const BEAD_BOUNDS = { x: -18, y: -15, width: 36, height: 30 };
/**
 * Longer towards +x, because the tips reach ahead of the lash: the snake's tongue ends near 36.
 */
const TIP_BOUNDS = { x: -28, y: -28, width: 72, height: 56 };

/** A wave that runs out along the lash; `along` is 0..1. */
function lashPoint(along: number, progress: number): Knot {
  // Never quite straight, or it would read as a stick.
  const sway = Math.sin(progress * 3.2 * Math.PI) * 44;
  // A quarter period behind `sway`: when one is zero the other is at its fullest. It vanishes at
  // both ends of the lash and in its middle.
  const slack = 15 * Math.sin(along * TAU) * Math.cos(progress * 3.2 * Math.PI);
  const rest = 1 - along;
  // A cubic Bézier with the heights 0, 1, -1.2 and 0.12, which bends the lash into an S. The first
  // height keeps the root on the handle's axis. With `sway` at 44 and no slack, the tip ends at 44
  // × 0.12 × 1.9, about 10.
  const y = sway * (3 * rest * rest * along - 3.6 * rest * along * along + 0.12 * along ** 3);
  // x 32 is the front edge of the handle's collar, which is centered on 26 and 12 wide.
  return [32 + 148 * along, 1.9 * y - slack * 1.3];
}

export function drawLash(context: Context2D, weapon: WeaponDefinition, progress: number): void {
  const lash = LASHES[weapon.variant];
  // The caller's transform is read once and put back after each piece, so nothing may change it
  // while the lash is being laid.
  const { a, b, c, d, e, f } = context.getTransform();
  const lay = (along: number, part: "evenBead" | "oddBead" | "tip") => {
    const place = lashPoint(along, progress);
    // A point slightly further on gives the direction of the lash. For the tip this goes to 1.01,
    // past the end, where the formula simply continues.
    const [aheadX, aheadY] = lashPoint(along + 0.01, progress);
    const bounds = part === "tip" ? TIP_BOUNDS : BEAD_BOUNDS;
    // Saving the context for every bead would take as long as drawing them.
    context.translate(...place);
    context.rotate(Math.atan2(aheadY - place[1], aheadX - place[0]));
    // The name holds the weapon and the part but not the progress: a bead looks the same in every
    // frame, and movement comes from the transform alone.
    drawSewnPiece(context, `${weapon.id} ${part}`, bounds, (surface) => lash[part](surface, weapon), PROP_SHARPNESS);
    context.setTransform(a, b, c, d, e, f);
  };
  // All even beads lie below all odd ones, so each odd bead overlaps both its neighbours. With 9
  // beads the places run from 0.4 / 9.6 = 0.04 to 8.4 / 9.6 = 0.875, which leaves room for the tip
  // at 1.
  for (let index = 0; index < lash.beadCount; index += 2) lay((index + 0.4) / (lash.beadCount + 0.6), "evenBead");
  for (let index = 1; index < lash.beadCount; index += 2) lay((index + 0.4) / (lash.beadCount + 0.6), "oddBead");
  lay(1, "tip");
}
