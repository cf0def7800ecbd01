/*
 * Builds the data that tests of the companion stores work with. openStores opens the stores on one
 * folder, and the other helpers make what a test hands to them: pictures, rigs, face banks,
 * template saves and custom actions. The word given to a helper ends up in the bytes of its
 * pictures, so a test can tell which save a stored picture came from. The dates passed on come
 * from NOW, which keeps them equal from run to run.
 */
import { mkdirSync, readdirSync, writeFileSync } from "node:fs";
import { dirname, join } from "node:path";
import { vi } from "vitest";
import { createTemplateFaceCharacterProject } from "../../character/project/project-creators";
import { createRigDocument } from "../../rig/document/create";
import { DEFAULT_SKELETON_BY_SPECIES } from "../../rig/skeleton/presets";
import type { RigSpecies } from "../../rig/species";
import { scramblingStorage, temporaryFolder } from "../../shell/main/store/store.fixture";
import type { TemplateActionOverride } from "../files/action-override";
import type { FaceMaterialBankPayload } from "../files/face-bank";
import { ActionOverrideStore } from "../files/main/action-override-store";
import { CharacterFiles } from "../files/main/character-files";
import { toPngDataUrl } from "../files/main/data-url";
import { NotebookStore } from "../notebook/main/notebook-store";
import { PetProfileStore } from "../profiles/main/pet-profile-store";
import { RelationshipStore } from "../relationship/main/relationship-store";
import { CompanionSettings } from "./companion-settings";

export const NOW = new Date("2026-03-01T09:00:00.000Z");
export const TEMPLATE_ID = "purple-fashion-girl-v1";

/** Every store on one user-data folder, as a start of the application opens them. */
export async function openStores(root = temporaryFolder()) {
  // Settings, profiles and relationships share this one function, while the character files,
  // overrides and notebook are built on profiles. Calling openStores again with the returned root
  // opens new stores on what the earlier ones left on disk.
  const getRoot = () => root;
  const profiles = new PetProfileStore(getRoot);
  const settings = new CompanionSettings({ getUserDataRoot: getRoot, appVersion: "1", onBehaviorModeChanged() {} });
  await settings.load();
  await profiles.initialize("en");
  const events = { onRigChanged: vi.fn(), onProjectChanged: vi.fn() };
  return {
    root,
    profiles,
    settings,
    events,
    files: new CharacterFiles(profiles)
      .on("rigChanged", events.onRigChanged)
      .on("projectChanged", events.onProjectChanged),
    overrides: new ActionOverrideStore(profiles),
    notebook: new NotebookStore(profiles),
    relationships: new RelationshipStore({ getStorageDirectory: getRoot, secureStorage: scramblingStorage() }),
    /** A path in the active companion's folder. */
    pathOf: (...names: string[]) => join(profiles.activeStorageRoot(), ...names),
  };
}

export type Stores = Awaited<ReturnType<typeof openStores>>;

/** Writes a file with its folders: a text or bytes as they are, anything else as JSON. */
export function put(path: string, content: unknown): void {
  mkdirSync(dirname(path), { recursive: true });
  // A string gets no JSON quotes, so a test can also store text that is not valid JSON.
  writeFileSync(path, typeof content === "string" || Buffer.isBuffer(content) ? content : JSON.stringify(content));
}

/**
 * Lists folders as well as files, relative to the given folder. Sorting makes the result
 * independent of the order in which the disk is read.
 */
export const treeOf = (folder: string) => readdirSync(folder, { recursive: true, encoding: "utf8" }).sort();

/** The stores read only a picture's header and end, so a word between the two will do for one. */
export function pngFile(word: string, side = 64): Buffer {
  const header = Buffer.from("89504e470d0a1a0a0000000d494844520000000000000000", "hex");
  // A PNG header holds the width at byte 16 and the height at byte 20, both big-endian. The same
  // side goes into both, so the picture is square.
  header.writeUInt32BE(side, 16);
  header.writeUInt32BE(side, 20);
  // With latin1 each of these characters becomes one byte. UTF-8 would make two bytes of \xae and
  // of \x82 and so spoil the picture's end.
  return Buffer.concat([header, Buffer.from(`${word}\0\0\0\0IEND\xaeB\x60\x82`, "latin1")]);
}
export const png = (word: string) => toPngDataUrl(pngFile(word));

export function rigNamed(rigId: string, species: RigSpecies = "fish") {
  return createRigDocument({ skeleton: DEFAULT_SKELETON_BY_SPECIES[species], species, rigId, now: NOW });
}

export function faceBank(word: string): FaceMaterialBankPayload {
  // For the word "red" the ids are red-front and red-left, and the default below names the first
  // of them. Each view has its own text in the picture, so mixed-up views show.
  const materials = (["front", "left"] as const).map((view) => ({
    id: `${word}-${view}`,
    view,
    expression: "neutral" as const,
    dataUrl: png(`${word} from the ${view}`),
  }));
  return { schemaVersion: 1, defaultMaterialId: `${word}-front`, materials };
}

export function templateSave(word: string, templateId = TEMPLATE_ID) {
  const project = createTemplateFaceCharacterProject({ now: NOW, templateId });
  return { faceDataUrl: png(word), faceBank: faceBank(word), project };
}

export const FRAME = {
  anchor: { x: 0.5, y: 1 },
  contentBounds: { x: 0, y: 0, width: 1, height: 1 },
  face: { centerX: 0.5, centerY: 0.3, width: 0.2, height: 0.2, rotation: 0, maskScaleX: 1, maskScaleY: 1 },
};

export function customAction(word: string, actionId = "wave"): TemplateActionOverride {
  // The ten frames are one and the same FRAME object, so a test that changes one of them changes
  // them all. The three atlases carry different words, which shows when two are swapped.
  return {
    schemaVersion: 1,
    templateId: TEMPLATE_ID,
    actionId,
    displayName: word,
    durationMs: 900,
    loop: false,
    stateAliases: ["greet"],
    frameSize: { width: 512, height: 512 },
    frames: Array(10).fill(FRAME),
    source: { kind: "multi-photo", sourceCount: 3, generatedAt: NOW.toISOString() },
    bodyAtlasDataUrl: png(`${word} body`),
    foregroundAtlasDataUrl: png(`${word} foreground`),
    faceMaskAtlasDataUrl: png(`${word} mask`),
  };
}
