// Photographs the games in mid-play in the application: `npm run sheet -- games [--locale fr] [game …]`.
import { parseArgs } from "node:util";
import { RETURNING_USER, startDesktop } from "../e2e/desktop";
import { ensureBuilt } from "../scripts/build.mjs";
import { DESKTOP_GAME_IDS } from "../src/companions/games/desktop-games";
import { inRows, writeContactSheet } from "./kit/contact-sheet";
import { GAME_CELL, gameCells } from "./kit/game-cells";

/**
 * Words that are not options are taken as game names, and an option other than locale makes
 * parseArgs throw.
 */
const { values, positionals } = parseArgs({ allowPositionals: true, options: { locale: { type: "string" } } });
await ensureBuilt();
const desktop = await startDesktop({ files: RETURNING_USER, locale: values.locale });
// The application is closed even when a game or the writing of the sheet fails, so it does not
// stay running after the script.
try {
  const cells = await gameCells(desktop, positionals.length > 0 ? positionals : DESKTOP_GAME_IDS);
  await writeContactSheet("games", inRows(cells, 3, GAME_CELL, ["slate"]));
} finally {
  await desktop.close();
}
