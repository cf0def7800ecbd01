import { cp } from "node:fs/promises";
import { basename, join } from "node:path";
import { Failure } from "../../../shell/failure";
import { buildThenMove, isUnfinishedWork, writeJsonAtomic } from "../../../shell/main/store/atomic-file";
import { exists } from "../../../shell/main/store/stored-file";
import { damagedPartsOfLook } from "../../files/main/damaged-look";
import { readNotebook } from "../../notebook/main/notebook-store";
import type { PetProfileStore } from "../../profiles/main/pet-profile-store";
import { createBackupManifest, exportFolderName, PROFILE_BACKUP_MANIFEST_FILE } from "../backup-manifest";
import { checkProfileBackupTree } from "./backup-tree";

async function freeExportPath(destination: string, petName: string): Promise<string> {
  for (let attempt = 1; ; attempt++) {
    const path = join(destination, exportFolderName(petName, attempt));
    if (!(await exists(path))) return path;
  }
}

/**
 * Copies a companion's folder into a new folder in `destination` and returns its path. It appears whole or not at all,
 * and never when an import would refuse it: that would come out on the day when it is needed.
 */
export function exportProfileBackup(profiles: PetProfileStore, petId: string, destination: string): Promise<string> {
  return profiles.folderOf(petId).freezeFor(async (folder) => {
    const pet = profiles.pet(petId);
    // One that makes no sense comes along under another name, as it would be kept here.
    await readNotebook(folder);
    await checkProfileBackupTree(folder);
    const damaged = await damagedPartsOfLook(folder);
    if (damaged.length > 0) throw new Failure("look-damaged", { values: { files: damaged.join(", ") }, fault: "user" });
    const target = await freeExportPath(destination, pet.name);
    await buildThenMove(target, async (copy) => {
      // The user may have moved the folder to another disk and linked it.
      await cp(folder, copy, {
        recursive: true,
        dereference: true,
        filter: (path) => !isUnfinishedWork(basename(path)),
      });
      await writeJsonAtomic(join(copy, PROFILE_BACKUP_MANIFEST_FILE), createBackupManifest(pet, new Date()));
    });
    return target;
  });
}
