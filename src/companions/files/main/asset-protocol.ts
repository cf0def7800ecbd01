import { join } from "node:path";
import type { CustomScheme } from "electron";
import { fileResponse } from "../../../shell/main/file-response";
import { usableSize } from "../../../shell/main/store/stored-file";
import { ASSET_SCHEME, locateAsset } from "../asset-url";

export const PRIVILEGED_ASSET_SCHEME = {
  scheme: ASSET_SCHEME,
  privileges: { standard: true, secure: true, supportFetchAPI: true, corsEnabled: true, stream: true },
} satisfies CustomScheme;

/** The pages have another origin, and must be able to read the pixels. */
const OPEN_TO_PAGES = { "Access-Control-Allow-Origin": "*", "Cross-Origin-Resource-Policy": "cross-origin" };

async function assetResponse(request: Request, storageRoot: string): Promise<Response | null> {
  const asset = locateAsset(request.url);
  if (!asset) return null;
  const path = join(storageRoot, ...asset.path);
  return (await usableSize(path, asset.maxBytes)) ? fileResponse(path, request, OPEN_TO_PAGES) : null;
}

/** Answers an asset URL from a companion's folder. Every refusal and every failure looks the same. */
export async function serveAsset(request: Request, storageRoot: string): Promise<Response> {
  const response = await assetResponse(request, storageRoot).catch(() => null);
  return response ?? new Response("Not found", { status: 404, headers: OPEN_TO_PAGES });
}
