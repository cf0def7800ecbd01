import { walksOnAllFours } from "../../character/overlays/conditions";
import type { AnimationState } from "../../rig/clips/clip";
import type { RigSpecies } from "../../rig/species";

/** A bird's way of walking. Unlike the other gaits it is a single hop, and ends by itself. */
export const BIRD_HOP = "animalBirdHop";

export function walkStateForSpecies(species: RigSpecies): AnimationState {
  if (walksOnAllFours(species)) return "animalQuadWalk";
  return species === "bird" ? BIRD_HOP : "walk";
}

export function greetingStateForSpecies(species: RigSpecies): AnimationState {
  if (walksOnAllFours(species)) return "animalTailWag";
  return species === "bird" ? "animalBirdFlap" : "skeletalWave";
}

export const jumpStateForSpecies = (species: RigSpecies): AnimationState => (species === "bird" ? BIRD_HOP : "jump");

export function isIdleOrWalkState(state: AnimationState): boolean {
  return ["idle", "walk", "animalQuadWalk", "animalBirdIdle"].includes(state);
}
