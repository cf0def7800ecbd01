/*
 * Shows the score of the duel from the local player's side. One helper builds both players' slots
 * from the state's scores and roles, with the round's clock between them.
 */
import { formatMessage } from "../../../shell/texts";
import { useLocalizedMessages } from "../../../shell/window/desktop-i18n";
import type { PlayerId } from "../../host/session/participants";
import { otherPlayer } from "../../kit/dual-roles";
import { formatSecondsLeft } from "../../kit/time-left";
import { ScoreSlot } from "../../kit/window/game-frame";
import { ROUND_MS } from "../constants";
import { FISHING_COPY } from "../fishing-texts";
import { ROLE_DOLLS } from "./role-dolls";
import type { FishingDuel } from "./use-fishing-duel";

/** The two players' round wins with the clock between them, for the frame's header. */
export function DuelStatus({ duel: { state, localPlayerId } }: { duel: FishingDuel }) {
  const copy = useLocalizedMessages(FISHING_COPY);
  // The cloth shows whose slot it is, while the doll and the label follow the role held in this
  // round.
  const player = (id: PlayerId, name: string) => {
    const { total: wins, technique } = state.scores[id];
    return (
      <ScoreSlot
        cloth={id === localPlayerId ? "honey" : "teal"}
        portrait={ROLE_DOLLS[state.roles[id]]}
        label={`${name} · ${copy[state.roles[id]]}`}
        value={wins}
        title={formatMessage(copy.score, { wins, technique })}
      />
    );
  };
  // The local player comes first, whether that is p1 or p2. The clock changes its cloth for the
  // last five seconds, and its bar runs from 1 down to 0.
  return (
    <>
      {player(localPlayerId, copy.you)}
      <ScoreSlot
        steady
        cloth={state.remainingMs <= 5000 ? "scarf" : "cream"}
        label={formatMessage(copy.round, { round: state.roundIndex + 1 })}
        value={formatSecondsLeft(state.remainingMs)}
        progress={state.remainingMs / ROUND_MS}
      />
      {player(otherPlayer(localPlayerId), state.mode === "solo" ? copy.ai : copy.friend)}
    </>
  );
}
