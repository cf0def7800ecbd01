/*
 * Builds the context menu for characters that play animation states. It prepares only the parts
 * that depend on the character, namely title, recent actions, action submenu and tools, and hands
 * them to buildCompanionMenu, which puts the whole menu together. The play callback travels inside
 * the action input, so recent and listed actions both start through it.
 */
import { findCatalogAction } from "../../character/actions/action-catalog";
import { speciesActionLabel } from "../../character/actions/action-labels";
import type { RigCharacter } from "../../companions/actions/menu-character";
import type { AnimationState } from "../../rig/clips/clip";
import { type ActionMenuInput, actionEntry, allActionsEntry } from "./action-menu";
import { buildCompanionMenu, type MenuContext, menuText } from "./companion-menu";
import { command, type MenuEntry, type OptionalEntry } from "./menu-entry";

export interface PetMenuInput {
  character: RigCharacter;
  /** Newest first. Those that this character lacks are not shown. */
  recentStates: readonly AnimationState[];
  play(state: AnimationState): void;
  close(): void;
}

/**
 * The const assertion keeps the values as literal keys, so that menuText can check them.
 */
const SPECIES_TEXTS = {
  human: "speciesHuman",
  quadruped: "speciesQuadruped",
  rabbit: "speciesRabbit",
  bird: "speciesBird",
  fish: "speciesFish",
  snake: "speciesSnake",
} as const;

/**
 * Only one of the two tool lists is used in a menu, so the shortcut is never claimed twice.
 */
const ADJUST_KEY = { accelerator: "F2" };

/**
 * A state that the catalog lacks for this character becomes an empty array, which flatMap removes;
 * the order of the others stays.
 */
function recentEntries(input: ActionMenuInput, states: readonly AnimationState[]): MenuEntry[] {
  const { locale, character } = input;
  return states
    .flatMap((state) => findCatalogAction(character, state) ?? [])
    .map(({ state, label }) => actionEntry(input, speciesActionLabel(locale, character.species, state, label), state));
}

function toolEntries(context: MenuContext, { mode }: RigCharacter): OptionalEntry[] {
  const { templateCreator, photoCreator, rigEditor } = context.open;
  // Both template entries open the same window; only the second has the shortcut.
  if (mode === "template-face") {
    return [
      command(menuText(context, "editTemplateFace"), templateCreator),
      command(menuText(context, "adjustFace"), templateCreator, ADJUST_KEY),
    ];
  }
  return [
    command(menuText(context, "changePhoto"), photoCreator),
    command(menuText(context, "adjustRig"), rigEditor, ADJUST_KEY),
  ];
}

/** The context menu of a template or photo character. */
export function buildPetMenu(
  context: MenuContext,
  { character, recentStates, play, close }: PetMenuInput,
): MenuEntry[] {
  // The same input serves the recent entries and the full submenu, so they agree on locale and
  // character.
  const input = { locale: context.locale, character, play };
  const species = menuText(context, SPECIES_TEXTS[character.species]);
  return buildCompanionMenu(context, {
    title: menuText(context, character.mode === "template-face" ? "currentTemplate" : "currentPhoto", { species }),
    recent: recentEntries(input, recentStates),
    actions: [allActionsEntry(input)],
    tools: toolEntries(context, character),
    close,
  });
}
