import { type Browser, chromium } from "playwright-core";
import { ensureChromium } from "../scripts/ensure-chromium.mjs";

const QUIET = ["--disable-quic", "--disable-background-networking", "--disable-component-update", "--disable-sync"];

/** Playwright gives this one unasked. With it, as without a window, the processor stands in for a missing graphics card. */
const WEBGL_SWITCH = "--enable-unsafe-swiftshader";
const NO_STAND_IN = "--disable-software-rasterizer";

/** The machine's own Chromium, headless. Most users' browsers have no WebGL either where there is no graphics card. */
export function launchChromium(args: readonly string[] = [], { hasWebGL = true } = {}): Promise<Browser> {
  return chromium.launch({
    executablePath: ensureChromium(),
    args: [...QUIET, "--autoplay-policy=no-user-gesture-required", ...(hasWebGL ? [] : [NO_STAND_IN]), ...args],
    ignoreDefaultArgs: hasWebGL ? [] : [WEBGL_SWITCH],
  });
}
