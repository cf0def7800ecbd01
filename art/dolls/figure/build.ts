import { blob } from "../../felt/curves";
import type { Polygon, Vec } from "../../felt/points";
import { pillow } from "../../felt/shapes";

/** A doll's proportions, in body units: the origin lies between the hips, y runs down. */
export interface Build {
  /** The joints of the picture's right side. */
  shoulder: Vec;
  hip: Vec;
  upperArm: number;
  forearm: number;
  thigh: number;
  shin: number;
  /** From the ankle down to the sole. */
  footHeight: number;
  /** Height of the neck joint, just behind the chin. */
  neck: number;
  /** Body units to a head unit. */
  headScale: number;
  /** The skin seen from the front, in head units: the chin lies at y 94, the top of the skull at about -110. */
  face: Polygon;
  /** Width of the box, in head units, that the application draws a face into. */
  faceBoxWidth: number;
  /** From the sole to the top of the hat. */
  height: number;
}

export const CHILD: Build = {
  shoulder: [37, -82],
  hip: [21, 6],
  upperArm: 37,
  forearm: 35,
  thigh: 36,
  shin: 31,
  footHeight: 24,
  neck: -98,
  headScale: 0.97,
  face: pillow(0, 24, 88, 70, 2.3),
  faceBoxWidth: 210,
  height: 452,
};

export const LADY: Build = {
  shoulder: [34, -81],
  hip: [15, 4],
  upperArm: 41,
  forearm: 37,
  thigh: 63,
  shin: 61,
  footHeight: 30,
  neck: -104,
  headScale: 0.87,
  face: blob([
    [0, -58],
    [52, -46],
    [81, -4],
    [82, 38],
    [66, 72],
    [32, 91],
    [0, 95],
    [-32, 91],
    [-66, 72],
    [-82, 38],
    [-81, -4],
    [-52, -46],
  ]),
  faceBoxWidth: 200,
  height: 476,
};

/** Head units from the head's origin down to the neck joint. */
export const HEAD_ABOVE_NECK = 93;

/** The face box of every build is centered on the skin and this high, in head units. */
export const FACE_BOX = { centerY: 24, height: 160 };

export const legLength = (build: Build) => build.thigh + build.shin;

export const groundLevel = (build: Build) => build.hip[1] + legLength(build) + build.footHeight;
