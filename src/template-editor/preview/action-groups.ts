/*
 * Decides which actions the preview offers for a template and its appearance, and how they are
 * named, pictured and explained. People get the fixed groups and, where the appearance can show
 * them, the drawn frames; quadrupeds and birds get one group of their own instead. The conditions
 * come last for all of them. The groups are shared constants, and the sprite group is narrowed on
 * a copy.
 */
import { type ActionState, actionOf, statesOf } from "../../actions/actions";
import { CONDITIONS } from "../../actions/conditions";
import { LIFE_SCENES } from "../../actions/people/life-scenes";
import type { TemplateAppearance } from "../../character/project/template-appearance";
import { resolveTemplateAppearance, templateSpriteActionIds } from "../../character/templates/appearance";
import type { TemplateDefinition } from "../../character/templates/template-definition";
import { templateSpritePackPath } from "../../character/templates/template-pictures";
import type { AnimationState } from "../../rig/clips/clip";
import type { LocaleRow } from "../../shell/texts";
import type { EditorTextKey } from "../editor-status";

export interface ActionGroup {
  /**
   * Quadrupeds and birds share "animal", which stays unambiguous because a template is offered
   * only one of the two groups.
   */
  key: "daily" | "expressive" | "partner" | "action" | "sustained-life" | "sprite" | "animal" | "condition";
  label: EditorTextKey;
  actions: readonly ActionState[];
}

/**
 * For people, in the order in which they are offered. A state listed here needs a name and must be
 * one that the engine plays, or the test of the offered actions fails. The sustained scenes are
 * read from their own table and need no entry here.
 */
const PREVIEW_ACTION_GROUPS: readonly ActionGroup[] = [
  {
    key: "daily",
    label: "groupDaily",
    actions: ["skeletalWave", "blowKiss", "skeletalWalk", "sit", "stretch", "bow"],
  },
  { key: "expressive", label: "groupExpressive", actions: ["cheer", "point", "dance", "think", "jump"] },
  { key: "partner", label: "groupPartner", actions: ["hug", "headPat"] },
  {
    key: "action",
    label: "groupAction",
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
  { key: "sustained-life", label: "groupSustained", actions: statesOf(LIFE_SCENES) },
];

/** What the dolls' packs have frames of. */
const SPRITE_ACTION_GROUP: ActionGroup = {
  key: "sprite",
  label: "groupSprite",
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
    "drinkCola",
    "drinkCoffee",
    "drag",
    "lieSleep",
    "sit",
    "crawl",
    "cheer",
    "attack",
    "comboAttack",
    "kick",
    "dance",
    "getHit",
    "fallDown",
    "getUp",
    "stunned",
    "knockAway",
  ],
};

/**
 * Takes the place of the groups for people, since a quadruped is not offered those.
 */
const QUADRUPED_ACTION_GROUP: ActionGroup = {
  key: "animal",
  label: "groupQuadruped",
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
  actions: ["animalBirdIdle", "animalBirdFlap", "animalBirdHop"],
};

/**
 * Taken from the table of conditions, so one added there is offered for every template.
 */
const CONDITION_ACTION_GROUP: ActionGroup = {
  key: "condition",
  label: "groupCondition",
  actions: statesOf(CONDITIONS),
};

/** The frames that this appearance can show; a costume with a body of its own has none. */
function spriteGroup(template: TemplateDefinition, appearance: TemplateAppearance): ActionGroup[] {
  // Without a pack for this costume there are no frames to ask about.
  if (!templateSpritePackPath(template, appearance.costumeId, appearance)) return [];
  const drawn = templateSpriteActionIds(template, resolveTemplateAppearance(template, appearance));
  // Keeps the order of the list above, not that of the pack: frames for "bow" and "idle" are
  // offered as "idle", "bow". A state that only the pack knows is not offered, and without any
  // list of drawn actions nothing remains.
  const actions = SPRITE_ACTION_GROUP.actions.filter((state) => drawn?.includes(state));
  // An empty group is left out altogether, so callers need not handle a label with no actions
  // under it.
  return actions.length > 0 ? [{ ...SPRITE_ACTION_GROUP, actions }] : [];
}

/**
 * The animals return early, so they are not offered drawn frames even if their template has a
 * pack.
 */
export function offeredActionGroups(template: TemplateDefinition, appearance: TemplateAppearance): ActionGroup[] {
  if (template.rigProfile === "quadruped") return [QUADRUPED_ACTION_GROUP, CONDITION_ACTION_GROUP];
  if (template.rigProfile === "bird") return [BIRD_ACTION_GROUP, CONDITION_ACTION_GROUP];
  return [...PREVIEW_ACTION_GROUPS, ...spriteGroup(template, appearance), CONDITION_ACTION_GROUP];
}

/** Undefined for a state without a name. */
export function actionDisplayName(state: AnimationState): LocaleRow | undefined {
  const action = actionOf(state);
  // The names meant for the editor come first, and the general ones fill in where there are none.
  return action?.creatorNames ?? action?.names;
}

/** "dodge" for "skeletalDodge", whose emoji it shares here. */
const moveOf = (state: ActionState) => state.replace(/^skeletal(.)/, (_, initial: string) => initial.toLowerCase());

export function actionEmoji(state: ActionState): string | undefined {
  // "skeletalDodge" is looked up as "dodge" first, and under its full name only if there is no
  // such action. A state without the prefix, such as "bow", is looked up unchanged.
  return (actionOf(moveOf(state)) ?? actionOf(state))?.emoji;
}

/**
 * The first rule that fits decides, so the order matters. Conditions are offered for every
 * template and must be tested before the rig: a quadruped's condition group gets "conditionHint",
 * its other group "quadrupedHint". The last two rules are reached only by templates that are
 * neither quadruped nor bird, and there a body of the costume's own outweighs the production line.
 */
export function previewHint(template: TemplateDefinition, group: ActionGroup, wearsOwnBody: boolean): EditorTextKey {
  if (group.key === "condition") return "conditionHint";
  if (template.rigProfile === "quadruped") return "quadrupedHint";
  if (template.rigProfile === "bird") return "birdHint";
  if (wearsOwnBody) return "costumeHint";
  return template.productionLine ? "refinedMotionHint" : "recolorHint";
}
