// An animal seen from the side with its head to the left, as its outline and its joints show it. Lengths are in pixels
// of the silhouette.
import { distance, type Point } from "../../shell/geometry";
import { clamp01 } from "../../shell/numbers";
import { pointBetween, projectOnSegment } from "../plane";
import { type Field, type Silhouette, UNREACHED } from "./silhouette";

export const LEG_NAMES = ["backFar", "frontFar", "backNear", "frontNear"] as const;

export type LegName = (typeof LEG_NAMES)[number];

export interface Ball extends Point {
  radius: number;
}

export interface Leg {
  name: LegName;
  end: "front" | "back";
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
  tailRoot: Point;
  /** Two to four: a far leg only where it shows apart from the near one. */
  legs: Leg[];
  /** How far each pixel lies outside the trunk, rounded off as if it had no limbs; negative inside. */
  beyondTrunk: Field;
  /** For each pixel, the index of the leg that it belongs to, or `BODY`, or `HANGING_TAIL`. */
  partOf: Int8Array;
}

const BODY = -1;
export const HANGING_TAIL = -2;

/** Limbs are what is thinner than this share of the trunk. */
const TRUNK_ROUNDING = 0.9;
/** The share of the trunk that a slim waist is taken to have. */
const WAIST = 0.72;

/** The places along a line at which it is tested against the shape. */
const PROBES = [0.1, 0.2, 0.3, 0.4, 0.5, 0.6, 0.7, 0.8, 0.9];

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
  const radius = Math.min(front.radius, back.radius);
  const toCore = shape.distancesTo((pixel) => shape.depth[pixel]! >= TRUNK_ROUNDING * radius);
  return toCore.map((gap, pixel) => {
    const toSpine = projectOnSegment(shape.pointOf(pixel), front, back).distance;
    return Math.min(gap - TRUNK_ROUNDING * radius, toSpine - WAIST * radius);
  });
}

/** The legs that the skeleton calls far and near, or the other way round: the nearer ones stand lower in a photo. */
function depthsOf(joint: (boneId: string) => Point): [far: string, near: string] {
  const heightOf = (depth: string) => joint(`frontPaw${depth}`).y + joint(`backPaw${depth}`).y;
  return heightOf("Far") > heightOf("Near") ? ["Near", "Far"] : ["Far", "Near"];
}

/**
 * The legs at one end that the picture shows apart. One that is hidden, or merges with the other, is left out: cutting
 * it out would split the one that can be seen.
 */
function findLegs(shape: Silhouette, joint: (boneId: string) => Point, end: Leg["end"]): Leg[] {
  const jointsOf = (depth: string) => ({
    root: joint(`${end}Leg${depth}`),
    knee: joint(`${end}Knee${depth}`),
    paw: joint(`${end}Paw${depth}`),
  });
  const [farDepth, nearDepth] = depthsOf(joint);
  const [far, near] = [jointsOf(farDepth), jointsOf(nearDepth)];
  const isOnShape = (point: Point, leeway: number) =>
    shape.gapBetween(shape.pixelAt(point), shape.inside(shape.pixelAt(point))) <= leeway;
  const shinOf = ({ knee, paw }: typeof near) => PROBES.map((along) => pointBetween(knee, paw, along));
  const isSeen = (leg: typeof near) => shinOf(leg).filter((point) => isOnShape(point, 2)).length > PROBES.length / 2;
  const areMerged = shinOf(near).every((point, index) =>
    PROBES.every((across) => isOnShape(pointBetween(point, shinOf(far)[index]!, across), 0)),
  );
  const shown = isSeen(far) && isSeen(near) && !areMerged ? [far, near] : [isSeen(far) && !isSeen(near) ? far : near];
  return shown.map(({ root, knee, paw }, index) => {
    const { radius } = ballNear(shape, pointBetween(knee, paw, 0.5), { x: 3, y: 0 });
    const name = `${end}${index === shown.length - 1 ? "Near" : "Far"}` as const;
    return { name, end, root, knee, paw, radius, topRadius: radius, floor: paw.y, ways: shape.waysTo(root, knee, paw) };
  });
}

/** How far from its bone a leg may reach at the height `y`. */
function thicknessAt(shape: Silhouette, { root, knee, paw }: Leg, y: number): number {
  const [from, to] = y < knee.y ? [root, knee] : [knee, paw];
  const onBone = pointBetween(from, to, clamp01((y - from.y) / Math.max(1, to.y - from.y)));
  return 1.2 * shape.depth[shape.pixelAt(onBone)]! + (y < knee.y ? 1.5 : 3.5);
}

/** What lies under the trunk belongs to the leg that is nearest within the shape, unless head or tail is nearer. */
function assignParts(anatomy: Omit<Anatomy, "partOf">): Int8Array {
  const { shape, back, head, tailRoot, legs, beyondTrunk } = anatomy;
  const [toHead, toTail] = [shape.waysTo(head), shape.waysTo(tailRoot)];
  const partOf = new Int8Array(beyondTrunk.length).fill(BODY);
  const shins = legs.flatMap(({ knee, paw }) => [knee, paw]).map((point) => shape.inside(shape.pixelAt(point)));
  const upFromShins = shape.waysFrom(shins, (pixel) => beyondTrunk[pixel]! > 1.5);
  const isOffBone = new Uint8Array(partOf.length);
  const tailStarts: number[] = [];
  for (let pixel = 0; pixel < partOf.length; pixel++) {
    const beyond = beyondTrunk[pixel]!;
    if (shape.depth[pixel] === 0 || beyond < -1) continue;
    if (toHead[pixel] === UNREACHED) {
      // A toe that the cut-out has severed goes with the paw beside it.
      const gaps = legs.map(({ paw }) => distance(paw, shape.pointOf(pixel)));
      if (Math.min(...gaps) < back.radius) partOf[pixel] = gaps.indexOf(Math.min(...gaps));
      continue;
    }
    const leg = legs.reduce((nearest, other) => (other.ways[pixel]! <= nearest.ways[pixel]! ? other : nearest));
    const way = leg.ways[pixel]!;
    const { x, y } = shape.pointOf(pixel);
    const trunk = anatomy[leg.end];
    if (y < Math.max(trunk.y, leg.root.y)) continue;
    const thickness = thicknessAt(shape, leg, y);
    isOffBone[pixel] = Number(beyond > 2 && x > back.x && way > thickness);
    if (isOffBone[pixel] && toTail[pixel]! < way) tailStarts.push(pixel);
    // A limb that has no bones in it stays on the body, stiff but whole.
    if (beyond > 1.5 && upFromShins[pixel] === UNREACHED) continue;
    // Close to the trunk, only what lies near the bone is leg: the rest is a fringe of the belly.
    const widest = Math.min(thickness + 2 * Math.max(0, beyond), 0.7 * trunk.radius + 1.5 * beyond);
    if (way < Math.min(widest, toHead[pixel]!, toTail[pixel]!)) partOf[pixel] = legs.indexOf(leg);
  }
  // A tail that hangs down may touch a hind leg, and is tail to its tip all the same.
  const alongTail = shape.waysFrom(tailStarts, (pixel) => isOffBone[pixel] === 1);
  return partOf.map((part, pixel) => (alongTail[pixel]! < UNREACHED ? HANGING_TAIL : part));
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
  const skull = Math.max(0.3 * distance(eye, nose), 0.08 * length);
  const head = ballNear(shape, pointBetween(eye, joint("neck"), 0.12), { x: skull, y: skull });
  const beyondTrunk = measureBeyondTrunk(shape, front, back);

  const legs = [...findLegs(shape, joint, "back"), ...findLegs(shape, joint, "front")];
  const parts = { shape, front, back, head, eye, tailRoot, legs, beyondTrunk };
  const partOf = assignParts(parts);
  for (let pixel = 0; pixel < partOf.length; pixel++) {
    if (partOf[pixel]! < 0) continue;
    const leg = legs[partOf[pixel]!]!;
    leg.floor = Math.max(leg.floor, shape.pointOf(pixel).y);
    if (beyondTrunk[pixel]! > 1.5 && beyondTrunk[pixel]! < 3) leg.topRadius = Math.max(leg.topRadius, leg.ways[pixel]!);
  }
  return { ...parts, partOf };
}

/** The floor under the front or the hind legs. */
export const floorUnder = ({ legs }: Anatomy, end: Leg["end"]) =>
  Math.max(...legs.filter((leg) => leg.end === end).map(({ floor }) => floor));
