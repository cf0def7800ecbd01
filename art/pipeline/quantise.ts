import type { Size } from "../../src/shell/geometry";
import { clamp } from "../../src/shell/numbers";
import { choosePalette, nearest, type Sample, type Shade } from "./palette";

export interface IndexedPicture extends Size {
  /** Red, green, blue and alpha, not premultiplied. The first is clear. */
  palette: Shade[];
  indices: Uint8Array;
}

/** Alpha up to this can't be seen, and is dropped. */
const INVISIBLE = 2;
/** The share of a pixel's error that is handed on. It hides bands on smooth skin; all of it would only cost bytes. */
const DITHER = 0.6;
/** Larger errors belong to edges, where handing them on makes speckles. */
const LARGEST_DITHERED_ERROR = 10;

function readShade(pixels: Uint8ClampedArray, pixel: number, into: Shade): Shade {
  into[3] = pixels[pixel * 4 + 3]!;
  for (let channel = 0; channel < 3; channel++) into[channel] = (pixels[pixel * 4 + channel]! * into[3]) / 255;
  return into;
}

/** Shades too alike to tell apart share a number below 2²². `coarser` drops that many more bits of each channel. */
function cellOf([red, green, blue, alpha]: Shade, coarser: number): number {
  if (alpha === 255) {
    const drop = 1 + coarser;
    return ((red >> drop) << 14) | ((green >> drop) << 7) | (blue >> drop);
  }
  const drop = 3 + coarser;
  return (1 << 21) | ((alpha >> (drop - 1)) << 15) | ((red >> drop) << 10) | ((green >> drop) << 5) | (blue >> drop);
}

function samplesOf(pixels: Uint8ClampedArray): Sample[] {
  const sums = new Map<number, Sample>();
  const shade: Shade = [0, 0, 0, 0];
  for (let pixel = 0; pixel < pixels.length / 4; pixel++) {
    if (pixels[pixel * 4 + 3]! <= INVISIBLE) continue;
    const cell = cellOf(readShade(pixels, pixel, shade), 1);
    const sum = sums.get(cell);
    if (!sum) sums.set(cell, { shade: [...shade], weight: 1 });
    else {
      sum.weight++;
      for (let channel = 0; channel < 4; channel++) sum.shade[channel]! += shade[channel]!;
    }
  }
  // Weighing by less than the count keeps colors for what is small but looked at, such as eyes and buttons.
  return [...sums.values()].map((sum) => ({
    shade: sum.shade.map((value) => value / sum.weight) as Shade,
    weight: sum.weight ** 0.75,
  }));
}

/** Floyd-Steinberg dithering of the colors; alpha is left alone, so that edges stay calm. */
function indicesOf(pixels: Uint8ClampedArray, { width, height }: Size, shades: readonly Shade[]): Uint8Array {
  const indices = new Uint8Array(width * height);
  const indexByCell = new Uint8Array(1 << 22);
  const shade: Shade = [0, 0, 0, 0];
  let owed = new Float32Array((width + 2) * 3);
  for (let y = 0; y < height; y++) {
    const owedBelow = new Float32Array(owed.length);
    for (let x = 0, pixel = y * width, at = 3; x < width; x++, pixel++, at += 3) {
      if (pixels[pixel * 4 + 3]! <= INVISIBLE) continue;
      readShade(pixels, pixel, shade);
      for (let channel = 0; channel < 3; channel++) {
        shade[channel] = clamp(shade[channel]! + owed[at + channel]!, 0, shade[3]);
      }
      const cell = cellOf(shade, 0);
      indexByCell[cell] ||= 1 + nearest(shades, shade);
      indices[pixel] = indexByCell[cell]!;
      const chosen = shades[indices[pixel]! - 1]!;
      for (let channel = 0; channel < 3; channel++) {
        const error = clamp(shade[channel]! - chosen[channel]!, -LARGEST_DITHERED_ERROR, LARGEST_DITHERED_ERROR);
        const sixteenth = (error * DITHER) / 16;
        owed[at + 3 + channel]! += sixteenth * 7;
        owedBelow[at - 3 + channel]! += sixteenth * 3;
        owedBelow[at + channel]! += sixteenth * 5;
        owedBelow[at + 3 + channel]! += sixteenth;
      }
    }
    owed = owedBelow;
  }
  return indices;
}

/** Reduces a picture to 3..256 colors. Clear pixels stay clear and solid ones solid. */
export function quantise(pixels: Uint8ClampedArray, { width, height }: Size, colors: number): IndexedPicture {
  const shades = choosePalette(samplesOf(pixels), clamp(colors, 3, 256) - 1);
  const straight = shades.map(
    (shade) => shade.map((value, channel) => Math.round(channel < 3 ? (value * 255) / shade[3] : value)) as Shade,
  );
  return { width, height, palette: [[0, 0, 0, 0], ...straight], indices: indicesOf(pixels, { width, height }, shades) };
}
