import { createAnimalSegmentCutout } from "../../rig/cutout/animal-cutout";
import { type AnimalRigReadiness, checkAnimalRigReadiness } from "../../rig/cutout/animal-readiness";
import { createRigDocument } from "../../rig/document/create";
import type { RigDocument } from "../../rig/document/rig-document";
import type { SkeletonDefinition } from "../../rig/skeleton/definition";
import type { AlphaImage } from "../commit/alpha-probes";
import { aspectOf } from "../commit/assessment";
import { passesAnimalContract } from "../commit/commit-contract";
import { assessAnimalStandardSkeleton } from "../commit/standard-skeleton";
import { generateSemanticLayers } from "../person/semantic-layers";
import { analyzeKeypoints } from "./animal-pose-analysis";
import { summarizeAnimalKeypoints } from "./keypoint-summary";
import type { AnimalKeypoint, AnimalSpecies } from "./keypoints";
import {
  type AnimalLimbPixelSeparation,
  type AnimalLimbSeparation,
  assessAnimalLimbPixelSeparation,
  assessAnimalLimbSeparation,
} from "./limb-separation";

export interface AnimalPhotoRigDraft {
  species: AnimalSpecies;
  imageWidth: number;
  imageHeight: number;
  landmarks: AnimalKeypoint[];
  /** The template where the keypoints could not be trusted. */
  skeleton: SkeletonDefinition;
  /** Whether the commit will take it. Only then is there a `document`. */
  accepted: boolean;
  document: RigDocument | null;
  confidence: number;
  geometryScore: number;
  actionReadiness: AnimalRigReadiness;
  limbSeparation: AnimalLimbSeparation;
  pixelLimbSeparation: AnimalLimbPixelSeparation;
  requiresSeparatedLimbs: boolean;
  /** Accepted, although the legs don't stand as clear of each other as was asked. */
  assistedBinding: boolean;
  reliableKeypointCount: number;
  weakKeypointNames: string[];
  warnings: string[];
}

export interface AnimalFindings {
  /** The cut-out, at its own size. */
  picture: AlphaImage;
  species: AnimalSpecies;
  landmarks: AnimalKeypoint[];
  /** Stands in for the keypoints that were not found. */
  template: SkeletonDefinition;
  requireSeparatedLimbs: boolean;
  rigId: string;
  now: Date;
}

function buildDocument(
  { picture, species, rigId, now }: AnimalFindings,
  skeleton: SkeletonDefinition,
  confidence: number,
): RigDocument {
  const { width: imageWidth, height: imageHeight } = picture;
  const plain = createRigDocument({
    skeleton,
    species,
    rigId,
    now,
    selectionMode: "explicit",
    imageWidth,
    imageHeight,
    hasAlpha: true,
  });
  const { mesh } = plain.rig;
  const { layers, triangleLayerIds } = generateSemanticLayers(skeleton, mesh.columns, mesh.rows);
  return {
    ...plain,
    layers,
    rig: {
      ...plain.rig,
      mesh: { ...mesh, triangleLayerIds },
      cutout: createAnimalSegmentCutout(skeleton, species),
      automation: {
        keypointSource: "rtmpose-ap10k",
        keypointConfidence: confidence,
        layerSource: "skeleton-semantic",
        lastRunAt: now.toISOString(),
        warnings: [],
      },
    },
  };
}

const assistedWarning = (legs: number) =>
  `已按可用关键点直接绑骨：${legs}/4 条腿链具有清晰像素轮廓；其余远侧肢体使用固定斜侧姿势位置补全，透明缝隙仅作诊断、不再阻止绑骨。`;

/** Grades what the network found. The contract of the commit decides; legs that touch only add warnings. */
export function draftAnimalRig(findings: AnimalFindings): AnimalPhotoRigDraft {
  const { picture, species, landmarks, template, requireSeparatedLimbs } = findings;
  const { skeleton, confidence, accepted: isDetected } = analyzeKeypoints(landmarks, template, species);
  const document = buildDocument(findings, skeleton, confidence);
  const geometry = assessAnimalStandardSkeleton(skeleton, species, aspectOf(picture));
  const limbSeparation = assessAnimalLimbSeparation(landmarks, aspectOf(picture));
  const pixelLimbSeparation = assessAnimalLimbPixelSeparation(picture, landmarks);
  const actionReadiness = checkAnimalRigReadiness(document.rig);

  const accepted = isDetected && passesAnimalContract(document, species, picture);
  const separations = requireSeparatedLimbs ? [limbSeparation, pixelLimbSeparation] : [];
  const assistedBinding = accepted && separations.some((separation) => !separation.accepted);
  const summary = summarizeAnimalKeypoints(landmarks, accepted);
  const warnings = [
    ...summary.warnings,
    ...geometry.warnings,
    ...(assistedBinding ? [assistedWarning(pixelLimbSeparation.supportedChainCount)] : []),
    ...separations.flatMap((separation) => separation.warnings),
    ...document.rig.cutout.quality.warnings,
    ...(actionReadiness.ready ? [] : [actionReadiness.message]),
  ];
  document.rig.automation.warnings.push(...warnings);
  return {
    ...summary,
    species,
    imageWidth: picture.width,
    imageHeight: picture.height,
    landmarks,
    skeleton: isDetected ? skeleton : template,
    accepted,
    document: accepted ? document : null,
    confidence,
    geometryScore: geometry.score,
    actionReadiness,
    limbSeparation,
    pixelLimbSeparation,
    requiresSeparatedLimbs: requireSeparatedLimbs,
    assistedBinding,
    warnings,
  };
}
