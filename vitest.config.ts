import { defineConfig } from "vitest/config";

/** What is waited for has long come on an idle machine. A busy one gets its time. */
const expectations = { poll: { timeout: 15_000 } };

export default defineConfig({
  test: {
    projects: [
      {
        test: {
          name: "unit",
          include: ["**/*.test.{ts,tsx}"],
          exclude: ["node_modules", "e2e"],
          testTimeout: 120_000,
          expect: expectations,
        },
      },
      {
        test: {
          name: "e2e",
          include: ["e2e/**/*.test.ts"],
          testTimeout: 180_000,
          hookTimeout: 120_000,
          expect: expectations,
          // Each file runs a whole desktop with its own browser; they start once the unit tests have freed the cores.
          maxWorkers: 3,
          sequence: { groupOrder: 1 },
        },
      },
    ],
  },
});
