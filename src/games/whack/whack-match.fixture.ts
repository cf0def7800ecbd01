/*
 * Lets whole matches run without a person. A script plays p1 through the rules while the pet's
 * profile travels along with the match, and a second table does the same with real key presses on
 * the page. The script decides from two states: the opponent and the star come from the seen one,
 * its own mole or hammer from its own.
 */
import { type AiDifficultyProfile, getAiDifficultyProfile } from "../host/session/ai-difficulty";
import { outcomeFor } from "../kit/dual-roles";
import { STEP_MS } from "../kit/fixed-step-clock";
import { type GameMatch, randomInput } from "../kit/game-match.fixture";
import type { KeyPlay } from "../kit/key-play.fixture";
import { clearPressedEdges, NEUTRAL_PLAYER_INPUT, type PlayerInput } from "../kit/player-input";
import { directionToward, holeDistance } from "./holes";
import { createWhackState, stepWhackDuel } from "./whack-rules";
import type { WhackDuelState } from "./whack-state";

/**
 * As the hammer it clicks on the mole where it shows; as the mole it runs for the star, and while that is guarded lays
 * decoys and waits a moment.
 */
function decide(seen: WhackDuelState, { mole, hammer }: WhackDuelState): Partial<PlayerInput> {
  if (seen.roles.p1 === "hammer") {
    const shows = seen.mole.surfaced && hammer.actionCooldownMs === 0;
    return shows ? { targetHoleIndex: seen.mole.holeIndex, primaryPressed: true } : {};
  }
  const danger = holeDistance(seen.hammer.aimHoleIndex, mole.holeIndex);
  // Primary would dive at once, so it waits until the seen state shows the mole up as well.
  if (mole.surfaced) return { primaryPressed: seen.mole.surfaced };
  if (mole.holeIndex !== seen.star.holeIndex) return directionToward(mole.holeIndex, seen.star.holeIndex);
  // Danger is 0 only when the hammer aims at the mole's own hole. With no cooldown and 2000 ms of
  // star left the mole then asks for a decoy; below 1200 ms it pops up regardless.
  const dares = danger > 0 || seen.hammer.actionCooldownMs > 300 || seen.star.remainingMs < 1200;
  return dares ? { primaryPressed: true } : { secondaryPressed: true };
}

export const whackMatch: GameMatch<{ match: WhackDuelState; pet: AiDifficultyProfile }, PlayerInput> = {
  // Odd seeds start p1 as the mole and even ones as the hammer, so consecutive seeds cover both
  // openings.
  create: (seed, difficulty) => ({
    match: createWhackState({ seed, startingMoleId: seed % 2 ? "p1" : "p2" }),
    pet: getAiDifficultyProfile(difficulty),
  }),
  step: ({ match, pet }, p1) => ({ match: stepWhackDuel(match, STEP_MS, { p1 }, pet), pet }),
  // While there is no winner, the empty winnerId is handed on as it is.
  outcome: ({ match: { winnerId } }) => winnerId && outcomeFor("p1", winnerId),
  maxSteps: 5400,
  randomInput,
  play: {
    stepMs: STEP_MS,
    decide: (seen, self) => ({ ...NEUTRAL_PLAYER_INPUT, ...decide(seen.match, self.match) }),
    held: clearPressedEdges,
    idle: NEUTRAL_PLAYER_INPUT,
    alternate: [
      { ...NEUTRAL_PLAYER_INPUT, moveX: -1, primaryPressed: true },
      { ...NEUTRAL_PLAYER_INPUT, moveX: 1, primaryPressed: true },
    ],
    mash: { ...NEUTRAL_PLAYER_INPUT, primaryPressed: true },
    rest: ({ match: { star } }) => ({ ...NEUTRAL_PLAYER_INPUT, targetHoleIndex: star.holeIndex }),
  },
};

export const whackKeys: KeyPlay = {
  game: "whack",
  async begin({ board }) {
    await board.getByTestId("whack-start").press("Enter");
    await board.locator('[data-testid="whack-game"][data-phase="playing"]').waitFor();
  },
  // The eight letters hold each direction twice, and turn 9 is A again. G comes before F because
  // surfacing would rule out the decoy.
  move: (player, turn) => player.tap(`Key${"WADSDWAS"[turn % 8]}`, "KeyG", "KeyF"),
  answered: '[data-mole-surfaced="true"]',
};
