// A scene's choreography is what the character does there with its hands and its props. Places are hundredths of the
// scene, and `time` runs from 0 to 1 through the activity's loop. The face follows the activity's record in
// `src/actions/`.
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
  /**
   * The upper edge of the table or blanket that hides her. Below it, her arms are drawn again, so that they lie on top.
   */
  tableEdge?: number;
  /** Replaces the clip's pose. */
  body?(time: number): BoneValues;
  shift?(time: number): Knot;
  hands(moment: Moment): Hands<Knot>;
  /** Drawn over the furniture and under the hands. */
  held?: PropDrawing;
  /** Drawn over the hands. */
  over?: PropDrawing;
  /**
   * A scene doesn't place the arms of a photo. Its props are drawn where its hands happen to be ("carried"), where a
   * doll's would be when the loop begins ("still"), or not at all.
   */
  forPhotos?: "carried" | "still";
}

export const moved = ([x, y]: Knot, dx: number, dy: number): Knot => [x + dx, y + dy];

export const between = (from: Knot, to: Knot, share: number): Knot => [
  lerp(from[0], to[0], share),
  lerp(from[1], to[1], share),
];

export const bothHands = (place: (side: -1 | 1) => Knot): Hands<Knot> => [place(-1), place(1)];

/** Goes from −1 to 1 and back, `count` times in a loop. */
export const wave = (time: number, count: number, delay = 0) => Math.sin(TAU * (time * count - delay));

/** Is 1 between two times and 0 elsewhere. The rise and the fall take `ease` each, within those times. */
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
