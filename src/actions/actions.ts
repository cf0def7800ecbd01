/*
 * Merges the action groups into one object and answers lookups by state. ActionState is drawn from
 * that object's keys, while actionOf accepts any string and goes through a map built once at load.
 * If two groups shared a key, the group spread later would win without an error.
 */
import { BIRD } from "./animals/birds";
import { ANIMAL_DAILY, ANIMAL_MOVEMENT, ANIMAL_SOCIAL } from "./animals/four-legged";
import { BASICS } from "./basics";
import type { BodyAction } from "./body-action";
import { CONDITIONS } from "./conditions";
import { EXPRESSIONS } from "./expressions";
import { INTERACTIONS } from "./interactions";
import { COMBAT } from "./people/combat";
import { FUN } from "./people/fun";
import { GAITS } from "./people/gaits";
import { LIFE_SCENES } from "./people/life-scenes";
import { MOVEMENT } from "./people/movement";
import { PARTNER } from "./people/partner";
import { POSES } from "./people/poses";
import { RIDING } from "./people/riding";
import { SKELETAL_MOVES } from "./people/skeletal-moves";
import { SOCIAL } from "./people/social";
import { SPARRING } from "./people/sparring";

/** Every action, by the state that plays it. */
export const ACTIONS = {
  ...BASICS,
  ...EXPRESSIONS,
  ...CONDITIONS,
  ...INTERACTIONS,
  ...SOCIAL,
  ...PARTNER,
  ...MOVEMENT,
  ...FUN,
  ...SPARRING,
  ...POSES,
  ...COMBAT,
  ...RIDING,
  ...GAITS,
  ...SKELETAL_MOVES,
  ...LIFE_SCENES,
  ...ANIMAL_SOCIAL,
  ...ANIMAL_MOVEMENT,
  ...ANIMAL_DAILY,
  ...BIRD,
};

export type ActionState = keyof typeof ACTIONS;

const BY_STATE: ReadonlyMap<string, BodyAction> = new Map(Object.entries<BodyAction>(ACTIONS));

/**
 * The map finds only listed states: "toString" gives undefined here, whereas indexing ACTIONS with
 * it would reach an inherited method.
 */
export const actionOf = (state: string): BodyAction | undefined => BY_STATE.get(state);

/**
 * Object.keys is typed string[], so the cast gives the group's own key type back.
 */
export const statesOf = <State extends ActionState>(group: Readonly<Record<State, unknown>>) =>
  Object.keys(group) as State[];
