// What the models see in a picture. Points are fractions of its width and height.
import type { Point, Rect } from "../../shell/geometry";

export interface Landmark extends Point {
  /** 0..1. Only the pose model gives one. */
  visibility?: number;
}

export interface FaceDetection {
  /** Pixels. */
  box: Rect | undefined;
  /** The two eyes come first. */
  keypoints: Point[];
  score: number | undefined;
}
