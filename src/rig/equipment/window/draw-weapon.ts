/*
 * Paints a weapon for one moment of its attack, in layers. The aura and trails go down first so
 * that the weapon covers them; sheen, sparks and dissipation lie over it. The weapon itself is a
 * sewn picture that is moved, turned and scaled as a whole.
 */
import { isolated } from "../../../felt/window/needlework";
import { drawSewnPiece } from "../../../felt/window/sewn-pieces";
import type { Context2D } from "../../../shell/window/surface";
import type { AffineMatrix } from "../../skeleton/affine";
import type { WeaponDefinition } from "../weapon-catalog";
import { weaponFlight } from "../weapon-path";
import { drawWeaponDissipation, drawWeaponImpactSparks } from "./blow-lights";
import { drawWeaponEngraving } from "./engraving";
import { PATTERN_BOUNDS, PATTERNS } from "./patterns/families";
import { drawLash } from "./patterns/whips";
import { PROP_SHARPNESS } from "./prop-felt";
import { drawWeaponAura, drawWeaponSheen, drawWeaponTrails } from "./swing-lights";
import { type AttackMoment, inWeaponFrame, type WeaponDrawOptions } from "./weapon-frame";
import { DESIGN_REACH } from "./weapon-parts";

/**
 * The flight is applied before the scale, so it isn't multiplied by reach / DESIGN_REACH, and
 * after the swing, so it follows the swung direction.
 */
function drawShape(context: Context2D, { weapon, progress, swing, levels }: AttackMoment, flightShare?: number): void {
  context.rotate(swing);
  context.translate(weaponFlight(weapon, progress, flightShare), 0);
  context.scale(weapon.reach / DESIGN_REACH, weapon.reach / DESIGN_REACH);
  // Turning after the translation spins a dart about its own center. Variant 0 makes 1.4 turns
  // over the attack, variant 2 makes 4.2.
  if (weapon.family === "dart") context.rotate(progress * Math.PI * (weapon.variant + 1) * 2.8);
  // The lash changes with progress, so it stays out of the sewn picture.
  if (weapon.family === "whip") drawLash(context, weapon, progress);
  const sew = (surface: Context2D) => {
    PATTERNS[weapon.family][weapon.variant](surface, weapon);
    drawWeaponEngraving(surface, weapon, levels);
  };
  drawSewnPiece(context, `${weapon.id} ${levels.engravingOpacity}`, PATTERN_BOUNDS[weapon.family], sew, PROP_SHARPNESS);
}

/** Draws a weapon at one moment of its attack, held at the origin of `grip`. Follow it with `drawWeaponEffects`. */
export function drawWeapon(
  context: Context2D,
  weapon: WeaponDefinition,
  grip: Readonly<AffineMatrix>,
  options: WeaponDrawOptions,
): void {
  inWeaponFrame(context, weapon, grip, options, (moment) => {
    drawWeaponAura(context, moment);
    drawWeaponTrails(context, moment);
    // Keeps the swing, flight and scale from leaking into the lights drawn next.
    isolated(context, () => drawShape(context, moment, options.flightShare));
    drawWeaponSheen(context, moment);
    drawWeaponImpactSparks(context, moment);
    drawWeaponDissipation(context, moment);
  });
}
