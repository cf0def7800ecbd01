/*
 * Draws one of two waiting cards from the room's view: one with a start button, or one that asks
 * for a restart when the search has started but the room isn't busy with it. Both buttons only
 * call the room, and the card changes when a new view comes in as a prop.
 */
import { formatMessage } from "../../../../shell/texts";
import { useLocalizedMessages } from "../../../../shell/window/desktop-i18n";
import { Button } from "../../../../ui/button";
import { useCardFocus } from "../../../kit/window/frame/use-card-focus";
import { WaitingCard } from "../../window/waiting-card";
import type { HideSeekRoom } from "../hide-seek-room";
import { HIDE_SEEK_TEXTS } from "../hide-seek-texts";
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
  const words = useLocalizedMessages(HIDE_SEEK_TEXTS);
  const startButton = useCardFocus(0);
  // While the room is busy, a started search still falls through to the start card, whose button
  // is then disabled.
  if (view.seekerStarted && !view.busy) {
    return (
      <WaitingCard title={words.interrupted}>
        <p>{view.restartRequested ? words.restartAsked : words.interruptedNote}</p>
        <Button onClick={() => void room.requestRestart()}>{words.askRestart}</Button>
      </WaitingCard>
    );
  }
  // The limit is kept in milliseconds and shown in seconds, so 45000 is shown as 45.
  return (
    <WaitingCard title={words.ready}>
      <p>{formatMessage(words.readyNote, { seconds: round.timeLimitMs / 1000 })}</p>
      <Button
        ref={startButton}
        tone="primary"
        size="large"
        disabled={view.busy || blocked}
        onClick={() => void room.start()}
      >
        {words.start}
      </Button>
    </WaitingCard>
  );
}
