/*
 * Offers two ways to reach a friend: a search that opens in the hub's contacts, and an invite link
 * to copy. Both cards call the main process through the hub bridge and report failures to the
 * page, which holds a single error and shows it above them. Each card clears that error before it
 * starts, so a new attempt in one also removes the other's old failure.
 */
import { type SubmitEvent, useEffect, useState } from "react";
import { hubChannels } from "../../hub/channels";
import { formatMessage } from "../../shell/texts";
import { bridgeFor } from "../../shell/window/bridge-access";
import { useLocalizedMessages } from "../../shell/window/desktop-i18n";
import { Button } from "../../ui/button";
import { Card } from "../../ui/card";
import { classNames } from "../../ui/class-names";
import { DesktopLocaleSelect } from "../../ui/locale-select";
import { Notices } from "../../ui/notice";
import { Screen, ScreenHeader } from "../../ui/screen";
import { Tabs } from "../../ui/tabs";
import { TextField } from "../../ui/text-field";
import { INVITE_MESSAGES } from "../invite-texts";
import styles from "./companion-friend-invite.module.css";

/** They only guide the user: the hub searches the text in all these ways. */
const FRIEND_SEARCH_METHODS = ["username", "echomateId", "email", "phone"] as const;
/**
 * Limits the text as typed, before `search` trims it.
 */
const QUERY_MAX_LENGTH = 160;
const COPIED_MS = 2400;

/**
 * The key of a text in `INVITE_MESSAGES`, or null to clear the error. With the key kept instead of
 * the words, a shown error follows a change of language.
 */
type ReportError = (error: "openError" | "copyError" | null) => void;

function FindCard({ onError }: { onError: ReportError }) {
  const words = useLocalizedMessages(INVITE_MESSAGES);
  // Changes the label and the placeholder of the field, and keeps the text already typed. `search`
  // doesn't send it.
  const [method, setMethod] = useState<(typeof FRIEND_SEARCH_METHODS)[number]>("username");
  const [text, setText] = useState("");
  const [opening, setOpening] = useState(false);

  async function search(event: SubmitEvent) {
    // Without this the browser would submit the form itself and reload the page.
    event.preventDefault();
    setOpening(true);
    onError(null);
    // The catch comes before the last step, so the button is released after a failure too.
    await bridgeFor(hubChannels)
      .openHubContactsForFriendSearch(text.trim())
      .catch(() => onError("openError"));
    setOpening(false);
  }

  return (
    <Card className={styles.card}>
      <h2>{words.findTitle}</h2>
      <p>{words.findCopy}</p>
      <Tabs
        label={words.methodLabel}
        options={FRIEND_SEARCH_METHODS.map((value) => ({ value, label: words[value] }))}
        value={method}
        onChange={setMethod}
      />
      <form onSubmit={search}>
        <TextField
          autoFocus
          label={words[`${method}Hint`]}
          placeholder={formatMessage(words.inputPlaceholder, { method: words[method] })}
          maxLength={QUERY_MAX_LENGTH}
          value={text}
          onChange={setText}
        >
          <Button type="submit" tone="primary" disabled={opening || text.trim() === ""}>
            {opening ? words.opening : words.add}
          </Button>
        </TextField>
      </form>
    </Card>
  );
}

function ShareCard({ onError }: { onError: ReportError }) {
  const words = useLocalizedMessages(INVITE_MESSAGES);
  const [copied, setCopied] = useState(false);

  // Takes the confirmation back after 2400 ms. The cleanup stops the timer if the card goes away
  // before then.
  useEffect(() => {
    if (!copied) return;
    const timer = setTimeout(() => setCopied(false), COPIED_MS);
    return () => clearTimeout(timer);
  }, [copied]);

  function copy() {
    // While the confirmation shows, another click does nothing, so it neither copies again nor
    // prolongs the message.
    if (copied) return;
    onError(null);
    bridgeFor(hubChannels)
      .copyCompanionInviteLink()
      .then(
        () => setCopied(true),
        () => onError("copyError"),
      );
  }

  return (
    <Card cloth="plum" className={classNames(styles.card, styles.share)}>
      <h2>{words.shareTitle}</h2>
      <p>{words.shareCopy}</p>
      <Button aria-live="polite" onClick={copy}>
        {copied ? words.copied : words.copy}
      </Button>
    </Card>
  );
}

/** Looks a friend up on the hub, or copies the download link for one who isn't there yet. */
export function CompanionFriendInvite() {
  const words = useLocalizedMessages(INVITE_MESSAGES);
  const [error, setError] = useState<Parameters<ReportError>[0]>(null);
  return (
    <Screen className={styles.page}>
      <div className={styles.top}>
        <ScreenHeader eyebrow={words.station} title={words.title}>
          <DesktopLocaleSelect compact />
        </ScreenHeader>
      </div>
      <Notices error={error && words[error]} />
      <FindCard onError={setError} />
      <ShareCard onError={setError} />
    </Screen>
  );
}
