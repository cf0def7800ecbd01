// One vocabulary of states drives every body. These rules choose the clip that a given rig plays for a state.
import type { AnimationState, SkeletalClip } from "../clips/clip";
import type { TransformClip } from "../clips/transform-clip";
import type { RigSpecies } from "../species";
import type { ClipRegistry } from "./clip-registry";
import { PHOTO_SKELETAL_FALLBACKS } from "./photo-fallbacks";

/** What decides how a state is played. */
export interface Performer {
  species: RigSpecies;
  /** The skeletal clip that "idle" stands for, if any. */
  preferredIdle: AnimationState | null;
  photoFallbacks: boolean;
  /** Takes a photo's fallback only for a state that has no movement of its own. */
  actsOutPlaceholders: boolean;
}

export type ResolvedClip = { mode: "skeletal"; clip: SkeletalClip } | { mode: "transform"; clip: TransformClip };

/** The animal clips that stand in for a human's. Fish and snakes have none and move as a whole picture. */
interface StandIns {
  idle: AnimationState;
  locomotion: AnimationState;
  gesture: AnimationState;
}

const FOUR_LEGGED: StandIns = { idle: "animalQuadIdle", locomotion: "animalQuadWalk", gesture: "animalTailWag" };

const STAND_INS: Partial<Record<RigSpecies, StandIns>> = {
  quadruped: FOUR_LEGGED,
  rabbit: FOUR_LEGGED,
  bird: { idle: "animalBirdIdle", locomotion: "animalBirdHop", gesture: "animalBirdFlap" },
};

/** What a four-legged animal does that means the same. */
const QUADRUPED_EQUIVALENTS: ReadonlyMap<AnimationState, AnimationState> = new Map([
  ["drag", "animalQuadDangle"],
  ["jump", "animalQuadHop"],
  ["sleep", "animalQuadRest"],
  ["lieSleep", "animalQuadRest"],
  ["sneeze", "animalQuadSneeze"],
  ["sit", "animalQuadSit"],
  ["stretch", "animalQuadStretch"],
  ["prone", "animalQuadLieDown"],
  ["crouch", "animalQuadLieDown"],
  ["bow", "animalQuadPlayBow"],
  ["greet", "animalQuadPawWave"],
]);

/** What a plush bird acts out with its limbs, where a photo of one moves as a whole picture. */
const PLUSH_BIRD_CLIPS: ReadonlyMap<AnimationState, AnimationState> = new Map([
  ["drag", "animalBirdDangle"],
  ["sleep", "animalBirdRest"],
]);

const isLocomotion = (state: AnimationState) => state === "run" || state === "skeletalWalk";

/** The clip to play for a state that is no expression; null when this performer has none for it. */
export function resolveState(state: AnimationState, performer: Performer, clips: ClipRegistry): ResolvedClip | null {
  const { species, preferredIdle } = performer;
  const forMode =
    state === "idle" && preferredIdle ? preferredIdle : resolvePhotoSkeletalAnimationName(state, performer, clips);
  const forSpecies = resolveQuadrupedSemanticAnimationName(forMode, species);
  const name = resolveSpeciesSkeletalFallback(forSpecies, state, species, clips);

  const admitted = species === "human" || !clips.isForHumansOnly(name);
  const skeletalClip = admitted && clips.getSkeletalAnimation(name);
  if (skeletalClip) return { mode: "skeletal", clip: skeletalClip };

  const transformClip = clips.getTransformAnimation(resolveTransformName(name, state, species, clips));
  return transformClip ? { mode: "transform", clip: transformClip } : null;
}

function resolvePhotoSkeletalAnimationName(
  name: AnimationState,
  performer: Performer,
  clips: ClipRegistry,
): AnimationState {
  const { species, photoFallbacks, actsOutPlaceholders } = performer;
  const fallsBack = photoFallbacks || (actsOutPlaceholders && clips.isPlaceholder(name));
  if (!fallsBack) return (species === "bird" && PLUSH_BIRD_CLIPS.get(name)) || name;
  return (name === "idle" ? STAND_INS[species]?.idle : PHOTO_SKELETAL_FALLBACKS.get(name)) ?? name;
}

function resolveQuadrupedSemanticAnimationName(name: AnimationState, species: RigSpecies): AnimationState {
  return STAND_INS[species] === FOUR_LEGGED ? (QUADRUPED_EQUIVALENTS.get(name) ?? name) : name;
}

function resolveSpeciesSkeletalFallback(
  name: AnimationState,
  requested: AnimationState,
  species: RigSpecies,
  clips: ClipRegistry,
): AnimationState {
  const standIns = STAND_INS[species];
  if (!standIns || !clips.isHumanoid(name) || clips.hasWholeImageMotion(requested)) return name;
  if (isLocomotion(requested)) return standIns.locomotion;
  // Whoever asks for a human's clip by its own name gets nothing else, unless it is only a greeting.
  const wantsThatVeryClip = requested.startsWith("skeletal") && requested !== "skeletalWave";
  return wantsThatVeryClip ? name : standIns.gesture;
}

function resolveTransformName(
  name: AnimationState,
  requested: AnimationState,
  species: RigSpecies,
  clips: ClipRegistry,
): AnimationState {
  const limbless = species === "fish" || species === "snake";
  if (!limbless || !clips.isHumanoid(name) || clips.hasWholeImageMotion(requested)) return requested;
  return isLocomotion(requested) ? "walk" : "jump";
}
