/*
 * Tests the dice rules without a window: whole matches at several difficulties, the exact times of
 * one throw, and the spread of the die. The seeds are fixed, so each run sees the same throws.
 */
import { expect, it } from "vitest";
import { countTurns } from "../../../../tools/count-turns";
import { getAiDifficultyProfile } from "../../host/session/ai-difficulty";
import { playOut } from "../tabletop-match.fixture";
import { NORMAL_PACE } from "../tabletop-rules";
import { DICE_RULES, rollDie } from "./dice-rules";

const start = (difficulty: string, seed = 1) => DICE_RULES.create(seed, getAiDifficultyProfile(difficulty));

// The unknown level gets the profile with 3 stars, the target of "homo-sapiens".
it.each([
  ["artificial-idiot", 2],
  ["no-such-level", 3],
  ["worker-intelligence", 4],
  ["artificial-intelligence", 5],
])("at %s gives the higher die a star until a side has %i", (difficulty, target) => {
  let state = start(difficulty, 3);
  const stars = { player: 0, pet: 0 };
  const turn = countTurns(1000, "the winner");
  for (let round = 1; !state.winner; turn(), round++) {
    state = playOut(DICE_RULES, state, "roll");
    const { player, pet } = state.faces;
    // Counts the stars from the faces alone, so that the score in the state is checked against a
    // second reckoning.
    if (player !== pet) stars[player > pet ? "player" : "pet"]++;
    expect(state).toMatchObject({ round, score: stars });
  }
  expect(stars[state.winner]).toBe(target);
  // The same object must come back: a finished match takes no more throws.
  expect(playOut(DICE_RULES, state, "roll")).toBe(state);
});

it("settles as the last die lands, and cheers when it has come to rest", () => {
  // From the seed 1 the generator gives 270369 and 67634689: the user rolls 4, the pet 2.
  const rolling = DICE_RULES.play({ ...start("artificial-idiot"), score: { player: 1, pet: 0 } }, "roll", NORMAL_PACE);
  // One millisecond before the dice land. The player already has 1 of 2 stars, so this throw
  // decides the match, yet nothing may be settled so far.
  expect(DICE_RULES.settlement(DICE_RULES.elapse(rolling.state, 649, NORMAL_PACE).state)).toBeNull();

  const landed = DICE_RULES.elapse(rolling.state, 650, NORMAL_PACE);
  expect(landed).toMatchObject({ state: { faces: { player: 4, pet: 2 } }, cues: ["dice-impact"] });
  expect(DICE_RULES.settlement(landed.state)).toMatchObject({ outcomeForLocalPlayer: "win", score: { player: 2 } });
  // The cheer waits for the 360 ms of the impact to pass.
  expect(DICE_RULES.elapse(landed.state, 360, NORMAL_PACE).cues).toEqual(["match-win"]);
});

it("rolls fairly", () => {
  const counts = [0, 0, 0, 0, 0, 0];
  for (let roll = rollDie(99), left = 6000; left > 0; left--, roll = rollDie(roll.seed)) counts[roll.value - 1]!++;
  // Each face should come up about 1000 times, and 1000 / 200 is 5. The rounding accepts 900 to
  // 1099.
  expect(counts.map((count) => Math.round(count / 200))).toEqual([5, 5, 5, 5, 5, 5]);
});
