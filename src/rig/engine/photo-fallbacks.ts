import type { AnimationState } from "../clips/clip";

/** A character made from a photo has no sprite pack, so it acts these states out with its skeleton. */
export const PHOTO_SKELETAL_FALLBACKS: ReadonlyMap<AnimationState, string> = new Map([
  ["run", "skeletalWalk"],
  ["lieSleep", "sleep"],
  ["crouch", "kneel"],
  ["fight", "skeletalComboAttack"],
  ["getHit", "skeletalGetHit"],
  ["getBeaten", "skeletalStunned"],
  ["fallDown", "skeletalFallDown"],
  ["hug", "skeletalHug"],
  ["attack", "skeletalAttack"],
  ["heavyAttack", "skeletalHeavyAttack"],
  ["comboAttack", "skeletalComboAttack"],
  ["defense", "skeletalDefense"],
  ["dodge", "skeletalDodge"],
  ["parry", "skeletalParry"],
  ["getUp", "skeletalGetUp"],
  ["stunned", "skeletalStunned"],
  ["turnAround", "skeletalTurnAround"],
  ["spinKick", "skeletalSpinKick"],
  ["knockAway", "skeletalKnockAway"],
  ["mountHorse", "skeletalMountHorse"],
  ["horseRide", "skeletalHorseRide"],
  ["dismountHorse", "skeletalDismountHorse"],
  ["headPat", "skeletalHeadPat"],
  ["binoculars", "skeletalBinoculars"],
]);

/** The sprite that acts out what a state on the skeleton does: "dodge" for "skeletalDodge". Any other state is its own. */
export const spriteStateOf = (state: AnimationState): AnimationState =>
  state.replace(/^skeletal(.)/, (_, initial: string) => initial.toLowerCase());
