/*
 * Fits the blocks game to the shared shapes for playing matches by input and by keys. The pet is
 * played inside each step, so a caller supplies the sender's input alone.
 */
import { getAiDifficultyProfile } from "../host/session/ai-difficulty";
import { type GameMatch, randomInput } from "../kit/game-match.fixture";
import type { KeyPlay } from "../kit/key-play.fixture";
import { planAiStackerInput } from "./blocks-ai";
import { type SenderInput, senderInputOf, stepSmashTetris } from "./blocks-rules";
import { createSmashTetrisState, type SmashTetrisState } from "./blocks-state";

/** The sender always wins in the end: what the pet's skill changes is how long that takes. */
export const blocksMatch: GameMatch<{ match: SmashTetrisState; skill: number }, SenderInput> = {
  // The skill is looked up once and carried along with the match, because a step is given nothing
  // else to plan the pet's move from.
  create: (seed, difficulty) => ({
    match: createSmashTetrisState(seed),
    skill: getAiDifficultyProfile(difficulty).skill,
  }),
  // The pet plans on the match as it was before the step, so both inputs apply to the same state.
  step: ({ match, skill }, p1) => ({
    match: stepSmashTetris(match, 100, { p1, p2: planAiStackerInput(match, true, skill) }),
    skill,
  }),
  outcome: ({ match }) => (match.phase === "game-over" ? "win" : null),
  maxSteps: 30_000,
  randomInput: (random) => senderInputOf(randomInput(random)),
};

export const blocksKeys: KeyPlay = {
  game: "tetris",
  // H, the key that the game's own hint names for sending, is tapped last.
  move: (player) => player.tap("KeyD", "KeyG", "ArrowLeft", "KeyF", "KeyH"),
  answered: '[data-pieces-placed]:not([data-pieces-placed="0"])',
  movesToMidPlay: 12,
};
