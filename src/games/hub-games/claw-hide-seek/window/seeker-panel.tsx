import { Button } from "../../../../ui/button";
import { useCardFocus } from "../../../kit/window/frame/use-card-focus";
import { WaitingCard } from "../../window/waiting-card";
import type { HideSeekRoom } from "../hide-seek-room";
import { HIDE_LABELS } from "../labels";
import type { HideRound } from "../messages";
import type { HideSeekView } from "../room-view";

interface SeekerPanelProps {
  room: HideSeekRoom;
  view: HideSeekView;
  round: HideRound;
  blocked: boolean;
}

/** Before the search, or in its place when a reload has lost it. */
export function SeekerPanel({ room, view, round, blocked }: SeekerPanelProps) {
  const startButton = useCardFocus(0);
  if (view.seekerStarted && !view.busy) {
    return (
      <WaitingCard title={HIDE_LABELS.interrupted}>
        <p>{view.restartRequested ? HIDE_LABELS.restartAsked : HIDE_LABELS.interruptedNote}</p>
        <Button onClick={() => void room.requestRestart()}>{HIDE_LABELS.askRestart}</Button>
      </WaitingCard>
    );
  }
  return (
    <WaitingCard title={HIDE_LABELS.ready}>
      <p>{HIDE_LABELS.readyNote(round.timeLimitMs / 1000)}</p>
      <Button
        ref={startButton}
        tone="primary"
        size="large"
        disabled={view.busy || blocked}
        onClick={() => void room.start()}
      >
        {HIDE_LABELS.start}
      </Button>
    </WaitingCard>
  );
}
