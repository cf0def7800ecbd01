import { expect, it, vi } from "vitest";
import { listeningAudience } from "../events/main/audience.fixture";
import { signedInDevice } from "./hub-connection.fixture";
import { hubCompanionHandlers } from "./hub-handlers";

async function handlersOfMika() {
  const connection = await signedInDevice();
  const { audience, delivery } = listeningAudience();
  const openHubChat = vi.fn(async () => {});
  const handlers = hubCompanionHandlers({ connection, delivery, openHubChat });
  // The payload goes in as the handler receives it, after any shaping of a page's arguments.
  const call = async (method: keyof typeof handlers, payload?: unknown) =>
    handlers[method](payload, { role: "pet", values: [payload] });
  return { ...connection, audience, openHubChat, call };
}

const inSession = { sessionId: "s" };
const resign = { actionId: "a", kind: "resign", expectedRevision: 0 };

// The expected text shows which check refused. Most rows stop at the handler's own parser, but the
// session `..` gets past that one and ends as `malformedRequest`, and `session.ended` sits in a
// well-formed request whose command is not allowed. The long appearance has 4096 characters, which
// are 8192 bytes in UTF-8.
it.each([
  ["updateHubCompanionProfile", {}, "malformedRequest"],
  ["updateHubCompanionProfile", { desk: {} }, "malformedRequest"],
  ["updateHubCompanionProfile", { enabled: true, admin: true }, "malformedRequest"],
  ["updateHubCompanionProfile", { appearance: "é".repeat(4096) }, "malformedRequest"],
  ["createHubCompanionConversation", { targetMembershipId: "m", mode: "group" }, "malformedChatPartner"],
  ["getHubCompanionConversationThread", { conversationId: "c", before: null }, "malformedThreadRequest"],
  ["sendHubCompanionConversationMessage", { conversationId: "c", body: " \n " }, "malformedMessage"],
  ["listHubCompanionSessions", {}, "malformedSessionsQuery"],
  ["createHubCompanionSession", { targetMembershipId: "m", kind: "game" }, "malformedSessionRequest"],
  ["acceptHubCompanionSession", { ...inSession, action: "decline" }, "malformedSessionResponse"],
  ["getHubCompanionGomokuSnapshot", { sessionId: "a/b" }, "malformedGomokuSession"],
  ["getHubCompanionGomokuSnapshot", { sessionId: ".." }, "malformedRequest"],
  ["submitHubCompanionGomokuInput", { ...inSession, input: { ...resign, row: 1 } }, "malformedGomokuInput"],
  ["listHubCompanionSessionEvents", { ...inSession, after: "soon" }, "malformedEventsQuery"],
  ["sendHubCompanionCommand", inSession, "malformedCommandRequest"],
  ["sendHubCompanionCommand", { ...inSession, command: { type: "session.ended" } }, "commandNotAllowed"],
  ["openHubChat", { conversationId: null, mode: "dm" }, "malformedChatTarget"],
] as const)("%s refuses case %# and sends nothing", async (method, payload, message) => {
  const { hub, call } = await handlersOfMika();
  await expect(call(method, payload)).rejects.toMatchObject({ message });
  expect(hub.callsTo("")).toEqual([]);
});

it("tells a page the hub's refusal, and nothing of any other failure", async () => {
  const { call, openHubChat } = await handlersOfMika();
  // Both calls leave out the payload, which their parsers accept.
  expect([await call("listHubCompanionSessions"), await call("openHubChat")]).toEqual([[], true]);
  // The request is well formed, but the hub has no session `s`, and its own reason reaches the
  // page.
  await expect(call("getHubCompanionGomokuSnapshot", inSession)).rejects.toMatchObject({ message: "notFound" });
  // A plain `Error` is neither a refusal by the hub nor a `TypeError`, so the page gets the
  // general text and nothing of this message.
  openHubChat.mockRejectedValue(new Error("ERR_FAILED loading an address"));
  await expect(call("openHubChat")).rejects.toMatchObject({ message: "companionUnavailable" });
});

it("believes the hub rather than the stored credential in the bootstrap", async () => {
  const { call, apiClient } = await handlersOfMika();
  // The device still holds its saved grant, so the stored state alone would not say `expired`.
  const refused = { configured: true, authenticated: false, endpoint: "", profile: null } as const;
  vi.spyOn(apiClient, "getConnectionState").mockResolvedValue(refused);
  expect(await call("getHubCompanionBootstrap")).toMatchObject({ auth: { state: "expired", message: "unauthorized" } });
});

it("pushes every listed event once, but has the pet act only on what a friend has just done", async () => {
  const { hub, call, audience } = await handlersOfMika();
  const { mika, noor } = hub.accounts;
  const session = hub.sessions.invite(noor, mika, "dice").accept(mika);
  // At 25 seconds old, this action still belongs to the page of events but comes too late for the
  // pet to play.
  session.post(noor, "pet.action", { actionId: "slap" }, { createdAt: new Date(Date.now() - 25_000).toISOString() });
  // This is the account's own event, so the pet shows no bubble for it.
  session.post(mika, "bubble.show", { text: "My own", ttlMs: 500 });
  session.post(noor, "pet.action", { actionId: "headPat" });

  // Null and undefined both mean reading from the start, so the same five events come back twice.
  for (const after of [null, undefined]) {
    const page = await call("listHubCompanionSessionEvents", { sessionId: session.id, after });
    expect(page).toMatchObject({ events: { length: 5 } });
  }
  // Three pushes after two readings show that the second one pushed nothing again.
  expect(audience.tellWindows).toHaveBeenCalledTimes(3);
  // Only the fresh `headPat` from the friend is played, as `remoteHeadPat`.
  expect([audience.play.mock.calls, audience.showSpeechBubble.mock.calls]).toEqual([[["remoteHeadPat"]], []]);
});
