/** A slider moves between these two. */
export interface SliderRange {
  min: number;
  max: number;
  format(value: number): string;
}

export const asPercent = (value: number) => `${Math.round(value * 100)}%`;
