/*
 * Looks up a typed state name and throws on an unknown one, so callers get a state or an error.
 */
import type { AnimationState } from "../../src/rig/clips/clip";
import { parseState } from "../../src/rig/clips/parse-state";

/** The state that somebody typed. */
export function stateNamed(text: string): AnimationState {
  const state = parseState(text);
  if (!state) throw new Error(`No state is called ${text}`);
  return state;
}
