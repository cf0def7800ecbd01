import type { AnimationState } from "../../rig/clips/clip";
import type { AnimationRenderMode } from "../../rig/engine/animation-engine";
import type { SpriteAction, SpritePackManifest } from "./sprite-pack";

export interface SpriteStateEntry {
  actionId: string;
  action: SpriteAction;
}

/** The states that may be drawn from sprites. No list allows every state. */
export type AllowedSpriteStates = readonly AnimationState[] | null | undefined;

/** Which action draws which state. Of two that claim a state the later wins, as custom actions do. */
export function buildSpriteStateIndex(manifest: SpritePackManifest): Map<AnimationState, SpriteStateEntry> {
  const index = new Map<AnimationState, SpriteStateEntry>();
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
export function expandAllowedSpriteStates(
  allowed: AllowedSpriteStates,
  manifest: SpritePackManifest,
): AnimationState[] | null {
  if (!allowed) return null;
  const aliases = Object.entries(manifest.actions)
    .filter(([actionId, { stateAliases }]) => [actionId, ...stateAliases].some((name) => allowed.includes(name)))
    .flatMap(([, action]) => action.stateAliases);
  return [...new Set([...allowed, ...aliases])];
}
