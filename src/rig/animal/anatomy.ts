// An animal seen from the side with its head to the left, as its outline and its joints show it. Lengths are in pixels
// of the silhouette.
import { distance, type Point } from "../../shell/geometry";
import { pointBetween, projectOnSegment } from "../plane";
import type { Field, Silhouette } from "./silhouette";

/** In the order in which they are drawn, with the body between the far and the near ones. */
export const LEG_NAMES = ["backFar", "frontFar", "backNear", "frontNear"] as const;

export type LegName = (typeof LEG_NAMES)[number];

export interface Ball extends Point {
  radius: number;
}

export interface Leg {
  name: LegName;
  end: "front" | "back";
  isNear: boolean;
  root: Point;
  knee: Point;
  paw: Point;
  /** Half its thickness below the knee, and where it leaves the trunk. */
  radius: number;
  topRadius: number;
  /** How far down the picture it stands: in perspective, each leg has a floor of its own. */
  floor: number;
  ways: Field;
}

export interface Anatomy {
  shape: Silhouette;
  /** The largest circles that fit into the chest and into the rump. */
  front: Ball;
  back: Ball;
  head: Ball;
  eye: Point;
  nose: Point;
  tailRoot: Point;
  legs: Leg[];
  /** How far each pixel lies outside the trunk, rounded off as if it had no limbs; negative inside. */
  beyondTrunk: Field;
  /** For each pixel, the index of the leg that it belongs to; -1 for the body. */
  legOf: Int8Array;
}

/** Limbs are what is thinner than this share of the trunk. */
const TRUNK_ROUNDING = 0.72;

/** The largest circle whose center lies in the shape within `reach` of a place; of equals the nearest. */
function ballNear(shape: Silhouette, place: Point, reach: Point): Ball {
  let best = { ...place, radius: 1, merit: Number.NEGATIVE_INFINITY };
  for (let y = place.y - reach.y; y <= place.y + reach.y; y++) {
    for (let x = place.x - reach.x; x <= place.x + reach.x; x++) {
      const radius = Math.max(1, shape.depth[shape.pixelAt({ x, y })]!);
      const merit = radius - 0.2 * Math.hypot(x - place.x, y - place.y);
      if (merit > best.merit) best = { x, y, radius, merit };
    }
  }
  return { x: best.x, y: best.y, radius: best.radius };
}

function measureBeyondTrunk(shape: Silhouette, front: Ball, back: Ball): Field {
  const rounding = TRUNK_ROUNDING * Math.min(front.radius, back.radius);
  const toCore = shape.distancesTo((pixel) => shape.depth[pixel]! >= rounding);
  // A slim waist is thinner than the rounding, and is trunk all the same.
  return toCore.map(
    (gap, pixel) => Math.min(gap, projectOnSegment(shape.pointOf(pixel), front, back).distance) - rounding,
  );
}

/** `joint` gives the place of a bone of the quadruped skeleton. */
export function readAnatomy(shape: Silhouette, joint: (boneId: string) => Point): Anatomy {
  const [chest, hips, eye, nose, tailRoot] = [
    joint("chest"),
    joint("spineBack"),
    joint("head"),
    joint("muzzle"),
    joint("tailRoot"),
  ];
  const length = distance(chest, hips);
  const reach = { x: 0.06 * length, y: 0.4 * length };
  const front = ballNear(shape, chest, reach);
  const back = ballNear(shape, hips, reach);
  const snout = 0.3 * distance(eye, nose);
  const head = ballNear(shape, pointBetween(nose, eye, 1.2), { x: snout, y: snout });
  const beyondTrunk = measureBeyondTrunk(shape, front, back);

  const legs = LEG_NAMES.map((name): Leg => {
    const end = name.startsWith("front") ? "front" : "back";
    const isNear = name.endsWith("Near");
    const part = (bone: string) => joint(`${end}${bone}${isNear ? "Near" : "Far"}`);
    const [root, knee, paw] = [part("Leg"), part("Knee"), part("Paw")];
    const { radius } = ballNear(shape, pointBetween(knee, paw, 0.5), { x: 3, y: 0 });
    return {
      name,
      end,
      isNear,
      root,
      knee,
      paw,
      radius,
      topRadius: radius,
      floor: paw.y,
      ways: shape.waysTo(root, knee, paw),
    };
  });

  const toTailOrHead = [shape.waysTo(tailRoot), shape.waysTo(head, nose)];
  const legOf = new Int8Array(beyondTrunk.length).fill(-1);
  for (let pixel = 0; pixel < legOf.length; pixel++) {
    const beyond = beyondTrunk[pixel]!;
    if (shape.depth[pixel] === 0 || beyond < -1) continue;
    const leg = legs.reduce((nearest, other) => (other.ways[pixel]! <= nearest.ways[pixel]! ? other : nearest));
    const way = leg.ways[pixel]!;
    const { y } = shape.pointOf(pixel);
    const trunk = leg.end === "front" ? front : back;
    // Close to the trunk, only what lies near the bone is leg: the rest is a fringe of the belly.
    const isOnLeg =
      y > trunk.y && way < 0.7 * trunk.radius + 1.5 * beyond && toTailOrHead.every((ways) => way < ways[pixel]!);
    if (!isOnLeg) continue;
    legOf[pixel] = legs.indexOf(leg);
    leg.floor = Math.max(leg.floor, y);
    if (beyond > 1.5 && beyond < 3) leg.topRadius = Math.max(leg.topRadius, way);
  }
  return { shape, front, back, head, eye, nose, tailRoot, legs, beyondTrunk, legOf };
}

/** The floor under the front or the hind legs. */
export const floorUnder = ({ legs }: Anatomy, end: Leg["end"]) =>
  Math.max(...legs.filter((leg) => leg.end === end).map(({ floor }) => floor));
