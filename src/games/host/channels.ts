import { characterFileChannels } from "../../companions/channels";
import type { DesktopGameId } from "../../companions/games/desktop-games";
import { invoke, push, send, type } from "../../shell/channel-table";
import type { GameResultAward, GameSettlementRecord } from "./settlement";

export const gameChannels = {
  /** With a session of the hub's, the friend's match in it is entered at once. */
  onStartDesktopGame: push("start-desktop-game", {
    to: ["pet"],
    carries: type<[gameId: DesktopGameId, hubSessionId?: string]>(),
  }),
  enterDesktopGame: invoke("enter-desktop-game", {
    from: ["pet"],
    takes: type<[gameId: DesktopGameId, sessionId: string]>(),
    answers: type<boolean>(),
  }),
  exitDesktopGame: invoke("exit-desktop-game", { from: ["pet"], answers: type<boolean>() }),
  /** Raises the game's window over the one that lies on it, without taking the keyboard. */
  raiseGameBoard: send("raise-game-board", { from: ["pet"] }),
  recordDesktopGameSettlement: invoke("record-desktop-game-settlement", {
    from: ["pet"],
    takes: type<[record: GameSettlementRecord]>(),
    answers: type<GameResultAward>(),
  }),
};

/** The companion's picture, under the name by which games ask for it. */
export const gameImageChannels = { getGameImage: characterFileChannels.getCachedImage };
