// Two machines must compute the same bits. `Math.hypot` and `Math.sin` are approximations that differ between engines
// and processors; the four basic operations and the square root are exact everywhere.

export const lengthOf = (x: number, y: number) => Math.sqrt(x * x + y * y);

/** Returns the direction of a vector with the length 1, or 0, 0 for no vector. */
export function directionOf(x: number, y: number) {
  const length = lengthOf(x, y);
  return length ? { x: x / length, y: y / length } : { x: 0, y: 0 };
}

export const sideOf = (offset: number) => (offset < 0 ? -1 : 1);

/** Returns -1, 0 or 1, where 0 stands for everything within 0.2 of it. */
export const coarseSign = (value: number) => (Math.abs(value) > 0.2 ? sideOf(value) : 0);

/** Returns the sine of an angle of 0 or more by its series, to about twelve decimals. */
export function sineOf(radians: number): number {
  const angle = ((radians + Math.PI) % (2 * Math.PI)) - Math.PI;
  let term = angle;
  let sum = angle;
  for (let power = 3; power <= 23; power += 2) {
    term *= (-angle * angle) / (power * (power - 1));
    sum += term;
  }
  return sum;
}
