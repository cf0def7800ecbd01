/*
 * Turns keypoints and a cut-out into a graded rig. `draftAnimalRig` fits a skeleton and builds the
 * whole document from it before it decides, since the contract judges a document and not
 * keypoints. Detection and contract together decide acceptance; the geometry and readiness checks
 * add warnings, and the separation checks also set the assisted flag. The warnings go into the
 * document last, because some are read from that document.
 */
import { createAnimalSegmentCutout } from "../../rig/cutout/animal-cutout";
import { checkAnimalRigReadiness } from "../../rig/cutout/animal-readiness";
import { createRigDocument } from "../../rig/document/create";
import type { RigDocument } from "../../rig/document/rig-document";
import type { SkeletonDefinition } from "../../rig/skeleton/definition";
import type { AlphaImage } from "../commit/alpha-probes";
import { aspectOf } from "../commit/assessment";
import { passesAnimalContract } from "../commit/commit-contract";
import { assessAnimalStandardSkeleton } from "../commit/standard-skeleton";
import { generateSemanticLayers } from "../person/semantic-layers";
import { analyzeKeypoints } from "./animal-pose-analysis";
import { keypointWarnings } from "./keypoint-warnings";
import { type AnimalKeypoint, type AnimalSpecies, isReliable } from "./keypoints";
import { assessAnimalLimbPixelSeparation, assessAnimalLimbSeparation } from "./limb-separation";

export interface AnimalPhotoRigDraft {
  /** The template where the keypoints could not be trusted. */
  skeleton: SkeletonDefinition;
  /** Whether the commit will take it. Only then is there a `document`. */
  accepted: boolean;
  document: RigDocument | null;
  /** Accepted, although the legs don't stand as clear of each other as was asked. */
  assistedBinding: boolean;
  /**
   * Counted over all landmarks, also when the draft is refused.
   */
  reliableKeypointCount: number;
  warnings: string[];
}

export interface AnimalFindings {
  /** The cut-out, at its own size. */
  picture: AlphaImage;
  species: AnimalSpecies;
  /**
   * Here x and y are shares of the picture's width and height, which is why the geometric checks
   * also need its aspect.
   */
  landmarks: AnimalKeypoint[];
  /** Stands in for the keypoints that were not found. */
  template: SkeletonDefinition;
  /**
   * False skips both separation checks with their warnings, so `assistedBinding` stays false.
   */
  requireSeparatedLimbs: boolean;
  rigId: string;
  /**
   * Dates the document and its automation run alike. An invalid date throws in `toISOString`.
   */
  now: Date;
}

/**
 * Adds layers, cutout and automation to a plain document, copying each level that it changes.
 * `automation.warnings` starts empty and is filled by `draftAnimalRig`.
 */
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
  // The layer ids belong to the triangles of one grid, so its columns and rows are taken from the
  // mesh that this document holds.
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

/**
 * Tells the user how many of the four leg chains have a clear outline in the pixels, that the
 * remaining far limbs were placed by a fixed pose, and that gaps are only a diagnosis.
 */
const assistedWarning = (legs: number) =>
  `已按可用关键点直接绑骨：${legs}/4 条腿链具有清晰像素轮廓；其余远侧肢体使用固定斜侧姿势位置补全，透明缝隙仅作诊断、不再阻止绑骨。`;

/** Grades what the network found. The contract of the commit decides; legs that touch only add warnings. */
export function draftAnimalRig(findings: AnimalFindings): AnimalPhotoRigDraft {
  const { picture, species, landmarks, template, requireSeparatedLimbs } = findings;
  const { skeleton, confidence, accepted: isDetected } = analyzeKeypoints(landmarks, template, species);
  // Built even when detection failed: the cutout's quality and the readiness message belong to the
  // warnings of a refused draft too.
  const document = buildDocument(findings, skeleton, confidence);
  const geometry = assessAnimalStandardSkeleton(skeleton, species, aspectOf(picture));
  const pixels = assessAnimalLimbPixelSeparation(picture, landmarks);
  const readiness = checkAnimalRigReadiness(document.rig);

  const accepted = isDetected && passesAnimalContract(document, species, picture);
  const separations = requireSeparatedLimbs ? [assessAnimalLimbSeparation(landmarks, aspectOf(picture)), pixels] : [];
  // One failed check of the two is enough, but a refused draft is never assisted. With no checks
  // asked for, `some` is false on the empty list.
  const assistedBinding = accepted && separations.some((separation) => !separation.accepted);
  const warnings = [
    ...keypointWarnings(landmarks, accepted),
    ...geometry.warnings,
    ...(assistedBinding ? [assistedWarning(pixels.supportedChainCount)] : []),
    ...separations.flatMap((separation) => separation.warnings),
    ...document.rig.cutout.quality.warnings,
    ...(readiness.ready ? [] : [readiness.message]),
  ];
  // Copies the strings, so the list in the document and the one returned are separate arrays. A
  // later change to one doesn't reach the other.
  document.rig.automation.warnings.push(...warnings);
  return {
    skeleton: isDetected ? skeleton : template,
    accepted,
    document: accepted ? document : null,
    assistedBinding,
    reliableKeypointCount: landmarks.filter(isReliable).length,
    warnings,
  };
}
