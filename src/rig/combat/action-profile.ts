// An attack or a defence as the rules see it. Its caller owns time, health, poise, stamina and movement.
import { clamp01 } from "../../shell/numbers";
import type { AnimationState } from "../clips/clip";
import type { WeaponFamilyStyle } from "../equipment/weapon-families";
import type { AttackHitbox } from "./hitbox";

const DEFENSE_KINDS = ["guard", "parry", "evade"] as const;
export type DefenseKind = (typeof DEFENSE_KINDS)[number];

/** `start` and `end` are shares of the action's duration. */
export interface CombatPhase {
  readonly name: string;
  readonly start: number;
  readonly end: number;
  readonly role: "startup" | "active" | "recovery" | DefenseKind;
}

export interface Offense {
  readonly damage: number;
  readonly poiseDamage: number;
  readonly knockback: number;
  /** For how long both fighters freeze. */
  readonly hitstopMs: number;
}

/** The shares, 0..1, of an attack that get through. */
export interface DefenseMultipliers {
  readonly damageMultiplier: number;
  readonly poiseMultiplier: number;
  readonly knockbackMultiplier: number;
}

export interface Defense extends DefenseMultipliers {
  readonly kind: DefenseKind;
  readonly guardArcDegrees: number;
}

export interface ImpactFeedback {
  readonly motif: WeaponFamilyStyle["motif"];
  readonly geometry: WeaponFamilyStyle["impact"];
  /** About 1. */
  readonly intensity: number;
  /** 0..1. */
  readonly screenShake: number;
}

export interface CombatActionProfile {
  readonly id: string;
  readonly displayName: string;
  readonly category: "offense" | "defense";
  readonly durationMs: number;
  /** The state that shows the action. */
  readonly sourceState: AnimationState;
  readonly nextState: "idle";
  /** Without gaps from 0 to 1. */
  readonly phases: readonly CombatPhase[];
  readonly events: readonly { readonly name: string; readonly at: number }[];
  /** In the frame of the weapon's grip, already turned to the attack's direction. */
  readonly hitboxes: readonly AttackHitbox[];
  readonly offense?: Offense;
  readonly defense?: Defense;
  readonly impactFeedback?: ImpactFeedback;
}

export interface CombatActionFrame {
  profile: CombatActionProfile;
  progress: number;
  phase: CombatPhase | null;
  /** An attack that can hit now. */
  isActive: boolean;
  defenseState: DefenseKind | null;
  /** Empty unless active. */
  hitboxes: readonly AttackHitbox[];
}

/** The part of an action in which it hits or defends, as shares of its duration. */
export type ActionWindow = readonly [start: number, end: number];

export function phasesAround([start, end]: ActionWindow, role: CombatPhase["role"], firstName: string): CombatPhase[] {
  return [
    { name: firstName, start: 0, end: start, role: "startup" },
    { name: role, start, end, role },
    { name: "recovery", start: end, end: 1, role: "recovery" },
  ];
}

export function evaluateActionFrame(profile: CombatActionProfile, rawProgress: number): CombatActionFrame {
  const progress = Number.isFinite(rawProgress) ? clamp01(rawProgress) : 0;
  const phase = profile.phases.find(({ start, end }) => start <= progress && (progress < end || end === 1)) ?? null;
  const isActive = profile.category === "offense" && phase?.role === "active";
  const defenseState = DEFENSE_KINDS.find((kind) => kind === phase?.role) ?? null;
  return { profile, progress, phase, isActive, defenseState, hitboxes: isActive ? profile.hitboxes : [] };
}
