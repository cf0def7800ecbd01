// `npm test`: format, lint, types, dead code, unit tests and the application in a browser. Arguments go to vitest.
import { existsSync, readFileSync, rmSync } from "node:fs";
import { join } from "node:path";
import { ensureBuilt } from "./build.mjs";
import { findChromium } from "./find-chromium.mjs";
import { ensureInstalled, ROOT, run } from "./project.mjs";

/** Whether a text fits its place can only be told with the letters that users see. */
const FONTS = ["fonts-dejavu-core", "fonts-noto-cjk", "fonts-noto-color-emoji"];

function ensureChromium() {
  if (findChromium()) return;
  if (process.getuid?.() === 0 && existsSync("/usr/bin/apt-get")) {
    console.log("Installing Chromium …");
    const env = { ...process.env, DEBIAN_FRONTEND: "noninteractive" };
    run("apt-get", ["update", "-q"], { env });
    run("apt-get", ["install", "-q", "-y", "--no-install-recommends", "chromium", ...FONTS], { env });
  }
  if (findChromium()) return;
  console.error("The tests need a browser: install Chromium or Google Chrome, or name its program in CHROMIUM_PATH.");
  process.exit(1);
}

/** Runs a program of an installed package and tells whether it succeeded. */
function passes(title, program, args) {
  console.log(`\n${title} …`);
  return run(process.execPath, [join(ROOT, "node_modules", program), ...args]) === 0;
}

ensureInstalled();
ensureChromium();
await ensureBuilt();

const report = join(ROOT, "out", "test-report.json");
rmSync(report, { force: true });
const checks = [
  passes("Format and lint", "@biomejs/biome/bin/biome", ["ci", "--error-on-warnings"]),
  ...["model", "main", "window", "tools"].map((room) =>
    passes(`Types of the ${room} code`, "typescript/bin/tsc", ["-p", `tsconfig.${room}.json`]),
  ),
  passes("Dead code", "knip/bin/knip.js", []),
];
const reporters = ["--reporter=default", "--reporter=json", `--outputFile=${report}`];
const testsPass = passes("Tests", "vitest/vitest.mjs", ["run", ...reporters, ...process.argv.slice(2)]);

const { numPassedTests = 0, numFailedTests = 0 } = existsSync(report) ? JSON.parse(readFileSync(report, "utf8")) : {};
// A run can fail without a failing test: a file that does not load, an error outside any test.
const failed = checks.filter((passed) => !passed).length + (testsPass ? 0 : Math.max(1, numFailedTests));
console.log(`\n${numPassedTests} passed, ${failed} failed`);
process.exit(failed === 0 ? 0 : 1);
