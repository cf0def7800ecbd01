import { getAiDifficultyProfile } from "../host/session/ai-difficulty";
import type { RandomMatch } from "../kit/random-match.fixture";
import { chooseMatch3AiMove } from "./ai";
import type { Match3State } from "./battle/state";
import { BOARD_SIZE } from "./board/board";
import { advanceMatch3Clock, applyMatch3Swap, createMatch3State } from "./rules";

/** The user tries a blind swap every half second, so some turns are played and some time out. */
export const match3Match: RandomMatch<{ state: Match3State; skill: number }> = {
  create: (seed, difficulty) => ({
    state: createMatch3State({ seed }),
    skill: getAiDifficultyProfile(difficulty).skill,
  }),
  step({ state, skill }, random) {
    const cell = { x: Math.floor(random() * BOARD_SIZE), y: Math.floor(random() * BOARD_SIZE) };
    const blind = { from: cell, to: random() < 0.5 ? { ...cell, x: cell.x + 1 } : { ...cell, y: cell.y - 1 } };
    const { from, to } = chooseMatch3AiMove(state, skill) ?? blind;
    return { state: advanceMatch3Clock(applyMatch3Swap(state, state.currentPlayer, from, to), 500), skill };
  },
  isOver: ({ state }) => state.result !== null,
  maxSteps: 400,
};
