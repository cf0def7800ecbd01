/*
 * Presents the selected friend, or the user's own Echomate when there is no friend, and asks the
 * model to open the conversation. A friend whose capabilities allow it gets a second button for
 * the Echomate mode. While a conversation is opening, both of these are disabled, but the way to
 * the web stays usable.
 */
import { useLocalizedMessages } from "../../../shell/window/desktop-i18n";
import { Button } from "../../../ui/button";
import { Notices } from "../../../ui/notice";
import { Eyebrow } from "../../../ui/screen";
import { friendsTexts } from "../friends-texts";
import styles from "./cards.module.css";
import { EntryPicture, type EntryProps } from "./entry-picture";

/** The selected entry before its conversation is open. */
export function StartCard({
  model,
  profile,
  friend,
  isOpening,
  error,
}: EntryProps & { isOpening?: boolean; error?: string }) {
  const words = useLocalizedMessages(friendsTexts);
  // Makes the same choice as the mode given to `open`, `dm` with a friend and `echomate` without,
  // so the two have to change together.
  const openLabel = friend ? words.openHere : words.startEchomate;
  // There is one notice, and an unavailable web wins over the error passed in. `model.state` is
  // read without subscribing, so the card relies on its parent to render again when the model
  // changes.
  return (
    <div className={styles.start}>
      <EntryPicture friend={friend} profile={profile} size={132} />
      <Eyebrow>{friend ? words.oneToOne : words.solo}</Eyebrow>
      <h2>{friend?.displayName ?? words.myEchomate}</h2>
      <p className={styles.copy}>{friend ? words.dmCopy : words.memoryCopy}</p>
      <div className={styles.buttons}>
        <Button tone="primary" disabled={isOpening} onClick={() => void model.open(friend ? "dm" : "echomate")}>
          {isOpening ? words.openingConversation : openLabel}
        </Button>
        {friend?.capabilities.chatEchomate && (
          <Button disabled={isOpening} onClick={() => void model.open("echomate")}>
            {words.chatEchomate}
          </Button>
        )}
      </div>
      <Button tone="quiet" size="small" onClick={() => void model.openWeb()}>
        {friend ? words.openWeb : words.viewWeb}
      </Button>
      <Notices error={model.state.isWebUnavailable ? words.webUnavailable : error} />
    </div>
  );
}
