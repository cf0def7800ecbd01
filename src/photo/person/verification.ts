// Grades a person's rig in the page by the gates that the main process applies again on commit.
import { findPart, HUMAN_LIMB_PART_IDS } from "../../rig/cutout/cutout";
import { type Moment, toTimestamp } from "../../rig/document/create";
import type { RigDocument } from "../../rig/document/rig-document";
import { boneIdsOf, type SkeletonDefinition } from "../../rig/skeleton/definition";
import type { AlphaImage } from "../commit/alpha-probes";
import { aspectOf } from "../commit/assessment";
import { hasSoundHumanRig, LEAST_HUMAN_CONFIDENCE, MOST_LIMB_OVERLAP } from "../commit/commit-contract";
import { assessHumanLimbPixelSeparation, type HumanLimbPixelSeparation } from "../commit/human-limb-pixels";
import { assessHumanStandardSkeleton } from "../commit/standard-skeleton";

const HUMAN_RIG_REQUIRED_BONE_IDS = [
  ...["root", "head", "armL", "forearmL", "handL", "armR", "forearmR", "handR"],
  ...["thighL", "shinL", "footL", "thighR", "shinR", "footR"],
];

export interface HumanPhotoRigAnalysis {
  skeleton: SkeletonDefinition;
  /** What automatic rigging made, accepted or not. */
  candidateDocument: RigDocument;
  /** The candidate stamped as verified; null unless it is accepted. */
  document: RigDocument | null;
  accepted: boolean;
  /** The pose passes, but not the figure: it is torn, or its limbs run together. */
  isCutoutAtFault: boolean;
  /** In Chinese, as a rig document stores them. */
  warnings: string[];
}

/** Returns a copy stamped as verified, or null when the document fails a gate. */
export function verifyHumanArticulation(
  document: RigDocument,
  pixels: HumanLimbPixelSeparation | undefined,
  now: Moment,
): RigDocument | null {
  const { image, rig } = document;
  const passes =
    hasSoundHumanRig(document) &&
    image.hasAlpha === true &&
    rig.cutout.enabled &&
    HUMAN_LIMB_PART_IDS.every((id) => findPart(rig.cutout, id)?.enabled) &&
    assessHumanStandardSkeleton(rig.skeleton, aspectOf(image)).accepted &&
    pixels?.accepted;
  if (!passes) return null;
  const cutout = { ...rig.cutout, automatedArticulationVerified: true };
  return { ...document, updatedAt: toTimestamp(now), rig: { ...rig, cutout } };
}

export function gradeHumanRig(candidate: RigDocument, picture: AlphaImage, now: Moment): HumanPhotoRigAnalysis {
  const { skeleton, automation, cutout } = candidate.rig;
  const confidence = automation.keypointConfidence ?? 0;
  const missing = HUMAN_RIG_REQUIRED_BONE_IDS.filter((id) => !boneIdsOf(skeleton).has(id));
  const geometry = assessHumanStandardSkeleton(skeleton, aspectOf(picture));
  const pixels = assessHumanLimbPixelSeparation(picture, cutout);
  const hasAllParts = cutout.enabled && cutout.parts.length === HUMAN_LIMB_PART_IDS.length;
  const warnings = [
    automation.keypointSource !== "mediapipe-pose" && "未稳定识别到完整人体，已拒绝仅靠模板猜测的绑骨结果。",
    ...automation.warnings,
    ...geometry.warnings,
    ...pixels.warnings,
    confidence < LEAST_HUMAN_CONFIDENCE && "人体关键点置信度低于 65%。",
    !hasAllParts && "没有生成完整的 12 个独立手臂、手掌、腿部与脚部切片。",
    missing.length > 0 && `人体骨链缺失：${missing.join("、")}。`,
    cutout.quality.limbTorsoOverlap >= MOST_LIMB_OVERLAP && "手臂与躯干存在明显重叠，无法保证 12 个肢体拆件互不粘连。",
  ].filter((warning) => warning !== false);
  const document = missing.length === 0 ? verifyHumanArticulation(candidate, pixels, now) : null;
  return {
    skeleton,
    candidateDocument: candidate,
    document,
    accepted: document !== null,
    isCutoutAtFault: hasSoundHumanRig(candidate) && geometry.accepted && !pixels.accepted,
    warnings,
  };
}
