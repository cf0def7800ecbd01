// Whether a fitted skeleton stands in the pose that the limb cut was made for.
import { midpoint, offsetAlong, perpendicular } from "../../rig/plane";
import { bonesById, findBindPoint, type SkeletonDefinition } from "../../rig/skeleton/definition";
import type { RigSpecies } from "../../rig/species";
import { distance, type Point } from "../../shell/geometry";
import { assess, inHeights, type StandardSkeletonAssessment, scaledDistance } from "./assessment";

/**
 * Shared by people and animals, so changing it moves the bar for both.
 */
const PASS_MARK = 0.52;

const HUMAN_BONES = [
  ...(["root", "spineHigh", "head", "headTop"] as const),
  ...(["shoulderL", "forearmL", "handL", "shoulderR", "forearmR", "handR"] as const),
  ...(["hipL", "shinL", "footL", "hipR", "shinR", "footR"] as const),
];

/**
 * Each row runs from the top of the leg to the paw. The leg check unpacks rows by position, so the
 * order matters.
 */
const ANIMAL_LEGS = [
  ["frontLegNear", "frontKneeNear", "frontPawNear"],
  ["frontLegFar", "frontKneeFar", "frontPawFar"],
  ["backLegNear", "backKneeNear", "backPawNear"],
  ["backLegFar", "backKneeFar", "backPawFar"],
] as const;

const ANIMAL_BONES = [...(["chest", "spineBack", "head", "tailRoot"] as const), ...ANIMAL_LEGS.flat()];

/** `points` is whole only when nothing is `missing`. */
function collectBindPoints<Id extends string>(skeleton: SkeletonDefinition, ids: readonly Id[]) {
  const bones = bonesById(skeleton);
  const points = Object.fromEntries(ids.map((id) => [id, findBindPoint(bones, id)])) as Record<Id, Point>;
  return { points, missing: ids.filter((id) => !bones.has(id)) };
}

/**
 * An incomplete skeleton can't be measured, so it is turned down with score 0 and a single warning
 * that lists the missing bone ids.
 */
function lacking(label: string, missing: string[]): StandardSkeletonAssessment {
  return { accepted: false, score: 0, warnings: [`${label}${missing.join("、")}。`] };
}

/**
 * Works on fractions of the canvas, with the limits included. With a margin of 0.01, an x of 0.99
 * passes and 0.995 fails.
 */
const pointsInsideMargin = (points: Point[], margin: number) =>
  points.flatMap(({ x, y }) => [x, y]).every((value) => value >= margin && value <= 1 - margin);

/**
 * At least 1 for positive lengths, whichever side is longer: 0.2 and 0.3 give 1.5 in either order.
 * The floor keeps a length of zero from dividing by zero and gives a huge ratio instead.
 */
const sizeRatio = ([a, b]: readonly [number, number]) => Math.max(a, b) / Math.max(1e-6, Math.min(a, b));

/**
 * Strictly from left to right: two points with the same x fail. After the slice, `index` points at
 * the neighbour before the current point.
 */
const ascends = (...points: Point[]) => points.slice(1).every(({ x }, index) => points[index]!.x < x);

/** Width over height of a person's canvas, when no wide arms have widened it. */
const USUAL_ASPECT = 2 / 3;
const USUAL_HEIGHT = 0.7;

/** The same body on the usual canvas and no smaller than usual, so that the shares below mean the same of everybody. */
function onUsualCanvas<Id extends string>(points: Record<Id, Point>, aspect: number, height: number) {
  // Small bodies are enlarged and large ones left alone: a height of 0.35 gives 2, and 0.7 or more
  // gives 1. The floor of 0.01 limits the scale to 70 when head and feet nearly coincide.
  const scale = Math.max(1, USUAL_HEIGHT / Math.max(0.01, height));
  // Sideways distances on a wider canvas are smaller fractions, which this undoes: on a square
  // canvas 0.1 becomes 0.15. Results can lie beyond 1, so they serve for comparing points with
  // each other and not for finding the canvas edge.
  const place = ({ x, y }: Point): Point => ({ x: (scale * x * aspect) / USUAL_ASPECT, y: scale * y });
  const placed = Object.entries<Point>(points).map(([id, point]) => [id, place(point)]);
  return Object.fromEntries(placed) as Record<Id, Point>;
}

/** A person must face the camera with arms and legs spread. `aspect` is the picture's width over its height. */
export function assessHumanStandardSkeleton(
  skeleton: SkeletonDefinition,
  aspect = USUAL_ASPECT,
): StandardSkeletonAssessment {
  const { points, missing } = collectBindPoints(skeleton, HUMAN_BONES);
  if (missing.length > 0) return lacking("标准人体骨链缺失：", missing);
  // Taken from the points as fitted, like the margin check below, because both ask how the body
  // fills the real canvas. The other measures use the converted points.
  const height = Math.max(points.footL.y, points.footR.y) - points.headTop.y;
  const { shoulderL, shoulderR, forearmL, forearmR, handL, handR, hipL, hipR, shinL, shinR, footL, footR } =
    onUsualCanvas(points, aspect, height);

  // The points are already converted, so the usual aspect belongs here. Passing `aspect` would
  // count the canvas width twice.
  const span = (a: Point, b: Point) => scaledDistance(a, b, USUAL_ASPECT);
  const chain = (root: Point, middle: Point, end: Point) => span(root, middle) + span(middle, end);
  const shoulders = midpoint(shoulderL, shoulderR);
  const hips = midpoint(hipL, hipR);
  const torso = span(shoulders, hips);
  // The sideways share of the torso's length, roughly the sine of its lean: 0 is upright, 0.24 is
  // about 14 degrees and 0.48 about 29.
  const tilt = (Math.abs(shoulders.x - hips.x) * USUAL_ASPECT) / Math.max(0.01, torso);
  const arms = [chain(shoulderL, forearmL, handL), chain(shoulderR, forearmR, handR)] as const;
  const legs = [chain(hipL, shinL, footL), chain(hipR, shinR, footR)] as const;
  const sidesAreInOrder = ascends(shoulderL, shoulderR) && ascends(hipL, hipR);
  // Elbows and hands must lie outside the shoulders and the lower hand clearly above the hips,
  // where y grows downwards. With a left shoulder at x 0.39, the forearm must be left of 0.365 and
  // the hand left of 0.335; with hips at y 0.52, both hands must be above 0.5.
  const armsAreSpread =
    forearmL.x < shoulderL.x - 0.025 &&
    handL.x < shoulderL.x - 0.055 &&
    forearmR.x > shoulderR.x + 0.025 &&
    handR.x > shoulderR.x + 0.055 &&
    Math.max(handL.y, handR.y) < hips.y - 0.02 &&
    ascends(handL, forearmL, forearmR, handR);
  // Both legs together, since one of them looks straight when the body is turned a little.
  const hipWidth = hipR.x - hipL.x;
  // The gap has to widen from hips to feet. Hips 0.12 apart need knees more than 0.14 and feet
  // more than 0.17 apart. The fixed 0.12 still holds when the hips are very narrow.
  const legsAreSpread =
    shinR.x - shinL.x > hipWidth + 0.02 &&
    footR.x - footL.x > hipWidth + 0.05 &&
    ascends(footL, shinL, shinR, footR) &&
    footR.x - footL.x >= 0.12;

  // Some rules have two steps: a tilt of 0.3 costs 0.16 without rejecting, while 0.5 costs 0.34
  // and rejects. Uneven limb lengths never reject by themselves, as a limb pointing towards the
  // camera also looks short.
  return assess(
    [
      {
        isBroken: !pointsInsideMargin(Object.values(points), 0.01),
        warning: "部分人体关键点贴近画布边缘，动作时可能被裁切。",
        cost: 0.34,
        rejects: true,
      },
      {
        isBroken: height < 0.52 || height > 0.97 || torso < 0.12,
        warning: "人体在标准画布中的全身比例异常。",
        cost: 0.38,
        rejects: true,
      },
      {
        isBroken: tilt > 0.24,
        warning: "躯干倾斜较大，建议重新生成正面标准姿势。",
        cost: tilt > 0.48 ? 0.34 : 0.16,
        rejects: tilt > 0.48,
      },
      {
        isBroken: !sidesAreInOrder || span(shoulderL, shoulderR) < 0.08 || span(hipL, hipR) < 0.035,
        warning: "左右肩髋顺序或宽度异常，骨骼可能发生交叉。",
        cost: 0.4,
        rejects: true,
      },
      {
        isBroken: Math.min(...arms, ...legs) < 0.08,
        warning: "至少一条手臂或腿的关节距离过短。",
        cost: 0.38,
        rejects: true,
      },
      {
        isBroken: sizeRatio(arms) > 1.8 || sizeRatio(legs) > 1.65,
        warning: "左右肢体长度差异过大，可能存在关键点误配。",
        cost: 0.22,
        rejects: false,
      },
      {
        isBroken: !armsAreSpread,
        warning: "双臂未形成完整大字型，或手臂与躯干没有足够的独立背景间隙。",
        cost: 0.38,
        rejects: true,
      },
      {
        isBroken: !legsAreSpread,
        warning: "双腿未充分向左右岔开，或膝、踝、脚的独立轮廓可能交叉或融合。",
        cost: 0.32,
        rejects: true,
      },
    ],
    PASS_MARK,
  );
}

/**
 * Ear bones are optional, unlike those in ANIMAL_BONES. A missing one counts as length 0, which
 * gives a rabbit a warning but no rejection.
 */
function nearEarLength(skeleton: SkeletonDefinition, aspect: number): number {
  const { points, missing } = collectBindPoints(skeleton, ["earNear", "earTipNear"]);
  return missing.length > 0 ? 0 : scaledDistance(points.earNear, points.earTipNear, aspect);
}

/** An animal must stand side-on, facing either way, with its paws apart. */
export function assessAnimalStandardSkeleton(
  skeleton: SkeletonDefinition,
  species: RigSpecies,
  aspect = 3 / 2,
): StandardSkeletonAssessment {
  const { points, missing } = collectBindPoints(skeleton, ANIMAL_BONES);
  if (missing.length > 0) return lacking("标准动物骨链缺失：", missing);

  // Converts to picture heights, so that sideways and upward distances can be compared on a canvas
  // that isn't square.
  const at = (id: keyof typeof points) => inHeights(points[id], aspect);
  const [chest, rump] = [at("chest"), at("spineBack")];
  const length = distance(chest, rump);
  const unit = Math.max(0.01, length);
  // Unit vector from chest to rump. Measuring along it, not along x, lets the same rules serve
  // animals facing left or right. The floor in `unit` avoids a division by zero when both points
  // coincide.
  const tailwards = { x: (rump.x - chest.x) / unit, y: (rump.y - chest.y) / unit };
  // The sine of the torso's angle to the horizontal: 0.58 is about 35 degrees, 0.85 about 58.
  const slope = Math.abs(tailwards.y);
  const across = perpendicular(tailwards);
  // Towards the picture's bottom: the legs of an animal on its back point the wrong way.
  const down = across.y < 0 ? { x: -across.x, y: -across.y } : across;
  // The paw must also lie far enough below the top of its leg, measured square to the torso, so a
  // leg folded upwards fails even if its segments are long enough.
  const legsAreSound = ANIMAL_LEGS.every(
    ([upper, knee, paw]) =>
      Math.min(distance(at(upper), at(knee)), distance(at(knee), at(paw))) >= 0.035 &&
      offsetAlong(at(paw), at(upper), down) >= 0.055,
  );
  // The closer of the two pairs decides, so well-spread front paws can't make up for back paws
  // that touch.
  const pawSpread = Math.min(
    distance(at("frontPawNear"), at("frontPawFar")),
    distance(at("backPawNear"), at("backPawFar")),
  );

  // Limits tied to `length` grow with the animal. With a torso of 0.5, the head may lie up to 0.14
  // behind the chest; paws closer than 0.06 cost points, and closer than 0.0225 they reject.
  return assess(
    [
      {
        isBroken: !pointsInsideMargin(Object.values(points), 0.006),
        warning: "部分动物关键点贴近画布边缘，耳、脚或尾巴可能被裁切。",
        cost: 0.34,
        rejects: true,
      },
      {
        isBroken: length < 0.14 || length > 0.92,
        warning: "动物躯干长度异常，可能没有识别到完整主体。",
        cost: 0.4,
        rejects: true,
      },
      {
        isBroken: slope > 0.58,
        warning: "动物躯干不够接近水平侧姿，建议重新生成标准侧面姿势。",
        cost: slope > 0.85 ? 0.34 : 0.18,
        rejects: slope > 0.85,
      },
      {
        isBroken: offsetAlong(at("head"), chest, tailwards) > 0.28 * length,
        warning: "头部落在躯干错误一侧，朝向或关键点可能误配。",
        cost: 0.3,
        rejects: true,
      },
      {
        isBroken: offsetAlong(at("tailRoot"), rump, tailwards) < -0.28 * length,
        warning: "尾根落在躯干错误一侧，尾巴补全方向可能不可靠。",
        cost: 0.24,
        rejects: false,
      },
      { isBroken: !legsAreSound, warning: "至少一条动物腿的关节顺序或长度异常。", cost: 0.34, rejects: true },
      {
        isBroken: distance(at("frontLegNear"), at("backLegNear")) < 0.28 * length,
        warning: "前后腿根过于接近，动作时容易发生切片交叠。",
        cost: 0.18,
        rejects: false,
      },
      {
        isBroken: pawSpread < 0.12 * length,
        warning: "同一对前腿或后腿的脚掌距离过近，生成标准姿势时应将四肢错开。",
        cost: 0.24,
        rejects: pawSpread < 0.045 * length,
      },
      {
        isBroken: species === "rabbit" && nearEarLength(skeleton, aspect) < 0.06,
        warning: "兔耳补全长度不足，耳朵动作可能不明显。",
        cost: 0.12,
        rejects: false,
      },
    ],
    PASS_MARK,
  );
}
