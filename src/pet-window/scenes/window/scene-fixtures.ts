// What belongs to a place and isn't in its pictures. Places are hundredths of the scene.

import { type Knot, rubIn } from "../../../felt/window/needlework";
import type { SustainedActivityState } from "../../../rig/clips/activity-states";
import { lerp, smoothstep } from "../../../shell/numbers";
import { roundedBox } from "../../pictures/window/felt-shapes";
import { drawProp } from "./hand-props";
import type { ScenePen } from "./scene-pen";

const FOG_BANKS = [
  [25, 46, 13],
  [75, 42, 13],
  [36, 79, 19],
  [65, 80, 19],
  [50, 88, 22],
] as const;

/** The glass steams up from below. */
function drawShowerSteam(pen: ScenePen, elapsedMs: number): void {
  const pulse = (Math.sin(elapsedMs / 620) + 1) / 2;
  pen.through(roundedBox(19, 12, 62, 79, 1), () => {
    rubIn(pen.context, [50, 76], [19, 16], "#fbe2d6", 0.5);
    for (const [x, y, radius] of FOG_BANKS) pen.glow([x, y], radius, { color: "#ffffff", alpha: 0.6 + 0.15 * pulse });
  });
  for (let wisp = 0; wisp < 4; wisp++) {
    pen.steam([29 + 14 * wisp, 84], 22 + 2 * wisp, elapsedMs / 660 + 1.35 * wisp, 0.5 + 0.15 * pulse);
  }
}

/** The fixtures fade in with the hold picture, and are drawn over the character. */
export const FIXTURES: Partial<Record<SustainedActivityState, (pen: ScenePen, elapsedMs: number) => void>> = {
  flyAirplane: (pen) => drawProp(pen, "belt", [62.5, 65], 26),
  takeShower: drawShowerSteam,
};

/**
 * Where footprints cross a room that is empty at first: from its edge to where the character will be, or goes out of
 * sight.
 */
const WAYS_IN: Partial<Record<SustainedActivityState, readonly [from: Knot, to: Knot]>> = {
  flyAirplane: [
    [14, 95],
    [58, 89],
  ],
  rideTrain: [
    [92, 96],
    [46, 93],
  ],
  driveCar: [
    [62, 97],
    [16, 90],
  ],
  phoneCall: [
    [78, 96],
    [24, 93],
  ],
  seeDoctor: [
    [92, 96],
    [58, 90],
  ],
  eatMeal: [
    [6, 96],
    [46, 95],
  ],
  deskWork: [
    [18, 96],
    [72, 95],
  ],
  readBook: [
    [96, 95],
    [60, 92],
  ],
  watchTV: [
    [5, 96],
    [25, 76],
  ],
};

const FOOTPRINTS = 7;

/** Footprints patter in one after the other as `arrival` goes from 0 to 1: somebody is coming. */
export function drawWayIn(pen: ScenePen, state: SustainedActivityState, arrival: number): void {
  const way = WAYS_IN[state];
  if (!way) return;
  const [[fromX, fromY], [toX, toY]] = way;
  const heading = Math.atan2(toY - fromY, toX - fromX);
  for (let print = 0; print < FOOTPRINTS; print++) {
    const [along, aside] = [print / (FOOTPRINTS - 1), print % 2 === 0 ? 1.5 : -1.5];
    const place: Knot = [
      lerp(fromX, toX, along) - aside * Math.sin(heading),
      lerp(fromY, toY, along) + aside * Math.cos(heading),
    ];
    const size = smoothstep(print, print + 1, arrival * FOOTPRINTS);
    if (size > 0) drawProp(pen, "footprint", place, 6.5 * size, heading);
  }
}
