/*
 * Plays the wanted games one at a time on a single desktop and turns each board into a labelled
 * cell. A board goes to disk as a screenshot, is read back as a picture, and ends up in a drawing
 * function that centers it in a cell of fixed size.
 */
import type { Desktop } from "../../e2e/desktop";
import { beginGame, playToTheMiddle } from "../../e2e/game-playing";
import { KEY_PLAYS } from "../../e2e/game-plays";
import { leaveGame } from "../../e2e/game-probes";
import type { DesktopGameId } from "../../src/companions/games/desktop-games";
import { readPicture } from "../../tools/node-canvas";
import type { SheetCell } from "./contact-sheet";

export const GAME_CELL = { width: 720, height: 580 };
/**
 * Taken once from the width and twice from the height: a photo of 800 by 600 scales by 698 / 800 =
 * 0.8725 and lands at x 11, y 28.25.
 */
const MARGIN = 22;
const BOARD_CORNER = 26;

/** Plays games half through and photographs their boards, also one by one into out/sheets/games/. */
export async function gameCells(desktop: Desktop, wanted: readonly string[]): Promise<Required<SheetCell>[]> {
  const cells: Required<SheetCell>[] = [];
  // The cells follow the order of KEY_PLAYS, not that of `wanted`, and a name without a play is
  // passed over silently.
  for (const play of KEY_PLAYS.filter(({ game }) => wanted.includes(game))) {
    await playToTheMiddle(await beginGame(desktop, play), play);
    cells.push({ label: play.game, draw: await photographBoard(desktop, play.game) });
    await leaveGame(desktop);
  }
  return cells;
}

async function photographBoard(desktop: Desktop, gameId: DesktopGameId): Promise<SheetCell["draw"]> {
  const path = `out/sheets/games/${gameId}.png`;
  await desktop.windowElement("pet").screenshot({ path });
  const photo = await readPicture(path);
  const scale = Math.min((GAME_CELL.width - MARGIN) / photo.width, (GAME_CELL.height - 2 * MARGIN) / photo.height);
  const [width, height] = [photo.width * scale, photo.height * scale];
  return (context) => {
    const [x, y] = [(GAME_CELL.width - width) / 2, (GAME_CELL.height - height) / 2];
    context.beginPath();
    context.roundRect(x, y, width, height, BOARD_CORNER * scale);
    // The clip stays on the context afterwards, so whoever draws several cells has to save and
    // restore around each.
    context.clip();
    context.imageSmoothingQuality = "high";
    context.drawImage(photo, x, y, width, height);
  };
}
