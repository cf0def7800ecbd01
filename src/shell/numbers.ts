/**
 * Pure helpers for angles, limits and blending between numbers.
 */
export const TAU = Math.PI * 2;

export const clamp = (value: number, low: number, high: number) => Math.min(high, Math.max(low, value));

export const clamp01 = (value: number) => clamp(value, 0, 1);

/**
 * `amount` is not clamped, so values outside 0 to 1 go past the ends.
 */
export const lerp = (from: number, to: number, amount: number) => from + (to - from) * amount;

/** 0 up to `from`, 1 from `to` on, and an S-curve between them. */
export function smoothstep(from: number, to: number, value: number): number {
  const amount = clamp01((value - from) / (to - from));
  // From 0 to 10, value 2.5 gives 0.25, then 0.0625 * 2.5 = 0.15625.
  return amount * amount * (3 - 2 * amount);
}

export const radians = (degrees: number) => (degrees * Math.PI) / 180;
