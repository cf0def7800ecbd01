/*
 * Holds the drawings of the blade and sword families, three each, in design units: the hand is at
 * the origin, +x runs to the tip near 200, and negative y is up. Each drawing is built from back
 * to front, since later pieces cover earlier ones. Grip and metal therefore come before the guard,
 * which hides the seam where they meet near x = 26.
 */
import { flowerShape, starShape } from "../../../../felt/window/motifs";
import { CREAM, cushion, inLight } from "../../../../felt/window/needlework";
import { at, bead, cord, GOLD } from "../../../../felt/window/notions";
import { CRESCENT, drawGem, embroider, FLAME, LEAF, strokeLine, stuffed, tassel } from "../prop-felt";
import { applique, drawWeaponGrip, drawWeaponGuard, type FamilyPatterns, metal, rings } from "../weapon-parts";

/**
 * `PATTERNS[family][variant]` picks by position, so reordering these entries gives weapons
 * another's look.
 */
export const BLADE_PATTERNS: FamilyPatterns = [
  // A leaf.
  (context, weapon) => {
    drawWeaponGrip(context, weapon);
    metal(context, weapon, "M26-19C70-42 140-36 194-20Q202-16 196-8C160 40 76 44 26 19Z");
    embroider(context, "M58-4L76-19M88-1L108-18M118 1L138-14M66-3L84 18M98 0L116 18", weapon.accent, 3.2);
    applique(context, LEAF, [40, -44], 20, inLight(weapon.accent, 0.25), -0.7);
    drawWeaponGuard(context, weapon, 26, 80, "cross");
    bead(context, [26, 0], 9, weapon.metal);
  },
  // The new moon.
  (context, weapon) => {
    drawWeaponGrip(context, weapon, GOLD);
    metal(context, weapon, "M26-16C84-14 146-20 184-60Q193-67 195-55C204 14 122 54 26 17Z");
    applique(context, CRESCENT, [163, -9], 14, GOLD, -0.4);
    drawWeaponGuard(context, weapon, 26, 76, "crescent");
    drawGem(context, 22, 0, 11, GOLD);
  },
  // A cleaver with rings in its back.
  (context, weapon) => {
    // Hung first, so that the grip covers the tassel's knot.
    tassel(context, [-42, 4], 0.4, weapon.accent);
    drawWeaponGrip(context, weapon, GOLD);
    metal(context, weapon, "M26-18L140-31Q150-33 152-27Q170-22 190-41Q201-47 200-33C198 16 170 44 132 40L26 19Z");
    // The back rises from (26, -18) to (140, -31). At x = 62 it is near -22, so the ring's center
    // at -27 sits about 5 above the edge; the other two follow the same slope.
    rings(
      context,
      [
        [62, -27],
        [92, -30],
        [122, -33],
      ],
      9,
    );
    applique(context, FLAME, [160, 6], 19, weapon.accent, -0.7);
    drawWeaponGuard(context, weapon, 26, 76, "flare");
    drawGem(context, 28, 0, 11, GOLD);
  },
];

/**
 * Three strokes through the center, 60 degrees apart. The arms are equally long: (13, 7.5) is
 * about 15 from the origin, like (0, 15).
 */
const SNOWFLAKE = "M0-15V15M-13-7.5L13 7.5M-13 7.5L13-7.5";

export const SWORD_PATTERNS: FamilyPatterns = [
  // Frost.
  (context, weapon) => {
    drawWeaponGrip(context, weapon);
    metal(context, weapon, "M26-19L158-20Q166-20 172-16L198-4Q203 0 198 4L172 16Q166 20 158 20L26 19Z");
    drawWeaponGuard(context, weapon, 26, 88, "cross");
    at(context, [28, 0], 0, 1, () => {
      cushion(context, flowerShape(21, 6, 0.25), weapon.accent, 7);
      embroider(context, SNOWFLAKE, CREAM, 3.6);
    });
  },
  // A rapier with a vine for its knuckle bow.
  (context, weapon) => {
    // The bow and its leaf go under the grip and blade, which cover the cord's ends.
    cord(context, "M24 20C10 46-34 40-38 8", weapon.accent, 7);
    applique(context, LEAF, [-4, 44], 13, inLight(weapon.accent, 0.3), 2.4);
    drawWeaponGrip(context, weapon, GOLD);
    metal(context, weapon, "M30-11L150-9Q180-8 200-2Q203 0 200 2Q180 8 150 9L30 11Z");
    // Laid over the blade's start at x = 30, with the gem then set on top.
    stuffed(context, "M20-29C54-26 54 26 20 29Q14 0 20-29Z", weapon.accent, { backing: GOLD, thread: CREAM, puff: 9 });
    drawGem(context, 31, 0, 10, weapon.metal);
  },
  // The sun.
  (context, weapon) => {
    drawWeaponGrip(context, weapon);
    metal(context, weapon, "M26-24L154-31Q163-32 169-26L198-5Q203 0 198 5L169 26Q163 32 154 31L26 24Z", () =>
      strokeLine(context, "M30 0H160", inLight(weapon.accent, 0.5), 22),
    );
    drawWeaponGuard(context, weapon, 24, 100, "flare");
    // The bead covers the middle of the star, leaving its points as a border.
    at(context, [34, 0], 0, 1, () => cushion(context, starShape(26, 8, 0.66), "#ee6a45", 7));
    bead(context, [34, 0], 13, weapon.glow);
  },
];
