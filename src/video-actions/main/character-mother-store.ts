import { readFile } from "node:fs/promises";
import { join } from "node:path";
import { z } from "zod";
import { VIDEO_CHARACTER_FOLDER, VIDEO_CUTOUT_FILE, VIDEO_TASKS_FOLDER } from "../../companions/files/companion-files";
import { bufferToDataUrl } from "../../companions/files/main/data-url";
import type { PetProfileStore } from "../../companions/profiles/main/pet-profile-store";
import { ultraVideoSubjectKindSchema } from "../../photo/cloud/full-body-reference";
import { logFor } from "../../shell/log";
import { sha256Of } from "../../shell/main/digest";
import { documentText } from "../../shell/main/store/atomic-file";
import { type FolderContent, type Swap, swapEntries } from "../../shell/main/store/folder-swap";
import { listFolder, whenMissing } from "../../shell/main/store/stored-file";
import type { CharacterPictures, UltraVideoCharacterMother } from "../records/video-requests";
import { StoreFolder } from "./store-folder";
import { decodePicture, decodePng } from "./stored-pictures";
import { failWith, UltraVideoTaskStoreError } from "./video-errors";

const log = logFor("video");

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
    /** Empty without a green frame, since earlier versions ask for a text. */
    greenSha256: z.string(),
    isPaid: z.boolean().optional(),
    updatedAt: z.string(),
  })
  .refine(({ sourceMimeType, sourceSha256 }) => !sourceMimeType === !sourceSha256);

const corrupt = () => new UltraVideoTaskStoreError("ultra-video-character-mother-corrupt");

/** Only the cutout has to be there. The photo is for comparing, and the green frame can be made again. */
async function readMother(folder: string): Promise<UltraVideoCharacterMother> {
  const metadata = metadataSchema.safeParse(JSON.parse(await readFile(join(folder, METADATA_FILE), "utf8"))).data;
  if (!metadata) throw corrupt();
  const { sourceMimeType, sourceSha256, greenSha256, ...facts } = metadata;
  const readPicture = async (name: string, sha256: unknown, mimeType = "image/png") => {
    const bytes = await readFile(join(folder, name));
    if (sha256Of(bytes) !== sha256) throw corrupt();
    return bufferToDataUrl(bytes, mimeType);
  };
  const readIfSound = (...picture: Parameters<typeof readPicture>) =>
    readPicture(...picture).catch((error) => {
      log.warn("A picture of the video character can't be read:", error);
      return undefined;
    });
  return {
    ...facts,
    sourceDataUrl: sourceMimeType ? await readIfSound(PHOTO_FILE, sourceSha256, sourceMimeType) : undefined,
    cutoutDataUrl: await readPicture(VIDEO_CUTOUT_FILE, facts.cutoutSha256),
    greenScreenDataUrl: greenSha256 ? await readIfSound(GREEN_FRAME_FILE, greenSha256) : undefined,
  };
}

const formerFolder = (cutoutSha256: string) => `former-character-${cutoutSha256}`;

async function filesIn(folder: string): Promise<FolderContent> {
  const names = (await listFolder(folder)).map(({ name }) => name);
  return new Map(await Promise.all(names.map(async (name) => [name, await readFile(join(folder, name))] as const)));
}

/** Makes the confirmed character a former one, which a video of it can still be held against. */
async function retire(folder: string): Promise<Swap> {
  const present = join(folder, VIDEO_CHARACTER_FOLDER);
  const mother = await readMother(present).catch(() => null);
  return mother ? { [formerFolder(mother.cutoutSha256)]: await filesIn(present) } : {};
}

/**
 * The pictures from which the active companion's videos start, of the confirmed character and of former ones. A character
 * is known by the digest of its cutout. A save replaces all of its pictures or none.
 */
export class CharacterMotherStore {
  readonly #folder: StoreFolder;

  constructor(profiles: PetProfileStore) {
    this.#folder = new StoreFolder(profiles, VIDEO_TASKS_FOLDER);
  }

  /** The confirmed character, or null without one. */
  readCharacterMother(): Promise<UltraVideoCharacterMother | null> {
    return this.#read(VIDEO_CHARACTER_FOLDER);
  }

  readFormerCharacter(cutoutSha256: string): Promise<UltraVideoCharacterMother | null> {
    return this.#read(formerFolder(cutoutSha256));
  }

  /**
   * Confirms a character, also a former one again.
   * @param keepsPresent The character that is confirmed till now stays among the former ones.
   */
  async saveCharacterMother(
    pictures: CharacterPictures & { updatedAt?: string },
    keepsPresent = false,
  ): Promise<UltraVideoCharacterMother> {
    const { subjectKind, width, height, sourceDataUrl, greenScreenDataUrl, isPaid } = pictures;
    const photo = sourceDataUrl ? decodePicture(sourceDataUrl) : null;
    const cutout = decodePng(pictures.cutoutDataUrl);
    const greenFrame = greenScreenDataUrl ? decodePng(greenScreenDataUrl) : null;
    const metadata = {
      subjectKind,
      width,
      height,
      sourceMimeType: photo?.mimeType ?? null,
      sourceSha256: photo && sha256Of(photo.buffer),
      cutoutSha256: sha256Of(cutout),
      greenSha256: greenFrame ? sha256Of(greenFrame) : "",
      isPaid,
      updatedAt: pictures.updatedAt ?? new Date().toISOString(),
    };
    const files = new Map<string, Buffer | string>([
      [VIDEO_CUTOUT_FILE, cutout],
      [METADATA_FILE, documentText(metadata)],
    ]);
    if (greenFrame) files.set(GREEN_FRAME_FILE, greenFrame);
    if (photo) files.set(PHOTO_FILE, photo.buffer);
    const { cutoutSha256, updatedAt } = metadata;
    await this.#folder.write(async (folder) => {
      const former = keepsPresent ? await retire(folder) : {};
      await swapEntries(folder, { ...former, [formerFolder(cutoutSha256)]: null, [VIDEO_CHARACTER_FOLDER]: files });
    });
    return { ...pictures, cutoutSha256, updatedAt };
  }

  /** Null when there is none, or its cutout is missing. */
  #read(name: string): Promise<UltraVideoCharacterMother | null> {
    return this.#folder
      .read((folder) => whenMissing(readMother(join(folder, name)), null))
      .catch(failWith(UltraVideoTaskStoreError, "ultra-video-character-mother-read-failed"));
  }
}
