// Whether a person's arms and legs really stand free in the cut-out, so that moving them tears nothing.

import { findPart, HUMAN_LIMB_PART_IDS, type RigCutout } from "../../rig/cutout/cutout";
import { LIMB_SIDES } from "../../rig/cutout/limb-cutout";
import { meanPoint, pointBetween } from "../../rig/plane";
import type { Point } from "../../shell/geometry";
import { clamp } from "../../shell/numbers";
import { measureAlphaComponents } from "./alpha-components";
import {
  type AlphaImage,
  canBeProbed,
  type GapRule,
  hasOpaqueDisk,
  hasTransparentGap,
  opaqueLineFraction,
} from "./alpha-probes";

/**
 * `accepted` is true exactly when `warnings` is empty.
 */
export interface HumanLimbPixelSeparation {
  accepted: boolean;
  warnings: string[];
}

/**
 * In a picture whose shorter side is 600 pixels, ends nearer than 8.4 pixels have no gap. A
 * segment of 60 pixels gets 21 samples over its middle 64%, of which at least 7 must be clear,
 * four of them in a row.
 */
const GAP: GapRule = { shortest: [6, 0.014], steps: [11, 41], margin: 0.18, clearShare: 0.32 };

/** A part as it is probed: the straight line between its ends. */
interface Limb {
  at(along: number): Point;
  probeRadius: number;
  isExtremity: boolean;
}

/**
 * Null when the part is missing, disabled, shorter than two points or not finite at its ends;
 * callers count that as unsupported or as having no gap.
 */
function findLimb(cutout: RigCutout, id: string, { width, height }: AlphaImage): Limb | null {
  const part = findPart(cutout, id);
  if (!part?.enabled || part.path.length < 2) return null;
  const [first, last] = [part.path[0]!, part.path.at(-1)!];
  if (![first.x, first.y, last.x, last.y].every(Number.isFinite)) return null;
  return {
    at: (along) => pointBetween(first, last, along),
    probeRadius: clamp(Math.min(width, height) * Math.max(0, ...part.radii) * 0.58, 2, 26),
    isExtremity: part.kind === "hand" || part.kind === "foot",
  };
}

/**
 * Three disks find the limb's body, and the line shows that it runs through. With the fewest
 * samples, 8, a hand or foot needs 4 opaque ones and other parts 5.
 */
function isLimbPixelSupported(image: AlphaImage, limb: Limb | null): boolean {
  return (
    limb !== null &&
    [0.2, 0.5, 0.8].every((along) => hasOpaqueDisk(image, limb.at(along), limb.probeRadius)) &&
    opaqueLineFraction(image, limb.at(0), limb.at(1), 35) >= (limb.isExtremity ? 0.45 : 0.54)
  );
}

/**
 * The mean of the corners, not of the area. Without it neither arm can show a gap.
 */
function torsoCentroid({ torsoPolygon: corners }: RigCutout): Point | null {
  return corners.length < 3 ? null : meanPoint(...corners)!;
}

export function assessHumanLimbPixelSeparation(image: AlphaImage, cutout: RigCutout): HumanLimbPixelSeparation {
  if (!canBeProbed(image) || !cutout.enabled) {
    return { accepted: false, warnings: ["透明像素或人体切片数据不完整，无法核验真实肢体分离。"] };
  }
  const limb = (id: string) => findLimb(cutout, id, image);
  const hasGap = (a?: Point | null, b?: Point) => Boolean(a && b && hasTransparentGap(image, a, b, GAP));

  const unsupported = HUMAN_LIMB_PART_IDS.filter((id) => !isLimbPixelSupported(image, limb(id)));
  const supported = HUMAN_LIMB_PART_IDS.length - unsupported.length;
  const torso = torsoCentroid(cutout);
  // A gap at either the forearm or the hand's end is enough for an arm, but both parts must exist.
  // The legs need both of their gaps.
  const arms = LIMB_SIDES.filter((side) => {
    const [forearm, hand] = [limb(`forearm-${side}`), limb(`hand-${side}`)];
    return forearm && hand && (hasGap(torso, forearm.at(0.62)) || hasGap(torso, hand.at(1)));
  }).length;
  const legGaps = [
    hasGap(limb("shin-L")?.at(0.72), limb("shin-R")?.at(0.72)),
    hasGap(limb("foot-L")?.at(1), limb("foot-R")?.at(1)),
  ].filter(Boolean).length;
  // With no opaque pixel the first share below is 0 and already warns, so the division of `second`
  // by a zero total is never reached.
  const { largest, second, total } = measureAlphaComponents(image);

  const warnings = [
    supported < 12 && `透明图中只有 ${supported}/12 个肢体部件得到真实像素支撑；缺少：${unsupported.join("、")}。`,
    arms < 2 && `只有 ${arms}/2 条手臂与躯干之间存在连续透明通道，手臂可能仍与身体粘连。`,
    legGaps < 2 && `双腿在小腿或脚部只保留 ${legGaps}/2 处连续透明缝隙，可能交叉、融合或被阴影连接。`,
    (largest / Math.max(1, total) < 0.96 || second / total > 0.02) &&
      "前景存在过大的独立残影、地面阴影或第二主体，不能安全提交。",
  ].filter((warning) => warning !== false);
  return { accepted: warnings.length === 0, warnings };
}
