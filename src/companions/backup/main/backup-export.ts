import { cp } from "node:fs/promises";
import { basename, join } from "node:path";
import { buildThenMove, isUnfinishedWork, writeJsonAtomic } from "../../../shell/main/store/atomic-file";
import { exists } from "../../../shell/main/store/stored-file";
import type { PetProfileStore } from "../../profiles/main/pet-profile-store";
import { createBackupManifest, exportFolderName, PROFILE_BACKUP_MANIFEST_FILE } from "../backup-manifest";

async function freeExportPath(destination: string, petName: string): Promise<string> {
  for (let attempt = 1; ; attempt++) {
    const path = join(destination, exportFolderName(petName, attempt));
    if (!(await exists(path))) return path;
  }
}

/** Copies a companion's folder into a new folder in `destination` and returns its path. It appears whole or not at all. */
export function exportProfileBackup(profiles: PetProfileStore, petId: string, destination: string): Promise<string> {
  return profiles.folderOf(petId).freezeFor(async (folder) => {
    const pet = profiles.pet(petId);
    const target = await freeExportPath(destination, pet.name);
    await buildThenMove(target, async (copy) => {
      await cp(folder, copy, { recursive: true, filter: (path) => !isUnfinishedWork(basename(path)) });
      await writeJsonAtomic(join(copy, PROFILE_BACKUP_MANIFEST_FILE), createBackupManifest(pet, new Date()));
    });
    return target;
  });
}
