import type { FrameLocator, Page } from "playwright-core";
import type { DesktopGameId } from "../../companions/games/desktop-games";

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

  /** Presses and releases keys in one turn of the page, so that a slow machine holds none for longer. */
  async press(...codes: string[]): Promise<void> {
    await this.board.locator("body").evaluate((body, keys) => {
      for (const code of keys)
        for (const type of ["keydown", "keyup"]) body.dispatchEvent(new KeyboardEvent(type, { code, bubbles: true }));
    }, codes);
  }
}

/**
 * How a script plays a game in the application. The test of all games, their bench and their contact sheet find one of
 * each game in a file named `*-match.fixture.ts`.
 */
export interface KeyPlay {
  game: DesktopGameId;
  /** Gets past whatever the game asks before it begins, in any locale. */
  begin?(player: Player): Promise<void>;
  /** A second or less of play, by keyboard. It is repeated. */
  move(player: Player, turn: number): Promise<void>;
  /** A selector that matches once the game has reacted to the player. Without one, a sound must have been played. */
  answered?: string;
  /** The moves after which the game is worth a photograph; 6 if left out. */
  movesToMidPlay?: number;
}
