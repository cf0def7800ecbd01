/*
 * Turns action states, categories and group ids into text for a locale. An action's names come
 * from its definition; the species lookup tries an own name first and then hands over to the
 * common lookup, which ends in the fallback.
 */
import { actionOf } from "../../actions/actions";
import type { AnimationState } from "../../rig/clips/clip";
import type { RigSpecies } from "../../rig/species";
import { type LocaleRow, type TextTable, translate } from "../../shell/texts";
import { ACTION_CATEGORY_TEXTS, ACTION_GROUP_TEXTS, type ActionCategory } from "./action-group-texts";

export function actionCategoryLabel(localeTag: string, category: ActionCategory): string {
  return translate(localeTag, ACTION_CATEGORY_TEXTS[category]);
}

/** A state without a name, such as a custom clip, gives the fallback. */
export function actionLabel(localeTag: string, state: AnimationState, fallback: string = state): string {
  const names = actionOf(state)?.names;
  return names ? translate(localeTag, names) : fallback;
}

export function speciesActionLabel(
  localeTag: string,
  species: RigSpecies,
  state: AnimationState,
  fallback: string = state,
): string {
  // States without a definition, such as custom clips, give an empty object here, so both names
  // are undefined and the common lookup decides.
  const { rabbitNames, birdNames } = actionOf(state) ?? {};
  const ownNames: Partial<Record<RigSpecies, LocaleRow>> = { rabbit: rabbitNames, bird: birdNames };
  const names = ownNames[species];
  return names ? translate(localeTag, names) : actionLabel(localeTag, state, fallback);
}

/** The title of a species' own group: an emoji, a blank and the words. */
export function actionGroupLabel(localeTag: string, species: RigSpecies, groupId: string): string {
  const titles: Partial<TextTable> = ACTION_GROUP_TEXTS;
  // The key joins species and group, as in "bird:bird-social". An unknown pair, such as
  // "bird:social", returns the bare group id.
  const title = titles[`${species}:${groupId}`];
  return title ? translate(localeTag, title) : groupId;
}
