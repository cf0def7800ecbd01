// `npm test`: the checks, the unit tests and the application in a browser. With arguments, which go to vitest, only the
// tests that they name.
import { spawn } from "node:child_process";
import { existsSync, readFileSync, rmSync } from "node:fs";
import { join } from "node:path";
import { ensureInstalled } from "./ensure-installed.mjs";
import { ROOT } from "./project.mjs";

/** Runs a program in Node while others run, and returns its exit code. */
function start(program, args = []) {
  const child = spawn(process.execPath, [join(ROOT, program), ...args], { cwd: ROOT, stdio: "inherit" });
  return new Promise((resolve) => child.on("exit", (code) => resolve(code ?? 1)));
}

await ensureInstalled();

const report = join(ROOT, "out", "test-report.json");
rmSync(report, { force: true });
const named = process.argv.slice(2);
const reporters = ["--reporter=default", "--reporter=json", `--outputFile=${report}`];
const [failedChecks, testsFail] = await Promise.all([
  named.length > 0 ? 0 : start("scripts/check.mjs"),
  start("node_modules/vitest/vitest.mjs", ["run", ...reporters, ...named]),
]);

const { numPassedTests = 0, numFailedTests = 0 } = existsSync(report) ? JSON.parse(readFileSync(report, "utf8")) : {};
// A run can fail without a failing test: a file that does not load, an error outside any test.
const failed = failedChecks + (testsFail ? Math.max(1, numFailedTests) : 0);
console.log(`\n${numPassedTests} passed, ${failed} failed`);
process.exit(failed === 0 ? 0 : 1);
