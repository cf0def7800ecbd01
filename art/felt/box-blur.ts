import type { Size } from "../../src/shell/geometry";

/** Replaces every value by the mean of the square around it; beyond the border, the border's values go on. */
export function boxBlur(values: Float32Array, { width, height }: Size, radius: number): void {
  const share = 1 / (2 * radius + 1);
  const across = new Float32Array(values.length);
  for (let row = 0; row < values.length; row += width) {
    let sum = 0;
    for (let x = -radius; x <= radius; x++) sum += values[row + Math.min(width - 1, Math.max(0, x))]!;
    for (let x = 0; x < width; x++) {
      across[row + x] = sum * share;
      sum += values[row + Math.min(width - 1, x + radius + 1)]! - values[row + Math.max(0, x - radius)]!;
    }
  }
  // All columns advance together, row by row, which is the order the values have in memory.
  const sums = new Float64Array(width);
  const rowAt = (y: number) => Math.min(height - 1, Math.max(0, y)) * width;
  for (let y = -radius; y <= radius; y++) {
    for (let x = 0, row = rowAt(y); x < width; x++) sums[x]! += across[row + x]!;
  }
  for (let y = 0; y < height; y++) {
    const [row, entering, leaving] = [y * width, rowAt(y + radius + 1), rowAt(y - radius)];
    for (let x = 0; x < width; x++) {
      values[row + x] = sums[x]! * share;
      sums[x]! += across[entering + x]! - across[leaving + x]!;
    }
  }
}
