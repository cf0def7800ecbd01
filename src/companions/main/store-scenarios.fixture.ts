// What the stores do in the tests of their faults, on a folder in which every store holds something.
import { existsSync, readFileSync, writeFileSync } from "node:fs";
import { join } from "node:path";
import { it, vi } from "vitest";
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

/**
 * Looks the id up by name, since a scenario cannot know the ids given out when the folder was
 * furnished. An unknown name throws.
 */
const idOf = ({ profiles }: Stores, name: string) => profiles.snapshot().pets.find((pet) => pet.name === name)!.id;
export const actionPath = ({ pathOf }: Stores, name: string) =>
  pathOf("template-action-overrides", TEMPLATE_ID, "wave", name);

/** A user-data folder in which every store holds something. */
export async function furnishedFolder(): Promise<string> {
  const { root, profiles, files, overrides, notebook, relationships, settings } = await openStores();
  // "Spare" is there to be archived by a scenario. "Mochi", created after it, is the active
  // companion that gets the notebook entry, the trophy and the backup.
  await profiles.createPet("Spare");
  const { activePetId } = await profiles.createPet("Mochi");
  await files.savePetImage(png("old picture"));
  await files.writeRigDocument(rigNamed("old"));
  await files.saveTemplateFaceProject(templateSave("old"));
  await overrides.writeTemplateActionOverride(customAction("old"));
  await notebook.sendMessage(activePetId, "old", "en");
  await relationships.awardTrophy("old", "rps", activePetId, 1);
  await settings.setBehaviorMode("quiet");
  // The backup is put into the folder itself, so each copy of the folder carries one: the import
  // scenario reads it, and the export scenario finds the plain name taken.
  await exportProfileBackup(profiles, activePetId, root);
  return root;
}

/**
 * States from separate copies of the folder are compared, so ids and times are left out, as they
 * could differ between two runs of the same change. What remains is the name, whether the
 * companion is active and whether it is in use.
 */
const seePets = async ({ profiles }: Stores) =>
  profiles.snapshot().pets.map(({ id, name, archivedAt }) => [name, id === profiles.activePetId, !archivedAt]);

/**
 * Gathers all parts of the character into one value. A mixture, such as the new picture with the
 * old rig, then equals neither the old state nor the new one.
 */
const seeCharacter = async ({ files }: Stores) => ({
  rig: (await files.readRigDocument())?.rigId,
  template: (await files.readCharacterProject())?.templateFace?.templateId,
  picture: await files.readPetImage(),
  face: await files.readFaceImage(),
  bank: await files.readFaceMaterialBank(),
});

/**
 * Pairs the name from the metadata with the content of the image, so new metadata beside an old
 * image is noticed. The path is that of the "wave" action, the one the scenarios write; a listed
 * action whose image is missing throws.
 */
async function seeActions(stores: Stores) {
  const actions = await stores.overrides.listTemplateActionOverrides(TEMPLATE_ID);
  return actions.map(({ action }) => [action.displayName, readFileSync(actionPath(stores, "body.png"), "utf8")]);
}

/**
 * Each `change` runs while a fault is armed, and `see` looks afterwards through newly opened
 * stores, so it reports what reached the disk and not what was in memory.
 */
export const STORE_SCENARIOS: Record<string, Scenario> = {
  "creating a companion": { change: ({ profiles }) => profiles.createPet("New"), see: seePets },
  "archiving a companion": { change: (stores) => stores.profiles.archivePet(idOf(stores, "Spare")), see: seePets },
  "recovering the index": {
    // The index is broken with a synchronous write, which the mocked module does not cover. The
    // fault therefore strikes in the reopening, where the recovery happens.
    change({ root }) {
      writeFileSync(join(root, "pet-profiles.json"), "{");
      return openStores(root);
    },
    see: seePets,
  },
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
    // The award id differs from the "old" one in the furnished folder, so this is a second award.
    // The fixed time 2 keeps the whole relationship state comparable between attempts.
    change: ({ relationships, profiles }) => relationships.awardTrophy("new", "rps", profiles.activePetId, 2),
    see: ({ relationships }) => relationships.getState(),
  },
  "changing a setting": {
    change: ({ settings }) => settings.setBehaviorMode("lively"),
    see: async ({ settings }) => settings.behaviorMode,
    isSilent: true,
  },
};

export const CHARACTER_SCENARIOS: Record<string, Scenario> = {
  "saving a rig": { change: ({ files }) => files.writeRigDocument(rigNamed("new")), see: seeCharacter },
  "saving a picture": { change: ({ files }) => files.savePetImage(png("new picture")), see: seeCharacter },
  "committing a photo's rig": {
    // Runs before the fault is armed, so each attempt begins with a complete job. `see` lists what
    // is left of it.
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
      // The prefix matches the job file and the assets folder, but not "photo-sources", where the
      // record is kept.
      const job = treeOf(stores.pathOf()).filter((path) => path.startsWith("photo-production"));
      // A crash may leave the record of a picture that was never taken on, but never the picture without its record.
      const lacksRecord = character.rig === "new" && !existsSync(stores.pathOf("photo-sources/record/manifest.json"));
      // `lacksRecord` is false as long as the rig is "old", so a leftover record makes no
      // difference. A new rig without its manifest gives true, which matches neither allowed
      // state.
      return { character, job, lacksRecord };
    },
  },
  "saving a template character": {
    change: ({ files }) => files.saveTemplateFaceProject(templateSave("new", "pet-kitten-v1")),
    see: seeCharacter,
  },
  "reading the character": { change: seeCharacter, see: seeCharacter },
};

export const BACKUP_SCENARIOS: Record<string, Scenario> = {
  "exporting a backup": {
    change: ({ profiles, root }) => exportProfileBackup(profiles, profiles.activePetId, root),
    // The furnished folder already holds "Mochi-nestkin-export", so the new export is looked for
    // with the suffix "-2". Comparing the paths shows an export that is incomplete under its final
    // name.
    see: async ({ root }) => treeOf(root).filter((path) => path.startsWith("Mochi-nestkin-export-2")),
  },
  "importing a backup": {
    change: ({ profiles, root }) => importProfileBackup(profiles, join(root, "Mochi-nestkin-export")),
    // The three views form one value, so an import that changed one of them without the others
    // does not pass for a finished one.
    see: async (stores) => [await seePets(stores), await seeCharacter(stores), await seeActions(stores)],
  },
  "taking over the files of a single companion": {
    // Puts the photo directly into the user-data folder and not into a companion's, which is where
    // the takeover looks for it.
    prepare: ({ root }) => put(join(root, "photo-sources/first/photo.png"), "photo"),
    change: ({ root, profiles }) => importLegacyCharacterFiles(root, profiles),
    // Repeats the takeover on a working disk, as the next start of the application would. The old
    // and the new state are therefore both "photo": after any fault the second run must still
    // bring the file over, and `readFileSync` throws if it did not.
    async see({ root, profiles, pathOf }) {
      await importLegacyCharacterFiles(root, profiles);
      return readFileSync(pathOf("photo-sources/first/photo.png"), "utf8");
    },
  },
};

/** The test file must mock the file system with `faultyFiles`. There are several, since these tests take long. */
export function testFaultsDuring(scenarios: Readonly<Record<string, Scenario>>): void {
  // One test covers a whole scenario, hence the five minutes. With 4 kinds of fault and 10 file
  // operations, it makes 2 attempts without a fault and 40 with one, each on its own copy of the
  // folder.
  it.each(Object.entries(scenarios))(
    "a fault at each file operation of %s",
    { timeout: 300_000 },
    async (_name, scenario) => {
      vi.spyOn(console, "warn").mockImplementation(() => {});
      // The folder is furnished once, with no fault armed, and then copied for each attempt, so no
      // attempt sees the leftovers of another.
      await expectOldOrNewAfterEachFault(await furnishedFolder(), scenario);
    },
  );
}
