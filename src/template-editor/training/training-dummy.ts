// The dummy that takes the blows. Lengths are units of the training canvas.
import { type CombatActionFrame, evaluateActionFrame } from "../../rig/combat/action-profile";
import { buildDefenseProfile } from "../../rig/combat/defense-profiles";
import type { HitResolution } from "../../rig/combat/hit-resolution";
import type { Hurtbox } from "../../rig/combat/hitbox";
import type { Point } from "../../shell/geometry";

export const TRAINING_DEFENSE_MODES = ["none", "guard", "parry", "evade"] as const;
export type TrainingDefenseMode = (typeof TRAINING_DEFENSE_MODES)[number];

export const DUMMY_ID = "training-dummy";
/** The most that its health and its poise can be. */
export const DUMMY_MAXIMUM = 100;

/** Each lies inside its defense's window, so the defense is open whenever the attack lands. */
const DUMMY_DEFENSE_PROGRESS = { guard: 0.5, parry: 0.34, evade: 0.34 };
/** Per second. */
const FRICTION = 7.5;

const BODY_PARTS = [
  { bone: "head", x: 0, y: -27, radius: 11, damageMultiplier: 1.25, poiseMultiplier: 0.82 },
  { bone: "chest", x: 0, y: -5, radius: 15, damageMultiplier: 1, poiseMultiplier: 1.15 },
  { bone: "core", x: 0, y: 18, radius: 13, damageMultiplier: 0.9, poiseMultiplier: 1 },
  { bone: "legL", x: -7, y: 39, radius: 9, damageMultiplier: 0.8, poiseMultiplier: 0.86 },
  { bone: "legR", x: 7, y: 39, radius: 9, damageMultiplier: 0.8, poiseMultiplier: 0.86 },
] as const;

export type DummyBone = (typeof BODY_PARTS)[number]["bone"];

export interface TrainingDummyState {
  hp: number;
  poise: number;
  position: Point;
  /** Units per second. */
  velocity: Point;
  reaction: HitResolution["defenderReaction"];
  /** For how much longer it is lit up by a blow. */
  flashMs: number;
}

export function freshDummy(position: Point): TrainingDummyState {
  return { hp: DUMMY_MAXIMUM, poise: DUMMY_MAXIMUM, position, velocity: { x: 0, y: 0 }, reaction: "none", flashMs: 0 };
}

const hurtboxId = (bone: DummyBone) => `${DUMMY_ID}:${bone}`;

export const boneOfHurtbox = (id: string) => BODY_PARTS.find(({ bone }) => hurtboxId(bone) === id)?.bone;

export function trainingDummyHurtboxes(position: Point): Hurtbox[] {
  return BODY_PARTS.map(({ bone, x, y, ...circle }) => ({
    ...circle,
    id: hurtboxId(bone),
    entityId: DUMMY_ID,
    center: { x: position.x + x, y: position.y + y },
  }));
}

export function buildDummyDefenseFrame(mode: TrainingDefenseMode): CombatActionFrame | null {
  return mode === "none" ? null : evaluateActionFrame(buildDefenseProfile(mode), DUMMY_DEFENSE_PROGRESS[mode]);
}

/** It glides and slows down; nothing pulls it back. */
export function integrateDummyMotion(dummy: TrainingDummyState, elapsedMs: number): TrainingDummyState {
  const { position, velocity, flashMs } = dummy;
  const seconds = elapsedMs / 1000;
  const kept = Math.exp(-FRICTION * seconds);
  return {
    ...dummy,
    position: { x: position.x + velocity.x * seconds, y: position.y + velocity.y * seconds },
    velocity: { x: velocity.x * kept, y: velocity.y * kept },
    flashMs: Math.max(0, flashMs - elapsedMs),
  };
}
