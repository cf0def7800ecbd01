// The exact test of each hitbox shape against a circle.
import { distance, type Point } from "../../shell/geometry";
import { clamp } from "../../shell/numbers";
import { edgesOf, isInsidePolygon, pointBetween, pointMoved, projectOnSegment } from "../plane";
import { wrapAngle } from "../skeleton/affine";
import { type ArcHitbox, type CapsuleHitbox, EPSILON, type PolygonHitbox, type WorldHitbox } from "./hitbox";

/**
 * Null stands for no contact, so a result with a penetration of 0 is still a hit.
 */
export interface Overlap {
  point: Point;
  /** The direction from the hitbox towards the circle's center, of length 1. */
  normal: Point;
  /** Pixels; 0 when the two only touch. */
  penetration: number;
}

const RIGHT: Point = { x: 1, y: 0 };
const UP: Point = { x: 0, y: -1 };

/** Null when the two points are one. */
function unitVector(from: Point, to: Point): Point | null {
  const length = distance(from, to);
  // Points closer than EPSILON have no usable direction; dividing by their distance would give NaN
  // or a wildly unstable normal.
  return length > EPSILON ? { x: (to.x - from.x) / length, y: (to.y - from.y) / length } : null;
}

const nearestOnSegment = (point: Point, start: Point, end: Point) =>
  pointBetween(start, end, projectOnSegment(point, start, end).t);

function capsuleOverlap(capsule: CapsuleHitbox, center: Point, radius: number): Overlap | null {
  const nearest = nearestOnSegment(center, capsule.from, capsule.to);
  // With a capsule radius of 10 and a circle radius of 5, a center 12 away from the axis gives 3,
  // one 15 away gives 0 and still counts, and one 16 away is a miss.
  const penetration = capsule.radius + radius - distance(nearest, center);
  if (penetration < 0) return null;
  // A center right on the axis has no direction away from it, so the capsule's own direction
  // stands in, and RIGHT when the capsule is a mere point.
  const normal = unitVector(nearest, center) ?? unitVector(capsule.from, capsule.to) ?? RIGHT;
  return { point: pointMoved(nearest, normal, capsule.radius), normal, penetration };
}

function arcOverlap(arc: ArcHitbox, center: Point, radius: number): Overlap | null {
  const range = distance(arc.center, center);
  const bearing = range > EPSILON ? Math.atan2(center.y - arc.center.y, center.x - arc.center.x) : arc.aimAngle;
  // The difference is wrapped before it is clamped. An aim of 3.1 and a bearing of -3.1 differ by
  // -6.2 as plain numbers but lie only about 0.08 apart, and unwrapped they would be clamped to
  // the wrong end of the sector.
  const angle = arc.aimAngle + clamp(wrapAngle(bearing - arc.aimAngle), -arc.halfAngle, arc.halfAngle);
  const outwards = { x: Math.cos(angle), y: Math.sin(angle) };
  const nearest = pointMoved(arc.center, outwards, clamp(range, arc.innerRadius, arc.outerRadius));
  // A center inside the sector is its own nearest point, but for rounding.
  const point = distance(nearest, center) > EPSILON ? nearest : { ...center };
  const penetration = radius - distance(point, center);
  if (penetration < 0) return null;
  // When the point is the center itself, the normal runs outwards from the arc's center instead,
  // and RIGHT is left for a circle that sits on that center too.
  return { point, normal: unitVector(point, center) ?? unitVector(arc.center, center) ?? RIGHT, penetration };
}

function polygonOverlap({ vertices }: PolygonHitbox, center: Point, radius: number): Overlap | null {
  let nearest = center;
  let gap = Number.POSITIVE_INFINITY;
  for (const [start, end] of edgesOf(vertices)) {
    const candidate = nearestOnSegment(center, start, end);
    // A tie keeps the earlier edge, so the order of the vertices decides the normal of a center
    // that is equally far from two edges.
    if (distance(candidate, center) >= gap) continue;
    nearest = candidate;
    gap = distance(candidate, center);
  }
  const normal = unitVector(nearest, center) ?? UP;
  // A center inside counts with the whole radius as penetration, however deep it lies. This has to
  // come before the gap test, which would drop a small circle far from every edge.
  if (isInsidePolygon(center, vertices)) return { point: { ...center }, normal, penetration: radius };
  return gap > radius ? null : { point: nearest, normal, penetration: radius - gap };
}

export function overlapWithCircle(hitbox: WorldHitbox, center: Point, radius: number): Overlap | null {
  if (hitbox.kind === "capsule") return capsuleOverlap(hitbox, center, radius);
  return hitbox.kind === "arc" ? arcOverlap(hitbox, center, radius) : polygonOverlap(hitbox, center, radius);
}
