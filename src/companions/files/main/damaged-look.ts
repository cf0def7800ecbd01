import { lstat } from "node:fs/promises";
import { join } from "node:path";
import { exists, readStoredJson, whenMissing } from "../../../shell/main/store/stored-file";
import { membersOf } from "../../../shell/records";
import { locateAsset } from "../asset-url";
import {
  CHARACTER_PROJECT_FILE,
  FACE_BANK_FOLDER,
  PET_FACE_FILE,
  PET_IMAGE_FILE,
  PET_RIG_FILE,
  VIDEO_ACTIONS_FOLDER,
  VIDEO_MANIFEST_FILE,
  VIDEO_MANIFEST_MAX_BYTES,
} from "../companion-files";
import { FACE_FORMAT, PICTURE_FORMAT, PROJECT_FORMAT, RIG_FORMAT } from "./character-documents";
import { FACE_BANK_FORMAT } from "./face-bank-folder";
import { type EntryFormat, isDamaged } from "./stored-entry";

const VIDEO_MANIFEST_PATH = join(VIDEO_ACTIONS_FOLDER, VIDEO_MANIFEST_FILE);

const FORMATS: Readonly<Record<string, EntryFormat<unknown>>> = {
  [CHARACTER_PROJECT_FILE]: PROJECT_FORMAT,
  [PET_IMAGE_FILE]: PICTURE_FORMAT,
  [PET_RIG_FILE]: RIG_FORMAT,
  [PET_FACE_FILE]: FACE_FORMAT,
  [FACE_BANK_FOLDER]: FACE_BANK_FORMAT,
};

/** The records of a companion's videos, or null when there is no list of them that can be read. */
async function videosIn(folder: string): Promise<Record<string, unknown>[] | null> {
  const manifest = await readStoredJson(join(folder, VIDEO_MANIFEST_PATH), VIDEO_MANIFEST_MAX_BYTES);
  const { actions } = membersOf(manifest.state === "read" ? manifest.value : null);
  return Array.isArray(actions) ? actions.map(membersOf) : null;
}

/** What is missing or cut off of a video character. One such video is enough for none to be shown. */
async function damagedVideos(folder: string): Promise<string[]> {
  const videos = await videosIn(folder);
  if (!videos) return [VIDEO_MANIFEST_PATH];
  const damaged = [];
  for (const { runtimeAsset } of videos) {
    const { videoUrl, byteLength } = membersOf(runtimeAsset);
    const video = locateAsset(String(videoUrl));
    if (!video) return [VIDEO_MANIFEST_PATH];
    const path = join(...video.path);
    if ((await whenMissing(lstat(join(folder, path)), null))?.size !== byteLength) damaged.push(path);
  }
  return damaged;
}

/**
 * Whether a companion without a project that can be read has had one. Early versions kept a photo's picture alone, but
 * dolls and video characters have always had a project. A picture beside what is left of one shows what the companion
 * was before.
 */
export async function hadProject(folder: string): Promise<boolean> {
  for (const name of [CHARACTER_PROJECT_FILE, PET_FACE_FILE, FACE_BANK_FOLDER]) {
    if (await exists(join(folder, name))) return true;
  }
  return (await videosIn(folder))?.some(({ quality }) => membersOf(quality).status === "passed") ?? false;
}

/** The names of what is missing from a companion's folder. One without any look lacks nothing. */
async function missingPartsOfLook(folder: string): Promise<string[]> {
  const has = (name: string) => exists(join(folder, name));
  if (await has(CHARACTER_PROJECT_FILE)) {
    const project = await PROJECT_FORMAT.load(join(folder, CHARACTER_PROJECT_FILE));
    if (project?.mode === "ultra-video") return damagedVideos(folder);
    return project?.mode === "photo-rig" && !(await has(PET_IMAGE_FILE)) ? [PET_IMAGE_FILE] : [];
  }
  return (await hadProject(folder)) ? [CHARACTER_PROJECT_FILE] : [];
}

/** The names of those parts of a companion's look that are missing or can't be read. */
export async function damagedPartsOfLook(folder: string): Promise<string[]> {
  const damaged = [];
  for (const [name, format] of Object.entries(FORMATS)) {
    if (await isDamaged(join(folder, name), format)) damaged.push(name);
  }
  return damaged.length > 0 ? damaged : missingPartsOfLook(folder);
}
