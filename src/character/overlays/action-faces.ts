// What the face plays during each action. The beats fall on the poses of the dolls' sprites.
import type { AnimationState } from "../../rig/clips/clip";
import type { ShieldActionId } from "../../rig/equipment/shield-catalog";
import type { FaceMood } from "../face/face-mood";
import { type FacePlay, speaking } from "./face-beats";
import { LOOKS } from "./looks";
import { ROOM_FACES } from "./room-faces";

/**
 * Beats that name the same look share one object. TemplateFaceLayers keeps finished layers in a
 * Map keyed by the mood object, so a shared look can be found there again, while an equal copy
 * counts as a new one.
 */
const { eager, pleased, beaming, laughing, blissful, calm, snug, winking, puckered, curious, startled } = LOOKS;
/**
 * `left` and `right` are whole moods that a beat takes as they are, whereas the `glance` used
 * further down is one field set inside a mood.
 */
const { drowsy, yawning, intent, gathering, straining, proud, hurt, dazed, sulking, sheepish, left, right } = LOOKS;

/**
 * Makes a new object at each call, but the calls run only while PLAYS is built, so the moods stay
 * the same objects from one playing to the next. Brows and mouth are fixed, so going from
 * pondering(1) to pondering(-1) moves nothing but the glance.
 */
const pondering = (glance: -1 | 1): FaceMood => ({ glance, brows: "puzzled", mouth: "mouth-flat" });
/**
 * Both drinks hold this from 0.2 until `puckered` takes over at 0.38, so a change here alters the
 * two alike.
 */
const SIPPING: FaceMood = { eyes: "lidded", mouth: "mouth-kiss" };

/** The shout comes with each blow, wherever that falls. */
const SPARRING: FacePlay = [
  [0, intent],
  [0.14, gathering],
  [0.84, proud],
];
/**
 * Each number is the share of the clip at which a look starts, in rising order, and the look holds
 * until the next: the laugh runs from 0.3 to 0.8, half the clip. `greet` has its own copy of these
 * times with a "celebrate" added and does not follow a change made here.
 */
const WAVING: FacePlay = [
  [0, eager],
  [0.3, laughing],
  [0.8, pleased],
];
/**
 * The third entry belongs to its own beat alone, so "stunned" goes with the dazed look from 0.42
 * to 0.82 and is absent while she sulks.
 */
const STRUCK: FacePlay = [
  [0, startled],
  [0.1, hurt],
  [0.42, dazed, "stunned"],
  [0.82, sulking],
];
/**
 * Startled and hurt alternate three times, with the hurt at 0.05, 0.22 and 0.39. No beat follows
 * the dazed one at 0.62, so that look ends the clip. Two states, `getBeaten` and `stunned`, share
 * this array, and new timing reaches both.
 */
const PUMMELED: FacePlay = [
  [0, startled],
  [0.05, hurt],
  [0.15, startled],
  [0.22, hurt],
  [0.32, startled],
  [0.39, hurt],
  [0.62, dazed, "stunned"],
];

// biome-ignore format: an action a line
const PLAYS: Record<AnimationState, FacePlay> = {
  skeletalWave: WAVING,
  greet: [[0, eager], [0.3, laughing, "celebrate"], [0.8, pleased]],
  hug: [[0, eager], [0.38, snug, "celebrate"], [0.86, beaming]],
  headPat: [[0, curious], [0.13, snug], [0.33, beaming, "blush"], [0.49, snug, "blush"], [0.69, blissful, "blush"]],
  cheer: [[0, straining], [0.2, laughing, "celebrate"], [0.45, eager, "celebrate"], [0.55, laughing, "celebrate"], [0.92, pleased]],
  jump: [[0, intent], [0.14, straining], [0.28, laughing, "celebrate"], [0.74, snug], [0.86, pleased]],
  bow: [[0, pleased], [0.23, calm], [0.82, beaming]],
  salute: [[0, eager], [0.2, intent], [0.66, winking]],
  sit: [[0, curious], [0.05, snug], [0.2, right], [0.42, left], [0.66, beaming]],
  crouch: [[0, startled], [0.18, hurt], [0.33, pondering(1)], [0.52, pondering(-1)], [0.8, sheepish]],
  kneel: [[0, intent], [0.34, calm], [0.68, pleased]],
  prone: [[0, eager], [0.12, snug], [0.24, right], [0.42, blissful], [0.65, pleased]],
  think: [[0, intent], [0.1, pondering(1), "confused"], [0.34, pondering(-1), "confused"], [0.57, calm], [0.66, eager, "sparkle"], [0.92, proud]],
  point: [[0, right], [0.25, { glance: 1, brows: "set", mouth: "mouth-open" }], [0.62, eager], [0.86, pleased]],
  stretch: [[0, drowsy], [0.17, yawning], [0.6, snug], [0.84, blissful]],
  drinkCola: [[0, eager], [0.2, SIPPING], [0.38, puckered], [0.64, laughing, "bigEyes"], [0.9, pleased]],
  drinkCoffee: [[0, calm], [0.2, SIPPING], [0.38, puckered], [0.64, blissful, "relaxed"], [0.92, pleased]],
  talk: [[0, pleased], ...speaking(0.05, 0.76, 2100, "talk"), [0.76, laughing, "talk"], [0.93, pleased]],
  smile: [[0, pleased], [0.12, beaming, "smile"], [0.5, laughing, "smile"], [0.8, winking]],
  blowKiss: [[0, pleased], [0.14, puckered], [0.45, { firstEye: "happy", mouth: "mouth-kiss", flushed: true }, "blowKiss"], [0.76, winking, "blowKiss"]],
  sneeze: [[0, curious], [0.17, drowsy], [0.3, yawning], [0.44, hurt, "sneeze"], [0.68, drowsy], [0.82, sheepish]],
  dance: [[0, eager, "music"], [0.11, laughing, "music"], [0.29, winking, "music"], [0.47, laughing, "music"], [0.65, winking, "music"], [0.8, eager, "music"]],
  animalQuadPawWave: [[0, null], [0.25, eager], [0.45, laughing], [0.8, null]],
  animalQuadGroom: [[0, null], [0.28, calm], [0.5, blissful], [0.8, null]],
  animalQuadScratch: [[0, null], [0.24, { eyes: "lidded" }], [0.36, snug], [0.74, blissful], [0.88, null]],
  animalQuadPlayBow: [[0, eager], [0.36, laughing], [0.8, pleased]],
  animalTailWag: [[0, pleased], [0.2, laughing], [0.85, pleased]],
  animalQuadHop: [[0, eager], [0.3, laughing], [0.8, snug], [0.92, pleased]],
  animalQuadStretch: [[0, drowsy], [0.2, yawning], [0.68, blissful], [0.9, null]],
  animalQuadDig: [[0, eager], [0.2, intent], [0.85, proud]],
  animalQuadShake: [[0, null], [0.12, snug], [0.84, blissful], [0.94, null]],
  animalBirdFlap: [[0, eager], [0.3, laughing], [0.86, null]],
  attack: SPARRING,
  punch: SPARRING,
  kick: SPARRING,
  fight: SPARRING,
  heavyAttack: SPARRING,
  comboAttack: SPARRING,
  spinKick: SPARRING,
  getHit: STRUCK,
  getBeaten: PUMMELED,
  stunned: PUMMELED,
  fallDown: [[0, startled], [0.38, hurt], [0.56, dazed, "dizzy"]],
  knockAway: [[0, hurt], [0.1, startled], [0.46, hurt], [0.58, dazed, "dizzy"]],
  getUp: [[0, dazed], [0.3, straining], [0.53, eager], [0.68, sheepish, "sweat"]],
};

/**
 * ROOM_FACES is spread last, so its play wins if a state is in both. The entries are the very
 * arrays from above and not copies: in PLAYS, seven attacks lead to the one SPARRING array, so a
 * play must not be changed in place.
 */
export const ACTION_FACES: ReadonlyMap<AnimationState, FacePlay> = new Map(Object.entries({ ...PLAYS, ...ROOM_FACES }));

/** For the attack of any weapon, which lands near the middle of its clip. She keeps her eyes on her mark. */
const striking = (glance?: -1 | 1): FacePlay => [
  [0, { ...intent, glance }],
  [0.14, { ...gathering, glance }],
  [0.36, { ...LOOKS.shouting, glance }],
  [0.58, straining],
  [0.78, proud],
];

/** By the step to the side that the attack's direction takes. */
export const WEAPON_FACES = { [-1]: striking(-1), 0: striking(), 1: striking(1) } as const;

/**
 * The glance has to come after the spread to win over one that `gathering` may carry. The spread
 * makes a new object, so the shared look stays as it is for SPARRING.
 */
const WARY: FaceMood = { ...gathering, glance: -1 };

/** The blow comes from the side of the shield. */
// biome-ignore format: an action a line
export const SHIELD_FACES: Readonly<Record<ShieldActionId, FacePlay>> = {
  block: [[0, startled], [0.16, WARY], [0.44, hurt], [0.6, straining], [0.76, { ...curious, glance: -1 }]],
  parry: [[0, WARY], [0.36, { ...LOOKS.shouting, glance: -1 }], [0.6, winking]],
};
