import type { ActionCategory } from "../../character/actions/action-group-texts";
import {
  actionCategoryLabel,
  actionGroupLabel,
  actionLabel,
  speciesActionLabel,
} from "../../character/actions/action-labels";
import { SUSTAINED_ACTIVITY_UI_CATALOG } from "../../character/actions/life-activities";
import { CONDITION_ACTIONS, PARTNER_ACTIONS } from "../../character/actions/shared-actions";
import { speciesActionGroups, supportsConditionActions } from "../../character/actions/species-actions";
import { DIRECTIONAL_STATES } from "../../character/templates/sprite-action-ids";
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
  items: readonly (AnimationState | Section | null)[];
}

const statesOf = (actions: readonly { state: AnimationState }[]) => actions.map(({ state }) => state);

const PARTNER: Section = { icon: "🤝", category: "partnerInteractions", items: statesOf(PARTNER_ACTIONS) };
const CONDITIONS: Section = { icon: "🩹", category: "conditionStates", items: statesOf(CONDITION_ACTIONS) };

const DIRECTIONAL: Section = {
  icon: "🧭",
  category: "directionalLocomotion",
  // The two that face the viewer stand apart.
  items: [...DIRECTIONAL_STATES.slice(0, 2), null, ...DIRECTIONAL_STATES.slice(2)],
};

const LIFE_SCENES: Section = {
  icon: "🏠",
  category: "lifeScenes",
  items: [
    "useRestroom",
    "sleepInBed",
    "takeShower",
    null,
    { category: "restAndCare", items: ["seeDoctor"] },
    { category: "travelAndShopping", items: ["flyAirplane", "rideTrain", "driveCar", "shopAtMall"] },
    { category: "healthAndExercise", items: ["workout", "swim"] },
    {
      category: "homeAndFocus",
      items: ["phoneCall", "cook", "eatMeal", "deskWork", "readBook", "watchTV", "doLaundry", "cleanRoom"],
    },
  ],
};

const PHOTO_EXTENSIONS: Section = {
  icon: "🦴",
  category: "photoExtensions",
  items: [
    { category: "dailyPoses", items: ["run", "lieSleep", "crouch", "binoculars"] },
    {
      category: "combatActions",
      items: [
        "attack",
        "heavyAttack",
        "comboAttack",
        "defense",
        "dodge",
        "parry",
        "getUp",
        "stunned",
        "turnAround",
        "spinKick",
        "knockAway",
      ],
    },
    { category: "ridingActions", items: ["mountHorse", "horseRide", "dismountHorse"] },
  ],
};

const EXPRESSIONS: Section = {
  icon: "✨",
  category: "expressionEffects",
  items: [
    {
      icon: "💖",
      category: "happyAndClose",
      items: ["exprBlush", "exprHeartEyes", "exprStarEyes", "exprSparkle", "exprWink"],
    },
    {
      icon: "⚡",
      category: "surpriseAndEmotion",
      items: [
        "exprBigEyes",
        "exprSurprised",
        "exprStare",
        "exprConfused",
        "exprAngry",
        "exprCrying",
        "exprSweat",
        "exprNervous",
        "exprDizzy",
      ],
    },
    {
      icon: "🎯",
      category: "taskEffects",
      items: [
        "exprFocused",
        "exprHungry",
        "exprRelaxed",
        "exprTravel",
        "exprExercise",
        "exprShopping",
        "exprCleaning",
        "exprMusic",
      ],
    },
  ],
};

const ACTION_ICONS = new Map<AnimationState, string>([
  ...SUSTAINED_ACTIVITY_UI_CATALOG.map(({ state, icon }) => [state, icon] as const),
  ...DIRECTIONAL_STATES.map((state) => [state, state.startsWith("run") ? "🏃" : "🚶"] as const),
]);

const withIcon = (icon: string | undefined, label: string) => (icon ? `${icon} ${label}` : label);

export function actionEntry({ play }: ActionMenuInput, label: string, state: AnimationState): MenuEntry {
  return { label, click: () => play(state) };
}

function sectionEntry(input: ActionMenuInput, { icon, category, items }: Section): MenuEntry {
  const entryOf = (item: Section["items"][number]) => {
    if (item === null) return SEPARATOR;
    if (typeof item !== "string") return sectionEntry(input, item);
    return actionEntry(input, withIcon(ACTION_ICONS.get(item), actionLabel(input.locale, item)), item);
  };
  return { label: withIcon(icon, actionCategoryLabel(input.locale, category)), submenu: items.map(entryOf) };
}

function speciesGroupEntries(input: ActionMenuInput): MenuEntry[] {
  const { locale, character } = input;
  return speciesActionGroups(character.species).map((group) => ({
    label: actionGroupLabel(locale, character.species, group.id, group.label),
    submenu: group.actions.map(({ state, label }) =>
      actionEntry(input, speciesActionLabel(locale, character.species, state, label), state),
    ),
  }));
}

function directionalEntry(input: ActionMenuInput): OptionalEntry {
  const available = input.character.directionalLocomotion;
  if (available === null) return null;
  if (available) return sectionEntry(input, DIRECTIONAL);
  return { ...sectionEntry(input, { ...DIRECTIONAL, category: "directionalUnavailable" }), enabled: false };
}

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
  const [firstGroup, ...otherGroups] = speciesGroupEntries(input);
  return [
    firstGroup,
    sectionEntry(input, PARTNER),
    ...otherGroups,
    equipmentEntry(locale, character, input.play),
    sectionEntry(input, CONDITIONS),
    directionalEntry(input),
    sectionEntry(input, LIFE_SCENES),
    character.mode === "photo-rig" && sectionEntry(input, PHOTO_EXTENSIONS),
    sectionEntry(input, EXPRESSIONS),
    submenu(translate(locale, menuTexts.rigAndCustom), [
      actionEntry(input, translate(locale, menuTexts.naturalWalk), "skeletalWalk"),
      actionEntry(input, translate(locale, menuTexts.naturalWave), "skeletalWave"),
      customActionsEntry(input),
    ]),
  ];
}

function animalActionEntries(input: ActionMenuInput): OptionalEntry[] {
  return [
    ...speciesGroupEntries(input),
    supportsConditionActions(input.character.species) && sectionEntry(input, CONDITIONS),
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
