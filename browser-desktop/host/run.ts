// Runs the built main process in plain Node, with a desktop in a browser tab in the place of Electron.
import Module, { createRequire } from "node:module";
import { join, resolve } from "node:path";
import { parseArgs } from "node:util";
import { app } from "../electron/app";
import { electron } from "../electron/electron";
import { LockError } from "../electron/instance-lock";
import { desk } from "./desk-link";
import { startDeskServer } from "./desk-server";
import { openInBrowser } from "./open-browser";
import { startSchemeServer } from "./scheme-server";

/** The pages' local storage belongs to the port, so the usual start always takes the same one. */
const DEFAULT_PORT = "41730";

const { values: options } = parseArgs({
  options: {
    browser: { type: "boolean" },
    port: { type: "string", default: DEFAULT_PORT },
    "user-data": { type: "string" },
    "no-open": { type: "boolean" },
  },
});

function runMainProcess(): void {
  // Nothing is packaged here, so the resources lie with the application.
  Object.assign(process, { resourcesPath: app.getAppPath() });
  const loader = Module as unknown as { _load(request: string, ...rest: unknown[]): unknown };
  const load = loader._load;
  loader._load = (request, ...rest) => (request === "electron" ? electron : load(request, ...rest));
  createRequire(__filename)(app.mainScript);
}

async function serveDesktop(): Promise<void> {
  const scripts = join(__dirname, "scripts");
  const address = await startDeskServer(Number(options.port), scripts).catch((error: NodeJS.ErrnoException) => {
    if (error.code === "EADDRINUSE" && options.port === DEFAULT_PORT) return startDeskServer(0, scripts);
    throw error;
  });
  desk.update({ schemes: { ...desk.state.schemes, base: await startSchemeServer(new URL(address).origin) } });
  console.log(`Desktop: ${address}`);
  if (options["no-open"]) return;
  // Rather beside the program: some browsers may read no hidden folder, such as most users' data lies in.
  const open = () => openInBrowser(address, [__dirname, app.getPath("userData")]);
  open();
  // Closing the tab does not end the application; starting it again is the way back.
  app.on("second-instance", () => desk.isShown || open());
}

for (const signal of ["SIGINT", "SIGTERM"]) process.on(signal, () => app.quit());
// As in Electron, a stray error is told and the application goes on.
process.on("uncaughtException", (error) => console.error("Uncaught error in the main process:", error));

if (options["user-data"]) app.setPath("userData", resolve(options["user-data"]));
try {
  runMainProcess();
} catch (error) {
  console.error(error instanceof LockError ? error.message : error);
  app.exit(1);
}

if (!app.isQuitting) {
  serveDesktop().catch((error) => {
    console.error(`The desktop could not be served: ${error.message}`);
    app.exit(1);
  });
}
