/*
 * Builds a looping clip for each pairing of a body kind with a condition as the module loads, and
 * lets an engine look one up by state and species. A clip is made by asking the kind's pose
 * function for its two extremes of sway. Building and looking up both go through
 * conditionClipName, which keeps the names in step.
 */
import { key, looping, pose } from "../../rig/clips/authoring";
import type { AnimationState, SkeletalClip } from "../../rig/clips/clip";
import { ANIMATION_EASINGS } from "../../rig/clips/easings";
import type { RigSpecies } from "../../rig/species";
import { birdConditionPose, humanConditionPose, quadrupedConditionPose } from "./condition-poses";
import { CONDITION_STATES, type ConditionState, isConditionState } from "./conditions";

const POSES = { human: humanConditionPose, quadruped: quadrupedConditionPose, bird: birdConditionPose };

type SkeletonKind = keyof typeof POSES;

const DURATIONS_MS: Partial<Record<ConditionState, number>> = { dead: 2400, dying: 3200, poisoned: 1850 };

const capitalised = <Word extends string>(word: Word) =>
  (word.charAt(0).toUpperCase() + word.slice(1)) as Capitalize<Word>;

/** Every species but humans and birds ails like a quadruped. */
export function conditionClipName(state: ConditionState, species: RigSpecies) {
  const kind = species === "human" || species === "bird" ? species : "quadruped";
  // A poisoned rabbit gets "conditionQuadrupedPoisoned"; `as const` keeps the literal type.
  return `condition${capitalised(kind)}${capitalised(state)}` as const;
}

/** A loop in which the body sways to the other side and back. */
export function createConditionClip(state: ConditionState, kind: SkeletonKind): SkeletalClip {
  const keyframes = [-1, 1, -1].map((sway, index) => {
    const { bones, offset, opacity } = POSES[kind](state, sway);
    // The indexes 0, 1 and 2 become the times 0, 0.5 and 1. The first and last poses are equal, so
    // the loop closes without a jump.
    return key(index / 2, pose(bones), ...offset, opacity);
  });
  return looping(conditionClipName(state, kind), DURATIONS_MS[state] ?? 1650, keyframes, ANIMATION_EASINGS.easeInOut);
}

export const CONDITION_CLIPS: readonly SkeletalClip[] = (Object.keys(POSES) as SkeletonKind[]).flatMap((kind) =>
  CONDITION_STATES.map((state) => createConditionClip(state, kind)),
);

/** The `conditions` of an animation engine. */
export const ENGINE_CONDITIONS = {
  clips: CONDITION_CLIPS,
  // Null for a state that is no condition.
  clipName: (state: AnimationState, species: RigSpecies) =>
    isConditionState(state) ? conditionClipName(state, species) : null,
};
