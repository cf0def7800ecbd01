import { radians } from "../../../src/shell/numbers";
import { apply, chain, type Matrix, multiply, rotation, scaling, translation } from "../../felt/matrix";
import type { Side } from "../../felt/points";
import { type Build, CHILD, groundLevel, HEAD_ABOVE_NECK, legLength } from "./build";
import type { Arm, Joint, Leg } from "./limb";
import type { ArmPose, FootPose, Pair, Pose } from "./pose";
import { type Place, type View, viewFrom } from "./view";

/** A pose worked out for one build. The matrices lead to the figure's space, whose origin is the ground under it. */
export interface Skeleton {
  /** The space of the legs. */
  hips: Matrix;
  /** The space of the trunk and the arms. */
  trunk: Matrix;
  /** The space of the trunk, turned a good way along with the head: a scarf must not ride up over the face. */
  neckwear: Matrix;
  head: Matrix;
  trunkView: View;
  headView: View;
  arms: Pair<Arm>;
  legs: Pair<Leg>;
}

const GROWTH_PER_UNIT_NEARER = 0.0018;

function jointsInView(places: readonly [Place, Place, Place], view: View, perspective: number): Arm["joints"] {
  const seen = (place: Place): Joint => {
    const [x, y, depth] = view.project(place);
    return [x, y, 1 + depth * GROWTH_PER_UNIT_NEARER * perspective];
  };
  return [seen(places[0]), seen(places[1]), seen(places[2])];
}

function boneEnd([x, y, z]: Place, side: Side, out: number, forward: number, length: number): Place {
  const inPlane = Math.cos(radians(out)) * length;
  return [
    x + side * Math.sin(radians(out)) * length,
    y + Math.cos(radians(forward)) * inPlane,
    z + Math.sin(radians(forward)) * inPlane,
  ];
}

function placeArm(build: Build, view: View, perspective: number, side: Side, pose: ArmPose): Arm {
  const forearm = build.forearm * pose.stretch;
  const shoulder: Place = [side * build.shoulder[0], build.shoulder[1], 0];
  const elbow = boneEnd(shoulder, side, pose.upperOut, pose.upperForward, build.upperArm * pose.stretch);
  const wrist = boneEnd(elbow, side, pose.lowerOut, pose.lowerForward, forearm);
  const depthOf = (place: Place) => view.project(place)[2];
  return {
    side: view.cos < 0 ? (-side as Side) : side,
    joints: jointsInView([shoulder, elbow, wrist], view, perspective),
    depth: depthOf(shoulder) + depthOf(wrist) * 0.2,
    endOn: depthOf(wrist) - depthOf(elbow) > forearm * 0.82,
    heldInFront: pose.lowerForward - pose.upperForward > 45 && view.cos > -0.1,
  };
}

/** The knee between a hip and an ankle. It bends forwards, and a leg of cloth stretches when it has to. */
function kneeBetween(hip: Place, ankle: Place, side: Side, build: Build): Place {
  const reach = [ankle[0] - hip[0], ankle[1] - hip[1], ankle[2] - hip[2]];
  const distance = Math.hypot(...reach);
  const axis = reach.map((part) => part / distance);
  const stretch = Math.max(1, distance / legLength(build));
  const [thigh, shin] = [build.thigh * stretch, build.shin * stretch];
  const down = (thigh ** 2 - shin ** 2 + distance ** 2) / (2 * distance);
  const bend = Math.sqrt(Math.max(0, thigh ** 2 - down ** 2));

  // Square to the leg in the plane of walking, and a little outwards.
  const bendTowards = [side * 0.22, -axis[2]!, axis[1]!];
  const perUnit = bend / Math.hypot(...bendTowards);
  const part = (index: 0 | 1 | 2) => hip[index] + axis[index]! * down + bendTowards[index]! * perUnit;
  return [part(0), part(1), part(2)];
}

const legScale = (build: Build) => legLength(build) / legLength(CHILD);

function placeLeg(build: Build, view: View, pose: Pose, side: Side, place: FootPose): Leg {
  const scale = legScale(build);
  const hipX = side * build.hip[0] * pose.hipSpread;
  const pelvisRoll = radians(pose.pelvisRoll);
  const hip: Place = [hipX * Math.cos(pelvisRoll), build.hip[1] + hipX * Math.sin(pelvisRoll), 0];
  const ankle: Place = [
    hipX + side * place.out - pose.hips[0] * view.cos * scale,
    build.hip[1] + legLength(build) - (place.lift + pose.hips[1]) * scale,
    (place.forward - pose.hips[0] * view.sin) * scale,
  ];
  const knee = kneeBetween(hip, ankle, side, build);
  const pointsAtUs = (from: Place, to: Place, slope: number) => to[2] - from[2] > (to[1] - from[1]) * slope;
  const facesUs = view.cos > 0.8;
  return {
    side,
    joints: jointsInView([hip, knee, ankle], view, pose.perspective),
    depth: view.project(hip)[2],
    endOn: facesUs && pointsAtUs(knee, ankle, 1.1),
    heldInFront: facesUs && pointsAtUs(hip, knee, 1.8),
    view,
    footRoll: place.roll,
  };
}

/** How far a shoe reaches below its ankle: farther on its toe than on its sole. */
function shoeDepth({ footRoll, endOn }: Leg, { footHeight }: Build): number {
  const toeDepth = 35 * Math.sin(radians(footRoll)) + (footHeight - 4) * Math.cos(radians(footRoll));
  return endOn ? 29 : Math.max(footHeight, toeDepth);
}

/** A near foot may stand a little below the ground line, but not out of the picture. */
const MOST_SINKING = 2;

/** How far below the ground the figure's lowest part would be. */
function depthBelowGround({ hips, trunk, head, legs }: Skeleton, build: Build): number {
  const bottomOf = (matrix: Matrix, x: number, y: number, radius: number) => apply(matrix, [x, y])[1] + radius;
  return Math.max(
    bottomOf(head, 0, -20, 112 * build.headScale),
    bottomOf(trunk, 0, 0, 27),
    ...legs.flatMap((leg) => {
      const [, knee, ankle] = leg.joints;
      return [bottomOf(hips, knee[0], knee[1], 15), bottomOf(hips, ankle[0], ankle[1], shoeDepth(leg, build))];
    }),
  );
}

export function placeSkeleton(build: Build, pose: Pose): Skeleton {
  const scale = legScale(build);
  const hips = chain(
    rotation(pose.roll, 0, -build.height / 2),
    translation(pose.hips[0] * scale, pose.hips[1] * scale - groundLevel(build)),
  );
  const trunk = chain(hips, rotation(pose.lean), scaling(2 - pose.squash, pose.squash));
  // The head keeps itself more upright than the trunk.
  const neckBend = pose.headRoll - pose.lean * 0.6;
  const head = chain(
    trunk,
    translation(pose.headShift[0], build.neck + pose.headShift[1]),
    // Its stuffing is firmer than the trunk's, and it is squashed along its own axis: a face box can't shear.
    scaling(1 / (2 - pose.squash), 1 / pose.squash),
    rotation(neckBend),
    scaling(build.headScale * (1.3 - 0.3 * pose.squash), build.headScale * (0.7 + 0.3 * pose.squash)),
    translation(0, -HEAD_ABOVE_NECK),
  );

  const legView = viewFrom(pose.yaw, pose.viewTilt);
  const trunkView = viewFrom(pose.yaw + pose.twist, pose.viewTilt);
  const floating: Skeleton = {
    hips,
    trunk,
    neckwear: chain(trunk, rotation(neckBend * 0.65, 0, build.neck + 8)),
    head,
    trunkView,
    headView: viewFrom(pose.yaw + pose.headTurn, pose.headPitch),
    arms: [
      placeArm(build, trunkView, pose.perspective, -1, pose.arms[0]),
      placeArm(build, trunkView, pose.perspective, 1, pose.arms[1]),
    ],
    legs: [placeLeg(build, legView, pose, -1, pose.feet[0]), placeLeg(build, legView, pose, 1, pose.feet[1])],
  };

  const sunk = depthBelowGround(floating, build);
  const move = translation(pose.shift[0], Math.min(pose.shift[1] - sunk * pose.settle, MOST_SINKING - sunk));
  const moved = (space: Matrix) => multiply(move, space);
  return { ...floating, hips: moved(hips), trunk: moved(trunk), neckwear: moved(floating.neckwear), head: moved(head) };
}
