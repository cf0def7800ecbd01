import { screen } from "electron";
import type { Rect, Size } from "../../../shell/geometry";
import { petWindowSize } from "../../../shell/window-geometry";
import { gameChannels, presenceChannels } from "../../channels";
import type { Companions } from "../../main/companions";
import { standingAt } from "../../presence/placement";
import { DESKTOP_GAMES, type DesktopGameId, PLAYABLE_GAME_IDS } from "../desktop-games";
import { type GameResultAward, isGameSettlementRecord } from "../settlement";

/** How far a settlement's time may lie from now. */
const SETTLEMENT_MAX_AGE_MS = 5 * 60_000;
const SETTLEMENT_MAX_LEAD_MS = 30_000;

interface RunningGame {
  gameId: DesktopGameId;
  sessionId: string;
  /** The companion that gets the trophy. */
  petId: string;
  /** Where the pet stood. */
  returnBounds: Rect;
}

function refusal(reason: GameResultAward["reason"]): GameResultAward {
  return { awarded: false, itemId: null, quantity: 0, reason };
}

const boundsAt = (place: Rect, size: Size) => standingAt(place, size, screen.getDisplayMatching(place).workArea);

/** Turns the pet window into a game's board and back, and a won game into a trophy. The page runs the game itself. */
export class GameWindow {
  readonly #companions: Companions;
  #requestedDesktopGame: DesktopGameId | null = null;
  #running: RunningGame | null = null;

  constructor(companions: Companions) {
    this.#companions = companions;
  }

  get activeDesktopGame(): DesktopGameId | null {
    return this.#running?.gameId ?? null;
  }

  /** Asks the pet page to prepare a game. While one runs, it brings that one forward and answers whether it is this. */
  launchDesktopGame(gameId: DesktopGameId): boolean {
    const { petWindow, windows } = this.#companions.shell;
    if (!PLAYABLE_GAME_IDS.includes(gameId) || !petWindow.window) return false;
    if (this.#running) {
      petWindow.focusGameWindow();
      return this.#running.gameId === gameId;
    }
    this.#requestedDesktopGame = gameId;
    windows.push(gameChannels.onStartDesktopGame, gameId);
    return true;
  }

  /** Only the game that was launched can be entered. Entering the running session again changes nothing. */
  enterDesktopGameWindow(gameId: DesktopGameId, sessionId: string): boolean {
    const { shell, size, profiles } = this.#companions;
    const { window } = shell.petWindow;
    if (this.#running) return this.#running.gameId === gameId && this.#running.sessionId === sessionId;
    if (!window || this.#requestedDesktopGame !== gameId) return false;

    size.dropPendingRestore();
    const returnBounds = window.getBounds();
    this.#become({ gameId, sessionId, petId: profiles.activePetId, returnBounds });
    window.setBounds(boundsAt(returnBounds, DESKTOP_GAMES[gameId].windowSize));
    shell.petWindow.reveal();
    return true;
  }

  /** Answers whether there is a pet window to come back to, also when no game was running. */
  exitDesktopGameWindow(): boolean {
    const { shell, signIn } = this.#companions;
    const { window, scale } = shell.petWindow;
    const ended = this.#running;
    this.#become(null);
    if (!window) return false;

    if (ended) {
      window.setBounds(boundsAt(ended.returnBounds, petWindowSize(scale)));
      // The scale may have changed during the game, and the page was not told then.
      shell.windows.pushTo("pet", presenceChannels.onPetScaleChanged, scale);
    }
    shell.petWindow.setMousePassThrough(true);
    if (signIn.isLoggedInOrLocal) shell.petWindow.reveal();
    return true;
  }

  /** Call when the page is gone, and any game with it. */
  abandon(): void {
    if (this.#running || this.#requestedDesktopGame) this.exitDesktopGameWindow();
  }

  /** Awards the trophy for a fresh win of the running session, once. It does not end the game. */
  async recordSettlement(record: unknown): Promise<GameResultAward> {
    if (!isGameSettlementRecord(record)) return refusal("invalid");
    const { resultId, gameType, sessionId, completedAt } = record;
    const game = this.#running;
    const ageMs = Date.now() - completedAt;
    const isFresh = ageMs <= SETTLEMENT_MAX_AGE_MS && ageMs >= -SETTLEMENT_MAX_LEAD_MS;
    if (game?.gameId !== gameType || game.sessionId !== sessionId || !isFresh) return refusal("inactive");
    if (record.outcomeForLocalPlayer !== "win") return refusal("not-win");

    const { relationships } = this.#companions;
    const awardId = `game-result:${resultId}`;
    const { awarded, stack } = await relationships.awardTrophy(awardId, gameType, game.petId, completedAt);
    return { awarded, itemId: stack.itemId, quantity: stack.quantity, ...(!awarded && { reason: "already-awarded" }) };
  }

  #become(running: RunningGame | null): void {
    this.#requestedDesktopGame = null;
    this.#running = running;
    this.#companions.shell.petWindow.isGameBoard = running !== null;
  }
}
