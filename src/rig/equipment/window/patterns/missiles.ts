/*
 * Draws the arrows and darts, the weapons that are thrown. An arrow is a shared feathered shaft
 * with its own head near x = 200, and lies along +x like other weapons. A dart is instead built
 * around the origin, because that is the point it turns about in flight.
 */
import { motif, starShape } from "../../../../felt/window/motifs";
import { CREAM, inLight, isolated, oval } from "../../../../felt/window/needlework";
import { at, bead, cord, GOLD } from "../../../../felt/window/notions";
import { mixHex } from "../../../../shell/color";
import type { Context2D } from "../../../../shell/window/surface";
import type { WeaponDefinition } from "../../weapon-catalog";
import { BOLT, collar, drawGem, embroider, strokeLine, stuffed } from "../prop-felt";
import { applique, type FamilyPatterns, metal, shaft } from "../weapon-parts";

/** The shaft of an arrow between two feathers; `feather` is the upper one. */
function fletchedShaft(context: Context2D, weapon: WeaponDefinition, feather: string): void {
  // Paints the lower feather first, by flipping y, then the upper one as given.
  for (const side of [-1, 1]) {
    isolated(context, () => {
      context.scale(1, side);
      stuffed(context, feather, weapon.accent, {
        backing: weapon.accent,
        puff: 7,
        decorate: () => strokeLine(context, "M-38 0L-58-34M-56 0L-76-34", CREAM, 6),
      });
    });
  }
  // Comes after the feathers to cover their roots at y = -3. It runs on to 160, past the point
  // where the heads begin (142 to 150), so no gap shows between them.
  shaft(context, weapon, -70, 160, 13);
  collar(context, 138, 19, weapon.accent);
}

export const ARROW_PATTERNS: FamilyPatterns = [
  // A heart for a head.
  (context, weapon) => {
    fletchedShaft(context, weapon, "M-14-3C-24-30-56-32-76-28Q-70-14-64-3Z");
    metal(context, weapon, "M150 0C128-16 144-38 166-27Q186-18 200-3Q203 0 200 3Q186 18 166 27C144 38 128 16 150 0Z");
  },
  // An icicle.
  (context, weapon) => {
    fletchedShaft(context, weapon, "M-12-3L-38-30L-42-20L-60-33L-62-20L-78-26L-66-3Z");
    metal(context, weapon, "M142 0L158-24Q161-27 165-24L200-3Q203 0 200 3L165 24Q161 27 158 24Z");
    // A center line with one chevron, embroidered on the finished metal.
    embroider(context, "M152 0H188M162-13L168 0L162 13", weapon.accent, 2.8);
  },
  // Lightning.
  (context, weapon) => {
    fletchedShaft(context, weapon, "M-14-3L-40-29H-78L-62-3Z");
    applique(context, BOLT, [86, 0], 26, GOLD, -Math.PI / 2);
    const head =
      "M146-6L138-26Q138-31 144-29L170-16L170-21L200-3Q203 0 200 3L170 21L170 16L144 29Q138 31 138 26L146 6Z";
    metal(context, weapon, head);
  },
];

/** A dart spins about the origin. */
export const DART_PATTERNS: FamilyPatterns = [
  (context, weapon) => {
    // Radius 74 stays within the dart bounds of 84 on each side.
    metal(context, weapon, starShape(74, 4, 0.42));
    bead(context, [0, 0], 17, weapon.accent);
  },
  // A swallow.
  (context, weapon) => {
    // Wings first, then the gold point, then the body: the body covers the wing roots and the back
    // of the point, which is left sticking out in front.
    const wings = "M22-8C10-44-18-62-44-64Q-52-62-46-56Q-18-34-16 0Q-18 34-46 56Q-52 62-44 64C-18 62 10 44 22 8Z";
    stuffed(context, wings, weapon.accent, { backing: mixHex(weapon.accent, weapon.handle, 0.3), thread: CREAM });
    applique(context, "M-30-36Q50-6 50 0Q50 6-30 36Z", [60, 0], 16, GOLD);
    metal(
      context,
      weapon,
      "M56 0C56-26 10-24-20-11L-70-24Q-76-22-72-18L-46 0L-72 18Q-76 22-70 24L-20 11C10 24 56 26 56 0Z",
    );
    bead(context, [36, -4], 5.5, weapon.handle);
  },
  // A wheel of flames.
  (context, weapon) => {
    // Four copies of one flame, a quarter turn apart.
    for (let blade = 0; blade < 4; blade++) {
      at(context, [0, 0], (blade * Math.PI) / 2, 1, () =>
        metal(context, weapon, motif("M26-26C54-30 72-8 70 20Q68 26 64 20Q54 8 34 16Z")),
      );
    }
    cord(context, "M-36 0H36M0-36V36", GOLD, 9);
    // The flames start about 37 from the center, so this ring of radius 36 hides their roots and
    // the ends of the crossed cords. The gem covers the crossing.
    cord(context, oval(0, 0, 36), weapon.accent, 18);
    strokeLine(context, oval(0, 0, 36), inLight(weapon.accent, 0.8), 3, [7, 7]);
    drawGem(context, 0, 0, 17, weapon.accent);
  },
];
