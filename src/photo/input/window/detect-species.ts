import { analyzeSubject } from "../../../rig/fit/window/fit-skeleton";
import { QUADRUPED_SKELETON } from "../../../rig/skeleton/presets";
import { logFor } from "../../../shell/log";
import type { Picture } from "../../../shell/window/surface";
import { untilAborted } from "../../../shell/window/until-aborted";
import { detectAnimalPose } from "../../animal/window/animal-pose";
import type { ModelAbsence } from "../../models/fetched-models";
import { findModelAbsence } from "../../models/window/model-files";
import { assessHumanPhotoPresenceLandmarks } from "../../vision/pose";
import { vision } from "../../vision/window/vision";

const log = logFor("photo");

export type PhotoSpecies = "human" | "animal";

export interface PhotoSpeciesResult {
  species: PhotoSpecies | "unknown";
  confidence: number;
  /** Without the model no animal can be recognized, whatever the photo shows. */
  animalModelAbsence: ModelAbsence | null;
}

/** Asks the local models what a photo shows. One that can't run has seen nothing; only canceling makes this fail. */
export async function detectPhotoSpecies(
  picture: Picture,
  signal?: AbortSignal,
  onStage?: (asking: PhotoSpecies) => void,
): Promise<PhotoSpeciesResult> {
  const animalModelAbsence = await findModelAbsence("animalPose");
  const guess = analyzeSubject(picture).species;
  const look = {
    human: async () => assessHumanPhotoPresenceLandmarks(await vision.glimpsePose(picture, signal)),
    animal: () => detectAnimalPose(picture, QUADRUPED_SKELETON, guess === "rabbit" ? "rabbit" : "quadruped", signal),
  };
  // Each model takes some of the other's subjects for its own, so the likelier one is asked first.
  const order: PhotoSpecies[] = guess === "human" ? ["human", "animal"] : ["animal", "human"];
  for (const species of animalModelAbsence ? (["human"] as const) : order) {
    signal?.throwIfAborted();
    onStage?.(species);
    const seen = await untilAborted<{ confidence: number } | null>(look[species](), signal).catch((error) => {
      signal?.throwIfAborted();
      log.warn(`The model that sees the species "${species}" is not available:`, error);
    });
    if (seen) return { species, confidence: seen.confidence, animalModelAbsence };
  }
  return { species: "unknown", confidence: 0, animalModelAbsence };
}
