import { join } from "node:path";
import { exists } from "../../../shell/main/store/stored-file";
import {
  CHARACTER_PROJECT_FILE,
  FACE_BANK_FOLDER,
  PET_FACE_FILE,
  PET_IMAGE_FILE,
  PET_RIG_FILE,
  VIDEO_ACTIONS_FOLDER,
} from "../companion-files";
import { FACE_FORMAT, PICTURE_FORMAT, PROJECT_FORMAT, RIG_FORMAT } from "./character-documents";
import { FACE_BANK_FORMAT } from "./face-bank-folder";
import { type EntryFormat, isDamaged } from "./stored-entry";

const FORMATS: Readonly<Record<string, EntryFormat<unknown>>> = {
  [CHARACTER_PROJECT_FILE]: PROJECT_FORMAT,
  [PET_IMAGE_FILE]: PICTURE_FORMAT,
  [PET_RIG_FILE]: RIG_FORMAT,
  [PET_FACE_FILE]: FACE_FORMAT,
  [FACE_BANK_FOLDER]: FACE_BANK_FORMAT,
};

/** What a character can't be drawn without. */
const NEEDED_BY_MODE = {
  "template-face": CHARACTER_PROJECT_FILE,
  "photo-rig": PET_IMAGE_FILE,
  "ultra-video": VIDEO_ACTIONS_FOLDER,
};

/** The name of what is missing from a companion's folder, or null. One without any look lacks nothing. */
async function missingPartOfLook(folder: string): Promise<string | null> {
  const has = (name: string) => exists(join(folder, name));
  const lacks = async (name: string) => ((await has(name)) ? null : name);
  if (await has(CHARACTER_PROJECT_FILE)) {
    const project = await PROJECT_FORMAT.load(join(folder, CHARACTER_PROJECT_FILE));
    return project && lacks(NEEDED_BY_MODE[project.mode]);
  }
  // Early versions kept a photo's picture alone, but a template's face has always come with its project.
  const hasFace = (await has(PET_FACE_FILE)) || (await has(FACE_BANK_FOLDER));
  return hasFace && !(await has(PET_IMAGE_FILE)) ? CHARACTER_PROJECT_FILE : null;
}

/** The names of those parts of a companion's look that are missing or can't be read. */
export async function damagedPartsOfLook(folder: string): Promise<string[]> {
  const damaged = [];
  for (const [name, format] of Object.entries(FORMATS)) {
    if (await isDamaged(join(folder, name), format)) damaged.push(name);
  }
  if (damaged.length > 0) return damaged;
  const missing = await missingPartOfLook(folder);
  return missing ? [missing] : [];
}
