/*
 * Keeps video actions on disk as a manifest beside one folder for each action, which holds its
 * video and perhaps a picture. An operation gets its folder from `StoreFolder`, reads the manifest
 * and compares it with the digests of the video files before it does its work. Saving and deleting
 * swap the action's folder and the manifest in one step, while finalizing and repairing touch the
 * manifest alone. The repair is the one operation that goes on where the others stop at a
 * mismatch.
 */
import { join } from "node:path";
import {
  DEFAULT_ULTRA_VIDEO_ACTION_PACK_ID,
  DEFAULT_ULTRA_VIDEO_CHARACTER_ID,
} from "../../character/project/character-project";
import {
  VIDEO_ACTIONS_FOLDER,
  VIDEO_MANIFEST_FILE,
  VIDEO_MANIFEST_MAX_BYTES,
} from "../../companions/files/companion-files";
import { loadPng } from "../../companions/files/main/stored-entry";
import type { PetProfileStore } from "../../companions/profiles/main/pet-profile-store";
import { logFor } from "../../shell/log";
import { documentText, move, writeFileAtomic } from "../../shell/main/store/atomic-file";
import { swapEntries } from "../../shell/main/store/folder-swap";
import { readStoredJson } from "../../shell/main/store/stored-file";
import { areDistinct } from "../../shell/value-schemas";
import type { UltraVideoAction } from "../records/video-action";
import {
  createUltraVideoActionPack,
  findAction,
  parseUltraVideoActionPack,
  type UltraVideoActionPack,
} from "../records/video-pack";
import type { UltraVideoQuality } from "../records/video-quality";
import { ULTRA_VIDEO_MAX_IMAGE_BYTES, type UltraVideoUploadRequest } from "../records/video-requests";
import type { UltraVideoTask } from "../records/video-task";
import { FileDigests } from "./digests";
import { generatedAction, sourceFileName, uploadedAction, videoActionAssetUrl } from "./new-action";
import { nowOrLater, StoreFolder } from "./store-folder";
import { failWith, UltraVideoActionStoreError } from "./video-errors";

const log = logFor("video");

/**
 * The name is fixed, so there is room for one manifest put aside.
 */
const DAMAGED_MANIFEST_FILE = "manifest.damaged.json";
const REFERENCE_FILE = "reference.png";

/**
 * These end the promise chains of the operations below; finalizing and repairing count as writing.
 */
const readFailed = failWith(UltraVideoActionStoreError, "ultra-video-store-read-failed");
const writeFailed = failWith(UltraVideoActionStoreError, "ultra-video-store-write-failed");
const deleteFailed = failWith(UltraVideoActionStoreError, "ultra-video-store-delete-failed");

/**
 * Checks a manifest both after it is read and before it is written, so a pack that could not be
 * read back never gets to the disk. Null, which stands for unreadable content, fails as invalid.
 */
function checkedPack(value: unknown): UltraVideoActionPack {
  const pack = parseUltraVideoActionPack(value);
  if (!pack) throw new UltraVideoActionStoreError("ultra-video-manifest-invalid");
  // A folder holds one pack with fixed ids, so a well-formed manifest with other ids is refused
  // too.
  if (pack.packId !== DEFAULT_ULTRA_VIDEO_ACTION_PACK_ID || pack.characterId !== DEFAULT_ULTRA_VIDEO_CHARACTER_ID) {
    throw new UltraVideoActionStoreError("ultra-video-pack-identity-mismatch");
  }
  // The ids name folders beside the manifest, and some file systems don't tell capitals from small letters.
  if (!areDistinct([VIDEO_MANIFEST_FILE, ...pack.actions.map(({ actionId }) => actionId.toLowerCase())])) {
    // With `Wave` and `wave` both ids become `wave` and the pack is refused. So is an action whose
    // id in small letters equals the name of the manifest file.
    throw new UltraVideoActionStoreError("ultra-video-action-id-collision");
  }
  return pack;
}

/**
 * A missing manifest gives a new, empty pack, which isn't written until something changes. One
 * that is there but didn't yield a value goes on as null and throws.
 */
async function readManifest(folder: string): Promise<UltraVideoActionPack> {
  const manifest = await readStoredJson(join(folder, VIDEO_MANIFEST_FILE), VIDEO_MANIFEST_MAX_BYTES);
  if (manifest.state === "missing") {
    return createUltraVideoActionPack(DEFAULT_ULTRA_VIDEO_ACTION_PACK_ID, DEFAULT_ULTRA_VIDEO_CHARACTER_ID, new Date());
  }
  return checkedPack(manifest.state === "read" ? manifest.value : null);
}

/**
 * Callers build this text before the write begins, so actions that fail the check throw while the
 * files are still untouched.
 */
function manifestWith(pack: UltraVideoActionPack, actions: readonly UltraVideoAction[]): string {
  return documentText(checkedPack({ ...pack, actions, updatedAt: nowOrLater(pack.updatedAt) }));
}

/**
 * The path is relative to the pack's folder and is also the key under which `#soundActions` finds
 * the digest.
 */
const videoPath = ({ actionId, runtimeAsset }: UltraVideoAction) =>
  join(actionId, sourceFileName(runtimeAsset.mimeType));

/** A picture that can't be read counts as missing: the video plays without it. */
async function readReference(folder: string, { actionId }: UltraVideoAction): Promise<string | null> {
  // Catching here also keeps one bad picture from failing the whole map in
  // `readVideoActionReferenceImages`.
  return loadPng(join(folder, actionId, REFERENCE_FILE), ULTRA_VIDEO_MAX_IMAGE_BYTES).catch((error) => {
    log.warn(`The picture of the video action ${actionId} can't be read:`, error);
    return null;
  });
}

/** An action of the same id is replaced in its place. */
function withAction({ actions }: UltraVideoActionPack, action: UltraVideoAction): UltraVideoAction[] {
  // With actions a, b and c, a new b gives a, b, c in the same order, while d is added at the end.
  // Both ways make a new array and leave the pack as it was.
  const index = actions.findIndex(({ actionId }) => actionId === action.actionId);
  return index < 0 ? [...actions, action] : actions.with(index, action);
}

/**
 * The active companion's video actions: a manifest, and a folder for each action. They change together or not at all.
 * A pack that does not agree with its files is left as it is, and every operation on it fails until it is repaired.
 */
export class VideoPackStore {
  readonly #folder: StoreFolder;
  /**
   * Lives as long as the store, across operations, which is why the repair has to make it forget a
   * folder.
   */
  readonly #digests = new FileDigests();

  constructor(profiles: PetProfileStore) {
    this.#folder = new StoreFolder(profiles, VIDEO_ACTIONS_FOLDER);
  }

  /** An empty pack when none is stored. */
  loadVideoActionPack(): Promise<UltraVideoActionPack> {
    return this.#folder.read((folder) => this.#read(folder)).catch(readFailed);
  }

  async saveGeneratedVideoAction(task: UltraVideoTask, video: Uint8Array, referenceImage: Uint8Array | null) {
    return this.#save(generatedAction(task, video, new Date()), video, referenceImage);
  }

  async saveUploadedVideoAction(
    actionId: string,
    upload: UltraVideoUploadRequest,
    referenceImage: Uint8Array | null = null,
  ) {
    return this.#save(uploadedAction(actionId, upload, new Date()), upload.videoData, referenceImage);
  }

  /** Records that a pending action has passed its review, and returns it. */
  async finalizeVideoActionQuality(actionId: string, quality: UltraVideoQuality): Promise<UltraVideoAction> {
    // Checked before the folder is opened and outside the `catch`, so this error reaches the
    // caller without passing `writeFailed`.
    if (quality.status !== "passed") throw new UltraVideoActionStoreError("ultra-video-quality-not-passed");
    const finalize = async (folder: string) => {
      const pack = await this.#read(folder);
      const pending = findAction(pack, actionId);
      if (!pending) throw new UltraVideoActionStoreError("ultra-video-action-not-found");
      // A verdict is given once: a second one throws and leaves the first in the manifest.
      if (pending.quality.status !== "pending") {
        throw new UltraVideoActionStoreError("ultra-video-quality-already-finalized");
      }
      // Only the quality differs, so the video stays untouched and the manifest can be written by
      // itself.
      const action = { ...pending, quality };
      await writeFileAtomic(join(folder, VIDEO_MANIFEST_FILE), manifestWith(pack, withAction(pack, action)));
      return action;
    };
    return this.#folder.write(finalize).catch(writeFailed);
  }

  /** Returns whether there was such an action. */
  deleteVideoAction(actionId: string): Promise<boolean> {
    const remove = async (folder: string) => {
      const pack = await this.#read(folder);
      // An unknown id writes nothing, so the manifest keeps its time of change.
      if (!findAction(pack, actionId)) return false;
      const others = pack.actions.filter((action) => action.actionId !== actionId);
      await swapEntries(folder, { [actionId]: null, [VIDEO_MANIFEST_FILE]: manifestWith(pack, others) });
      return true;
    };
    return this.#folder.write(remove).catch(deleteFailed);
  }

  /** Keeps the actions whose videos are sound. No video is deleted, and a manifest that makes no sense is only put aside. */
  repairVideoActionPack(): Promise<void> {
    const repair = async (folder: string) => {
      // Null stands for a manifest whose content was refused. Any other error, such as one from
      // the disk, says nothing about the content, so it ends the repair before the manifest is
      // moved.
      const pack = await readManifest(folder).catch((error) => {
        if (error instanceof UltraVideoActionStoreError) return null;
        throw error;
      });
      // The next read finds no manifest and starts with an empty pack, though the action folders
      // are still there.
      if (!pack) return move(join(folder, VIDEO_MANIFEST_FILE), join(folder, DAMAGED_MANIFEST_FILE));
      // The check below must judge the files as they are now, not by digests kept from earlier.
      this.#digests.forget(folder);
      const sound = await this.#soundActions(folder, pack);
      // If one of three actions is unsound, 2 < 3 and the manifest is written with the other two.
      // If all are sound, nothing is written.
      if (sound.length < pack.actions.length)
        await writeFileAtomic(join(folder, VIDEO_MANIFEST_FILE), manifestWith(pack, sound));
    };
    return this.#folder.write(repair).catch(writeFailed);
  }

  /** The picture of the character that an action shows, as a PNG data URL; null when there is none. */
  readVideoActionReferenceImage(actionId: string): Promise<string | null> {
    const read = async (folder: string) => {
      // An unknown id gives null, just like an action without a picture.
      const action = findAction(await this.#read(folder), actionId);
      return action ? readReference(folder, action) : null;
    };
    return this.#folder.read(read).catch(readFailed);
  }

  /** The same for all actions, by their ids. */
  readVideoActionReferenceImages(): Promise<Map<string, string | null>> {
    const read = async (folder: string) => {
      const { actions } = await this.#read(folder);
      const images = actions.map(async (action) => [action.actionId, await readReference(folder, action)] as const);
      return new Map(await Promise.all(images));
    };
    return this.#folder.read(read).catch(readFailed);
  }

  #save(action: UltraVideoAction, video: Uint8Array, referenceImage: Uint8Array | null): Promise<UltraVideoAction> {
    const files = new Map([[sourceFileName(action.runtimeAsset.mimeType), video]]);
    if (referenceImage) files.set(REFERENCE_FILE, referenceImage);
    const save = async (folder: string) => {
      // This fails if any stored action is unsound, even the one about to be replaced.
      const pack = await this.#read(folder);
      await swapEntries(folder, {
        [action.actionId]: files,
        [VIDEO_MANIFEST_FILE]: manifestWith(pack, withAction(pack, action)),
      });
      return action;
    };
    return this.#folder.write(save).catch(writeFailed);
  }

  async #read(folder: string): Promise<UltraVideoActionPack> {
    const pack = await readManifest(folder);
    // The sound actions are a filtered part of the pack, so a shorter list means that at least one
    // action failed.
    if ((await this.#soundActions(folder, pack)).length < pack.actions.length) {
      throw new UltraVideoActionStoreError("ultra-video-manifest-asset-mismatch");
    }
    return pack;
  }

  async #soundActions(folder: string, { actions }: UltraVideoActionPack): Promise<UltraVideoAction[]> {
    const files = actions.map((action) => ({ path: videoPath(action), byteLength: action.runtimeAsset.byteLength }));
    const digests = await this.#digests.of(folder, files);
    return actions.filter((action) => {
      const { videoUrl, mimeType, sha256 } = action.runtimeAsset;
      const isItsOwn = videoUrl === videoActionAssetUrl(action.actionId, mimeType);
      // The URL must be the one made from the action's own id and type, and the digest must agree
      // in three places: the asset, its provenance and the file. A file without a digest gives
      // undefined, which equals no recorded digest, so its action is unsound.
      return (
        isItsOwn && sha256 === action.provenance.sourceVideoSha256 && sha256 === digests[videoPath(action)]?.sha256
      );
    });
  }
}
