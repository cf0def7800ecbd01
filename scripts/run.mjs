// Runs one of the project's TypeScript programs, after installing what it needs.
import { ensureInstalled } from "./ensure-installed.mjs";
import { run, typeScriptProgram } from "./project.mjs";

const [file, ...args] = process.argv.slice(2);
await ensureInstalled();
process.exit(run(process.execPath, typeScriptProgram(file, args)));
