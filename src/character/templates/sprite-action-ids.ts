/*
 * Composes the lists of actions and states for the sprites of two templates, red scarf and fashion
 * girl. Both take in the gait states and the carrying states generated from style names; the rest
 * is spelled out for each. The drawn gestures and fighting moves are exported on their own as well
 * as spread into the fashion girl's list, so an entry added there reaches both places.
 */
import { statesOf } from "../../actions/actions";
import { GAITS } from "../../actions/people/gaits";

const DIRECTIONAL_STATES = statesOf(GAITS);
const PROP_READY_STYLES = ["OneHandPropReady", "TwoHandPropReady"];
const CARRYING_STYLES = ["OneHandCup", "TwoHandParcel", "OneHandTote", "TwoHandTray", ...PROP_READY_STYLES];

/**
 * "OneHandCup" gives "walkOneHandCup45Right" and "runOneHandCup45Right". Only the two prop-ready
 * styles also get an idle state, so six styles make 6 × 2 + 2 = 14 states.
 */
const CARRYING_STATES = [
  ...CARRYING_STYLES.flatMap((style) => [`walk${style}45Right`, `run${style}45Right`]),
  ...PROP_READY_STYLES.map((style) => `idle${style}45Right`),
];

/** Everyday actions that need what only a drawn pose has: a cup in the hand, a hand before the scarf, a side view. */
const RED_SCARF_GESTURES = [
  "talk",
  "smile",
  "point",
  "think",
  "stretch",
  "sneeze",
  "drinkCola",
  "drinkCoffee",
  "blowKiss",
  "prone",
  "drag",
  "fight",
  "getBeaten",
];

export const RED_SCARF_SPRITE_ACTION_IDS = [
  "walk",
  "skeletalWalk",
  "skeletalWave",
  "run",
  ...DIRECTIONAL_STATES,
  ...CARRYING_STATES,
  "lieSleep",
  "jump",
  "sit",
  "bow",
  "salute",
  "cheer",
  "kneel",
  "crouch",
  "crawl",
  "hug",
  "attack",
  "kick",
  "dance",
  "defense",
  "getHit",
  "fallDown",
  "getUp",
  "turnAround",
  "spinKick",
  "knockAway",
  "mountHorse",
  "horseRide",
  "dismountHorse",
  "headPat",
  "binoculars",
  ...RED_SCARF_GESTURES,
];

/** In the order in which the character creator shows them, too. */
export const DRAWN_GESTURES = [
  "skeletalWave",
  "talk",
  "smile",
  "bow",
  "stretch",
  "sneeze",
  "kneel",
  "crouch",
  "salute",
  "point",
  "think",
  "binoculars",
  "drinkCola",
  "drinkCoffee",
  "turnAround",
  "drag",
  "exit",
] as const;
export const DRAWN_FIGHTING = [
  "defense",
  "dodge",
  "parry",
  "getHit",
  "fallDown",
  "getUp",
  "stunned",
  "spinKick",
  "knockAway",
  "mountHorse",
  "horseRide",
  "dismountHorse",
] as const;

/**
 * Unlike the red scarf's list, this one names plain "idle" outright.
 */
export const FASHION_GIRL_SPRITE_ACTION_IDS = [
  "idle",
  "walk",
  "skeletalWalk",
  "run",
  "jump",
  ...DIRECTIONAL_STATES,
  ...CARRYING_STATES,
  ...DRAWN_GESTURES,
  "kick",
  "attack",
  "heavyAttack",
  "comboAttack",
  "hug",
  "crawl",
  "lieSleep",
  "dance",
  "sit",
  "cheer",
  "headPat",
  ...DRAWN_FIGHTING,
  "blowKiss",
  "prone",
];
