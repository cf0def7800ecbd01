import { type ActionState, actionOf, statesOf } from "../../actions/actions";
import { CONDITIONS } from "../../actions/conditions";
import { EXPRESSIONS } from "../../actions/expressions";
import { COMBAT } from "../../actions/people/combat";
import { LIFE_SCENES } from "../../actions/people/life-scenes";
import { PARTNER } from "../../actions/people/partner";
import { POSES } from "../../actions/people/poses";
import { RIDING } from "../../actions/people/riding";
import type { AnimationState } from "../../rig/clips/clip";
import { rigClipState } from "../../rig/clips/stored-clips";
import type { RigSpecies } from "../../rig/species";
import { speciesActionLabel } from "./action-labels";
import { speciesActionGroups, supportsConditionActions } from "./species-actions";

/** An action that a user may choose. Its texts are simplified Chinese: other locales translate by state. */
export interface ActionCatalogEntry {
  label: string;
  state: AnimationState;
  description: string;
  /** Search words, separated by blanks. */
  keywords?: string;
}

/** A tab or submenu. */
export interface ActionCatalogGroup {
  id: string;
  actions: ActionCatalogEntry[];
}

/** Video characters have no catalog. */
export interface ActionCatalogQuery {
  species: RigSpecies;
  mode: "photo-rig" | "template-face";
  /** The rig document's clips, in its order. */
  customClips?: readonly { id: string; name: string }[];
}

/** All that a character can be asked to play. The result is new on every call, and the caller's to change. */
export function actionCatalogFor({ species, mode, customClips = [] }: ActionCatalogQuery): ActionCatalogGroup[] {
  const entryOf = (state: ActionState): ActionCatalogEntry => {
    const { description = "适配当前角色骨骼", keywords } = actionOf(state) ?? {};
    return { label: speciesActionLabel("zh-CN", species, state), state, description, ...(keywords && { keywords }) };
  };
  const group = (id: string, ...states: ActionState[]) => ({ id, actions: states.map(entryOf) });

  const isHuman = species === "human";
  const groups = speciesActionGroups(species).map(({ id, states }) => group(id, ...states));
  if (isHuman) groups.splice(1, 0, group("partner", ...statesOf(PARTNER)));
  groups.push(group("expression", ...statesOf(EXPRESSIONS)));
  if (supportsConditionActions(species)) groups.push(group("condition", ...statesOf(CONDITIONS)));
  if (isHuman) groups.push(group("life", ...statesOf(LIFE_SCENES)));
  if (mode !== "photo-rig") return groups;

  if (isHuman) groups.push(group("photo-extension", ...statesOf({ ...POSES, ...COMBAT, ...RIDING })));
  const custom = group("custom", ...(isHuman ? (["skeletalWalk", "skeletalWave"] as const) : []));
  const clipActions = customClips.map(({ id, name }) => ({
    label: name,
    state: rigClipState(id),
    description: "使用骨骼编辑器制作的自定义动作",
    keywords: "自定义 骨骼",
  }));
  custom.actions.push(...clipActions);
  return custom.actions.length > 0 ? [...groups, custom] : groups;
}

export function findCatalogAction(query: ActionCatalogQuery, state: string): ActionCatalogEntry | null {
  const actions = actionCatalogFor(query).flatMap((group) => group.actions);
  return actions.find((action) => action.state === state) ?? null;
}
