/*
 * Sends the settlement of a match over the bridge and shows what comes of it as a passing notice.
 * The hook keeps the last award as state, and the component draws that value as a card when it is
 * "unsaved" and otherwise as a button that opens the trophies in the pet manager. Visibility is
 * the notice's own state and goes just from shown to hidden.
 */
import { useCallback, useEffect, useState } from "react";
import type { DesktopGameId } from "../../../companions/games/desktop-games";
import { shellChannels } from "../../../shell/channels";
import { logFor } from "../../../shell/log";
import { translate } from "../../../shell/texts";
import { bridgeFor } from "../../../shell/window/bridge-access";
import { useDesktopI18n } from "../../../shell/window/desktop-i18n";
import { displayClock } from "../../../shell/window/display-clock";
import { WINDOW_TITLES } from "../../../shell/window-texts";
import { Button } from "../../../ui/button";
import { Card } from "../../../ui/card";
import { gameChannels } from "../channels";
import type { GameResultAward, GameSettlementRecord } from "../settlement";
import { trophyName, trophyTexts } from "../trophy-texts";
import styles from "./host.module.css";

const log = logFor("games");

const NOTICE_MS = 3200;
const UNSAVED_NOTICE_MS = 12_000;

type ShownAward = GameResultAward | "unsaved";

/**
 * Hands settlements to the main process. `award` is the trophy for the last match, or "unsaved" while the main process
 * still tries to save it.
 */
export function useTrophyAward() {
  const [award, setAward] = useState<ShownAward | null>(null);
  const recordSettlement = useCallback((record: GameSettlementRecord) => {
    // Cleared before the answer comes, so that a match without a trophy doesn't leave the former
    // one in view.
    setAward(null);
    bridgeFor(gameChannels)
      .recordDesktopGameSettlement(record)
      .then(
        (answer) => {
          // Without an award the state stays null. Of the reasons, "invalid" and "inactive" are
          // logged and others pass in silence.
          if (answer.awarded) setAward(answer);
          else if (answer.reason === "invalid" || answer.reason === "inactive")
            log.warn("A result was refused:", answer.reason);
        },
        (error) => {
          log.error("The trophy could not be settled:", error);
          setAward("unsaved");
        },
      );
  }, []);
  return { award, recordSettlement };
}

/** A notice that disappears by itself. Give each award its own key. */
export function TrophyNotice({ gameType, award }: { gameType: DesktopGameId; award: ShownAward }) {
  const { locale } = useDesktopI18n();
  const [isShown, setShown] = useState(true);
  const shownMs = award === "unsaved" ? UNSAVED_NOTICE_MS : NOTICE_MS;
  // What `after` returns serves as the effect's cleanup. A change from 12,000 to 3,200 ms starts a
  // new wait, but brings no hidden notice back.
  useEffect(() => displayClock.after(shownMs, () => setShown(false)), [shownMs]);
  const name = trophyName(gameType, locale);
  return (
    isShown && (
      <div className={styles.trophy} data-runtime-i18n-ignore="true">
        {award === "unsaved" ? (
          <Card cloth="scarf">{trophyTexts.unsaved[locale]}</Card>
        ) : (
          <Button data-testid="desktop-game-trophy" onClick={() => bridgeFor(shellChannels).openPetManager("trophies")}>
            {translate(locale, WINDOW_TITLES.trophyEarned, { name, count: award.quantity })}
          </Button>
        )}
      </div>
    )
  );
}
