import type { Pixels } from "../../pixels";
import { forEachNeighbour } from "../pixels/flood";
import { shorterSide } from "./placed-part";

export const UNLABELLED = 0;

const HIGHEST_COST = 255;

/** The summed difference of the channels that costs as much again as a step over even colour. */
const EDGE_CONTRAST = 16;

/** What entering a pixel costs: little on even cloth, much on an outline or in the shadow between two things. */
function createStepCost(pixels: Pixels): (pixel: number) => number {
  const { data, width, height } = pixels;
  // Wide enough to look past the grain of felt or film.
  const span = Math.max(1, Math.round(shorterSide(pixels) / 400));
  const contrast = (first: number, second: number) => {
    let sum = 0;
    for (let channel = 0; channel < 4; channel++)
      sum += Math.abs(data[first * 4 + channel]! - data[second * 4 + channel]!);
    return sum;
  };
  return (pixel) => {
    const x = pixel % width;
    const y = (pixel - x) / width;
    const across = contrast(pixel - Math.min(span, x), pixel + Math.min(span, width - 1 - x));
    const down = contrast(pixel - Math.min(span, y) * width, pixel + Math.min(span, height - 1 - y) * width);
    return Math.min(HIGHEST_COST, 1 + Math.round((across ** 2 + down ** 2) / EDGE_CONTRAST ** 2));
  };
}

/** The labelled pixels that have an unlabelled neighbour. */
function frontier(labels: Uint8Array, { width }: Pixels): number[] {
  const pixels: number[] = [];
  for (let pixel = 0; pixel < labels.length; pixel++) {
    if (labels[pixel] === UNLABELLED) continue;
    const isEnclosed = labels[pixel - 1] && labels[pixel + 1] && labels[pixel - width] && labels[pixel + width];
    if (!isEnclosed) pixels.push(pixel);
  }
  return pixels;
}

/**
 * Lets the labels race over the unlabelled visible pixels. Edges hold them up, so two labels meet on the outline
 * between them where there is one, and halfway where there is none.
 */
export function spreadLabels(labels: Uint8Array, pixels: Pixels): void {
  const costOf = createStepCost(pixels);
  // Costs are small whole numbers, so a ring of lists by arrival time serves as the priority queue.
  const arrivals = Array.from({ length: HIGHEST_COST + 1 }, (): number[] => []);
  arrivals[0] = frontier(labels, pixels);
  let waiting = arrivals[0].length;
  let time = 0;
  const enter = (pixel: number, from: number) => {
    if (labels[pixel] !== UNLABELLED || pixels.data[pixel * 4 + 3] === 0) return;
    labels[pixel] = labels[from]!;
    arrivals[(time + costOf(pixel)) % arrivals.length]!.push(pixel);
    waiting++;
  };
  for (; waiting > 0; time++) {
    const arrived = arrivals[time % arrivals.length]!.splice(0);
    for (const pixel of arrived) forEachNeighbour(pixels, pixel, enter);
    waiting -= arrived.length;
  }
}

/** Lets the labels go on over anything for some steps, to pick up the loose fibres and specks around an outline. */
export function growLabels(labels: Uint8Array, pixels: Pixels, steps: number): void {
  let edge = frontier(labels, pixels);
  for (let step = 0; step < steps; step++) {
    const reached: number[] = [];
    const enter = (pixel: number, from: number) => {
      if (labels[pixel] !== UNLABELLED) return;
      labels[pixel] = labels[from]!;
      reached.push(pixel);
    };
    for (const pixel of edge) forEachNeighbour(pixels, pixel, enter);
    edge = reached;
  }
}
