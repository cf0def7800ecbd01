/*
 * Builds the contents of the result card: who won, the secret toy, the figures of the search and
 * one button that depends on the role. The hider can hide again at once, while the other side can
 * only ask for it. Null means that there is no card to show.
 */
import { formatMessage } from "../../../../shell/texts";
import { useDesktopI18n, useLocalizedMessages } from "../../../../shell/window/desktop-i18n";
import { Button } from "../../../../ui/button";
import { formatTenths } from "../../../kit/time-left";
import type { GameResult } from "../../../kit/window/game-frame";
import type { HideSeekRoom } from "../hide-seek-room";
import { HIDE_SEEK_TEXTS } from "../hide-seek-texts";
import type { HideRole } from "../messages";
import type { HideSeekView } from "../room-view";
import styles from "./hide-seek.module.css";
import { NamedToy, useToyName } from "./named-toy";

/** The frame's result card for a decided round, with the secret toy on it. */
export function useRoundResult(
  room: HideSeekRoom | null,
  { result, restartRequested }: HideSeekView,
  role: HideRole,
): GameResult | null {
  const { locale } = useDesktopI18n();
  const words = useLocalizedMessages(HIDE_SEEK_TEXTS);
  const nameOf = useToyName();
  // If the final state doesn't hold the target's id, this is undefined, and no card is shown
  // instead of one without a toy.
  const target = result?.state.toys.find(({ id }) => id === result.targetToyId);
  // This return has to stay below the hooks, because React needs the same hooks in every render.
  if (!room || !result || !target) return null;
  const { caughtCount: count, elapsedMs } = result.state;
  // A requested restart shows on both sides: the hider gets a status line, and the seeker's button
  // changes its words but can still be pressed.
  return {
    title: result.wonBySeeker ? words.seekerWon : words.hiderWon,
    children: (
      <div className={styles.reveal}>
        <NamedToy definitionId={target.definitionId} />
        <span>{words.secretWas}</span>
        <strong>{nameOf(target.definitionId)}</strong>
        <small>{formatMessage(words.figures, { count, seconds: formatTenths(elapsedMs, locale) })}</small>
        {role === "hider" && restartRequested && <b role="status">{words.restartWanted}</b>}
      </div>
    ),
    actions:
      role === "hider" ? (
        <Button tone="primary" onClick={() => void room.hideAgain()}>
          {words.playAgain}
        </Button>
      ) : (
        <Button onClick={() => void room.requestRestart()}>
          {restartRequested ? words.askedAgain : words.askAgain}
        </Button>
      ),
  };
}
