// The body's part in a block or a parry: the left arm brings the shield before the chest.
import { key, pose, restToRest } from "../clips/authoring";
import type { AnimationState, SkeletalClip, SkeletalPose } from "../clips/clip";
import type { ShieldActionId } from "./shield-catalog";
import { type ParsedShieldState, parseShieldState } from "./state-keys";

/**
 * Each phase stands for one pose per action and shield; the steps below decide when it is held and
 * how often it returns.
 */
export type ShieldActionPhase = "ready" | "brace" | "impact" | "rebound" | "recover";

/**
 * Step times are shares of these, so the first impact of a block comes at 0.48 * 940, about 451
 * ms, and that of a parry at 0.43 * 620, about 267 ms.
 */
export const SHIELD_ACTION_DURATIONS_MS: Readonly<Record<ShieldActionId, number>> = { block: 940, parry: 620 };

type Step = readonly [time: number, phase: ShieldActionPhase, offsetX: number, offsetY: number];

/**
 * Times must rise within a list. Two rows in a row with the same phase hold the pose while the
 * figure still slides: a parry draws back to -3, then drives on from 7 to 9, whereas a block is
 * pushed back to -5.
 */
const STEPS: Readonly<Record<ShieldActionId, readonly Step[]>> = {
  parry: [
    [0.09, "ready", 0, 0],
    [0.2, "brace", -2, 1],
    [0.34, "brace", -3, 1],
    [0.43, "impact", 7, -2],
    [0.51, "impact", 9, -3],
    [0.64, "rebound", 3, 0],
    [0.8, "recover", 1, 0],
    [0.93, "ready", 0, 0],
  ],
  block: [
    [0.1, "ready", 0, 0],
    [0.23, "brace", -1, 1],
    [0.36, "brace", -2, 1],
    [0.48, "impact", -4, 2],
    [0.57, "impact", -5, 2],
    [0.69, "rebound", -2, 1],
    [0.82, "brace", -1, 0],
    [0.94, "recover", 0, 0],
  ],
};

/**
 * Scales the bracing of the body on top of the fixed shield-carrying arm angles, so even `recover`
 * keeps the shield up.
 */
const EFFORTS = { ready: 0.32, brace: 0.72, impact: 1, rebound: 0.45, recover: 0.18 } as const;

/** Radians by which the shield turns. */
const SWINGS: Readonly<Record<ShieldActionId, Partial<Record<ShieldActionPhase, number>>>> = {
  parry: { brace: 0.28, impact: -0.48, rebound: 0.15 },
  block: { impact: -0.09, rebound: 0.07 },
};

/** The height of the shield that recoils in full. */
const TALLEST_SHIELD = 92;

/** Pixels by which the shield moves: a parry shoves it into the blow, a block gives way. */
function shoveOf({ shield, action }: ParsedShieldState, phase: ShieldActionPhase) {
  // Outside the impact only the rebound moves the shield, by the same 2.2 for both actions.
  if (phase !== "impact") return { push: phase === "rebound" ? 2.2 : 0, rise: 0, facePush: 0 };
  // The oak shield, 62 high, gives way by 3.5 * 62 / 92, about 2.36.
  return action === "parry"
    ? { push: 7, rise: -2.5, facePush: 5 }
    : { push: (-3.5 * shield.height) / TALLEST_SHIELD, rise: 1.2, facePush: -2 };
}

export function shieldActionPose(defense: ParsedShieldState, phase: ShieldActionPhase): SkeletalPose {
  const effort = EFFORTS[phase];
  // Phases without an entry, such as `ready`, leave the shield unturned.
  const swing = SWINGS[defense.action][phase] ?? 0;
  const { push, rise, facePush } = shoveOf(defense, phase);
  const isStruck = phase === "impact";
  // A triple is rotation, x offset and y offset; a plain number is a rotation alone. On impact the
  // rims get opposite offsets and turns, which spreads the shield for a moment.
  return pose({
    root: [0.03 * effort, 0.28 * push, 0.3 * rise],
    spineLow: 0.05 * effort,
    spineMid: 0.09 * effort,
    spineHigh: 0.12 * effort,
    neck: -0.05 * effort,
    head: -0.08 * effort,
    clavicleL: -0.52 - 0.15 * effort,
    armL: -1.08 - 0.34 * effort + 0.22 * swing,
    forearmL: 1.42 + 0.26 * effort + 0.72 * swing,
    handL: -0.24 - 0.36 * swing,
    clavicleR: 0.14 + 0.08 * effort,
    armR: -0.42 + 0.16 * effort,
    forearmR: 0.86 - 0.2 * effort,
    handR: -0.1,
    thighL: -0.08 * effort,
    shinL: 0.12 * effort,
    thighR: 0.1 * effort,
    shinR: -0.08 * effort,
    shieldGrip: [0.35 * swing, 0.42 * push, rise],
    shieldFace: [swing, facePush, isStruck ? -1.5 : 0],
    shieldRimTop: isStruck ? [-0.2 * swing, 0, -1.2] : 0,
    shieldRimBottom: isStruck ? [0.16 * swing, 0, 1.2] : 0,
  });
}

/** Null for every state but a shield's. */
export function buildShieldActionClip(state: AnimationState): SkeletalClip | null {
  const defense = parseShieldState(state);
  if (!defense) return null;
  const keyframes = STEPS[defense.action].map(([time, phase, offsetX, offsetY]) =>
    key(time, shieldActionPose(defense, phase), offsetX, offsetY),
  );
  return restToRest(defense.state, SHIELD_ACTION_DURATIONS_MS[defense.action], keyframes);
}
