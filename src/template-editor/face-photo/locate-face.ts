/*
 * Finds the square of a photo that holds the face, going from the most detailed source to a plain
 * crop, so that callers get a geometry even when both models fail. The detector is asked only when
 * the landmarks give no geometry. Callers can tell a face that was seen from a guess by
 * `alignment.source`.
 */
import type { FaceAlignment } from "../../character/project/character-project";
import type { FaceDetection, Landmark } from "../../photo/vision/sightings";
import type { Point, Size } from "../../shell/geometry";
import { logFor } from "../../shell/log";
import {
  centerCrop,
  type FaceCropGeometry,
  faceOutline,
  geometryOfDetection,
  geometryOfLandmarks,
} from "./face-geometry";

const log = logFor("editor");

export interface FaceModels<Photo> {
  findFaceLandmarks(photo: Photo): Promise<Landmark[]>;
  detectFace(photo: Photo): Promise<FaceDetection | null>;
}

export interface LocatedFace {
  geometry: FaceCropGeometry;
  /**
   * In pixels of the crop, not of the photo. Null when too little of the contour was found, or
   * when the landmarks were not what located the face.
   */
  outline: Point[] | null;
  alignment: FaceAlignment;
}

export function passOver(error: unknown): null {
  log.warn("A face model is not available:", error);
  return null;
}

const found = (geometry: FaceCropGeometry, outline: Point[] | null): LocatedFace => ({
  geometry,
  outline,
  alignment: { source: "mediapipe-face", confidence: geometry.confidence },
});

/** By the landmarks, else by the detector, else in the middle. A model that fails counts as one that sees nothing. */
export async function locateFace<Photo extends Size>(photo: Photo, models: FaceModels<Photo>): Promise<LocatedFace> {
  // The null of a failed model becomes an empty list, so that failing and seeing nothing take the
  // same path.
  const landmarks = (await models.findFaceLandmarks(photo).catch(passOver)) ?? [];
  const traced = geometryOfLandmarks(landmarks, photo);
  if (traced) return found(traced, faceOutline(landmarks, photo, traced));

  const detection = await models.detectFace(photo).catch(passOver);
  // This can be null even with a detection, as for a box that is too small, and then the middle is
  // taken.
  const detected = detection && geometryOfDetection(detection, photo);
  if (detected) return found(detected, null);

  return { geometry: centerCrop(photo), outline: null, alignment: { source: "manual-fallback", confidence: null } };
}
