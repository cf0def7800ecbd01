/*
 * Builds the card that ends a round: who won, which toy was hidden, the figures and one button.
 * All figures come from the state stored in the result, so later changes to the search can't alter
 * them. The hider's button starts a new round, while the seeker's only asks for one; that request
 * then appears on the hider's card.
 */
import { Button } from "../../../../ui/button";
import { clawToyOf } from "../../../claw/toys";
import { ToyPicture } from "../../../claw/window/toy-picture";
import { formatTenths } from "../../../kit/time-left";
import type { GameResult } from "../../../kit/window/game-frame";
import type { HideSeekRoom } from "../hide-seek-room";
import { HIDE_LABELS } from "../labels";
import type { HideRole } from "../messages";
import type { HideSeekView } from "../room-view";
import styles from "./hide-seek.module.css";

/** The frame's result card for a decided round, with the secret toy on it. */
export function roundResult(
  room: HideSeekRoom,
  { result, restartRequested }: HideSeekView,
  role: HideRole,
): GameResult | null {
  // `toys` still holds delivered toys, so the target is found whether it was caught or not.
  const target = result?.state.toys.find(({ id }) => id === result.targetToyId);
  // Without a decided round there is no card.
  if (!result || !target) return null;
  const { caughtCount, elapsedMs } = result.state;
  return {
    title: result.wonBySeeker ? HIDE_LABELS.seekerWon : HIDE_LABELS.hiderWon,
    children: (
      <div className={styles.reveal}>
        <ToyPicture definitionId={target.definitionId} />
        <span>{HIDE_LABELS.secretWas}</span>
        <strong>{clawToyOf(target.definitionId).displayName}</strong>
        <small>{HIDE_LABELS.figures(caughtCount, formatTenths(elapsedMs, document.documentElement.lang))}</small>
        {role === "hider" && restartRequested && <b role="status">{HIDE_LABELS.restartWanted}</b>}
      </div>
    ),
    actions:
      role === "hider" ? (
        <Button tone="primary" onClick={() => void room.hideAgain()}>
          {HIDE_LABELS.playAgain}
        </Button>
      ) : (
        <Button onClick={() => void room.requestRestart()}>
          {restartRequested ? HIDE_LABELS.askedAgain : HIDE_LABELS.askAgain}
        </Button>
      ),
  };
}
