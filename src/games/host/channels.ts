import { characterFileChannels } from "../../companions/channels";
import type { DesktopGameId } from "../../companions/games/desktop-games";
import { invoke, push, send, type } from "../../shell/channel-table";
import type { GameResultAward, GameSettlementRecord } from "./settlement";

export const gameChannels = {
  /** With a session of the hub's, the friend's match in it is entered at once. */
  onStartDesktopGame: push("start-desktop-game", {
    to: ["pet"],
    carries: type<[gameId: DesktopGameId, request: number, hubSessionId?: string]>(),
  }),
  /** The board is to go to its lobby, and from there into the friend's match in this session of the hub's. */
  onJoinFriend: push("join-friend", { to: ["pet"], carries: type<[hubSessionId: string]>() }),
  /** Returns false for a request that is not the latest. */
  enterDesktopGame: invoke("enter-desktop-game", {
    from: ["pet"],
    takes: type<[gameId: DesktopGameId, sessionId: string, request: number]>(),
    answers: type<boolean>(),
  }),
  /** Tells what was chosen in the lobby: the friend's match in a session of the hub's, or null for a game alone. */
  reportMatchOnBoard: send("match-on-board", { from: ["pet"], takes: type<[hubSessionId: string | null]>() }),
  /** The match on the board is over, and a friend's can be entered in its place, as from the lobby. */
  offerRematch: send("rematch-offered", { from: ["pet"] }),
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
