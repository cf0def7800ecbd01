// Nothing is lost: whichever file operation fails, the next start finds the old state or the new one.
import { existsSync, readFileSync, statSync, writeFileSync } from "node:fs";
import { join } from "node:path";
import { beforeEach, describe, expect, it, vi } from "vitest";
import { disk, FAULTS } from "../../shell/main/store/faulty-disk.fixture";
import { exportProfileBackup } from "../backup/main/backup-export";
import { importProfileBackup } from "../backup/main/backup-import";
import { importLegacyCharacterFiles } from "../files/main/legacy-import";
import { expectOldOrNewAfterEachFault, type Scenario } from "./file-faults.fixture";
import {
  customAction,
  openStores,
  png,
  put,
  rigNamed,
  type Stores,
  TEMPLATE_ID,
  templateSave,
  treeOf,
} from "./stores.fixture";

vi.mock("node:fs/promises", async (real) =>
  (await import("../../shell/main/store/faulty-disk.fixture")).faultyFiles(await real()),
);

const idOf = ({ profiles }: Stores, name: string) => profiles.snapshot().pets.find((pet) => pet.name === name)!.id;
const actionPath = ({ pathOf }: Stores, name: string) => pathOf("template-action-overrides", TEMPLATE_ID, "wave", name);

/** A user-data folder in which every store holds something. */
async function furnishedFolder(): Promise<string> {
  const { root, profiles, files, overrides, notebook, relationships, settings } = await openStores();
  await profiles.createPet("Spare");
  const { activePetId } = await profiles.createPet("Mochi");
  await files.savePetImage(png("old picture"));
  await files.writeRigDocument(rigNamed("old"));
  await files.saveTemplateFaceProject(templateSave("old"));
  await overrides.writeTemplateActionOverride(customAction("old"));
  await notebook.sendMessage(activePetId, "old", "en");
  await relationships.awardTrophy("old", "rps", activePetId, 1);
  await settings.setBehaviorMode("quiet");
  await exportProfileBackup(profiles, activePetId, root);
  return root;
}

const seePets = async ({ profiles }: Stores) =>
  profiles.snapshot().pets.map(({ id, name, archivedAt }) => [name, id === profiles.activePetId, !archivedAt]);

const seeCharacter = async ({ files }: Stores) => ({
  rig: (await files.readRigDocument())?.rigId,
  template: (await files.readCharacterProject())?.templateFace?.templateId,
  picture: await files.readPetImage(),
  face: await files.readFaceImage(),
  bank: await files.readFaceMaterialBank(),
});

async function seeActions(stores: Stores) {
  const actions = await stores.overrides.listTemplateActionOverrides(TEMPLATE_ID);
  return actions.map(({ action }) => [action.displayName, readFileSync(actionPath(stores, "body.png"), "utf8")]);
}

const SCENARIOS: Record<string, Scenario> = {
  "creating a companion": { change: ({ profiles }) => profiles.createPet("New"), see: seePets },
  "archiving a companion": { change: (stores) => stores.profiles.archivePet(idOf(stores, "Spare")), see: seePets },
  "recovering the index": {
    change({ root }) {
      writeFileSync(join(root, "pet-profiles.json"), "{");
      return openStores(root);
    },
    see: seePets,
  },
  "saving a rig": { change: ({ files }) => files.writeRigDocument(rigNamed("new")), see: seeCharacter },
  "saving a picture": { change: ({ files }) => files.savePetImage(png("new picture")), see: seeCharacter },
  "committing a photo's rig": {
    prepare({ pathOf }) {
      put(pathOf("photo-production-job.json"), "job");
      put(pathOf("photo-production-assets/job/source.png"), "source");
    },
    change: ({ files }) =>
      files.commitPhotoRig({
        picture: Buffer.from("new picture"),
        document: rigNamed("new"),
        source: { recordId: "record", files: new Map([["manifest.json", "{}"]]) },
      }),
    async see(stores) {
      const character = await seeCharacter(stores);
      const job = treeOf(stores.pathOf()).filter((path) => path.startsWith("photo-production"));
      // A crash may leave the record of a picture that was never taken on, but never the picture without its record.
      const lacksRecord = character.rig === "new" && !existsSync(stores.pathOf("photo-sources/record/manifest.json"));
      return { character, job, lacksRecord };
    },
  },
  "saving a template character": {
    change: ({ files }) => files.saveTemplateFaceProject(templateSave("new", "pet-kitten-v1")),
    see: seeCharacter,
  },
  "reading the character": { change: seeCharacter, see: seeCharacter },
  "replacing a custom action": {
    change: ({ overrides }) => overrides.writeTemplateActionOverride(customAction("new")),
    see: seeActions,
  },
  "removing a custom action": {
    change: ({ overrides }) => overrides.removeTemplateActionOverride(TEMPLATE_ID, "wave"),
    see: seeActions,
  },
  "writing in the notebook": {
    change: ({ notebook, profiles }) => notebook.sendMessage(profiles.activePetId, "new", "en"),
    see: async ({ notebook, profiles }) =>
      (await notebook.conversation(profiles.activePetId)).messages.map(({ body }) => body),
  },
  "awarding a trophy": {
    change: ({ relationships, profiles }) => relationships.awardTrophy("new", "rps", profiles.activePetId, 2),
    see: ({ relationships }) => relationships.getState(),
  },
  "changing a setting": {
    change: ({ settings }) => settings.setBehaviorMode("lively"),
    see: async ({ settings }) => settings.behaviorMode,
    isSilent: true,
  },
  "exporting a backup": {
    change: ({ profiles, root }) => exportProfileBackup(profiles, profiles.activePetId, root),
    see: async ({ root }) => treeOf(root).filter((path) => path.startsWith("Mochi-nestkin-export-2")),
  },
  "importing a backup": {
    change: ({ profiles, root }) => importProfileBackup(profiles, join(root, "Mochi-nestkin-export")),
    see: async (stores) => [await seePets(stores), await seeCharacter(stores), await seeActions(stores)],
  },
  "taking over the files of a single companion": {
    prepare: ({ root }) => put(join(root, "photo-sources/first/photo.png"), "photo"),
    change: ({ root, profiles }) => importLegacyCharacterFiles(root, profiles),
    async see({ root, profiles, pathOf }) {
      await importLegacyCharacterFiles(root, profiles);
      return readFileSync(pathOf("photo-sources/first/photo.png"), "utf8");
    },
  },
};

beforeEach(() => {
  vi.spyOn(console, "warn").mockImplementation(() => {});
});

describe("a fault at each file operation in turn", () => {
  it.each(Object.entries(SCENARIOS))("%s", { timeout: 120_000 }, async (_name, scenario) => {
    await expectOldOrNewAfterEachFault(await furnishedFolder(), scenario);
  });
});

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
    const path = pathIn(await openStores(root));
    const damaged = damage(readFileSync(path, "utf8"));
    writeFileSync(path, damaged);

    // Progress that a newer version wrote is not even moved: the store refuses to work until that version is back.
    const isRefused = name === "awarding a trophy" && damageName === "from a newer version";
    const [outcome] = await Promise.allSettled([SCENARIOS[name]!.change(await openStores(root))]);
    expect(outcome.status).toBe(isRefused ? "rejected" : "fulfilled");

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

  Object.assign(disk, { fault: FAULTS["a read-only folder"], since: 0 });
  const document = await files.readRigDocument();
  disk.fault = null;
  expect([document?.schemaVersion, storedVersion()]).toEqual([8, 7]);

  await files.readRigDocument();
  expect(storedVersion()).toBe(8);
});
