// What the cloud's clients of pictures, keyframes and videos read from the environment in the same way.
import type { ImageRegion } from "../../character/photo/image-prices";
import { clamp } from "../../shell/numbers";

export type Environment = Readonly<Record<string, string | undefined>>;

export type SettingFault =
  | "api-key-too-long"
  | "plan-key-not-supported"
  | "invalid-region"
  | "invalid-endpoint"
  | "endpoint-must-use-https"
  | "invalid-workspace-id"
  | "invalid-model"
  | "invalid-standard-pose-model";

/** Makes a client's own error of a fault in the named setting. Its code begins with the client's own prefix. */
export type RefuseSetting = (fault: SettingFault, setting: string) => Error;

const API_KEY_MAX_LENGTH = 4096;
const PLAN_KEY_PREFIX = "sk-sp-";
const WORKSPACE_ID_PATTERN = /^[a-zA-Z0-9][a-zA-Z0-9-]{0,127}$/;
const WORKSPACE_HOST_SUFFIX = "maas.aliyuncs.com";

const REGIONS = {
  beijing: { id: "cn-beijing", host: "dashscope.aliyuncs.com" },
  singapore: { id: "ap-southeast-1", host: "dashscope-intl.aliyuncs.com" },
} satisfies Record<ImageRegion, { id: string; host: string }>;

/** Null when there is none, and so no service. */
export function readApiKey(env: Environment, refuse: RefuseSetting): string | null {
  const key = env.DASHSCOPE_API_KEY?.trim();
  if (!key) return null;
  if (key.length > API_KEY_MAX_LENGTH) throw refuse("api-key-too-long", "DASHSCOPE_API_KEY");
  if (key.startsWith(PLAN_KEY_PREFIX)) throw refuse("plan-key-not-supported", "DASHSCOPE_API_KEY");
  return key;
}

/** By its name or its id; none is Beijing. The first of the settings that is there holds, even when it is blank. */
export function readRegion(env: Environment, ownSettings: readonly string[], refuse: RefuseSetting): ImageRegion {
  const setting = ["DASHSCOPE_REGION", ...ownSettings].find((name) => env[name] !== undefined) ?? "DASHSCOPE_REGION";
  const name = env[setting]?.trim().toLowerCase();
  if (!name || name === "beijing" || name === REGIONS.beijing.id) return "beijing";
  if (name === "singapore" || name === REGIONS.singapore.id) return "singapore";
  throw refuse("invalid-region", setting);
}

interface EndpointChoice {
  /** The setting whose whole address takes the place of the service's own, unless it is blank. */
  override: string;
  region: ImageRegion;
  path: string;
}

/** The address to which requests go: the override, else the workspace's host, else the region's. */
export function readEndpoint(
  env: Environment,
  { override, region, path }: EndpointChoice,
  refuse: RefuseSetting,
): string {
  const address = env[override]?.trim();
  if (address) {
    if (!URL.canParse(address)) throw refuse("invalid-endpoint", override);
    if (new URL(address).protocol !== "https:") throw refuse("endpoint-must-use-https", override);
    return address;
  }
  const workspaceId = env.DASHSCOPE_WORKSPACE_ID?.trim();
  if (!workspaceId) return `https://${REGIONS[region].host}${path}`;
  if (!WORKSPACE_ID_PATTERN.test(workspaceId)) throw refuse("invalid-workspace-id", "DASHSCOPE_WORKSPACE_ID");
  return `https://${workspaceId}.${REGIONS[region].id}.${WORKSPACE_HOST_SUFFIX}${path}`;
}

/** From 30 seconds to 15 minutes. A blank value counts as 0; only one that is absent or no number gives the default. */
export function readTimeoutMs(value: string | undefined, defaultMs: number): number {
  const milliseconds = Number(value);
  return Number.isFinite(milliseconds) ? clamp(Math.round(milliseconds), 30_000, 900_000) : defaultMs;
}
