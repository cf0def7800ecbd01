/*
 * Draws a duel against a friend from what useFriendDuel returns. As long as the view holds no
 * match the lobby is shown; once it does, the match frame takes over, keyed by the match id so
 * that a new match starts with fresh component state. An error or a hold adds a notice beside
 * either of them. No duel state is kept here, and the notice's button and the frame's onAgain both
 * lead to the same reconnect.
 */
import { useLocalizedMessages } from "../../../../shell/window/desktop-i18n";
import { Button } from "../../../../ui/button";
import { FriendNotice } from "../../../host/window/friend-notice";
import type { HubFriendGameProps } from "../../../host/window/screen-loaders";
import { GameFrame } from "../../../kit/window/game-frame";
import { FISHING_DUEL_TEXTS } from "../fishing-duel-texts";
import { DuelLobbyStage } from "./duel-lobby-stage";
import { DuelMatchFrame } from "./duel-match-frame";
import { useFriendDuel } from "./use-friend-duel";

/** Fish against angler with a friend: a lobby, then one match in lockstep over a direct channel. */
export function HubFishingDuelGame(props: HubFriendGameProps) {
  const words = useLocalizedMessages(FISHING_DUEL_TEXTS);
  const { duel, view, host, error, reconnect } = useFriendDuel(props);
  // The view is null until the hook's first heartbeat, hence the defaults.
  const { match, hold, verified = false, connected = false } = view ?? {};
  // An error outranks a hold. The reason is also the key of its text, so one without an entry in
  // the texts shows no notice.
  const reason = error ?? hold;
  const notice = reason && words[reason];
  // With any other hold the notice appears without a button.
  const offersReconnect = error !== null || hold === "stale" || hold === "verifying";

  return (
    <div
      data-connected={connected}
      data-local-seat={host ? "p1" : "p2"}
      data-verified={verified}
      data-runtime-i18n-ignore="true"
    >
      {view && match ? (
        <DuelMatchFrame
          key={match.options.matchId}
          match={match}
          view={view}
          participants={props.participants}
          onAgain={reconnect}
        />
      ) : (
        <GameFrame game="fishing" hints={[{ label: words.swapRule }]} settlement={null} data-phase="lobby">
          <DuelLobbyStage duel={duel} view={view} host={host} friendName={props.friendName} />
        </GameFrame>
      )}
      {notice && !verified && !props.hasFriendLeft && (
        <FriendNotice
          alert={error !== null}
          actions={
            offersReconnect && (
              <Button size="small" onClick={reconnect}>
                {words.reconnect}
              </Button>
            )
          }
        >
          {notice}
          {offersReconnect && <small>{words.reconnectNotice}</small>}
        </FriendNotice>
      )}
    </div>
  );
}
