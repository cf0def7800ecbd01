/*
 * Checks how names and indexes are repaired, then how the profile store behaves on a real
 * temporary folder. The store tests open stores on a root, change them or the files below it, and
 * often open a second store on the same root, which can know only what reached the disk.
 * Hand-written index files stand for states that the store's own methods would not produce, such
 * as a broken index or one of a newer version.
 */
import { mkdirSync, readFileSync, rmSync, statSync } from "node:fs";
import { join } from "node:path";
import { describe, expect, it } from "vitest";
import { temporaryFolder } from "../../../shell/main/store/store.fixture";
import { NOW, openStores, put, treeOf } from "../../main/stores.fixture";
import { createPetEntry, normalizePetIndex, normalizePetName } from "../pet-profile";

/**
 * The letter gives both name and id, so entry("a") is named "a" and has the id pet-aaaaaaaa.
 * Fields in `more` come last and win over the defaults.
 */
const entry = (letter: string, more = {}) => ({
  ...createPetEntry(`pet-${letter.repeat(8)}`, letter, NOW.toISOString()),
  ...more,
});
const archived = { archivedAt: NOW.toISOString() };

// Blanks and control characters are tidied before the length is counted: 24 letters between two
// blanks pass, 25 letters do not, and a name with nothing readable left gives null.
it.each([
  ["  Mr\tWhiskers\n\u0000Jr ", "Mr Whiskers Jr"],
  [` ${"x".repeat(24)} `, "x".repeat(24)],
  ["x".repeat(25), null],
  [" \u0007 ", null],
  [7, null],
])("reads the name %j as %j", (given, name) => {
  expect(normalizePetName(given)).toBe(name);
});

describe("repairing an index", () => {
  // An archived companion can be neither active nor the Echomate. In the third case "a" loses the
  // Echomate's flag because it is archived, and of "c" and "d" the first in the list keeps it,
  // although "d" is the active one.
  it.each([
    ["all are archived", [entry("a", archived), entry("b", archived)], "b", { active: "a", echomates: ["a"] }],
    [
      "the active one is archived",
      [entry("a", archived), entry("b"), entry("c")],
      "a",
      { active: "b", echomates: ["b"] },
    ],
    [
      "several are the Echomate",
      [
        entry("a", { ...archived, isEchomate: true }),
        entry("b"),
        entry("c", { isEchomate: true }),
        entry("d", { isEchomate: true }),
      ],
      "d",
      { active: "d", echomates: ["c"] },
    ],
    [
      "an id could leave the folder",
      [entry("a", { id: "../../etc" }), entry("b")],
      "a",
      { active: "b", echomates: ["b"] },
    ],
  ])("where %s", (_case, pets, active, expected) => {
    // The active companion is looked up among those not archived, so an index that still pointed
    // to an archived one would give undefined here and fail.
    const index = normalizePetIndex({ pets, activePetId: entry(active).id }, String)!;
    expect({
      active: index.pets.find(({ id, archivedAt }) => id === index.activePetId && !archivedAt)?.name,
      echomates: index.pets.filter(({ isEchomate }) => isEchomate).map(({ name }) => name),
    }).toEqual(expected);
  });
});

// An unreadable name is replaced by a numbered one, and a name that is too long is cut to 24
// characters instead of being dropped. Only the entry without an id disappears, as no folder could
// be found for it.
it("keeps a companion of whose entry only the id is sound", () => {
  const { id } = entry("a");
  const newer = entry("b", { name: "A name as a later version may allow it", createdAt: 7 });
  const index = normalizePetIndex(
    { pets: [{ id, name: ["?"] }, newer, { name: "nobody" }] },
    (number) => `No. ${number}`,
  );
  expect(index?.pets).toMatchObject([{ id, name: "No. 1" }, { name: "A name as a later versio" }]);
});

describe("the profile store", () => {
  it("starts with one companion, in files that only the owner can read", async () => {
    const { profiles, root } = await openStores();
    expect(profiles.snapshot().pets).toMatchObject([
      { id: profiles.activePetId, name: "My companion", isEchomate: true },
    ]);
    // The exact list also proves that writing leaves no temporary file behind, and that the backup
    // exists from the first start.
    expect(treeOf(root)).toEqual([
      "pet-profiles.json",
      "pet-profiles.json.bak",
      "pets",
      join("pets", profiles.activePetId),
    ]);
    // The mask leaves only the permission bits of the mode. Windows has no such bits for owner,
    // group and others, so the check is left out there.
    if (process.platform !== "win32") expect(statSync(join(root, "pet-profiles.json")).mode & 0o777).toBe(0o600);
  });

  it("keeps every change over a restart, also when they are asked for at once", async () => {
    const { profiles, root } = await openStores();
    const first = profiles.activePetId;
    const [{ activePetId: mochi }, { activePetId: tofu }] = await Promise.all([
      profiles.createPet("Mochi"),
      profiles.createPet("Tofu"),
    ]);
    // The order matters. The first companion can be archived only because Mochi has just become
    // the Echomate and Tofu is active; Tofu can be archived only after Mochi is activated. The
    // empty name is refused without stopping the calls behind it, hence allSettled.
    await Promise.allSettled([
      profiles.assignEchomate(mochi),
      profiles.renamePet(mochi, ""),
      profiles.archivePet(first),
      profiles.renamePet(first, " Old  friend "),
      profiles.activatePet(mochi),
      profiles.archivePet(tofu),
      profiles.restorePet(tofu),
    ]);
    expect((await openStores(root)).profiles.snapshot()).toMatchObject({
      activePetId: mochi,
      pets: [
        { name: "Old friend", isEchomate: false, archivedAt: expect.any(String) },
        { name: "Mochi", isEchomate: true, archivedAt: null },
        { name: "Tofu", isEchomate: false, archivedAt: null },
      ],
    });
  });

  // Each of the three companions breaks a different condition for archiving: one is the Echomate,
  // one is active and one is archived already. The last comparison shows that no refused call
  // changed anything.
  it("refuses what would leave the desktop or the hub's chat without a companion", async () => {
    const root = temporaryFolder();
    const [echomate, active, shelved] = [entry("a", { isEchomate: true }), entry("b"), entry("c", archived)];
    put(join(root, "pet-profiles.json"), { activePetId: active.id, pets: [echomate, active, shelved] });
    const { profiles } = await openStores(root);
    const before = profiles.snapshot();

    for (const { id } of [echomate, active, shelved]) {
      await expect(profiles.archivePet(id)).rejects.toThrow("Only an inactive non-Echomate companion can be archived");
    }
    await expect(profiles.activatePet(shelved.id)).rejects.toThrow("Unknown pet profile");
    await expect(profiles.assignEchomate(shelved.id)).rejects.toThrow("Unknown pet profile");
    await expect(profiles.renamePet("../pets", "x")).rejects.toThrow("Unknown pet profile");
    await expect(profiles.restorePet(active.id)).rejects.toThrow("Companion is not archived");
    await expect(profiles.createPet(" ")).rejects.toThrow("Pet name must contain 1 to 24 readable characters");
    expect(profiles.snapshot()).toEqual(before);
  });

  it("takes a missing index from its backup", async () => {
    const { profiles, root } = await openStores();
    const snapshot = await profiles.createPet("Mochi");
    rmSync(join(root, "pet-profiles.json"));
    expect((await openStores(root)).profiles.snapshot()).toEqual(snapshot);
    // Opening the store also writes the index anew, so the next start does not depend on the
    // backup.
    expect(JSON.parse(readFileSync(join(root, "pet-profiles.json"), "utf8"))).toEqual(snapshot);
  });

  it("keeps the index of a newer version beside the one that it writes", async () => {
    const root = temporaryFolder();
    const newer = { schemaVersion: 2, activePetId: entry("a").id, pets: [entry("a", { mood: "sunny" })], rooms: [] };
    put(join(root, "pet-profiles.json"), newer);
    const { profiles } = await openStores(root);
    // Two changes, yet one copy is expected below: the first rename replaces the newer index, so
    // the second finds nothing to preserve.
    for (const name of ["Mochi", "Tofu"]) await profiles.renamePet(profiles.activePetId, name);

    const kept = treeOf(root).filter((name) => name.startsWith("pet-profiles.newer-"));
    expect(kept.map((name) => JSON.parse(readFileSync(join(root, name), "utf8")))).toEqual([newer]);
    expect((await openStores(root)).profiles.snapshot().pets).toMatchObject([{ name: "Tofu" }]);
  });

  // Neither the plain file with a valid id as its name nor the folder whose name is no id may
  // become a companion.
  it("finds the companions by their folders when index and backup are both unusable", async () => {
    const root = temporaryFolder();
    put(join(root, "pet-profiles.json"), "{");
    put(join(root, "pet-profiles.json.bak"), { pets: [] });
    put(join(root, "pets", entry("f").id), "a file, not a folder");
    for (const name of [entry("a").id, entry("b").id, "holiday photos"]) mkdirSync(join(root, "pets", name));

    expect((await openStores(root)).profiles.snapshot()).toMatchObject({
      activePetId: entry("a").id,
      pets: [
        { id: entry("a").id, name: "Recovered companion 1", isEchomate: true },
        { id: entry("b").id, name: "Recovered companion 2", isEchomate: false },
      ],
    });
    // The time in the name has hyphens in place of colons and the dot.
    expect(treeOf(root)).toContainEqual(expect.stringMatching(/^pet-profiles\.corrupt-[\dT-]+Z\.json$/));
  });
});
