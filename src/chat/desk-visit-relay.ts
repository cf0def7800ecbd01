import { SPEECH_TEXT_MAX_LENGTH } from "../companion-link/companion-commands";
import { SPEECH_MS } from "../companions/presence/speech-times";
import type { HubSession } from "../hub/records/sessions";
import type { HubBridge } from "./hub-bridge";

const HALF_CHARACTER_AT_END = /[\ud800-\udbff]$/;

/** Shows a sent message above the friend's pet, if a desk visit with that friend is running. */
export async function relayToDeskVisit(
  hub: HubBridge,
  friendId: string,
  message: string,
  known: readonly HubSession[],
) {
  const isVisit = ({ kind, state, participants }: HubSession) =>
    kind === "desk_visit" && state === "active" && participants.some(({ membershipId }) => membershipId === friendId);
  try {
    const visit = known.find(isVisit) ?? (await hub.listHubCompanionSessions()).find(isVisit);
    if (!visit) return;
    const text = message.slice(0, SPEECH_TEXT_MAX_LENGTH).replace(HALF_CHARACTER_AT_END, "");
    const command = { type: "bubble.show", text, ttlMs: SPEECH_MS.usual } as const;
    await hub.sendHubCompanionCommand({ sessionId: visit.id, command });
  } catch {
    // The message itself has arrived, and the friend finds it in the chat.
  }
}
