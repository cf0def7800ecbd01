import { setMostRecent } from "../../shell/recent-entries";

/**
 * Decoded atlases are large. There is room for the idle action, for those that a click and an arrow key play, and for one
 * more.
 */
const SPRITE_ACTION_CACHE_SIZE = 4;
const SPRITE_PRELOAD_SIZE = 3;

export function touchLoadedSpriteAction<Action>(cache: Map<string, Action>, actionId: string): Action | undefined {
  const action = cache.get(actionId);
  if (action !== undefined) storeLoadedSpriteAction(cache, actionId, action);
  return action;
}

/** Returns the actions that had to make room. */
export function storeLoadedSpriteAction<Action>(cache: Map<string, Action>, actionId: string, action: Action) {
  return setMostRecent(cache, actionId, action, SPRITE_ACTION_CACHE_SIZE);
}

/** The first distinct candidates, which leave room for the action that plays next. */
export function spritePreloadList(candidates: readonly (string | undefined)[]): string[] {
  return [...new Set(candidates)].filter((id) => id !== undefined).slice(0, SPRITE_PRELOAD_SIZE);
}
