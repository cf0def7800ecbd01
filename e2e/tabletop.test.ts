/*
 * Plays board games inside the desktop as a user would, and checks what could go wrong between
 * game and window: a change of language during a throw, play without a mouse, and double clicks
 * that reach into a game just begun. Each test opens its own desktop as a returning user, enters a
 * game and then works in that game's frame. Progress is read from the phase attributes and
 * accessible names that the games put on their elements.
 */
import type { FrameLocator, Locator } from "playwright-core";
import { expect, test } from "vitest";
import { Player } from "../src/games/kit/key-play.fixture";
import { LOCALE_STORAGE_KEY } from "../src/shell/window/initial-locale";
import { RETURNING_USER } from "./desktop";
import { openDesktop } from "./desktop.fixture";
import { leaveGame, openGame, openLobby } from "./game-probes";

/** As when another window has changed the language. */
async function chooseLocale(board: FrameLocator, locale: string): Promise<void> {
  // Browsers send this event only to the other windows of an origin, never to the one that wrote
  // the value, so it is made by hand here. Nothing is stored.
  const chosen = { key: LOCALE_STORAGE_KEY, newValue: locale };
  await board.locator("html").evaluate((_, change) => dispatchEvent(new StorageEvent("storage", change)), chosen);
}

test("a game changes its language in the middle of a paused throw, and then goes on", async () => {
  const desktop = await openDesktop({ files: RETURNING_USER });
  const board = await openGame(desktop, "rps");
  const game = board.getByTestId("rps-game");
  await board.getByTestId("rps-rock").waitFor();
  // Both at once, or the throw could be finished first.
  await new Player(desktop.page, board).press("Digit1", "KeyP");

  for (const [locale, rock, choices] of [
    ["ja", "グー", "出す手を選ぶ"],
    ["zh-TW", "石頭", "選擇猜拳手勢"],
    ["zh-CN", "石头", "选择猜拳手势"],
    ["fr", "Pierre", "Choisissez un signe"],
  ]) {
    await chooseLocale(board, locale!);
    // The label of the choices and the word for rock must both have changed. The last round leaves
    // the game in French, which the steps below rely on.
    await expect.poll(() => board.locator(`[aria-label="${choices}"] strong`).first().textContent()).toBe(rock);
  }
  // Four changes of language have neither finished the throw nor started it anew.
  expect(await game.getAttribute("data-game-phase")).toBe("windup");

  await game.press("p");
  await game.and(board.locator('[data-game-phase="resolved"]')).waitFor();
  await game.press("3");
  await game.getByText("Coup 2").waitFor();
  // Finds any Chinese character, or Japanese kanji, left over from the languages before.
  expect(await game.ariaSnapshot()).not.toMatch(/\p{Script=Han}/u);
});

test("gomoku is played by keyboard alone, also after a pause and a restart", async () => {
  const desktop = await openDesktop({ files: RETURNING_USER });
  const board = await openGame(desktop, "gomoku");
  // Looks up the focused element again for each key, since a key may move the focus. If a step
  // loses the focus, the next key finds nothing and the test fails.
  const press = async (...keys: string[]) => {
    for (const key of keys) await board.locator(":focus").press(key);
  };
  const cell = (name: string) => board.getByRole("button", { name });
  const usersTurn = () => board.locator('[data-game-phase="player-turn"]').waitFor();

  await cell("Row 8, column 8, empty").and(board.locator(":focus")).waitFor();
  await press("ArrowUp", "Enter");
  await cell("Row 7, column 8, your orange piece").waitFor();
  await usersTurn();
  await press("p");
  // The dialog must have put the focus on a button of its own, and Enter there resumes.
  await board.getByRole("dialog", { name: "Paused" }).locator(":focus").press("Enter");
  // Seven steps lead from column 8 to column 1, and the other two must stop at the edge instead of
  // wrapping round. The start in row 7 also shows that the pause kept the player's place.
  await press(...Array(9).fill("ArrowLeft"), "Space");
  await cell("Row 7, column 1, your orange piece").waitFor();

  // After the restart one step down leads to row 8, column 1, so the place on the board outlives
  // it, while the count below shows that the stones don't.
  await press("r", "Tab", "Enter", "ArrowDown", "Enter");
  await cell("Row 8, column 1, your orange piece").waitFor();
  expect(await board.locator('[data-stone="player"]').count()).toBe(1);

  await chooseLocale(board, "ja");
  await cell("8行、1列、あなたのオレンジの駒").waitFor();
});

test("the second click of a double click that begins or resumes a game does nothing in it, and the next click does", async () => {
  const desktop = await openDesktop({ files: RETURNING_USER });
  const { mouse } = desktop.page;
  const board = await openGame(desktop, "gomoku");
  const stones = board.locator("[data-stone=player]");
  /** The second click comes when the board is there. */
  async function doubleClick(button: Locator, game = "gomoku"): Promise<void> {
    // Measured before the first click, because the button is gone once the game begins.
    const { x, y, width, height } = (await button.boundingBox())!;
    await mouse.click(x + width / 2, y + height / 2);
    await board.locator(`[data-game-frame=${game}][data-frame-phase=playing]`).waitFor();
    // Marks this press as the second of a double click, at the same spot. A plain press would
    // count as a new click, which the game has to obey.
    await mouse.down({ clickCount: 2 });
    await mouse.up({ clickCount: 2 });
  }

  await board.locator(":focus").press("p");
  await doubleClick(board.getByRole("button", { name: "Resume" }).last());
  expect(await stones.count()).toBe(0);
  await leaveGame(desktop);
  await openLobby(desktop, "gomoku");
  await doubleClick(board.getByTestId("game-mode-lobby-play-ai"));
  await board.getByRole("button", { name: "Row 2, column 2, empty" }).click();
  await stones.first().waitFor();
  // Had the second click counted, its stone would make this two.
  expect(await stones.count()).toBe(1);

  await leaveGame(desktop);
  await openLobby(desktop, "combat");
  await board.getByTestId("game-mode-lobby-play-ai").press("Enter");
  await doubleClick(board.getByTestId("game-guide-start"), "combat");
  // That nothing happens can't be waited for, so the cue gets some time in which it could wrongly
  // vanish.
  await desktop.page.waitForTimeout(300);
  expect(await board.getByTestId("combat-ready-cue").isVisible()).toBe(true);
  // A single click at the unchanged spot, which now does dismiss the cue.
  await mouse.down();
  await mouse.up();
  await board.getByTestId("combat-ready-cue").waitFor({ state: "detached" });
});
