import { clamp01, radians } from "../../../src/shell/numbers";
import { chain, type Matrix, scaling, translation } from "../../felt/matrix";
import type { Polygon } from "../../felt/points";
import type { Stage } from "../../felt/stage";
import { type Build, FACE_BOX } from "./build";
import { SKIN } from "./doll";
import type { View } from "./view";

/** The features lie flatter than the head is round: on a true ball the far eye would be gone at 45 degrees. */
const FEATURE_DEPTH = 50;

const swell = (y: number, center: number, reach: number) => Math.exp(-(((y - center) / reach) ** 2));

/** As the head turns, the far cheek swells and the near edge ends under the lock that frames the cheek. */
function turnedOutline(front: Polygon, view: View): Polygon {
  const turn = Math.max(0, Math.sin(2 * radians(view.yaw)));
  const [cheekLock] = view.project([-88, 0, 12]);
  return front.map(([x, y]) => {
    if (x < 0) return [Math.max(x, cheekLock + turn * 24 * clamp01((y - 48) / 46) ** 2), y];
    const cheek = x < 20 ? 0 : turn * (4 * swell(y, 58, 18) - 5 * swell(y, 22, 17));
    return [x * (1 - 0.07 * view.sin) + cheek, y];
  });
}

/** The blank face, for heads turned between 0 and about 55 degrees. */
export function drawSkin(stage: Stage, build: Build, view: View): void {
  stage.piece(turnedOutline(build.face, view), {
    material: "skin",
    color: SKIN,
    puff: 60,
    height: 0.55,
    shadow: { alpha: 0.5, blur: 7, dx: 0, dy: 5 },
  });
}

/** From a face box centered on the origin to head units: the features slide and narrow as the head turns. */
export function faceBoxFrame(view: View): Matrix {
  const [x, y] = view.project([0, FACE_BOX.centerY, FEATURE_DEPTH]);
  return chain(translation(x, y), scaling(Math.max(0.1, view.cos), 1));
}
