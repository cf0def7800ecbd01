import { distance, type Point } from "../../shell/geometry";
import { clamp, lerp } from "../../shell/numbers";
import { midpoint, pointBetween } from "../plane";
import { type AffineMatrix, multiplyAffine, rotationTranslationAffine } from "../skeleton/affine";
import { type Anatomy, floorUnder } from "./anatomy";
import { carried, turned } from "./pose-legs";
import type { Posture } from "./posture";
import type { BodyVertex } from "./skin";

/** Radians by which the trunk may tip: nose down, and nose up. */
const STEEPEST = [-0.5, 0.85] as const;
/** Radians by which a neck may bend down before its skin folds. */
const LOWEST_NECK = -0.75;
/** The share of its radius that is left under a trunk that rests on the floor. */
const SETTLED = 0.94;
/** How much of the trunk's pitch the neck and the tail take back, to stay as they were carried. */
const LEVELING = 0.8;

export interface PosedBody {
  trunk: AffineMatrix;
  place(vertex: BodyVertex): Point;
}

/** Radians by which `point` must be turned about `pivot`, which lies to its right, to come to the height `y`. */
function turnToHeight(pivot: Point, point: Point, y: number): number {
  const elevation = (height: number) => Math.asin(clamp((pivot.y - height) / distance(pivot, point), -1, 1));
  return elevation(y) - elevation(point.y);
}

function poseTrunk(anatomy: Anatomy, posture: Posture): { trunk: AffineMatrix; pitch: number } {
  const { front, back } = anatomy;
  const heightOf = (end: "front" | "back") => {
    const { y, radius } = anatomy[end];
    return lerp(y, Math.max(y, floorUnder(anatomy, end) - SETTLED * radius), posture[end]);
  };
  const [frontY, backY] = [heightOf("front"), heightOf("back")];
  const pitch = clamp(turnToHeight(back, front, back.y + frontY - backY), ...STEEPEST);
  const middle = midpoint(front, back);
  // Where the trunk can't tip as far as it should, the end that goes down has its way.
  const drop = Math.max(frontY - turned(front, middle, pitch).y, backY - turned(back, middle, pitch).y);
  const moved = rotationTranslationAffine(middle.x - posture.lean * distance(front, back), middle.y + drop, pitch);
  return { pitch, trunk: multiplyAffine(moved, [1, 0, 0, 1, -middle.x, -middle.y]) };
}

export function poseBody(anatomy: Anatomy, posture: Posture): PosedBody {
  const { front, back, head, tailRoot } = anatomy;
  const { trunk, pitch } = poseTrunk(anatomy, posture);
  const neckBase = pointBetween(front, head, 0.05);
  const nape = pointBetween(front, head, 0.8);
  const toFloor = turnToHeight(
    carried(trunk, neckBase),
    carried(trunk, head),
    floorUnder(anatomy, "front") - 1.45 * head.radius,
  );
  const held = posture.neck - LEVELING * pitch;
  const neck = Math.max(toFloor, lerp(held, Math.max(LOWEST_NECK, toFloor), posture.chin));
  // However far the neck goes down to the floor, the head stays nearly level on it.
  const nod = posture.head - 0.7 * (neck - held);
  const tail = -posture.tail - LEVELING * Math.max(0, pitch);
  const belly = Math.max(front.y + front.radius, back.y + back.radius);

  return {
    trunk,
    place(vertex) {
      let point: Point = vertex;
      if (vertex.ears > 0) point = turned(point, head, posture.ears * vertex.ears);
      if (vertex.head > 0) point = turned(point, nape, nod * vertex.head);
      if (vertex.neck > 0) point = turned(point, neckBase, neck * vertex.neck);
      if (vertex.tail > 0) point = turned(point, tailRoot, tail * vertex.tail);
      const swell = 0.014 * posture.breath * Math.max(0, belly - vertex.y) * (1 - 0.7 * vertex.neck);
      return carried(trunk, { x: point.x, y: point.y - swell });
    },
  };
}
