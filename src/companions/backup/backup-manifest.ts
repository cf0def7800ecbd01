import { Failure } from "../../shell/failure";
import { replaceControlCharacters } from "../../shell/plain-text";
import { membersOf } from "../../shell/records";
import { normalizePetName, type PetProfileEntry } from "../profiles/pet-profile";

export const PROFILE_BACKUP_MANIFEST_FILE = "nestkin-profile.json";
export const PROFILE_BACKUP_MANIFEST_MAX_BYTES = 128 * 1024;

const FORMAT = "velmora-nestkin-profile";
const VERSION = 1;

export interface PetProfileBackupManifest {
  format: typeof FORMAT;
  version: typeof VERSION;
  exportedAt: string;
  pet: PetProfileEntry;
}

export function createBackupManifest(pet: PetProfileEntry, now: Date): PetProfileBackupManifest {
  return { format: FORMAT, version: VERSION, exportedAt: now.toISOString(), pet };
}

/** The companion's name, which is all that an import takes from a manifest; null when that is damaged. */
export function petNameOfManifest(manifest: unknown): string | null {
  const { format, version, pet } = membersOf(manifest);
  if (format === FORMAT && typeof version === "number" && version > VERSION) {
    throw new Failure("newer-version", { message: "Unsupported profile backup format", fault: "user" });
  }
  return format === FORMAT && version === VERSION ? normalizePetName(membersOf(pet).name) : null;
}

/** The name of an export's folder, fit for every file system. `attempt` counts from 1 while names are taken. */
export function exportFolderName(petName: string, attempt: number): string {
  const safeName = replaceControlCharacters(petName, "_").replace(/[<>:"/\\|?*]/g, "_");
  return `${safeName.slice(0, 48) || "companion"}-nestkin-export${attempt > 1 ? `-${attempt}` : ""}`;
}
