import { actionOf } from "../../actions/actions";
import { cueInPlay, type FacePlay, moodInPlay, type ShownCue } from "../../actions/faces/face-beats";
import type { FaceMood } from "../../actions/faces/face-mood";
import type { AnimationState } from "../../rig/clips/clip";
import { parseShieldState, parseWeaponState } from "../../rig/equipment/state-keys";
import { SHIELD_FACES, WEAPON_FACES } from "./equipment-faces";

function playOf(state: AnimationState): FacePlay | undefined {
  const attack = parseWeaponState(state);
  if (attack) return WEAPON_FACES[attack.direction.x];
  const defense = parseShieldState(state);
  return defense ? SHIELD_FACES[defense.action] : actionOf(state)?.play;
}

/** The look that a sewn face takes at a progress of a state; null for its own. The same look is always the same record. */
export function faceMoodForState(state: AnimationState, progress = 0.5): FaceMood | null {
  const play = playOf(state);
  return play ? moodInPlay(play, progress) : (actionOf(state)?.mood ?? null);
}

/** What is drawn beside the face at a progress of a state. Without beats, a state's cue stays for as long as it does. */
export function cueForState(state: AnimationState, progress: number, durationMs: number, now: number): ShownCue | null {
  const play = playOf(state);
  if (play) return cueInPlay(play, progress, durationMs);
  const type = actionOf(state)?.cue;
  return type ? { type, time: now, strength: 1 } : null;
}
