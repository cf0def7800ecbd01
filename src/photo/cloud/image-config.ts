import {
  type ImageRegion,
  PHOTO_IMAGE_MODELS,
  type PhotoModelChoice,
  STANDARD_POSE_MODELS,
  type StandardPoseModel,
} from "../../character/photo/image-prices";
import { type QwenImageErrorCode, QwenImageProviderError } from "./provider-error";
import {
  type Environment,
  type RefuseSetting,
  readApiKey,
  readEndpoint,
  readRegion,
  readTimeoutMs,
} from "./service-settings";

export const IMAGE_GENERATION_PATH = "/api/v1/services/aigc/multimodal-generation/generation";

export interface ImageProviderConfig {
  apiKey: string;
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

const refuse: RefuseSetting = (fault) => new QwenImageProviderError(`qwen-${fault}`);

function oneOf<Model extends string>(models: readonly Model[], name: string, code: QwenImageErrorCode): Model {
  const model = models.find((known) => known === name);
  if (!model) throw new QwenImageProviderError(code);
  return model;
}

/** Null without a key. It throws for the first setting that is wrong. */
export function resolveImageProviderConfig(env: Environment): ImageProviderConfig | null {
  const apiKey = readApiKey(env, refuse);
  if (!apiKey) return null;
  const region = readRegion(env.DASHSCOPE_REGION ?? env.HOBNEST_QWEN_REGION, refuse);
  const poseModel = (value: string | undefined, fallback: StandardPoseModel) =>
    oneOf(STANDARD_POSE_MODELS, value?.trim() || fallback, "qwen-invalid-standard-pose-model");
  return {
    apiKey,
    region,
    endpoint: readEndpoint(
      env,
      { override: env.HOBNEST_QWEN_IMAGE_API_URL, region, path: IMAGE_GENERATION_PATH },
      refuse,
    ),
    timeoutMs: readTimeoutMs(env.HOBNEST_QWEN_TIMEOUT_MS, 330_000),
    model: oneOf(PHOTO_IMAGE_MODELS, env.HOBNEST_PHOTO_IMAGE_MODEL?.trim() || "qwen-image-2.0", "qwen-invalid-model"),
    humanModel: poseModel(env.HOBNEST_HUMAN_IMAGE_MODEL, "wan2.6-image"),
    animalModel: poseModel(env.HOBNEST_ANIMAL_IMAGE_MODEL, "wan2.6-image"),
    ultraFullBodyModel: poseModel(env.HOBNEST_ULTRA_FULL_BODY_IMAGE_MODEL, "qwen-image-edit-max-2026-01-16"),
  };
}
