// The stored forms of a character's rig document, project and pictures.

import {
  CHARACTER_PROJECT_SCHEMA_VERSION,
  type CharacterProject,
  isCharacterProject,
} from "../../../character/project/character-project";
import { migrateCharacterProject } from "../../../character/project/project-migration";
import { checkRigDocumentLimits, migrateRigDocument } from "../../../rig/document/migrate";
import { RIG_DOCUMENT_SCHEMA_VERSION, type RigDocument } from "../../../rig/document/rig-document";
import { Failure } from "../../../shell/failure";
import { logFor } from "../../../shell/log";
import { documentText, writeFileAtomic } from "../../../shell/main/store/atomic-file";
import { membersOf } from "../../../shell/records";
import {
  CHARACTER_PROJECT_MAX_BYTES,
  FACE_IMAGE_MAX_BYTES,
  PET_IMAGE_MAX_BYTES,
  RIG_DOCUMENT_MAX_BYTES,
} from "../companion-files";
import { type EntryFormat, loadJson, loadPng } from "./stored-entry";

const log = logFor("companions");

/**
 * The limits are checked on the raw value, so an oversized document yields null without reaching
 * the migration.
 */
const parseRigDocument = (value: unknown) => (checkRigDocumentLimits(value) ? migrateRigDocument(value) : null);

/**
 * For writing, where an invalid document has to be an error. `RIG_FORMAT` calls `parseRigDocument`
 * itself, as a read answers null instead.
 */
function requireRigDocument(value: unknown): RigDocument {
  const document = parseRigDocument(value);
  if (!document) throw new TypeError("Invalid rig document");
  return document;
}

/** The file's text, and the document exactly as a later read of that text yields it. */
export function encodeRigDocument(value: unknown): { text: string; document: RigDocument } {
  const text = documentText(requireRigDocument(value));
  // The limit counts UTF-8 bytes, not characters: "é" has length 1 but takes 2 bytes. Reading uses
  // the same limit, so what passes here can be loaded again.
  if (Buffer.byteLength(text) > RIG_DOCUMENT_MAX_BYTES) {
    throw new Failure("rig-too-large", { message: "Rig document exceeds the 5 MiB size limit", fault: "user" });
  }
  // The round trip drops undefined members and turns a `Date` into its ISO string.
  return { text, document: requireRigDocument(JSON.parse(text)) };
}

/** Saves the next read from migrating again. The old file is as good, so a failure is only logged. */
async function writeBack(path: string, document: RigDocument): Promise<void> {
  try {
    // Encoding may throw as well, when migration has made the document larger than the limit.
    // Inside the `try`, that doesn't spoil the read either.
    await writeFileAtomic(path, encodeRigDocument(document).text);
  } catch (error) {
    log.warn(`Unable to store the migrated rig document: ${path}`, error);
  }
}

export const RIG_FORMAT: EntryFormat<RigDocument> = {
  description: "rig document",
  async load(path) {
    const stored = await loadJson(path, RIG_DOCUMENT_MAX_BYTES, RIG_DOCUMENT_SCHEMA_VERSION);
    const document = parseRigDocument(stored);
    // The version is taken from the stored value, since `document` has been migrated already.
    // Awaiting the write keeps it within the folder access of the read that caused it.
    if (document && membersOf(stored).schemaVersion !== RIG_DOCUMENT_SCHEMA_VERSION) await writeBack(path, document);
    return document;
  },
};

/**
 * The project returned is the migrated object itself, not one parsed again from the text as with
 * the rig document.
 */
export function encodeCharacterProject(value: unknown): { text: string; project: CharacterProject } {
  const project = isCharacterProject(value) ? migrateCharacterProject(value) : null;
  if (!project) throw new TypeError("Invalid character project");
  const text = documentText(project);
  if (Buffer.byteLength(text) > CHARACTER_PROJECT_MAX_BYTES) {
    throw new RangeError("Character project exceeds the size limit");
  }
  return { text, project };
}

export const PROJECT_FORMAT: EntryFormat<CharacterProject> = {
  description: "character project",
  // Nothing is written back here, so an older project is migrated at each read until it is next
  // saved.
  load: async (path) =>
    migrateCharacterProject(await loadJson(path, CHARACTER_PROJECT_MAX_BYTES, CHARACTER_PROJECT_SCHEMA_VERSION)),
};

export const FACE_FORMAT: EntryFormat<string> = {
  description: "the cached template face",
  // The value is the picture as a PNG data URL, and `description` names it in the log when a read
  // fails.
  load: (path) => loadPng(path, FACE_IMAGE_MAX_BYTES),
};

export const PICTURE_FORMAT: EntryFormat<string> = {
  description: "pet image",
  load: (path) => loadPng(path, PET_IMAGE_MAX_BYTES),
};
