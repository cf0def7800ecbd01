import { chain, type Matrix, rotation, translation } from "../../felt/matrix";
import type { Head } from "../figure/doll";

/** The height of the hat's band on the head, in head units. */
const BAND = -56;

/** Head units, moved as the pose lifts and tips the hat and as the head nods. */
export function hatFrame({ pose }: Head): Matrix {
  return chain(translation(0, pose.headPitch * 22 - pose.hatLift), rotation(pose.hatRoll, 0, BAND));
}
