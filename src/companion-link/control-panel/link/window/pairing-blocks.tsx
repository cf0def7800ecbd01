/*
 * Holds the parts of the link panel that deal with pairing: beginning one, showing the code for
 * it, and handling a desktop that is already paired. They read the state of the LinkSession and
 * call its methods without awaiting them, since progress and errors come back through that state.
 * ConfirmedButton knows nothing of the session and can be used for any action that needs a
 * question first.
 */
import { useState } from "react";
import { formatMessage } from "../../../../shell/texts";
import { useLocalizedMessages } from "../../../../shell/window/desktop-i18n";
import { useStore } from "../../../../shell/window/use-store";
import { Button } from "../../../../ui/button";
import { Question } from "../../../../ui/question";
import { TextField } from "../../../../ui/text-field";
import { ButtonRow, FinePrint } from "../../window/panel-section";
import { COMPANION_LINK_MESSAGES } from "../link-texts";
import styles from "./link-section.module.css";
import type { LinkSession } from "./link-session";

interface BlockProps {
  link: LinkSession;
  isRemote: boolean;
}

/**
 * Offers both ways to begin: hosting, or joining with a typed code. The field and its button are a
 * form, so that Enter joins as well.
 */
export function SetupBlock({ link, isRemote }: BlockProps) {
  const words = useLocalizedMessages(COMPANION_LINK_MESSAGES);
  // The code lives in the session and not in this component, so it is still there when the block
  // has been away. The session empties it once a change of the pairing has worked. starting only
  // alters the labels: host() and join() may be asked for anew while one is under way.
  const { joinCode, starting } = useStore(link);
  const [host, join] = isRemote
    ? [words.generatePairingCode, words.pairAndConnect]
    : [words.createReceiver, words.connectReceiver];
  return (
    <>
      <Button onClick={() => void link.host()}>{starting === "host" ? words.processing : host}</Button>
      <form
        onSubmit={(event) => {
          // Without this the browser would submit the form itself and load the page anew.
          event.preventDefault();
          // join() takes the code from the state as it was typed. Trimming is done only to see
          // whether the field is blank.
          void link.join();
        }}
      >
        <TextField
          label={isRemote ? words.enterRemoteCode : words.enterLocalCode}
          placeholder={isRemote ? "ABCDE-FGHIJ" : "hobnest-local-v1:…"}
          spellCheck={false}
          value={joinCode}
          onChange={(text) => link.type({ joinCode: text })}
        >
          <Button type="submit" disabled={joinCode.trim() === ""}>
            {starting === "join" ? words.processing : join}
          </Button>
        </TextField>
      </form>
    </>
  );
}

/**
 * A read-only input, so that focusing it selects the whole code for copying. It stays empty while
 * the status has no code.
 */
export function CodeBlock({ link, isRemote, noteId }: BlockProps & { noteId: string }) {
  const words = useLocalizedMessages(COMPANION_LINK_MESSAGES);
  const { status } = useStore(link);
  return (
    <label className={styles.code} data-short={isRemote}>
      {isRemote ? words.receiverRemoteHelp : words.receiverLocalHelp}
      <input
        readOnly
        value={status.sessionCode ?? ""}
        aria-describedby={noteId}
        onFocus={({ target }) => target.select()}
      />
    </label>
  );
}

interface ConfirmedButtonProps {
  label: string;
  question: string;
  disabled: boolean;
  /**
   * It has to deal with its own failure: confirm drops the promise, so a rejection would go
   * unhandled.
   */
  onConfirm(): Promise<void>;
}

/** A button for what can't be undone: it asks first. */
export function ConfirmedButton({ label, question, disabled, onConfirm }: ConfirmedButtonProps) {
  const { cancel } = useLocalizedMessages(COMPANION_LINK_MESSAGES);
  const [isAsking, setAsking] = useState(false);
  const confirm = () => {
    // The question closes before the action begins, so it can't be answered again while that runs.
    setAsking(false);
    void onConfirm();
  };
  return (
    <>
      <Button disabled={disabled} onClick={() => setAsking(true)}>
        {label}
      </Button>
      {isAsking && (
        <Question title={label} no={cancel} yes={label} onNo={() => setAsking(false)} onYes={confirm}>
          {question}
        </Question>
      )}
    </>
  );
}

/**
 * Names the other desktop by its device name or, when that is empty or absent, by the first eight
 * characters of its id: "0123456789ab" gives "01234567".
 */
export function PairedBlock({ link }: { link: LinkSession }) {
  const words = useLocalizedMessages(COMPANION_LINK_MESSAGES);
  // One flag covers reconnecting, forgetting and resetting, so while one of them runs both buttons
  // here are disabled.
  const { status, isPairingBusy } = useStore(link);
  return (
    <>
      <div className={styles.device}>
        <FinePrint>{words.pairedDevice}</FinePrint>
        <h3>
          {status.peerDeviceName || formatMessage(words.deviceName, { id: status.peerDeviceId?.slice(0, 8) ?? "" })}
        </h3>
        <FinePrint>{words.pairedNote}</FinePrint>
      </div>
      <ButtonRow>
        <Button disabled={isPairingBusy} onClick={() => void link.reconnect()}>
          {isPairingBusy ? words.processing : words.reconnect}
        </Button>
        <ConfirmedButton
          label={words.removePairing}
          question={words.confirmForget}
          disabled={isPairingBusy}
          onConfirm={() => link.forgetPairing()}
        />
      </ButtonRow>
    </>
  );
}
