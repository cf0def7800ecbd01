import { cp } from "node:fs/promises";
import { join } from "node:path";
import { buildThenMove, writeFileAtomic } from "../../../shell/main/store/atomic-file";
import { exists } from "../../../shell/main/store/stored-file";
import type { PetProfileStore } from "../../profiles/main/pet-profile-store";
import * as files from "../companion-files";

const MARKER_FILE = ".legacy-character-imported";

/** What versions with a single companion kept directly in the user-data folder. */
const LEGACY_ENTRIES = [
  files.PET_RIG_FILE,
  files.CHARACTER_PROJECT_FILE,
  files.PET_FACE_FILE,
  files.FACE_BANK_FOLDER,
  files.ACTION_OVERRIDES_FOLDER,
  files.PHOTO_JOB_FILE,
  files.PHOTO_ASSETS_DIR,
  files.PHOTO_SOURCES_DIR,
  files.PET_IMAGE_FILE,
  files.VIDEO_ACTIONS_FOLDER,
  files.VIDEO_TASKS_FOLDER,
];

/**
 * Copies the character of a single-companion version into the active companion, unless some companion already got it.
 * Nothing is replaced, moved or deleted. A copy that was cut short goes on at the next start.
 */
export async function importLegacyCharacterFiles(userDataRoot: string, profiles: PetProfileStore): Promise<void> {
  for (const { id } of profiles.snapshot().pets) {
    if (await exists(join(profiles.storageRootFor(id), MARKER_FILE))) return;
  }
  await profiles.folderOf(profiles.activePetId).write(async (folder) => {
    for (const name of LEGACY_ENTRIES) {
      const [source, target] = [join(userDataRoot, name), join(folder, name)];
      if (!(await exists(source)) || (await exists(target))) continue;
      await buildThenMove(target, (temporaryPath) => cp(source, temporaryPath, { recursive: true }));
    }
    await writeFileAtomic(join(folder, MARKER_FILE), new Date().toISOString());
  });
}
