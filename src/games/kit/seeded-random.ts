// The games' random source. Its state is one unsigned 32-bit number that lives in the game's record, so a match replays
// from its seed. Stored jigsaws and friends' machines rely on these exact steps.

/** Turns a generator's state into the next one. */
export type RandomStep = (state: number) => number;

/** An unsigned 32-bit number that is never 0, on which xorshift would stay for good. */
export const normalizeGameSeed = (value: number) => (Number.isFinite(value) && value >>> 0) || 1;

/** Marsaglia's xorshift32. */
export const nextXorshift: RandomStep = (state) => {
  let bits = state ^ (state << 13);
  bits ^= bits >>> 17;
  bits ^= bits << 5;
  return bits >>> 0 || 1;
};

/** A linear congruential step. Its low bits repeat soon: draw from it with `unitOf`, not with a remainder. */
export const nextCongruential: RandomStep = (state) => (Math.imul(state, 1_664_525) + 1_013_904_223) >>> 0;

/** The number from 0 up to 1 that a state stands for. */
export const unitOf = (state: number) => state / 2 ** 32;

/** Advances the generator of a record that is being built, and returns a number from 0 up to 1. */
export function drawRandom(draft: { rngState: number }, step: RandomStep = nextXorshift): number {
  draft.rngState = step(draft.rngState);
  return unitOf(draft.rngState);
}
