import type { AnimationState } from "../clips/clip";

/** A character made from a photo has no sprite pack, so it acts these states out with its skeleton. */
export const PHOTO_SKELETAL_FALLBACKS: ReadonlyMap<AnimationState, AnimationState> = new Map([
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
