import { type Browser, chromium } from "playwright-core";
import { findChromium } from "../scripts/find-chromium.mjs";

const QUIET = ["--disable-quic", "--disable-background-networking", "--disable-component-update", "--disable-sync"];

/** The machine's own Chromium, headless. */
export function launchChromium(args: readonly string[] = []): Promise<Browser> {
  const executablePath = findChromium();
  if (!executablePath) throw new Error("Install Chromium or Google Chrome, or name its program in CHROMIUM_PATH.");
  return chromium.launch({ executablePath, args: [...QUIET, "--autoplay-policy=no-user-gesture-required", ...args] });
}
