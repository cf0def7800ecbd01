// Where a face lies in a photo, from the best of what the models have seen.

import { FACE_SIZE, PHOTO_SEAT } from "../../character/face/face-seat";
import { assessHumanPhotoPresenceLandmarks } from "../../photo/vision/pose";
import type { FaceDetection, Landmark } from "../../photo/vision/sightings";
import { boundsAround } from "../../rig/cutout/pixels/patch";
import { meanPoint } from "../../rig/plane";
import type { Point, Rect, Size } from "../../shell/geometry";
import { clamp, clamp01 } from "../../shell/numbers";

/** Pixels of each side of a cropped face. */
export const FACE_CROP_SIZE = 512;

/** The square of the photo that becomes the face, in the photo's pixels. */
export interface FaceCropGeometry {
  centerX: number;
  centerY: number;
  size: number;
  /** The tilt of the eye line in radians, which the crop takes back. */
  rotation: number;
  /** 0..1. */
  confidence: number;
}

/** The contour of a face, clockwise from the forehead, in the landmark model's numbering. */
export const FACE_OVAL_LANDMARKS = [
  10, 338, 297, 332, 284, 251, 389, 356, 454, 323, 361, 288, 397, 365, 379, 378, 400, 377, 152, 148, 176, 149, 150, 136,
  172, 58, 132, 93, 234, 127, 162, 21, 54, 103, 67, 109,
];
const OUTER_EYE_CORNERS = [33, 263] as const;
const LEAST_LANDMARKS = 20;
const LEAST_OVAL_SHARE = 0.8;
/** Pixels. */
const LEAST_FACE_SIDE = 16;

/** The first points of a pose: eyes, ears, nose and mouth. */
const POSE_FACE_POINTS = 11;
/** The face models miss a face whose points reach less far, out of the photo's longer side. */
const SMALL_FACE = 1 / 12;

const isUsable = (point: Landmark | undefined): point is Landmark => !!point && Number.isFinite(point.x + point.y);

function tiltOf(left: Point | undefined, right: Point | undefined, { width, height }: Size): number {
  if (!isUsable(left) || !isUsable(right)) return 0;
  return clamp(Math.atan2((right.y - left.y) * height, (right.x - left.x) * width), -Math.PI / 4, Math.PI / 4);
}

function within({ width, height }: Size, geometry: FaceCropGeometry): FaceCropGeometry {
  return {
    ...geometry,
    centerX: clamp(geometry.centerX, 0, width),
    centerY: clamp(geometry.centerY, 0, height),
    size: clamp(geometry.size, 32, Math.max(width, height)),
  };
}

export function geometryOfLandmarks(landmarks: readonly Landmark[], photo: Size): FaceCropGeometry | null {
  const points = landmarks.filter(isUsable);
  if (points.length < LEAST_LANDMARKS) return null;
  const xs = points.map(({ x }) => x * photo.width);
  const ys = points.map(({ y }) => y * photo.height);
  const [left, right, top, bottom] = [Math.min(...xs), Math.max(...xs), Math.min(...ys), Math.max(...ys)];
  if (Math.min(right - left, bottom - top) < LEAST_FACE_SIDE) return null;
  const [leftCorner, rightCorner] = OUTER_EYE_CORNERS.map((index) => landmarks[index]);
  const rotation = tiltOf(leftCorner, rightCorner, photo);
  const size = Math.max((right - left) * 1.34, (bottom - top) * 1.18);
  // On a turned head the eyes are beside the middle of the outline, but on a doll they belong in the middle.
  const eyes = meanPoint(...[leftCorner, rightCorner].filter(isUsable)) ?? { x: 0.5, y: 0.5 };
  const drop = (0.5 - PHOTO_SEAT.eyeY / FACE_SIZE) * size;
  return within(photo, {
    centerX: eyes.x * photo.width - drop * Math.sin(rotation),
    centerY: eyes.y * photo.height + drop * Math.cos(rotation),
    size,
    rotation,
    // The model gives no figure: it answers only when it is sure of a face.
    confidence: 1,
  });
}

export function geometryOfDetection({ box, keypoints, score }: FaceDetection, photo: Size): FaceCropGeometry | null {
  if (!box || !Number.isFinite(box.x + box.y + box.width + box.height)) return null;
  if (Math.min(box.width, box.height) < LEAST_FACE_SIDE) return null;
  return within(photo, {
    centerX: box.x + box.width / 2,
    centerY: box.y + box.height * 0.48,
    size: Math.max(box.width * 1.34, box.height * 1.42),
    rotation: tiltOf(keypoints[0], keypoints[1], photo),
    confidence: clamp01(score ?? 0.7),
  });
}

/** The part of a photo with the head of somebody who stands too far away for the face models; null for a portrait. */
export function distantHead(pose: readonly Landmark[] | null, photo: Size): Rect | null {
  if (!pose || !assessHumanPhotoPresenceLandmarks(pose)) return null;
  const points = pose.slice(0, POSE_FACE_POINTS).map(({ x, y }) => ({ x: x * photo.width, y: y * photo.height }));
  const { width, height } = boundsAround(points, 0, photo);
  const reach = Math.max(width, height);
  return reach < SMALL_FACE * Math.max(photo.width, photo.height) ? boundsAround(points, 1.5 * reach, photo) : null;
}

/** Where the face of a portrait usually is. */
export function centerCrop({ width, height }: Size): FaceCropGeometry {
  const size = 0.72 * Math.min(width, height);
  return { centerX: width / 2, centerY: Math.min(0.42 * height, height - size / 2), size, rotation: 0, confidence: 0 };
}

/** The face's contour in the pixels of its crop; null when too much of it is missing. */
export function faceOutline(landmarks: readonly Landmark[], photo: Size, geometry: FaceCropGeometry): Point[] | null {
  const oval = FACE_OVAL_LANDMARKS.map((index) => landmarks[index]).filter(isUsable);
  if (oval.length < LEAST_OVAL_SHARE * FACE_OVAL_LANDMARKS.length) return null;
  const scale = FACE_CROP_SIZE / geometry.size;
  const [cos, sin] = [scale * Math.cos(geometry.rotation), scale * Math.sin(geometry.rotation)];
  return oval.map(({ x, y }) => {
    const [dx, dy] = [x * photo.width - geometry.centerX, y * photo.height - geometry.centerY];
    return { x: FACE_CROP_SIZE / 2 + dx * cos + dy * sin, y: FACE_CROP_SIZE / 2 + dy * cos - dx * sin };
  });
}
