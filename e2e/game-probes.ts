// Ways into a game and out of it, as a user takes them.
import type { FrameLocator } from "playwright-core";
import { menuTexts } from "../src/app/menus/menu-texts";
import { type DesktopGameId, gameDisplayName } from "../src/companions/games/desktop-games";
import { type AiDifficultyId, DEFAULT_AI_DIFFICULTY } from "../src/games/host/session/ai-difficulty";
import { translate } from "../src/shell/texts";
import type { Desktop } from "./desktop";
import { petCanvas } from "./pet-probes";

/** Starts a solo game from the pet's menu, in any locale. Returns the board once the game is on it and has the keyboard. */
export async function openGame(
  desktop: Desktop,
  gameId: DesktopGameId,
  { difficulty = DEFAULT_AI_DIFFICULTY }: { difficulty?: AiDifficultyId } = {},
): Promise<FrameLocator> {
  await petCanvas(desktop, { "assets-ready": "true" }).waitFor();
  const board = desktop.window("pet");
  const locale = (await board.locator("html").getAttribute("lang")) ?? "en";
  await board
    .locator("html")
    .evaluate(
      (_, [id, level]) => localStorage.setItem(`nestkin.game-difficulty.v1.${id}`, level!),
      [gameId, difficulty],
    );
  await desktop.chooseFromPetMenu(translate(locale, menuTexts.games), gameDisplayName(locale, gameId));
  await board.getByTestId("desktop-game").waitFor();
  return board;
}

/** Leaves the running game by Escape, and waits for the companion. */
export async function leaveGame(desktop: Desktop): Promise<void> {
  const board = desktop.window("pet");
  await board.locator("body").press("Escape");
  await board.getByTestId("desktop-game-confirm-leave").click();
  await board.getByTestId("desktop-game-host").waitFor({ state: "detached" });
}
