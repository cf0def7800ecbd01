import { readFile } from "node:fs/promises";
import { join } from "node:path";
import { z } from "zod";
import { VIDEO_CHARACTER_FOLDER, VIDEO_CUTOUT_FILE, VIDEO_TASKS_FOLDER } from "../../companions/files/companion-files";
import { bufferToDataUrl } from "../../companions/files/main/data-url";
import type { PetProfileStore } from "../../companions/profiles/main/pet-profile-store";
import { ultraVideoSubjectKindSchema } from "../../photo/cloud/full-body-reference";
import { sha256Of } from "../../shell/main/digest";
import { documentText } from "../../shell/main/store/atomic-file";
import { swapEntries } from "../../shell/main/store/folder-swap";
import { whenMissing } from "../../shell/main/store/stored-file";
import type { UltraVideoCharacterMother, UltraVideoCharacterMotherRequest } from "../records/video-requests";
import { StoreFolder } from "./store-folder";
import { decodePicture, decodePng } from "./stored-pictures";
import { failWith, UltraVideoTaskStoreError } from "./video-errors";

const METADATA_FILE = "metadata.json";
const PHOTO_FILE = "source-photo.bin";
const GREEN_FRAME_FILE = "green-frame.png";

const metadataSchema = z
  .object({
    subjectKind: ultraVideoSubjectKindSchema,
    width: z.int(),
    height: z.int(),
    sourceMimeType: z.enum(["image/png", "image/jpeg", "image/webp"]).nullish(),
    sourceSha256: z.string().nullish(),
    cutoutSha256: z.string(),
    greenSha256: z.string(),
    isPaid: z.boolean().optional(),
    updatedAt: z.string(),
  })
  .refine(({ sourceMimeType, sourceSha256 }) => !sourceMimeType === !sourceSha256);

const corrupt = () => new UltraVideoTaskStoreError("ultra-video-character-mother-corrupt");

async function readMother(folder: string): Promise<UltraVideoCharacterMother> {
  const metadata = metadataSchema.safeParse(JSON.parse(await readFile(join(folder, METADATA_FILE), "utf8"))).data;
  if (!metadata) throw corrupt();
  const { sourceMimeType, sourceSha256, cutoutSha256, greenSha256, ...facts } = metadata;
  const readPicture = async (name: string, sha256: unknown, mimeType = "image/png") => {
    const bytes = await readFile(join(folder, name));
    if (sha256Of(bytes) !== sha256) throw corrupt();
    return bufferToDataUrl(bytes, mimeType);
  };
  return {
    ...facts,
    ...(sourceMimeType && { sourceDataUrl: await readPicture(PHOTO_FILE, sourceSha256, sourceMimeType) }),
    cutoutDataUrl: await readPicture(VIDEO_CUTOUT_FILE, cutoutSha256),
    greenScreenDataUrl: await readPicture(GREEN_FRAME_FILE, greenSha256),
  };
}

/** The pictures from which the active companion's videos start. A save replaces all of them or none. */
export class CharacterMotherStore {
  readonly #folder: StoreFolder;

  constructor(profiles: PetProfileStore) {
    this.#folder = new StoreFolder(profiles, VIDEO_TASKS_FOLDER);
  }

  /** Null when any of its files is missing. */
  readCharacterMother(): Promise<UltraVideoCharacterMother | null> {
    return this.#folder
      .read((folder) => whenMissing(readMother(join(folder, VIDEO_CHARACTER_FOLDER)), null))
      .catch(failWith(UltraVideoTaskStoreError, "ultra-video-character-mother-read-failed"));
  }

  async saveCharacterMother(pictures: UltraVideoCharacterMotherRequest): Promise<UltraVideoCharacterMother> {
    const { subjectKind, width, height, sourceDataUrl, isPaid } = pictures;
    const photo = sourceDataUrl ? decodePicture(sourceDataUrl) : null;
    const cutout = decodePng(pictures.cutoutDataUrl);
    const greenFrame = decodePng(pictures.greenScreenDataUrl);
    const metadata = {
      subjectKind,
      width,
      height,
      sourceMimeType: photo?.mimeType ?? null,
      sourceSha256: photo && sha256Of(photo.buffer),
      cutoutSha256: sha256Of(cutout),
      greenSha256: sha256Of(greenFrame),
      isPaid,
      updatedAt: new Date().toISOString(),
    };
    const files = new Map<string, Buffer | string>([
      [VIDEO_CUTOUT_FILE, cutout],
      [GREEN_FRAME_FILE, greenFrame],
      [METADATA_FILE, documentText(metadata)],
    ]);
    if (photo) files.set(PHOTO_FILE, photo.buffer);
    await this.#folder.write((folder) => swapEntries(folder, { [VIDEO_CHARACTER_FOLDER]: files }));
    return { ...pictures, updatedAt: metadata.updatedAt };
  }
}
