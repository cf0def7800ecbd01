// Whether an animal's four legs stand apart: by its keypoints alone, and by the cut-out's alpha around them.
import { distance, type Point } from "../../shell/geometry";
import { clamp } from "../../shell/numbers";
import {
  type AlphaImage,
  canBeProbed,
  clearSides,
  type GapRule,
  hasOpaqueDisk,
  hasTransparentGap,
  opaqueLineFraction,
  toPixelPoint,
} from "../commit/alpha-probes";
import { assess, type Rule, type StandardSkeletonAssessment, scaledDistance } from "../commit/assessment";
import { type AnimalKeypoint, anatomyOf, isComplete, isReliable, type Leg } from "./keypoints";

export interface AnimalLimbPixelSeparation extends StandardSkeletonAssessment {
  /** How many of the 4 legs lie on opaque pixels. */
  supportedChainCount: number;
}

const GAP: GapRule = { shortest: [5, 0.012], steps: [9, 35], margin: 0.16, clearShare: 0.38 };

type LegPair = readonly [Leg, Leg];

/**
 * Each pair once, without its reverse: four legs give 3 + 2 + 1 = 6 pairs.
 */
const pairsOf = (legs: Leg[]) =>
  legs.flatMap((leg, index) => legs.slice(index + 1).map((other): LegPair => [leg, other]));

const bonesOf = ([root, middle, paw]: Leg) =>
  [
    [root, middle],
    [middle, paw],
  ] as const;

/**
 * A broken rule of this kind rejects the picture, whatever its cost.
 */
const refusal = (isBroken: boolean, cost: number, warning: string): Rule => ({
  isBroken,
  cost,
  warning,
  rejects: true,
});

/** Ratios are to the torso's length. */
export function assessAnimalLimbSeparation(
  landmarks: readonly AnimalKeypoint[],
  aspect = 1.5,
): StandardSkeletonAssessment {
  if (!isComplete(landmarks)) {
    return assess([refusal(true, 1, "动物关键点数量不完整，无法核验四肢分离。")], 0.8);
  }
  const { nose, shoulders, hips, front, back, legs } = anatomyOf(landmarks);
  // The floor keeps the ratios below finite when shoulders and hips fall together.
  const torso = Math.max(0.06, scaledDistance(shoulders, hips, aspect));
  const rootGap = ([a, b]: LegPair) => scaledDistance(a[0], b[0], aspect) / torso;
  const pawGap = ([a, b]: LegPair) => scaledDistance(a[2], b[2], aspect) / torso;
  // The horizontal share of the line from the shoulders to the point: 1 when it is level, near 0
  // when it is upright.
  const levelnessTo = (point: Point) =>
    (Math.abs(point.x - shoulders.x) * aspect) / Math.max(1e-6, scaledDistance(shoulders, point, aspect));

  // One weak joint is enough to leave a leg out.
  const visible = legs.filter((leg) => leg.every(isReliable)).length;
  // The trunk may slope by about 44 degrees and the line to the nose by about 54. Seen from the
  // front, the trunk is foreshortened and the left and right roots move apart in relation to it,
  // which the last limit catches.
  const isSideOn =
    levelnessTo(hips) >= 0.72 && levelnessTo(nose) >= 0.58 && Math.max(rootGap(front), rootGap(back)) <= 0.85;
  const rules = [
    refusal(visible < 4, (4 - visible) * 0.22, `只可靠识别到 ${visible}/4 条完整腿链；标准绑骨图必须露出四条腿。`),
    refusal(pawGap(front) < 0.16, 0.24, "两条前腿的脚掌距离过近，可能相互遮挡或融合。"),
    refusal(pawGap(back) < 0.16, 0.24, "两条后腿的脚掌距离过近，可能相互遮挡或融合。"),
    refusal(
      Math.min(...pairsOf(legs).map(pawGap)) < 0.14,
      0.28,
      "至少两只脚掌重叠或几乎重叠，无法生成可靠的独立肢体切片。",
    ),
    refusal(!isSideOn, 0.34, "主体未达到可识别的轻微斜侧注册视角：躯干应近水平、头部朝向侧方，同时让左右肩髋可区分。"),
  ];
  return assess(rules, 0.8);
}

/** `image` is the cut-out that the keypoints were found on, at any resolution. */
export function assessAnimalLimbPixelSeparation(
  image: AlphaImage,
  landmarks: readonly AnimalKeypoint[],
): AnimalLimbPixelSeparation {
  // Comes before everything else, as the steps below need all keypoints by name and readable
  // alpha.
  if (!isComplete(landmarks) || !canBeProbed(image)) {
    return {
      ...assess([refusal(true, 1, "透明像素数据不完整，无法核验四条腿是否真实可见。")], 0.76),
      supportedChainCount: 0,
    };
  }
  const { shoulders, hips, front, back, legs } = anatomyOf(landmarks);
  // In the image's pixels here, not in fractions of the picture, so that the probes grow with the
  // animal.
  const torso = Math.max(18, distance(toPixelPoint(shoulders, image), toPixelPoint(hips, image)));
  // A good score alone is not enough, since the network can also place a hidden leg. Each joint
  // must lie on opaque pixels, and so must at least 54% of each bone. For a torso of 200 pixels
  // the disk's size is 0.035 × 200 = 7.
  const isSupported = (leg: Leg) =>
    leg.every((joint) => isReliable(joint) && hasOpaqueDisk(image, joint, clamp(0.035 * torso, 2, 14))) &&
    bonesOf(leg).every(([from, to]) => opaqueLineFraction(image, from, to, 31) >= 0.54);
  // Knees and paws must both be parted; the roots are not compared, as they join the trunk.
  const standApart = ([a, b]: LegPair) =>
    hasTransparentGap(image, a[1], b[1], GAP) && hasTransparentGap(image, a[2], b[2], GAP);
  const standsFree = (leg: Leg) =>
    bonesOf(leg).every(([from, to]) => {
      // Both bones of the leg need at least three places that are clear on the two sides at once;
      // one clear side does not count.
      const places = clearSides(image, from, to, clamp(0.075 * torso, 6, 22));
      return places.filter(([one, other]) => one && other).length >= 3;
    });

  const supported = legs.filter(isSupported).length;
  const gaps = pairsOf(legs).filter(standApart).length;
  const channels = legs.filter(standsFree).length;
  const noGap = "在膝部或脚掌之间没有连续透明背景缝隙，可能重叠、融合或被地面阴影遮住。";
  // The front pair and the back pair have rules of their own. The two gaps of six that may be
  // missing can therefore only be between a front and a back leg. Two gaps in all would cost (4 -
  // 2) × 0.1 = 0.2.
  const rules = [
    refusal(
      supported < 4,
      (4 - supported) * 0.22,
      `透明图中只找到 ${supported}/4 条有真实像素支撑的完整腿链；不能把模型推测的隐藏腿当成可绑定腿。`,
    ),
    refusal(!standApart(front), 0.24, `前腿${noGap}`),
    refusal(!standApart(back), 0.24, `后腿${noGap}`),
    refusal(
      gaps < 4,
      (4 - gaps) * 0.1,
      `四条腿只有 ${gaps}/6 组在膝部和脚掌处同时保留连续透明缝隙；至少需要 4 组清晰间隔。`,
    ),
    refusal(
      channels < 4,
      (4 - channels) * 0.14,
      `只有 ${channels}/4 条腿在离开躯干后两侧保持连续透明背景通道；腿部可能仍与躯干、阴影或相邻腿粘连。`,
    ),
  ];
  return { ...assess(rules, 0.76), supportedChainCount: supported };
}
