// A scene's choreography is what the character does there with its hands and its props. Places are hundredths of the
// scene, and `time` runs from 0 to 1 through the activity's loop. Its face plays along in the record of the scene.
import type { Knot } from "../../../../felt/window/needlework";
import { type BoneValues, mirrored } from "../../../../rig/clips/authoring";
import { leanOnPlantedFeet } from "../../../../rig/clips/human/footing";
import { lerp, smoothstep, TAU } from "../../../../shell/numbers";
import type { BodyMarks, Hands } from "../../../figure/scene-pose";
import type { ScenePen } from "../scene-pen";

export interface Moment extends BodyMarks<Knot> {
  time: number;
}

export type PropDrawing = (pen: ScenePen, moment: Moment, hands: Hands<Knot>) => void;

export interface Choreography {
  isSeated?: boolean;
  /** The height from which on her arms lie on what hides her: a table, a blanket. */
  tableEdge?: number;
  /** The clip's pose stays without it. */
  body?(time: number): BoneValues;
  shift?(time: number): Knot;
  hands(moment: Moment): Hands<Knot>;
  /** Drawn over the furniture and under the hands. */
  held?: PropDrawing;
  /** Drawn over the hands. */
  over?: PropDrawing;
  /**
   * The arms of a photo aren't directed. It has the props in its hands where they happen to be ("carried"), or where
   * they are when the loop begins ("still"), or else none.
   */
  forPhotos?: "carried" | "still";
}

export const moved = ([x, y]: Knot, dx: number, dy: number): Knot => [x + dx, y + dy];

export const between = (from: Knot, to: Knot, share: number): Knot => [
  lerp(from[0], to[0], share),
  lerp(from[1], to[1], share),
];

export const bothHands = (place: (side: -1 | 1) => Knot): Hands<Knot> => [place(-1), place(1)];

/** From −1 to 1 and back, so many times in a loop. */
export const wave = (time: number, count: number, delay = 0) => Math.sin(TAU * (time * count - delay));

/** 1 between two times, 0 elsewhere. The change takes `ease`, inside of them. */
export const during = (time: number, from: number, to: number, ease = 0.06) =>
  smoothstep(from, from + ease, time) - smoothstep(to - ease, to, time);

/** Up to 1 and down again between two times, like something thrown. */
export const arc = (time: number, from: number, to: number) =>
  Math.max(0, (4 * (time - from) * (to - time)) / (to - from) ** 2);

interface Posture {
  /** Radians to the right, of the trunk and of the head on it. */
  lean?: number;
  tilt?: number;
  /** Pixels by which the head and the whole trunk sink. */
  nod?: number;
  slump?: number;
  /** 0..1: the knees bend outwards, and the feet stay where they are. */
  squat?: number;
}

export function posture({ lean = 0, tilt = 0, nod = 0, slump = 0, squat = 0 }: Posture): BoneValues {
  return {
    ...leanOnPlantedFeet(0.5 * lean, 0, 4.5 * squat),
    spineLow: [0.25 * lean, 0, slump],
    spineMid: 0.25 * lean,
    neck: [tilt - 0.4 * lean, 0, nod],
    ...mirrored({ thigh: 0.65 * squat, shin: -1.3 * squat, foot: 0.65 * squat }),
  };
}
