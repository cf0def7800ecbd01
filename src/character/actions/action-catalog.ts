import type { AnimationState } from "../../rig/clips/clip";
import { rigClipState } from "../../rig/clips/stored-clips";
import type { RigSpecies } from "../../rig/species";
import { SUSTAINED_ACTIVITY_UI_CATALOG } from "./life-activities";
import {
  ACTION_DESCRIPTIONS,
  type ActionCatalogEntry,
  CONDITION_ACTIONS,
  EXPRESSION_ACTIONS,
  PARTNER_ACTIONS,
  PHOTO_EXTENSION_ACTIONS,
  SKELETAL_ACTIONS,
} from "./shared-actions";
import {
  ALLOWED_CONDITION_STATES,
  ALLOWED_EXPRESSION_STATES,
  type SpeciesActionGroup,
  speciesActionGroups,
  supportsConditionActions,
} from "./species-actions";

export type { ActionCatalogEntry };

export type ActionIconKey =
  "interaction" | "movement" | "combat" | "fun" | "partner" | "expression" | "condition" | "life" | "custom";

/** A tab or submenu. Its texts are simplified Chinese: other locales translate by group id and state. */
export interface ActionCatalogGroup {
  id: string;
  title: string;
  /** At most four characters, for narrow tabs. */
  shortLabel: string;
  iconKey: ActionIconKey;
  actions: ActionCatalogEntry[];
}

/** Video characters have no catalog. */
export interface ActionCatalogQuery {
  species: RigSpecies;
  mode: "photo-rig" | "template-face";
  /** The rig document's clips, in its order. */
  customClips?: readonly { id: string; name: string }[];
}

const SHARED_GROUP_HEADINGS = {
  partner: { title: "双人互动", shortLabel: "双人", iconKey: "partner" },
  expression: { title: "表情动效", shortLabel: "表情", iconKey: "expression" },
  condition: { title: "状态表现", shortLabel: "状态", iconKey: "condition" },
  life: { title: "持续生活", shortLabel: "生活", iconKey: "life" },
  "photo-extension": { title: "照片扩展", shortLabel: "扩展", iconKey: "movement" },
  custom: { title: "骨骼与自定义", shortLabel: "自定义", iconKey: "custom" },
} as const;

const LIFE_ACTIONS = SUSTAINED_ACTIVITY_UI_CATALOG.map(({ label, state, description }) => ({
  label,
  state,
  description,
  keywords: "生活 持续 场景",
}));

/** An action that the overlays can't draw, or one that no menu offers, must not get as far as a user. */
function assertSameStates(
  kind: string,
  actions: readonly ActionCatalogEntry[],
  states: readonly AnimationState[],
): void {
  if (actions.length !== states.length || actions.some(({ state }) => !states.includes(state))) {
    throw new Error(`Action controller ${kind} catalog drifted from the menu catalog`);
  }
}

assertSameStates("expression", EXPRESSION_ACTIONS, ALLOWED_EXPRESSION_STATES);
assertSameStates("condition", CONDITION_ACTIONS, ALLOWED_CONDITION_STATES);

function iconOfGroup(groupId: string): ActionIconKey {
  if (groupId.includes("movement")) return "movement";
  if (groupId.includes("combat")) return "combat";
  return /fun|daily/.test(groupId) ? "fun" : "interaction";
}

function speciesGroup({ id, label, actions }: SpeciesActionGroup): ActionCatalogGroup {
  const title = label.replace(/^\S+\s+/, "");
  return {
    id,
    title,
    shortLabel: title.length <= 4 ? title : title.slice(0, 2),
    iconKey: iconOfGroup(id),
    actions: actions.map((action) => ({
      ...action,
      description: "适配当前角色骨骼",
      ...ACTION_DESCRIPTIONS[action.state],
    })),
  };
}

function sharedGroup(
  id: keyof typeof SHARED_GROUP_HEADINGS,
  actions: readonly ActionCatalogEntry[],
): ActionCatalogGroup {
  return { id, ...SHARED_GROUP_HEADINGS[id], actions: actions.map((action) => ({ ...action })) };
}

function customActions({ species, customClips = [] }: ActionCatalogQuery): ActionCatalogEntry[] {
  const clipActions = customClips.map(({ id, name }) => ({
    label: name,
    state: rigClipState(id),
    description: "使用骨骼编辑器制作的自定义动作",
    keywords: "自定义 骨骼",
  }));
  return species === "human" ? [...SKELETAL_ACTIONS, ...clipActions] : clipActions;
}

/** All that a character can be asked to play. The result is new on every call, and the caller's to change. */
export function actionCatalogFor(query: ActionCatalogQuery): ActionCatalogGroup[] {
  const isHuman = query.species === "human";
  const groups = speciesActionGroups(query.species).map(speciesGroup);
  if (isHuman) groups.splice(1, 0, sharedGroup("partner", PARTNER_ACTIONS));
  groups.push(sharedGroup("expression", EXPRESSION_ACTIONS));
  if (supportsConditionActions(query.species)) groups.push(sharedGroup("condition", CONDITION_ACTIONS));
  if (isHuman) groups.push(sharedGroup("life", LIFE_ACTIONS));
  if (query.mode !== "photo-rig") return groups;

  if (isHuman) groups.push(sharedGroup("photo-extension", PHOTO_EXTENSION_ACTIONS));
  const custom = customActions(query);
  if (custom.length > 0) groups.push(sharedGroup("custom", custom));
  return groups;
}

export function findCatalogAction(query: ActionCatalogQuery, state: AnimationState): ActionCatalogEntry | null {
  const actions = actionCatalogFor(query).flatMap((group) => group.actions);
  return actions.find((action) => action.state === state) ?? null;
}
