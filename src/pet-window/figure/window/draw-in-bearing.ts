/*
 * Draws an upright figure through the matrix of its bearing and then moves the points it reports
 * through that same matrix, so that what is drawn over it later lands on the visible figure.
 * Drawing has to come first, since the points are known only from its result.
 */
import { type AffineMatrix, applyAffine, multiplyAffine } from "../../../rig/skeleton/affine";
import type { Point } from "../../../shell/geometry";
import type { Context2D } from "../../../shell/window/surface";
import { type Bearing, bearingMatrix } from "../transition";
import type { DrawnFigure } from "./figure-frame";

function placedUnder(matrix: Readonly<AffineMatrix>, figure: DrawnFigure): DrawnFigure {
  const moved = (point?: Point) => {
    if (!point) return;
    const [x, y] = applyAffine(matrix, point.x, point.y);
    return { x, y };
  };
  const { expressionAnchor: face, headAnchor, bodyAnchor, crown, blow } = figure;
  // Without a face, an identity basis at the origin keeps the product defined; the result is then
  // dropped, as the anchor stays null.
  const [a, b, c, d, centerX, centerY] = multiplyAffine(matrix, [
    ...(face?.basis ?? [1, 0, 0, 1]),
    face?.centerX ?? 0,
    face?.centerY ?? 0,
  ]);
  return {
    ...figure,
    expressionAnchor: face && { ...face, centerX, centerY, basis: [a, b, c, d] },
    headAnchor: moved(headAnchor),
    bodyAnchor: moved(bodyAnchor),
    crown: moved(crown),
    blow: moved(blow),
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
  // A mirrored figure of width 1 gets -1 here, fails the test below and so still goes through the
  // matrix.
  const scaleX = isMirrored ? -width : width;
  if (height === 1 && lean === 0 && scaleX === 1) return draw();
  const matrix = bearingMatrix(bearing, isMirrored);
  context.save();
  context.transform(...matrix);
  const figure = draw();
  context.restore();
  return { ...placedUnder(matrix, figure), scaleX };
}
