import type { FrameLocator } from "playwright-core";
import { type KeyPlay, Player } from "../src/games/kit/key-play.fixture";
import { countTurns } from "../tools/count-turns";
import type { Desktop } from "./desktop";
import { openGame } from "./game-probes";

/** Opens a game from the pet's menu and gets it going. */
export async function beginGame(desktop: Desktop, play: KeyPlay): Promise<Player> {
  const player = new Player(desktop.page, await openGame(desktop, play.game));
  await player.board.locator("[data-game-frame]").waitFor();
  await player.board.locator("[data-scene-loading]").waitFor({ state: "detached" });
  await play.begin?.(player);
  return player;
}

export async function playToTheMiddle(player: Player, { move, movesToMidPlay = 6 }: KeyPlay): Promise<void> {
  for (let turn = 0; turn < movesToMidPlay; turn++) await move(player, turn);
}

/** Rolls the dice until the match is decided, and returns the outcome. */
export async function playDice(board: FrameLocator): Promise<string | null> {
  const frame = board.locator("[data-game-frame]");
  const rollButton = board.locator('[data-testid="dice-roll"]:enabled');
  for (const turn = countTurns(2000, "the end of the match"); ; turn()) {
    const phase = await frame.getAttribute("data-frame-phase");
    if (phase === "ended") return frame.getAttribute("data-frame-outcome");
    if (phase === "paused") await board.locator("body").press("p");
    // Only then: on a slow machine a late key would begin another match.
    else if (await rollButton.isVisible()) await board.locator("body").press("Space");
    await frame.page().waitForTimeout(200);
  }
}
