// The stored form of a face material bank: a folder with a manifest and one picture for each material.
import { join } from "node:path";
import { documentText, type FileContent } from "../../../shell/main/store/atomic-file";
import type { FolderContent } from "../../../shell/main/store/folder-swap";
import { DOCUMENT_MAX_BYTES, FACE_IMAGE_MAX_BYTES } from "../companion-files";
import { type FaceMaterialBank, materialFileName, parseFaceBank } from "../face-bank";
import { decodePngDataUrl } from "./data-url";
import { type EntryFormat, loadJson, loadPng, parsedOrNull } from "./stored-entry";

const MANIFEST_FILE = "manifest.json";

/** The files of the bank that a window sent. It fails at the first rule that the bank breaks. */
export function encodeFaceMaterialBank(payload: unknown): FolderContent {
  const files = new Map<string, FileContent>();
  const manifest = parseFaceBank(payload, ({ dataUrl }, material) => {
    const file = materialFileName(material);
    files.set(file, decodePngDataUrl(dataUrl, FACE_IMAGE_MAX_BYTES));
    return { file };
  });
  return files.set(MANIFEST_FILE, documentText(manifest));
}

function parseManifest(value: unknown) {
  return parseFaceBank(value, ({ file }, material) => {
    if (file !== materialFileName(material)) throw new TypeError("Invalid face material");
    return {};
  });
}

export const FACE_BANK_FORMAT: EntryFormat<FaceMaterialBank> = {
  description: "the template face bank",
  async load(folder) {
    const stored = await loadJson(join(folder, MANIFEST_FILE), DOCUMENT_MAX_BYTES, 1);
    const manifest = parsedOrNull(() => parseManifest(stored));
    if (!manifest) return null;

    const materials: FaceMaterialBank["materials"] = [];
    for (const material of manifest.materials) {
      const imageSrc = await loadPng(join(folder, materialFileName(material)), FACE_IMAGE_MAX_BYTES);
      if (!imageSrc) return null;
      materials.push({ ...material, imageSrc });
    }
    return { ...manifest, materials };
  },
};
