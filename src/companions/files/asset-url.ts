import { ULTRA_VIDEO_ID_PATTERN } from "../../character/project/character-project";
import {
  ACTION_OVERRIDES_FOLDER,
  ATLAS_MAX_BYTES,
  PHOTO_ASSETS_DIR,
  VIDEO_ACTIONS_FOLDER,
  VIDEO_MAX_BYTES,
} from "./companion-files";
import { CUSTOM_ACTION_TEMPLATE_IDS, TEMPLATE_ITEM_ID_PATTERN } from "./template-items";

/** The scheme under which the windows load large media from the active companion's folder. */
export const ASSET_SCHEME = "hobnest-asset";

export const PHOTO_ACTION_JOB_ID_PATTERN = /^photo-daily-[a-f0-9]{16}-[a-z0-9]+$/;

export const ATLAS_FILES = { body: "body.png", foreground: "foreground.png", faceMask: "face-mask.png" } as const;

interface AssetHost {
  folder: string;
  /** What each path segment must match, or be one of. None admits a separator or a name of dots: no way leads out. */
  segments: readonly (RegExp | readonly string[])[];
  maxBytes: number;
  refusesQuery?: true;
}

const ASSET_HOSTS: Readonly<Record<string, AssetHost>> = {
  "template-action": {
    folder: ACTION_OVERRIDES_FOLDER,
    segments: [CUSTOM_ACTION_TEMPLATE_IDS, TEMPLATE_ITEM_ID_PATTERN, Object.values(ATLAS_FILES)],
    maxBytes: ATLAS_MAX_BYTES,
  },
  "photo-action": {
    folder: PHOTO_ASSETS_DIR,
    segments: [PHOTO_ACTION_JOB_ID_PATTERN, ["photo-actions"], /^(manifest\.json|[a-zA-Z][a-zA-Z-]*\.png)$/],
    maxBytes: ATLAS_MAX_BYTES,
  },
  "ultra-actions": {
    folder: VIDEO_ACTIONS_FOLDER,
    segments: [ULTRA_VIDEO_ID_PATTERN, ["source.mp4", "source.webm", "source.mov"]],
    maxBytes: VIDEO_MAX_BYTES,
    refusesQuery: true,
  },
};

export function templateActionAssetUrl(templateId: string, actionId: string, fileName: string): string {
  return `${ASSET_SCHEME}://template-action/${templateId}/${actionId}/${fileName}`;
}

export function photoActionManifestUrl(jobId: string): string {
  return `${ASSET_SCHEME}://photo-action/${encodeURIComponent(jobId)}/photo-actions/manifest.json`;
}

export interface AssetLocation {
  /** The names that lead from a companion's folder to the file. */
  path: string[];
  maxBytes: number;
}

function decodeSegments(pathname: string): string[] {
  try {
    return pathname.split("/").filter(Boolean).map(decodeURIComponent);
  } catch {
    return [];
  }
}

/** The file that an asset URL names, or null for every address outside the fixed patterns. */
export function locateAsset(address: string): AssetLocation | null {
  if (!URL.canParse(address)) return null;
  const url = new URL(address);
  if (url.protocol !== `${ASSET_SCHEME}:` || url.username || url.password) return null;

  // `host` includes the port, so an address with one finds no row.
  const host = Object.hasOwn(ASSET_HOSTS, url.host) ? ASSET_HOSTS[url.host] : undefined;
  if (!host || (host.refusesQuery && (url.search || url.hash))) return null;

  const segments = decodeSegments(url.pathname);
  const fits = (segment: string, index: number) => {
    const rule = host.segments[index];
    return rule instanceof RegExp ? rule.test(segment) : rule?.includes(segment);
  };
  if (segments.length !== host.segments.length || !segments.every(fits)) return null;
  return { path: [host.folder, ...segments], maxBytes: host.maxBytes };
}
