/*
 * Gathers the clip lists of the animal, human and whole-image modules into one object, grouped by
 * the kind of rig or picture that plays them. The arrays are put together once, when the module is
 * first loaded. Spreading copies the lists but not the clips, so the groups hold the very objects
 * that the source modules export, and a change to one would show wherever it is used. `readonly`
 * guards against that at compile time only.
 */
import { BIRD_CLIPS } from "./animal/bird-clips";
import { QUADRUPED_CLIPS } from "./animal/quadruped-clips";
import type { SkeletalClip } from "./clip";
import { HUMAN_ACTIVITY_CLIPS } from "./human/activity-clips";
import { HUMAN_BASIC_CLIPS } from "./human/basic-clips";
import { HUMAN_COMBAT_CLIPS } from "./human/combat-clips";
import { HUMAN_CONTACT_SKELETAL_CLIPS } from "./human/contact-clips";
import { HUMAN_EVERYDAY_CLIPS } from "./human/everyday-clips";
import { HUMAN_EXTRA_SKELETAL_CLIPS } from "./human/extra-clips";
import { HUMAN_FALL_CLIPS } from "./human/fall-clips";
import { CRAWL_CLIP, KNEEL_CLIP, PRONE_CLIP } from "./human/floor-clips";
import {
  BLOW_KISS_CLIP,
  BOW_CLIP,
  GREET_CLIP,
  PUNCH_CLIP,
  SALUTE_CLIP,
  SKELETAL_WAVE_CLIP,
} from "./human/gesture-clips";
import { SKELETAL_IDLE_CLIP } from "./human/idle-clip";
import { HUMAN_RIDING_CLIPS } from "./human/riding-clips";
import { SKELETAL_WALK_CLIP } from "./human/walk-clip";
import type { TransformClip } from "./transform-clip";
import { INTERACTION_CLIPS } from "./whole-image/interaction-clips";
import { PLACEHOLDERS, type Placeholder } from "./whole-image/placeholders";
import { TRANSFORM_CLIPS } from "./whole-image/transform-clips";

/** The clips that an animation engine starts with. Engines share them, so nobody may change one. */
export interface ClipLibrary {
  transform: readonly TransformClip[];
  /**
   * Timing without keyframes, so there is nothing in these to sample.
   */
  placeholders: readonly Placeholder[];
  /** Only a human rig plays these. */
  humanoid: readonly SkeletalClip[];
  /** Any rig may play these. */
  animal: readonly SkeletalClip[];
}

export const ANIMAL_SKELETAL_CLIPS: readonly SkeletalClip[] = [...QUADRUPED_CLIPS, ...BIRD_CLIPS];

/**
 * `placeholders` and `animal` are the exported arrays themselves, while `transform` and `humanoid`
 * are new arrays.
 */
export const BUILT_IN_CLIPS: ClipLibrary = {
  transform: [...TRANSFORM_CLIPS, ...INTERACTION_CLIPS],
  placeholders: PLACEHOLDERS,
  humanoid: [
    SKELETAL_WALK_CLIP,
    SKELETAL_WAVE_CLIP,
    GREET_CLIP,
    BLOW_KISS_CLIP,
    SALUTE_CLIP,
    PUNCH_CLIP,
    CRAWL_CLIP,
    KNEEL_CLIP,
    BOW_CLIP,
    PRONE_CLIP,
    SKELETAL_IDLE_CLIP,
    ...HUMAN_BASIC_CLIPS,
    ...HUMAN_EVERYDAY_CLIPS,
    ...HUMAN_ACTIVITY_CLIPS,
    ...HUMAN_COMBAT_CLIPS,
    ...HUMAN_FALL_CLIPS,
    ...HUMAN_RIDING_CLIPS,
    ...HUMAN_EXTRA_SKELETAL_CLIPS,
    ...HUMAN_CONTACT_SKELETAL_CLIPS,
  ],
  animal: ANIMAL_SKELETAL_CLIPS,
};
