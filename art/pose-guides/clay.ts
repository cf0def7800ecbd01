// White clay on a green screen: limbs of round beads, melted into one another and lit from the upper left.
import { type Canvas, createCanvas } from "@napi-rs/canvas";

/** A place in fractions of the picture, and a radius in fractions of its height. */
export type Bead = readonly [x: number, y: number, radius: number];

export interface Limb {
  beads: readonly Bead[];
  /** How far it stands before the body, in the radius's unit; negative behind it. */
  depth?: number;
}

/** The width of the fillet where two limbs meet. */
const MELT = 0.012;
const LIGHT = [-0.42, -0.62, 0.66] as const;
const EDGE_PIXELS = 1.2;

/** How far a point lies outside a limb, and the height of the limb's surface there. */
function measure({ beads, depth = 0 }: Limb, x: number, y: number, aspect: number) {
  let [outside, squaredHeight] = [Number.POSITIVE_INFINITY, 0];
  for (const [index, to] of beads.entries()) {
    const from = beads[Math.max(0, index - 1)]!;
    const [runX, runY] = [(to[0] - from[0]) * aspect, to[1] - from[1]];
    const [awayX, awayY] = [(x - from[0]) * aspect, y - from[1]];
    const growth = to[2] - from[2];
    // The sphere of the tapering run that stands highest here.
    const best = (awayX * runX + awayY * runY + from[2] * growth) / (runX ** 2 + runY ** 2 - growth ** 2 || 1);
    const along = Math.min(1, Math.max(0, best));
    const radius = from[2] + growth * along;
    const away = Math.hypot(awayX - runX * along, awayY - runY * along);
    outside = Math.min(outside, away - radius);
    squaredHeight = Math.max(squaredHeight, radius ** 2 - away ** 2);
  }
  return { outside, height: Math.sqrt(squaredHeight) + depth };
}

export function modelInClay(width: number, height: number, limbs: readonly Limb[]): Canvas {
  const cover = new Float32Array(width * height);
  const relief = new Float32Array(width * height);
  for (let pixel = 0; pixel < cover.length; pixel++) {
    let [nearness, rise] = [0, 0];
    for (const limb of limbs) {
      const found = measure(limb, (pixel % width) / width, Math.floor(pixel / width) / height, width / height);
      nearness += Math.exp(-found.outside / (MELT / 2));
      rise += Math.exp((found.height - 3 * Math.max(0, found.outside)) / MELT);
    }
    cover[pixel] = Math.min(1, Math.max(0, 0.5 + ((MELT / 2) * Math.log(nearness) * height) / EDGE_PIXELS));
    relief[pixel] = MELT * Math.log(rise) * height;
  }

  const canvas = createCanvas(width, height);
  const context = canvas.getContext("2d");
  const image = context.createImageData(width, height);
  for (const [pixel, covered] of cover.entries()) {
    const slope = (step: number) => (covered > 0 ? (relief[pixel - 3 * step]! - relief[pixel + 3 * step]!) / 6 : 0);
    const [slopeX, slopeY] = [slope(1), slope(width)];
    const lit = (slopeX * LIGHT[0] + slopeY * LIGHT[1] + LIGHT[2]) / Math.hypot(slopeX, slopeY, 1);
    const white = (214 + 41 * lit) * covered;
    image.data.set([white, white + 255 * (1 - covered), white, 255], pixel * 4);
  }
  context.putImageData(image, 0, 0);
  return canvas;
}
