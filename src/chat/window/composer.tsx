import { type KeyboardEvent, useEffect, useRef, useState } from "react";
import { useLocalizedMessages } from "../../shell/window/desktop-i18n";
import { isComposingText } from "../../shell/window/text-composition";
import { Button } from "../../ui/button";
import { Notices } from "../../ui/notice";
import { chatTexts } from "../chat-texts";
import { messageOf } from "../draft";
import styles from "./composer.module.css";
import { Sign } from "./sign";

interface ComposerProps {
  draft: string;
  placeholder: string;
  /** Without it, the placeholder is read out. */
  label?: string;
  /** The line under the field. */
  hint: string;
  /** Without it, the field has one line and grows with its text. */
  rows?: number;
  maxLength: number;
  disabled?: boolean;
  isSending?: boolean;
  sendingLabel?: string;
  error?: string | null;
  onWrite?(draft: string): void;
  onSend?(): void;
}

export function Composer({ draft, placeholder, label, disabled, isSending, onWrite, onSend, ...look }: ComposerProps) {
  const words = useLocalizedMessages(chatTexts);
  const field = useRef<HTMLTextAreaElement>(null);

  // The keyboard is not taken from a control that the user is working with arrow keys or typing in.
  useEffect(() => {
    if (disabled || document.activeElement?.matches(":is(input, select):focus-visible")) return;
    const { current: text } = field;
    text?.focus();
    // A text that was left unsent goes on at its end.
    text?.setSelectionRange(text.value.length, text.value.length);
  }, [disabled]);

  // To set the field's text would end a composition halfway, so a message that comes back unsent waits until it is over.
  const [composed, setComposed] = useState<string | null>(null);
  const write = (text: string) => {
    const isComposing = composed !== null;
    const back = isComposing && draft.endsWith(composed) ? draft.slice(0, draft.length - composed.length) : "";
    if (isComposing) setComposed(text);
    onWrite?.(back + text);
  };

  const sendOnEnter = (event: KeyboardEvent) => {
    if (event.key !== "Enter" || event.shiftKey || isComposingText(event.nativeEvent)) return;
    // Whoever writes on before the message has gone out gets another line, or the two would run together.
    if (isSending && draft.trim()) return;
    event.preventDefault();
    onSend?.();
  };
  const sendByButton = () => {
    field.current?.focus();
    onSend?.();
  };

  return (
    <div className={styles.composer}>
      <textarea
        ref={field}
        value={composed ?? draft}
        aria-label={label ?? placeholder}
        placeholder={placeholder}
        rows={look.rows}
        maxLength={look.maxLength}
        disabled={disabled}
        onChange={({ target }) => write(target.value)}
        onCompositionStart={() => setComposed(draft)}
        onCompositionEnd={() => setComposed(null)}
        onKeyDown={sendOnEnter}
      />
      <p className={styles.hint}>{look.hint}</p>
      <Button
        tone="primary"
        size="small"
        disabled={disabled || isSending || !messageOf(draft, look.maxLength)}
        onClick={sendByButton}
      >
        {isSending ? (look.sendingLabel ?? words.sending) : words.send}
        <Sign name="send" />
      </Button>
      <Notices error={look.error} className={styles.error} />
    </div>
  );
}
