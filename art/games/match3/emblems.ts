// The signs of the statuses, shared by their icons and their effects.
import type { StatusIcon } from "../../../src/games/match3/presentation/sheets";
import { chain, rotation, scaling, transform, translation } from "../../felt/matrix";
import { cord, outline, symmetric } from "../../felt/outlines";
import type { Polygon } from "../../felt/points";
import { ellipse, roundedRect, starShape } from "../../felt/shapes";
import { GEM_SHAPES } from "./gem-shapes";

/** Layers of felt from the bottom up, around the origin and reaching about 120 units from it. */
export type Emblem = readonly (readonly [polygons: readonly Polygon[], color: string, thickness: number])[];

const CREAM = "#fffaf0";

/**
 * Scales and turns the polygon around the origin before moving it, so x and y are final positions
 * that neither scale nor angle affects.
 */
const placed = (polygon: Polygon, x: number, y: number, scale = 1, angle = 0) =>
  transform(chain(translation(x, y), rotation(angle), scaling(scale)), polygon);

/**
 * Only the right half is written out. It starts and ends on x = 0, where the mirrored half joins
 * it.
 */
export const SHIELD = symmetric("0,-114! 50,-92 98,-86! 94,10 56,78 0,118!");
export const SPARK = starShape(0, 0, 120, 4, 0.4);
/**
 * Three cords, a stem and two twigs, repeated at six angles: 18 polygons that overlap in the
 * middle and are used as one layer.
 */
export const SNOWFLAKE = [0, 60, 120, 180, 240, 300].flatMap((angle) =>
  [cord("0,0 0,-102", 15), cord("0,-54 -32,-82", 12), cord("0,-54 32,-82", 12)].map((arm) =>
    placed(arm, 0, 0, 1, angle),
  ),
);
/**
 * Both bars are centered on (0, -12), a little above the origin, where the heart beneath them is
 * wider.
 */
const PLUS = [roundedRect(-48, -28, 96, 32, 14), roundedRect(-16, -60, 32, 96, 14)];
const BOLT = outline("36,-120! -76,18! -10,20! -36,120! 78,-26! 12,-26!");

/**
 * Within an emblem, the order of the layers is the order of painting. The barrier shows why: the
 * same shield at 0.78 lies on the full one, so that 98 units of half width become about 76 and a
 * golden rim of some 22 stays visible. Turning the order round would hide the smaller shield. The
 * record type makes the compiler ask for an emblem for each status icon.
 */
export const EMBLEMS: Record<StatusIcon, Emblem> = {
  regeneration: [
    [[GEM_SHAPES.coral], "#ff7a8c", 50],
    [PLUS, CREAM, 14],
  ],
  freeze: [
    [SNOWFLAKE, "#6fcdf0", 15],
    [[starShape(0, 0, 44, 6, 0.66)], CREAM, 18],
  ],
  wound: [
    [[outline("-10,104! -84,34 -116,-30 -98,-84 -52,-102 -10,-70! -30,-28! 2,4! -24,46!")], "#d03c48", 40],
    [[outline("12,104! -2,46! 24,2! -8,-30! 12,-70! 54,-102 98,-84 116,-30 86,34")], "#d03c48", 40],
    [[placed(roundedRect(-84, -24, 168, 48, 24), 0, -10, 1, -24)], "#ffd98a", 12],
    [[placed(roundedRect(-24, -17, 48, 34, 8), 0, -10, 1, -24)], CREAM, 8],
  ],
  cleanse: [
    [[placed(GEM_SHAPES.leaf, -6, 8, 0.95)], "#5dbb68", 44],
    [[cord("-78,80 -10,14 48,-48", 7)], "#e6f6c8", 7],
    [[placed(SPARK, -64, -62, 0.46), placed(SPARK, 74, 70, 0.36)], "#ffe27a", 14],
  ],
  poison: [
    [[ellipse(0, 38, 82, 78), roundedRect(-30, -84, 60, 80, 10)], "#9a5bd0", 50],
    [[roundedRect(-42, -116, 84, 42, 14)], "#d9a470", 14],
    [[ellipse(-22, 48, 26), ellipse(30, 20, 17), ellipse(28, 70, 12)], "#bdf06e", 14],
  ],
  barrier: [
    [[SHIELD], "#f2b84f", 22],
    [[placed(SHIELD, 0, 0, 0.78)], "#58b4c4", 40],
    [[starShape(0, -4, 48)], CREAM, 18],
  ],
  attack: [
    [[starShape(0, 0, 122, 8, 0.62)], "#f0603c", 44],
    [[starShape(0, 0, 68, 8, 0.66, 0.4)], "#ffe27a", 26],
  ],
  energy: [[[BOLT], "#ffc233", 26]],
};
