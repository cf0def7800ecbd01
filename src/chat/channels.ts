import { send, type } from "../shell/channel-table";

export const chatChannels = {
  closeConversationWindow: send("close-companion-conversation", { from: ["conversation"] }),
  /** Opens the full page at a friend, or without one at the user's Echomate. */
  openFriendsWindow: send("open-friends-window", { from: ["conversation"], takes: type<[friendId: string | null]>() }),
};
