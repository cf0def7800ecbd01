// `npm start`: installs and builds what is missing, then runs the application in Electron or on the browser desktop.
import { spawn } from "node:child_process";
import { existsSync } from "node:fs";
import { createRequire } from "node:module";
import { join, resolve } from "node:path";
import { ensureBuilt } from "./build.mjs";
import { ensureInstalled, ROOT, run } from "./project.mjs";

const require = createRequire(import.meta.url);
const args = process.argv.slice(2);

/** The path of Electron's program, fetched if need be; or null, after one line that says why not. */
function findElectron() {
  const folder = join(ROOT, "node_modules", "electron");
  if (!existsSync(join(folder, "path.txt"))) {
    const [major, minor] = process.versions.node.split(".").map(Number);
    if (major < 22 || (major === 22 && minor < 12)) {
      console.log(
        `Electron's installer needs Node 22.12 or newer (this is ${process.version}): using the browser desktop.`,
      );
      return null;
    }
    console.log("Fetching Electron …");
    if (run(process.execPath, [join(folder, "install.js")], { stdio: ["ignore", "inherit", "ignore"] }) !== 0) {
      console.log("Electron could not be fetched: using the browser desktop.");
      return null;
    }
  }
  return require("electron");
}

ensureInstalled();
await ensureBuilt();

const electron = args.includes("--browser") ? null : findElectron();
if (electron) {
  const userData = args.includes("--user-data") && args[args.indexOf("--user-data") + 1];
  const env = { ...process.env, ...(userData && { HOBNEST_USER_DATA_DIR: resolve(userData) }) };
  spawn(electron, [ROOT], { stdio: "inherit", env }).on("exit", (code) => process.exit(code ?? 1));
} else {
  require("../dist/browser-desktop/host.cjs");
}
