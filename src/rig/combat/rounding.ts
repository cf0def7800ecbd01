/** Halves go up, also those that binary fractions put a hair below the half, such as 1.005. */
export function roundTo(decimals: number, value: number): number {
  const factor = 10 ** decimals;
  return Math.round(value * factor + 1e-9) / factor;
}
