import { existsSync } from "node:fs";
import { createRequire } from "node:module";
import { delimiter, dirname, join } from "node:path";
import { ROOT, run } from "./project.mjs";

const require = createRequire(import.meta.url);

/** The one without a user interface of its own comes first: a page costs it a third less work. */
const PROGRAM_NAMES = [
  "chromium-headless-shell",
  "chromium",
  "chromium-browser",
  "google-chrome",
  "google-chrome-stable",
];
const USUAL_PLACES = [
  "/Applications/Google Chrome.app/Contents/MacOS/Google Chrome",
  "/Applications/Chromium.app/Contents/MacOS/Chromium",
  "C:\\Program Files\\Google\\Chrome\\Application\\chrome.exe",
  "C:\\Program Files (x86)\\Microsoft\\Edge\\Application\\msedge.exe",
];

/** Whether a text fits its place can only be told with the letters that users see. */
const FONTS = ["fonts-dejavu-core", "fonts-noto-cjk", "fonts-noto-color-emoji"];

function findChromium() {
  const folders = (process.env.PATH ?? "").split(delimiter);
  const onPath = PROGRAM_NAMES.flatMap((name) => folders.map((folder) => join(folder, name)));
  return [process.env.CHROMIUM_PATH, ...onPath, ...USUAL_PLACES].find((path) => path && existsSync(path));
}

/** The system's own package, which comes with all the libraries that it needs. */
function installChromium() {
  if (process.getuid?.() !== 0 || !existsSync("/usr/bin/apt-get")) return undefined;
  console.log("Installing Chromium …");
  const env = { ...process.env, DEBIAN_FRONTEND: "noninteractive" };
  run("apt-get", ["update", "-q"], { env });
  run("apt-get", ["install", "-q", "-y", "--no-install-recommends", "chromium-headless-shell", ...FONTS], { env });
  return findChromium();
}

/** Whether Playwright has marked the folder of one of its browsers as completely unpacked. */
function isWhole(program) {
  const folder = dirname(program);
  return folder !== program && (existsSync(join(folder, "INSTALLATION_COMPLETE")) || isWhole(folder));
}

/** One for this user alone. Some Linux systems lack its libraries. */
export function fetchChromium() {
  const path = require("playwright-core").chromium.executablePath();
  if (!isWhole(path)) {
    console.log("Fetching Chromium …");
    run(process.execPath, [join(ROOT, "node_modules/playwright-core/cli.js"), "install", "--no-shell", "chromium"]);
  }
  const isLinux = process.platform === "linux";
  const runs = isLinux ? run(path, ["--version"], { stdio: ["ignore", "ignore", "inherit"] }) === 0 : existsSync(path);
  return runs ? path : undefined;
}

let chromium;

/** The path of a browser that programs can drive. Where there is none, it gets one. */
export function ensureChromium() {
  chromium ??= findChromium() ?? installChromium() ?? fetchChromium();
  if (!chromium) throw new Error("Install Chromium or Google Chrome, or name its program in CHROMIUM_PATH.");
  return chromium;
}
