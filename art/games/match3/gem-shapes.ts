// The six pieces differ in outline and lightness as much as in hue, for color-blind players.
import type { Match3Color } from "../../../src/games/match3/board/match3-board";
import { outline } from "../../felt/outlines";
import type { Polygon } from "../../felt/points";
import { ellipse, flower, starShape } from "../../felt/shapes";

/** Around the origin, reaching about 120 units from it. */
export const GEM_SHAPES: Record<Match3Color, Polygon> = {
  coral: outline("0,104! -78,34 -112,-30 -92,-84 -46,-102 0,-70! 46,-102 92,-84 112,-30 78,34"),
  aqua: outline("0,-118! 44,-54 88,8 86,62 46,102 0,112 -46,102 -86,62 -88,8 -44,-54"),
  sun: starShape(0, 0, 120, 8, 0.74),
  leaf: outline("102,-102! 96,-4 48,74 -28,94 -102,102! -96,4 -48,-74 28,-94"),
  berry: flower(0, 12, 3, 62, 56),
  pearl: ellipse(0, 0, 102),
};
