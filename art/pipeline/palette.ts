// Choosing the few colors that stand best for the many of a picture.

/** Red, green and blue multiplied by alpha, then alpha, each 0..255: distances between these are what the eye sees. */
export type Shade = [number, number, number, number];

export interface Sample {
  shade: Shade;
  weight: number;
}

/** How much an error in each channel shows. */
const VISIBILITY = [0.7, 1, 0.5, 0.7] as const;
const CHANNELS = [0, 1, 2, 3] as const;
const REFINING_ROUNDS = 2;

/** Solid pixels never share a color with translucent ones, or the desktop would shimmer through a figure. */
const isSolid = (shade: Shade) => shade[3] > 254.5;

export function nearest(palette: readonly Shade[], shade: Shade): number {
  const solid = isSolid(shade);
  let best = 0;
  let least = Infinity;
  for (let index = 0; index < palette.length; index++) {
    const other = palette[index]!;
    const green = other[1] - shade[1];
    let error = green * green * VISIBILITY[1];
    if (error >= least || isSolid(other) !== solid) continue;
    const red = other[0] - shade[0];
    const blue = other[2] - shade[2];
    const alpha = other[3] - shade[3];
    error += red * red * VISIBILITY[0] + blue * blue * VISIBILITY[2] + alpha * alpha * VISIBILITY[3];
    if (error < least) {
      least = error;
      best = index;
    }
  }
  return best;
}

interface Cluster {
  samples: Sample[];
  mean: Shade;
  /** The weighted squared error in each channel if the mean stood for all samples. */
  errors: Shade;
  error: number;
}

function clusterOf(samples: Sample[]): Cluster {
  const sums: Shade = [0, 0, 0, 0];
  const squares: Shade = [0, 0, 0, 0];
  let total = 0;
  for (const { shade, weight } of samples) {
    total += weight;
    for (let channel = 0; channel < 4; channel++) {
      sums[channel]! += shade[channel]! * weight;
      squares[channel]! += shade[channel]! * shade[channel]! * weight;
    }
  }
  const mean = sums.map((sum) => sum / total) as Shade;
  const errors = CHANNELS.map((channel) => (squares[channel] - sums[channel] * mean[channel]) * VISIBILITY[channel]);
  const error = samples.length > 1 ? errors.reduce((sum, part) => sum + part) : 0;
  return { samples, mean, errors: errors as Shade, error };
}

function grouped(samples: readonly Sample[], groupOf: (shade: Shade) => number): Cluster[] {
  const groups: Sample[][] = [];
  for (const sample of samples) {
    const group = groupOf(sample.shade);
    groups[group] ??= [];
    groups[group].push(sample);
  }
  return groups.filter(Boolean).map(clusterOf);
}

/** Halves the worst cluster until there are `size` of them, then lets the samples move to their nearest one. */
export function choosePalette(samples: readonly Sample[], size: number): Shade[] {
  let clusters = grouped(samples, (shade) => Number(isSolid(shade)));
  while (clusters.length < size) {
    const worst = clusters.sort((a, b) => a.error - b.error).at(-1);
    if (!worst || worst.error < 0.01) break;
    const channel = worst.errors.indexOf(Math.max(...worst.errors));
    clusters.splice(-1, 1, ...grouped(worst.samples, (shade) => Number(shade[channel]! > worst.mean[channel]!)));
  }
  for (let round = 0; round < REFINING_ROUNDS; round++) {
    const means = clusters.map((cluster) => cluster.mean);
    clusters = grouped(samples, (shade) => nearest(means, shade));
  }
  return clusters.map((cluster) => cluster.mean);
}
