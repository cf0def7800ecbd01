/*
 * Loses a volleyball match by serving once and then leaving the keys alone, then checks that Enter
 * on the result dialog begins a new one.
 */
import { expect, test } from "vitest";
import { Player } from "../src/games/kit/key-play.fixture";
import { RETURNING_USER } from "./desktop";
import { openDesktop } from "./desktop.fixture";
import { openGame, setFrameTime } from "./game-probes";

test("an arcade game is lost, shows its result, and starts afresh from the keyboard", async () => {
  const desktop = await openDesktop({ files: RETURNING_USER });
  const board = await openGame(desktop, "volleyball");
  // The first ball waits for a key.
  await new Player(desktop.page, board).tap("ArrowUp");
  await setFrameTime(desktop);
  const result = board.getByRole("dialog", { name: "AI wins!" });
  await result.waitFor();
  expect(await result.innerText()).toContain("You 0 : 5 AI");

  // Enter goes to whatever has the focus, so the press waits until a button of the dialog has it.
  await result.locator("button:focus").waitFor();
  await desktop.page.keyboard.press("Enter");
  await result.waitFor({ state: "detached" });
  // The AI may already have scored again when the header is read.
  expect(await board.locator("[data-game-frame] header").innerText()).toMatch(/You\s+0\s+AI\s+[01]/);
});
