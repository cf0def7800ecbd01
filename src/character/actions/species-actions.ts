/*
 * Assigns groups of actions to each species and answers whether a species may play a state. The
 * group table feeds both the catalog's menus and the guard, so an action added to a group is
 * offered and allowed at once. Expressions, conditions and the farewell bypass the groups in the
 * guard.
 */
import { type ActionState, statesOf } from "../../actions/actions";
import { ANIMAL_DAILY, ANIMAL_MOVEMENT, ANIMAL_SOCIAL } from "../../actions/animals/four-legged";
import { CONDITIONS } from "../../actions/conditions";
import { EXPRESSIONS } from "../../actions/expressions";
import { FUN } from "../../actions/people/fun";
import { MOVEMENT } from "../../actions/people/movement";
import { SOCIAL } from "../../actions/people/social";
import { SPARRING } from "../../actions/people/sparring";
import type { AnimationState } from "../../rig/clips/clip";
import type { RigSpecies } from "../../rig/species";

/** A submenu of what one species can do. */
export interface SpeciesActionGroup {
  /**
   * Combined with the species to find the title, so the same id may be titled differently for two
   * species.
   */
  id: string;
  states: readonly ActionState[];
}

/**
 * Quadruped and rabbit refer to this same array, so a change here reaches both. Names that only a
 * rabbit uses come from the label lookup.
 */
const FOUR_LEGGED: readonly SpeciesActionGroup[] = [
  { id: "animal-social", states: statesOf(ANIMAL_SOCIAL) },
  { id: "animal-movement", states: statesOf(ANIMAL_MOVEMENT) },
  { id: "animal-daily", states: statesOf(ANIMAL_DAILY) },
];
const LIMBLESS: readonly SpeciesActionGroup[] = [{ id: "animal-basics", states: ["idle"] }];

/**
 * A Record over all species: a new one does not compile until it has its groups.
 */
const GROUPS_BY_SPECIES: Record<RigSpecies, readonly SpeciesActionGroup[]> = {
  human: [
    { id: "social", states: statesOf(SOCIAL) },
    { id: "movement", states: statesOf(MOVEMENT) },
    { id: "fun", states: statesOf(FUN) },
    { id: "combat", states: statesOf(SPARRING) },
  ],
  quadruped: FOUR_LEGGED,
  rabbit: FOUR_LEGGED,
  bird: [
    { id: "bird-social", states: ["animalBirdFlap", "sneeze"] },
    { id: "bird-movement", states: ["animalBirdIdle", "animalBirdHop", "sleep"] },
  ],
  fish: LIMBLESS,
  snake: LIMBLESS,
};

/**
 * Returns the shared table itself, not a copy. The catalog maps it to new arrays before it inserts
 * further groups.
 */
export function speciesActionGroups(species: RigSpecies): readonly SpeciesActionGroup[] {
  return GROUPS_BY_SPECIES[species];
}

/**
 * Decides whether the catalog offers the condition group; the guard below does not consult it.
 */
export function supportsConditionActions(species: RigSpecies): boolean {
  return species !== "fish" && species !== "snake";
}

/** "exit" is the farewell after which the application quits. */
const ALWAYS_ALLOWED: ReadonlySet<AnimationState> = new Set([
  ...statesOf(EXPRESSIONS),
  ...statesOf(CONDITIONS),
  "exit",
]);

/** It knows nothing of an animal rig's custom clips: ask about those separately. */
export function isStateAllowedForSpecies(species: RigSpecies, state: AnimationState): boolean {
  // Humans pass with any state, even "animalBirdHop".
  if (species === "human" || ALWAYS_ALLOWED.has(state)) return true;
  // Only an exact match in an own group counts: "run" is in no four-legged group, so a quadruped
  // is refused it.
  return speciesActionGroups(species).some(({ states }) => states.some((own) => own === state));
}
