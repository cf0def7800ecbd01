// Fits a skeleton to a picture by the local models. Where one fails, the given skeleton stays and a warning is stored.
import { createAnimalSegmentCutout } from "../../../rig/cutout/animal-cutout";
import { createEmptyCutout, type RigCutout } from "../../../rig/cutout/cutout";
import { buildLimbCutout } from "../../../rig/cutout/limb-cutout";
import { applyRigEditorChanges, rebaseRigDocument } from "../../../rig/document/edits";
import type { RigAutomation, RigDocument } from "../../../rig/document/rig-document";
import { storedRigTexts } from "../../../rig/document/stored-texts";
import { DEFAULT_RIG_LAYER_ID, type RigLayer } from "../../../rig/mesh/layers";
import { naturalSize } from "../../../rig/mesh/mesh";
import { computeSkinWeights } from "../../../rig/mesh/skin-weights";
import { cloneSkeleton, type SkeletonDefinition } from "../../../rig/skeleton/definition";
import type { RigSpecies } from "../../../rig/species";
import { logFor } from "../../../shell/log";
import type { Picture } from "../../../shell/window/surface";
import { detectAnimalPose } from "../../animal/window/animal-pose";
import { hasModel } from "../../models/window/model-files";
import type { PersonCategoryMask } from "../../vision/sightings";
import { vision } from "../../vision/window/vision";
import { buildPersonCutout } from "../person-cutout";
import { generateSemanticLayers } from "../semantic-layers";
import { fitHumanoidSkeletonFromLandmarks } from "../skeleton-fit";

/**
 * A person goes through "personModel", "layers" and "done"; a quadruped or rabbit through
 * "animalModel" and "done". Any other species reports "done" alone, since no model runs for it.
 */
export type RiggingStage = "personModel" | "layers" | "animalModel" | "done";

export interface AutomaticRiggingOptions {
  species: RigSpecies;
  columns?: number;
  rows?: number;
  /**
   * Aborting makes the run reject instead of falling back to the given skeleton.
   */
  signal?: AbortSignal;
  onProgress?(stage: RiggingStage): void;
}

export interface AutomaticRiggingResult {
  skeleton: SkeletonDefinition;
  layers: RigLayer[];
  triangleLayerIds: string[];
  cutout: RigCutout;
  automation: RigAutomation;
  /** What has kept the model from looking for joints. */
  failure?: unknown;
}

/** What the models have found; the rest falls back. */
interface Findings {
  /**
   * Undefined when the model threw and null when it ran without a usable fit. Both lead to the
   * given skeleton; only the warning and `failure` tell them apart.
   */
  fit?: { skeleton: SkeletonDefinition; confidence: number } | null;
  /**
   * Left out, it becomes an empty cutout.
   */
  cutout?: RigCutout;
  mask?: PersonCategoryMask | null;
  failure?: unknown;
  warnings: string[];
}

const log = logFor("photo");

/** A document stores its warnings in Chinese. The cause is for the log. */
function warningOf(key: keyof typeof storedRigTexts, cause?: unknown): string {
  const warning = storedRigTexts[key]["zh-CN"];
  // An outcome without a cause, such as a picture with no person in it, is stored as a warning but
  // not logged.
  if (cause) log.warn(warning, cause);
  return warning;
}

async function findPerson(
  picture: Picture,
  skeleton: SkeletonDefinition,
  { signal, onProgress }: AutomaticRiggingOptions,
) {
  // The cutout starts from the given skeleton, so there is one even when the pose model throws or
  // finds nobody. A successful fit replaces it below.
  const found: Findings = { cutout: buildLimbCutout(skeleton), warnings: [] };
  onProgress?.("personModel");
  try {
    // Nobody found becomes an empty list, which falls short of the full landmark count that the
    // fit demands.
    const landmarks = (await vision.findPerson(picture, signal))?.landmarks ?? [];
    found.fit = fitHumanoidSkeletonFromLandmarks(skeleton, landmarks);
    if (found.fit) found.cutout = buildPersonCutout(found.fit.skeleton, landmarks, naturalSize(picture));
    else found.warnings.push(warningOf("noPerson"));
  } catch (error) {
    found.warnings.push(warningOf("noPoseModel", error));
    // Only the pose model's error is passed on as a failure. Without it there are no joints,
    // whereas a failed segmenter merely costs the layers their mask.
    found.failure = error;
  }
  // The catch above also swallows the error of a canceled model. Throwing here keeps a canceled
  // run from going on to the segmenter.
  signal?.throwIfAborted();
  onProgress?.("layers");
  try {
    // That it has not been fetched is nothing to warn of: the nearest bone serves nearly as well.
    if (await hasModel("segmenter")) found.mask = await vision.segmentPersonCategories(picture, signal);
  } catch (error) {
    found.warnings.push(warningOf("noSegmenter", error));
  }
  return found;
}

async function findAnimal(
  picture: Picture,
  skeleton: SkeletonDefinition,
  { species, signal, onProgress }: AutomaticRiggingOptions,
): Promise<Findings> {
  // These are the two species that the animal model is asked about. The rest keep the given
  // skeleton, get an empty cutout and store a warning.
  if (species !== "quadruped" && species !== "rabbit") {
    return { warnings: [warningOf("otherSpecies")] };
  }
  onProgress?.("animalModel");
  try {
    const fit = await detectAnimalPose(picture, skeleton, species, signal);
    if (!fit) return { warnings: [warningOf("noAnimal")] };
    return { fit, cutout: createAnimalSegmentCutout(fit.skeleton, species), warnings: [] };
  } catch (error) {
    // Cancellation lands here too, but the caller checks the signal before it uses these findings.
    return { warnings: [warningOf("noAnimalModel", error)], failure: error };
  }
}

export async function runAutomaticRigging(
  picture: Picture,
  given: SkeletonDefinition,
  options: AutomaticRiggingOptions,
): Promise<AutomaticRiggingResult> {
  const isHuman = options.species === "human";
  const found = await (isHuman ? findPerson : findAnimal)(picture, given, options);
  // A canceled model has not failed, and nothing is to fall back.
  options.signal?.throwIfAborted();
  // Whatever the finders left undefined falls back here, so the code below need not know which
  // model ran or failed.
  const { fit, mask, cutout = createEmptyCutout(), failure } = found;
  const skeleton = fit?.skeleton ?? cloneSkeleton(given);
  const detector = isHuman ? "mediapipe-pose" : "rtmpose-ap10k";
  // Source and confidence go together: without a fit they are "heuristic" and null.
  // `gradeHumanRig` then counts the confidence as 0 and warns about any source but
  // "mediapipe-pose".
  const automation: RigAutomation = {
    keypointSource: fit ? detector : "heuristic",
    keypointConfidence: fit?.confidence ?? null,
    layerSource: mask ? "mediapipe-selfie" : "skeleton-semantic",
    lastRunAt: new Date().toISOString(),
    warnings: [...found.warnings, ...cutout.quality.warnings],
  };
  // Without a mask the layers rest on the skeleton alone, which `layerSource` records as
  // "skeleton-semantic".
  const layering = generateSemanticLayers(skeleton, options.columns, options.rows, mask);
  options.onProgress?.("done");
  return { skeleton, ...layering, cutout, automation, failure };
}

/** Returns the document with what automatic rigging finds in its picture. Nothing is saved. */
export async function refinePhotoRigDocument(
  picture: Picture,
  document: RigDocument,
  onProgress?: AutomaticRiggingOptions["onProgress"],
  signal?: AbortSignal,
): Promise<RigDocument> {
  const { species, skeleton, mesh } = document.rig;
  // The document's own grid goes both to the layers and to the skin weights below. Were the two to
  // differ, the weights would not match the mesh's vertices.
  const { columns, rows } = mesh;
  const result = await runAutomaticRigging(picture, skeleton, { species, columns, rows, signal, onProgress });
  const { width: imageWidth, height: imageHeight } = naturalSize(picture);
  const now = new Date();
  // The document is first moved onto the new skeleton and picture size, and the findings are
  // applied to that result. The constraints below are therefore taken from `rebased`, not from the
  // document passed in.
  const rebased = rebaseRigDocument(document, result.skeleton, { now, imageWidth, imageHeight });
  return applyRigEditorChanges(rebased, {
    ...result,
    now,
    weightMode: "auto",
    weights: computeSkinWeights(result.skeleton, columns, rows),
    constraints: rebased.constraints,
    // The layer that was selected may be gone.
    editor: { selectedLayerId: DEFAULT_RIG_LAYER_ID },
  });
}
