import { useState } from "react";
import { useLocalizedMessages } from "../../../../shell/window/desktop-i18n";
import { Button } from "../../../../ui/button";
import { Dialog } from "../../../../ui/dialog";
import { ToyPicture } from "../../../claw/window/toy-picture";
import { GAME_FRAME_TEXTS } from "../../../kit/frame-texts";
import { ScoreSlot } from "../../../kit/window/game-frame";
import { Verbatim } from "../../../kit/window/verbatim";
import { WaitingCard } from "../../window/waiting-card";
import type { HideSeekRoom } from "../hide-seek-room";
import { HIDE_LABELS } from "../labels";
import type { HideRound } from "../messages";
import { createHideCabinet } from "../replay";
import type { HideSeekView } from "../room-view";
import styles from "./hide-seek.module.css";

/** What the hider sees of the search: the cabinet's toys, of which the seeker takes one after another. */
export function HiderPanel({ room, view, round }: { room: HideSeekRoom; view: HideSeekView; round: HideRound }) {
  const { keepPlaying } = useLocalizedMessages(GAME_FRAME_TEXTS);
  const [isAsking, setAsking] = useState(false);
  const { secret, seekerStarted, seekerPaused, restartRequested } = view;
  const { toys, elapsedMs, caughtCount } = view.seekerState ?? createHideCabinet(round.seed);
  const target = toys.find(({ id }) => id === secret?.targetToyId);
  const leftMs = Math.max(0, round.timeLimitMs - elapsedMs);
  const searchTitle = seekerPaused ? HIDE_LABELS.searchPaused : HIDE_LABELS.searching;
  const hideAgain = () => {
    setAsking(false);
    void room.hideAgain();
  };

  return (
    <WaitingCard
      emblem={target && <ToyPicture definitionId={target.definitionId} />}
      title={seekerStarted ? searchTitle : HIDE_LABELS.hidden}
    >
      <p>{HIDE_LABELS.watchNote}</p>
      <div className={styles.row}>
        <ScoreSlot
          steady
          cloth="honey"
          label={HIDE_LABELS.secondsLeft}
          value={Math.ceil(leftMs / 1000)}
          progress={leftMs / round.timeLimitMs}
        />
        <ScoreSlot cloth="teal" label={HIDE_LABELS.caught} value={caughtCount} />
      </div>
      <div className={styles.haul}>
        {view.seekerState?.collection.capturedToyIds.map((definitionId, order) => (
          <ToyPicture key={order} definitionId={definitionId} />
        ))}
      </div>
      {(restartRequested || !secret) && (
        <strong role="status">{restartRequested ? HIDE_LABELS.restartWanted : HIDE_LABELS.secretLost}</strong>
      )}
      <div className={styles.row}>
        {seekerStarted && (
          <Button onClick={() => void room.requestPause(!seekerPaused)}>
            {seekerPaused ? HIDE_LABELS.resume : HIDE_LABELS.pause}
          </Button>
        )}
        <Button onClick={restartRequested ? hideAgain : () => setAsking(true)}>{HIDE_LABELS.hideAgain}</Button>
      </div>
      {isAsking && (
        <Dialog title={HIDE_LABELS.hideAgainQuestion} onClose={() => setAsking(false)}>
          <div className={styles.row}>
            <Button tone="primary" onClick={hideAgain}>
              {HIDE_LABELS.hideAgain}
            </Button>
            <Button onClick={() => setAsking(false)}>
              <Verbatim>{keepPlaying}</Verbatim>
            </Button>
          </div>
        </Dialog>
      )}
    </WaitingCard>
  );
}
