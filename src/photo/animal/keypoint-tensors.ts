// What goes into the keypoint network, and what comes out of it.
import type { Pixels } from "../../rig/pixels";
import type { Point, Rect, Size } from "../../shell/geometry";
import { clamp } from "../../shell/numbers";
import { type AnimalKeypoint, AP10K_KEYPOINT_NAMES } from "./keypoints";

export const RTMPOSE_AP10K_INPUT_SIZE = 256;
/** Bins for each axis of a keypoint: two to a pixel. */
export const RTMPOSE_AP10K_SIMCC_SIZE = 512;

/** The means of red, green and blue in ImageNet. */
export const CHANNEL_MEANS = [123.675, 116.28, 103.53] as const;
export const CHANNEL_DEVIATIONS = [58.395, 57.12, 57.375] as const;

/** The square that the network sees, in the picture's pixels. It may reach past the picture. */
export interface AnimalPoseCrop extends Point {
  size: number;
  imageWidth: number;
  imageHeight: number;
}

/** Where the subject is in a picture of that size, judged by a small copy; all of it when nothing is visible. */
export function findAlphaSubjectBounds({ data, width, height }: Pixels, picture: Size): Rect {
  let [left, top, right, bottom] = [width, height, 0, 0];
  for (let y = 0; y < height; y++) {
    for (let x = 0; x < width; x++) {
      if (data[(y * width + x) * 4 + 3]! <= 12) continue;
      left = Math.min(left, x);
      right = Math.max(right, x + 1);
      top = Math.min(top, y);
      bottom = y + 1;
    }
  }
  if (bottom === 0) return { x: 0, y: 0, width: picture.width, height: picture.height };
  const [across, down] = [picture.width / width, picture.height / height];
  return { x: left * across, y: top * down, width: (right - left) * across, height: (bottom - top) * down };
}

export function cropAround({ x, y, width, height }: Rect, picture: Size): AnimalPoseCrop {
  const size = Math.max(8, 1.25 * Math.max(width, height));
  return {
    x: x + (width - size) / 2,
    y: y + (height - size) / 2,
    size,
    imageWidth: picture.width,
    imageHeight: picture.height,
  };
}

/** The planes of red, green and blue, normalized. */
export function toInputTensor({ data, width, height }: Pixels): Float32Array {
  const count = width * height;
  const tensor = new Float32Array(3 * count);
  for (const [channel, mean] of CHANNEL_MEANS.entries()) {
    for (let pixel = 0; pixel < count; pixel++) {
      tensor[channel * count + pixel] = (data[pixel * 4 + channel]! - mean) / CHANNEL_DEVIATIONS[channel]!;
    }
  }
  return tensor;
}

/** The first of a keypoint's highest bins: where it is in the crop (0..1), and its value. */
function peakOf(bins: ArrayLike<number>, keypoint: number) {
  const peak = { place: 0, value: Number.NEGATIVE_INFINITY };
  for (let bin = 0; bin < RTMPOSE_AP10K_SIMCC_SIZE; bin++) {
    const value = bins[keypoint * RTMPOSE_AP10K_SIMCC_SIZE + bin]!;
    if (Number.isFinite(value) && value > peak.value)
      Object.assign(peak, { place: bin / RTMPOSE_AP10K_SIMCC_SIZE, value });
  }
  return peak;
}

export const insidePicture = ({ x, y }: Point): Point => ({ x: clamp(x, 0.001, 0.999), y: clamp(y, 0.001, 0.999) });

export function decodeAnimalSimcc(
  simccX: ArrayLike<number>,
  simccY: ArrayLike<number>,
  crop: AnimalPoseCrop,
): AnimalKeypoint[] {
  const expected = AP10K_KEYPOINT_NAMES.length * RTMPOSE_AP10K_SIMCC_SIZE;
  if (simccX.length !== expected || simccY.length !== expected) {
    throw new Error(`The model's outputs have the sizes ${simccX.length}/${simccY.length} instead of ${expected}`);
  }
  return AP10K_KEYPOINT_NAMES.map((_, keypoint) => {
    const [across, down] = [peakOf(simccX, keypoint), peakOf(simccY, keypoint)];
    const x = (crop.x + across.place * crop.size) / crop.imageWidth;
    const y = (crop.y + down.place * crop.size) / crop.imageHeight;
    return { ...insidePicture({ x, y }), score: Math.max(0, Math.min(across.value, down.value)) };
  });
}
