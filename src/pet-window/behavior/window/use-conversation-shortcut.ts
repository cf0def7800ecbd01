/*
 * Listens for the user's two-key chord and opens the conversation when it is complete. The
 * shortcut starts as the default and is replaced when the bridge delivers or pushes another one.
 * Each key press either advances the ConversationChord or, if it isn't a plain press, makes it
 * start over.
 */
import { useEffect } from "react";
import { relationshipChannels } from "../../../companions/channels";
import { DEFAULT_CONVERSATION_SHORTCUT } from "../../../companions/relationship/conversation-shortcut";
import { bridgeFor } from "../../../shell/window/bridge-access";
import { isComposingText } from "../../../shell/window/text-composition";
import { usePushedValue } from "../../../shell/window/use-pushed-value";
import { ConversationChord } from "../conversation-chord";
import { isShortcutTextTarget } from "./key-targets";

function isPlainPress(event: KeyboardEvent): boolean {
  const hasModifier = event.ctrlKey || event.altKey || event.metaKey || event.shiftKey;
  const isTyping = isComposingText(event) || isShortcutTextTarget(event);
  return !event.repeat && !hasModifier && !isTyping;
}

/** Calls `openConversation` when the user's two-key chord is pressed in this window, outside of any text field. */
export function useConversationShortcut(openConversation: () => void): void {
  const { getRelationshipShortcut, onRelationshipShortcutChanged } = bridgeFor(relationshipChannels);
  const shortcut = usePushedValue(
    getRelationshipShortcut,
    onRelationshipShortcutChanged,
    DEFAULT_CONVERSATION_SHORTCUT,
  );

  useEffect(() => {
    const chord = new ConversationChord(shortcut);
    const onKeyDown = (event: KeyboardEvent) => {
      // A modifier, an auto-repeat or typing between the two keys breaks the chord, so holding the
      // first key down does too.
      if (!isPlainPress(event)) return chord.forget();
      if (!chord.press(event.code, event.timeStamp)) return;
      event.preventDefault();
      event.stopPropagation();
      openConversation();
    };
    const listening = new AbortController();
    // Capturing on the window comes before the listeners of the elements inside, so
    // stopPropagation can keep the completing key from them.
    addEventListener("keydown", onKeyDown, { capture: true, signal: listening.signal });
    addEventListener("blur", () => chord.forget(), { signal: listening.signal });
    return () => listening.abort();
  }, [shortcut, openConversation]);
}
