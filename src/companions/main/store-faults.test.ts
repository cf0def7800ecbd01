// Nothing is lost: whichever file operation fails, the next start finds the old state or the new one.
import { existsSync, readFileSync, statSync, writeFileSync } from "node:fs";
import { join } from "node:path";
import { beforeEach, describe, expect, it, vi } from "vitest";
import { disk, FAULTS } from "../../shell/main/store/faulty-disk.fixture";
import {
  actionPath,
  CHARACTER_SCENARIOS,
  furnishedFolder,
  STORE_SCENARIOS,
  testFaultsDuring,
} from "./store-scenarios.fixture";
import { openStores, put, rigNamed, type Stores, treeOf } from "./stores.fixture";

// Vitest moves this call above the imports, so the factory cannot use an imported binding and
// loads the fixture itself. Only `node:fs/promises` is replaced: the synchronous functions from
// `node:fs`, with which the tests damage and inspect files, still reach the real disk.
vi.mock("node:fs/promises", async (real) =>
  (await import("../../shell/main/store/faulty-disk.fixture")).faultyFiles(await real()),
);

beforeEach(() => {
  for (const method of ["warn", "error"] as const) vi.spyOn(console, method).mockImplementation(() => {});
});

testFaultsDuring(STORE_SCENARIOS);

/**
 * The damage tests look scenarios up here by name, so the names in their table must match these
 * keys exactly.
 */
const scenarios = { ...STORE_SCENARIOS, ...CHARACTER_SCENARIOS };

/**
 * The first damage leaves text that no longer parses: of 101 characters, 50 remain. The second is
 * valid JSON with a version far ahead, given under both property names so that it works for stores
 * that read either.
 */
const DAMAGES = {
  "cut in half": (text: string) => text.slice(0, text.length / 2),
  "from a newer version": () => JSON.stringify({ schemaVersion: 99, version: 99, unheardOf: true }),
};

const inRoot = (name: string) => (stores: Stores) => join(stores.root, name);
const inPet = (name: string) => (stores: Stores) => stores.pathOf(name);

describe.each(Object.entries(DAMAGES))("a file %s", (damageName, damage) => {
  it.each([
    ["creating a companion", inRoot("pet-profiles.json")],
    ["saving a rig", inPet("pet-rig.json")],
    ["saving a picture", inPet("pet-project.json")],
    ["saving a template character", inPet("template-face-bank/manifest.json")],
    ["replacing a custom action", (stores: Stores) => actionPath(stores, "metadata.json")],
    ["writing in the notebook", inPet("memory.json")],
    ["awarding a trophy", inRoot("relationship-progress.json")],
  ])("is kept through %s", async (name, pathIn) => {
    const root = await furnishedFolder();
    // These stores serve to find the path. The change further down gets newly opened ones, which
    // meet the file in its damaged state.
    const path = pathIn(await openStores(root));
    const damaged = damage(readFileSync(path, "utf8"));
    writeFileSync(path, damaged);

    // Progress that a newer version wrote is not even moved: the store refuses to work until that version is back.
    const isRefused = name === "awarding a trophy" && damageName === "from a newer version";
    const [outcome] = await Promise.allSettled([scenarios[name]!.change(await openStores(root))]);
    expect(outcome.status).toBe(isRefused ? "rejected" : "fulfilled");

    // Searches the whole folder for the exact damaged text. One holder is expected: the original
    // path if the store refused, otherwise a file set aside with ".corrupt-" in its path. A lost
    // copy fails the test, and so does a second one.
    const holders = treeOf(root)
      .map((entry) => join(root, entry))
      .filter((file) => statSync(file).isFile() && readFileSync(file, "utf8") === damaged);
    expect(holders).toEqual([isRefused ? path : expect.stringContaining(".corrupt-")]);
  });
});

it("only reads past a project of a newer version, which finds it in its place again", async () => {
  const { files, pathOf } = await openStores();
  put(pathOf("pet-project.json"), DAMAGES["from a newer version"]());
  expect(await files.readCharacterProject()).toBeNull();
  expect(existsSync(pathOf("pet-project.json"))).toBe(true);
});

it("reads an old rig from a read-only folder, and stores it migrated once it can", async () => {
  const { files, pathOf } = await openStores();
  put(pathOf("pet-rig.json"), { ...rigNamed("old"), schemaVersion: 7 });
  const storedVersion = () => JSON.parse(readFileSync(pathOf("pet-rig.json"), "utf8")).schemaVersion;

  // Arms the fault from the first file operation on, so the migrated rig cannot be written back.
  Object.assign(disk, { fault: FAULTS["a read-only folder"], since: 0 });
  const document = await files.readRigDocument();
  disk.fault = null;
  // The caller gets version 8 although the file still says 7; the migration must not depend on
  // being able to store it.
  expect([document?.schemaVersion, storedVersion()]).toEqual([8, 7]);

  // With the disk working again, a plain read is enough to store the migrated rig.
  await files.readRigDocument();
  expect(storedVersion()).toBe(8);
});
