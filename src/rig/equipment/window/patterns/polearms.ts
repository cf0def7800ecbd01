/*
 * Paints the spears, staffs and halberds in felt, three ways each. A pattern takes the context and
 * one weapon and draws straight onto it, with the shaft along the x axis and the head or top
 * towards +x. Nothing is returned or kept between calls, so the order of the calls is the
 * layering. Tassels and leaves come before the shaft, and bindings, hoops and gems come late,
 * because they cover the places where other parts meet.
 */
import { CREAM, cushion, inLight } from "../../../../felt/window/needlework";
import { at, bead, cord, GOLD } from "../../../../felt/window/notions";
import { mixHex } from "../../../../shell/color";
import { bar, CLOUD, collar, drawGem, LEAF, pompom, strokeLine, stuffed, tassel, wound } from "../prop-felt";
import { applique, type FamilyPatterns, handleFelt, metal, pole, shaft } from "../weapon-parts";

const RED = "#e2574c";

export const SPEAR_PATTERNS: FamilyPatterns = [
  // A leaf that rises from a cloud.
  (context, weapon) => {
    tassel(context, [128, 6], 0.55, weapon.accent);
    pole(context, weapon);
    metal(context, weapon, "M138-6C150-32 178-20 200-3Q203 0 200 3C178 20 150 32 138 6Z");
    applique(context, CLOUD, [134, 1], 22, CREAM);
  },
  // A striped jousting lance.
  (context, weapon) => {
    tassel(context, [26, 22], 0.25, RED);
    pole(context, weapon);
    // The stripes run out to y ±30 while the lance is at most 19 to either side, so they count on
    // `metal` to clip what its callback draws.
    metal(context, weapon, "M34-19Q100-12 200-3Q204 0 200 3Q100 12 34 19Z", () =>
      strokeLine(context, "M82-30L62 30M120-30L100 30M158-30L138 30M192-30L172 30", RED, 13),
    );
    // The guard spans roughly x 20 to 46. Sewn last, it hides both the lance's blunt end at 34 and
    // the top of the tassel.
    stuffed(context, "M22-30Q28-32 44-20Q48 0 44 20Q28 32 22 30Q17 0 22-30Z", GOLD, {
      backing: weapon.accent,
      puff: 8,
    });
  },
  // Barbed black iron, bound in red.
  (context, weapon) => {
    tassel(context, [120, 6], 0.7, weapon.accent);
    // An angle near π turns the hanging yarn upwards. Both tassels lean back towards -x, away from
    // the point.
    tassel(context, [120, -6], Math.PI - 0.9, weapon.accent);
    pole(context, weapon);
    const head = "M142-7L132-27Q131-33 138-31Q178-24 200-3Q203 0 200 3Q178 24 138 31Q131 33 132 27L142 7Z";
    // Only a copy gets the mixed metal, since the caller's `weapon` must stay as it is.
    metal(context, { ...weapon, metal: mixHex(weapon.metal, weapon.handle, 0.45) }, head);
    wound(context, bar(108, 146, 21, 7), weapon.accent, inLight(weapon.accent, 0.5), 10);
  },
];

export const STAFF_PATTERNS: FamilyPatterns = [
  // Bamboo, still sprouting.
  (context, weapon) => {
    applique(context, LEAF, [152, -26], 22, weapon.accent, -0.75);
    applique(context, LEAF, [126, -25], 16, inLight(weapon.accent, 0.3), -1.9);
    const cane = mixHex(weapon.accent, "#c4dc6a", 0.55);
    // Each section is 52 long but starts 51 after the last, as in -66 to -14 and then -15 to 37,
    // so neighbours overlap by 1 and no gap opens. The collars below sit on these joints and must
    // move with them.
    for (const from of [-66, -15, 36, 87, 138]) cushion(context, bar(from, from + 52, 21, 7), cane, 9);
    for (const x of [-14, 37, 88, 139]) collar(context, x, 27, handleFelt(weapon), 8);
  },
  // Black iron with silver hoops.
  (context, weapon) => {
    shaft(context, weapon, -62, 180, 19);
    for (const x of [-44, 24, 150, 163]) collar(context, x, 26, weapon.metal, 9);
    for (const x of [-62, 180]) bead(context, [x, 0], 16, weapon.metal);
  },
  // Red between two golden hoops.
  (context, weapon) => {
    wound(context, bar(-60, 180, 20), mixHex(weapon.handle, "#e0403c", 0.7), "#ee7a54", 34);
    // The hoops cover -68 to -26 and 150 to 192, which hides the ends of the winding at -60 and
    // 180.
    for (const from of [-68, 150]) {
      stuffed(context, bar(from, from + 42, 25, 8), weapon.glow, { backing: weapon.accent, puff: 8 });
      drawGem(context, from + 21, 0, 9, "#e0403c");
    }
  },
];

const HALBERD_POINT = "M156-5C166-19 186-13 201-2Q203 0 201 2C186 13 166 19 156 5Z";
/** On the side of +y, horns outwards. */
const SIDE_MOON = "M114 46Q110 50 111 42C116 8 168 8 175 42Q176 50 172 46C156 32 130 32 114 46Z";

export const HALBERD_PATTERNS: FamilyPatterns = [
  // Two moons, back to back.
  (context, weapon) => {
    tassel(context, [104, 6], 0.5, RED);
    pole(context, weapon);
    metal(context, weapon, HALBERD_POINT);
    // The moons come within about 16.5 of the axis, so a cord that ends at ±20 disappears under
    // both of them.
    cord(context, "M143-20V20", GOLD, 13);
    metal(context, weapon, SIDE_MOON);
    // A half turn about the origin, then a shift by 286 = 2 × 143, keeps x 143 in place: the horn
    // at (111, 42) lands on (175, -42).
    at(context, [286, 0], Math.PI, 1, () => metal(context, weapon, SIDE_MOON));
    drawGem(context, 143, 0, 12, weapon.accent);
  },
  // One broad crescent.
  (context, weapon) => {
    pole(context, weapon);
    metal(context, weapon, HALBERD_POINT);
    metal(context, weapon, "M132 6Q128 28 104 24Q98 24 101 31C118 70 168 70 185 31Q188 24 182 24Q158 28 154 6Z");
    pompom(context, [143, -19], 13, inLight(weapon.accent, 0.3));
    // At 30 wide it covers x 128 to 158, and with it the crescent's neck from 132 to 154 and the
    // lower edge of the pompom.
    collar(context, 143, 24, GOLD, 30);
    drawGem(context, 143, 0, 11, weapon.accent);
  },
  // A sickle above and a hook below.
  (context, weapon) => {
    tassel(context, [104, 6], 0.5, weapon.accent);
    pole(context, weapon);
    metal(context, weapon, HALBERD_POINT);
    metal(context, weapon, "M134-6C136-28 122-40 94-44Q86-48 95-53C140-68 166-40 158-6Z");
    metal(context, weapon, "M136 6Q138 22 124 30Q120 36 128 36Q158 32 156 6Z");
    // Covers the roots of both blades, which start at y ±6 between x 134 and 158.
    wound(context, bar(124, 164, 22, 7), weapon.accent, GOLD, 13);
  },
];
