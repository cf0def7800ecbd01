import type { Pixels } from "../../rig/pixels";

/** Cells to each side whose colors count as nearby. */
const NEARBY_CELLS = 3;
/** A shade with fewer samples than this nearby is a stray. */
const LEAST_SAMPLES = 3;

/** The shades that some pixels of a picture have near each place of it. */
export class LocalPalettes {
  readonly #palettes = new Map<number, number[]>();

  constructor(
    private readonly pixels: Pixels,
    private readonly cellSide: number,
    private readonly belongs: (pixel: number) => boolean,
  ) {}

  /** From a pixel's color to the most alike shade nearby; NaN when there is none. */
  distanceOf(pixel: number): number {
    const { data, width } = this.pixels;
    const column = Math.floor((pixel % width) / this.cellSide);
    const row = Math.floor(pixel / width / this.cellSide);
    let palette = this.#palettes.get(row * width + column);
    if (!palette) {
      palette = this.#shadesAround(column, row);
      this.#palettes.set(row * width + column, palette);
    }
    const [red, green, blue] = [data[4 * pixel]!, data[4 * pixel + 1]!, data[4 * pixel + 2]!];
    let least = Number.POSITIVE_INFINITY;
    for (let at = 0; at < palette.length; at += 3) {
      least = Math.min(
        least,
        (palette[at]! - red) ** 2 + (palette[at + 1]! - green) ** 2 + (palette[at + 2]! - blue) ** 2,
      );
    }
    return palette.length > 0 ? Math.sqrt(least) : Number.NaN;
  }

  /** Red, green and blue of each shade in turn. */
  #shadesAround(column: number, row: number): number[] {
    const { data, width, height } = this.pixels;
    const start = (cell: number) => Math.max(0, (cell - NEARBY_CELLS) * this.cellSide);
    const end = (cell: number, side: number) => Math.min(side, (cell + NEARBY_CELLS + 1) * this.cellSide);
    const step = Math.ceil(this.cellSide / 6);
    const shades = new Map<number, { count: number; offset: number }>();
    for (let y = start(row); y < end(row, height); y += step) {
      for (let x = start(column); x < end(column, width); x += step) {
        if (!this.belongs(y * width + x)) continue;
        const offset = 4 * (y * width + x);
        const key = ((data[offset]! >> 4) << 8) | ((data[offset + 1]! >> 4) << 4) | (data[offset + 2]! >> 4);
        const shade = shades.get(key);
        if (shade) shade.count++;
        else shades.set(key, { count: 1, offset });
      }
    }
    const common = [...shades.values()].filter(({ count }) => count >= LEAST_SAMPLES);
    return common.flatMap(({ offset }) => [...data.subarray(offset, offset + 3)]);
  }
}
