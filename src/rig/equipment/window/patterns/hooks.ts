/*
 * Draws three hooks whose metal starts near x = 26 and curls back at the far end. Cords, tassels
 * and rings that hang from the handle go first, so the grip covers their ends; collars, guards and
 * gems go last, over the joints.
 */
import { CREAM, isolated } from "../../../../felt/window/needlework";
import { cord, GOLD } from "../../../../felt/window/notions";
import { CLOUD, collar, drawGem, tassel } from "../prop-felt";
import { applique, drawWeaponGrip, drawWeaponGuard, type FamilyPatterns, metal, rings } from "../weapon-parts";

/**
 * The upper claw alone; the lower one is its mirror image.
 */
const CLAW = "M112-14C126-66 178-68 196-34Q198-27 191-30C168-46 144-36 134-4Z";

export const HOOK_PATTERNS: FamilyPatterns = [
  // A pirate's hook.
  (context, weapon) => {
    drawWeaponGrip(context, weapon);
    const hook =
      "M26-13H138C180-13 182-60 150-60Q134-60 126-44Q120-38 118-46C118-70 134-84 154-84C212-84 212 15 138 15H26Z";
    metal(context, weapon, hook);
    collar(context, 30, 50, GOLD, 22);
    drawGem(context, 30, 0, 11, weapon.accent);
  },
  // A curl of wind.
  (context, weapon) => {
    cord(context, "M24 26C10 50-34 44-38 8", weapon.accent, 8);
    drawWeaponGrip(context, weapon, CREAM);
    const curl =
      "M26-13C70-16 100-10 136-13C178-18 178-62 150-62C136-62 134-50 142-46C152-36 136-24 124-34C106-52 122-86 154-85C212-82 210 10 138 15C100 18 70 12 26 14Z";
    metal(context, weapon, curl);
    drawWeaponGuard(context, weapon, 26, 66, "crescent");
    applique(context, CLOUD, [176, 8], 24, CREAM);
  },
  // Three claws.
  (context, weapon) => {
    tassel(context, [-52, 8], 0.2, "#e2578c");
    rings(context, [[-52, 4]], 9);
    drawWeaponGrip(context, weapon);
    for (const side of [-1, 1]) {
      // Isolation ends the flip after each claw. Otherwise the later pieces would be drawn in the
      // last side's frame.
      isolated(context, () => {
        context.scale(1, side);
        metal(context, weapon, CLAW);
      });
    }
    // The middle claw lies over the roots of the outer two, and the collar at 118 then binds all
    // three.
    metal(context, weapon, "M26-11H130Q176-16 200-3Q203 0 200 3Q176 16 130 11H26Z");
    collar(context, 28, 40, weapon.accent, 14);
    collar(context, 118, 44, weapon.accent, 30);
    drawGem(context, 118, 0, 14, "#e2578c");
  },
];
