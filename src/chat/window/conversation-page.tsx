import { useMemo } from "react";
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

/**
 * The screen that a "#/conversation" route asks for. The user who asks again for the chat that is open finds it as it
 * was, with what is typed in it.
 */
export function ConversationPage() {
  const hash = useHash();
  const route = useMemo(() => parseChatRoute(hash), [hash]);
  const Surface = SURFACES[route.surface];
  return <Surface key={route.surface === "notebook" ? route.petId : route.surface} route={route} />;
}
