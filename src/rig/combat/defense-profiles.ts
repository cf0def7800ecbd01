/*
 * Builds the profiles of guards, parries and dodges, with bare hands or with a shield. Both
 * builders look up a window and a description, choose the multipliers and the arc, and hand them
 * to one shared function that lays out phases and events. Only a guard lets part of the blow
 * through; the other kinds use zero multipliers.
 */
import type { ShieldDefinition } from "../equipment/shield-catalog";
import { SHIELD_ACTION_DURATIONS_MS } from "../equipment/shield-clip";
import { buildShieldStateKey } from "../equipment/state-keys";
import {
  type ActionWindow,
  type CombatActionProfile,
  type Defense,
  type DefenseKind,
  type DefenseMultipliers,
  phasesAround,
} from "./action-profile";
import { roundTo } from "./rounding";

/**
 * `resolveHit` also falls back on these when a guarding profile has no `defense`.
 */
export const BARE_GUARD: DefenseMultipliers = {
  damageMultiplier: 0.25,
  poiseMultiplier: 0.5,
  knockbackMultiplier: 0.4,
};
const UNTOUCHED: DefenseMultipliers = { damageMultiplier: 0, poiseMultiplier: 0, knockbackMultiplier: 0 };

/**
 * `as const` keeps each window a pair and each `sourceState` a literal, as the profile types
 * demand.
 */
const BARE_DEFENSES = {
  guard: { displayName: "防御", window: [0.24, 0.78], durationMs: 980, sourceState: "skeletalDefense", arc: 150 },
  parry: { displayName: "招架", window: [0.18, 0.52], durationMs: 860, sourceState: "skeletalParry", arc: 110 },
  evade: { displayName: "闪避", window: [0.18, 0.62], durationMs: 920, sourceState: "skeletalDodge", arc: 360 },
} as const;

const SHIELD_DEFENSES = {
  guard: { action: "block", label: "格挡", window: [0.2, 0.84] },
  parry: { action: "parry", label: "弹反", window: [0.14, 0.52] },
} as const;

type Description = Pick<CombatActionProfile, "id" | "displayName" | "durationMs" | "sourceState">;

/**
 * The middle phase takes `kind` as its role, and that is how `evaluateActionFrame` finds the
 * defence state. At the close event the defence is already over, since a phase excludes its end.
 */
function defenseProfile(description: Description, window: ActionWindow, defense: Defense): CombatActionProfile {
  const { kind } = defense;
  return {
    ...description,
    category: "defense",
    nextState: "idle",
    phases: phasesAround(window, kind, kind === "guard" ? "raise" : "prepare"),
    events: [
      { name: `${kind}Open`, at: window[0] },
      { name: `${kind}Close`, at: window[1] },
    ],
    hitboxes: [],
    defense,
  };
}

/** A defence without a shield. */
export function buildDefenseProfile(kind: DefenseKind): CombatActionProfile {
  // What is left after taking out `window` and `arc` is spread into the profile, so a new field in
  // the table would end up there too.
  const { window, arc, ...description } = BARE_DEFENSES[kind];
  const multipliers = kind === "guard" ? BARE_GUARD : UNTOUCHED;
  return defenseProfile({ id: `defense:${kind}`, ...description }, window, {
    kind,
    ...multipliers,
    guardArcDegrees: arc,
  });
}

export function buildShieldDefenseProfile(shield: ShieldDefinition, kind: "guard" | "parry"): CombatActionProfile {
  const { action, label, window } = SHIELD_DEFENSES[kind];
  const { damageMultiplier, poiseMultiplier, knockbackMultiplier, guardArcDegrees } = shield;
  const description = {
    id: `shield-defense:${shield.id}:${kind}`,
    displayName: `${shield.name} · ${label}`,
    durationMs: SHIELD_ACTION_DURATIONS_MS[action],
    sourceState: buildShieldStateKey(shield.id, action),
  };
  // A parry ignores the shield's own multipliers and narrows its arc: 190° becomes 137°, while
  // arcs below about 133° end at the floor of 96°.
  const defense =
    kind === "guard"
      ? { kind, damageMultiplier, poiseMultiplier, knockbackMultiplier, guardArcDegrees }
      : { kind, ...UNTOUCHED, guardArcDegrees: Math.max(96, roundTo(0, 0.72 * guardArcDegrees)) };
  return defenseProfile(description, window, defense);
}
