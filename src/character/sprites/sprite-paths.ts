const URL_SCHEME = /^[a-z][a-z0-9+.-]*:/i;

/** Two folders, because a path can climb out of one and back into it by its name, but not into both. */
const TRIAL_FOLDERS = ["https://pack.invalid/one/", "https://pack.invalid/two/"];

/**
 * Whether an image path stays inside its pack's folder. It is also resolved on trial,
 * because URLs read "%2e%2e" as ".." and skip tabs, line breaks and leading blanks.
 */
export function isPathInsidePack(path: string): boolean {
  const slashed = path.replaceAll("\\", "/");
  if (slashed.startsWith("/") || URL_SCHEME.test(slashed) || slashed.split("/").includes("..")) return false;
  return TRIAL_FOLDERS.every((folder) => URL.canParse(path, folder) && new URL(path, folder).href.startsWith(folder));
}

/** The address of a frame image. The absolute addresses of custom actions stay as they are. */
export function resolveSpriteAssetUrl(manifestUrl: string, path: string): string {
  return new URL(path, manifestUrl).href;
}
