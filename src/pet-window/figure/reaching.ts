import { createBonePose, type SkeletalPose } from "../../rig/clips/clip";
import { directionBetween, perpendicular, pointBetween, pointMoved } from "../../rig/plane";
import { wrapAngle } from "../../rig/skeleton/affine";
import type { ImageLayout } from "../../rig/skeleton/image-layout";
import type { Skeleton } from "../../rig/skeleton/skeleton";
import { distance, type Point } from "../../shell/geometry";
import { clamp } from "../../shell/numbers";
import { type HandSide, WRIST_TO_PALM } from "./grips";
import { jointOf } from "./landmarks";

/** A cloth arm can stretch to this many times its length. */
const MOST_STRETCH = 1.45;
/** An elbow also bends towards the viewer, so only this share of its bend is seen. */
const SEEN_BEND = 0.75;

const angleOf = (from: Point, to: Point) => Math.atan2(to.y - from.y, to.x - from.x);

/**
 * The elbow bends down and outwards. Where neither side of the arm lies that way, it bends towards the viewer, and the
 * arm looks short.
 */
function elbowBetween(shoulder: Point, palm: Point, length: number, upperShare: number, outwards: number): Point {
  const across = perpendicular(directionBetween(shoulder, palm, 1e-3));
  const side = clamp(2.5 * (0.6 * outwards * across.x + 0.8 * across.y), -1, 1);
  const bend = Math.sqrt(Math.max(0, length ** 2 - distance(shoulder, palm) ** 2)) / 2;
  return pointMoved(pointBetween(shoulder, palm, upperShare), across, SEEN_BEND * side * bend);
}

/** The pose with one arm bent and stretched so that its palm is at `target`, or as near to it as it gets. */
export function reachFor(
  pose: SkeletalPose,
  skeleton: Skeleton,
  layout: ImageLayout,
  side: HandSide,
  target: Point,
): SkeletalPose {
  const ids = [`arm${side}`, `forearm${side}`, `hand${side}`];
  const straight = { ...pose, ...Object.fromEntries(ids.map((id) => [id, createBonePose()])) };
  const frames = skeleton.computeCurrentWorldTransforms(straight, layout);
  const [shoulder, restElbow, restWrist] = ids.map((id) => jointOf(frames.get(id)));
  if (!shoulder || !restElbow || !restWrist) return pose;

  const [upper, palmLength] = [distance(shoulder, restElbow), WRIST_TO_PALM * layout.height];
  const length = upper + distance(restElbow, restWrist) + palmLength;
  const reach = Math.min(distance(shoulder, target), MOST_STRETCH * length);
  const palm = pointMoved(shoulder, directionBetween(shoulder, target, 1e-3), reach);
  const elbow = elbowBetween(shoulder, palm, length, upper / length, side === "L" ? -1 : 1);
  const wrist = pointMoved(palm, directionBetween(elbow, palm, 1e-3), -palmLength);

  /** Moves a joint along its bone, in its own axes, until the bone is that long. */
  const lengthened = (id: string, from: Point, to: Point, wanted: number): [number, number] => {
    const [cos, sin] = frames.get(id)!;
    const { x, y } = pointMoved({ x: 0, y: 0 }, directionBetween(from, to, 1e-3), wanted - distance(from, to));
    return [cos * x + sin * y, cos * y - sin * x];
  };
  const upperTurn = wrapAngle(angleOf(shoulder, elbow) - angleOf(shoulder, restElbow));
  const lowerTurn = wrapAngle(angleOf(elbow, palm) - angleOf(restElbow, restWrist) - upperTurn);
  return {
    ...pose,
    [ids[0]!]: createBonePose(upperTurn),
    [ids[1]!]: createBonePose(lowerTurn, ...lengthened(ids[1]!, shoulder, restElbow, distance(shoulder, elbow))),
    [ids[2]!]: createBonePose(0, ...lengthened(ids[2]!, restElbow, restWrist, distance(elbow, wrist))),
  };
}

/** The steepest that a short arm can point without covering the face. */
const HIGHEST_ARM = (2 / 3) * Math.PI;

/**
 * Returns where the palms are with the arms raised to the sides. `raised` is 0 for an arm that hangs down, and 1 for
 * the highest that leaves the face free. `bend` is the share of its length that a raised arm loses at the elbow.
 */
export function raisedHands(
  skeleton: Skeleton,
  layout: ImageLayout,
  raised: Readonly<Record<HandSide, number>>,
  bend = 0,
): Partial<Record<HandSide, Point>> {
  const frames = skeleton.computeBindWorldTransforms(layout);
  const palmOf = (side: HandSide): [HandSide, Point][] => {
    const [shoulder, elbow, wrist] = ["arm", "forearm", "hand"].map((id) => jointOf(frames.get(`${id}${side}`)));
    if (!shoulder || !elbow || !wrist) return [];
    const arm = distance(shoulder, elbow) + distance(elbow, wrist) + WRIST_TO_PALM * layout.height;
    const length = arm * (1 - bend * raised[side]);
    const angle = (side === "L" ? 1 : -1) * raised[side] * HIGHEST_ARM + Math.PI / 2;
    return [[side, { x: shoulder.x + length * Math.cos(angle), y: shoulder.y + length * Math.sin(angle) }]];
  };
  return Object.fromEntries([...palmOf("L"), ...palmOf("R")]);
}
