import { ACTION_TEXTS } from "../../character/actions/action-texts";
import { CONDITION_STATES } from "../../character/overlays/conditions";
import type { TemplateAppearance } from "../../character/project/template-appearance";
import { resolveTemplateAppearance, templateSpriteActionIds } from "../../character/templates/appearance";
import type { TemplateDefinition } from "../../character/templates/template-definition";
import { templateSpritePackPath } from "../../character/templates/template-pictures";
import { type SpokenState, STATE_EMOJI } from "../../pet-window/bubble/state-emoji";
import { SUSTAINED_ACTIVITY_STATES } from "../../rig/clips/activity-states";
import type { AnimationState } from "../../rig/clips/clip";
import { spriteStateOf } from "../../rig/engine/photo-fallbacks";
import type { LocaleRow, TextTable } from "../../shell/texts";
import type { EditorTextKey } from "../editor-status";
import { ACTION_DISPLAY_NAMES } from "./action-name-texts";

export interface ActionGroup {
  key: "daily" | "expressive" | "partner" | "action" | "sustained-life" | "sprite" | "animal" | "condition";
  label: EditorTextKey;
  icon: string;
  actions: readonly SpokenState[];
}

const PREVIEW_ACTION_GROUPS: readonly ActionGroup[] = [
  {
    key: "daily",
    label: "groupDaily",
    icon: "☀️",
    actions: ["skeletalWave", "blowKiss", "skeletalWalk", "sit", "stretch", "bow"],
  },
  { key: "expressive", label: "groupExpressive", icon: "🎉", actions: ["cheer", "point", "dance", "think", "jump"] },
  { key: "partner", label: "groupPartner", icon: "💞", actions: ["hug", "headPat"] },
  {
    key: "action",
    label: "groupAction",
    icon: "🥊",
    actions: [
      "kneel",
      "crawl",
      "prone",
      "salute",
      "punch",
      "kick",
      "skeletalAttack",
      "skeletalHeavyAttack",
      "skeletalComboAttack",
      "skeletalDefense",
      "skeletalDodge",
      "skeletalParry",
      "skeletalFallDown",
      "skeletalGetUp",
      "skeletalStunned",
      "skeletalTurnAround",
      "skeletalSpinKick",
      "skeletalKnockAway",
      "skeletalGetHit",
      "skeletalMountHorse",
      "skeletalHorseRide",
      "skeletalDismountHorse",
    ],
  },
  { key: "sustained-life", label: "groupSustained", icon: "🏡", actions: SUSTAINED_ACTIVITY_STATES },
];

const SPRITE_ACTION_GROUP: ActionGroup = {
  key: "sprite",
  label: "groupSprite",
  icon: "🎞️",
  actions: [
    "idle",
    "skeletalWalk",
    "run",
    "skeletalWave",
    "talk",
    "smile",
    "bow",
    "stretch",
    "sneeze",
    "kneel",
    "crouch",
    "salute",
    "point",
    "think",
    "binoculars",
    "drinkCola",
    "drinkCoffee",
    "turnAround",
    "drag",
    "exit",
    "lieSleep",
    "sit",
    "crawl",
    "cheer",
    "attack",
    "heavyAttack",
    "comboAttack",
    "kick",
    "dance",
    "defense",
    "dodge",
    "parry",
    "getHit",
    "fallDown",
    "getUp",
    "stunned",
    "spinKick",
    "knockAway",
    "mountHorse",
    "horseRide",
    "dismountHorse",
  ],
};

const QUADRUPED_ACTION_GROUP: ActionGroup = {
  key: "animal",
  label: "groupQuadruped",
  icon: "🐾",
  actions: [
    "animalQuadIdle",
    "animalQuadWalk",
    "animalQuadHop",
    "animalTailWag",
    "animalQuadSit",
    "animalQuadLieDown",
    "animalQuadStretch",
    "animalQuadPlayBow",
    "animalQuadPawWave",
    "animalQuadHeadTilt",
    "animalQuadGroom",
    "animalQuadScratch",
    "animalQuadDig",
    "animalQuadShake",
  ],
};

const BIRD_ACTION_GROUP: ActionGroup = {
  key: "animal",
  label: "groupBird",
  icon: "🐤",
  actions: ["animalBirdIdle", "animalBirdFlap", "animalBirdHop"],
};

const CONDITION_ACTION_GROUP: ActionGroup = {
  key: "condition",
  label: "groupCondition",
  icon: "🩹",
  actions: CONDITION_STATES,
};

/** The frames that this appearance can show; a costume with a body of its own has none. */
function spriteGroup(template: TemplateDefinition, appearance: TemplateAppearance): ActionGroup[] {
  if (!templateSpritePackPath(template, appearance.costumeId, appearance)) return [];
  const drawn = templateSpriteActionIds(template, resolveTemplateAppearance(template, appearance));
  const actions = SPRITE_ACTION_GROUP.actions.filter((state) => drawn?.includes(state));
  return actions.length > 0 ? [{ ...SPRITE_ACTION_GROUP, actions }] : [];
}

export function offeredActionGroups(template: TemplateDefinition, appearance: TemplateAppearance): ActionGroup[] {
  if (template.rigProfile === "quadruped") return [QUADRUPED_ACTION_GROUP, CONDITION_ACTION_GROUP];
  if (template.rigProfile === "bird") return [BIRD_ACTION_GROUP, CONDITION_ACTION_GROUP];
  return [...PREVIEW_ACTION_GROUPS, ...spriteGroup(template, appearance), CONDITION_ACTION_GROUP];
}

const ACTION_NAMES: TextTable = { ...ACTION_TEXTS, ...ACTION_DISPLAY_NAMES };

/** Undefined for a state without a name. */
export function actionDisplayName(state: AnimationState): LocaleRow | undefined {
  return ACTION_NAMES[state] ?? ACTION_NAMES[spriteStateOf(state)];
}

export function actionEmoji(state: SpokenState): string {
  const emojis: Partial<Record<AnimationState, string>> = STATE_EMOJI;
  return emojis[spriteStateOf(state)] ?? STATE_EMOJI[state];
}

export function previewHint(template: TemplateDefinition, group: ActionGroup, wearsOwnBody: boolean): EditorTextKey {
  if (group.key === "condition") return "conditionHint";
  if (template.rigProfile === "quadruped") return "quadrupedHint";
  if (template.rigProfile === "bird") return "birdHint";
  if (wearsOwnBody) return "costumeHint";
  return template.productionLine ? "refinedMotionHint" : "recolorHint";
}
