// `npm test`: the checks, the unit tests and the application in a browser. With arguments, which go to vitest, only the
// tests that they name.
import { spawn } from "node:child_process";
import { existsSync, readFileSync, rmSync } from "node:fs";
import { join } from "node:path";
import { ensureChromium } from "./ensure-chromium.mjs";
import { ensureInstalled } from "./ensure-installed.mjs";
import { ROOT } from "./project.mjs";

/** Runs a program in Node while others run, and returns its exit code. */
function start(program, args = []) {
  const child = spawn(process.execPath, [join(ROOT, program), ...args], { cwd: ROOT, stdio: "inherit" });
  return new Promise((resolve) => child.on("exit", (code) => resolve(code ?? 1)));
}

/** Why no browser can be had, which only the end-to-end tests need; null if there is one. */
function browserProblem() {
  try {
    ensureChromium();
    return null;
  } catch (error) {
    return error.message;
  }
}

await ensureInstalled();

const report = join(ROOT, "out", "test-report.json");
rmSync(report, { force: true });
const named = process.argv.slice(2);
const problem = named.length > 0 ? null : browserProblem();
const projects = problem ? ["--project=!e2e"] : [];
const reporters = ["--reporter=default", "--reporter=json", `--outputFile=${report}`];
const [failedChecks, testsFail] = await Promise.all([
  named.length > 0 ? 0 : start("scripts/check.mjs"),
  start("node_modules/vitest/vitest.mjs", ["run", ...reporters, ...projects, ...named]),
]);

const { numPassedTests = 0, numFailedTests = 0 } = existsSync(report) ? JSON.parse(readFileSync(report, "utf8")) : {};
// A run can fail without a failing test: a file that does not load, an error outside any test.
const failed = failedChecks + (testsFail ? Math.max(1, numFailedTests) : 0) + (problem ? 1 : 0);
if (problem) console.log(`\nThe end-to-end tests have not run, for want of a browser. ${problem}`);
console.log(`\n${numPassedTests} passed, ${failed} failed`);
process.exit(failed === 0 ? 0 : 1);
