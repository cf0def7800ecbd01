import { readdirSync, readFileSync } from "node:fs";
import { join } from "node:path";
import { defineConfig } from "vitest/config";

/** What is waited for has long come on an idle machine. A busy one gets its time. */
const waitFor = (timeout: number) => ({ poll: { timeout } });

const SOURCES = join(import.meta.dirname, "src");

/** The tests that replace a module by `vi.mock`, which works only while no other test has loaded it. */
const mockingTests = readdirSync(SOURCES, { recursive: true, encoding: "utf8" })
  .filter((name) => /\.test\.tsx?$/.test(name) && readFileSync(join(SOURCES, name), "utf8").includes("vi.mock("))
  .map((name) => `src/${name.replaceAll("\\", "/")}`);

const unit = {
  exclude: ["node_modules", "e2e"],
  testTimeout: 120_000,
  hookTimeout: 120_000,
  expect: waitFor(15_000),
};

export default defineConfig({
  test: {
    projects: [
      {
        test: {
          ...unit,
          name: "unit",
          include: ["**/*.test.{ts,tsx}"],
          exclude: [...unit.exclude, ...mockingTests],
          // The files that a worker runs share its modules, instead of loading them anew each time.
          isolate: false,
          setupFiles: ["tools/patient-waits.ts", "tools/restore-globals.ts"],
        },
      },
      { test: { ...unit, name: "mocking", include: mockingTests, setupFiles: "tools/patient-waits.ts" } },
      {
        test: {
          name: "e2e",
          include: ["e2e/**/*.test.ts"],
          testTimeout: 600_000,
          hookTimeout: 120_000,
          expect: waitFor(60_000),
          globalSetup: "e2e/application.ts",
          // The files that a worker runs use its browsers again.
          isolate: false,
          // A desktop with its browser keeps two cores busy. They start once the unit tests have freed them.
          maxWorkers: 4,
          sequence: { groupOrder: 1 },
        },
      },
    ],
  },
});
