/*
 * Plays every action and expression state on each of twelve bodies, six species with and without
 * photo fallbacks, to prove that a command's state starts and later returns to idle.
 */
import { expect, it } from "vitest";
import { createPetEngine } from "../pet-window/pet-engine";
import { ManualClock } from "../shell/manual-clock.fixture";
import { COMPANION_ACTIONS, COMPANION_EXPRESSIONS } from "./companion-commands";

const STATES = Object.values({ ...COMPANION_ACTIONS, ...COMPANION_EXPRESSIONS });
const BODIES = (["human", "quadruped", "rabbit", "bird", "fish", "snake"] as const).flatMap((species) =>
  [false, true].map((isPhoto) => ({ species, isPhoto })),
);

it.each(BODIES)("every state that a friend may name plays on %o, and ends by itself but for sleep", (body) => {
  const clock = new ManualClock();
  const outcomes = STATES.map((state) => {
    // A fresh engine for each state keeps one state's play from affecting the next, though they
    // share the clock.
    const engine = createPetEngine(clock);
    engine.setRigSpecies(body.species);
    engine.setPreferPhotoSkeletalFallbacks(body.isPhoto);
    engine.play(state);
    const played = engine.getState();
    clock.pass(20_000);
    engine.advance(clock.now());
    return { state, played, later: engine.getState() };
  });
  // Comparing the offenders with an empty list makes a failure name the states.
  expect(
    outcomes.filter(({ state, played, later }) => played !== state || (later !== "idle" && state !== "sleep")),
  ).toEqual([]);
});
