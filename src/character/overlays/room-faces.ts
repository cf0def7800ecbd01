// What the face plays through the loop of each activity. The beats fall on what the hands do in its scene.
import type { SustainedActivityState } from "../../rig/clips/activity-states";
import type { FaceMood } from "../face/face-mood";
import { type FaceBeat, type FacePlay, speaking } from "./face-beats";
import { LOOKS } from "./looks";

/**
 * Destructuring copies no look: each name refers to the one record in `LOOKS`, so beats that
 * repeat a look share it. Don't change one in place; the television scene spreads `startled` into
 * a new record to turn its glance.
 */
const { eager, pleased, beaming, laughing, blissful, calm, snug, puckered, curious, startled } = LOOKS;
/**
 * `left` and `right` are whole looks like the others, not directions, and can stand as the mood of
 * a beat.
 */
const { intent, straining, proud, hurt, left, right } = LOOKS;

/**
 * Kept as a constant because several beats use it: watching television comes back to this same
 * record at 0.1 and at 0.34 of the loop.
 */
const GAZING: FaceMood = { eyes: "wide", glance: -1, brows: "raised", mouth: "mouth-o" };
/**
 * Unlike the look above it sets no brows, so going from one to the other, as in the airplane at
 * 0.24, changes more than the mouth.
 */
const ADMIRING: FaceMood = { eyes: "wide", glance: -1, mouth: "mouth-open" };
const WORKING: FaceMood = { glance: -1, brows: "set", mouth: "mouth-flat" };
/**
 * In the shower this takes turns with `laughing` in six beats from 0.3, each a twelfth of the loop
 * long, and comes second in each pair. The cue "music" is added to all six afterwards.
 */
const SINGING: FaceMood = { eyes: "happy", mouth: "mouth-o", flushed: true };
/**
 * Passed to `alternating` with `left`: from 0.17 to 0.34 in four beats it starts at 0.17 and
 * 0.255, and `left` at 0.2125 and 0.2975. No beat is made for the end itself, so the table has to
 * go on with one at 0.34.
 */
const MUNCHING: FaceMood = { glance: -1, mouth: "mouth-w" };
const ANXIOUS: FaceMood = { eyes: "startled", brows: "worried", mouth: "mouth-wave" };

/** Two looks that take turns. */
const alternating = (from: number, to: number, count: number, ...looks: [FaceMood, FaceMood]) =>
  Array.from({ length: count }, (_, index): FaceBeat => [from + ((to - from) * index) / count, looks[index % 2]!]);

/** A sleeper's face doesn't play. */
// biome-ignore format: an activity a line
export const ROOM_FACES: Record<Exclude<SustainedActivityState, "sleepInBed">, FacePlay> = {
  useRestroom: [[0, ANXIOUS, "nervous"], [0.16, hurt, "nervous"]],
  seeDoctor: [[0, ANXIOUS, "nervous"], [0.36, hurt, "nervous"]],
  takeShower: [[0, snug], ...alternating(0.3, 0.8, 6, laughing, SINGING).map(([from, mood]): FaceBeat => [from, mood, "music"]), [0.8, blissful]],
  flyAirplane: [[0, left], [0.1, GAZING], [0.24, ADMIRING], [0.48, pleased], [0.56, laughing, "travel"], [0.93, pleased]],
  rideTrain: [[0, left], [0.16, ADMIRING], [0.4, pleased], [0.52, puckered], [0.72, blissful, "relaxed"]],
  driveCar: [[0, intent], [0.1, WORKING], [0.42, pleased], [0.56, laughing], [0.88, intent]],
  phoneCall: [...speaking(0, 0.42, 4600, "talk"), [0.42, right], [0.56, calm], [0.6, right], [0.68, curious], [0.77, laughing]],
  shopAtMall: [[0, ADMIRING], [0.36, beaming], [0.6, right]],
  workout: [[0, intent], [0.28, straining], [0.46, straining, "exercise"], [0.8, puckered]],
  swim: [[0, eager], [0.3, laughing], [0.62, pleased], [0.84, snug]],
  cook: [[0, right], [0.3, intent], [0.44, curious], [0.72, snug], [0.8, laughing, "bigEyes"]],
  eatMeal: [[0, { eyes: "wide", mouth: "mouth-tongue" }], [0.22, eager], [0.38, puckered], ...alternating(0.6, 1, 8, blissful, beaming)],
  deskWork: [[0, WORKING], [0.6, calm], [0.66, eager, "focused"], [0.83, laughing], [0.95, proud]],
  readBook: [...alternating(0, 0.46, 4, left, right), [0.46, curious, "bigEyes"], [0.68, beaming], [0.9, left]],
  watchTV: [[0, left], [0.1, GAZING], ...alternating(0.17, 0.34, 4, MUNCHING, left), [0.34, GAZING], ...alternating(0.41, 0.55, 4, MUNCHING, left), [0.55, { ...startled, glance: -1 }], [0.72, laughing], [0.86, ADMIRING]],
  doLaundry: [[0, intent], [0.18, snug], [0.26, intent], [0.38, snug], [0.48, eager, "cleaning"], [0.72, blissful, "cleaning"]],
  cleanRoom: [[0, right], [0.16, straining], [0.36, right], [0.6, SINGING, "music"], [0.8, beaming, "music"]],
};
