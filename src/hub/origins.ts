// Where the hub is, unless the environment or the network configuration names another.
export const HUB_DEFAULT_WEB_ORIGIN = "https://app.velmora.example";
export const HUB_DEFAULT_API_ORIGIN = HUB_DEFAULT_WEB_ORIGIN;
/** The hub's public site, which serves the WeChat sign-in callback. */
export const HUB_SITE_ORIGIN = "https://www.velmora.example";

export const ADDRESS_MAX_LENGTH = 2048;
const LOOPBACK_HOSTS = ["localhost", "127.0.0.1", "[::1]"];

export interface HubCompanionConfig {
  apiBaseUrl: string;
  webBaseUrl: string;
}

/** An http or https address without a user name or a password. */
export function parseWebUrl(address: string, base?: string): URL | null {
  if (!URL.canParse(address, base)) return null;
  const url = new URL(address, base);
  return ["http:", "https:"].includes(url.protocol) && !url.username && !url.password ? url : null;
}

/** A bare origin. Tokens travel to it, so plain http is for this machine only. */
export function normalizeHubOrigin(value: unknown): string | null {
  const url = typeof value === "string" && value.length <= ADDRESS_MAX_LENGTH ? parseWebUrl(value.trim()) : null;
  if (url?.pathname !== "/" || url.search || url.hash) return null;
  return url.protocol === "https:" || LOOPBACK_HOSTS.includes(url.hostname) ? url.origin : null;
}
