import type { RigSpecies } from "../../rig/species";
import type { LocaleRow } from "../../shell/texts";
import { type ImageRegion, type StandardPoseModel, standardPoseImagePrice } from "./image-prices";

const DEFAULT_STANDARD_POSE_MODEL: StandardPoseModel = "wan2.6-image";

/** What of the image provider's settings decides how a standard pose is made. */
export interface StandardPoseSettings {
  region: ImageRegion;
  humanModel?: StandardPoseModel;
  animalModel?: StandardPoseModel;
}

/** Whether the cloud can draw a standard pose, and on what terms. */
export interface StandardPoseCapability {
  configured: boolean;
  provider: "qwen" | null;
  model: StandardPoseModel | null;
  region: ImageRegion | null;
  /** The price of one picture. */
  estimatedUsd: number | null;
  /** What is wrong with a setting, which keeps the cloud from being configured. */
  fault?: LocaleRow;
}

export function computeStandardPoseCapability(
  settings: StandardPoseSettings | null | undefined,
  species: RigSpecies = "human",
): StandardPoseCapability {
  if (!settings) {
    return { configured: false, provider: null, model: null, region: null, estimatedUsd: null };
  }
  const { region, humanModel, animalModel } = settings;
  const model = (species === "human" ? humanModel : animalModel) ?? DEFAULT_STANDARD_POSE_MODEL;
  const estimatedUsd = standardPoseImagePrice(model, region);
  return { configured: true, provider: "qwen", model, region, estimatedUsd };
}
