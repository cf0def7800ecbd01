import { spawn } from "node:child_process";
import { rmSync, writeFileSync } from "node:fs";
import { join } from "node:path";

/** Writes a page that only its owner can read, and that leads on to the address. */
function writeGuide(address: string, folder: string): string {
  const path = join(folder, "open-desktop.html");
  // A mode counts only for a new file.
  rmSync(path, { force: true });
  writeFileSync(path, `<!doctype html><meta http-equiv="refresh" content="0; url=${address}">`, { mode: 0o600 });
  return path;
}

/**
 * Opens the desk in the user's browser. Its address is secret, and every account of the computer can read the arguments
 * of a program, so the browser gets a page in their place.
 */
export function openInBrowser(address: string, folder: string): void {
  const giveUp = () => console.log("Open that address in your browser.");
  const opener = { darwin: "open", win32: "explorer" }[process.platform as string] ?? "xdg-open";
  try {
    spawn(opener, [writeGuide(address, folder)], { stdio: "ignore", detached: true })
      .on("error", giveUp)
      .unref();
  } catch {
    giveUp();
  }
}
