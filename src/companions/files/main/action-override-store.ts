/*
 * Keeps each custom action as a folder of three atlas pictures and a metadata document, grouped by
 * template inside the active companion's folder. A payload is parsed and decoded in memory,
 * swapped in as one folder, and read back through the same format that the listing uses. The
 * public operations reach the disk through one private helper, which picks the companion's folder,
 * takes read or write access and undoes a swap that was cut short before the real work starts.
 */
import { basename, dirname, join } from "node:path";
import { logFor } from "../../../shell/log";
import { documentText, type FileContent } from "../../../shell/main/store/atomic-file";
import { swapEntries, undoUnfinishedSwap } from "../../../shell/main/store/folder-swap";
import { listFolder, usableSize, whenMissing } from "../../../shell/main/store/stored-file";
import { membersOf } from "../../../shell/records";
import type { PetProfileStore } from "../../profiles/main/pet-profile-store";
import {
  parseTemplateActionMetadata,
  STORED_ACTION_MIN_FRAMES,
  type TemplateActionOverrideEntry,
  toOverrideEntry,
} from "../action-override";
import { ATLAS_FILES } from "../asset-url";
import { ACTION_OVERRIDES_FOLDER, ATLAS_MAX_BYTES, DOCUMENT_MAX_BYTES } from "../companion-files";
import { isCustomActionTemplate, isTemplateItemId } from "../template-items";
import { decodePngDataUrl } from "./data-url";
import { type EntryFormat, loadJson, parsedOrNull, preserveIfUnusable, readEntry } from "./stored-entry";

const log = logFor("companions");

const METADATA_FILE = "metadata.json";

const ACTION_FORMAT: EntryFormat<TemplateActionOverrideEntry> = {
  description: "template action override",
  async load(folder) {
    const stored = await loadJson(join(folder, METADATA_FILE), DOCUMENT_MAX_BYTES, 1);
    for (const atlas of Object.values(ATLAS_FILES)) {
      // An absent atlas counts as null, just like one of unusable size. An action is all three
      // pictures or none at all.
      if (!(await whenMissing(usableSize(join(folder, atlas), ATLAS_MAX_BYTES), null))) return null;
    }
    const metadata = parsedOrNull(() => parseTemplateActionMetadata(stored, STORED_ACTION_MIN_FRAMES));
    // The atlases are found by these ids, so they must be those of the folder.
    const isAtHome = metadata?.actionId === basename(folder) && metadata.templateId === basename(dirname(folder));
    // Metadata with action id `wave` is accepted in `<templateId>/wave`, but gives null when the
    // folder has been copied to `<templateId>/jump`.
    return isAtHome ? toOverrideEntry(metadata) : null;
  },
};

async function listActions(templateFolder: string): Promise<TemplateActionOverrideEntry[]> {
  const actions: TemplateActionOverrideEntry[] = [];
  for (const entry of await listFolder(templateFolder)) {
    // Loose files and folders whose name is no valid id are passed over before they are read as
    // actions.
    if (!entry.isDirectory() || !isTemplateItemId(entry.name)) continue;
    const action = await readEntry(join(templateFolder, entry.name), ACTION_FORMAT);
    if (action) actions.push(action);
  }
  // Sorting by id keeps the result independent of the order in which the disk lists the folders.
  return actions.sort((a, b) => a.actionId.localeCompare(b.actionId));
}

/** The active companion's custom template actions: a folder for each, which is only ever replaced as a whole. */
export class ActionOverrideStore {
  readonly #profiles: PetProfileStore;

  constructor(profiles: PetProfileStore) {
    this.#profiles = profiles;
  }

  /** Never fails: an action that can't be read is left out. */
  async listTemplateActionOverrides(templateId: unknown): Promise<TemplateActionOverrideEntry[]> {
    // An unknown template has no actions, so the answer is an empty list, where removal throws a
    // `TypeError`.
    if (!isCustomActionTemplate(templateId)) return [];
    return this.#inTemplateFolder("read", templateId, listActions).catch((error) => {
      log.warn("Unable to read template action overrides", error);
      return [];
    });
  }

  async writeTemplateActionOverride(payload: unknown): Promise<TemplateActionOverrideEntry> {
    // Parsing and decoding come before any disk access, so a bad payload throws with the stored
    // action untouched.
    const metadata = parseTemplateActionMetadata(payload);
    const { bodyAtlasDataUrl, foregroundAtlasDataUrl, faceMaskAtlasDataUrl } = membersOf(payload);
    const files = new Map<string, FileContent>([
      [ATLAS_FILES.body, decodePngDataUrl(bodyAtlasDataUrl, ATLAS_MAX_BYTES)],
      [ATLAS_FILES.foreground, decodePngDataUrl(foregroundAtlasDataUrl, ATLAS_MAX_BYTES)],
      [ATLAS_FILES.faceMask, decodePngDataUrl(faceMaskAtlasDataUrl, ATLAS_MAX_BYTES)],
      [METADATA_FILE, documentText(metadata)],
    ]);
    return this.#inTemplateFolder("write", metadata.templateId, async (templateFolder) => {
      const actionFolder = join(templateFolder, metadata.actionId);
      // The swap would replace an action that can't be read, so such a folder is preserved first.
      await preserveIfUnusable(actionFolder, ACTION_FORMAT);
      await swapEntries(templateFolder, { [metadata.actionId]: files });
      // Reading back gives the caller the entry just as a later listing finds it. The swap is
      // already done by then, so a failure here doesn't bring the old action back.
      const saved = await readEntry(actionFolder, ACTION_FORMAT);
      if (!saved) throw new Error("Saved template action could not be reloaded");
      return saved;
    });
  }

  async removeTemplateActionOverride(templateId: unknown, actionId: unknown): Promise<true> {
    // Both ids become parts of a path, so they are checked before anything is joined.
    if (!isCustomActionTemplate(templateId) || !isTemplateItemId(actionId)) {
      throw new TypeError("Invalid template action identifier");
    }
    await this.#inTemplateFolder("write", templateId, (templateFolder) =>
      swapEntries(templateFolder, { [actionId]: null }),
    );
    return true;
  }

  #inTemplateFolder<Result>(
    access: "read" | "write",
    templateId: string,
    work: (templateFolder: string) => Promise<Result>,
  ): Promise<Result> {
    return this.#profiles.folderOf(this.#profiles.activePetId)[access](async (folder) => {
      const templateFolder = join(folder, ACTION_OVERRIDES_FOLDER, templateId);
      // This runs under read access too, so even a listing may change the disk. Without it, `work`
      // could meet a half-replaced template folder.
      await undoUnfinishedSwap(templateFolder);
      return work(templateFolder);
    });
  }
}
