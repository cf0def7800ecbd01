// Claw hide-and-seek and the fishing duel carry their own protocols as the inputs of "game.input" commands.
import type { DesktopGameId } from "../../companions/games/desktop-games";
import type { HubCompanionCommand } from "../../hub/events/commands";
import type { HubSessionEvent } from "../../hub/records/sessions";
import { isRecord } from "../../shell/records";
import type { HubBridge } from "../host/hub/friend-match";
import type { HubGameSessionView } from "../host/hub/game-session-reader";
import { isGameEvent } from "../host/hub/session-events";

export interface GameProtocol {
  gameId: DesktopGameId;
  protocol: string;
}

type GameInput = Extract<HubCompanionCommand, { type: "game.input" }>["input"];

/** What an event carries in a protocol, still unchecked; null for every other event. */
export function protocolInputOf(
  event: HubSessionEvent,
  { gameId, protocol }: GameProtocol,
): Record<string, unknown> | null {
  const { input } = event.payload;
  return isGameEvent(event, gameId, "game.input") && isRecord(input) && input.protocol === protocol ? input : null;
}

/** Returns a function that sends to the hub in the order of the calls. A failed message doesn't hold up the next. */
export function protocolSender(
  hub: HubBridge<"sendHubCompanionCommand">,
  sessionId: string,
  { gameId, protocol }: GameProtocol,
) {
  let previous: Promise<unknown> = Promise.resolve();
  return (message: GameInput): Promise<unknown> => {
    const command = { type: "game.input", gameId, input: { protocol, ...message } } as const;
    const sent = previous.then(() => hub.sendHubCompanionCommand({ sessionId, command }));
    previous = sent.catch(() => {});
    return sent;
  };
}

/** Null until the session and the viewer are known. */
export function friendMembershipId({ session, viewerMembershipId }: HubGameSessionView): string | null {
  if (!viewerMembershipId) return null;
  return session?.participants.find(({ membershipId }) => membershipId !== viewerMembershipId)?.membershipId ?? null;
}
