/*
 * Gathers from the environment what the video client needs for its requests: the key, the region,
 * both addresses and the time limit. A missing key gives null, while a wrong setting throws an
 * error that names it.
 */
import type { ImageRegion } from "../../character/photo/image-prices";
import {
  type Environment,
  type RefuseSetting,
  readApiKey,
  readEndpoint,
  readRegion,
  readTimeoutMs,
} from "../../photo/cloud/service-settings";
import { WanVideoProviderError } from "./video-errors";

export const VIDEO_SUBMISSION_PATH = "/api/v1/services/aigc/video-generation/video-synthesis";
export const VIDEO_TASK_PATH = "/api/v1/tasks/";

export interface VideoProviderConfig {
  apiKey: string;
  endpoint: string;
  /** A task's id is appended to it. */
  taskEndpoint: string;
  region: ImageRegion;
  /** How long one submission, or one wait, may take. */
  timeoutMs: number;
}

const ADDRESS_SETTING = "HOBNEST_WAN_VIDEO_API_URL";

/**
 * Builds the error and leaves the throwing to its user: invalid-endpoint becomes
 * wan-video-invalid-endpoint.
 */
const refuse: RefuseSetting = (fault, setting) =>
  new WanVideoProviderError(`wan-video-${fault}`, { fault: "user", isRetryFree: true, setting });

/** Null without a key. It throws for the first setting that is wrong. */
export function resolveVideoProviderConfig(env: Environment): VideoProviderConfig | null {
  const apiKey = readApiKey(env, refuse);
  // Leaves before the other settings are read, so a wrong region or address goes unreported until
  // there is a key.
  if (!apiKey) return null;
  const region = readRegion(env, ["HOBNEST_WAN_VIDEO_REGION", "HOBNEST_WAN_REGION"], refuse);
  const endpoint = readEndpoint(env, { override: ADDRESS_SETTING, region, path: VIDEO_SUBMISSION_PATH }, refuse);
  const { origin, username, password, search, hash } = new URL(endpoint);
  if (username || password || search || hash) throw refuse("invalid-endpoint", ADDRESS_SETTING);
  const timeoutMs = readTimeoutMs(env.HOBNEST_WAN_VIDEO_TIMEOUT_MS, 600_000);
  return { apiKey, endpoint, taskEndpoint: origin + VIDEO_TASK_PATH, region, timeoutMs };
}
