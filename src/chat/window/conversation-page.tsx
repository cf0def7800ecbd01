import { useHash } from "../../shell/window/app-router";
import { CompanionConversationBubble } from "../bubble/window/conversation-bubble";
import { parseChatRoute } from "../chat-route";
import { CompanionConversationWindow } from "../friends/window/friends-page";
import { LocalPetConversationWindow } from "../notebook/window/notebook-page";

const SURFACES = {
  bubble: CompanionConversationBubble,
  notebook: LocalPetConversationWindow,
  friends: CompanionConversationWindow,
};

/** The screen that a "#/conversation" route asks for, made anew for every route. */
export function ConversationPage() {
  const hash = useHash();
  const route = parseChatRoute(hash);
  const Surface = SURFACES[route.surface];
  return <Surface key={hash} route={route} />;
}
