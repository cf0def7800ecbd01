// How a script plays each game. The test of all games, their bench and their contact sheet read this table.
import type { FrameLocator, Page } from "playwright-core";
import type { DesktopGameId } from "../src/companions/games/desktop-games";
import { playAnySwap } from "./match3-probes";

export class Player {
  constructor(
    readonly page: Page,
    readonly board: FrameLocator,
  ) {}

  /** Holds keys down together. */
  async hold(durationMs: number, ...keys: string[]): Promise<void> {
    for (const key of keys) await this.page.keyboard.down(key);
    await this.page.waitForTimeout(durationMs);
    for (const key of keys) await this.page.keyboard.up(key);
  }

  /** Presses keys one after the other. */
  async tap(...keys: string[]): Promise<void> {
    for (const key of keys) await this.hold(90, key);
  }
}

export interface GamePlay {
  /** Gets past whatever the game asks before it begins, in any locale. */
  begin?(player: Player): Promise<void>;
  /** A second or less of play, by keyboard. It is repeated. */
  move(player: Player, turn: number): Promise<void>;
  /** A selector that matches once the game has answered the player. Without one, a sound must have been played. */
  answered?: string;
  /** The moves after which the game is worth a photograph; 6 if left out. */
  movesToMidPlay?: number;
}

/** Takes the selected piece and walks it home. */
export async function placeJigsawPiece(player: Player): Promise<void> {
  const { board, page } = player;
  const id = await board.locator("[data-piece][aria-pressed=true]").getAttribute("data-piece");
  await page.keyboard.press("KeyF");
  await board.locator(`[data-piece="${id}"]`).waitFor({ state: "detached" });
  await board.locator(`[data-cell="${id}"]`).hover();
  await page.keyboard.press("KeyF");
  await board.locator(`[data-cell="${id}"][data-placed-by]`).waitFor();
}

export const GAME_PLAYS: Record<DesktopGameId, GamePlay> = {
  rps: { move: (player, turn) => player.tap(`Digit${(turn % 3) + 1}`), movesToMidPlay: 9 },
  gomoku: {
    move: (player, turn) =>
      player.tap("Enter", turn % 3 ? "ArrowRight" : "ArrowDown", turn % 2 ? "ArrowUp" : "ArrowLeft"),
    movesToMidPlay: 24,
  },
  dice: { move: (player) => player.hold(300, "Space") },
  claw: {
    async move(player, turn) {
      await player.hold(300, turn < 2 ? "ArrowLeft" : "KeyA");
      if (turn > 0) await player.tap("Space");
    },
  },
  match3: { move: playAnySwap, answered: 'canvas[data-match3-last-move-valid="true"]', movesToMidPlay: 12 },
  tetris: {
    move: (player) => player.tap("KeyD", "KeyG", "ArrowLeft", "KeyF", "KeyH"),
    answered: '[data-pieces-placed]:not([data-pieces-placed="0"])',
    movesToMidPlay: 12,
  },
  whack: {
    async begin({ board }) {
      await board.getByTestId("whack-start").press("Enter");
      await board.locator('[data-testid="whack-game"][data-phase="playing"]').waitFor();
    },
    move: (player, turn) => player.tap(`Key${"WADSDWAS"[turn % 8]}`, "KeyG", "KeyF"),
    answered: '[data-mole-surfaced="true"]',
  },
  combat: {
    async move(player) {
      await player.hold(350, "ArrowRight");
      await player.hold(450, "KeyJ");
    },
    answered: '[data-testid="combat-game"]:not([data-impact-outcome=""])',
  },
  jigsaw: { begin: ({ board }) => board.getByTestId("jigsaw-start").press("Enter"), move: placeJigsawPiece },
  bomber: {
    move: (player, turn) =>
      player.tap(...(turn % 2 ? ["ArrowDown", "ArrowLeft", "ArrowRight", "KeyD"] : ["KeyA", "KeyW", "KeyF"])),
    movesToMidPlay: 12,
  },
  "bark-duel": {
    async begin({ board }) {
      await board.getByTestId("duel-start").press("Enter");
      await board.locator('[data-testid="bark-duel-game"][data-phase="playing"]').waitFor();
    },
    move: (player, turn) =>
      player.tap(["KeyA", "ArrowRight", "KeyD", "ArrowLeft"][turn % 4]!, "KeyE", "Space", "Space"),
    answered: '[data-testid="duel-card-p2"]:not([data-hp="100"])',
  },
  fishing: {
    async begin({ board }) {
      await board.getByTestId("fishing-choose-rod").click();
      await board.getByTestId("fishing-start").click();
      await board.locator('[data-testid="fishing-game"][data-phase="playing"]').waitFor();
    },
    move: (player, turn) => player.hold(600, turn % 3 ? "ArrowLeft" : "KeyS", "KeyF", "KeyH"),
  },
  volleyball: { move: (player, turn) => player.hold(330, "ArrowUp", turn % 2 ? "ArrowLeft" : "ArrowRight") },
  catch: { move: (player, turn) => player.hold(500, turn % 4 < 2 ? "ArrowLeft" : "ArrowRight"), movesToMidPlay: 7 },
  bounce: { move: (player, turn) => player.hold(120, turn % 2 ? "ArrowLeft" : "ArrowRight"), movesToMidPlay: 10 },
};
