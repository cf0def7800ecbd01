// `npm run package`: the application as this system installs it, in out/package. Arguments go to electron-builder.
import { existsSync } from "node:fs";
import { join } from "node:path";
import { ensureBuilt } from "./build.mjs";
import { ensureInstalled, ROOT, run } from "./project.mjs";

ensureInstalled();
await ensureBuilt();
if (!existsSync(join(ROOT, "models"))) console.log("Packaging without the models that `npm run models` fetches.");

const builder = join(ROOT, "node_modules", "electron-builder", "cli.js");
process.exit(run(process.execPath, [builder, "--publish", "never", ...process.argv.slice(2)]));
