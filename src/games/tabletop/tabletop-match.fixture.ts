/*
 * Runs the three tabletop games without a window and lists the key presses that play them. A step
 * makes one move and then lets time pass until the rules are no longer busy, so the next move is
 * chosen from a settled state. The rules supply the state and the outcome, while each game adds
 * only its list of moves and, for some, ways to choose among them.
 */
import { countTurns } from "../../../tools/count-turns";
import { getAiDifficultyProfile } from "../host/session/ai-difficulty";
import type { GameMatch, GamePlay } from "../kit/game-match.fixture";
import type { KeyPlay } from "../kit/key-play.fixture";
import { DICE_RULES } from "./dice/dice-rules";
import { hasNearbyStone, pickGomokuMove } from "./gomoku/gomoku-ai";
import { ALL_CELLS, type Board, type Cell, GOMOKU_CENTER, stoneAt } from "./gomoku/gomoku-board";
import { GOMOKU_RULES, type GomokuState } from "./gomoku/gomoku-rules";
import { RPS_RULES, type RpsState } from "./rps/rps-rules";
import { RPS_THROWS } from "./rps/throws";
import { NORMAL_PACE, type TabletopRules } from "./tabletop-rules";

/** Makes a move and lets it play out. */
export function playOut<State, Move>(rules: TabletopRules<State, Move>, from: State, move: Move): State {
  // A move that is refused leaves the state as it was, so the loop below ends at once unless a
  // phase was already running.
  let { state } = rules.play(from, move, NORMAL_PACE);
  // Time passes in slices of 200 ms at the normal pace. Only the state is kept from each slice,
  // and its sound cues are dropped.
  for (const turn = countTurns(1000, "the end of the move"); rules.isBusy(state); turn())
    state = rules.elapse(state, 200, NORMAL_PACE).state;
  return state;
}

function tabletopMatch<State, Move>(
  rules: TabletopRules<State, Move>,
  movesIn: (state: State) => readonly Move[],
  play?: Pick<GamePlay<State, Move>, "decide" | "idle" | "mash" | "sample">,
): GameMatch<State, Move> {
  return {
    create: (seed, difficulty) => rules.create(seed, getAiDifficultyProfile(difficulty)),
    step: (state, move) => playOut(rules, state, move),
    outcome: (state) => rules.settlement(state)?.outcomeForLocalPlayer ?? null,
    maxSteps: 300,
    // The list of moves must not be empty, or the result is undefined in spite of its type. With
    // three moves, a random number of 0.5 gives index 1.
    randomInput(random, state) {
      const moves = movesIn(state);
      return moves[Math.floor(random() * moves.length)]!;
    },
    play: play && { ...play, stepMs: 0, held: (move) => move },
  };
}

/** People have a favorite, which they play every other time unless they are careful. */
const throwByHabit = (_seen: RpsState, _own: RpsState, random: () => number, skill: number) =>
  random() < 0.75 - 0.5 * skill ? "rock" : RPS_THROWS[Math.floor(random() * 3)]!;

/**
 * Keeps the order of ALL_CELLS, on which the searches for a first free cell depend.
 */
const freeCells = ({ board }: GomokuState) => ALL_CELLS.filter((cell) => stoneAt(board, cell) === null);
const CENTER: Cell = { row: GOMOKU_CENTER, column: GOMOKU_CENTER };

/** Chooses as the pet does, on a board with the sides exchanged. */
function placeStone({ board, lastMove }: GomokuState, _: GomokuState, random: () => number, skill: number): Cell {
  // An empty cell is null and stays null, and only real stones change sides.
  const swapped: Board = board.map((row) => row.map((stone) => stone && (stone === "pet" ? "player" : "pet")));
  // Without a last move there is nothing to answer, so the first stone goes to the center. The
  // third argument falls from 0.1 at skill 0 to 0 at skill 1.
  return lastMove ? pickGomokuMove(swapped, Math.floor(random() * 2 ** 32), 0.1 * (1 - skill), 1).value : CENTER;
}

export const rpsMatch = tabletopMatch(RPS_RULES, () => RPS_THROWS, {
  sample: 200,
  decide: throwByHabit,
  idle: "rock",
  mash: "rock",
});
export const diceMatch = tabletopMatch(DICE_RULES, () => ["roll"]);
/**
 * Random moves keep near the stones already placed. Before the first move there are none, so every
 * free cell is offered.
 */
export const gomokuMatch = tabletopMatch(
  GOMOKU_RULES,
  (state) => freeCells(state).filter((cell) => !state.lastMove || hasNearbyStone(state.board, cell)),
  {
    decide: placeStone,
    idle: CENTER,
    // One stone beside the other, whatever the pet does.
    mash: (state) =>
      freeCells(state).find(({ row, column }) => row === GOMOKU_CENTER && column >= GOMOKU_CENTER) ??
      freeCells(state)[0]!,
  },
);

export const rpsKeys: KeyPlay = {
  game: "rps",
  // Turns 0, 1 and 2 press Digit1, Digit2 and Digit3, and turn 3 begins again.
  move: (player, turn) => player.tap(`Digit${(turn % 3) + 1}`),
  movesToMidPlay: 9,
};

export const gomokuKeys: KeyPlay = {
  game: "gomoku",
  // The remainders 3 and 2 together repeat after six turns. Turn 0 uses down and left, turn 1
  // right and up, turn 2 right and left.
  move: (player, turn) =>
    player.tap("Enter", turn % 3 ? "ArrowRight" : "ArrowDown", turn % 2 ? "ArrowUp" : "ArrowLeft"),
  movesToMidPlay: 24,
};

export const diceKeys: KeyPlay = { game: "dice", move: (player) => player.hold(300, "Space") };
