// `npm start`: installs and builds what is missing, then runs the application in Electron or on the browser desktop.
import { spawn } from "node:child_process";
import { existsSync } from "node:fs";
import { createRequire } from "node:module";
import { join, resolve } from "node:path";
import { ensureBuilt } from "./build.mjs";
import { ensureInstalled, ROOT, run } from "./project.mjs";

const require = createRequire(import.meta.url);
const args = process.argv.slice(2);
const isLinux = process.platform === "linux";

/** Wayland lets no window place itself or stay on top, so the companion lives on its X server. */
const ELECTRON_SWITCHES = isLinux ? ["--ozone-platform=x11"] : [];

function withoutElectron(reason) {
  console.log(`${reason}: using the browser desktop.`);
  return null;
}

/** The path of Electron's program, fetched if need be; or null, after one line that says why not. */
function findElectron() {
  const folder = join(ROOT, "node_modules", "electron");
  const isFetched = existsSync(join(folder, "path.txt"));
  const [major, minor] = process.versions.node.split(".").map(Number);
  if (!isFetched && (major < 22 || (major === 22 && minor < 12))) {
    return withoutElectron(`Electron's installer needs Node 22.12 or newer (this is ${process.version})`);
  }
  if (isLinux && !process.env.DISPLAY) return withoutElectron("There is no display for Electron");
  if (!isFetched) {
    console.log("Fetching Electron …");
    if (run(process.execPath, [join(folder, "install.js")], { stdio: ["ignore", "inherit", "ignore"] }) !== 0) {
      return withoutElectron("Electron could not be fetched");
    }
  }
  const program = require("electron");
  // Many Linux systems lack one of its libraries, or refuse its sandbox.
  if (isLinux && run(program, [...ELECTRON_SWITCHES, "--version"], { stdio: ["ignore", "ignore", "inherit"] }) !== 0) {
    return withoutElectron("Electron does not run on this system");
  }
  return program;
}

ensureInstalled();
await ensureBuilt();

const electron = args.includes("--browser") ? null : findElectron();
if (electron) {
  const userData = args.includes("--user-data") && args[args.indexOf("--user-data") + 1];
  const env = { ...process.env, ...(userData && { HOBNEST_USER_DATA_DIR: resolve(userData) }) };
  spawn(electron, [...ELECTRON_SWITCHES, ROOT], { stdio: "inherit", env }).on("exit", (code) =>
    process.exit(code ?? 1),
  );
} else {
  require("../dist/browser-desktop/host.cjs");
}
