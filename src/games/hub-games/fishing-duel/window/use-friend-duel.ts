/*
 * Opens a FriendDuel when the hub session is active and the friend is known, and closes it when
 * either ceases to hold. Hub events go in through read, and a heartbeat drives the lockstep and
 * copies the duel's state into React. The duel changes outside React, so the screen sees it just
 * through the snapshots that viewOf takes. Those snapshots in turn decide how often the hub is
 * read and whether the friend is awaited.
 */
import { useEffect, useState } from "react";
import { linkChannels } from "../../../../companion-link/channels";
import { hubChannels } from "../../../../hub/channels";
import { bridgeFor } from "../../../../shell/window/bridge-access";
import { displayClock } from "../../../../shell/window/display-clock";
import type { HubFriendGameProps } from "../../../host/window/screen-loaders";
import { onFocusLoss } from "../../../kit/window/focus-loss";
import { friendMembershipId, protocolSender } from "../../game-inputs";
import { FriendDuel } from "../friend-duel";
import { FISHING_DUEL } from "../signals";
import { DataChannelSignaller } from "./data-channel-signaller";

const HEARTBEAT_MS = 20;
/** A negotiation crosses the hub four times within its 25 seconds. */
const NEGOTIATING_POLL_MS = 1000;

/** All that the screen shows of a duel; the pond itself is the scene's. */
function viewOf({ lobby, error }: FriendDuel) {
  // The match and its lockstep don't exist in the lobby, so their flags fall back to false there.
  const { connected, startingFishId, configId, localReady, friendReady, match } = lobby;
  const { localPaused = false, verified = false } = match?.lockstep ?? {};
  return {
    connected,
    startingFishId,
    configId,
    localReady,
    friendReady,
    match,
    hold: match?.hold,
    localPaused,
    verified,
    error,
  };
}
export type FriendDuelView = ReturnType<typeof viewOf>;

/**
 * A shallow comparison: a match that changes inside but remains the same object counts as
 * unchanged.
 */
const isSameView = (a: FriendDuelView, b: FriendDuelView) =>
  (Object.keys(a) as (keyof FriendDuelView)[]).every((key) => a[key] === b[key]);

/** Runs the duel for as long as the hub session is active. */
export function useFriendDuel({
  sessionId,
  hub: { view: hub, refresh, readEvery },
  onAwaitFriend,
}: HubFriendGameProps) {
  const [duel, setDuel] = useState<FriendDuel | null>(null);
  const [view, setView] = useState<FriendDuelView | null>(null);
  const isConnected = view?.connected ?? false;
  useEffect(() => readEvery(isConnected ? null : NEGOTIATING_POLL_MS), [readEvery, isConnected]);
  // A verified match no longer waits for the friend, even if the connection drops afterwards.
  const isAwaited = !isConnected && !view?.verified;
  useEffect(() => onAwaitFriend(isAwaited), [onAwaitFriend, isAwaited]);
  const host = hub.session?.role === "host";
  // A plain string, so hub reads that bring the same friend again don't close and reopen the duel
  // through the effect below.
  const friendId = hub.session?.state === "active" ? friendMembershipId(hub) : null;

  useEffect(() => {
    if (!friendId) return;
    const opened = new FriendDuel({
      host,
      friendMembershipId: friendId,
      clock: displayClock,
      signal: protocolSender(bridgeFor(hubChannels), sessionId, FISHING_DUEL),
      getIceServers: async () => (await bridgeFor(linkChannels).getCompanionIceConfig()).iceServers,
      createLink: (options) => new DataChannelSignaller(options),
      randomUuid: () => crypto.randomUUID(),
    });
    let shown: FriendDuelView | null = null;
    const show = () => {
      const next = viewOf(opened);
      if (!shown || !isSameView(shown, next)) setView(next);
      shown = next;
    };
    // Runs 50 times a second, but show sets state only if a field differs from the last view, so
    // an idle beat causes no render.
    const heartbeat = setInterval(() => {
      opened.lobby.match?.lockstep.pump();
      show();
    }, HEARTBEAT_MS);
    const stopWatchingFocus = onFocusLoss(() => opened.lobby.match?.lockstep.setPaused(true));
    setDuel(opened);
    // The heartbeat stops first so that nothing pumps a closed duel. The last show publishes what
    // close has left behind, since no later beat would, and that view stays on screen after the
    // duel itself is null.
    return () => {
      clearInterval(heartbeat);
      stopWatchingFocus();
      opened.close();
      setDuel(null);
      show();
    };
  }, [sessionId, host, friendId]);

  // Depends on the duel as well, so one opened after the events arrived is still given them.
  useEffect(() => duel?.read(hub.events), [duel, hub.events]);

  const reconnect = () => {
    duel?.requestReconnect();
    void refresh();
  };
  // A running match needs nothing of the hub.
  const hubFailed = hub.session?.state === "ended" || (hub.error !== null && !isConnected);
  // The duel's own error comes first. A failed hub read counts only while there is no connection,
  // an ended session in either case.
  const error = view?.error ?? (hubFailed ? ("cannotConnect" as const) : null);
  return { duel, view, host, error, reconnect };
}
