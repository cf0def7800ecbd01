// Runs one of the project's TypeScript programs, after installing what it needs.
import { ensureInstalled, run, typeScriptProgram } from "./project.mjs";

const [file, ...args] = process.argv.slice(2);
ensureInstalled();
process.exit(run(process.execPath, typeScriptProgram(file, args)));
