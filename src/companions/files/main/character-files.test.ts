/*
 * Tries the character store on real temporary folders, along with the import of older files and
 * the source of portraits. `openStores` gives each test its own stores, and `pathOf` leads into
 * the folder of the companion that is active at that moment. The tests compare three things: what
 * a call returns, what is announced through `events`, and which files are left on the disk.
 * Several calls are started without awaiting them, because the order in which they overlap is what
 * is being tested.
 */
import { existsSync, readFileSync } from "node:fs";
import { join } from "node:path";
import { beforeEach, describe, expect, it, vi } from "vitest";
import { createUltraVideoCharacterProject } from "../../../character/project/project-creators";
import {
  faceBank,
  NOW,
  openStores,
  png,
  pngFile,
  put,
  rigNamed,
  templateSave,
  treeOf,
} from "../../main/stores.fixture";
import { RIG_DOCUMENT_MAX_BYTES } from "../companion-files";
import { THE_ECHOMATE } from "../portrait-source";
import { importLegacyCharacterFiles } from "./legacy-import";
import { readPortraitSource } from "./portrait-source-files";

beforeEach(() => {
  // Many tests damage files on purpose, and the warnings about them would only fill the output.
  vi.spyOn(console, "warn").mockImplementation(() => {});
});

describe("the rig document", () => {
  it("is answered and announced exactly as a later read yields it", async () => {
    const { files, events } = await openStores();
    // Both extra members change in JSON: the date becomes a string and the undefined one
    // disappears.
    const stored = await files.writeRigDocument({ ...rigNamed("mine"), fromElsewhere: NOW, nothing: undefined });
    expect(stored).toHaveProperty("fromElsewhere", NOW.toISOString());
    // `toStrictEqual` also notices a member that is present but undefined, which `toEqual` would
    // let pass.
    expect(await files.readRigDocument()).toStrictEqual(stored);
    expect(events.onRigChanged).toHaveBeenCalledExactlyOnceWith(stored);
  });

  it("stays as it was when the new one is invalid, too large, or meant for a video character", async () => {
    const { files } = await openStores();
    await files.writeRigDocument(rigNamed("mine"));
    await expect(files.writeRigDocument({ rigId: "half" })).rejects.toThrow("Invalid rig document");
    // The padding alone is as long as the limit, so the rest of the document takes it over.
    const heavy = { ...rigNamed("heavy"), padding: "x".repeat(RIG_DOCUMENT_MAX_BYTES) };
    await expect(files.writeRigDocument(heavy)).rejects.toThrow("Rig document exceeds the 5 MiB size limit");
    // The switch to a video character comes last, since from then on every rig would be refused
    // for that reason.
    await files.writeCharacterProject(createUltraVideoCharacterProject({ now: NOW, defaultActionId: "idle" }));
    await expect(files.writeRigDocument(rigNamed("late"))).rejects.toThrow("rig-editing-disabled-in-ultra-video-mode");
    expect((await files.readRigDocument())?.rigId).toBe("mine");
  });

  it("is read up to its size limit and not a byte beyond", async () => {
    const { files, pathOf } = await openStores();
    // Replacing the characters outside printable ASCII makes each character one byte, so padding
    // to a length gives that many bytes. The trailing spaces mean nothing to JSON.
    put(
      pathOf("pet-rig.json"),
      JSON.stringify(rigNamed("mine"))
        .replace(/[^ -~]/g, "x")
        .padEnd(RIG_DOCUMENT_MAX_BYTES),
    );
    expect(await files.readRigDocument()).not.toBeNull();
    // One more space leaves the JSON just as valid, so only the size can be the reason for null.
    put(pathOf("pet-rig.json"), `${readFileSync(pathOf("pet-rig.json"))} `);
    expect(await files.readRigDocument()).toBeNull();
  });

  it("never outlives the picture it was fitted to", async () => {
    const { files, events, pathOf } = await openStores();
    // All three start before any has finished, so both rigs note picture generation 0. The earlier
    // one is written, the picture then raises the generation to 1, and the later one finds 0
    // against 1 and fails.
    const [earlier, , later] = await Promise.allSettled([
      files.writeRigDocument(rigNamed("earlier")),
      files.savePetImage(png("new")),
      files.writeRigDocument(rigNamed("later")),
    ]);
    expect(earlier.status).toBe("fulfilled");
    expect(later).toMatchObject({ reason: { message: "The pet image changed while the rig was being saved" } });
    // The earlier rig was stored, but the new picture took it away in the same swap.
    expect(treeOf(pathOf())).toEqual(["pet-image.png", "pet-project.json"]);
    // The refused rig must not be announced, so the last news is still that there is no rig.
    expect(events.onRigChanged).toHaveBeenLastCalledWith(null);
    expect(files.currentCharacterMode).toBe("photo-rig");
  });

  it("goes to the companion it was saved for, though a switch is under way", async () => {
    const { files, profiles, events } = await openStores();
    const first = profiles.activePetId;
    // The rig is sent while the first companion is still active, but its turn to write comes after
    // the new one has taken over.
    await Promise.all([
      profiles.folderOf(first).freezeFor(() => profiles.createPet("Next")),
      files.writeRigDocument(rigNamed("the first one's")),
    ]);
    expect(await files.readRigDocument()).toBeNull();
    // News is told only of the active companion, and the rig belongs to the other one by now.
    expect(events.onRigChanged).not.toHaveBeenCalled();
    await profiles.activatePet(first);
    expect((await files.readRigDocument())?.rigId).toBe("the first one's");
  });
});

describe("a template character", () => {
  it("replaces its face bank as a whole, and keeps it when none is sent", async () => {
    const { files, pathOf } = await openStores();
    await files.saveTemplateFaceProject(templateSave("old"));
    await files.saveTemplateFaceProject(templateSave("new"));
    // An undefined bank counts as not sent, while the face and the project are still replaced.
    await files.saveTemplateFaceProject({ ...templateSave("newest"), faceBank: undefined });

    expect(await files.readFaceImage()).toBe(png("newest"));
    expect((await files.readFaceMaterialBank())?.materials).toEqual([
      { id: "new-front", view: "front", expression: "neutral", imageSrc: png("new from the front") },
      { id: "new-left", view: "left", expression: "neutral", imageSrc: png("new from the left") },
    ]);
    // No picture of the "old" bank is left, because the folder is swapped and not merged.
    expect(treeOf(pathOf("template-face-bank"))).toEqual(["manifest.json", "new-front.png", "new-left.png"]);
  });

  const bank = faceBank("a");
  // Changes only the second material and leaves the first valid, so a check that stopped at the
  // first would miss the fault. `view: "front"` is a fault because the first material has that
  // view already.
  const withSecond = (change: object) => ({
    faceBank: { ...bank, materials: [bank.materials[0], { ...bank.materials[1], ...change }] },
  });

  // Each row overrides one member of a valid save. The PNG without any data is refused with the
  // same message as one that is too large.
  it.each([
    [{ project: { mode: "template-face" } }, "Invalid template character project"],
    [{ faceDataUrl: "data:image/png;base64," }, "PNG data exceeds the size limit"],
    [{ faceBank: { ...bank, materials: [] } }, "Invalid template face bank"],
    [{ faceBank: { ...bank, defaultMaterialId: "other" } }, "Template face bank default material does not exist"],
    [withSecond({ view: "front" }), "Invalid template face bank material"],
    [withSecond({ id: "../a" }), "Invalid template face bank material"],
    [withSecond({ dataUrl: "https://a.example/a.png" }), "Invalid PNG data URL"],
  ])("writes nothing of a save with fault %#: $1", async (fault, message) => {
    const { files, pathOf } = await openStores();
    await expect(files.saveTemplateFaceProject({ ...templateSave("a"), ...fault })).rejects.toMatchObject({ message });
    // An empty folder shows that the fault was found before the first write, even when the face
    // and project were valid.
    expect(treeOf(pathOf())).toEqual([]);
  });

  it("has no bank when the manifest names a file of its own choosing", async () => {
    const { files, pathOf } = await openStores();
    await files.saveTemplateFaceProject(templateSave("a"));
    const manifest = pathOf("template-face-bank/manifest.json");
    // The file it now names does exist and is a valid PNG, so null can only come from the name
    // being refused.
    put(manifest, readFileSync(manifest, "utf8").replace("a-left.png", "../pet-face.png"));
    expect(await files.readFaceMaterialBank()).toBeNull();
  });
});

it("puts a picture aside that was cut short, which no page could draw", async () => {
  const { files, pathOf } = await openStores();
  // Leaves off the last byte, which belongs to the closing chunk of a PNG.
  put(pathOf("pet-image.png"), pngFile("picture").subarray(0, -1));
  expect(await files.readPetImage()).toBeNull();
  // The read itself renames the file, so the damaged bytes are kept under another name.
  expect(treeOf(pathOf())).toEqual([expect.stringMatching(/^pet-image\.png\.corrupt-/)]);
});

it("takes a first character only where there is none, not even one of a newer version", async () => {
  const { files, pathOf } = await openStores();
  const { project: first } = templateSave("first");
  // Not awaited yet, so the folder is still empty when the next call starts. That call has to look
  // for a character when its turn to write comes, not before.
  const saving = files.saveTemplateFaceProject(templateSave("second"));
  await expect(files.writeFirstCharacterProject(first)).rejects.toThrow("has a character already");
  expect(await files.readCharacterProject()).toEqual(await saving);

  // A version this high can't be read, but the check asks only whether the file exists. The newer
  // project is neither replaced nor renamed.
  const newer = { ...first, schemaVersion: 999 };
  put(pathOf("pet-project.json"), newer);
  await expect(files.writeFirstCharacterProject(first)).rejects.toThrow("has a character already");
  expect(JSON.parse(readFileSync(pathOf("pet-project.json"), "utf8"))).toEqual(newer);
});

it("gives the files of a single-companion version to one companion, and replaces none of its own", async () => {
  const { root, profiles, files, pathOf } = await openStores();
  put(join(root, "pet-image.png"), pngFile("old picture"));
  put(join(root, "pet-face.png"), pngFile("old face"));
  put(pathOf("pet-face.png"), pngFile("own face"));
  await importLegacyCharacterFiles(root, profiles);
  expect([await files.readPetImage(), await files.readFaceImage()]).toEqual([png("old picture"), png("own face")]);
  // The old file is copied, not moved.
  expect(existsSync(join(root, "pet-image.png"))).toBe(true);

  await profiles.createPet("Second");
  await importLegacyCharacterFiles(root, profiles);
  // `pathOf` now leads to the second companion, which gets nothing, as the old files went to the
  // first.
  expect(treeOf(pathOf())).toEqual([]);
});

it("has what the portrait of any companion is drawn from, also beside the desktop", async () => {
  const { files, profiles, pathOf } = await openStores();
  const dollId = profiles.activePetId;
  const project = await files.saveTemplateFaceProject(templateSave("face"));

  // A new companion becomes the active one at once, so the writes that follow go to its folder.
  const { activePetId: photoId } = await profiles.createPet("Photo");
  expect(await readPortraitSource(profiles, photoId)).toBeNull();
  await files.savePetImage(png("photo"));

  const { activePetId: videoId } = await profiles.createPet("Video");
  await files.writeCharacterProject(createUltraVideoCharacterProject({ now: NOW, defaultActionId: "idle" }));
  // A video companion has no `pet-image.png` here, so its portrait comes from this cutout.
  put(pathOf("ultra-video-tasks/character-mother/cutout.png"), pngFile("cutout"));

  expect(await readPortraitSource(profiles, dollId)).toEqual({ project, face: png("face") });
  expect(await readPortraitSource(profiles, photoId)).toEqual({ picture: png("photo"), rig: null });
  expect(await readPortraitSource(profiles, videoId)).toEqual({ picture: png("cutout"), rig: null });
  // Undefined stands for the active companion, which is the video one by now, while `THE_ECHOMATE`
  // leads to the first.
  const ofDesktop = await readPortraitSource(profiles, undefined);
  expect([ofDesktop, await readPortraitSource(profiles, THE_ECHOMATE)]).toEqual([
    { picture: png("cutout"), rig: null },
    { project, face: png("face") },
  ]);
  // An id that no profile has is an error and is never used as a path.
  await expect(readPortraitSource(profiles, "../elsewhere")).rejects.toThrow("Unknown pet profile");
});
