import { normalizeGameSeed } from "./seeded-random";

const GOLDEN_STRIDE = 2_654_435_769;

/** The seed of the n-th match that a screen starts, counted from 0: the first plays the session's own seed. */
export const matchSeed = (sessionSeed: number, matchIndex: number) =>
  normalizeGameSeed(sessionSeed + Math.imul(matchIndex, GOLDEN_STRIDE));
