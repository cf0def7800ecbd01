import { useEffect, useEffectEvent, useState } from "react";
import { hubChannels } from "../../../../hub/channels";
import { hubTexts } from "../../../../hub/hub-texts";
import { failureText } from "../../../../shell/failure";
import type { LocaleRow } from "../../../../shell/texts";
import { bridgeFor } from "../../../../shell/window/bridge-access";
import { displayClock } from "../../../../shell/window/display-clock";
import { gameChannels } from "../../channels";
import { type HubFriendMatch, hubGameInviteId, isRelayed } from "../friend-match";
import { roomReadiness } from "../relay-progress";
import { sessionErrorTexts } from "../room-texts";
import { useHubGameSession } from "./use-hub-game-session";
import { useOverdue } from "./use-overdue";

/** Long enough to see that both are ready. */
const LAUNCH_DELAY_MS = 350;

/**
 * The room in which the friend is awaited. `onLaunch` is called when both have said that they are ready or, for a board
 * that both share, as soon as the friend has accepted.
 */
export function useCoplayRoom(match: HubFriendMatch, onLaunch: () => void) {
  const { sessionId, gameType: gameId } = match;
  const { view: hub, refresh } = useHubGameSession(sessionId, gameId);
  const [isStarting, setStarting] = useState(false);
  const [startError, setStartError] = useState<LocaleRow | null>(null);
  const isActive = hub.session?.state === "active";
  const readiness = isRelayed(match)
    ? roomReadiness(hub, gameId)
    : ({ self: "ready", friend: isActive ? "ready" : "waiting", areBothReady: isActive } as const);

  // The user may have opened the chat with the friend meanwhile, whose window then covers the board.
  useEffect(() => {
    if (isActive) bridgeFor(gameChannels).raiseGameBoard();
  }, [isActive]);

  // On a shared board, this command shows the friend that the inviter is still there.
  const greet = useEffectEvent(() => {
    const command = { type: "game.accept", gameId, inviteId: hubGameInviteId(sessionId) } as const;
    if (!isRelayed(match))
      bridgeFor(hubChannels)
        .sendHubCompanionCommand({ sessionId, command })
        .catch(() => {});
  });
  useEffect(() => {
    if (isActive) greet();
  }, [isActive]);

  const launch = useEffectEvent(onLaunch);
  useEffect(
    () => (readiness.areBothReady ? displayClock.after(LAUNCH_DELAY_MS, launch) : undefined),
    [readiness.areBothReady],
  );

  async function start(): Promise<void> {
    setStarting(true);
    setStartError(null);
    await bridgeFor(hubChannels)
      .sendHubCompanionCommand({ sessionId, command: { type: "game.start", gameId } })
      .catch((failure) => setStartError(failureText(failure, hubTexts, sessionErrorTexts.cannotSync)));
    await refresh();
    setStarting(false);
  }

  return {
    ...readiness,
    state: hub.session?.state ?? ("loading" as const),
    isFriendMissing: useOverdue(isActive && readiness.self === "ready" && readiness.friend === "waiting"),
    loadError: hub.error,
    // The hub may have received a start although its answer was lost.
    startError: readiness.self === "ready" ? null : startError,
    isStarting,
    mayStart:
      isActive &&
      hub.viewerMembershipId !== null &&
      readiness.self !== "ready" &&
      readiness.friend !== "left" &&
      readiness.friend !== "over",
    start: () => void start(),
    reconnect: () => void refresh(),
  };
}

export type CoplayRoom = ReturnType<typeof useCoplayRoom>;
