// The second picture of a standard pose request: the pose into which the model is to put the subject.

import type { PixelBuffer } from "../../character/photo/background-pixels";
import { floodFromBorder } from "../../rig/cutout/pixels/flood";
import type { Rgb } from "../../shell/color";
import type { Point } from "../../shell/geometry";
import { drawDisc, drawPoseLine, opaqueImage, setOpaquePixel } from "./pose-drawing";

const PURE_GREEN: Rgb = [0, 255, 0];
const POSE_REFERENCE_INK: Rgb = [20, 96, 112];

const middle = (y: number): Point => ({ x: 0.5, y });
const HEAD = middle(0.1);
const NECK = middle(0.205);
const PELVIS = middle(0.525);

/** The joints of one side of the picture: -1 is its left, 1 its right. */
function sideJoints(side: -1 | 1) {
  const joint = (outward: number, y: number): Point => ({ x: 0.5 + side * outward, y });
  return {
    shoulder: joint(0.11, 0.27),
    elbow: joint(0.275, 0.345),
    wrist: joint(0.435, 0.415),
    hip: joint(0.06, 0.525),
    knee: joint(0.13, 0.715),
    ankle: joint(0.2, 0.89),
    foot: joint(0.225, 0.91),
  };
}

/** A thin stick figure: of anything with a body, the model copies the body. */
export function drawHumanPoseReference(): PixelBuffer {
  const image = opaqueImage({ width: 1024, height: 1536 }, () => PURE_GREEN);
  const sides = [sideJoints(-1), sideJoints(1)];
  const strokes = [
    [HEAD, NECK, PELVIS],
    sides.map(({ hip }) => hip),
    ...sides.flatMap(({ shoulder, elbow, wrist, hip, knee, ankle, foot }) => [
      [NECK, shoulder, elbow, wrist],
      [shoulder, hip, knee, ankle, foot],
    ]),
  ];
  for (const stroke of strokes) {
    for (const [index, to] of stroke.slice(1).entries())
      drawPoseLine(image, stroke[index]!, to, 0.0035, POSE_REFERENCE_INK);
  }
  for (const joint of [HEAD, NECK, ...sides.flatMap((side) => Object.values(side))])
    drawDisc(image, joint, 0.006, POSE_REFERENCE_INK);
  return image;
}

/** Evens out the green around an animal's guide, in place. Green that the animal encloses stays. */
export function normalizeGuideGreen(image: PixelBuffer): void {
  const { pixels } = image;
  const isGuideGreen = (pixel: number) => {
    const red = pixels[pixel * 4]!;
    const green = pixels[pixel * 4 + 1]!;
    const blue = pixels[pixel * 4 + 2]!;
    const standsOut = green >= 120 && 100 * green >= 135 * red && 100 * green >= 122 * blue;
    return standsOut && red <= 165 && blue <= 165 && pixels[pixel * 4 + 3]! >= 32;
  };
  for (const pixel of floodFromBorder(image, isGuideGreen)) setOpaquePixel(image, pixel, PURE_GREEN);
}

export function mirrored({ width, height, pixels }: PixelBuffer): PixelBuffer {
  const copy = new Uint8Array(pixels);
  const whole = new Uint32Array(copy.buffer);
  for (let row = 0; row < height; row++) whole.subarray(row * width, (row + 1) * width).reverse();
  return { width, height, pixels: copy };
}
