/*
 * Draws the three hammers: each lays down the same haft first, then builds its head around x = 152
 * on top, so that the head hides the haft's end.
 */
import { starShape } from "../../../../felt/window/motifs";
import { cushion, inLight, oval, paint } from "../../../../felt/window/needlework";
import { at, bead, cord, GOLD } from "../../../../felt/window/notions";
import { mixHex } from "../../../../shell/color";
import type { Context2D } from "../../../../shell/window/surface";
import type { WeaponDefinition } from "../../weapon-catalog";
import { BOLT, bar, collar, embroider, stuffed } from "../prop-felt";
import { applique, drawWeaponGrip, type FamilyPatterns, metal, shaft } from "../weapon-parts";

/**
 * Both the end of the haft and the center of the heads; moving it doesn't move the boulder, whose
 * path has fixed coordinates.
 */
const HEAD_X = 152;

/**
 * Call it before drawing a head. The collar comes last to cover the front of the grip.
 */
function haft(context: Context2D, weapon: WeaponDefinition): void {
  shaft(context, weapon, 0, HEAD_X, 19);
  drawWeaponGrip(context, weapon);
  collar(context, 28, 27, GOLD);
}

export const HAMMER_PATTERNS: FamilyPatterns = [
  // A mossy boulder, tied on.
  (context, weapon) => {
    haft(context, weapon);
    const boulder = "M114-44Q116-66 140-68L172-66Q192-62 192-40L195 40Q194 64 170 67L136 66Q112 62 112 40Z";
    const stone = mixHex(weapon.metal, weapon.accent, 0.3);
    stuffed(context, boulder, stone, {
      backing: weapon.accent,
      puff: 18,
      decorate: () =>
        paint(context, new Path2D("M104-76H200V-50Q186-34 172-48Q158-30 142-44Q124-26 104-40Z"), "#8fc46a"),
    });
    embroider(context, "M168 58L162 46L170 36M132 42L138 50", weapon.accent, 3.4);
    // Two ropes mirrored about the axis, bulging outward for roundness. The control point is at 17
    // * 1.3 = 22.1, so the curve peaks near 19.6.
    for (const y of [-17, 17]) cord(context, `M111 ${y}Q153 ${y * 1.3} 196 ${y}`, "#e0b578", 10);
  },
  // A ball with harmless spikes.
  (context, weapon) => {
    haft(context, weapon);
    at(context, [HEAD_X, 0], 0, 1, () => {
      // Spikes of radius 66 go under a ball of radius 44, so about 22 units stick out.
      cushion(context, starShape(66, 9, 0.62), weapon.accent, 9);
      stuffed(context, oval(0, 0, 44), weapon.metal, { backing: GOLD, thread: weapon.accent, puff: 18 });
      for (const y of [-23, 23]) at(context, [0, y], 0.3, 1, () => cushion(context, starShape(12), GOLD, 4));
    });
  },
  // A great squeaky mallet.
  (context, weapon) => {
    haft(context, weapon);
    bead(context, [192, 0], 12, GOLD);
    // The order matters: on each side the outer band at 66 comes first, and the lighter one at 50
    // overlaps it. The metal head then covers the inner edges, and also half of the bead at x =
    // 192.
    for (const y of [-66, -50, 66, 50]) {
      at(context, [HEAD_X, y], 0, 1, () =>
        cushion(context, bar(-45, 45, 24), inLight(weapon.accent, Math.abs(y) > 60 ? 0 : 0.25), 10),
      );
    }
    at(context, [HEAD_X, 0], 0, 1, () => metal(context, weapon, bar(-39, 39, 84, 12)));
    applique(context, BOLT, [HEAD_X, 0], 40, "#f6b92e", 0.15);
  },
];
