import type { FaceMaterialBankPayload } from "../../../companions/files/face-bank";
import { openNamedPhoto } from "../../../photo/window/open-photo";
import { takeVideoFrames } from "../../../photo/window/video-frames";
import { faceBankOfViews } from "../../face-source/face-banks";
import type { PhotoFace } from "../../face-source/window/face-sources";
import { faceSampleTimes, faceVideoAmong } from "../face-bank-media";
import { cropFace, FACE_PHOTO_MAX_SIDE } from "./crop-face";

export interface FaceBankBuildResult {
  bank: FaceMaterialBankPayload;
  /** The front view. */
  primary: PhotoFace;
  /** False when the middle of some picture had to stand in for its face. */
  foundEveryFace: boolean;
}

/** From one photo, from three in the order front, left, right, or from a video in which the head turns that way. */
export async function buildFaceMaterialBank(files: readonly File[], signal: AbortSignal): Promise<FaceBankBuildResult> {
  const video = faceVideoAmong(files);
  const pictures = await (video
    ? takeVideoFrames(video, { timesOf: faceSampleTimes, maxSide: FACE_PHOTO_MAX_SIDE, signal })
    : Promise.all(files.map((file) => openNamedPhoto(file, FACE_PHOTO_MAX_SIDE))));

  const faces: PhotoFace[] = [];
  for (const picture of pictures) {
    signal.throwIfAborted();
    faces.push(await cropFace(picture));
  }
  signal.throwIfAborted();
  const [front, left, right] = faces as [PhotoFace, PhotoFace?, PhotoFace?];
  return {
    bank: faceBankOfViews({ front: front.dataUrl, left: left?.dataUrl, right: right?.dataUrl }),
    primary: front,
    foundEveryFace: faces.every(({ alignment }) => alignment.source === "mediapipe-face"),
  };
}
