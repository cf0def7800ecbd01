/*
 * Plays a match by clicks alone, and checks after each click where the mole is and whether it is
 * up. One steering and one state serve all three clicks, so each result builds on the last.
 */
import { expect, test } from "vitest";
import { NEUTRAL_PLAYER_INPUT } from "../kit/player-input";
import { MoleSteering } from "./mole-steering";
import { createWhackState, stepWhackDuel } from "./whack-rules";

test("the mole goes to a clicked hole, pops up at a second click, and dives before it goes on", () => {
  const steering = new MoleSteering();
  let state = { ...createWhackState({ seed: 1, mode: "local" }), phase: "playing" as const };
  const clickAndRun = (hole: number) => {
    steering.click(hole, state.mole);
    // Forty steps last about 667 ms: time for the hops 7, 6, 3, 0 with their 145 ms locks, yet
    // less than the 920 ms after which a mole that is up dives by itself.
    for (let step = 0; step < 40; step++) {
      const input = steering.addTo(NEUTRAL_PLAYER_INPUT, state.mole);
      state = { ...stepWhackDuel(state, 1000 / 60, { p1: input }), phase: "playing" };
    }
    return [state.mole.holeIndex, state.mole.surfaced];
  };
  expect([clickAndRun(0), clickAndRun(0), clickAndRun(2)]).toEqual([
    [0, false],
    [0, true],
    [2, false],
  ]);
});
