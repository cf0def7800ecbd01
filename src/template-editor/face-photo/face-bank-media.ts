import { FACE_MATERIAL_VIEWS } from "../../companions/files/template-items";
import { MediaRefusal } from "../../photo/media-refusal";
import { isVideoFile } from "../../photo/video-file";
import type { Size } from "../../shell/geometry";
import { clamp } from "../../shell/numbers";
import { faceBankTexts } from "./face-bank-texts";

const MAX_VIDEO_SECONDS = 12;
const LEAST_VIDEO_SIDE = 64;

/** Returns the one video among the picked files, or null for photos. Fails on a choice that can't make a bank. */
export function faceVideoAmong<File extends { type: string }>(files: readonly File[]): File | null {
  if (files.length !== 1 && files.length !== FACE_MATERIAL_VIEWS.length)
    throw new MediaRefusal(faceBankTexts.wrongCount);
  const video = files.find(isVideoFile) ?? null;
  if (video && files.length > 1) throw new MediaRefusal(faceBankTexts.mixed);
  return video;
}

/** The seconds at which a slowly turning head shows its front, its left and its right. */
export function faceSampleTimes({ duration, width, height }: Size & { duration: number }): number[] {
  if (duration > MAX_VIDEO_SECONDS) throw new MediaRefusal(faceBankTexts.tooLong, { seconds: MAX_VIDEO_SECONDS });
  if (Math.min(width, height) < LEAST_VIDEO_SIDE) throw new MediaRefusal(faceBankTexts.tooCoarse);
  return [0.1, 0.5, 0.9].map((share) => clamp(duration - 0.02, 0, duration * share));
}
