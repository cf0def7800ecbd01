import { join } from "node:path";
import type { PetProfileStore } from "../../profiles/main/pet-profile-store";
import {
  CHARACTER_PROJECT_FILE,
  PET_FACE_FILE,
  PET_IMAGE_FILE,
  PET_IMAGE_MAX_BYTES,
  PET_RIG_FILE,
  VIDEO_CHARACTER_FOLDER,
  VIDEO_CUTOUT_FILE,
  VIDEO_TASKS_FOLDER,
} from "../companion-files";
import { type PortraitSource, THE_ECHOMATE } from "../portrait-source";
import { FACE_FORMAT, PICTURE_FORMAT, PROJECT_FORMAT, RIG_FORMAT } from "./character-documents";
import { loadPng, readEntry } from "./stored-entry";

async function sourceIn(folder: string): Promise<PortraitSource | null> {
  const project = await readEntry(join(folder, CHARACTER_PROJECT_FILE), PROJECT_FORMAT);
  if (project?.mode === "template-face") {
    const hasPhoto = project.templateFace.faceSource === "uploaded";
    return { project, face: hasPhoto ? await readEntry(join(folder, PET_FACE_FILE), FACE_FORMAT) : null };
  }
  if (project?.mode === "ultra-video") {
    // Only its own store may put a damaged one aside, since it belongs to a set of pictures.
    const path = join(folder, VIDEO_TASKS_FOLDER, VIDEO_CHARACTER_FOLDER, VIDEO_CUTOUT_FILE);
    const picture = await loadPng(path, PET_IMAGE_MAX_BYTES).catch(() => null);
    return picture === null ? null : { picture, rig: null };
  }
  const picture = await readEntry(join(folder, PET_IMAGE_FILE), PICTURE_FORMAT);
  return picture === null ? null : { picture, rig: await readEntry(join(folder, PET_RIG_FILE), RIG_FORMAT) };
}

/** Reads what a portrait is drawn from, also for a companion that is not on the desktop. Without an id, it is the one that is. */
export async function readPortraitSource(profiles: PetProfileStore, petId: unknown): Promise<PortraitSource | null> {
  const { pets, activePetId } = profiles.snapshot();
  const id = petId === THE_ECHOMATE ? pets.find(({ isEchomate }) => isEchomate)?.id : (petId ?? activePetId);
  return profiles.folderOf(profiles.pet(id).id).read(sourceIn);
}
