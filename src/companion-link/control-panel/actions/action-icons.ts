/*
 * Holds the emoji for menu groups and for single actions as two constant tables. The group table
 * is complete by its type, so a new icon key must get an emoji here, while the action table is
 * partial and its readers need a fallback for a missing state. The bubble's emoji are spread in
 * first, so an entry written below them wins for the same state.
 */
import type { ActionIconKey } from "../../../character/actions/action-catalog";
import { STATE_EMOJI } from "../../../pet-window/bubble/state-emoji";
import type { AnimationState } from "../../../rig/clips/clip";

export const MENU_GROUP_ICONS: Readonly<Record<ActionIconKey | "video", string>> = {
  interaction: "👋",
  partner: "🤝",
  movement: "🏃",
  fun: "🎉",
  combat: "🥊",
  expression: "😊",
  condition: "🩹",
  life: "🏠",
  custom: "✨",
  video: "🎬",
};

/** The emoji of the pet's bubble, and others where it has none or where neighbors in a list would share one. */
export const ACTION_ICONS: Readonly<Partial<Record<AnimationState, string>>> = {
  ...STATE_EMOJI,
  jump: "🦘",
  skeletalWalk: "🚶",
  exprDizzy: "😵",
  exprWink: "😉",
  exprSurprised: "😮",
  exprConfused: "😕",
  exprNervous: "😬",
  exprFocused: "🧐",
  exprHungry: "🤤",
  exprRelaxed: "😌",
  exprTravel: "🧳",
  exprExercise: "💪",
  exprShopping: "🛍️",
  exprCleaning: "🧽",
  exprMusic: "🎵",
  animalTailWag: "💕",
  animalQuadHeadTilt: "❓",
  animalQuadPlayBow: "🎾",
  animalQuadIdle: "🌼",
  animalQuadHop: "🦘",
  animalQuadSit: "🧶",
  animalQuadLieDown: "🌿",
  animalQuadStretch: "🌅",
  animalQuadRest: "💤",
  animalQuadGroom: "🧼",
  animalQuadScratch: "🍃",
  animalQuadDig: "🦴",
  animalQuadShake: "💦",
  animalBirdFlap: "🕊️",
  animalBirdHop: "🐤",
};
