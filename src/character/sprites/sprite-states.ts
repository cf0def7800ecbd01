import type { AnimationState } from "../../rig/clips/clip";
import { parseState } from "../../rig/clips/parse-state";
import type { AnimationRenderMode } from "../../rig/engine/animation-engine";
import type { SpriteAction, SpritePackManifest } from "./sprite-pack";

export interface SpriteStateEntry {
  actionId: string;
  action: SpriteAction;
}

/** The ids of the actions that the user has made begin with this. */
export const CUSTOM_ACTION_PREFIX = "custom-";

export const isCustomAction = ({ actionId }: SpriteStateEntry) => actionId.startsWith(CUSTOM_ACTION_PREFIX);

/** What plays after an action. Null where the pack names nothing that could be played. */
export const nextStateOf = ({ gameplay }: SpriteAction) => parseState(gameplay?.nextState ?? "");

/** The states that may be drawn from sprites. No list allows every state. */
export type AllowedSpriteStates = readonly string[] | null | undefined;

/** A custom action takes over all states of the action that it replaces, but for those that have one of their own. */
export function withCustomActions(
  packed: SpritePackManifest,
  customs: readonly SpriteStateEntry[],
): SpritePackManifest {
  const index = buildSpriteStateIndex(packed);
  const claimed = customs.flatMap(({ action }) => action.stateAliases);
  const added = customs.map(({ actionId, action }) => {
    const siblings = action.stateAliases.flatMap((state) => index.get(state)?.action.stateAliases ?? []);
    const inherited = siblings.filter((state) => !claimed.includes(state));
    return [actionId, { ...action, stateAliases: [...action.stateAliases, ...inherited] }];
  });
  return { ...packed, actions: { ...packed.actions, ...Object.fromEntries(added) } };
}

/** Which action draws which state. Of two that claim a state the later wins, as custom actions do. */
export function buildSpriteStateIndex(manifest: SpritePackManifest): Map<string, SpriteStateEntry> {
  const index = new Map<string, SpriteStateEntry>();
  for (const [actionId, action] of Object.entries(manifest.actions)) {
    for (const state of action.stateAliases) index.set(state, { actionId, action });
  }
  return index;
}

export function isSpriteStateAllowed(state: AnimationState, allowed: AllowedSpriteStates): boolean {
  return !allowed || allowed.includes(state);
}

/** A rigged character that plays a skeletal clip uses sprites only for the states that a list expressly allows. */
export function isSpriteUsableInRenderMode(
  state: AnimationState,
  allowed: AllowedSpriteStates,
  renderMode: AnimationRenderMode,
  hasRigDocument: boolean,
): boolean {
  if (allowed) return allowed.includes(state);
  return !hasRigDocument || renderMode !== "skeletal";
}

/** Widens the list by every alias of each action that it names by id or by an alias. */
export function expandAllowedSpriteStates(allowed: AllowedSpriteStates, manifest: SpritePackManifest): string[] | null {
  if (!allowed) return null;
  const aliases = Object.entries(manifest.actions)
    .filter(([actionId, { stateAliases }]) => [actionId, ...stateAliases].some((name) => allowed.includes(name)))
    .flatMap(([, action]) => action.stateAliases);
  return [...new Set([...allowed, ...aliases])];
}
