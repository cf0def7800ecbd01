import { useCallback, useEffect, useRef, useState } from "react";
import type { DesktopGameId } from "../../../companions/games/desktop-games";
import { useLocalizedMessages } from "../../../shell/window/desktop-i18n";
import { Button } from "../../../ui/button";
import { Dialog } from "../../../ui/dialog";
import { gameHostTexts } from "../host-texts";
import styles from "./host.module.css";

/**
 * Asks before a game is left, also on Escape, unless the game has used that press. Render `confirmation`.
 * Tell `onEndedChange` when the match is over: from then on nothing is asked.
 */
export function useLeaveConfirmation(gameType: DesktopGameId, onExit: () => void) {
  const words = useLocalizedMessages(gameHostTexts);
  const [isAsking, setAsking] = useState(false);
  const isEnded = useRef(false);
  const onEndedChange = useCallback((ended: boolean) => {
    isEnded.current = ended;
  }, []);

  const askToLeave = useCallback(() => {
    if (isEnded.current) return onExit();
    // The game loses the keyboard to the question, and pauses as it does for any other window.
    dispatchEvent(new Event("blur"));
    setAsking(true);
  }, [onExit]);

  useEffect(() => {
    const onKeyDown = (event: KeyboardEvent) => {
      if (event.code !== "Escape" || event.defaultPrevented) return;
      event.preventDefault();
      if (!event.repeat) askToLeave();
    };
    addEventListener("keydown", onKeyDown);
    return () => removeEventListener("keydown", onKeyDown);
  }, [askToLeave]);

  const stay = () => setAsking(false);
  const confirmation = isAsking && (
    <Dialog title={words.leaveQuestion} onClose={stay}>
      <p>{gameType === "jigsaw" ? words.jigsawKept : words.progressLost}</p>
      <div className={styles.answers}>
        <Button tone="primary" data-testid="desktop-game-confirm-leave" onClick={onExit}>
          {words.back}
        </Button>
        <Button onClick={stay}>{words.keepPlaying}</Button>
      </div>
    </Dialog>
  );
  return {
    askToLeave,
    onEndedChange,
    confirmation: confirmation && <div data-runtime-i18n-ignore="true">{confirmation}</div>,
  };
}
