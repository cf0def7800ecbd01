import type { AnimationState } from "../../rig/clips/clip";
import type { RigSpecies } from "../../rig/species";
import { CONDITION_STATES } from "../overlays/conditions";
import { EXPRESSION_STATES } from "../overlays/expression-types";
import { actionGroupLabel, speciesActionLabel } from "./action-labels";
import type { NamedActionState } from "./action-texts";

/** A submenu of what one species can do. Labels are simplified Chinese; a group's begins with an emoji and a blank. */
export interface SpeciesActionGroup {
  id: string;
  label: string;
  actions: readonly { label: string; state: AnimationState }[];
}

type StatesByGroup = Record<string, NamedActionState[]>;

function groupsOf(species: RigSpecies, statesByGroup: StatesByGroup): readonly SpeciesActionGroup[] {
  return Object.entries(statesByGroup).map(([id, states]) => ({
    id,
    label: actionGroupLabel("zh-CN", species, id),
    actions: states.map((state) => ({ label: speciesActionLabel("zh-CN", species, state), state })),
  }));
}

export const HUMAN_ACTION_GROUPS = groupsOf("human", {
  social: ["greet", "talk", "smile", "bow", "salute", "point", "think"],
  movement: ["jump", "crawl", "kneel", "sit", "stretch", "prone", "fallDown"],
  fun: ["cheer", "dance", "sleep", "sneeze", "drinkCola", "drinkCoffee"],
  combat: ["punch", "fight", "kick", "getHit", "getBeaten"],
});

const FOUR_LEGGED_STATES: StatesByGroup = {
  "animal-social": [
    "animalTailWag",
    "animalQuadHeadTilt",
    "animalQuadPawWave",
    "animalQuadPlayBow",
    "animalQuadSneeze",
  ],
  "animal-movement": [
    "animalQuadIdle",
    "animalQuadWalk",
    "animalQuadHop",
    "animalQuadSit",
    "animalQuadLieDown",
    "animalQuadStretch",
    "animalQuadRest",
  ],
  "animal-daily": ["animalQuadGroom", "animalQuadScratch", "animalQuadDig", "animalQuadShake"],
};

export const QUADRUPED_ACTION_GROUPS = groupsOf("quadruped", FOUR_LEGGED_STATES);
export const RABBIT_ACTION_GROUPS = groupsOf("rabbit", FOUR_LEGGED_STATES);

export const BIRD_ACTION_GROUPS = groupsOf("bird", {
  "bird-social": ["animalBirdFlap", "sneeze"],
  "bird-movement": ["animalBirdIdle", "animalBirdHop", "sleep"],
});

export const BASIC_ANIMAL_ACTION_GROUPS = groupsOf("fish", { "animal-basics": ["idle"] });

const GROUPS_BY_SPECIES: Record<RigSpecies, readonly SpeciesActionGroup[]> = {
  human: HUMAN_ACTION_GROUPS,
  quadruped: QUADRUPED_ACTION_GROUPS,
  rabbit: RABBIT_ACTION_GROUPS,
  bird: BIRD_ACTION_GROUPS,
  fish: BASIC_ANIMAL_ACTION_GROUPS,
  snake: BASIC_ANIMAL_ACTION_GROUPS,
};

export const ALLOWED_EXPRESSION_STATES: readonly AnimationState[] = EXPRESSION_STATES;
export const ALLOWED_CONDITION_STATES: readonly AnimationState[] = CONDITION_STATES;

/** "exit" is the farewell after which the application quits. */
export const ALWAYS_ALLOWED_STATES: ReadonlySet<AnimationState> = new Set([
  ...ALLOWED_EXPRESSION_STATES,
  ...ALLOWED_CONDITION_STATES,
  "exit",
]);

export function speciesActionGroups(species: RigSpecies): readonly SpeciesActionGroup[] {
  return GROUPS_BY_SPECIES[species];
}

export function supportsConditionActions(species: RigSpecies): boolean {
  return species !== "fish" && species !== "snake";
}

/** It knows nothing of an animal rig's custom clips: ask about those separately. */
export function isStateAllowedForSpecies(species: RigSpecies, state: AnimationState): boolean {
  if (species === "human" || ALWAYS_ALLOWED_STATES.has(state)) return true;
  return speciesActionGroups(species).some((group) => group.actions.some((action) => action.state === state));
}
