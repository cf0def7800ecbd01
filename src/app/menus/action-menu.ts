/*
 * Builds the submenu with what a character can do, as a tree of menu entries. Constant sections
 * describe the fixed parts, and sectionEntry turns them into entries in the input's language,
 * calling itself for nested sections. allActionsEntry chooses the human or the animal list; both
 * mix these sections with groups that depend on the species and with the character's own clips. A
 * click hands its state to the input's play.
 */
import { type ActionState, actionOf, statesOf } from "../../actions/actions";
import { CONDITIONS } from "../../actions/conditions";
import { BUSY_EXPRESSIONS, HAPPY_EXPRESSIONS, STARTLED_EXPRESSIONS } from "../../actions/expressions";
import { COMBAT } from "../../actions/people/combat";
import { GAITS } from "../../actions/people/gaits";
import { LIFE_SCENES } from "../../actions/people/life-scenes";
import { PARTNER } from "../../actions/people/partner";
import { POSES } from "../../actions/people/poses";
import { RIDING } from "../../actions/people/riding";
import type { ActionCategory } from "../../character/actions/action-group-texts";
import {
  actionCategoryLabel,
  actionGroupLabel,
  actionLabel,
  speciesActionLabel,
} from "../../character/actions/action-labels";
import { speciesActionGroups, supportsConditionActions } from "../../character/actions/species-actions";
import type { RigCharacter } from "../../companions/actions/menu-character";
import type { AnimationState } from "../../rig/clips/clip";
import { rigClipState } from "../../rig/clips/stored-clips";
import { translateStored } from "../../rig/document/translate-stored";
import type { DesktopLocale } from "../../shell/locale";
import { translate } from "../../shell/texts";
import { equipmentEntry } from "./equipment-menu";
import { type MenuEntry, type OptionalEntry, SEPARATOR, submenu } from "./menu-entry";
import { menuTexts } from "./menu-texts";

export interface ActionMenuInput {
  locale: DesktopLocale;
  character: RigCharacter;
  play(state: AnimationState): void;
}

/** A submenu of actions. Its items are states, sections of their own, or separators. */
interface Section {
  icon?: string;
  category: ActionCategory;
  items: readonly (ActionState | Section | null)[];
  /** Whether each action has its emoji before it. */
  showsEmoji?: boolean;
}

const PARTNERS: Section = { icon: "🤝", category: "partnerInteractions", items: statesOf(PARTNER) };
const INJURIES: Section = { icon: "🩹", category: "conditionStates", items: statesOf(CONDITIONS) };

/**
 * Taken by position: the first two gaits stand above the separator. Reordering GAITS changes which
 * ones these are.
 */
const [walkTowards, runTowards, ...otherGaits] = statesOf(GAITS);
const DIRECTIONAL: Section = {
  icon: "🧭",
  category: "directionalLocomotion",
  items: [walkTowards!, runTowards!, null, ...otherGaits],
  showsEmoji: true,
};

/**
 * The category serves both as the title and as the filter on each scene's section, so the two sets
 * of names have to agree.
 */
const lifeSection = (category: ActionCategory): Section => ({
  category,
  items: statesOf(LIFE_SCENES).filter((state) => LIFE_SCENES[state].section === category),
  showsEmoji: true,
});

/**
 * Three scenes named by hand, a separator, then the four filtered sections. A scene whose section
 * is none of these four appears only if it is named in the first row.
 */
const LIVING: Section = {
  icon: "🏠",
  category: "lifeScenes",
  items: [
    ...(["useRestroom", "sleepInBed", "takeShower", null] as const),
    ...(["restAndCare", "travelAndShopping", "healthAndExercise", "homeAndFocus"] as const).map(lifeSection),
  ],
  showsEmoji: true,
};

const PHOTO_EXTENSIONS: Section = {
  icon: "🦴",
  category: "photoExtensions",
  items: [
    { category: "dailyPoses", items: statesOf(POSES) },
    { category: "combatActions", items: statesOf(COMBAT) },
    { category: "ridingActions", items: statesOf(RIDING) },
  ],
};

const EXPRESSIONS: Section = {
  icon: "✨",
  category: "expressionEffects",
  items: [
    { icon: "💖", category: "happyAndClose", items: statesOf(HAPPY_EXPRESSIONS) },
    { icon: "⚡", category: "surpriseAndEmotion", items: statesOf(STARTLED_EXPRESSIONS) },
    { icon: "🎯", category: "taskEffects", items: statesOf(BUSY_EXPRESSIONS) },
  ],
};

/**
 * Without an icon the label stays as it is, with no space before it.
 */
const withIcon = (icon: string | undefined, label: string) => (icon ? `${icon} ${label}` : label);

export function actionEntry({ play }: ActionMenuInput, label: string, state: AnimationState): MenuEntry {
  return { label, click: () => play(state) };
}

/**
 * showsEmoji holds for the section's own items and isn't passed down, so nested sections have to
 * set it themselves.
 */
function sectionEntry(input: ActionMenuInput, { icon, category, items, showsEmoji }: Section): MenuEntry {
  const entryOf = (item: Section["items"][number]) => {
    // Has to come first: typeof null is "object", so a null would otherwise be taken for a section
    // and fail when it is destructured.
    if (item === null) return SEPARATOR;
    if (typeof item !== "string") return sectionEntry(input, item);
    const label = actionLabel(input.locale, item);
    return actionEntry(input, showsEmoji ? withIcon(actionOf(item)?.emoji, label) : label, item);
  };
  return { label: withIcon(icon, actionCategoryLabel(input.locale, category)), submenu: items.map(entryOf) };
}

function speciesGroupEntries(input: ActionMenuInput): MenuEntry[] {
  const { locale, character } = input;
  return speciesActionGroups(character.species).map(({ id, states }) => ({
    label: actionGroupLabel(locale, character.species, id),
    submenu: states.map((state) => actionEntry(input, speciesActionLabel(locale, character.species, state), state)),
  }));
}

/**
 * The character's value has three meanings: null gives no entry, true the working submenu, and
 * false the same items under another title with the entry disabled.
 */
function directionalEntry(input: ActionMenuInput): OptionalEntry {
  const available = input.character.directionalLocomotion;
  if (available === null) return null;
  if (available) return sectionEntry(input, DIRECTIONAL);
  return { ...sectionEntry(input, { ...DIRECTIONAL, category: "directionalUnavailable" }), enabled: false };
}

/**
 * The clip's id becomes the state to play, while its stored name is just for the label, so two
 * clips with the same name still play differently.
 */
function customActionsEntry(input: ActionMenuInput): OptionalEntry {
  return submenu(
    withIcon("🎬", actionCategoryLabel(input.locale, "customActions")),
    input.character.customClips.map(({ id, name }) =>
      actionEntry(input, translateStored(input.locale, name), rigClipState(id)),
    ),
  );
}

function humanActionEntries(input: ActionMenuInput): OptionalEntry[] {
  const { locale, character } = input;
  // The species' first group goes above the partner actions and the rest below them, so the order
  // that speciesActionGroups gives shows in the menu.
  const [firstGroup, ...otherGroups] = speciesGroupEntries(input);
  // Parts that don't apply stay in the list as null or false, as OptionalEntry permits. The photo
  // extensions, for one, are false unless the mode is "photo-rig".
  return [
    firstGroup,
    sectionEntry(input, PARTNERS),
    ...otherGroups,
    equipmentEntry(locale, character, input.play),
    sectionEntry(input, INJURIES),
    directionalEntry(input),
    sectionEntry(input, LIVING),
    character.mode === "photo-rig" && sectionEntry(input, PHOTO_EXTENSIONS),
    sectionEntry(input, EXPRESSIONS),
    submenu(translate(locale, menuTexts.rigAndCustom), [
      actionEntry(input, translate(locale, menuTexts.naturalWalk), "skeletalWalk"),
      actionEntry(input, translate(locale, menuTexts.naturalWave), "skeletalWave"),
      customActionsEntry(input),
    ]),
  ];
}

/**
 * Injuries depend on the species here, whereas a human has them in any case. Custom clips stand
 * directly in this list, not in a submenu with the natural walk and wave.
 */
function animalActionEntries(input: ActionMenuInput): OptionalEntry[] {
  return [
    ...speciesGroupEntries(input),
    supportsConditionActions(input.character.species) && sectionEntry(input, INJURIES),
    sectionEntry(input, EXPRESSIONS),
    customActionsEntry(input),
  ];
}

/** The submenu with every action, expression and scene that the character has. */
export function allActionsEntry(input: ActionMenuInput): OptionalEntry {
  return input.character.species === "human"
    ? submenu(translate(input.locale, menuTexts.allActions), humanActionEntries(input))
    : submenu(translate(input.locale, menuTexts.allAnimalActions), animalActionEntries(input));
}
