/*
 * Translates animation states into the names of what is drawn at the face. One lookup serves the
 * states whose names are built from an expression type, the other serves activities and actions
 * listed in a table. Both maps are filled once, when the module loads, and a state that a map
 * lacks gives null.
 */
import type { AnimationState } from "../../rig/clips/clip";

export const EXPRESSION_TYPES = [
  "bigEyes",
  "stare",
  "blush",
  "crying",
  "heartEyes",
  "starEyes",
  "sweat",
  "angry",
  "dizzy",
  "sparkle",
  "wink",
  "surprised",
  "confused",
  "focused",
  "hungry",
  "relaxed",
  "nervous",
  "travel",
  "exercise",
  "shopping",
  "cleaning",
  "music",
] as const;

export type ExpressionType = (typeof EXPRESSION_TYPES)[number];

/** The cues that are no expression of their own. */
export const PLAIN_ACTION_CUES = [
  "sleep",
  "smile",
  "talk",
  "blowKiss",
  "sneeze",
  "celebrate",
  "impact",
  "stunned",
] as const;

export type PlainActionCue = (typeof PLAIN_ACTION_CUES)[number];

/** What is drawn at the face for as long as an action lasts. */
export type ActionCue = ExpressionType | PlainActionCue;

/**
 * Only the first letter is raised and the rest is kept: "bigEyes" gets the key "exprBigEyes". A
 * type added to the list above gets its state here without another edit.
 */
const TYPE_BY_STATE = new Map(EXPRESSION_TYPES.map((type) => [`expr${type[0]!.toUpperCase()}${type.slice(1)}`, type]));

export const EXPRESSION_STATES: readonly AnimationState[] = [...TYPE_BY_STATE.keys()];

/** "heartEyes" for "exprHeartEyes". */
export function expressionTypeForState(state: AnimationState): ExpressionType | null {
  return TYPE_BY_STATE.get(state) ?? null;
}

const STATES_BY_CUE: readonly (readonly [ActionCue, readonly AnimationState[]])[] = [
  ["sleep", ["sleepInBed"]],
  ["talk", ["talk", "phoneCall"]],
  ["relaxed", ["takeShower", "watchTV", "rideTrain"]],
  ["nervous", ["useRestroom", "seeDoctor"]],
  ["hungry", ["cook", "eatMeal"]],
  ["focused", ["deskWork", "readBook", "driveCar"]],
  ["travel", ["flyAirplane"]],
  ["exercise", ["workout", "swim"]],
  ["shopping", ["shopAtMall"]],
  ["cleaning", ["doLaundry", "cleanRoom"]],
  ["blowKiss", ["blowKiss"]],
  ["sneeze", ["sneeze"]],
  ["music", ["dance"]],
  ["celebrate", ["greet", "hug", "cheer", "jump"]],
  ["impact", ["attack", "punch", "fight", "heavyAttack", "comboAttack", "kick", "spinKick"]],
  ["stunned", ["getHit", "getBeaten", "stunned"]],
];

/**
 * Turns the table around, from a cue with its states to a state with its cue: the "talk" row gives
 * "talk" and "phoneCall", both leading to "talk". If a state stood in two rows, the later row
 * would win.
 */
const CUE_BY_STATE = new Map(STATES_BY_CUE.flatMap(([cue, states]) => states.map((state) => [state, cue])));

export function activityCueType(state: AnimationState): ActionCue | null {
  return CUE_BY_STATE.get(state) ?? null;
}
