// A disc that turns about its center covers the same ground. So both sides of a cut keep the disc that is as wide as
// the limb at the joint, and no angle opens a gap. The side on top fades out over the disc, which hides the cut itself.
import type { Point } from "../../../shell/geometry";
import { clamp01, lerp, smoothstep } from "../../../shell/numbers";
import { directionBetween, offsetAlong, perpendicular, pointMoved } from "../../plane";
import { alphaAt, type Patch } from "../pixels/patch";
import { FIRST_PART, type Ownership } from "./ownership";
import { limbRoot, type PlacedPart } from "./placed-part";

export interface BallJoint {
  /** The part that turns in it. */
  part: PlacedPart;
  /** The direction along the limb, outwards, of length 1. */
  direction: Point;
  /** Pixels from the joint to the limb's two edges; they differ when the joint isn't in its middle. */
  halfWidths: [anticlockwise: number, clockwise: number];
  /** Whether the part is drawn over what it hangs from. */
  isPartOnTop: boolean;
}

/** A limb's own pixels may begin well after its joint, so its disc is drawn out to there. */
const stemLength = ({ parent, rootRadius, hiddenLength }: PlacedPart) =>
  parent ? 0 : Math.max(0.7 * rootRadius, hiddenLength);

export function measureBallJoint(part: PlacedPart, parts: readonly PlacedPart[], ownership: Ownership, picture: Patch) {
  const { parent, joint, rootRadius } = part;
  const direction = parent
    ? directionBetween({ x: 0, y: 0 }, pointMoved(parent.direction, part.direction, 1), 1e-6)
    : part.direction;
  // At the body the limb has no edges of its own yet: it is measured twice, where it comes free and further out.
  const stations = parent ? [0] : [0.35, 1].map((share) => part.hiddenLength + share * rootRadius);
  const isLimb = (point: Point) => {
    const [x, y] = [Math.round(point.x), Math.round(point.y)];
    const owner = parts[ownership.owners[y * ownership.width + x]! - FIRST_PART];
    return alphaAt(picture, x, y) >= 128 && owner !== undefined && limbRoot(owner) === limbRoot(part);
  };
  const stepsToEdge = (along: number, sense: number) => {
    const center = pointMoved(joint, direction, along);
    let steps = 1;
    while (steps < 2 * rootRadius && isLimb(pointMoved(center, perpendicular(direction), sense * steps))) steps++;
    return steps;
  };
  const halfWidth = (sense: number) =>
    Math.max(0.3 * rootRadius, ...stations.map((along) => stepsToEdge(along, sense)));
  const isPartOnTop = part.definition.zIndex >= (parent?.definition.zIndex ?? 0);
  return { part, direction, halfWidths: [halfWidth(-1), halfWidth(1)], isPartOnTop } satisfies BallJoint;
}

/** The share (0..1) of the other side's pixel at (x, y) that one side of the joint keeps. */
export function ballShare(ball: BallJoint, side: "part" | "holder", x: number, y: number): number {
  const { part, direction, halfWidths } = ball;
  const farthest = Math.max(halfWidths[0], halfWidths[1]) + stemLength(part);
  if (Math.abs(x - part.joint.x) > farthest || Math.abs(y - part.joint.y) > farthest) return 0;

  const along = offsetAlong({ x, y }, part.joint, direction);
  const across = offsetAlong({ x, y }, part.joint, perpendicular(direction));
  const stem = side === "part" ? stemLength(part) : 0;
  const gap = Math.hypot(along < 0 ? along : Math.max(0, along - stem), across);
  const radius = lerp(halfWidths[0], halfWidths[1], gap > 0 ? (across / gap + 1) / 2 : 0.5);
  const inside = clamp01(radius - gap + 0.5);
  if (ball.isPartOnTop !== (side === "part")) return inside;
  const beyondCut = side === "part" ? -along : along;
  return inside * (1 - smoothstep(0, 0.8 * radius, beyondCut));
}
