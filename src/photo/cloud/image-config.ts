/*
 * Builds the configuration of the image service from environment variables. The key is read first
 * and decides whether there is a configuration at all; the region comes next, because the endpoint
 * depends on it. A wrong setting ends the reading with an error that carries the name of its
 * variable, so callers get either a complete configuration, null or an exception.
 */
import {
  type ImageRegion,
  PHOTO_IMAGE_MODELS,
  type PhotoModelChoice,
  STANDARD_POSE_MODELS,
  type StandardPoseModel,
} from "../../character/photo/image-prices";
import { QwenImageProviderError } from "./provider-error";
import {
  type Environment,
  type RefuseSetting,
  readApiKey,
  readEndpoint,
  readRegion,
  readTimeoutMs,
  type SettingFault,
} from "./service-settings";

export const IMAGE_GENERATION_PATH = "/api/v1/services/aigc/multimodal-generation/generation";

export interface ImageProviderConfig {
  apiKey: string;
  /**
   * The full address of the route, with its path, unless a setting overrides it.
   */
  endpoint: string;
  /** Repairs limbs and draws the key poses of actions. */
  model: PhotoModelChoice["model"];
  humanModel: StandardPoseModel;
  animalModel: StandardPoseModel;
  ultraFullBodyModel: StandardPoseModel;
  region: ImageRegion;
  /** How long one generation request may take. */
  timeoutMs: number;
}

/**
 * Makes the error but doesn't throw it; that is left to whoever calls it.
 */
const refuse: RefuseSetting = (fault, setting) =>
  new QwenImageProviderError(`qwen-${fault}`, { fault: "user", setting });

/** Null without a key. It throws for the first setting that is wrong. */
export function resolveImageProviderConfig(env: Environment): ImageProviderConfig | null {
  // Ahead of all else, so that someone without a key is not bothered about other settings.
  const apiKey = readApiKey(env, refuse);
  if (!apiKey) return null;
  const region = readRegion(env, ["HOBNEST_QWEN_REGION"], refuse);
  function readModel<Model extends string>(
    setting: string,
    models: readonly Model[],
    fallback: Model,
    fault: SettingFault = "invalid-standard-pose-model",
  ): Model {
    // `||` rather than `??`, so that a variable that is set but blank also gets the fallback.
    const name = env[setting]?.trim() || fallback;
    // Searching the list turns a plain string into a `Model` without a cast. Case counts.
    const model = models.find((known) => known === name);
    if (!model) throw refuse(fault, setting);
    return model;
  }
  // Properties are evaluated from top to bottom, so with several wrong settings a bad endpoint is
  // reported before a bad model.
  return {
    apiKey,
    region,
    endpoint: readEndpoint(
      env,
      { override: "HOBNEST_QWEN_IMAGE_API_URL", region, path: IMAGE_GENERATION_PATH },
      refuse,
    ),
    timeoutMs: readTimeoutMs(env.HOBNEST_QWEN_TIMEOUT_MS, 330_000),
    model: readModel("HOBNEST_PHOTO_IMAGE_MODEL", PHOTO_IMAGE_MODELS, "qwen-image-2.0", "invalid-model"),
    humanModel: readModel("HOBNEST_HUMAN_IMAGE_MODEL", STANDARD_POSE_MODELS, "wan2.6-image"),
    animalModel: readModel("HOBNEST_ANIMAL_IMAGE_MODEL", STANDARD_POSE_MODELS, "wan2.6-image"),
    ultraFullBodyModel: readModel(
      "HOBNEST_ULTRA_FULL_BODY_IMAGE_MODEL",
      STANDARD_POSE_MODELS,
      "qwen-image-edit-max-2026-01-16",
    ),
  };
}
