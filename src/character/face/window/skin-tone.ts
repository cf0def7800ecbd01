import { readPixels } from "../../../rig/window/read-pixels";
import { logFor } from "../../../shell/log";
import { loadImage } from "../../../shell/window/load-image";
import type { Picture } from "../../../shell/window/surface";
import type { TemplateFaceSettings } from "../../project/character-project";
import { skinToneOf } from "../photo-skin";

const log = logFor("character");

const SIZE = { width: 128, height: 128 };

export const measureSkinTone = (face: Picture): string => skinToneOf(readPixels(face, SIZE));

/** Returns the skin of the person in a stored face, and null for a picture in which nobody was found. */
export async function readSkinTone(
  face: string | null,
  { faceSource, alignment }: Pick<TemplateFaceSettings, "faceSource" | "alignment">,
): Promise<string | null> {
  if (!face || faceSource !== "uploaded" || alignment.source !== "mediapipe-face") return null;
  try {
    return measureSkinTone(await loadImage(face));
  } catch (error) {
    log.warn("The face's photo can't be read:", error);
    return null;
  }
}
