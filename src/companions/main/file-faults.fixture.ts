import { cpSync } from "node:fs";
import { expect } from "vitest";
import { disk, FAULTS, type Fault } from "../../shell/main/store/faulty-disk.fixture";
import { temporaryFolder } from "../../shell/main/store/store.fixture";
import { openStores, type Stores } from "./stores.fixture";

export interface Scenario {
  prepare?(stores: Stores): void;
  change(stores: Stores): Promise<unknown>;
  see(stores: Stores): Promise<unknown>;
  /** Its failures are dropped, so its completing promises nothing. */
  isSilent?: true;
}

/** Tries a change on copies of a user-data folder. The test file must mock the file system with `faultyFiles`. */
export async function expectOldOrNewAfterEachFault(furnished: string, scenario: Scenario): Promise<void> {
  /** Makes the change on a copy, and looks at what a new start finds. */
  async function attempt(change: Scenario["change"], fault: Fault | null = null, start = 0) {
    const root = temporaryFolder();
    cpSync(furnished, root, { recursive: true });
    const stores = await openStores(root);
    scenario.prepare?.(stores);
    Object.assign(disk, { fault, since: -start });
    const [outcome] = await Promise.allSettled([change(stores)]);
    const operations = disk.since + start;
    disk.fault = null;
    return {
      completed: outcome.status === "fulfilled",
      operations,
      seen: await scenario.see(await openStores(root)),
    };
  }

  const before = await attempt(async () => {});
  const after = await attempt(scenario.change);
  expect(after.completed).toBe(true);
  expect(after.operations).toBeGreaterThan(0);

  for (const [kind, fault] of Object.entries(FAULTS)) {
    for (let start = 0; start < after.operations; start++) {
      const { completed, seen } = await attempt(scenario.change, fault, start);
      const allowed = completed && !scenario.isSilent ? [after.seen] : [before.seen, after.seen];
      expect(allowed, `${kind} at operation ${start}`).toContainEqual(seen);
    }
  }
}
