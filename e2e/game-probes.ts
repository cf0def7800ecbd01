// Ways into a game and out of it, as a user takes them.
import type { FrameLocator, Locator } from "playwright-core";
import { menuTexts } from "../src/app/menus/menu-texts";
import { type DesktopGameId, gameDisplayName } from "../src/companions/games/desktop-games";
import { type AiDifficultyId, DEFAULT_AI_DIFFICULTY } from "../src/games/host/session/ai-difficulty";
import { translate } from "../src/shell/texts";
import type { Desktop } from "./desktop";
import { petCanvas } from "./pet-probes";

/** Chooses a game from the pet's menu, in any locale. Returns the board once it shows the lobby. */
export async function openLobby(desktop: Desktop, gameId: DesktopGameId): Promise<FrameLocator> {
  await petCanvas(desktop, { "assets-ready": "true" }).waitFor();
  const board = desktop.window("pet");
  const locale = (await board.locator("html").getAttribute("lang")) ?? "en";
  await desktop.chooseFromPetMenu(translate(locale, menuTexts.games), gameDisplayName(locale, gameId));
  await board.getByTestId("game-mode-lobby").waitFor();
  return board;
}

/** Starts a solo game through its lobby and its guide. Returns the board once the game is on it and has the keyboard. */
export async function openGame(
  desktop: Desktop,
  gameId: DesktopGameId,
  { difficulty = DEFAULT_AI_DIFFICULTY }: { difficulty?: AiDifficultyId } = {},
): Promise<FrameLocator> {
  const board = await openLobby(desktop, gameId);
  await board.getByTestId(`game-mode-lobby-ai-difficulty-${difficulty}`).check();
  await board.getByTestId("game-mode-lobby-play-ai").press("Enter");
  const [game, guideStart] = [board.getByTestId("desktop-game"), board.getByTestId("game-guide-start")];
  await game.or(guideStart).waitFor();
  if (await guideStart.isVisible()) await guideStart.press("Enter");
  await game.waitFor();
  return board;
}

/** Leaves the running game by the host's button, and waits for the companion. */
export async function leaveGame(desktop: Desktop): Promise<void> {
  const board = desktop.window("pet");
  const confirm = board.getByTestId("game-give-up");
  await board.getByTestId("desktop-game-leave").click();
  // After the end of a match nothing is asked.
  await confirm.or(board.locator('body:not(:has([data-testid="desktop-game-host"]))')).waitFor({ state: "attached" });
  if (await confirm.isVisible()) await confirm.click();
  await board.getByTestId("desktop-game-host").waitFor({ state: "detached" });
}

/** Opens the shelf of the companion's trophies, which has something on it even without any. */
export async function openTrophies(desktop: Desktop): Promise<Locator> {
  await desktop.callBridge("pet", "openPetManager", "trophies");
  const shelf = desktop.window("pets").getByRole("region", { name: "Our game shelf" });
  await shelf.getByRole("listitem").first().waitFor();
  return shelf;
}

/**
 * From now on each frame brings the games in the pet's page that much time, so that a slow machine costs none and a
 * match is over in fewer frames. More than 100 ms would be taken for a stall. A further call changes the time.
 */
export async function setFrameTime(desktop: Desktop, frameMs = 100): Promise<void> {
  await (await desktop.frame("pet")).evaluate((elapsedMs) => {
    const isSet = Reflect.has(window, "frameMs");
    Reflect.set(window, "frameMs", elapsedMs);
    if (isSet) return;
    const nextFrame = requestAnimationFrame.bind(window);
    let nowMs = performance.now();
    performance.now = () => nowMs;
    window.requestAnimationFrame = (draw) => nextFrame(() => draw(nowMs));
    nextFrame(function pass() {
      nowMs += Reflect.get(window, "frameMs");
      nextFrame(pass);
    });
  }, frameMs);
}
