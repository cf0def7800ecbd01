// The least of H.264 that shows one picture in motion: the first frame is stored uncompressed, and every other frame
// only says how far each row of its blocks has moved.
import type { Size } from "../../../src/shell/geometry";

/** The side of a macroblock. A frame's sides are multiples of it. */
export const BLOCK = 16;

const NAL_HEADERS = { sequence: 0x67, picture: 0x68, keyFrame: 0x65, unreferencedFrame: 0x01 };
const BASELINE_PROFILE = 66;
const LEVEL = 41;
const UNCOMPRESSED_BLOCK = 25;

class NalUnit {
  readonly #bytes: number[];
  #pending = 0;
  #pendingBits = 0;

  constructor(header: number) {
    this.#bytes = [header];
  }

  bits(count: number, value: number): this {
    for (let bit = count - 1; bit >= 0; bit--) {
      this.#pending = (this.#pending << 1) | ((value >> bit) & 1);
      if (++this.#pendingBits < 8) continue;
      this.byte(this.#pending);
      this.#pending = this.#pendingBits = 0;
    }
    return this;
  }

  /** Only where no bits are pending. What would look like the start of another unit is escaped. */
  byte(value: number): void {
    if (value <= 3 && this.#bytes.at(-1) === 0 && this.#bytes.at(-2) === 0) this.#bytes.push(3);
    this.#bytes.push(value);
  }

  /** Exponential Golomb codes. */
  unsigned(...values: number[]): this {
    for (const value of values) this.bits(2 * Math.floor(Math.log2(value + 1)) + 1, value + 1);
    return this;
  }

  signed(value: number): this {
    return this.unsigned(value > 0 ? 2 * value - 1 : -2 * value);
  }

  align(): this {
    return this.bits((8 - this.#pendingBits) % 8, 0);
  }

  finish(): Buffer {
    return Buffer.from(this.bits(1, 1).align().#bytes);
  }
}

/** The sequence's and the picture's parameters, which a container keeps apart from the frames. */
export function parameterSets({ width, height }: Size): [Buffer, Buffer] {
  const sequence = new NalUnit(NAL_HEADERS.sequence).bits(8, BASELINE_PROFILE).bits(8, 0xc0).bits(8, LEVEL);
  // Its id; frame numbers of 4 bits; an explicit order of 16 bits; one reference frame, and no gaps.
  sequence.unsigned(0, 0, 0, 12, 1).bits(1, 0);
  // Whole frames, not cropped, with a description of their colors: BT.709 in the limited range.
  sequence.unsigned(width / BLOCK - 1, height / BLOCK - 1).bits(4, 0b1101);
  sequence.bits(8, 0b0011_0101).bits(24, 0x01_01_01).bits(6, 0);

  // Its id and the sequence's; plain codes; one slice group; one reference; no weights; no quantizer offsets.
  const picture = new NalUnit(NAL_HEADERS.picture).unsigned(0, 0).bits(2, 0).unsigned(0, 0, 0).bits(3, 0);
  // Slices may turn the deblocking filter off.
  picture.unsigned(0, 0, 0).bits(3, 0b100);
  return [sequence.finish(), picture.finish()];
}

/** From RGBA pixels. */
export function keyFrame(pixels: Uint8ClampedArray, { width, height }: Size): Buffer {
  const weigh = (x: number, y: number, red: number, green: number, blue: number) => {
    const at = 4 * (y * width + x);
    return red * pixels[at]! + green * pixels[at + 1]! + blue * pixels[at + 2]!;
  };
  const chroma = (x: number, y: number, ...weights: [number, number, number]) => {
    const row = (line: number) => weigh(x, line, ...weights) + weigh(x + 1, line, ...weights);
    return 128 + (row(y) + row(y + 1)) / 4;
  };
  const planes = [
    { step: 1, sample: (x: number, y: number) => 16 + weigh(x, y, 0.1826, 0.6142, 0.062) },
    { step: 2, sample: (x: number, y: number) => chroma(x, y, -0.1006, -0.3386, 0.4392) },
    { step: 2, sample: (x: number, y: number) => chroma(x, y, 0.4392, -0.3989, -0.0403) },
  ];

  // One intra slice from the first block on; number and order 0; a plain reference; no deblocking.
  const unit = new NalUnit(NAL_HEADERS.keyFrame).unsigned(0, 7, 0).bits(4, 0).unsigned(0).bits(16, 0);
  unit.bits(2, 0).signed(0).unsigned(1);
  for (let top = 0; top < height; top += BLOCK) {
    for (let left = 0; left < width; left += BLOCK) {
      unit.unsigned(UNCOMPRESSED_BLOCK).align();
      for (const { step, sample } of planes) {
        for (let y = top; y < top + BLOCK; y += step) {
          for (let x = left; x < left + BLOCK; x += step) unit.byte(Math.round(sample(x, y)));
        }
      }
    }
  }
  return unit.finish();
}

/** The key frame with its rows of blocks raised. `riseAt` takes a row's y and returns pixels, of which quarters count. */
export function movedFrame(index: number, { width, height }: Size, riseAt: (y: number) => number): Buffer {
  // One predicted slice from the first block on; number 1; the default reference; no deblocking.
  const unit = new NalUnit(NAL_HEADERS.unreferencedFrame).unsigned(0, 5, 0).bits(4, 1);
  unit
    .bits(16, 2 * index)
    .bits(2, 0)
    .signed(0)
    .unsigned(1);
  let above = 0;
  for (let top = 0; top < height; top += BLOCK) {
    const motion = Math.round(4 * riseAt(top + BLOCK / 2));
    for (let left = 0; left < width; left += BLOCK) {
      // The decoder expects the motion of the row above; in the first row, that of the block to the left.
      const expected = top === 0 && left > 0 ? motion : above;
      // Not skipped; moved as a whole, and not sideways; nothing to correct.
      unit
        .unsigned(0, 0)
        .signed(0)
        .signed(motion - expected)
        .unsigned(0);
    }
    above = motion;
  }
  return unit.finish();
}
