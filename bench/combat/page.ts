// Runs in Chromium.
import { ATTACK_DIRECTIONS } from "../../src/rig/equipment/attack-directions";
import { SHIELD_CATALOG } from "../../src/rig/equipment/shield-catalog";
import { WEAPON_CATALOG, type WeaponDefinition } from "../../src/rig/equipment/weapon-catalog";
import { drawShield, drawShieldImpactRing } from "../../src/rig/equipment/window/draw-shield";
import { drawWeapon } from "../../src/rig/equipment/window/draw-weapon";
import { drawWeaponEffects } from "../../src/rig/equipment/window/weapon-effects";
import type { AffineMatrix } from "../../src/rig/skeleton/affine";
import { createSurface } from "../../src/shell/window/surface";
import { type Figure, median, timePerCall } from "../figure";

/**
 * Neither turns nor scales; it only puts the grip at (110, 220) on the surface of 300 by 350.
 */
const GRIP: AffineMatrix = [1, 0, 0, 1, 110, 220];
/**
 * Both the calls in one round and the steps of an action, so progress goes from 0 to 0.95 and each
 * round covers the whole movement evenly.
 */
const FRAMES = 20;

/**
 * The first frames have to be timed before the attacks: once a weapon has been drawn, its first
 * frame can't be measured again on this page.
 */
export function run(): Figure[] {
  const context = createSurface(300, 350);
  /** Reading a pixel back makes the canvas do the work that it would otherwise only note down. */
  const drawFrame = (draw: () => void) => {
    context.clearRect(0, 0, 300, 350);
    draw();
    context.getImageData(0, 0, 1, 1);
  };
  const drawAttack = (weapon: WeaponDefinition, progress: number) =>
    drawFrame(() => {
      const options = { direction: ATTACK_DIRECTIONS[1], progress, quality: "ultra" } as const;
      drawWeapon(context, weapon, GRIP, options);
      drawWeaponEffects(context, weapon, GRIP, options);
    });

  // One plain reading for each weapon, because `timePerCall` would repeat the draw and bury the
  // first one among later, cheaper ones. The median over the catalog then makes up for the missing
  // repeats.
  const firstFrames = WEAPON_CATALOG.map((weapon) => {
    const start = performance.now();
    drawAttack(weapon, 0);
    return performance.now() - start;
  });
  // Gives each weapon's mean over a whole attack, taken from the middle one of seven rounds. The
  // largest of these is reported, so one slow weapon is enough to miss the goal.
  const attacks = WEAPON_CATALOG.map((weapon) => timePerCall(FRAMES, (frame) => drawAttack(weapon, frame / FRAMES)));
  const blocks = SHIELD_CATALOG.map((shield) =>
    timePerCall(FRAMES, (frame) =>
      drawFrame(() => {
        const options = { action: "block", progress: frame / FRAMES, quality: "ultra" } as const;
        drawShield(context, shield, GRIP, options);
        // Drawn after the shield, so the ring lies on top of it.
        drawShieldImpactRing(context, shield, GRIP, options);
      }),
    ),
  );
  return [
    { name: "A weapon's first frame, in which it is sewn", value: median(firstFrames), unit: "ms", goal: 12 },
    { name: "A frame of the dearest weapon", value: Math.max(...attacks), unit: "ms", goal: 1 },
    { name: "A frame of the dearest shield", value: Math.max(...blocks), unit: "ms", goal: 1 },
  ];
}
