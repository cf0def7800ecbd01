// Photographs the games in mid-play in the application: `npm run sheet -- games [--locale fr] [game …]`.
import { parseArgs } from "node:util";
import { RETURNING_USER, startDesktop } from "../e2e/desktop";
import { beginGame, playToTheMiddle, SCRIPTED_GAMES } from "../e2e/game-playing";
import { leaveGame } from "../e2e/game-probes";
import { ensureBuilt } from "../scripts/build.mjs";
import { readPicture } from "../tools/node-canvas";
import { inRows, type SheetCell, writeContactSheet } from "./kit/contact-sheet";

const CELL = { width: 720, height: 580 };
const MARGIN = 22;
const BOARD_CORNER = 26;

const { values, positionals: wanted } = parseArgs({ allowPositionals: true, options: { locale: { type: "string" } } });
await ensureBuilt();
const desktop = await startDesktop({ files: RETURNING_USER, locale: values.locale });
const cells: SheetCell[] = [];
try {
  for (const [gameId, play] of SCRIPTED_GAMES.filter(([id]) => wanted.length === 0 || wanted.includes(id))) {
    await playToTheMiddle(await beginGame(desktop, gameId, play), play);
    const path = `out/sheets/games/${gameId}.png`;
    await desktop.windowElement("pet").screenshot({ path });
    await leaveGame(desktop);

    const photo = await readPicture(path);
    const scale = Math.min((CELL.width - MARGIN) / photo.width, (CELL.height - 2 * MARGIN) / photo.height);
    const [width, height] = [photo.width * scale, photo.height * scale];
    cells.push({
      label: gameId,
      draw(context) {
        const [x, y] = [(CELL.width - width) / 2, (CELL.height - height) / 2];
        context.beginPath();
        context.roundRect(x, y, width, height, BOARD_CORNER * scale);
        context.clip();
        context.imageSmoothingQuality = "high";
        context.drawImage(photo, x, y, width, height);
      },
    });
  }
} finally {
  await desktop.close();
}
await writeContactSheet("games", inRows(cells, 3, CELL, ["slate"]));
