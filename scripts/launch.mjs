// Runs the built application in Electron or, where that can't be had, on the browser desktop.
import { spawn, spawnSync } from "node:child_process";
import { existsSync } from "node:fs";
import { createRequire } from "node:module";
import { dirname, join, resolve } from "node:path";
import { isNodeOlderThan, ROOT, run } from "./project.mjs";

const require = createRequire(import.meta.url);
const isLinux = process.platform === "linux";

/** The command's own switches, with the number of values that each takes. All others are Electron's. */
const OWN_SWITCHES = { "--browser": 0, "--no-open": 0, "--port": 1, "--user-data": 1 };

export function splitSwitches(args) {
  const own = [];
  const electron = [];
  for (const rest = [...args]; rest.length > 0; ) {
    const arg = rest.shift();
    const [name, value] = arg.split(/=(.*)/);
    if (!Object.hasOwn(OWN_SWITCHES, name)) electron.push(arg);
    else own.push(name, ...(value === undefined ? rest : [value]).splice(0, OWN_SWITCHES[name]));
  }
  return { own, electron };
}

/** The first of the command's own switches that lacks its value. */
export const incompleteSwitch = (ownSwitches) =>
  ownSwitches.find((name, index) => OWN_SWITCHES[name] === 1 && /^(--|$)/.test(ownSwitches[index + 1] ?? ""));

/** Some editors' task runners set the variable that turns Electron into plain Node. */
export function electronEnvironment({ ELECTRON_RUN_AS_NODE: _, ...env }, ownSwitches) {
  const userData = ownSwitches.includes("--user-data") && ownSwitches[ownSwitches.indexOf("--user-data") + 1];
  return { ...env, ...(userData && { HOBNEST_USER_DATA_DIR: resolve(userData) }) };
}

/** What to tell somebody whose Electron has printed `errors` instead of its version. */
export function adviceFor(errors, program) {
  if (!/sandbox/i.test(errors)) return errors;
  const helper = join(dirname(program), "chrome-sandbox");
  return `${errors}\nTo let Electron set up its sandbox:\n  sudo chown root "${helper}" && sudo chmod 4755 "${helper}"`;
}

function withoutElectron(reason) {
  console.log(`${reason}: using the browser desktop.`);
  return null;
}

/** The path of Electron's program, fetched if need be; or null, after saying why not. */
function findElectron(switches, env) {
  const folder = join(ROOT, "node_modules", "electron");
  const isFetched = existsSync(join(folder, "path.txt"));
  if (!isFetched && isNodeOlderThan(22, 12)) {
    return withoutElectron(`Electron's installer needs Node 22.12 or newer (this is ${process.version})`);
  }
  if (isLinux && !env.DISPLAY) return withoutElectron("There is no display for Electron");
  if (!isFetched) {
    console.log("Fetching Electron …");
    if (run(process.execPath, [join(folder, "install.js")]) !== 0) {
      return withoutElectron("Electron could not be fetched (ELECTRON_MIRROR can name another source)");
    }
  }
  const program = require("electron");
  // Many Linux systems lack one of its libraries, or refuse its sandbox.
  const probe = isLinux && spawnSync(program, [...switches, "--version"], { env, encoding: "utf8" });
  if (probe && probe.status !== 0) {
    console.error(adviceFor(probe.stderr ?? String(probe.error), program));
    return withoutElectron("Electron does not run on this system");
  }
  return program;
}

/** This process ends when the application does. */
export function launch(args) {
  const { own, electron } = splitSwitches(args);
  const incomplete = incompleteSwitch(own);
  if (incomplete) {
    console.error(`${incomplete} needs a value.`);
    process.exit(1);
  }
  // Wayland lets no window place itself or stay on top, so the companion lives on its X server.
  const switches = [...(isLinux ? ["--ozone-platform=x11"] : []), ...electron];
  const env = electronEnvironment(process.env, own);
  const program = own.includes("--browser") ? null : findElectron(switches, env);
  if (program) {
    spawn(program, [...switches, ROOT], { stdio: "inherit", env }).on("exit", (code) => process.exit(code ?? 1));
    return;
  }
  if (electron.length > 0) console.log(`Only Electron would take ${electron.join(" ")}.`);
  process.argv.splice(2, Number.POSITIVE_INFINITY, ...own);
  require("../dist/browser-desktop/host.cjs");
}
