/*
 * Answers the game channels by passing each call on to the shared `games` object, checking the ids
 * of a request to enter first.
 */
import type { ChannelHandlers } from "../../../shell/main/channel-registry";
import type { gameChannels } from "../../channels";
import type { Companions } from "../../main/companions";
import { isDesktopGameId } from "../desktop-games";
import { gameSessionIdSchema } from "../settlement";

export function gameHandlers({ games }: Companions): ChannelHandlers<typeof gameChannels> {
  return {
    enterDesktopGame(gameId, { values }) {
      // `safeParse` does not throw: a malformed session id becomes undefined, and the call answers
      // false before the window is touched.
      const sessionId = gameSessionIdSchema.safeParse(values[1]).data;
      return isDesktopGameId(gameId) && sessionId !== undefined && games.enterDesktopGameWindow(gameId, sessionId);
    },
    exitDesktopGame: () => games.exitDesktopGameWindow(),
    recordDesktopGameSettlement: (record) => games.recordSettlement(record),
  };
}
