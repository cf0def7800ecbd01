import type { AnimationState } from "../../rig/clips/clip";
import { spriteStateOf } from "../../rig/engine/photo-fallbacks";
import { parseShieldState, parseWeaponState } from "../../rig/equipment/state-keys";
import type { FaceMood } from "../face/face-mood";
import { ACTION_FACES, SHIELD_FACES, WEAPON_FACES } from "./action-faces";
import { type ConditionState, isConditionState } from "./conditions";
import { type ActionCue, activityCueType, expressionTypeForState } from "./expression-types";
import { cueInPlay, type FacePlay, moodInPlay, type ShownCue } from "./face-beats";

/** What the face itself does during each expression and cue. */
export const CUE_MOODS: Readonly<Record<ActionCue, FaceMood>> = {
  bigEyes: { eyes: "wide", brows: "raised", mouth: "mouth-w" },
  stare: { eyes: "lidded", mouth: "mouth-flat" },
  blush: { brows: "worried", mouth: "mouth-w", flushed: true },
  crying: { eyes: "teary", brows: "worried", mouth: "mouth-sad" },
  heartEyes: { eyes: "heart", brows: "raised", mouth: "mouth-open", flushed: true },
  starEyes: { eyes: "star", brows: "raised", mouth: "mouth-laugh" },
  sweat: { eyes: "happy", brows: "worried", mouth: "mouth-grin" },
  angry: { eyes: "stern", brows: "cross", mouth: "mouth-sad" },
  dizzy: { eyes: "spiral", brows: "worried", mouth: "mouth-wave" },
  sparkle: { eyes: "wide", mouth: "mouth-open" },
  wink: { firstEye: "happy", mouth: "mouth-tongue" },
  surprised: { eyes: "startled", brows: "raised", mouth: "mouth-o" },
  confused: { brows: "puzzled", firstEye: "lidded", mouth: "mouth-wave" },
  focused: { brows: "set", mouth: "mouth-flat" },
  hungry: { eyes: "wide", mouth: "mouth-tongue" },
  relaxed: { eyes: "closed", mouth: "mouth-smile" },
  nervous: { eyes: "startled", brows: "worried", mouth: "mouth-wave" },
  travel: { mouth: "mouth-open" },
  exercise: { eyes: "squeezed", brows: "set", mouth: "mouth-grin" },
  shopping: { eyes: "wide", mouth: "mouth-smile" },
  cleaning: { eyes: "happy", mouth: "mouth-cat" },
  music: { eyes: "happy", mouth: "mouth-open" },
  sleep: { eyes: "closed" },
  smile: { eyes: "happy", mouth: "mouth-smile", flushed: true },
  talk: { mouth: "mouth-open" },
  blowKiss: { firstEye: "happy", mouth: "mouth-kiss", flushed: true },
  sneeze: { eyes: "squeezed", brows: "worried", mouth: "mouth-o" },
  celebrate: { eyes: "happy", mouth: "mouth-laugh" },
  impact: { eyes: "stern", brows: "cross", mouth: "mouth-fang" },
  stunned: { eyes: "squeezed", brows: "worried", mouth: "mouth-wave" },
};

const CONDITION_MOODS: Readonly<Record<ConditionState, FaceMood>> = {
  lightInjury: { brows: "worried", mouth: "mouth-flat" },
  injured: { firstEye: "squeezed", brows: "worried", mouth: "mouth-sad" },
  bleeding: { eyes: "teary", brows: "worried", mouth: "mouth-wave" },
  severeInjury: { eyes: "squeezed", brows: "worried", mouth: "mouth-sad" },
  poisoned: { eyes: "spiral", brows: "worried", mouth: "mouth-wave" },
  dying: { eyes: "closed", brows: "worried", mouth: "mouth-sad" },
  dead: { eyes: "crossed", mouth: "mouth-flat" },
};

/** States without a cue that would look wrong with the everyday face. */
const OTHER_MOODS = new Map<AnimationState, FaceMood>([
  ["sleep", CUE_MOODS.sleep],
  ["lieSleep", CUE_MOODS.sleep],
  ["animalQuadRest", CUE_MOODS.sleep],
  ["animalQuadSneeze", CUE_MOODS.sneeze],
  ["exit", { eyes: "happy", mouth: "mouth-smile" }],
  ["drag", CUE_MOODS.surprised],
]);

function playOf(state: AnimationState): FacePlay | undefined {
  const attack = parseWeaponState(state);
  if (attack) return WEAPON_FACES[attack.direction.x];
  const defense = parseShieldState(state);
  return defense ? SHIELD_FACES[defense.action] : ACTION_FACES.get(state);
}

/** The look that a sewn face takes at a progress of a state; null for its own. The same look is always the same record. */
export function faceMoodForState(state: AnimationState, progress = 0.5): FaceMood | null {
  const play = playOf(state) ?? playOf(spriteStateOf(state));
  if (play) return moodInPlay(play, progress);
  if (isConditionState(state)) return CONDITION_MOODS[state];
  const cue = expressionTypeForState(state) ?? activityCueType(state);
  return cue ? CUE_MOODS[cue] : (OTHER_MOODS.get(state) ?? null);
}

/** What is drawn beside the face at a progress of a state. Without beats, a state's cue stays for as long as it does. */
export function cueForState(state: AnimationState, progress: number, durationMs: number, now: number): ShownCue | null {
  const play = playOf(state);
  if (play) return cueInPlay(play, progress, durationMs);
  const type = activityCueType(state);
  return type && { type, time: now, strength: 1 };
}
