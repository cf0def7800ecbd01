import { faded } from "../../../felt/window/needlework";
import { mixHex } from "../../../shell/color";
import { clamp01, smoothstep } from "../../../shell/numbers";
import type { Context2D } from "../../../shell/window/surface";
import type { AffineMatrix } from "../../skeleton/affine";
import type { AttackDirection } from "../attack-directions";
import { type AttackEnvelope, attackEnvelope, weaponSeed } from "../attack-envelope";
import {
  EFFECT_QUALITY_LEVELS,
  type EffectLevels,
  type EquipmentDrawOptions,
  type MotionMode,
} from "../effect-quality";
import type { WeaponDefinition } from "../weapon-catalog";
import { weaponEffectReach, weaponHandedness, weaponSwing } from "../weapon-path";

export interface WeaponDrawOptions extends EquipmentDrawOptions {
  direction: AttackDirection;
  /** Radians on top of the direction, for a holder whom the weapon would cross. */
  turn?: number;
  /** 0..1, for the lights of the blow itself; 1 when absent. */
  impactStrength?: number;
  /** 0..1: shortens a throw where there is no room for all of it. */
  flightShare?: number;
}

/** One moment of an attack, as every layer reads it. */
export interface AttackMoment extends AttackEnvelope {
  weapon: WeaponDefinition;
  progress: number;
  motion: MotionMode;
  levels: EffectLevels;
  /** The color of all its light. */
  color: string;
  /** `impact` times the caller's strength, and only while the weapon is there to cause it. */
  blow: number;
  /** Radians by which the weapon is off its aim. */
  swing: number;
  /** The distance at which the blow lands. */
  tip: number;
  /** −0.5..0.5, the weapon's own. */
  scatter: number;
}

function attackMoment(weapon: WeaponDefinition, options: WeaponDrawOptions): AttackMoment {
  const { quality = "high", motion = "full", impactStrength = 1, flightShare } = options;
  const progress = clamp01(options.progress);
  const envelope = attackEnvelope(weapon, progress, motion);
  const swing = weaponSwing(weapon, progress, motion);
  const hasLanded = 1 - smoothstep(0.15, 0.45, Math.abs(swing));
  return {
    ...envelope,
    weapon,
    progress,
    motion,
    levels: EFFECT_QUALITY_LEVELS[quality],
    color: mixHex(weapon.accent, weapon.glow, 0.34),
    blow: envelope.impact * clamp01(impactStrength) * hasLanded,
    swing,
    tip: weaponEffectReach(weapon, progress, flightShare),
    scatter: weaponSeed(weapon) - 0.5,
  };
}

/** Draws in the weapon frame: at the grip and at its scale, but turned to the attack's direction whatever its angle. */
export function inWeaponFrame(
  context: Context2D,
  weapon: WeaponDefinition,
  grip: Readonly<AffineMatrix>,
  options: WeaponDrawOptions,
  draw: (moment: AttackMoment) => void,
): void {
  faded(context, options.opacity ?? 1, () => {
    context.transform(...grip);
    context.rotate(options.direction.angle + (options.turn ?? 0) - Math.atan2(grip[1], grip[0]));
    context.scale(1, weaponHandedness(weapon, options.direction));
    draw(attackMoment(weapon, options));
  });
}
