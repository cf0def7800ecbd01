// Between a scene's business, which is written in hundredths of the scene, and the figure on the stage.

import { isolated, type Knot } from "../../../../felt/window/needlework";
import type { SustainedActivityState } from "../../../../rig/clips/activity-states";
import { pose } from "../../../../rig/clips/authoring";
import type { Point, Rect } from "../../../../shell/geometry";
import type { Context2D } from "../../../../shell/window/surface";
import type { Blocking, BodyMarks } from "../../../figure/blocking";
import type { PosedBody } from "../../../figure/window/figure-frame";
import { roundedBox } from "../../../pictures/window/felt-shapes";
import { ScenePen } from "../scene-pen";
import { cook, deskWork, eatMeal, phoneCall, readBook, watchTV } from "./at-table";
import { sleepInBed, swim, takeShower, useRestroom, workout } from "./body-care";
import type { Business, Moment } from "./business";
import { cleanRoom, doLaundry } from "./chores";
import { driveCar, flyAirplane, rideTrain, shopAtMall } from "./on-the-way";

/** At the doctor's, all happens behind the curtain. */
const BUSINESS: Partial<Record<SustainedActivityState, Business>> = {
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
export interface Take {
  state: SustainedActivityState;
  scene: Rect;
  /** 0..1 through its loop. */
  time: number;
}

const inScene = ({ x, y }: Point, scene: Rect): Knot => [
  (100 * (x - scene.x)) / scene.width,
  (100 * (y - scene.y)) / scene.height,
];

function momentOf({ chest, mouth, ears: [left, right], tilt }: BodyMarks, { scene, time }: Take): Moment {
  return {
    time,
    tilt,
    chest: inScene(chest, scene),
    mouth: inScene(mouth, scene),
    ears: [inScene(left, scene), inScene(right, scene)],
  };
}

export function blockingFor(take: Take): Blocking | undefined {
  const { state, scene, time } = take;
  const business = BUSINESS[state];
  if (!business) return undefined;
  const scaled = ([x, y]: Knot, from: Point): Point => ({
    x: from.x + (x * scene.width) / 100,
    y: from.y + (y * scene.height) / 100,
  });
  return {
    pose: business.body && pose(business.body(time)),
    shift: scaled(business.shift?.(time) ?? [0, 0], { x: 0, y: 0 }),
    isSeated: business.isSeated ?? false,
    palms(marks) {
      const [left, right] = business.hands(momentOf(marks, take));
      return [scaled(left, scene), scaled(right, scene)];
    },
  };
}

/** Draws a doll's arms on the table that hides the rest of her, then the props, and her hands around them. */
export function drawBusiness(context: Context2D, take: Take, { marks, palms, redraw }: PosedBody): void {
  const business = BUSINESS[take.state];
  if (!business || !(redraw || business.forPhotos)) return;
  const isStill = !redraw && business.forPhotos === "still";
  const moment = momentOf(marks, isStill ? { ...take, time: 0 } : take);
  const hands = isStill
    ? business.hands(moment)
    : ([inScene(palms[0], take.scene), inScene(palms[1], take.scene)] as const);
  if (redraw && business.tableEdge !== undefined) {
    const { x, y, width, height } = take.scene;
    // A little higher, or the table's edge would show as a line across her sleeves.
    const top = y + (height * (business.tableEdge - 0.4)) / 100;
    isolated(context, () => {
      context.clip(roundedBox(x, top, width, height, 0));
      redraw("arms");
    });
  }
  ScenePen.over(context, take.scene, (pen) => business.held?.(pen, moment, hands));
  redraw?.("hands");
  ScenePen.over(context, take.scene, (pen) => business.over?.(pen, moment, hands));
}
