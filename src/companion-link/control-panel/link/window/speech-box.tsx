/*
 * Lets the user write, send and take back words for the other desktop. The draft is kept in the
 * LinkSession: typing writes it there, and sendSpeech reads it from there and empties it once it
 * was accepted. The button and the key chord both go through that method.
 */
import { type KeyboardEvent, useId } from "react";
import { formatMessage } from "../../../../shell/texts";
import { useLocalizedMessages } from "../../../../shell/window/desktop-i18n";
import { useStore } from "../../../../shell/window/use-store";
import { Button } from "../../../../ui/button";
import { SPEECH_TEXT_MAX_LENGTH } from "../../../companion-commands";
import type { CompanionRole } from "../../../link-status";
import { ButtonRow, FinePrint } from "../../window/panel-section";
import { COMPANION_LINK_MESSAGES } from "../link-texts";
import { ROLE_LETTERS } from "../link-view";
import styles from "./link-section.module.css";
import type { LinkSession } from "./link-session";

/** A few words for the bubble of the other desktop's companion. */
export function SpeechBox({ link, role }: { link: LinkSession; role: CompanionRole }) {
  const words = useLocalizedMessages(COMPANION_LINK_MESSAGES);
  const { speech, sending } = useStore(link);
  const id = useId();
  // Puts the letter of the other end into a text: a controller addresses the receiver, and the
  // other way round.
  const addressed = (text: string) =>
    formatMessage(text, { recipient: role === "controller" ? ROLE_LETTERS.receiver : ROLE_LETTERS.controller });
  const isSending = sending.includes("speech");
  // Sending and hiding are tracked apart, so one doesn't block the other. The button for hiding is
  // only marked with aria-disabled; a second click reaches the session, which ignores it while the
  // first is under way.
  const isHiding = sending.includes("clear-speech");

  function sendOnChord(event: KeyboardEvent): void {
    // Enter alone still breaks the line. An Enter that ends a composition in an input method must
    // not send half-written words.
    if (event.key !== "Enter" || !(event.ctrlKey || event.metaKey) || event.nativeEvent.isComposing) return;
    event.preventDefault();
    // The chord goes past the disabled button, so it relies on sendSpeech to ignore blank text and
    // a send that is still running.
    void link.sendSpeech();
  }

  return (
    <div className={styles.part}>
      <div className={styles.partHeading}>
        <h3>
          <label htmlFor={id}>{addressed(words.sayTo)}</label>
        </h3>
        <FinePrint>{formatMessage(words.counterHelp, { count: speech.length })}</FinePrint>
      </div>
      <textarea
        id={id}
        rows={2}
        maxLength={SPEECH_TEXT_MAX_LENGTH}
        placeholder={addressed(words.speechPlaceholder)}
        className={styles.speech}
        value={speech}
        onChange={({ target }) => link.type({ speech: target.value })}
        onKeyDown={sendOnChord}
      />
      <ButtonRow>
        <Button size="small" disabled={isSending || speech.trim() === ""} onClick={() => void link.sendSpeech()}>
          {isSending ? words.sending : addressed(words.sendTo)}
        </Button>
        <Button size="small" aria-disabled={isHiding} onClick={() => void link.clearSpeech()}>
          {isHiding ? words.hiding : addressed(words.hideRemoteText)}
        </Button>
      </ButtonRow>
      <FinePrint>{role === "controller" ? words.controllerConversationNote : words.receiverConversationNote}</FinePrint>
    </div>
  );
}
