import { join } from "node:path";
import { ensureBuilt } from "../scripts/build.mjs";
import { ensureChromium } from "../scripts/ensure-chromium.mjs";

/** The folder with the built application; several people at one working tree can each name a build of their own. */
export const APP_FOLDER = process.env.E2E_APP_FOLDER ?? join(import.meta.dirname, "..");

/** Vitest calls this before the end-to-end tests, and only when it is to run some of them. */
export default async function ensureApplication(): Promise<void> {
  ensureChromium();
  if (!process.env.E2E_APP_FOLDER) await ensureBuilt();
}
