// What the models see in a picture. Points are fractions of its width and height.
import type { Point, Rect, Size } from "../../shell/geometry";

export interface Landmark extends Point {
  /** 0..1. Only the pose model gives one. */
  visibility?: number;
  /** 0..1: that the point lies inside the picture at all. */
  presence?: number;
}

export interface PersonSighting {
  /** The 33 points of the pose. */
  landmarks: Landmark[];
  /** For each pixel, how surely (0..1) it belongs to the person. */
  mask: Float32Array<ArrayBuffer>;
}

export const PERSON_CATEGORIES = { background: 0, hair: 1, bodySkin: 2, faceSkin: 3, clothes: 4, other: 5 } as const;

export interface PersonCategoryMask extends Size {
  /** One of `PERSON_CATEGORIES` for each pixel, row by row. */
  categories: Uint8Array;
}

export interface FaceDetection {
  /** Pixels. */
  box: Rect | undefined;
  /** The two eyes come first. */
  keypoints: Point[];
  score: number | undefined;
}
