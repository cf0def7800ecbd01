/*
 * Runs the shared character scenarios with `node:fs/promises` wrapped so that its calls can fail.
 */
import { vi } from "vitest";
import { CHARACTER_SCENARIOS, testFaultsDuring } from "../../main/store-scenarios.fixture";

vi.mock("node:fs/promises", async (real) =>
  (await import("../../../shell/main/store/faulty-disk.fixture")).faultyFiles(await real()),
);

testFaultsDuring(CHARACTER_SCENARIOS);
