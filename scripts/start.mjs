// `npm start`: installs and builds what is missing, then runs the application.
import { spawn } from "node:child_process";
import { ensureBuilt } from "./build.mjs";
import { ensureInstalled } from "./ensure-installed.mjs";
import { launch } from "./launch.mjs";
import { ROOT, typeScriptProgram } from "./project.mjs";

/** The application does without the missing models until they arrive, so it neither waits for them nor fails by them. */
function fetchModelsMeanwhile() {
  const program = typeScriptProgram("tools/models/run.ts", ["--quiet"]);
  const fetcher = spawn(process.execPath, program, { cwd: ROOT, stdio: ["ignore", "inherit", "inherit"] });
  fetcher.on("error", ({ message }) => console.error(`The models could not be fetched: ${message}`)).unref();
  process.on("exit", () => fetcher.kill());
}

await ensureInstalled();
await ensureBuilt();
fetchModelsMeanwhile();
launch(process.argv.slice(2));
