// A player of the match-3 duel who doesn't see the board, and follows it by a copy of the rules.

import { countTurns } from "../../../tools/count-turns";
import type { Player } from "../kit/key-play.fixture";
import type { Match3State } from "./battle/match3-state";
import { resolveBoardSwap } from "./board/board-swap";
import { generateBoard } from "./board/dealing";
import { listLegalSwaps } from "./board/legal-swaps";
import type { Cell, Match3Board, Swap } from "./board/match3-board";
import { chooseMatch3AiMove, rankMatch3Moves } from "./match3-ai";
import { applyMatch3Swap } from "./match3-rules";
import { MATCH3_STAGE, match3CellCenter } from "./presentation/layout";

export const match3Canvas = ({ board }: Player, condition = "") =>
  board.locator(`canvas[data-match3-seed]${condition}`);

/** Returns the user's best swap, the AI's answers to it, and the state after them. */
export function planRound(before: Match3State, aiSkill: number): { swap: Swap; answers: Swap[]; after: Match3State } {
  const swap = rankMatch3Moves(before, "p1")[0]!;
  let after = applyMatch3Swap(before, "p1", swap.from, swap.to);
  const answers: Swap[] = [];
  for (let answer = chooseMatch3AiMove(after, aiSkill); answer; answer = chooseMatch3AiMove(after, aiSkill)) {
    answers.push(answer);
    after = applyMatch3Swap(after, "p2", answer.from, answer.to);
  }
  return { swap, answers, after };
}

async function steerTo(player: Player, { x, y }: Cell): Promise<void> {
  for (const turn = countTurns(50, `the cursor at ${x}, ${y}`); ; turn()) {
    const cursor = (await match3Canvas(player).getAttribute("data-match3-cursor-p1"))!;
    const [atX = x, atY = y] = cursor.split(",").map(Number);
    if (atX === x && atY === y) return;
    const [dx, dy] = [x - atX, y - atY];
    // A key that is held moves the cursor on and on.
    await player.press(dx === 0 ? (dy > 0 ? "KeyS" : "ArrowUp") : dx > 0 ? "KeyD" : "ArrowLeft");
    await match3Canvas(player, `:not([data-match3-cursor-p1="${cursor}"])`).waitFor();
  }
}

async function pointAt(player: Player, cell: Cell): Promise<void> {
  const box = (await match3Canvas(player).boundingBox())!;
  const { x, y } = match3CellCenter("p1", cell);
  const scale = box.width / MATCH3_STAGE.width;
  await player.page.mouse.move(box.x + x * scale, box.y + y * scale, { steps: 3 });
}

export const WAYS_TO_SWAP = {
  async keys(player: Player, { from, to }: Swap): Promise<void> {
    await steerTo(player, from);
    await player.tap("KeyF");
    await match3Canvas(player, `[data-match3-selected-p1="${from.x},${from.y}"]`).waitFor();
    await steerTo(player, to);
    await player.tap("Space");
  },
  async clicks(player: Player, { from, to }: Swap): Promise<void> {
    for (const cell of [from, to]) {
      await pointAt(player, cell);
      await player.page.mouse.down();
      await player.page.mouse.up();
    }
  },
  async drag(player: Player, { from, to }: Swap): Promise<void> {
    await pointAt(player, from);
    await player.page.mouse.down();
    await pointAt(player, to);
    await player.page.mouse.up();
  },
};

/** Waits until the user may play the turn after so many. */
export const usersTurn = (player: Player, turnsPlayed: number) =>
  match3Canvas(player, `[data-match3-phase="turn-p1"][data-match3-turns-played="${turnsPlayed}"]`).waitFor();

/** Plays the first legal swap if it is the user's turn, having played nothing but such swaps so far. */
export async function playAnySwap(player: Player): Promise<void> {
  const { match3Phase, match3Seed, match3TurnsPlayed } = await match3Canvas(player).evaluate((canvas) => ({
    ...canvas.dataset,
  }));
  if (match3Phase !== "turn-p1") return player.page.waitForTimeout(400);
  const firstSwap = (board: Match3Board) => listLegalSwaps(board)[0]!;
  let board = generateBoard(Number(match3Seed));
  for (let turn = 0; turn < Number(match3TurnsPlayed); turn += 2) {
    const { from, to } = firstSwap(board);
    board = resolveBoardSwap(board, from, to)!.board;
  }
  await WAYS_TO_SWAP.keys(player, firstSwap(board));
}
