// The automatic cut of a human skeleton into twelve capsules.
import type { Point } from "../../shell/geometry";
import { clamp, clamp01 } from "../../shell/numbers";
import { isInsidePolygon, midpoint, pointBetween, pointInPicture } from "../plane";
import { type BonesById, bindPoint, bonesById, type SkeletonDefinition } from "../skeleton/definition";
import {
  type CutoutPart,
  type CutoutQuality,
  cloneCutout,
  createEmptyCutout,
  findPart,
  type RigCutout,
} from "./cutout";
import { clampPartRadius, isForearmOrHand, PART_KINDS } from "./part-kinds";

export const LIMB_SIDES = ["L", "R"] as const;
export type LimbSide = (typeof LIMB_SIDES)[number];

export interface LimbCutoutOptions {
  handRadii?: Partial<Record<LimbSide, number>>;
  handTips?: Partial<Record<LimbSide, Point>>;
  footTips?: Partial<Record<LimbSide, Point>>;
  handLandmarkConfidence?: number;
  /** Width over height. */
  imageAspect?: number;
}

const LIMB_JOINTS = ["arm", "forearm", "hand", "hip", "thigh", "shin", "foot"] as const;
type LimbJoints = Record<(typeof LIMB_JOINTS)[number], Point>;

/**
 * Arms sort above zero and legs below it, rising towards the tip of each limb. `bone` lacks its
 * side, which `limbPart` appends.
 */
const LIMB_PARTS = {
  "upper-arm": { name: "上臂", bone: "arm", zIndex: 20 },
  forearm: { name: "前臂", bone: "forearm", zIndex: 21 },
  hand: { name: "手", bone: "hand", zIndex: 22 },
  thigh: { name: "大腿", bone: "thigh", zIndex: -20 },
  shin: { name: "小腿", bone: "shin", zIndex: -19 },
  foot: { name: "脚", bone: "foot", zIndex: -18 },
};

/**
 * Gives one side's bind points by joint name, or null as soon as one bone is missing. That check
 * is what makes the `!` and the cast below hold.
 */
function findLimbJoints(bones: BonesById, side: LimbSide): LimbJoints | null {
  if (!LIMB_JOINTS.every((joint) => bones.has(joint + side))) return null;
  return Object.fromEntries(LIMB_JOINTS.map((joint) => [joint, bindPoint(bones.get(joint + side)!)])) as LimbJoints;
}

/**
 * The id is built from kind and side alone, so two automatic cuts give the same part the same id,
 * and `refitCutoutToSkeleton` can pair them. With no strokes and a cut scale above 1,
 * `outwardBias` keeps the lean that the kind has in `PART_KINDS`.
 */
function limbPart(kind: keyof typeof LIMB_PARTS, side: LimbSide, path: Point[], radii: number[]): CutoutPart {
  const { name, bone, zIndex } = LIMB_PARTS[kind];
  return {
    id: `${kind}-${side}`,
    name: (side === "L" ? "左" : "右") + name,
    kind,
    side,
    boneId: bone + side,
    enabled: true,
    zIndex,
    path: path.map(pointInPicture),
    radii: radii.map(clampPartRadius),
    feather: 0.003,
    cutRadiusScale: PART_KINDS[kind].group === "arm" ? 1.18 : 1.16,
    manualStrokes: [],
  };
}

function armParts(side: LimbSide, joints: LimbJoints, radius: number, options: LimbCutoutOptions): CutoutPart[] {
  const { arm, forearm, hand } = joints;
  const forearmRadius = 0.82 * radius;
  // A measured hand is held between 0.34 and 0.92 of the arm's radius: at 0.05 that is 0.017 to
  // 0.046, and 0.043 when nothing was measured.
  const handRadius = clamp(options.handRadii?.[side] ?? 0.86 * radius, 0.34 * radius, 0.92 * radius);
  // Without a fingertip the hand ends 1.48 of the way from the forearm's point to the hand's, so
  // it follows the direction of the forearm.
  const fingers = options.handTips?.[side] ?? pointBetween(forearm, hand, 1.48);
  return [
    limbPart("upper-arm", side, [arm, forearm], [1.08 * radius, 0.9 * radius]),
    limbPart("forearm", side, [forearm, hand], [1.08 * forearmRadius, 0.86 * forearmRadius]),
    limbPart("hand", side, [hand, fingers], [handRadius, 0.82 * handRadius]),
  ];
}

/**
 * The thigh's capsule starts at the hip's point, not at the thigh's own. The thigh bone is needed
 * all the same, because the part is bound to it.
 */
function legParts(side: LimbSide, joints: LimbJoints, radius: number, options: LimbCutoutOptions): CutoutPart[] {
  const { hip, shin, foot } = joints;
  const lowerRadius = 1.02 * radius;
  // Without a toe tip the foot points down and slightly outwards, which takes side L to lie at the
  // smaller x.
  const toes = options.footTips?.[side] ?? { x: foot.x + (side === "L" ? -0.025 : 0.025), y: foot.y + 0.055 };
  return [
    limbPart("thigh", side, [hip, shin], [0.92 * radius, lowerRadius]),
    limbPart("shin", side, [shin, foot], [1.05 * lowerRadius, 0.82 * lowerRadius]),
    limbPart("foot", side, [foot, toes], [lowerRadius, 0.9 * lowerRadius]),
  ];
}

function judgeLimbCut(parts: CutoutPart[], torsoPolygon: Point[], options: LimbCutoutOptions): CutoutQuality {
  // Two samples for each forearm and hand, its end and its middle, make eight in all. Two of them
  // inside the torso give 0.25, just enough for the first warning.
  const samples = parts.filter(isForearmOrHand).flatMap(({ path }) => [path.at(-1)!, midpoint(path[0]!, path.at(-1)!)]);
  const overlap = samples.filter((sample) => isInsidePolygon(sample, torsoPolygon)).length / samples.length;
  // Passing `handTips` at all counts as 0.9, even if it holds one side only. With the fallback of
  // 0.55 and an overlap of 0.25 the score is 1 - 0.18 - 0.081 = 0.739.
  const handConfidence = clamp01(options.handLandmarkConfidence ?? (options.handTips ? 0.9 : 0.55));
  const warnings: string[] = [];
  if (overlap >= 0.25) warnings.push("手臂与躯干存在明显交叠；已启用躯干补洞，但大幅度动作仍可能需要手工修正蒙版。");
  if (handConfidence < 0.65) warnings.push("未取得稳定的手指关键点，手掌范围由手腕方向估算。");
  return {
    score: clamp01(1 - 0.72 * overlap - 0.18 * (1 - handConfidence)),
    limbTorsoOverlap: overlap,
    handLandmarkConfidence: handConfidence,
    warnings,
  };
}

/** The twelve limb parts of a human skeleton; the empty cutout when it lacks a limb bone. */
export function buildLimbCutout(skeleton: SkeletonDefinition, options: LimbCutoutOptions = {}): RigCutout {
  const bones = bonesById(skeleton);
  const left = findLimbJoints(bones, "L");
  const right = findLimbJoints(bones, "R");
  if (!left || !right) return createEmptyCutout();

  // Limb thickness follows the body's own width: shoulders 0.3 apart give 0.045. The lower limit
  // takes over below a distance of 0.16 and the upper one above 0.4.
  const armRadius = clamp(0.15 * Math.abs(right.arm.x - left.arm.x), 0.024, 0.06);
  const legRadius = clamp(0.47 * Math.abs(right.hip.x - left.hip.x), 0.04, 0.09);
  const parts = [
    ...armParts("L", left, armRadius, options),
    ...armParts("R", right, armRadius, options),
    ...legParts("L", left, legRadius, options),
    ...legParts("R", right, legRadius, options),
  ];

  // Radii are fractions of the smaller side, the polygon's points of each side in turn.
  const aspect = clamp(options.imageAspect ?? 1, 0.1, 10);
  // In a picture twice as wide as high, a radius is a fraction of the height, so across the width
  // it counts half, while `hipDrop` keeps its full size. In a picture twice as high as wide it is
  // the other way round.
  const shoulderReach = 1.72 * armRadius * Math.min(1, 1 / aspect);
  const hipReach = 0.86 * legRadius * Math.min(1, 1 / aspect);
  const hipDrop = 0.82 * legRadius * Math.min(1, aspect);
  // The corners run round the torso from L's shoulder to R's, then R's hip and L's. They move
  // outwards only while L lies at the smaller x.
  const torsoPolygon = [
    { x: left.arm.x - shoulderReach, y: left.arm.y },
    { x: right.arm.x + shoulderReach, y: right.arm.y },
    { x: right.hip.x + hipReach, y: right.hip.y + hipDrop },
    { x: left.hip.x - hipReach, y: left.hip.y + hipDrop },
  ].map(pointInPicture);

  const quality = judgeLimbCut(parts, torsoPolygon, options);
  return { ...createEmptyCutout(), enabled: true, parts, torsoPolygon, quality };
}

/** Moves a cutout's points as the automatic cut moves between the skeletons, so that the user's shaping is kept. */
export function refitCutoutToSkeleton(
  cutout: RigCutout,
  previousSkeleton: SkeletonDefinition,
  nextSkeleton: SkeletonDefinition,
  imageAspect = 1,
): RigCutout {
  const result = cloneCutout(cutout);
  // Both cuts are made with the same options, so they differ only by what the joints have moved.
  // Neither is returned; they only supply the shifts.
  const previous = buildLimbCutout(previousSkeleton, { imageAspect });
  const next = buildLimbCutout(nextSkeleton, { imageAspect });

  const follow = (points: Point[], from: Point[] = [], to: Point[] = []) => {
    // Points are paired by index, so a path with an added or removed point stays where it is. So
    // does a part that the automatic cut doesn't have, and everything when either skeleton lacks a
    // limb bone.
    if (from.length !== points.length || to.length !== points.length) return points;
    return points.map((point, index) => {
      const dx = to[index]!.x - from[index]!.x;
      const dy = to[index]!.y - from[index]!.y;
      // Rounding noise doesn't count as a move, so refitting to an unchanged skeleton keeps the
      // verification.
      if (Math.abs(dx) + Math.abs(dy) <= 1e-9) return point;
      // One moved point is enough to withdraw the verification of the whole cutout, since that was
      // given for the old joints.
      result.automatedArticulationVerified = false;
      return pointInPicture({ x: point.x + dx, y: point.y + dy });
    });
  };
  for (const part of result.parts) {
    // The shift is added to the user's point: if the automatic one goes from 0.50 to 0.53, one
    // dragged to 0.48 lands at 0.51. Radii stay as they were shaped.
    part.path = follow(part.path, findPart(previous, part.id)?.path, findPart(next, part.id)?.path);
  }
  result.torsoPolygon = follow(result.torsoPolygon, previous.torsoPolygon, next.torsoPolygon);
  return result;
}
