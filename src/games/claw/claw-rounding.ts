/**
 * Rounds to three decimals, halves upward. The rules store nothing finer, so that a friend's replay gives equal bits.
 * Adding 0 turns a negative zero into the zero that comes back from JSON.
 */
export const roundTo3 = (value: number) => Math.round(value * 1000) / 1000 + 0;
