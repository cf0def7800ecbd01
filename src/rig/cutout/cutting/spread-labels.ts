import type { Pixels } from "../../pixels";
import { forEachNeighbor } from "../pixels/flood";
import { shorterSide } from "./placed-part";

export const UNLABELLED = 0;
/** Every higher label is a limb. */
export const BODY = 1;

const HIGHEST_EDGE_COST = 80;
const HIGHEST_COLOR_COST = 60;
const COLOR_BINS = 16 ** 3;
/** A color that makes up less than this share of a label's pixels says little about it. */
const RARE_COLOR = 0.002;

/** The summed difference of the channels that costs as much again as a step over even color. */
const EDGE_CONTRAST = 16;

/** What entering a pixel costs: little on even cloth, much on an outline or in the shadow between two things. */
function createEdgeCost(pixels: Pixels): (pixel: number) => number {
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
    return Math.min(HIGHEST_EDGE_COST, 1 + Math.round((across ** 2 + down ** 2) / EDGE_CONTRAST ** 2));
  };
}

const colorBin = (data: Uint8ClampedArray, pixel: number) =>
  ((data[pixel * 4]! >> 4) << 8) | ((data[pixel * 4 + 1]! >> 4) << 4) | (data[pixel * 4 + 2]! >> 4);

/** By label and color, what more entering costs: much for a limb in the body's colors, and the other way round. */
function learnColorCosts(labels: Uint8Array, { data }: Pixels): Uint8Array[] {
  const counts: Uint32Array[] = [];
  for (let pixel = 0; pixel < labels.length; pixel++) {
    const label = labels[pixel]!;
    if (label === UNLABELLED) continue;
    counts[label] ??= new Uint32Array(COLOR_BINS);
    counts[label][colorBin(data, pixel)]!++;
  }
  const shares = counts.map((bins) => {
    const total = bins.reduce((sum, count) => sum + count, 0);
    return Float32Array.from(bins, (count) => count / total + RARE_COLOR);
  });
  const commonest = (bin: number) => shares.reduce((most, bins) => Math.max(most, bins[bin]!), 0);
  return shares.map((bins, label) =>
    Uint8Array.from(bins, (share, bin) => {
      // Limbs are too much alike, lit or in shadow, for color to decide between two of them.
      const rival = label === BODY ? commonest(bin) : Math.max(share, shares[BODY]?.[bin] ?? 0);
      return HIGHEST_COLOR_COST * (1 - share / rival) ** 4;
    }),
  );
}

/** The labelled pixels that have an unlabelled neighbor. */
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
 * Lets the labels race over the unlabelled visible pixels. Edges and foreign colors hold them up, so two labels meet
 * on the outline between them where there is one, and halfway where there is none.
 */
export function spreadLabels(labels: Uint8Array, pixels: Pixels): void {
  const edgeCost = createEdgeCost(pixels);
  const colorCosts = learnColorCosts(labels, pixels);
  // Costs are small whole numbers, so a ring of lists by arrival time serves as the priority queue.
  const arrivals = Array.from({ length: HIGHEST_EDGE_COST + HIGHEST_COLOR_COST + 1 }, (): number[] => []);
  const lastCaller = new Uint8Array(labels.length);
  let waiting = 0;
  let time = 0;
  const setOutFor = (pixel: number, from: number) => {
    const label = labels[from]!;
    if (labels[pixel] !== UNLABELLED || lastCaller[pixel] === label || pixels.data[pixel * 4 + 3] === 0) return;
    lastCaller[pixel] = label;
    const cost = edgeCost(pixel) + colorCosts[label]![colorBin(pixels.data, pixel)]!;
    arrivals[(time + cost) % arrivals.length]!.push(pixel, label);
    waiting += 2;
  };
  for (const pixel of frontier(labels, pixels)) forEachNeighbor(pixels, pixel, setOutFor);
  for (; waiting > 0; time++) {
    const arrived = arrivals[time % arrivals.length]!.splice(0);
    for (let at = 0; at < arrived.length; at += 2) {
      const pixel = arrived[at]!;
      if (labels[pixel] !== UNLABELLED) continue;
      labels[pixel] = arrived[at + 1]!;
      forEachNeighbor(pixels, pixel, setOutFor);
    }
    waiting -= arrived.length;
  }
}

/** Lets the labels go on over anything for some steps, to pick up the loose fibers and specks around an outline. */
export function growLabels(labels: Uint8Array, pixels: Pixels, steps: number): void {
  let edge = frontier(labels, pixels);
  for (let step = 0; step < steps; step++) {
    const reached: number[] = [];
    const enter = (pixel: number, from: number) => {
      if (labels[pixel] !== UNLABELLED) return;
      labels[pixel] = labels[from]!;
      reached.push(pixel);
    };
    for (const pixel of edge) forEachNeighbor(pixels, pixel, enter);
    edge = reached;
  }
}

/** Gives each pixel near a border the label of most of what is visible around it: slivers and saw teeth go. */
export function smoothLabels(labels: Uint8Array, { data, width, height }: Pixels, spacing: number): void {
  const before = labels.slice();
  const votes = new Uint32Array(256);
  const reach = 2 * spacing;
  for (let y = reach; y < height - reach; y++) {
    for (let pixel = y * width + reach; pixel < (y + 1) * width - reach; pixel++) {
      const own = before[pixel]!;
      if (data[pixel * 4 + 3] === 0) continue;
      const isAmongItsOwn =
        before[pixel - reach] === own &&
        before[pixel + reach] === own &&
        before[pixel - reach * width] === own &&
        before[pixel + reach * width] === own;
      if (isAmongItsOwn) continue;
      votes.fill(0);
      let winner = own;
      for (let dy = -reach; dy <= reach; dy += spacing) {
        for (let dx = -reach; dx <= reach; dx += spacing) {
          const voter = pixel + dy * width + dx;
          const label = before[voter]!;
          votes[label]! += data[voter * 4 + 3]!;
          if (votes[label]! > votes[winner]!) winner = label;
        }
      }
      labels[pixel] = winner;
    }
  }
}
