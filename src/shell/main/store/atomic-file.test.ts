/*
 * Checks that writeFileAtomic outlasts short refusals of the rename, against a real folder.
 */
import { readFileSync } from "node:fs";
import { rename } from "node:fs/promises";
import { join } from "node:path";
import { expect, it, vi } from "vitest";
import { writeFileAtomic } from "./atomic-file";
import { temporaryFolder } from "./store.fixture";

vi.mock("node:fs/promises", { spy: true });

it("waits out a virus scanner that holds the new file", async () => {
  const path = join(temporaryFolder(), "a.json");
  // Two refusals are queued, one per code; after pauses of 20 and 60 ms the third rename is real.
  for (const code of ["EPERM", "EBUSY"]) vi.mocked(rename).mockRejectedValueOnce(Object.assign(new Error(), { code }));
  await writeFileAtomic(path, "new");
  expect(readFileSync(path, "utf8")).toBe("new");
});
