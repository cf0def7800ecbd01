/** One measured figure. A file `bench/*.bench.ts` exports `measure(): Figure[] | Promise<Figure[]>`. */
export interface Figure {
  name: string;
  value: number;
  unit: "ms" | "times" | "of 255" | "MB" | "frames" | "files" | "bytes";
  /** The most that the figure should be. */
  goal?: number;
}

export function median(values: readonly number[]): number {
  return values.toSorted((a, b) => a - b)[Math.floor(values.length / 2)] ?? Number.NaN;
}

/** Milliseconds that one call takes: the median of seven rounds, so that warming up and stray pauses don't count. */
export function timePerCall(calls: number, call: (index: number) => void): number {
  const rounds = Array.from({ length: 7 }, () => {
    const start = performance.now();
    for (let index = 0; index < calls; index++) call(index);
    return (performance.now() - start) / calls;
  });
  return median(rounds);
}
