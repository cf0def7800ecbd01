import { replaceControlCharacters } from "../../shell/plain-text";
import { isRecord } from "../../shell/records";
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

/** The companion's name, which is all that an import takes from a manifest. */
export function petNameOfManifest(manifest: unknown): string {
  if (!isRecord(manifest)) throw new Error("Invalid profile backup manifest");
  if (manifest.format !== FORMAT || manifest.version !== VERSION) throw new Error("Unsupported profile backup format");
  if (!isRecord(manifest.pet)) throw new Error("Invalid profile backup companion");
  const name = normalizePetName(manifest.pet.name);
  if (name === null) throw new Error("Invalid profile backup companion name");
  return name;
}

/** The name of an export's folder, fit for every file system. `attempt` counts from 1 while names are taken. */
export function exportFolderName(petName: string, attempt: number): string {
  const safeName = replaceControlCharacters(petName, "_").replace(/[<>:"/\\|?*]/g, "_");
  return `${safeName.slice(0, 48) || "companion"}-nestkin-export${attempt > 1 ? `-${attempt}` : ""}`;
}
