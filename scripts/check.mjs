// `npm run check`: format, lint, types and dead code, side by side. The exit code is the number of checks that failed.
import { execFile } from "node:child_process";
import { join } from "node:path";
import { ensureInstalled } from "./ensure-installed.mjs";
import { ROOT } from "./project.mjs";

const typesOf = (room) => ["typescript/bin/tsc", "-p", `tsconfig.${room}.json`];

/** Each with a program of an installed package. */
const CHECKS = {
  "Types of the tools": typesOf("tools"),
  "Types of the window code": typesOf("window"),
  "Types of the main code": typesOf("main"),
  "Types of the models": typesOf("model"),
  "Format and lint": ["@biomejs/biome/bin/biome", "ci", "--error-on-warnings", "--colors=off"],
  "Dead code": ["knip/bin/knip.js"],
};

/** Says nothing more about a check that passes. */
function fails([title, [program, ...args]]) {
  const command = [join(ROOT, "node_modules", program), ...args];
  return new Promise((resolve) => {
    execFile(process.execPath, command, { cwd: ROOT, maxBuffer: 2 ** 30 }, (error, output, errors) => {
      console.log(error ? `${title}: failed\n${output}${errors}` : `${title}: passed`);
      resolve(error !== null);
    });
  });
}

await ensureInstalled();
const failures = await Promise.all(Object.entries(CHECKS).map(fails));
process.exitCode = failures.filter(Boolean).length;
