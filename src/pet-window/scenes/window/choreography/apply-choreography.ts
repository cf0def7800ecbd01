// Applies a scene's choreography, written in hundredths of the scene, to the figure on the stage.

import { isolated, type Knot } from "../../../../felt/window/needlework";
import type { SustainedActivityState } from "../../../../rig/clips/activity-states";
import { pose } from "../../../../rig/clips/authoring";
import type { Point, Rect } from "../../../../shell/geometry";
import type { Context2D } from "../../../../shell/window/surface";
import type { BodyMarks, ScenePose } from "../../../figure/scene-pose";
import type { PosedBody } from "../../../figure/window/figure-frame";
import { roundedBox } from "../../../pictures/window/felt-shapes";
import { ScenePen } from "../scene-pen";
import { cook, deskWork, eatMeal, phoneCall, readBook, watchTV } from "./at-table";
import { sleepInBed, swim, takeShower, useRestroom, workout } from "./body-care";
import type { Choreography, Moment } from "./choreography";
import { cleanRoom, doLaundry } from "./chores";
import { driveCar, flyAirplane, rideTrain, shopAtMall } from "./on-the-way";

/** `seeDoctor` has none, because it happens behind a curtain. */
const CHOREOGRAPHIES: Partial<Record<SustainedActivityState, Choreography>> = {
  useRestroom,
  takeShower,
  flyAirplane,
  rideTrain,
  driveCar,
  phoneCall,
  sleepInBed,
  shopAtMall,
  workout,
  swim,
  cook,
  eatMeal,
  deskWork,
  readBook,
  watchTV,
  doLaundry,
  cleanRoom,
};

/** One frame of an activity. */
export interface ActivityFrame {
  state: SustainedActivityState;
  scene: Rect;
  /** 0..1 through its loop. */
  time: number;
}

/**
 * Stage units to hundredths of the scene. With `scene.x` 6 and a width of 200, an x of 106 becomes
 * 50. The two axes scale separately, so a hundredth across and a hundredth down differ in length
 * unless the scene is square.
 */
const inScene = ({ x, y }: Point, scene: Rect): Knot => [
  (100 * (x - scene.x)) / scene.width,
  (100 * (y - scene.y)) / scene.height,
];

/**
 * Puts the marks into the choreography's units. `tilt` is an angle and passes unchanged, and the
 * ears keep their order, left then right.
 */
function momentOf({ chest, mouth, ears: [left, right], tilt }: BodyMarks, { scene, time }: ActivityFrame): Moment {
  return {
    time,
    tilt,
    chest: inScene(chest, scene),
    mouth: inScene(mouth, scene),
    ears: [inScene(left, scene), inScene(right, scene)],
  };
}

/**
 * Returns undefined for a state without choreography. Without a `body`, `pose` is undefined too,
 * and the shift defaults to none.
 */
export function scenePoseFor(frame: ActivityFrame): ScenePose | undefined {
  const { state, scene, time } = frame;
  const choreography = CHOREOGRAPHIES[state];
  if (!choreography) return undefined;
  // The reverse of `inScene` when `from` is the scene's corner. The shift is a displacement and
  // not a place, so it is scaled from the origin instead; otherwise the corner would be added to
  // it.
  const scaled = ([x, y]: Knot, from: Point): Point => ({
    x: from.x + (x * scene.width) / 100,
    y: from.y + (y * scene.height) / 100,
  });
  return {
    pose: choreography.body && pose(choreography.body(time)),
    shift: scaled(choreography.shift?.(time) ?? [0, 0], { x: 0, y: 0 }),
    isSeated: choreography.isSeated ?? false,
    // A function, because the hands follow the chest, mouth and ears, which are known only once
    // the body has its pose.
    palms(marks) {
      const [left, right] = choreography.hands(momentOf(marks, frame));
      return [scaled(left, scene), scaled(right, scene)];
    },
  };
}

/** Draws a doll's arms on the table that hides the rest of her, then the props, and her hands around them. */
export function drawHandsAndProps(context: Context2D, frame: ActivityFrame, { marks, palms, redraw }: PosedBody): void {
  const choreography = CHOREOGRAPHIES[frame.state];
  // Without `redraw` the figure is treated as a photo, and it gets props only if the choreography
  // has `forPhotos`.
  if (!choreography || !(redraw || choreography.forPhotos)) return;
  const isStill = !redraw && choreography.forPhotos === "still";
  // Stops the clock for the props but keeps the current marks, so a still prop goes on following
  // the head and chest.
  const moment = momentOf(marks, isStill ? { ...frame, time: 0 } : frame);
  // Otherwise the props go where the palms really are, which may differ a little from where the
  // choreography wanted them.
  const hands = isStill
    ? choreography.hands(moment)
    : ([inScene(palms[0], frame.scene), inScene(palms[1], frame.scene)] as const);
  if (redraw && choreography.tableEdge !== undefined) {
    const { x, y, width, height } = frame.scene;
    // A little higher, or the table's edge would show as a line across her sleeves.
    const top = y + (height * (choreography.tableEdge - 0.4)) / 100;
    isolated(context, () => {
      // With a scene height of 200 and a `tableEdge` of 49, the clip starts 97.2 below the scene's
      // top instead of 98. It holds for the arms alone, since props such as the receiver reach
      // above the edge.
      context.clip(roundedBox(x, top, width, height, 0));
      redraw("arms");
    });
  }
  ScenePen.over(context, frame.scene, (pen) => choreography.held?.(pen, moment, hands));
  redraw?.("hands");
  ScenePen.over(context, frame.scene, (pen) => choreography.over?.(pen, moment, hands));
}
