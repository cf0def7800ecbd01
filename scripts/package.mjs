// `npm run package`: the application as this system installs it, in out/package. Arguments go to electron-builder, but
// for the one that allows a package without the models.
import { join } from "node:path";
import { ensureBuilt } from "./build.mjs";
import { ensureInstalled } from "./ensure-installed.mjs";
import { ROOT, run, typeScriptProgram } from "./project.mjs";

const WITHOUT_MODELS = "--allow-missing-models";
const args = process.argv.slice(2);

await ensureInstalled();
await ensureBuilt();
// An installed application can't fetch them later. They are packed from their usual folder.
const env = { ...process.env, HOBNEST_MODELS_DIR: "" };
const hasModels = run(process.execPath, typeScriptProgram("tools/models/run.ts"), { env }) === 0;
if (!hasModels && !args.includes(WITHOUT_MODELS)) {
  console.error(
    `No package was built, since it would lack a model for good. ${WITHOUT_MODELS} builds it all the same.`,
  );
  process.exit(1);
}

const builder = join(ROOT, "node_modules", "electron-builder", "cli.js");
process.exit(run(process.execPath, [builder, "--publish", "never", ...args.filter((arg) => arg !== WITHOUT_MODELS)]));
