/*
 * Derives the star's whole route from the seed in advance, then moves the star by counting its
 * stop up, wrapping at the route's end. Each new stop starts with the full dwell time.
 */
import { nextCongruential, normalizeGameSeed, unitOf } from "../kit/seeded-random";
import { HOLES } from "./holes";
import { STAR_DWELL_MS, type WhackDuelState, type WhackStar } from "./whack-state";

const ROUTE_LENGTH = 96;

/** The holes that the star visits, in both rounds. It never stays where it is. */
export function generateStarRoute(seed: number): number[] {
  const route: number[] = [];
  let random = normalizeGameSeed(seed ^ 0x51f15e5d);
  for (let stop = 0; stop < ROUTE_LENGTH; stop++) {
    random = nextCongruential(random);
    const hole = Math.floor(unitOf(random) * HOLES.length);
    // A repeated hole is shifted by 1 to 3, which can't lead back to itself among nine: 8 drawn
    // again at stop 4 becomes (8 + 1 + 1) % 9 = 1.
    route.push(hole === route.at(-1) ? (hole + 1 + (stop % 3)) % HOLES.length : hole);
  }
  return route;
}

export function starAt(route: readonly number[], stop: number): WhackStar {
  const sequenceIndex = stop % route.length;
  return { holeIndex: route[sequenceIndex] ?? 0, remainingMs: STAR_DWELL_MS, sequenceIndex };
}

export function advanceStar(draft: WhackDuelState) {
  draft.star = starAt(draft.starSequence, draft.star.sequenceIndex + 1);
}
