import { readFileSync } from "node:fs";
import { join } from "node:path";
import { z } from "zod";

const CONFIG_FILE = "companion-network.json";

const optionalText = z.string().trim().optional().catch(undefined);
const networkConfigSchema = z.object({
  serverUrl: optionalText,
  deviceName: optionalText,
  hubApiBaseUrl: optionalText,
  hubWebBaseUrl: optionalText,
});
export type CompanionNetworkConfig = z.infer<typeof networkConfigSchema>;

/** The first of the files that holds a JSON object. Files are never merged, and none at all is no failure. */
export function loadCompanionNetworkConfig(paths: readonly string[]): CompanionNetworkConfig {
  for (const path of paths) {
    try {
      return networkConfigSchema.parse(JSON.parse(readFileSync(path, "utf8")));
    } catch {
      // Missing or unusable: the next place is tried.
    }
  }
  return {};
}

export interface NetworkSettings {
  /** The relay for paired desktops; empty in loopback mode. */
  companionServerUrl: string;
  companionDeviceName: string;
  hubApiBaseUrl: string | undefined;
  hubWebBaseUrl: string | undefined;
  /** Replaces the stored hub token; always null in a packaged application. */
  hubDevelopmentToken: string | null;
}

export interface NetworkSources {
  env: NodeJS.ProcessEnv;
  /** Where a configuration file may lie, in the order in which they are tried. */
  configFolders: readonly string[];
  isPackaged: boolean;
}

/** The environment wins over the configuration file. */
export function readNetworkSettings({ env, configFolders, isPackaged }: NetworkSources): NetworkSettings {
  const variable = (name: string) => env[name]?.trim() || undefined;
  const namedFile = variable("HOBNEST_COMPANION_CONFIG");
  const config = loadCompanionNetworkConfig([
    ...(namedFile ? [namedFile] : []),
    ...configFolders.map((folder) => join(folder, CONFIG_FILE)),
  ]);
  return {
    companionServerUrl: variable("HOBNEST_COMPANION_SERVER_URL") || config.serverUrl || "",
    companionDeviceName:
      variable("HOBNEST_DEVICE_NAME") || config.deviceName || variable("COMPUTERNAME") || "Velmora Companion",
    hubApiBaseUrl: variable("VELMORA_HUB_API_URL") || config.hubApiBaseUrl || undefined,
    hubWebBaseUrl: variable("VELMORA_HUB_WEB_URL") || config.hubWebBaseUrl || undefined,
    hubDevelopmentToken: isPackaged ? null : (variable("VELMORA_HUB_COMPANION_TOKEN") ?? null),
  };
}
