import { setMostRecent } from "../../shell/recent-entries";

/** Decoded atlases are large: only the playing action, the idle one and one more are kept. */
export const SPRITE_ACTION_CACHE_SIZE = 3;

export function touchLoadedSpriteAction<Action>(cache: Map<string, Action>, actionId: string): Action | undefined {
  const action = cache.get(actionId);
  if (action !== undefined) storeLoadedSpriteAction(cache, actionId, action);
  return action;
}

/** Returns the actions that had to make room. */
export function storeLoadedSpriteAction<Action>(cache: Map<string, Action>, actionId: string, action: Action) {
  return setMostRecent(cache, actionId, action, SPRITE_ACTION_CACHE_SIZE);
}

/** The first distinct candidates, as many as the cache holds. */
export function spritePreloadList(candidates: readonly (string | undefined)[]): string[] {
  return [...new Set(candidates)].filter((id) => id !== undefined).slice(0, SPRITE_ACTION_CACHE_SIZE);
}
