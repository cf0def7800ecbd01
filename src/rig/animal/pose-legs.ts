import { distance, type Point } from "../../shell/geometry";
import { clamp, lerp, smoothstep } from "../../shell/numbers";
import { directionBetween, offsetAlong, perpendicular, pointBetween, pointMoved } from "../plane";
import { type AffineMatrix, applyAffine } from "../skeleton/affine";
import type { Leg, LegName } from "./anatomy";
import type { LegPosture, Posture } from "./posture";
import type { LegVertex } from "./skin";

type Joints = Pick<Leg, "root" | "knee" | "paw">;

export function carried(matrix: AffineMatrix, { x, y }: Point): Point {
  const [movedX, movedY] = applyAffine(matrix, x, y);
  return { x: movedX, y: movedY };
}

/** Lays one segment on another: it turns and changes its length, but keeps its thickness. */
function segmentMotion(from: Point, to: Point, newFrom: Point, newTo: Point): (point: Point) => Point {
  const along = directionBetween(from, to, 1e-3);
  const across = perpendicular(along);
  const newAcross = perpendicular(directionBetween(newFrom, newTo, 1e-3));
  const length = Math.max(1e-3, distance(from, to));
  return (point) =>
    pointMoved(
      pointBetween(newFrom, newTo, offsetAlong(point, from, along) / length),
      newAcross,
      offsetAlong(point, from, across),
    );
}

/** With the paw on its floor, or lifted from it. A leg that has less room than it needs bends. */
function standing(leg: Leg, root: Point, { reach, lift }: LegPosture, { gather, front, back }: Posture): Joints {
  const height = leg.paw.y - leg.root.y;
  const x = lerp(leg.paw.x, root.x, gather) - reach * height;
  // A leg can't grow: its paw leaves the floor when the body does.
  const longest = 1.12 * distance(leg.root, leg.paw);
  const wanted = { x, y: leg.paw.y - lift * height };
  const paw = pointBetween(root, wanted, Math.min(1, longest / distance(root, wanted)));
  const slack = Math.sqrt(Math.max(0, height ** 2 - distance(root, paw) ** 2));
  const straight = segmentMotion(leg.root, leg.paw, root, paw)(leg.knee);
  const forwards = perpendicular(directionBetween(root, paw, 1e-3));
  // The joint that a photo shows in the middle of a leg is the wrist in front and the hock behind.
  // A sitter props itself on straight forelegs, however long they are.
  const bend = leg.end === "front" ? 0.24 * clamp(1 + front - back, 0, 1) : -0.2;
  return { root, paw, knee: pointMoved(straight, forwards, slack * bend) };
}

/** With the lower leg flat on the floor, pointing forwards. */
function folded(leg: Leg, root: Point, { reach }: LegPosture): Joints {
  const [upper, lower] = [distance(leg.root, leg.knee), distance(leg.knee, leg.paw)];
  const y = leg.floor - leg.radius;
  const ahead = leg.end === "front" ? 0.8 * Math.sqrt(Math.max(0, upper ** 2 - (y - root.y) ** 2)) : 0.1 * upper;
  const knee = { x: root.x - ahead - reach * lower, y };
  return { root, knee, paw: { x: knee.x - lower, y: leg.paw.y } };
}

function raised(leg: Leg, root: Point, { upper, lower }: LegPosture): Joints {
  const pointing = (angle: number) => ({ x: -Math.sin(angle), y: Math.cos(angle) });
  // A thigh that is drawn up against the body is seen foreshortened.
  const shortening = leg.end === "back" && upper > 0 ? 0.7 : 1;
  const knee = pointMoved(root, pointing(upper), shortening * distance(leg.root, leg.knee));
  return { root, knee, paw: pointMoved(knee, pointing(lower), distance(leg.knee, leg.paw)) };
}

const blendJoints = (from: Joints, to: Joints, amount: number): Joints => ({
  root: from.root,
  knee: pointBetween(from.knee, to.knee, amount),
  paw: pointBetween(from.paw, to.paw, amount),
});

/** Radians forwards of straight down. */
const slantOf = ({ knee, paw }: Joints) => Math.atan2(knee.x - paw.x, paw.y - knee.y);

export function turned({ x, y }: Point, pivot: Point, angle: number): Point {
  const [cos, sin] = [Math.cos(angle), Math.sin(angle)];
  return {
    x: pivot.x + cos * (x - pivot.x) - sin * (y - pivot.y),
    y: pivot.y + sin * (x - pivot.x) + cos * (y - pivot.y),
  };
}

/** Returns where each vertex of the leg goes as it plays `role`, while the trunk moves by `trunk`. */
export function poseLeg(leg: Leg, role: LegName, posture: Posture, trunk: AffineMatrix): (vertex: LegVertex) => Point {
  const own = posture[role];
  const root = carried(trunk, leg.root);
  const fold = smoothstep(0.35, 0.95, posture[leg.end]);
  const onFloor = blendJoints(standing(leg, root, own, posture), folded(leg, root, own), fold);
  const joints = blendJoints(onFloor, raised(leg, root, own), own.raised);
  const upper = segmentMotion(leg.root, leg.knee, root, joints.knee);
  const lower = segmentMotion(leg.knee, leg.paw, joints.knee, joints.paw);
  // A paw on the floor stays nearly level; in the air it droops from its leg.
  const slant = slantOf(joints) - slantOf(leg);
  const pawAngle = lerp(slant * clamp(0.25 + 4 * own.lift, 0, 1), slant - 0.5, own.raised);

  return (vertex) => {
    const onPaw = turned(
      { x: vertex.x + joints.paw.x - leg.paw.x, y: vertex.y + joints.paw.y - leg.paw.y },
      joints.paw,
      pawAngle,
    );
    const onLeg = pointBetween(pointBetween(upper(vertex), lower(vertex), vertex.lower), onPaw, vertex.paw);
    return pointBetween(carried(trunk, vertex), onLeg, vertex.free);
  };
}
