import type { DesktopGameId, GameLaunch } from "../companions/games/desktop-games";
import { invoke, send, type } from "../shell/channel-table";

export const chatChannels = {
  closeConversationWindow: send("close-companion-conversation", { from: ["conversation"] }),
  /** Puts a new companion on the desktop and opens its notebook, in place of this window. */
  makeNotebookCompanion: invoke("make-notebook-companion", { from: ["conversation"] }),
  /** Opens the full page at a friend, or without one at the user's Echomate. */
  openFriendsWindow: send("open-friends-window", { from: ["conversation"], takes: type<[friendId: string | null]>() }),
  /** Opens the game at the friend's match in a session of the hub's. */
  openFriendGame: invoke("open-friend-game", {
    from: ["friends"],
    takes: type<[gameId: DesktopGameId, hubSessionId: string]>(),
    answers: type<GameLaunch>(),
  }),
};
