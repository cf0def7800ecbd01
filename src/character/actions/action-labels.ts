import type { AnimationState } from "../../rig/clips/clip";
import type { RigSpecies } from "../../rig/species";
import { type TextTable, translate } from "../../shell/texts";
import { ACTION_CATEGORY_TEXTS, ACTION_GROUP_TEXTS, type ActionCategory } from "./action-group-texts";
import { ACTION_TEXTS, SPECIES_ACTION_TEXTS } from "./action-texts";

function lookUp(table: TextTable, localeTag: string, key: string): string | undefined {
  return Object.hasOwn(table, key) ? translate(localeTag, table[key]!) : undefined;
}

export function actionCategoryLabel(localeTag: string, category: ActionCategory): string {
  return translate(localeTag, ACTION_CATEGORY_TEXTS[category]);
}

/** A state without a name, such as a custom clip, gives the fallback. */
export function actionLabel(localeTag: string, state: AnimationState, fallback = state): string {
  return lookUp(ACTION_TEXTS, localeTag, state) ?? fallback;
}

export function speciesActionLabel(
  localeTag: string,
  species: RigSpecies,
  state: AnimationState,
  fallback = state,
): string {
  return lookUp(SPECIES_ACTION_TEXTS, localeTag, `${species}:${state}`) ?? actionLabel(localeTag, state, fallback);
}

export function actionGroupLabel(localeTag: string, species: RigSpecies, groupId: string, fallback = groupId): string {
  return lookUp(ACTION_GROUP_TEXTS, localeTag, `${species}:${groupId}`) ?? fallback;
}
