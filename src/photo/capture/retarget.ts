// Turns the points of a filmed person into rotations of a rig's bones. Points are fractions of their picture, so
// directions in the video and in the rig can be compared only once both are in their true proportions.
import { meanPoint } from "../../rig/plane";
import { wrapAngle } from "../../rig/skeleton/affine";
import { bonesById, findBindPoint, type SkeletonDefinition } from "../../rig/skeleton/definition";
import { distance, type Point } from "../../shell/geometry";
import { clamp } from "../../shell/numbers";
import { LEFT_LANDMARKS } from "../person/body-sides";
import type { Landmark } from "../vision/sightings";

export interface CaptureFigure {
  skeleton: SkeletonDefinition;
  /** The width of the rig's picture over its height. */
  aspect: number;
}

const LEAST_LANDMARK_SCORE = 0.25;

/** From the body outwards: the bones, how far each may turn in radians, and the joints that they lie between. */
const LIMBS = [
  {
    bones: ["arm", "forearm", "hand"],
    limits: [2.7, 2.5, 1.2],
    joints: [["shoulder"], ["elbow"], ["wrist"], ["littleFinger", "indexFinger"]],
    leans: true,
  },
  {
    bones: ["thigh", "shin", "foot"],
    limits: [1.8, 1.9, 1],
    joints: [["hip"], ["knee"], ["ankle"], ["heel", "footTip"]],
    leans: false,
  },
] as const;

/** What is added to `LEFT_LANDMARKS` for the bones on each side of the picture. */
export type MocapSides = Record<"L" | "R", 0 | 1>;

function isUsable(landmark: Landmark | undefined): landmark is Landmark {
  if (!landmark || !Number.isFinite(landmark.x + landmark.y)) return false;
  return Math.min(landmark.visibility ?? 1, landmark.presence ?? 1) >= LEAST_LANDMARK_SCORE;
}

const centerOf = (landmarks: readonly Landmark[], ...indices: number[]) =>
  meanPoint(...indices.map((index) => landmarks[index]).filter(isUsable));

export const pelvisOf = (landmarks: readonly Landmark[]) => centerOf(landmarks, 23, 24);

function direction(from: Point | null | undefined, to: Point | null | undefined, aspect: number): number | null {
  return from && to && distance(from, to) > 1e-5 ? Math.atan2(to.y - from.y, (to.x - from.x) * aspect) : null;
}

/** The "L" bones get the limbs that are on the picture's left when both shoulders are first seen. */
export function resolveMocapSides(frames: readonly { landmarks: readonly Landmark[] }[]): MocapSides {
  const pose = frames.find(({ landmarks }) => isUsable(landmarks[11]) && isUsable(landmarks[12]))?.landmarks;
  return pose && pose[11]!.x > pose[12]!.x ? { L: 1, R: 0 } : { L: 0, R: 1 };
}

export interface Retargeting {
  figure: CaptureFigure;
  videoAspect: number;
  sides: MocapSides;
  motionScale: number;
}

/** Radians by bone. A bone whose ends weren't seen has none. */
export function retargetPose(
  landmarks: readonly Landmark[],
  { figure, videoAspect, sides, motionScale }: Retargeting,
): Map<string, number> {
  const bones = bonesById(figure.skeleton);
  const rotations = new Map<string, number>();
  const turn = (boneId: string, angle: number) => bones.has(boneId) && rotations.set(boneId, angle);
  /** How far the line between two points is turned against the line between two joints at rest. */
  const turned = (from: Point | undefined, to: Point | undefined, fromBone: string, toBone: string) => {
    const filmed = direction(from, to, videoAspect);
    const atRest = direction(findBindPoint(bones, fromBone), findBindPoint(bones, toBone), figure.aspect);
    return filmed === null || atRest === null ? null : wrapAngle(filmed - atRest);
  };

  const shoulders = centerOf(landmarks, 11, 12);
  const lean = clamp((turned(pelvisOf(landmarks), shoulders, "root", "spineHigh") ?? 0) * motionScale, -0.55, 0.55);
  turn("spineLow", lean * 0.38);
  turn("spineMid", lean * 0.36);
  turn("spineHigh", lean * 0.26);

  const face = meanPoint(centerOf(landmarks, 0), centerOf(landmarks, 7, 8));
  const tilt = clamp((turned(shoulders, face, "spineHigh", "head") ?? lean) * motionScale, -0.8, 0.8);
  const nod = clamp(tilt - lean, -0.65, 0.65);
  turn("neck", nod * 0.4);
  turn("head", nod * 0.6);

  for (const side of ["L", "R"] as const) {
    for (const { bones: names, limits, joints, leans } of LIMBS) {
      const points = joints.map((joint) =>
        centerOf(landmarks, ...joint.map((name) => LEFT_LANDMARKS[name] + sides[side])),
      );
      let inherited = 0;
      for (const [index, name] of names.entries()) {
        // A hand or a foot has no joint at its end, and at rest goes on as the bone before it does.
        const rest = Math.min(index, 1);
        const angle = turned(points[index], points[index + 1], names[rest] + side, names[rest + 1] + side);
        if (angle !== null) {
          const own = wrapAngle(angle - inherited) * motionScale - (leans && index === 0 ? lean : 0);
          turn(name + side, clamp(own, -limits[index]!, limits[index]!));
        }
        inherited = angle ?? 0;
      }
    }
  }
  return rotations;
}
