import { getAiDifficultyProfile } from "../host/session/ai-difficulty";
import type { RandomMatch } from "../kit/random-match.fixture";
import { DICE_RULES } from "./dice/rules";
import { ALL_CELLS, stoneAt } from "./gomoku/board";
import { GOMOKU_RULES } from "./gomoku/rules";
import { RPS_RULES } from "./rps/rules";
import { RPS_THROWS } from "./rps/throws";
import { NORMAL_PACE, type TabletopRules } from "./tabletop-rules";

/** Makes a move and lets it play out. */
export function playOut<State, Move>(rules: TabletopRules<State, Move>, from: State, move: Move): State {
  let { state } = rules.play(from, move, NORMAL_PACE);
  while (rules.isBusy(state)) state = rules.elapse(state, 200, NORMAL_PACE).state;
  return state;
}

function randomMatch<State, Move>(
  rules: TabletopRules<State, Move>,
  movesIn: (state: State) => readonly Move[],
): RandomMatch<State> {
  return {
    create: (seed, difficulty) => rules.create(seed, getAiDifficultyProfile(difficulty)),
    step(state, random) {
      const moves = movesIn(state);
      return playOut(rules, state, moves[Math.floor(random() * moves.length)]!);
    },
    isOver: (state) => rules.settlement(state) !== null,
    maxSteps: 300,
  };
}

export const rpsMatch = randomMatch(RPS_RULES, () => RPS_THROWS);
export const diceMatch = randomMatch(DICE_RULES, () => ["roll" as const]);
export const gomokuMatch = randomMatch(GOMOKU_RULES, ({ board }) => ALL_CELLS.filter((cell) => !stoneAt(board, cell)));
