// What a few activities put on or around the character. Places are hundredths of the scene.

import { heartShape } from "../../../felt/window/motifs";
import {
  bow,
  CREAM,
  cushion,
  inLight,
  isolated,
  type Knot,
  oval,
  rubIn,
  runningStitch,
  thread,
  threadOutline,
} from "../../../felt/window/needlework";
import { drawSewnPiece } from "../../../felt/window/sewn-pieces";
import type { SustainedActivityState } from "../../../rig/clips/activity-states";
import type { Point, Rect } from "../../../shell/geometry";
import { TAU } from "../../../shell/numbers";
import type { Context2D } from "../../../shell/window/surface";
import type { FaceBox } from "../../canvas/face-box";
import { roundedBox } from "../../pictures/window/felt-shapes";
import {
  activityElapsedMs,
  getSustainedActivityCharacterFrame,
  holdRevealProgress,
  type SustainedActivityTiming,
} from "../scene-timeline";
import type { SustainedActivity, SustainedActivityRenderMode } from "../sustained-activity";
import { ScenePen } from "./scene-pen";

/** Where the character was drawn in this frame, in canvas units, as far as that is known. */
export interface SceneFigure {
  head?: FaceBox | null;
  /**
   * An empty list counts as known and leaves the dumbbells out; only null or undefined falls back
   * to the built-in movement.
   */
  hands?: readonly Point[] | null;
}

export interface SceneMoment {
  scene: Rect;
  activity: SustainedActivity;
  timing: SustainedActivityTiming;
  mode: SustainedActivityRenderMode;
  figure: SceneFigure;
}

/** Each prop is sewn around the origin, 100 units wide and no higher. */
const PROP_BOUNDS = { x: -54, y: -54, width: 108, height: 108 };

/**
 * Whatever is sewn later lies on top, as the box does on the belt's band and the heart on the box.
 */
const PROPS = {
  belt(surface) {
    cushion(surface, threadOutline(bow(45, 5, -3), { colour: CREAM, width: 13 }), "#46588c", 5);
    cushion(surface, roundedBox(-13, -9, 26, 21, 6), "#edc566", 7);
    cushion(surface, heartShape(6), "#e8705a", 2);
  },
  wheel(surface) {
    for (const spoke of [
      bow(40, -6, 6),
      [
        [0, 0],
        [0, 40],
      ] satisfies Knot[],
    ])
      thread(surface, spoke, { colour: CREAM, width: 10 });
    // The inner circle runs counterclockwise to cut a hole of radius 33, through which the spokes
    // sewn before it show. The moveTo keeps a line from joining the two outlines.
    const rim = oval(0, 0, 50);
    rim.moveTo(33, 0);
    rim.arc(0, 0, 33, TAU, 0, true);
    cushion(surface, rim, "#e8705a", 9);
    // The seam runs halfway between the hole and the outer edge: (33 + 50) / 2 = 41.5.
    runningStitch(surface, oval(0, 0, 41.5), CREAM, 3);
    cushion(surface, oval(0, 0, 14), "#edc566", 8);
  },
  dumbbell(surface) {
    for (const side of [-1, 1]) {
      thread(
        surface,
        [
          [side * 7, 0],
          [side * 45, 0],
        ],
        { colour: "#e6e0ea", width: 11 },
      );
      // The weight spans 33 ± 18, from 15 to 51, and so covers the bar's outer end at 45.
      cushion(surface, oval(side * 33, 0, 18, 22), "#3fa9a6", 13);
      runningStitch(surface, oval(side * 33, 0, 10, 14), CREAM, 2.6);
    }
  },
  /** The near half of a swim ring, whose ends curl back around the swimmer. */
  swimRing(surface) {
    const tube = threadOutline(bow(38, 13, -6), { colour: CREAM, width: 23, ends: [0.85, 0.85] });
    cushion(surface, tube, CREAM, 9, () => {
      // The outer stripes lean opposite ways: -x / 70 gives about 0.47 radians at -33 and -0.47 at
      // 33.
      for (const x of [-33, 0, 33]) cushion(surface, oval(x, 4, 8.5, 30, -x / 70), "#f0645a", 2);
    });
    runningStitch(surface, new Path2D("M-40-4Q0 23 40-4"), inLight("#f0645a", 0.7), 1.3);
  },
} satisfies Record<string, (surface: Context2D) => void>;

function drawProp({ context }: ScenePen, name: keyof typeof PROPS, [x, y]: Knot, width: number, angle = 0): void {
  isolated(context, () => {
    context.translate(x, y);
    context.rotate(angle);
    context.scale(width / 100, width / 100);
    drawSewnPiece(context, name, PROP_BOUNDS, PROPS[name]);
  });
}

/**
 * Reverses the mapping that ScenePen.over sets up, so that a canvas point in the middle of the
 * scene becomes [50, 50].
 */
const inScene = (scene: Rect, x: number, y: number): Knot => [
  (100 * (x - scene.x)) / scene.width,
  (100 * (y - scene.y)) / scene.height,
];

const FOG_BANKS = [
  [25, 46, 13],
  [75, 42, 13],
  [36, 79, 19],
  [65, 80, 19],
  [50, 88, 22],
] as const;

/** The glass steams up from below. */
function drawShowerSteam(pen: ScenePen, { timing }: SceneMoment): void {
  const elapsedMs = activityElapsedMs(timing);
  // Goes from 0 to 1 and back in about 3.9 seconds, which moves the fog's alpha between 0.6 and
  // 0.75.
  const pulse = (Math.sin(elapsedMs / 620) + 1) / 2;
  // The clip ends at 12 + 79 = 91, while the lowest fog bank would reach 88 + 22 = 110.
  pen.through(roundedBox(19, 12, 62, 79, 1), () => {
    rubIn(pen.context, [50, 76], [19, 16], "#fbe2d6", 0.5);
    for (const [x, y, radius] of FOG_BANKS) pen.glow([x, y], radius, { colour: "#ffffff", alpha: 0.6 + 0.15 * pulse });
  });
  // The wisps are drawn outside the clip, over the fog. Their phases lie 1.35 radians apart, so
  // that they don't curl in step.
  for (let wisp = 0; wisp < 4; wisp++) {
    pen.steam([29 + 14 * wisp, 84], 22 + 2 * wisp, elapsedMs / 660 + 1.35 * wisp, 0.5 + 0.15 * pulse);
  }
}

/** Trunks and a cap would be lost under the water and under a hat: a plush swimmer wears a ring. */
function drawSwimwear(pen: ScenePen, { scene, timing, figure: { head } }: SceneMoment): void {
  if (!head) return;
  const elapsedMs = activityElapsedMs(timing);
  const motion = timing.reducedMotion ? 0.18 : 1;
  const { centerX, centerY, height, rotation = 0 } = head;
  // The way down follows the head's own axis, so the ring swings sideways under a tilted head; at
  // rotation 0 it lies straight below.
  const toWaist = 0.95 * height;
  const [x, y] = inScene(scene, centerX - toWaist * Math.sin(rotation), centerY + toWaist * Math.cos(rotation));
  // The ring is 1.35 head heights wide, in hundredths of the scene's width: a head 80 high in a
  // scene 400 wide gives 27.
  const width = (135 * height) / scene.width;
  drawProp(pen, "swimRing", [x, y], width, rotation + 0.05 * Math.sin(elapsedMs / 720) * motion);
  for (let ripple = -2; ripple <= 2; ripple++) {
    const bob = 0.6 * Math.sin(elapsedMs / 340 + ripple) * motion;
    // The square bends the row of foam upwards at its ends: at ripple ±2 it lies 0.3 * 4 = 1.2
    // higher than in the middle.
    const foam = oval(x + 6.5 * ripple, y + width / 2 - 0.3 * ripple ** 2 + bob, 2.6, 0.8);
    pen.fill(foam, { colour: "#ffffff", alpha: 0.6 });
  }
}

/** They lie in the hands; where those aren't known they rise and sink beside the character. */
function drawWorkoutDumbbells(pen: ScenePen, { scene, timing, mode, figure }: SceneMoment): void {
  // With reduced motion the phase stays at half a turn: the rise is then 4.75 * 2 = 9.5, its
  // highest, and the tilt doesn't wobble.
  const phase = timing.reducedMotion ? Math.PI : (TAU * activityElapsedMs(timing)) / 2600;
  const rise = 4.75 * (1 - Math.cos(phase));
  const [left, right, y] = mode === "photo" ? [52, 76, 55.5] : [56, 70, 58.5];
  const hands: Knot[] = figure.hands?.map((hand) => inScene(scene, hand.x, hand.y)) ?? [
    [left, y - rise],
    [right, y - rise],
  ];
  for (const [index, hand] of hands.entries()) {
    // The order of the hands matters: the first one's dumbbell tilts by -0.18 radians, and that of
    // a later one by 0.18.
    drawProp(pen, "dumbbell", hand, mode === "photo" ? 9 : 10.5, (index === 0 ? -0.18 : 0.18) + 0.02 * Math.sin(phase));
  }
}

type PropDrawing = (pen: ScenePen, moment: SceneMoment) => void;

/** These belong to the place, and come in with the hold picture. */
const FIXTURES: Partial<Record<SustainedActivityState, PropDrawing>> = {
  flyAirplane: (pen) => drawProp(pen, "belt", [62.5, 65], 26),
  driveCar: (pen, { timing }) => {
    const steering = timing.reducedMotion ? 0 : 0.22 * Math.sin((TAU * activityElapsedMs(timing)) / 3600);
    // Only what lies above 44 shows. Of a wheel 12 wide around 45.5 that is the top, from 39.5
    // down to 44.
    pen.through(roundedBox(0, 0, 100, 44, 0), () => drawProp(pen, "wheel", [38.5, 45.5], 12, steering));
  },
  takeShower: drawShowerSteam,
};

/** These belong to the character, and come in with it. */
const GEAR: Partial<Record<SustainedActivityState, PropDrawing>> = {
  swim: (pen, moment) => {
    if (moment.mode === "default") drawSwimwear(pen, moment);
  },
  workout: drawWorkoutDumbbells,
};

export function drawSceneProps(context: Context2D, moment: SceneMoment): void {
  const { scene, activity, timing, mode } = moment;
  const { alpha } = getSustainedActivityCharacterFrame(activity, timing, mode);
  ScenePen.over(context, scene, (pen) => {
    // Fixtures are drawn first, so that gear covers them, and each group fades by its own
    // progress. A state that is missing from a table draws nothing from it.
    pen.faded(holdRevealProgress(activity, timing), () => FIXTURES[activity.state]?.(pen, moment));
    pen.faded(alpha, () => GEAR[activity.state]?.(pen, moment));
  });
}
