// One attack against a fresh dummy, resolved frame by frame with the rules of the arena.
import { evaluateActionFrame } from "../../rig/combat/action-profile";
import { detectHits, type HitContact } from "../../rig/combat/hit-detection";
import { type HitResolution, resolveHit } from "../../rig/combat/hit-resolution";
import { EPSILON, transformHitbox } from "../../rig/combat/hitbox";
import { roundTo } from "../../rig/combat/rounding";
import { directionBetween, pointMoved } from "../../rig/plane";
import {
  buildDummyDefenseFrame,
  freshDummy,
  integrateDummyMotion,
  type TrainingDefenseMode,
  type TrainingDummyState,
  trainingDummyHurtboxes,
} from "./training-dummy";
import type { TrainingScene } from "./training-scene";

/** Units per second for each point of knockback: away from the attacker, and upwards when the dummy is knocked away. */
const PUSH = 62;
const LIFT = 34;
const FLASH_MS = 150;

export interface TrainingImpact {
  contact: HitContact;
  /** Its damages are scaled by the body part. */
  resolution: HitResolution;
  /** Goes on through the hit stop. */
  ageMs: number;
}

export interface TrainingAttackState {
  /** 0..1; the attack is complete at 1. */
  progress: number;
  /** For so long the attack and the dummy stay frozen. */
  hitstopRemainingMs: number;
  target: TrainingDummyState;
  /** An attack resolves its target once. */
  impact: TrainingImpact | null;
}

export function createTrainingAttackState({ targetPosition }: TrainingScene): TrainingAttackState {
  return { progress: 0, hitstopRemainingMs: 0, target: freshDummy(targetPosition), impact: null };
}

/** The one that hurts most, and of equals the deepest. */
const pickTargetContact = (contacts: readonly HitContact[]) =>
  contacts.toSorted((a, b) => b.damageMultiplier - a.damageMultiplier || b.penetration - a.penetration)[0];

function applyTrainingHit(
  scene: TrainingScene,
  state: TrainingAttackState,
  blow: HitResolution,
  contact: HitContact,
): TrainingAttackState {
  const { target } = state;
  const damage = roundTo(0, blow.damage * contact.damageMultiplier);
  const poiseDamage = roundTo(0, blow.poiseDamage * contact.poiseMultiplier);
  const away = directionBetween(scene.attackerPosition, target.position, EPSILON);
  const pushed = pointMoved(target.velocity, away, blow.knockback * PUSH);
  const lift = blow.defenderReaction === "knockAway" ? blow.knockback * LIFT : 0;
  return {
    ...state,
    hitstopRemainingMs: blow.hitstopMs,
    impact: { contact, resolution: { ...blow, damage, poiseDamage }, ageMs: 0 },
    target: {
      ...target,
      hp: Math.max(0, target.hp - damage),
      poise: Math.max(0, target.poise - poiseDamage),
      velocity: { x: pushed.x, y: pushed.y - lift },
      reaction: blow.defenderReaction,
      flashMs: blow.outcome === "evaded" ? 0 : FLASH_MS,
    },
  };
}

/** The dummy always faces the attacker, so every blow comes from inside its guard's arc. */
function resolveContact(scene: TrainingScene, state: TrainingAttackState, mode: TrainingDefenseMode) {
  const attack = evaluateActionFrame(scene.profile, state.progress);
  const hitboxes = attack.hitboxes.map((hitbox) => transformHitbox(hitbox, scene.attackAnchor));
  const contact = pickTargetContact(detectHits(hitboxes, trainingDummyHurtboxes(state.target.position)));
  return contact ? applyTrainingHit(scene, state, resolveHit(attack, buildDummyDefenseFrame(mode)), contact) : state;
}

export function stepTrainingAttack(
  scene: TrainingScene,
  state: TrainingAttackState,
  elapsedMs: number,
  mode: TrainingDefenseMode,
): TrainingAttackState {
  const { target, impact } = state;
  const frozenMs = Math.min(state.hitstopRemainingMs, elapsedMs);
  const movingMs = elapsedMs - frozenMs;
  const advanced = {
    progress: Math.min(1, state.progress + movingMs / scene.profile.durationMs),
    hitstopRemainingMs: state.hitstopRemainingMs - frozenMs,
    target: { ...target, flashMs: Math.max(0, target.flashMs - frozenMs) },
    impact: impact && { ...impact, ageMs: impact.ageMs + elapsedMs },
  };
  const next = impact ? advanced : resolveContact(scene, advanced, mode);
  return next.hitstopRemainingMs > 0 ? next : { ...next, target: integrateDummyMotion(next.target, movingMs) };
}
