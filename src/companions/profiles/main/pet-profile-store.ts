/*
 * Keeps the index of companions in memory and on disk, together with a folder for each of them.
 * `initialize` has to run first, since reading the state throws before it. Every change then takes
 * a turn in one queue, builds a new snapshot from the committed one and passes it to
 * `#commitSnapshot`, which writes the index, then the backup, and only then replaces the state in
 * memory. Callers get copies, so they can't alter the state. Archived companions stay in the index
 * and keep their folders.
 */
import { randomUUID } from "node:crypto";
import { copyFile, stat } from "node:fs/promises";
import { join } from "node:path";
import type { DesktopLocale } from "../../../shell/locale";
import { buildThenMove, discard, makeFolder, writeJsonAtomic } from "../../../shell/main/store/atomic-file";
import { discardLeftovers } from "../../../shell/main/store/leftovers";
import { OrderedQueue } from "../../../shell/main/store/ordered-queue";
import { listFolder, moveAside, readStoredJson } from "../../../shell/main/store/stored-file";
import { membersOf } from "../../../shell/records";
import { translate } from "../../../shell/texts";
import { DOCUMENT_MAX_BYTES } from "../../files/companion-files";
import {
  createPetEntry,
  isArchived,
  isPetId,
  normalizePetIndex,
  normalizePetName,
  PET_INDEX_VERSION,
  type PetProfileEntry,
  type PetProfileSnapshot,
} from "../pet-profile";
import { profileTexts } from "../profile-texts";
import { CompanionFolder } from "./companion-folder";

const INDEX_FILE = "pet-profiles.json";
const PETS_FOLDER = "pets";

const now = () => new Date().toISOString();
/**
 * The id doubles as the folder's name, so it has to satisfy `isPetId`, or `storageRootFor` throws.
 */
const newPetEntry = (name: string) => createPetEntry(`pet-${randomUUID()}`, name, now());
const unknownProfile = () => new TypeError("Unknown pet profile");

function requireName(value: unknown): string {
  const name = normalizePetName(value);
  if (name === null) throw new TypeError("Pet name must contain 1 to 24 readable characters");
  return name;
}

function defaultSnapshot(locale: DesktopLocale): PetProfileSnapshot {
  const pet = { ...newPetEntry(translate(locale, profileTexts.firstPetName)), isEchomate: true };
  return { schemaVersion: PET_INDEX_VERSION, activePetId: pet.id, pets: [pet] };
}

const recoveredName = (locale: DesktopLocale) => (number: number) =>
  translate(locale, profileTexts.recoveredPetName, { number });

/**
 * Gives null both for a file that can't be read and for content that can't be repaired, so the
 * caller goes on to its next source in either case.
 */
async function readSnapshot(path: string, locale: DesktopLocale): Promise<PetProfileSnapshot | null> {
  const file = await readStoredJson(path, DOCUMENT_MAX_BYTES);
  return file.state === "read" ? normalizePetIndex(file.value, recoveredName(locale)) : null;
}

/** The index of all companions, and their folders. A companion is never deleted. */
export class PetProfileStore {
  readonly #getUserDataRoot: () => string;
  /**
   * Changes run one after another, and each reads `#state` within its own turn, so two calls made
   * at once don't overwrite each other's result. Work inside a turn must not wait for another
   * queued method, which would wait for that turn to end.
   */
  readonly #queue = new OrderedQueue();
  /**
   * One object for each id, because the queue and the freeze live in the object. Two objects for
   * the same folder would not wait for each other.
   */
  readonly #folders = new Map<string, CompanionFolder>();
  /**
   * Null until `initialize` is through. Snapshots are replaced as a whole, never edited in place.
   */
  #committed: PetProfileSnapshot | null = null;

  constructor(getUserDataRoot: () => string) {
    this.#getUserDataRoot = getUserDataRoot;
  }

  /**
   * Call before anything else. A lost or unusable index comes back from its backup, else from the folders.
   * A companion that has no name yet gets one in the given locale.
   */
  initialize(locale: DesktopLocale): Promise<PetProfileSnapshot> {
    return this.#queue.run(async () => {
      if (this.#committed) return this.snapshot();
      const stored = await readSnapshot(this.#metadataPath, locale);
      if (stored) {
        // A readable index is not written back here, even if it was repaired in memory; only the
        // backup is refreshed.
        await this.#adopt(stored);
      } else {
        const recovered =
          (await readSnapshot(this.#backupPath, locale)) ?? (await this.#recoverFromPetDirectories(locale));
        // Backup and folders have been read by now, as the commit overwrites the backup too. The
        // unusable index must be moved away first, or the commit would replace it.
        await this.#quarantineCorruptIndex();
        await this.#commitSnapshot(recovered ?? defaultSnapshot(locale));
      }
      // Makes up for folders that have gone missing, those of archived companions included.
      for (const { id } of this.#state.pets) await makeFolder(this.storageRootFor(id));
      return this.snapshot();
    });
  }

  /** A copy of the last committed state. */
  snapshot(): PetProfileSnapshot {
    return structuredClone(this.#state);
  }

  get activePetId(): string {
    return this.#state.activePetId;
  }

  /** The companion with that id, archived or not. */
  pet(id: unknown): PetProfileEntry {
    const pet = this.#find(id);
    if (!pet) throw unknownProfile();
    // A copy, so that changing it leaves the committed entry alone.
    return { ...pet };
  }

  storageRootFor(id: string): string {
    // The id becomes part of a path, so one such as "../../etc" has to be stopped before the join.
    if (!isPetId(id)) throw new TypeError("Invalid pet profile identifier");
    return join(this.#getUserDataRoot(), PETS_FOLDER, id);
  }

  activeStorageRoot(): string {
    return this.storageRootFor(this.activePetId);
  }

  /** The way to a companion's files. */
  folderOf(id: string): CompanionFolder {
    const folder = this.#folders.get(id) ?? new CompanionFolder(this.storageRootFor(id));
    this.#folders.set(id, folder);
    return folder;
  }

  /** Call at the start: removes the half-written files and imports of a process that was killed. It never fails. */
  async sweepLeftovers(): Promise<void> {
    // The user-data folder also holds the browser's caches, which are not ours to walk through.
    await discardLeftovers(this.#getUserDataRoot());
    await discardLeftovers(join(this.#getUserDataRoot(), PETS_FOLDER), { deep: true });
  }

  /** Adds a companion and makes it the active one. */
  createPet(name: unknown): Promise<PetProfileSnapshot> {
    return this.importPet(name, async () => {});
  }

  /** Like `createPet`, with a folder that `fill` furnishes first. A failure leaves neither entry nor folder. */
  importPet(name: unknown, fill: (folder: string) => Promise<void>): Promise<PetProfileSnapshot> {
    // `fill` runs within the turn, so other changes to the profiles wait until it is done, and it
    // must not wait for one of them.
    return this.#queue.run(async () => {
      const state = this.#state;
      // The name is checked before the disk is touched, so a refused name leaves nothing to clean
      // up.
      const pet = newPetEntry(requireName(name));
      const folder = this.storageRootFor(pet.id);
      try {
        await buildThenMove(folder, (draft) => makeFolder(draft).then(() => fill(draft)));
        // The entry follows the finished folder, so the index doesn't name a companion whose files
        // are still being built.
        return await this.#commitSnapshot({ ...state, activePetId: pet.id, pets: [...state.pets, pet] });
      } catch (error) {
        // Needed when the commit fails, since the folder is in its final place by then.
        await discard(folder);
        throw error;
      }
    });
  }

  activatePet(id: unknown): Promise<PetProfileSnapshot> {
    return this.#queue.run(() => this.#commitSnapshot({ ...this.#state, activePetId: this.#presentPet(id).id }));
  }

  renamePet(id: unknown, name: unknown): Promise<PetProfileSnapshot> {
    return this.#queue.run(() => {
      // Archived companions can be renamed too, as `pet` finds them as well.
      const pet = this.pet(id);
      const newName = requireName(name);
      // Compares the tidied name: " Mochi " for a companion called "Mochi" writes nothing and
      // leaves `updatedAt` as it was.
      return newName === pet.name ? this.snapshot() : this.#commitEntry({ ...pet, name: newName, updatedAt: now() });
    });
  }

  archivePet(id: unknown): Promise<PetProfileSnapshot> {
    return this.#queue.run(() => {
      const pet = this.#find(id);
      // A well-formed id that is not in the index gets this error, while a malformed one already
      // fails in `#find`.
      if (!pet || isArchived(pet) || pet.isEchomate || pet.id === this.activePetId) {
        throw new Error("Only an inactive non-Echomate companion can be archived");
      }
      const time = now();
      return this.#commitEntry({ ...pet, archivedAt: time, updatedAt: time });
    });
  }

  restorePet(id: unknown): Promise<PetProfileSnapshot> {
    return this.#queue.run(() => {
      const pet = this.#find(id);
      if (!pet || !isArchived(pet)) throw new Error("Companion is not archived");
      return this.#commitEntry({ ...pet, archivedAt: null, updatedAt: now() });
    });
  }

  assignEchomate(id: unknown): Promise<PetProfileSnapshot> {
    return this.#queue.run(() => {
      const chosen = { ...this.#presentPet(id), isEchomate: true, updatedAt: now() };
      // Setting one flag and clearing the others in a single commit means that no stored index has
      // two Echomates or none. Only the chosen companion's `updatedAt` moves.
      const pets = this.#state.pets.map((pet) => (pet.id === chosen.id ? chosen : { ...pet, isEchomate: false }));
      return this.#commitSnapshot({ ...this.#state, pets });
    });
  }

  get #state(): PetProfileSnapshot {
    if (!this.#committed) throw new Error("Pet profiles have not been initialized");
    return this.#committed;
  }

  get #metadataPath(): string {
    return join(this.#getUserDataRoot(), INDEX_FILE);
  }

  get #backupPath(): string {
    return `${this.#metadataPath}.bak`;
  }

  /**
   * Throws for a malformed id but returns undefined for one that is merely not listed, so that
   * each caller can choose its own error.
   */
  #find(id: unknown): PetProfileEntry | undefined {
    if (!this.#committed || !isPetId(id)) throw unknownProfile();
    return this.#committed.pets.find((pet) => pet.id === id);
  }

  #presentPet(id: unknown): PetProfileEntry {
    const pet = this.pet(id);
    if (isArchived(pet)) throw unknownProfile();
    return pet;
  }

  /**
   * Puts the entry in the place of the one with the same id, so the order of the list stays.
   */
  #commitEntry(changed: PetProfileEntry): Promise<PetProfileSnapshot> {
    const pets = this.#state.pets.map((pet) => (pet.id === changed.id ? changed : pet));
    return this.#commitSnapshot({ ...this.#state, pets });
  }

  /**
   * The order counts: a newer index is copied before it is overwritten, and memory follows the
   * disk. If the write fails, the call rejects and `#committed` still holds the former state.
   */
  async #commitSnapshot(snapshot: PetProfileSnapshot): Promise<PetProfileSnapshot> {
    await this.#preserveNewerIndex();
    await writeJsonAtomic(this.#metadataPath, snapshot);
    await this.#adopt(snapshot);
    return this.snapshot();
  }

  /** The index is safe by now, so a backup that can't be written fails nothing. */
  async #adopt(snapshot: PetProfileSnapshot): Promise<void> {
    await writeJsonAtomic(this.#backupPath, snapshot).catch(() => {});
    this.#committed = snapshot;
  }

  #indexBeside(reason: "corrupt" | "newer"): string {
    // Colons are not allowed in Windows file names, so 10:20:30.456Z becomes 10-20-30-456Z.
    const stamp = now().replace(/[:.]/g, "-");
    return join(this.#getUserDataRoot(), `pet-profiles.${reason}-${stamp}.json`);
  }

  #quarantineCorruptIndex(): Promise<void> {
    return moveAside(this.#metadataPath, this.#indexBeside("corrupt"));
  }

  /** The index of a newer version may hold more than this one reads, and so would write back. */
  async #preserveNewerIndex(): Promise<void> {
    const file = await readStoredJson(this.#metadataPath, DOCUMENT_MAX_BYTES);
    const { schemaVersion } = membersOf(file.state === "read" ? file.value : null);
    if (typeof schemaVersion === "number" && schemaVersion > PET_INDEX_VERSION) {
      await copyFile(this.#metadataPath, this.#indexBeside("newer"));
    }
  }

  /** One companion for each folder, the oldest first; the repair makes that one active and the Echomate. */
  async #recoverFromPetDirectories(locale: DesktopLocale): Promise<PetProfileSnapshot | null> {
    const nameOf = recoveredName(locale);
    const pets: PetProfileEntry[] = [];
    for (const entry of await listFolder(join(this.#getUserDataRoot(), PETS_FOLDER))) {
      if (!entry.isDirectory() || !isPetId(entry.name)) continue;
      const { birthtimeMs, mtimeMs } = await stat(this.storageRootFor(entry.name));
      // Some file systems report no creation time; the time of the last change then stands in for
      // it.
      const time = new Date(birthtimeMs > 0 ? birthtimeMs : mtimeMs).toISOString();
      // Counts only the companions found so far, so skipped entries use up no number.
      pets.push(createPetEntry(entry.name, nameOf(pets.length + 1), time));
    }
    // With no folder to go by this gives null, and `initialize` falls back to a single new
    // companion.
    return normalizePetIndex({ pets: pets.sort((a, b) => Date.parse(a.createdAt) - Date.parse(b.createdAt)) }, nameOf);
  }
}
