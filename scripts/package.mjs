// `npm run package`: the application as this system installs it, in out/package. Arguments go to electron-builder.
import { join } from "node:path";
import { ensureBuilt } from "./build.mjs";
import { ensureInstalled } from "./ensure-installed.mjs";
import { ROOT, run, typeScriptProgram } from "./project.mjs";

await ensureInstalled();
await ensureBuilt();
// A packaged application can't fetch them later.
if (run(process.execPath, typeScriptProgram("tools/models/run.ts")) !== 0) console.log("Packaging without them.");

const builder = join(ROOT, "node_modules", "electron-builder", "cli.js");
process.exit(run(process.execPath, [builder, "--publish", "never", ...process.argv.slice(2)]));
