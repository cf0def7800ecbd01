// What a companion's folder holds, and how large each file may be.
import { FACE_CACHE_FILE } from "../../character/project/character-project";

const KIB = 1024;
export const MIB = 1024 * KIB;

export const PET_RIG_FILE = "pet-rig.json";
export const RIG_DOCUMENT_MAX_BYTES = 5 * MIB;

export const CHARACTER_PROJECT_FILE = "pet-project.json";
export const CHARACTER_PROJECT_MAX_BYTES = 64 * KIB;

export const PET_FACE_FILE = FACE_CACHE_FILE;
export const FACE_IMAGE_MAX_BYTES = 16 * MIB;

export const PET_IMAGE_FILE = "pet-image.png";
export const PET_IMAGE_MAX_BYTES = 64 * MIB;

export const PET_MEMORY_FILE = "memory.json";
/** Above the largest notebook that can be written. */
export const PET_MEMORY_MAX_BYTES = 16 * MIB;

export const FACE_BANK_FOLDER = "template-face-bank";
export const ACTION_OVERRIDES_FOLDER = "template-action-overrides";
export const ATLAS_MAX_BYTES = 48 * MIB;

export const PHOTO_JOB_FILE = "photo-production-job.json";
export const PHOTO_JOB_MAX_BYTES = 4 * MIB;
export const PHOTO_ASSETS_DIR = "photo-production-assets";
export const PHOTO_SOURCES_DIR = "photo-sources";

export const VIDEO_ACTIONS_FOLDER = "ultra-video-actions";
/** In that folder: the actions, with their videos' addresses and sizes. */
export const VIDEO_MANIFEST_FILE = "manifest.json";
export const VIDEO_MANIFEST_MAX_BYTES = 4 * MIB;
export const VIDEO_MAX_BYTES = 256 * MIB;
export const VIDEO_TASKS_FOLDER = "ultra-video-tasks";
/** In the folder of the tasks: the pictures from which a video character's actions are made. */
export const VIDEO_CHARACTER_FOLDER = "character-mother";
export const VIDEO_CUTOUT_FILE = "cutout.png";
export const VIDEO_TASK_INDEX_FILE = "tasks.json";
export const VIDEO_TASK_INDEX_MAX_BYTES = 2 * MIB;

/** For a manifest or an index that has no tighter limit of its own. */
export const DOCUMENT_MAX_BYTES = 16 * MIB;
