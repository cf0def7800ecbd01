/*
 * Wires the built-in clips, the conditions and the equipment clips into one animation engine that
 * runs on the caller's clock.
 */
import { ENGINE_CONDITIONS } from "../character/overlays/condition-clips";
import { BUILT_IN_CLIPS } from "../rig/clips/library";
import { AnimationEngine } from "../rig/engine/animation-engine";
import { buildShieldActionClip } from "../rig/equipment/shield-clip";
import { buildWeaponAttackClip } from "../rig/equipment/weapon-clip";
import type { Clock } from "../shell/frame-clock";

/** An engine that knows every state a companion can be asked to play. */
export function createPetEngine(clock: Clock): AnimationEngine {
  return new AnimationEngine({
    clock,
    clips: BUILT_IN_CLIPS,
    conditions: ENGINE_CONDITIONS,
    // The shield builder is asked only when the weapon builder returns null or undefined, so a
    // weapon clip wins.
    buildEquipmentClip: (state) => buildWeaponAttackClip(state) ?? buildShieldActionClip(state),
  });
}
