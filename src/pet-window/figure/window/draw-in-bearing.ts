import type { Point } from "../../../shell/geometry";
import type { Context2D } from "../../../shell/window/surface";
import { STAGE_CENTER_X } from "../../canvas/stage";
import { type Bearing, bearingMatrix } from "../transition";
import type { DrawnFigure } from "./figure-frame";

function scaledAboutCenter(figure: DrawnFigure, scaleX: number): DrawnFigure {
  const across = (x: number) => STAGE_CENTER_X + scaleX * (x - STAGE_CENTER_X);
  const moved = (point?: Point) => point && { x: across(point.x), y: point.y };
  const face = figure.expressionAnchor;
  const [a, b, c, d] = face?.basis ?? [1, 0, 0, 1];
  return {
    ...figure,
    expressionAnchor: face && { ...face, centerX: across(face.centerX), basis: [a * scaleX, b, c * scaleX, d] },
    headAnchor: moved(figure.headAnchor),
    bodyAnchor: moved(figure.bodyAnchor),
    crown: moved(figure.crown),
    scaleX,
  };
}

/**
 * Calls `draw`, which draws an upright figure, in a context that gives it the bearing. Returns where the figure is
 * then.
 */
export function drawInBearing(
  context: Context2D,
  bearing: Bearing,
  isMirrored: boolean,
  draw: () => DrawnFigure,
): DrawnFigure {
  const { height, lean, width } = bearing;
  const scaleX = isMirrored ? -width : width;
  if (height === 1 && lean === 0 && scaleX === 1) return draw();
  context.save();
  context.transform(...bearingMatrix(bearing, isMirrored));
  const figure = draw();
  context.restore();
  return scaleX === 1 ? figure : scaledAboutCenter(figure, scaleX);
}
