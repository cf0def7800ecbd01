// Scales a decoder's frame down before it is turned into RGB. Without a graphics card, a canvas does it the other way
// round, and takes ten times as long.
import type { Size } from "../../shell/geometry";

/** Where the samples of one channel lie among a frame's bytes. */
export interface Plane {
  offset: number;
  /** Bytes from one row to the next, and from one sample to the next. */
  stride: number;
  step: number;
}

/** Eight bits a sample, with one pair of color samples for two by two pixels. */
export interface YuvFrame extends Size {
  bytes: Uint8Array;
  planes: readonly [y: Plane, u: Plane, v: Plane];
  /** How much red and blue count towards brightness. */
  weights: { red: number; blue: number };
  isFullRange: boolean;
}

/** For each of `count` target samples: the two nearest source samples' positions in bytes, and the second's share of 256. */
function neighbors(sourceCount: number, count: number, bytesApart: number): Int32Array {
  const table = new Int32Array(3 * count);
  for (let index = 0; index < count; index++) {
    const place = Math.max(0, ((index + 0.5) * sourceCount) / count - 0.5);
    const first = Math.floor(place);
    table.set(
      [first * bytesApart, Math.min(first + 1, sourceCount - 1) * bytesApart, (place - first) * 256],
      3 * index,
    );
  }
  return table;
}

/** Returns a function that gives one row of the scaled plane, always in the same array. */
function rowScaler(bytes: Uint8Array, { offset, stride, step }: Plane, source: Size, target: Size) {
  const columns = neighbors(source.width, target.width, step);
  const rows = neighbors(source.height, target.height, stride);
  const row = new Uint8Array(target.width);
  return (y: number): Uint8Array => {
    const upper = offset + rows[3 * y]!;
    const lower = offset + rows[3 * y + 1]!;
    const down = rows[3 * y + 2]!;
    for (let x = 0; x < row.length; x++) {
      const left = columns[3 * x]!;
      const right = columns[3 * x + 1]!;
      const across = columns[3 * x + 2]!;
      const above = bytes[upper + left]! * (256 - across) + bytes[upper + right]! * across;
      const below = bytes[lower + left]! * (256 - across) + bytes[lower + right]! * across;
      row[x] = (above * (256 - down) + below * down + 0x8000) >> 16;
    }
    return row;
  };
}

/** Writes the frame into RGBA pixels of another size. */
export function paintYuvFrame(frame: YuvFrame, pixels: Uint8ClampedArray, size: Size): void {
  const { bytes, planes, weights, isFullRange } = frame;
  const half = { width: Math.ceil(frame.width / 2), height: Math.ceil(frame.height / 2) };
  const lumaRow = rowScaler(bytes, planes[0], frame, size);
  const blueRow = rowScaler(bytes, planes[1], half, size);
  const redRow = rowScaler(bytes, planes[2], half, size);

  const [black, lumaGain, chromaGain] = isFullRange ? [0, 1, 2] : [16, 255 / 219, 255 / 112];
  const greenWeight = 1 - weights.red - weights.blue;
  // In 1024ths, since whole numbers are stored much faster.
  const toLuma = Math.round(1024 * lumaGain);
  const toRed = Math.round(1024 * chromaGain * (1 - weights.red));
  const toBlue = Math.round(1024 * chromaGain * (1 - weights.blue));
  const redFromGreen = Math.round((toRed * weights.red) / greenWeight);
  const blueFromGreen = Math.round((toBlue * weights.blue) / greenWeight);

  for (let y = 0; y < size.height; y++) {
    const [lumas, blues, reds] = [lumaRow(y), blueRow(y), redRow(y)];
    for (let x = 0, at = 4 * y * size.width; x < lumas.length; x++, at += 4) {
      const luma = (lumas[x]! - black) * toLuma + 512;
      const blue = blues[x]! - 128;
      const red = reds[x]! - 128;
      pixels[at] = (luma + red * toRed) >> 10;
      pixels[at + 1] = (luma - red * redFromGreen - blue * blueFromGreen) >> 10;
      pixels[at + 2] = (luma + blue * toBlue) >> 10;
      pixels[at + 3] = 255;
    }
  }
}
