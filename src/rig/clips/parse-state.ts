import { actionOf } from "../../actions/actions";
import { isShieldState, isWeaponState } from "../equipment/state-keys";
import type { AnimationState } from "./clip";
import { isRigClipState } from "./stored-clips";

/** For a text out of a file, from a friend or from a page. Null when it names nothing that could be played. */
export function parseState(text: string): AnimationState | null {
  if (isRigClipState(text) || isWeaponState(text) || isShieldState(text)) return text;
  return actionOf(text) ? (text as AnimationState) : null;
}
