import type { Match3Piece } from "../src/games/match3/board/match3-board";
import { chooseMatch3AiMove } from "../src/games/match3/match3-ai";
import { createMatch3State } from "../src/games/match3/match3-rules";
import { type Figure, timePerCall } from "./figure";

export function measure(): Figure[] {
  const states = Array.from({ length: 100 }, (_, index) =>
    createMatch3State({ seed: index + 1, startingPlayer: "p2" }),
  );
  // Two specials may always be swapped, so a quarter of the board in specials gives far more moves than play ever does.
  const crowded = states.map((state) => {
    const cells = state.boards.p2.cells.map(
      (piece, index): Match3Piece => (index < 16 ? { ...piece, special: "row" } : piece),
    );
    return { ...state, boards: { ...state.boards, p2: { ...state.boards.p2, cells } } };
  });
  const timeOn = (boards: typeof states) =>
    timePerCall(boards.length, (index) => void chooseMatch3AiMove(boards[index]!));
  return [
    { name: "The match-3 AI's choice", value: timeOn(states), unit: "ms", goal: 4 },
    { name: "The match-3 AI's choice among 16 specials", value: timeOn(crowded), unit: "ms", goal: 4 },
  ];
}
