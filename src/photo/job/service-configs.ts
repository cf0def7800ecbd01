// The settings of the two services that only a production job uses. Each is null when it is not configured.
import type { ImageRegion } from "../../character/photo/image-prices";
import { Failure } from "../../shell/failure";
import { IMAGE_GENERATION_PATH } from "../cloud/image-config";
import {
  type Environment,
  type RefuseSetting,
  readApiKey,
  readEndpoint,
  readRegion,
  readTimeoutMs,
  type SettingFault,
} from "../cloud/service-settings";

/**
 * Used by both services when their own timeout setting gives no other value.
 */
const DEFAULT_TIMEOUT_MS = 600_000;

/** Each has its sentence in `packFailureTexts`. */
export type WanImageErrorCode = `wan-${
  | SettingFault
  | "api-request-failed"
  | "empty-source"
  | "image-download-failed"
  | "image-url-must-use-https"
  | "invalid-image"
  | "invalid-image-url"
  | "invalid-response"
  | "no-images-returned"
  | "request-error"
  | "response-too-large"}`;

export class WanImageProviderError extends Failure {
  override readonly name = "WanImageProviderError";
  /**
   * `declare` narrows the type without creating a field. A real field would be set up after
   * `super` and could wipe out the code that the base class has stored.
   */
  declare readonly code: WanImageErrorCode;

  /**
   * `nature` is spread last, so a caller can override `isRetryFree` or add `mayBeBilled`; its type
   * leaves `fault` out, which stays "service".
   */
  constructor(code: WanImageErrorCode, nature: Partial<Pick<Failure, "isRetryFree" | "mayBeBilled">> = {}) {
    super(code, { fault: "service", isRetryFree: false, ...nature });
  }
}

export interface KeyframeProviderConfig {
  apiKey: string;
  endpoint: string;
  region: ImageRegion;
  /** For the request and all its downloads. */
  timeoutMs: number;
}

/**
 * The key decides whether the service is configured. Without one the region and address are not
 * even read, so a mistake in them goes unreported.
 */
export function resolveKeyframeProviderConfig(env: Environment): KeyframeProviderConfig | null {
  // Puts the shared setting faults into this service's own family of codes by adding the `wan-`
  // prefix.
  const refuse: RefuseSetting = (fault) => new WanImageProviderError(`wan-${fault}`);
  const apiKey = readApiKey(env, refuse);
  if (!apiKey) return null;
  // Has to come before the endpoint, which is worked out from the region.
  const region = readRegion(env, ["HOBNEST_WAN_REGION"], refuse);
  const endpoint = readEndpoint(env, { override: "HOBNEST_WAN_API_URL", region, path: IMAGE_GENERATION_PATH }, refuse);
  return { apiKey, endpoint, region, timeoutMs: readTimeoutMs(env.HOBNEST_WAN_TIMEOUT_MS, DEFAULT_TIMEOUT_MS) };
}

/**
 * Has no leading slash on purpose: with one, joining would drop the path of the configured base.
 */
export const PHOTO_PROVIDER_PATH = "v1/photo-production/run";
/**
 * `URL.hostname` keeps the brackets around an IPv6 address, hence `[::1]`.
 */
const LOOPBACK_HOSTS = ["localhost", "127.0.0.1", "[::1]"];
const TOKEN_MAX_LENGTH = 4096;

export interface PhotoProviderConfig {
  endpoint: string;
  token: string | null;
  timeoutMs: number;
}

/**
 * A missing or blank address means not configured and gives null; a setting that is present but
 * wrong throws.
 */
export function resolvePhotoProviderConfig(env: Environment): PhotoProviderConfig | null {
  const base = env.HOBNEST_PHOTO_PROVIDER_URL?.trim();
  if (!base) return null;
  if (!URL.canParse(base)) throw new Error("HOBNEST_PHOTO_PROVIDER_URL is no address");
  const endpoint = new URL(PHOTO_PROVIDER_PATH, base.endsWith("/") ? base : `${base}/`);
  const isLoopback = LOOPBACK_HOSTS.includes(endpoint.hostname);
  // HTTPS may go to any host and plain HTTP to a loopback host; another protocol is refused even
  // there.
  if (endpoint.protocol !== "https:" && !(endpoint.protocol === "http:" && isLoopback)) {
    throw new Error("Photo provider must use HTTPS, except for a loopback development service");
  }
  // A blank token counts as none, which the next check allows on loopback hosts alone.
  const token = env.HOBNEST_PHOTO_PROVIDER_TOKEN?.trim() || null;
  if (!token && !isLoopback) throw new Error("A remote photo provider requires HOBNEST_PHOTO_PROVIDER_TOKEN");
  if (token && token.length > TOKEN_MAX_LENGTH) throw new Error("Photo provider token is unexpectedly long");
  return {
    endpoint: endpoint.href,
    token,
    timeoutMs: readTimeoutMs(env.HOBNEST_PHOTO_PROVIDER_TIMEOUT_MS, DEFAULT_TIMEOUT_MS),
  };
}
