import { spawn } from "node:child_process";
import { rmSync, writeFileSync } from "node:fs";
import { join } from "node:path";

/** The pages that were written, until this process ends. */
const guides = new Set<string>();
process.on("exit", () => {
  for (const path of guides) rmSync(path, { force: true });
});

/** Writes a page that only its owner can read, and that leads on to the address, into the first folder that takes it. */
function writeGuide(address: string, [folder, ...others]: readonly string[]): string {
  if (!folder) throw new Error("No folder takes the page");
  // Instances that run at the same time have a port each.
  const path = join(folder, `open-desktop-${new URL(address).port}.html`);
  try {
    // A mode counts only for a new file.
    rmSync(path, { force: true });
    const page = `<!doctype html><meta http-equiv="refresh" content="0; url=${address}">`;
    writeFileSync(path, page, { mode: 0o600, flag: "wx" });
  } catch {
    return writeGuide(address, others);
  }
  guides.add(path);
  return path;
}

/**
 * Opens the desk in the user's browser. Its address is secret, and every account of the computer can read the arguments
 * of a program, so the browser gets a page in their place.
 */
export function openInBrowser(address: string, folders: readonly string[]): void {
  console.log("If no page appears, open the address above in your browser.");
  const opener = { darwin: "open", win32: "explorer" }[process.platform as string] ?? "xdg-open";
  try {
    spawn(opener, [writeGuide(address, folders)], { stdio: "ignore", detached: true })
      .on("error", () => {})
      .unref();
  } catch {
    // The user has been told what to do.
  }
}
