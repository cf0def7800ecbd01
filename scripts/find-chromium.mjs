/*
 * Looks for an installed Chromium or a relative of it and returns the first path that exists,
 * without starting or installing anything.
 */
import { existsSync } from "node:fs";
import { delimiter, join } from "node:path";

const PROGRAM_NAMES = ["chromium", "chromium-browser", "google-chrome", "google-chrome-stable"];
const USUAL_PLACES = [
  "/Applications/Google Chrome.app/Contents/MacOS/Google Chrome",
  "/Applications/Chromium.app/Contents/MacOS/Chromium",
  "C:\\Program Files\\Google\\Chrome\\Application\\chrome.exe",
  "C:\\Program Files (x86)\\Microsoft\\Edge\\Application\\msedge.exe",
];

/** The path of a browser that the tests can drive, or undefined. */
export function findChromium() {
  const folders = (process.env.PATH ?? "").split(delimiter);
  // The names are the outer loop, so `chromium` in the last folder of PATH still comes before
  // `google-chrome` in the first.
  const onPath = PROGRAM_NAMES.flatMap((name) => folders.map((folder) => join(folder, name)));
  // An unset CHROMIUM_PATH is skipped, and one that names no existing file falls through to the
  // search.
  return [process.env.CHROMIUM_PATH, ...onPath, ...USUAL_PLACES].find((path) => path && existsSync(path));
}
