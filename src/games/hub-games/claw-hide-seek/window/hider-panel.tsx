/*
 * Shows the hider how the search goes, from the moment the toy is hidden until there is a result.
 * Time, catches and toys come from the last search state that was verified, not from a clock of
 * its own, so the figures move only when the view changes. The buttons pass the hider's wishes to
 * the room; the panel itself remembers only whether its question is open.
 */
import { useState } from "react";
import { useLocalizedMessages } from "../../../../shell/window/desktop-i18n";
import { Button } from "../../../../ui/button";
import { Dialog } from "../../../../ui/dialog";
import { GAME_FRAME_TEXTS } from "../../../kit/frame-texts";
import { ScoreSlot } from "../../../kit/window/game-frame";
import { WaitingCard } from "../../window/waiting-card";
import type { HideSeekRoom } from "../hide-seek-room";
import { HIDE_SEEK_TEXTS } from "../hide-seek-texts";
import type { HideRound } from "../messages";
import { createHideCabinet } from "../replay";
import type { HideSeekView } from "../room-view";
import styles from "./hide-seek.module.css";
import { NamedToy } from "./named-toy";

/** What the hider sees of the search: the cabinet's toys, of which the seeker takes one after another. */
export function HiderPanel({ room, view, round }: { room: HideSeekRoom; view: HideSeekView; round: HideRound }) {
  const words = useLocalizedMessages(HIDE_SEEK_TEXTS);
  const { keepPlaying } = useLocalizedMessages(GAME_FRAME_TEXTS);
  const [isAsking, setAsking] = useState(false);
  const { secret, seekerStarted, seekerPaused, restartRequested } = view;
  // Before the first verified state, a cabinet built from the round's seed stands in, so that the
  // secret toy can already be found and shown.
  const { toys, elapsedMs, caughtCount } = view.seekerState ?? createHideCabinet(round.seed);
  // A delivered toy stays in `toys` with a changed state, so the emblem remains after the catch.
  // Without a secret there is no emblem, and the panel says that the record is lost.
  const target = toys.find(({ id }) => id === secret?.targetToyId);
  // With a limit of 45000 and 12300 played, 32700 is left: the slot shows 33 and the bar stands at
  // about 0.73. The replay tolerates a hair more than the limit, hence the floor of 0.
  const leftMs = Math.max(0, round.timeLimitMs - elapsedMs);
  const searchTitle = seekerPaused ? words.searchPaused : words.searching;
  const hideAgain = () => {
    setAsking(false);
    void room.hideAgain();
  };

  // If the seeker has asked for a restart, that message goes before the one about a lost secret,
  // and the button hides again without the question, since both sides then agree.
  return (
    <WaitingCard
      emblem={target && <NamedToy definitionId={target.definitionId} />}
      title={seekerStarted ? searchTitle : words.hidden}
    >
      <p>{words.watchNote}</p>
      <div className={styles.row}>
        <ScoreSlot
          steady
          cloth="honey"
          label={words.secondsLeft}
          value={Math.ceil(leftMs / 1000)}
          progress={leftMs / round.timeLimitMs}
        />
        <ScoreSlot cloth="teal" label={words.caught} value={caughtCount} />
      </div>
      <div className={styles.haul}>
        {view.seekerState?.collection.capturedToyIds.map((definitionId, order) => (
          <NamedToy key={order} definitionId={definitionId} />
        ))}
      </div>
      {(restartRequested || !secret) && (
        <strong role="status">{restartRequested ? words.restartWanted : words.secretLost}</strong>
      )}
      <div className={styles.row}>
        {seekerStarted && (
          <Button onClick={() => void room.requestPause(!seekerPaused)}>
            {seekerPaused ? words.resume : words.pause}
          </Button>
        )}
        <Button onClick={restartRequested ? hideAgain : () => setAsking(true)}>{words.hideAgain}</Button>
      </div>
      {isAsking && (
        <Dialog title={words.hideAgainQuestion} onClose={() => setAsking(false)}>
          <div className={styles.row}>
            <Button tone="primary" onClick={hideAgain}>
              {words.hideAgain}
            </Button>
            <Button onClick={() => setAsking(false)}>{keepPlaying}</Button>
          </div>
        </Dialog>
      )}
    </WaitingCard>
  );
}
