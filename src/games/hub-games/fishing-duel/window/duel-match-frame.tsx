/*
 * Draws a running friend duel and, once its outcome is verified, the result with scores and a
 * button for another round. The match is handed to the fishing hook as its external source, and
 * the state that comes back feeds the frame, the status and the pond. Everything personal, such as
 * role, score and outcome, is looked up by the local player's id, because the user may sit in
 * either seat.
 */
import { formatMessage } from "../../../../shell/texts";
import { useLocalizedMessages } from "../../../../shell/window/desktop-i18n";
import { Button } from "../../../../ui/button";
import { FISHING_COPY } from "../../../fishing/fishing-texts";
import { DuelStatus } from "../../../fishing/window/duel-status";
import { FishingPond } from "../../../fishing/window/fishing-pond";
import { roleHints } from "../../../fishing/window/role-hints";
import { useFishingDuel } from "../../../fishing/window/use-fishing-duel";
import { type GameParticipants, type PlayerId, seatParticipant } from "../../../host/session/participants";
import { otherPlayer, outcomeFor } from "../../../kit/dual-roles";
import { GameFrame, type GameResult } from "../../../kit/window/game-frame";
import type { DuelMatch } from "../duel-match";
import { FISHING_DUEL_TEXTS } from "../fishing-duel-texts";
import type { FriendDuelView } from "./use-friend-duel";

/** The board's session has the user first; in the duel the guest sits second. */
function reseated(participants: GameParticipants, localPlayerId: PlayerId): GameParticipants {
  if (localPlayerId === "p1") return participants;
  // For a guest, the user's character moves from first place to p2 as the local player, and the
  // friend's takes p1 as the remote one.
  const [user, friend] = participants;
  const controllers = { p1: "remote", p2: "local" } as const;
  return [seatParticipant("p1", controllers, friend.character), seatParticipant("p2", controllers, user.character)];
}

interface DuelMatchFrameProps {
  match: DuelMatch;
  view: FriendDuelView;
  participants: GameParticipants;
  /**
   * Called from the result's button, so not before a verified outcome is on screen.
   */
  onAgain(): void;
}

/** The pond of one match: for another, give it a new key. */
export function DuelMatchFrame({ match, view: { verified, localPaused }, participants, onAgain }: DuelMatchFrameProps) {
  const words = useLocalizedMessages(FISHING_DUEL_TEXTS);
  const copy = useLocalizedMessages(FISHING_COPY);
  const { localPlayerId } = match;
  const duel = useFishingDuel({
    game: { mode: "versus", startingFishId: match.options.startingFishId },
    participants: reseated(participants, localPlayerId),
    external: match,
  });
  const { state } = duel;
  // Read from the current state and not from the starting fish, so the hints follow the role that
  // the state gives the user.
  const role = state.roles[localPlayerId];
  // A winner alone is not enough: until the hashes of both sides agree on the last block, this
  // stays falsy and no result appears.
  const outcome = verified && state.winnerId && outcomeFor(localPlayerId, state.winnerId);
  // On a guest, local is the score of p2 and peer that of p1.
  const [local, peer] = [state.scores[localPlayerId], state.scores[otherPlayer(localPlayerId)]];
  const result: GameResult | null = outcome
    ? {
        title: words[outcome],
        detail: (
          <>
            {formatMessage(words.score, { local: local.total, peer: peer.total })}
            <br />
            <small>{formatMessage(words.technique, { local: local.technique, peer: peer.technique })}</small>
          </>
        ),
        actions: (
          <Button tone="primary" onClick={onAgain}>
            {words.again}
          </Button>
        ),
      }
    : null;

  // The portrait uses the participants as they were passed in, where the user is first on both
  // sides. A pause is requested from the match, and the frame shows it as paused once the view's
  // localPaused says so.
  return (
    <GameFrame
      game="fishing"
      status={<DuelStatus duel={duel} />}
      hints={roleHints(role, copy)}
      audio={duel.audio}
      portrait={participants[0].character.imageSrc}
      paused={localPaused}
      onPausedChange={(wanted) => match.onPauseRequest(wanted)}
      settlement={match.settlement}
      result={result}
      data-phase={state.phase}
      data-local-role={role}
      data-round-index={state.roundIndex}
      data-elapsed-ms={state.elapsedMs}
      data-fish-x={state.fish.x}
      data-fish-y={state.fish.y}
      data-hook-x={state.rod.hookX}
      data-hook-y={state.rod.hookY}
      data-hooked={state.fish.hooked}
    >
      <FishingPond duel={duel} />
    </GameFrame>
  );
}
