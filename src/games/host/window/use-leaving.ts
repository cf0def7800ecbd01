import { useEffect, useEffectEvent, useRef } from "react";
import type { DesktopGameId } from "../../../companions/games/desktop-games";
import { useLocalizedMessages } from "../../../shell/window/desktop-i18n";
import { askBeforeTabIsLeft } from "../../../shell/window/tab-leaving";
import type { MatchOnBoard } from "../../kit/window/host-controls";
import { gameHostTexts } from "../host-texts";

export interface LeavingOptions {
  /** Also asks once the match is decided, because a friend may be waiting for the next round. */
  asksAfterMatch?: boolean;
  /** The hub keeps the match, to come back to. */
  isMatchKept?: boolean;
  onExit(): void;
}

/** `askToLeave` asks first while `match` is on the board. Escape does the same, unless the game has used the key. */
export function useLeaving(gameType: DesktopGameId, { asksAfterMatch, isMatchKept, onExit }: LeavingOptions) {
  const words = useLocalizedMessages(gameHostTexts);
  const match = useRef<MatchOnBoard>(null);

  function askToLeave() {
    if (!match.current) return onExit();
    match.current.ask({
      title: words.leaveQuestion,
      note: isMatchKept ? words.matchKept : gameType === "jigsaw" ? words.jigsawKept : words.progressLost,
      answer: words.back,
      onAnswer: onExit,
      isAskedAfterMatch: asksAfterMatch,
    });
  }

  const wouldAsk = useEffectEvent(() => match.current !== null && (asksAfterMatch || !match.current.isDecided));
  useEffect(() => askBeforeTabIsLeft(wouldAsk), []);

  const onKeyDown = useEffectEvent((event: KeyboardEvent) => {
    if (event.code !== "Escape" || event.defaultPrevented) return;
    event.preventDefault();
    if (!event.repeat) askToLeave();
  });
  useEffect(() => {
    addEventListener("keydown", onKeyDown);
    return () => removeEventListener("keydown", onKeyDown);
  }, []);
  return { match, askToLeave };
}
