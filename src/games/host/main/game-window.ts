import { app, type BrowserWindow, screen, type WebContents } from "electron";
import { presenceChannels, relationshipChannels } from "../../../companions/channels";
import { type DesktopGameId, type GameLaunch, isDesktopGameId } from "../../../companions/games/desktop-games";
import { DESKTOP_GAMES } from "../../../companions/games/game-texts";
import type { Companions } from "../../../companions/main/companions";
import { standingAt } from "../../../companions/presence/placement";
import { isSafeIdentifier } from "../../../hub/values";
import type { Rect, Size } from "../../../shell/geometry";
import { petWindowSize } from "../../../shell/window-geometry";
import { gameChannels } from "../channels";
import { type GameResultAward, gameSessionIdSchema, isGameSettlementRecord } from "../settlement";
import { storePersistently } from "./persistent-store";

/** How far a settlement's time may lie from now. */
const SETTLEMENT_MAX_AGE_MS = 5 * 60_000;
const SETTLEMENT_MAX_LEAD_MS = 30_000;

/** What the pet page was asked for last. It is being played for as long as the pet window is a board. */
interface LaunchedGame {
  gameId: DesktopGameId;
  request: number;
  /** The companion that gets the trophy. */
  petId: string;
  /** Given by the page as it enters the game. */
  sessionId?: string;
  /** The friend's match by the hub's session, or null for a game alone; neither in the lobby. */
  match?: string | null;
  /** Another match can then be entered in its place, as from the lobby. */
  isOver?: boolean;
}

function refusal(reason: GameResultAward["reason"]): GameResultAward {
  return { awarded: false, itemId: null, quantity: 0, reason };
}

const boundsAt = (place: Rect, size: Size) => standingAt(place, size, screen.getDisplayMatching(place).workArea);

/** Turns the pet window into a game's board and back, and a won game into a trophy. The page runs the game itself. */
export class GameWindow {
  readonly #companions: Companions;
  #launched: LaunchedGame | null = null;
  #requests = 0;

  constructor(companions: Companions) {
    this.#companions = companions;
  }

  get activeDesktopGame(): DesktopGameId | null {
    return this.#running?.gameId ?? null;
  }

  get #running(): LaunchedGame | null {
    return this.#companions.shell.petWindow.isGameBoard ? this.#launched : null;
  }

  /** Handles the pet page's requests, and ends a game together with that page. Call before any window is created. */
  start(): void {
    const { shell, petSwitch } = this.#companions;
    shell.channels.answer(gameChannels, {
      enterDesktopGame: (gameId, { values }) => {
        const sessionId = gameSessionIdSchema.safeParse(values[1]).data;
        const isNamed = isDesktopGameId(gameId) && sessionId !== undefined;
        return isNamed && this.enterDesktopGameWindow(gameId, sessionId, values[2]);
      },
      exitDesktopGame: () => this.exitDesktopGameWindow(),
      reportMatchOnBoard: (hubSessionId) =>
        this.#noteMatch({ match: isSafeIdentifier(hubSessionId) ? hubSessionId : null, isOver: false }),
      offerRematch: () => this.#noteMatch({ isOver: true }),
      raiseGameBoard: () => shell.petWindow.window?.setAlwaysOnTop(true),
      recordDesktopGameSettlement: (record) => this.recordSettlement(record),
    });

    const abandon = () => this.#launched && this.exitDesktopGameWindow();
    shell.petWindow.on("recovering", abandon).on("navigated", abandon).on("closed", abandon);
    shell.petWindow.on("boardDisplaced", () => this.#fitBoard());
    petSwitch.on("leaving", abandon);
    petSwitch.refuseWhile(() => shell.petWindow.isGameBoard, "game-running");
    app.on("browser-window-focus", (_event, window) => this.#giveWayTo(window));
  }

  /** The microphone is for the pet window alone, and only while it is the board of the game that is played by voice. */
  mayListen(asker: WebContents): boolean {
    const board = this.#companions.shell.petWindow.window;
    return this.activeDesktopGame === "bark-duel" && asker.id === board?.webContents.id;
  }

  /**
   * Asks the pet page for a game, or for a friend's match in it. The game on the board is brought forward instead, but
   * covers no page that is to say why the match can't be opened now.
   */
  launchDesktopGame(gameId: DesktopGameId, hubSessionId?: string): GameLaunch {
    const { shell, profiles } = this.#companions;
    const { petWindow, windows } = shell;
    if (!petWindow.window) return "taken";
    const running = this.#running;
    if (running) {
      const isFree = running.match === undefined || running.isOver;
      const isOnBoard = running.match === hubSessionId;
      const isThere = running.gameId === gameId && (!hubSessionId || isFree || isOnBoard);
      if (isThere && !isOnBoard && hubSessionId) windows.push(gameChannels.onJoinFriend, hubSessionId);
      if (isThere || !hubSessionId) petWindow.focusGameWindow();
      return isThere ? "open" : "taken";
    }
    const request = ++this.#requests;
    this.#launched = { gameId, request, petId: profiles.activePetId };
    windows.push(gameChannels.onStartDesktopGame, gameId, request, hubSessionId);
    return "asked";
  }

  /** Only the latest request can be entered. Entering the running session again changes nothing. */
  enterDesktopGameWindow(gameId: DesktopGameId, sessionId: string, request: unknown): boolean {
    const { shell, size } = this.#companions;
    const { window } = shell.petWindow;
    const game = this.#launched;
    if (!window || game?.gameId !== gameId || game.request !== request) return false;
    if (shell.petWindow.isGameBoard) return game.sessionId === sessionId;

    size.dropPendingRestore();
    game.sessionId = sessionId;
    shell.petWindow.boundsAfterGame = window.getBounds();
    this.#tellOfBoard();
    this.#fitBoard();
    shell.petWindow.reveal();
    return true;
  }

  /** Returns whether there is a pet window to come back to, also when no game was running. */
  exitDesktopGameWindow(): boolean {
    const { shell, signIn } = this.#companions;
    const { window, scale, boundsAfterGame } = shell.petWindow;
    this.#launched = null;
    shell.petWindow.boundsAfterGame = null;
    if (!window) {
      this.#tellOfBoard();
      return false;
    }

    if (boundsAfterGame) {
      const size = petWindowSize(scale);
      // The companion may have stood partly beyond the screen's edge, and returns to exactly that place.
      const isAsBefore = size.width === boundsAfterGame.width && size.height === boundsAfterGame.height;
      window.setBounds(isAsBefore ? boundsAfterGame : boundsAt(boundsAfterGame, size));
      // The scale may have changed during the game, and the page was not told then.
      shell.windows.pushTo("pet", presenceChannels.onPetScaleChanged, scale);
    }
    shell.petWindow.setMousePassThrough(true);
    // Without a game the window stays behind the others, because the companion may be standing behind a window in use.
    if (boundsAfterGame && signIn.isLoggedInOrLocal) shell.petWindow.reveal();
    // Not before the window is small again: the companion would be seen in a corner of the board.
    this.#tellOfBoard();
    return true;
  }

  /** Awards the trophy for a fresh win of the running session, once. It does not end the game. */
  async recordSettlement(record: unknown): Promise<GameResultAward> {
    if (!isGameSettlementRecord(record)) return refusal("invalid");
    const { resultId, gameType, sessionId, completedAt, matchId } = record;
    const game = this.#running;
    const ageMs = Date.now() - completedAt;
    const isFresh = ageMs <= SETTLEMENT_MAX_AGE_MS && ageMs >= -SETTLEMENT_MAX_LEAD_MS;
    if (game?.gameId !== gameType || game.sessionId !== sessionId || !isFresh) return refusal("inactive");
    if (record.outcomeForLocalPlayer !== "win") return refusal("not-win");

    const { relationships, shell } = this.#companions;
    const awardId = `game-result:${matchId ?? resultId}`;
    const showTrophies = () => shell.windows.push(relationshipChannels.onGameTrophiesChanged);
    const { awarded, stack } = await storePersistently(
      () => relationships.awardTrophy(awardId, gameType, game.petId, completedAt),
      showTrophies,
    );
    if (awarded) showTrophies();
    return { awarded, itemId: stack.itemId, quantity: stack.quantity, ...(!awarded && { reason: "already-awarded" }) };
  }

  /** The user can neither move nor resize the board, so all of it has to lie on one display. */
  #fitBoard(): void {
    const { window, boundsAfterGame } = this.#companions.shell.petWindow;
    if (!this.#running || !boundsAfterGame) return;
    window?.setBounds(boundsAt(boundsAfterGame, DESKTOP_GAMES[this.#running.gameId].board));
  }

  /** The user can't move the board away from the windows that open from it, so it goes behind the focused one. */
  #giveWayTo(focused: BrowserWindow): void {
    const board = this.#companions.shell.petWindow.window;
    if (!this.#running || !board) return;
    board.setAlwaysOnTop(focused === board);
    focused.moveTop();
  }

  #noteMatch(standing: Pick<LaunchedGame, "match" | "isOver">): void {
    if (!this.#running) return;
    Object.assign(this.#running, standing);
    this.#tellOfBoard();
  }

  #tellOfBoard(): void {
    const { petWindow, windows } = this.#companions.shell;
    windows.push(presenceChannels.onBoardChanged, petWindow.isGameBoard);
  }
}
