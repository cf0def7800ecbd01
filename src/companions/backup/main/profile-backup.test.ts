/*
 * Runs export, import and the tree check against real temporary folders. Most cases build a
 * backup, either by a real export or with `backupWith`, harm it, and expect a certain failure.
 * Many compare `treeOf(root)` before and after, which shows that a refused import leaves nothing
 * behind. Others spy on `importPet` to tell a refusal by the early checks from one that comes
 * after the copy has begun. The last cases judge single addresses without a backup folder.
 */
import { execFileSync } from "node:child_process";
import { randomUUID } from "node:crypto";
import { readdirSync, readFileSync, renameSync, rmSync, symlinkSync, truncateSync } from "node:fs";
import { basename, join } from "node:path";
import { expect, it, vi } from "vitest";
import { CHARACTER_PROJECT_SCHEMA_VERSION } from "../../../character/project/character-project";
import { temporaryFolder } from "../../../shell/main/store/store.fixture";
import { MIB } from "../../files/companion-files";
import {
  customAction,
  openStores,
  png,
  pngFile,
  put,
  rigNamed,
  TEMPLATE_ID,
  templateSave,
  treeOf,
} from "../../main/stores.fixture";
import { isForeignAddress, loadableStrings } from "../backup-content";
import { exportProfileBackup } from "./backup-export";
import { importProfileBackup } from "./backup-import";
import { checkProfileBackupTree } from "./backup-tree";

/**
 * It has no `exportedAt`, since an import takes nothing but the format, the version and the name.
 */
const MANIFEST = { format: "velmora-nestkin-profile", version: 1, pet: { name: "Guest" } };

function backupWith(files: Record<string, unknown>): string {
  const backup = temporaryFolder();
  // `files` is spread last, so a test can put its own manifest in place of the default one.
  for (const [path, content] of Object.entries({ "nestkin-profile.json": MANIFEST, ...files }))
    put(join(backup, path), content);
  return backup;
}

it("brings an export back as a new, active companion with all its files", async () => {
  const { profiles, files, overrides, notebook, pathOf } = await openStores();
  const { activePetId: original } = await profiles.createPet("Salt/Pepper");
  await files.writeRigDocument(rigNamed("mine", "human"));
  await files.saveTemplateFaceProject(templateSave("mine"));
  // This text and the message below look like foreign addresses. The import further down succeeds
  // only because the user's own words are exempt from that check.
  await overrides.writeTemplateActionOverride(customAction("https://my.example is its name"));
  await notebook.sendMessage(original, "https://a-link.example/that-i-like", "en");
  await profiles.assignEchomate(original);
  const tree = treeOf(pathOf());

  const destination = temporaryFolder();
  const first = await exportProfileBackup(profiles, original, destination);
  const second = await exportProfileBackup(profiles, original, destination);
  // The slash becomes "_" in the folder's name only; the manifest keeps "Salt/Pepper". Attempt 1
  // adds no number, and the second export finds that name taken and gets "-2".
  expect([basename(first), basename(second)]).toEqual(["Salt_Pepper-nestkin-export", "Salt_Pepper-nestkin-export-2"]);

  const { pets, activePetId } = await importProfileBackup(profiles, second);
  expect(activePetId).not.toBe(original);
  // The manifest holds the whole profile entry, including the Echomate mark that was set above,
  // but an import takes only the name from it.
  expect(pets.at(-1)).toMatchObject({ id: activePetId, name: "Salt/Pepper", isEchomate: false });
  // `pathOf()` follows the active companion, so this is the imported folder, compared with the
  // original's tree from before the export.
  expect(treeOf(pathOf())).toEqual(tree);
  expect((await files.readRigDocument())?.rigId).toBe("mine");
  expect(await overrides.listTemplateActionOverrides(TEMPLATE_ID)).toHaveLength(1);
});

it("holds up only the writers of the companion that is being exported", async () => {
  const { profiles, files } = await openStores();
  const exported = profiles.activePetId;
  let finish = () => {};
  // The folder stays frozen until `finish` is called, so the save that starts next has to wait.
  const exporting = profiles.folderOf(exported).freezeFor(() => new Promise<void>((resolve) => (finish = resolve)));
  const saving = files.writeRigDocument(rigNamed("late", "human"));

  // Reading does not wait for the freeze, and null shows that the save has not got through yet.
  expect(await files.readRigDocument()).toBeNull();
  // Creating a companion makes it the active one, so the next write goes to another folder. If a
  // freeze held up every folder, that write would never end, because `finish` is called only after
  // it.
  await profiles.createPet("Other");
  await files.writeRigDocument(rigNamed("other", "human"));
  finish();
  await Promise.all([exporting, saving]);
  await profiles.activatePet(exported);
  // The delayed save reached the companion that was active when it began, although another was
  // active by the time it could run.
  expect((await files.readRigDocument())?.rigId).toBe("late");
});

it("exports the files of a companion whose folder was moved elsewhere and linked", async () => {
  const { profiles, files, pathOf } = await openStores();
  await files.writeRigDocument(rigNamed("moved", "human"));
  const elsewhere = join(temporaryFolder(), "pet");
  renameSync(pathOf(), elsewhere);
  // Windows lets everybody make a link of this kind.
  symlinkSync(elsewhere, pathOf(), "junction");
  const before = treeOf(elsewhere);
  const backup = await exportProfileBackup(profiles, profiles.activePetId, temporaryFolder());
  expect(treeOf(elsewhere)).toEqual(before);
  // With the real folder gone, an export that was a mere link to it would have nothing left to
  // list.
  rmSync(elsewhere, { recursive: true });
  expect(readdirSync(backup)).toEqual(["nestkin-profile.json", "pet-rig.json"]);
});

it("leaves what a killed process wrote half out of an export, and sweeps it up at the start", async () => {
  const { root, profiles, pathOf } = await openStores();
  const before = treeOf(root);
  // The process id differs from this one's, so the name looks like the work of another process.
  const halfWritten = (name: string) => `.${name}.${process.pid + 1}.${randomUUID()}.tmp`;
  put(join(root, halfWritten("pet-profiles.json")), "{");
  put(join(root, "pets", halfWritten("pet-1"), "pet-image.png"), "half an import");
  put(pathOf(halfWritten("pet-rig.json")), "{");

  // The half-written rig lies in the exported folder itself, and the copy's filter drops it by its
  // name.
  expect(readdirSync(await exportProfileBackup(profiles, profiles.activePetId, temporaryFolder()))).toEqual([
    "nestkin-profile.json",
  ]);
  await profiles.sweepLeftovers();
  expect(treeOf(root)).toEqual(before);
});

it("tells a folder that is no backup from a broken one", async () => {
  const { profiles } = await openStores();
  // An empty folder has no manifest at all, which is told apart from a manifest that cannot be
  // used.
  await expect(importProfileBackup(profiles, temporaryFolder())).rejects.toMatchObject({ code: "no-backup" });
});

type Harm = (path: string) => void;

it.each<[file: string, harm: string, Harm]>([
  ["pet-project.json", "missing", (folder) => rmSync(join(folder, "pet-project.json"))],
  ["pet-project.json", "cut off", (folder) => truncateSync(join(folder, "pet-project.json"), 40)],
  ["pet-face.png", "cut off", (folder) => truncateSync(join(folder, "pet-face.png"), 30)],
])("names %s, which is %s, and neither imports nor exports such a companion", async (file, _harm, damage) => {
  const { root, profiles, files, pathOf } = await openStores();
  await files.savePetImage(png("what the companion was before"));
  await files.saveTemplateFaceProject(templateSave("mine"));
  const backup = await exportProfileBackup(profiles, profiles.activePetId, temporaryFolder());
  damage(backup);
  const before = treeOf(root);
  await expect(importProfileBackup(profiles, backup)).rejects.toMatchObject({
    code: "backup-damaged",
    values: { files: file },
  });
  // A missing project file passes the tree check, which looks only at what is there, and is
  // noticed on the copy. The equal trees therefore show that the copied folder was removed again.
  expect(treeOf(root)).toEqual(before);

  damage(pathOf());
  const destination = temporaryFolder();
  await expect(exportProfileBackup(profiles, profiles.activePetId, destination)).rejects.toMatchObject({
    code: "look-damaged",
  });
  // The look is checked before a target is chosen, so not even an empty export folder appears.
  expect(treeOf(destination)).toEqual([]);
});

/**
 * Four bytes are one fewer than the five of "video" and of the `byteLength` that the action
 * manifest states, and they are too few for a whole JSON document here.
 */
const cutOff: Harm = (path) => truncateSync(path, 4);

it.each<[file: string, Harm]>([
  ["ultra-video-actions/manifest.json", cutOff],
  ["ultra-video-actions/manifest.json", rmSync],
  ["ultra-video-actions/wave/source.mp4", cutOff],
  ["ultra-video-actions/wave/source.mp4", rmSync],
  ["pet-project.json", rmSync],
])("takes no video character without a sound %s, which would be invisible", async (file, damage) => {
  const { root, profiles } = await openStores();
  const runtimeAsset = { videoUrl: "hobnest-asset://ultra-actions/wave/source.mp4", byteLength: 5 };
  // Without its project file, a companion with this picture would pass for a photo. The case that
  // removes `pet-project.json` needs it, because the import must fail instead of bringing back the
  // older look.
  const backup = backupWith({
    "pet-image.png": pngFile("what the companion was before"),
    "pet-project.json": {
      schemaVersion: CHARACTER_PROJECT_SCHEMA_VERSION,
      mode: "ultra-video",
      createdAt: new Date(0),
      updatedAt: new Date(0),
      templateFace: null,
      ultraVideo: { characterId: "ultra-video-primary", actionPackId: "ultra-video-actions", defaultActionId: "wave" },
    },
    "ultra-video-actions/manifest.json": { actions: [{ runtimeAsset, quality: { status: "passed" } }] },
    "ultra-video-actions/wave/source.mp4": "video",
  });
  // The unharmed backup must be accepted first; otherwise a later refusal could have some other
  // cause than the damage.
  const { pets } = await importProfileBackup(profiles, backup);
  expect(pets).toHaveLength(2);

  damage(join(backup, file));
  const before = treeOf(root);
  await expect(importProfileBackup(profiles, backup)).rejects.toMatchObject({
    code: "backup-damaged",
    values: { files: join(file) },
  });
  expect(treeOf(root)).toEqual(before);
});

it("takes no notebook that was cut off, and exports none", async () => {
  const { root, profiles, pathOf } = await openStores();
  const before = treeOf(root);
  // The text begins with "[" but does not end with "]", and the tree check asks for both.
  await expect(importProfileBackup(profiles, backupWith({ "memory.json": '[{"id":"memo' }))).rejects.toMatchObject({
    values: { files: "memory.json" },
  });
  expect(treeOf(root)).toEqual(before);

  put(pathOf("memory.json"), '[{"id":"memo');
  // The same text does not stop an export: `readNotebook` runs before the tree check and puts the
  // file aside under another name, which is then copied along.
  const backup = await exportProfileBackup(profiles, profiles.activePetId, temporaryFolder());
  await importProfileBackup(profiles, backup);
  expect(readdirSync(pathOf())).toEqual([expect.stringMatching(/^memory\.json\.corrupt-/)]);
});

// The newer manifest fails before `importPet` is called. The newer project file passes the tree
// check, which does not look at its version, and fails only after that, so for it the equal trees
// also show that the copy was removed.
it.each([
  ["pet-project.json", { schemaVersion: 99 }],
  ["nestkin-profile.json", { ...MANIFEST, version: 2 }],
])("asks for an update when a backup's %s is of a newer version", async (file, content) => {
  const { root, profiles } = await openStores();
  const before = treeOf(root);
  await expect(importProfileBackup(profiles, backupWith({ [file]: content }))).rejects.toMatchObject({
    code: "newer-version",
  });
  expect(treeOf(root)).toEqual(before);
});

it("takes as many videos as a companion can have", async () => {
  const backup = backupWith({});
  // The string spreads into nine file names of one digit each. Together they hold 2250 MiB, which
  // is accepted because only the JSON documents have a common limit in bytes.
  growing(250 * MIB, ..."123456789")(backup);
  // Nine, not ten: the manifest is left out of the entries.
  expect(await checkProfileBackupTree(backup)).toHaveLength(9);
});

it("parses no large document of a stranger, which would hold up every window", async () => {
  const { profiles } = await openStores();
  const parse = vi.spyOn(JSON, "parse");
  // Three bytes repeated 3 Mi times make a document of about 9 MiB. It has no quotation mark, so
  // the search for strings ends at once, and no text of 1 MiB or more may reach `JSON.parse`.
  await importProfileBackup(profiles, backupWith({ "deep/manifest.json": `[${"[],".repeat(3 * MIB)}0]` }));
  expect(Math.max(...parse.mock.calls.map(([text]) => text.length))).toBeLessThan(MIB);
});

it("stops the video tasks that the next start would pay for", async () => {
  const { profiles, pathOf } = await openStores();
  // One task for each outcome: the queued one has no provider id and is cancelled, the generating
  // one has an id and is paused, and the finished one is not among the resumed statuses and stays
  // as it is.
  const tasks = [
    { status: "queued", providerTaskId: null },
    { status: "generating", providerTaskId: "task-1" },
    { status: "ready", providerTaskId: "task-2" },
  ];
  await importProfileBackup(profiles, backupWith({ "ultra-video-tasks/tasks.json": { schemaVersion: 1, tasks } }));
  expect(JSON.parse(readFileSync(pathOf("ultra-video-tasks/tasks.json"), "utf8"))).toEqual({
    schemaVersion: 1,
    tasks: [{ ...tasks[0], status: "cancelled" }, { ...tasks[1], status: "paused" }, tasks[2]],
  });
});

type Spoil = (backup: string) => void;

const writing =
  (path: string, content: unknown): Spoil =>
  (backup) =>
    put(join(backup, path), content);
/**
 * The change replaces whole members, so `{ pet: [] }` leaves no name behind.
 */
const manifestWith = (change: object) => writing("nestkin-profile.json", { ...MANIFEST, ...change });

/** Sparse files, which take no room on the disk. */
const growing =
  (bytes: number, ...names: string[]): Spoil =>
  (backup) => {
    for (const name of names) {
      put(join(backup, name), "");
      // `truncateSync` also lengthens a file, here from nothing to `bytes`.
      truncateSync(join(backup, name), bytes);
    }
  };

const linkingManifest: Spoil = (backup) => {
  rmSync(join(backup, "nestkin-profile.json"));
  // The link leads to a sound manifest, so the refusal can come only from its being a link.
  symlinkSync(join(backupWith({}), "nestkin-profile.json"), join(backup, "nestkin-profile.json"));
};

type Refusal = [what: string, spoil: Spoil, message: string];

/** Windows has no such pipes or names, and lets only its administrators make links. */
const isWindows = process.platform === "win32";
/**
 * On these systems a backslash is an ordinary character, so "..\\..\\z" is one file name. It must
 * be refused all the same, because elsewhere it would climb two folders up.
 */
const POSIX_REFUSALS: Refusal[] = [
  ["a manifest that is a link", linkingManifest, "is damaged"],
  ["a link", (backup) => symlinkSync("/", join(backup, "deep/z")), "can contain only files and folders"],
  ["a pipe", (backup) => execFileSync("mkfifo", [join(backup, "deep/z")]), "can contain only files and folders"],
  ["a name that is a path elsewhere", writing("..\\..\\z", "x"), "is damaged"],
];

// "PET-RIG.json" gets the rig's own limit because names are looked up in lower case. Two documents
// of 15 MiB stay below the common 32 MiB, and the third brings them to 45. "b.PNG" is checked as a
// PNG despite its capitals, and has no PNG header.
it.each<Refusal>([
  ...(isWindows ? [] : POSIX_REFUSALS),
  ["an empty manifest", writing("nestkin-profile.json", {}), "is damaged"],
  ["a newer format", manifestWith({ version: 2 }), "Unsupported profile backup format"],
  ["no companion", manifestWith({ pet: [] }), "is damaged"],
  ["a long name", manifestWith({ pet: { name: "x".repeat(25) } }), "is damaged"],
  ["an oversized rig", growing(5 * MIB + 1, "PET-RIG.json"), "Profile backup is too large"],
  ["documents beyond counting", growing(15 * MIB, "a.json", "b.json", "c.json"), "Profile backup is too large"],
  [
    "a small file that unpacks to gigabytes",
    writing("deep/b.png", pngFile("x", 20_000)),
    "Profile backup is too large",
  ],
  ["a picture of another kind under a PNG's name", writing("deep/b.PNG", "RIFF....WEBPVP8L"), "is damaged"],
  [
    "a foreign address",
    writing("deep/metadata.json", { frames: [{ body: "https://spy.example/a.png" }] }),
    "outside addresses",
  ],
  ["one behind a byte order mark", writing("deep/manifest.json", '\ufeff["//spy.example"]'), "outside addresses"],
])("refuses a backup with %s before anything is written", async (_case, spoil, message) => {
  const { profiles } = await openStores();
  const importPet = vi.spyOn(profiles, "importPet");
  // The sound picture passes the check and also creates the folder "deep", in which the link and
  // the pipe are made.
  const backup = backupWith({ "deep/a.png": pngFile("picture") });
  spoil(backup);
  await expect(importProfileBackup(profiles, backup)).rejects.toThrow(message);
  // The spy still calls the real method, so this shows that each refusal came from the manifest or
  // the tree check.
  expect(importPet).not.toHaveBeenCalled();
});

it.skipIf(isWindows)("does not follow a link that takes a file's place after the check", async () => {
  const { profiles, root } = await openStores();
  const backup = backupWith({ "pet-image.png": pngFile("picture") });
  const before = treeOf(root);
  // Bound before the spy takes its place; otherwise the replacement below would call itself.
  const importPet = profiles.importPet.bind(profiles);
  vi.spyOn(profiles, "importPet").mockImplementation((name, fill) => {
    // This runs after the tree check and before the first file is copied. Opening the path then
    // follows the link, but the inode, size or time no longer matches what was checked, so the
    // profile list is not copied into the companion.
    rmSync(join(backup, "pet-image.png"));
    symlinkSync(join(root, "pet-profiles.json"), join(backup, "pet-image.png"));
    return importPet(name, fill);
  });
  await expect(importProfileBackup(profiles, backup)).rejects.toThrow("changed while it was being read");
  expect(treeOf(root)).toEqual(before);
});

// The first one becomes "https:spy.example" once the line break, the blank and the capitals are
// gone. "%2E%2E" counts as "..". The application's own scheme is exempt, a single leading slash
// names no host, and the colons of the weapon and the time are not followed by two slashes.
it.each([
  [" HT\ntps:spy.example", true],
  ["//spy.example/a.png", true],
  ["\\\\spy\\share", true],
  ["file:///etc/passwd", true],
  ["frames/%2E%2E/other.png", true],
  ["hobnest-asset://ultra-actions/wave/source.mp4", false],
  ["/templates/pet-kitten-v1/body.png", false],
  ["weapon:short-sword:up", false],
  ["2026-03-01T09:00:00.000Z", false],
])("judges whether %j leads outside: %j", (source, verdict) => {
  // Only `source` may come out for judging. The warnings and the name are prose, and the closing
  // bracket or the next key ends that state. The escaped quotes in the name must not end its
  // string early, or "//name" would be judged as well.
  const json = JSON.stringify({ warnings: ["//prose.example"], layers: [{ name: 'a "//name"', source }] });
  expect([...loadableStrings(json)].some(isForeignAddress)).toBe(verdict);
});
