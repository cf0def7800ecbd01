import { menuChannels } from "../../companions/channels";
import { useConversationShortcut } from "../../pet-window/behavior/window/use-conversation-shortcut";
import { useHash } from "../../shell/window/app-router";
import { bridgeFor } from "../../shell/window/bridge-access";

/** The pet, the control panel and the chat's windows. */
const CHORD_ROUTES = /^(#\/?|#\/control-panel|#\/conversation(\?.*)?)?$/;

function Listener() {
  useConversationShortcut(bridgeFor(menuChannels).openConversationWindow);
  return null;
}

/** Opens the chat on the user's key chord. Other windows may not even ask what the chord is. */
export function ConversationChordListener() {
  return CHORD_ROUTES.test(useHash()) && <Listener />;
}
