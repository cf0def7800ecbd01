import { EventEmitter } from "node:events";
import { join } from "node:path";
import {
  type CharacterProject,
  type CharacterProjectMode,
  isCharacterProject,
} from "../../../character/project/character-project";
import { createPhotoCharacterProject } from "../../../character/project/project-creators";
import type { RigDocument } from "../../../rig/document/rig-document";
import { logFor } from "../../../shell/log";
import { buildThenMove, discard, writeFileAtomic } from "../../../shell/main/store/atomic-file";
import { createEntry, type FolderContent, type Swap, swapEntries } from "../../../shell/main/store/folder-swap";
import { exists, listFolder } from "../../../shell/main/store/stored-file";
import { isRecord } from "../../../shell/records";
import type { StoredCharacter } from "../../actions/menu-character";
import type { PetProfileStore } from "../../profiles/main/pet-profile-store";
import {
  CHARACTER_PROJECT_FILE,
  FACE_BANK_FOLDER,
  FACE_IMAGE_MAX_BYTES,
  PET_FACE_FILE,
  PET_IMAGE_FILE,
  PET_IMAGE_MAX_BYTES,
  PET_RIG_FILE,
  PHOTO_ASSETS_DIR,
  PHOTO_JOB_FILE,
  PHOTO_SOURCES_DIR,
} from "../companion-files";
import type { FaceMaterialBank } from "../face-bank";
import {
  encodeCharacterProject,
  encodeRigDocument,
  FACE_FORMAT,
  PICTURE_FORMAT,
  PROJECT_FORMAT,
  RIG_FORMAT,
} from "./character-documents";
import { decodePngDataUrl } from "./data-url";
import { encodeFaceMaterialBank, FACE_BANK_FORMAT } from "./face-bank-folder";
import { type EntryFormat, preserveIfUnusable, readEntry } from "./stored-entry";

const log = logFor("companions");

/** The entries that carry a schema version, and so may come from a version that this one can't read. */
const VERSIONED_FORMATS: Readonly<Record<string, EntryFormat<unknown>>> = {
  [PET_RIG_FILE]: RIG_FORMAT,
  [CHARACTER_PROJECT_FILE]: PROJECT_FORMAT,
  [FACE_BANK_FOLDER]: FACE_BANK_FORMAT,
};

/** A job and the poses that it has bought show one picture, and go with it. */
const NO_PHOTO_JOB: Swap = { [PHOTO_JOB_FILE]: null, [PHOTO_ASSETS_DIR]: null };

async function replaceTogether(folder: string, swap: Swap): Promise<void> {
  for (const [name, format] of Object.entries(VERSIONED_FORMATS)) {
    if (name in swap) await preserveIfUnusable(join(folder, name), format);
  }
  await swapEntries(folder, swap);
}

async function replaceDocument(path: string, format: EntryFormat<unknown>, text: string): Promise<void> {
  await preserveIfUnusable(path, format);
  await writeFileAtomic(path, text);
}

/** Told only of the companion that is active. */
interface CharacterFileEvents {
  /** Null: the picture is new, and no rig has been fitted to it yet. */
  rigChanged: [document: RigDocument | null];
  projectChanged: [project: CharacterProject];
  /** A page has stored a rig for the present picture. */
  rigSaved: [];
  /** A new picture has come without a job. The earlier photo's production job is gone from the disk. */
  photoJobDropped: [];
}

export interface PhotoRig {
  /** A PNG. */
  picture: Buffer;
  document: RigDocument;
  /** What the picture was made from, to be filed under `recordId` beside earlier records. */
  source?: { recordId: string; files: FolderContent };
}

interface News {
  rig?: RigDocument | null;
  project?: CharacterProject;
  event?: "rigSaved" | "photoJobDropped";
}

/**
 * How the active companion looks: picture, rig document, project, face and face bank.
 * An operation belongs to the companion that was active when it was called. Reads never fail; they return null.
 */
export class CharacterFiles extends EventEmitter<CharacterFileEvents> {
  readonly #profiles: PetProfileStore;
  /** Rises with every new picture, so that a rig never describes another picture than the stored one. */
  #petImageGeneration = 0;
  #currentCharacterMode: CharacterProjectMode | null = null;

  constructor(profiles: PetProfileStore) {
    super();
    this.#profiles = profiles;
  }

  /** The active project's mode, for those who can't wait for the disk. */
  get currentCharacterMode(): CharacterProjectMode | null {
    return this.#currentCharacterMode;
  }

  /** Call at start-up and after a companion switch. */
  async loadCharacterMode(): Promise<void> {
    const petId = this.#profiles.activePetId;
    const project = await this.readCharacterProject();
    if (petId === this.#profiles.activePetId) this.#currentCharacterMode = project?.mode ?? null;
  }

  readRigDocument(): Promise<RigDocument | null> {
    return this.#read(PET_RIG_FILE, RIG_FORMAT);
  }

  readCharacterProject(): Promise<CharacterProject | null> {
    return this.#read(CHARACTER_PROJECT_FILE, PROJECT_FORMAT);
  }

  /** As a PNG data URL. */
  readFaceImage(): Promise<string | null> {
    return this.#read(PET_FACE_FILE, FACE_FORMAT);
  }

  /** As a PNG data URL. */
  readPetImage(): Promise<string | null> {
    return this.#read(PET_IMAGE_FILE, PICTURE_FORMAT);
  }

  readFaceMaterialBank(): Promise<FaceMaterialBank | null> {
    return this.#read(FACE_BANK_FOLDER, FACE_BANK_FORMAT);
  }

  /** What decides which actions the companion has. */
  async readCharacter(): Promise<StoredCharacter> {
    const [project, rig, hasPicture] = await Promise.all([
      this.readCharacterProject(),
      this.readRigDocument(),
      exists(join(this.#profiles.activeStorageRoot(), PET_IMAGE_FILE)).catch(() => false),
    ]);
    return { project, rig, hasPicture };
  }

  /** For a companion without a character: whether it had one, whose files are damaged or from a newer version. */
  async hasUnreadableCharacter(): Promise<boolean> {
    const entries = await listFolder(this.#profiles.activeStorageRoot());
    const isOfCharacter = (name: string) => name.startsWith(CHARACTER_PROJECT_FILE) || name.startsWith(PET_IMAGE_FILE);
    return this.#currentCharacterMode !== "ultra-video" && entries.some(({ name }) => isOfCharacter(name));
  }

  async writeRigDocument(value: unknown): Promise<RigDocument> {
    const generation = this.#petImageGeneration;
    const { text, document } = encodeRigDocument(value);
    await this.#write({ rig: document, event: "rigSaved" }, async (folder) => {
      const project = await readEntry(join(folder, CHARACTER_PROJECT_FILE), PROJECT_FORMAT);
      if (project?.mode === "ultra-video") throw new Error("rig-editing-disabled-in-ultra-video-mode");
      if (generation !== this.#petImageGeneration) {
        throw new Error("The pet image changed while the rig was being saved");
      }
      await replaceDocument(join(folder, PET_RIG_FILE), RIG_FORMAT, text);
    });
    return document;
  }

  async writeCharacterProject(value: unknown): Promise<CharacterProject> {
    const { text, project } = encodeCharacterProject(value);
    await this.#write({ project }, (folder) =>
      replaceDocument(join(folder, CHARACTER_PROJECT_FILE), PROJECT_FORMAT, text),
    );
    return project;
  }

  /** For a companion without a character. It fails when one has come meanwhile, or is there and can't be read. */
  async writeFirstCharacterProject(value: unknown): Promise<void> {
    const { text, project } = encodeCharacterProject(value);
    await this.#write({ project }, async (folder) => {
      for (const name of [CHARACTER_PROJECT_FILE, PET_IMAGE_FILE]) {
        if (await exists(join(folder, name))) throw new Error("The companion has a character already");
      }
      await writeFileAtomic(join(folder, CHARACTER_PROJECT_FILE), text);
    });
  }

  /** Stores a template character's face, face bank and project as one change. Without a bank, the stored one stays. */
  async saveTemplateFaceProject(payload: unknown): Promise<CharacterProject> {
    if (!isRecord(payload)) throw new TypeError("Invalid template project payload");
    if (!isCharacterProject(payload.project) || payload.project.mode !== "template-face") {
      throw new TypeError("Invalid template character project");
    }
    const { text, project } = encodeCharacterProject(payload.project);
    const swap = {
      [PET_FACE_FILE]: decodePngDataUrl(payload.faceDataUrl, FACE_IMAGE_MAX_BYTES),
      ...(payload.faceBank !== undefined && { [FACE_BANK_FOLDER]: encodeFaceMaterialBank(payload.faceBank) }),
      [CHARACTER_PROJECT_FILE]: text,
    };
    await this.#write({ project }, (folder) => replaceTogether(folder, swap));
    return project;
  }

  /** Makes the companion a photo character with this picture and no rig, as one change. Returns the picture's path. */
  async savePetImage(pngDataUrl: unknown): Promise<string> {
    const picture = decodePngDataUrl(pngDataUrl, PET_IMAGE_MAX_BYTES);
    const path = join(this.#profiles.activeStorageRoot(), PET_IMAGE_FILE);
    await this.#replacePicture({ ...NO_PHOTO_JOB, [PET_IMAGE_FILE]: picture }, "photoJobDropped");
    return path;
  }

  /** The same for a photo that goes into production. Its job and its assets take the place of the earlier photo's. */
  savePhotoWithJob(picture: Uint8Array, jobText: string, assets: FolderContent): Promise<void> {
    return this.#replacePicture({ [PET_IMAGE_FILE]: picture, [PHOTO_ASSETS_DIR]: assets, [PHOTO_JOB_FILE]: jobText });
  }

  /**
   * Makes the companion a photo character with this picture and its rig, and drops the earlier photo's production job,
   * as one change. Returns the stored document.
   */
  async commitPhotoRig({ picture, document: sent, source }: PhotoRig): Promise<RigDocument> {
    const { text: rigText, document } = encodeRigDocument(sent);
    const { text: projectText, project } = encodeCharacterProject(
      createPhotoCharacterProject(new Date(), document.rig.species),
    );
    await this.#write({ rig: document, project, event: "photoJobDropped" }, async (folder) => {
      const record = source && { ...source, path: join(folder, PHOTO_SOURCES_DIR, source.recordId) };
      if (record) await buildThenMove(record.path, (path) => createEntry(path, record.files));
      try {
        await replaceTogether(folder, {
          ...NO_PHOTO_JOB,
          [PET_IMAGE_FILE]: picture,
          [PET_RIG_FILE]: rigText,
          [CHARACTER_PROJECT_FILE]: projectText,
        });
      } catch (error) {
        if (record) await discard(record.path);
        throw error;
      }
      this.#petImageGeneration += 1;
    });
    return document;
  }

  #replacePicture(swap: Swap, event?: News["event"]): Promise<void> {
    const { text, project } = encodeCharacterProject(createPhotoCharacterProject(new Date()));
    return this.#write({ rig: null, project, event }, async (folder) => {
      await replaceTogether(folder, { ...swap, [PET_RIG_FILE]: null, [CHARACTER_PROJECT_FILE]: text });
      this.#petImageGeneration += 1;
    });
  }

  #read<Value>(name: string, format: EntryFormat<Value>): Promise<Value | null> {
    const read = (folder: string) => readEntry(join(folder, name), format);
    return this.#profiles
      .folderOf(this.#profiles.activePetId)
      .read(read)
      .catch((error) => {
        log.warn(`Unable to read ${format.description}`, error);
        return null;
      });
  }

  /** Does the work and then tells the news, unless another companion has taken the desktop meanwhile. */
  #write(news: News, work: (folder: string) => Promise<void>): Promise<void> {
    const petId = this.#profiles.activePetId;
    return this.#profiles.folderOf(petId).write(async (folder) => {
      await work(folder);
      if (petId !== this.#profiles.activePetId) return;
      if (news.rig !== undefined) this.emit("rigChanged", news.rig);
      if (news.project) {
        this.#currentCharacterMode = news.project.mode;
        this.emit("projectChanged", news.project);
      }
      if (news.event) this.emit(news.event);
    });
  }
}
