import { describe, expect, it, vi } from "vitest";
import { answering, FAULTS } from "../../../services/hub/faults";
import { openHub } from "../../../services/hub/stand-in.fixture";
import { DESKTOP_GAME_IDS } from "../../companions/games/desktop-games";
import { HttpClient } from "../../shell/main/http-client";
import { parseRetryAfter } from "../api-error";
import { HubCompanionApiClient } from "./api-client";
import { newDevice, passTime, signedInDevice } from "./hub-connection.fixture";

async function twoFriends() {
  const { hub, apiClient: mika } = await signedInDevice("mika");
  // Noor joins the hub that Mika's device has opened; with a hub of her own neither would find the
  // other.
  const { apiClient: noor } = await signedInDevice("noor", { hub });
  return { hub, mika, noor, noorId: hub.accounts.noor.membershipId };
}

async function gomokuMatch() {
  const friends = await twoFriends();
  // Mika invites and Noor accepts. That seats Noor as host, who has the first move, and Mika as
  // guest.
  const { id } = await friends.mika.createSession({
    targetMembershipId: friends.noorId,
    kind: "game",
    gameId: "gomoku",
  });
  await friends.noor.respondToSession(id, "accept");
  return { ...friends, id };
}

describe("a request", () => {
  // The status is null where the content of the answer is at fault and not its status. In the last
  // row `contacts` is an object instead of a list, which fails the whole answer; a single bad
  // entry within a list would only be left out.
  it.each([
    [FAULTS.companionUpdateRequired, "companion-update-required", "companionUpdateRequired", 409],
    [FAULTS.friendUpdateRequired, "friend-update-required", "friendUpdateRequired", 409],
    [answering(403, {}), "forbidden", "forbidden", 403],
    [FAULTS.retryAfter(5), "rate-limited", "rateLimited", 429],
    [{ status: 502, body: "<html>" }, "server", "serverUnavailable", 502],
    [answering(422, {}), "server", "requestRefused", 422],
    [FAULTS.brokenJson, "invalid-response", "badContacts", null],
    [answering(200, { contacts: { id: "half" } }), "invalid-response", "badContacts", null],
  ])("answered %j fails with %s, and is not repeated", async (fault, code, message, status) => {
    const { hub, apiClient } = await signedInDevice();
    hub.faults.next("", fault);
    await expect(apiClient.listContacts()).rejects.toMatchObject({
      name: "HubCompanionApiError",
      code,
      message,
      status,
    });
    // A silent retry would show up here as a second call.
    expect(hub.callsTo("")).toHaveLength(1);
  });

  it("parses no answer that would hold up every window for seconds", async () => {
    const { hub, apiClient } = await signedInDevice();
    const parse = vi.spyOn(JSON, "parse");
    // Each place in base 36 is a different key, and the template joins them with commas, so the
    // third body holds one object with 640,000 members. The other two hold two million empty
    // records each.
    const names = Array.from({ length: 640_000 }, (_, place) => `"${place.toString(36)}":0`);
    for (const json of ["{},".repeat(2_000_000), "[],".repeat(2_000_000), `{${names}},`]) {
      hub.faults.next("", { status: 200, body: `{"contacts":[${json}0]}` });
      await expect(apiClient.listContacts()).rejects.toMatchObject({ message: "badContacts" });
    }
    // Brackets in somebody's words are no records.
    hub.faults.next("", answering(200, { contacts: [], note: '\\"['.repeat(500_000) }));
    expect(await apiClient.listContacts()).toEqual([]);
    // Four long answers came in, but only the last was parsed: the other three were refused by
    // their text alone. The escaped quotes in the note check that a bracket inside a string is not
    // taken for the start of a record.
    expect(parse.mock.calls.filter(([text]) => text.length > 1_000_000)).toHaveLength(1);
  });

  it("is not sent without a token, and gives up on a hub that is too slow", async () => {
    const { hub, apiClient, configStore } = await newDevice();
    await expect(apiClient.getProfile()).rejects.toMatchObject({ code: "not-authenticated" });
    // The refusal comes from the client itself, before anything reaches the hub.
    expect(hub.callsTo("")).toEqual([]);

    hub.faults.next("", FAULTS.tooSlow);
    // The new device has no token, so this client is handed a fixed one. Otherwise it would fail
    // with "not-authenticated" and never get as far as its time limit of 100 ms.
    const impatient = new HubCompanionApiClient({
      http: new HttpClient(fetch),
      configStore,
      getAccessToken: async () => "token",
      timeoutMs: 100,
    });
    await expect(impatient.getProfile()).rejects.toMatchObject({ code: "network", message: "timedOut" });
  });

  it("waits for as long as the hub has asked for, unless it is of another kind", async () => {
    const { hub, apiClient } = await signedInDevice();
    hub.faults.next("/sessions", FAULTS.retryAfter(30));
    // The waits add up to 0, 29 and 31 seconds after the refusal. The first call is sent and
    // refused, the second fails without a request, the third is sent: two calls to /sessions.
    // Contacts are another kind of request and go out all three times.
    for (const waitMs of [0, 29_000, 2000]) {
      passTime(waitMs);
      await apiClient.listSessions().catch((error) => expect(error).toMatchObject({ code: "rate-limited" }));
      await apiClient.listContacts();
    }
    expect([hub.callsTo("/sessions").length, hub.callsTo("/contacts").length]).toEqual([2, 3]);
  });

  it("does not follow a redirect with the refresh token", async () => {
    const [{ hub, apiClient, grant }, elsewhere] = [await signedInDevice(), await openHub()];
    // A 307 asks for the same method and body at the new address, so following it would hand the
    // refresh token to another server. A second hub stands there to show that nothing arrives.
    hub.faults.next("", {
      status: 307,
      headers: { Location: `${elsewhere.origin}/api/companion/auth/device/refresh` },
    });
    await expect(apiClient.refreshDeviceAccessToken(grant.refreshToken)).rejects.toMatchObject({ code: "network" });
    expect(elsewhere.callsTo("")).toEqual([]);
  });

  // A number is read as seconds and kept between one second and ten minutes: 0.2 becomes 1000 ms,
  // 1200 becomes 600,000 ms. A date counts from the given time, here 0. Anything else is null.
  it.each([
    ["120", 120_000],
    ["0.2", 1000],
    ["1200", 600_000],
    [new Date(30_000).toUTCString(), 30_000],
    ["soon", null],
    ["", null],
  ])("reads Retry-After %j as %j", (header, waitMs) => {
    expect(parseRetryAfter(header, 0)).toBe(waitMs);
  });
});

it("tells the hub its games at most once a minute, and does not mind a failure of that", async () => {
  const { hub, apiClient } = await signedInDevice();
  hub.faults.next("/devices/current", answering(500, {}));
  // The calls come at 0, 10 and 61 seconds. The first attempt fails but still counts, so the
  // second call sends nothing and only the third tries again: two requests.
  for (const waitMs of [0, 10_000, 51_000]) {
    passTime(waitMs);
    expect(await apiClient.getConnectionState()).toMatchObject({ authenticated: true, endpoint: hub.origin });
  }
  expect(hub.callsTo("/devices/current").map(({ body }) => JSON.parse(body).capabilities.gameIds)).toEqual([
    DESKTOP_GAME_IDS,
    DESKTOP_GAME_IDS,
  ]);
});

it("publishes a profile that friends see", async () => {
  const { mika, noor } = await twoFriends();
  // The hub's answer and the friend's list are both checked: the spaces around the name are gone
  // for the friend too.
  const profile = await mika.updateProfile({ displayName: " Sherlock ", desk: { scene: { lamp: true } } });
  expect(profile.desk).toMatchObject({ scene: { lamp: true }, ownerMembershipId: profile.membershipId });
  expect(await noor.listContacts()).toMatchObject([{ profile: { displayName: "Sherlock" } }]);
});

it("leaves out what it can't read of a list, and only the look of a friend whose client is newer", async () => {
  const { hub, mika, noor } = await twoFriends();
  await noor.updateProfile({ displayName: "Sherlock" });
  const contact = hub.accounts.noor.asContact();
  // The entry is a real contact in which only the appearance can't be read. So a null appearance
  // beside an intact name shows that the fault stays within that one field, while the half contact
  // disappears without failing the list.
  const newer = { ...contact, avatar: { ...contact.avatar, appearance: { badges: Array(33).fill("new") } } };
  hub.faults.next("/contacts", answering(200, { contacts: [{ id: "half" }, newer] }));
  expect(await mika.listContacts()).toMatchObject([{ displayName: "Noor", avatar: { appearance: null } }]);
});

it("chats with a friend page by page, and with the friend's Echomate in private", async () => {
  const { hub, mika, noor, noorId } = await twoFriends();
  const { id } = await mika.createConversation(noorId);
  await mika.sendConversationMessage(id, "  first  ");
  for (let count = 0; count < 50; count++) hub.conversations.get(hub.accounts.noor, id).send(hub.accounts.noor, "more");
  const { nextBefore } = await noor.getConversationThread(id);
  // The cursor of the first page leads to the one message left, and null then marks the beginning
  // of the conversation.
  expect(await noor.getConversationThread(id, nextBefore!)).toMatchObject({
    messages: [{ body: "first", senderName: "Mika", isMine: false }],
    nextBefore: null,
  });

  const echomate = await mika.createConversation(noorId, "echomate");
  const thread = await mika.sendConversationMessage(echomate.id, "Hello");
  expect(thread.messages.map(({ role }) => role)).toEqual(["user", "ai"]);
  // The chat with Noor's Echomate belongs to Mika alone. To Noor it does not even seem to exist.
  await expect(noor.getConversationThread(echomate.id)).rejects.toMatchObject({ code: "not-found" });

  // Both answers are well formed but do not fit the question: the first brings the Echomate thread
  // for the other conversation's id, the second a "dm" where "echomate" was asked for.
  hub.faults.next("", answering(200, { thread }), answering(200, { conversation: { id }, mode: "dm" }));
  await expect(mika.getConversationThread(id)).rejects.toMatchObject({ message: "badThread" });
  await expect(mika.createConversation(noorId, "echomate")).rejects.toMatchObject({ message: "noConversation" });
});

it("tries a message again under its id, so that one which had arrived is not doubled", async () => {
  const { hub, mika, noorId } = await twoFriends();
  const { id } = await mika.createConversation(noorId);
  hub.faults.next("/messages", answering(503, {}));
  await expect(mika.sendConversationMessage(id, "Tea?")).rejects.toMatchObject({ code: "server" });
  await mika.sendConversationMessage(id, "Tea?");
  await mika.sendConversationMessage(id, "Tea?");
  // The whole bodies are compared, and they include the message id. The second try repeats the
  // failed one exactly; after its success the same words are a new message and get a new id.
  const [failed, repeated, another] = hub.callsTo("/messages").map(({ body }) => body);
  expect(repeated).toBe(failed);
  expect(another).not.toBe(failed);
});

it("numbers a session's commands and moves together, and repeats a refused one unchanged", async () => {
  const { hub, mika, noor, id } = await gomokuMatch();
  // The 500 ends the first command for good, while the second command's "unauthorized" is followed
  // by another try within the same call.
  hub.faults.next("/events", answering(500, {}), FAULTS.unauthorized);
  await expect(mika.sendCommand(id, { type: "bubble.clear" })).rejects.toMatchObject({ code: "server" });
  await mika.submitGomokuInput(id, { actionId: "a", kind: "resign", expectedRevision: 0 });
  const position = { surfaceId: "desk", xNorm: 0, yNorm: 1 };
  const { event } = await mika.sendCommand(id, { type: "pet.move.commit", position });

  // The failed command took number 0 and the resignation 1, so this one is 2. Its repeat must
  // carry the same id and number, or the hub would take it for another command.
  const [, refused, repeated] = hub.callsTo("/events");
  expect(repeated!.body).toBe(refused!.body);
  expect(event).toMatchObject({ sequence: 2, payload: position });
  const { events, nextCursor } = await noor.listSessionEvents(id);
  expect(events.at(-1)).toEqual(event);
  expect(await noor.listSessionEvents(id, nextCursor!)).toEqual({ events: [], nextCursor: null });
});

it("plays gomoku to five in a row, with refused moves as results", async () => {
  const { mika: guest, noor: host, id } = await gomokuMatch();
  const place = (player: HubCompanionApiClient, expectedRevision: number, row: number, column: number) =>
    player.submitGomokuInput(id, {
      actionId: `${row}:${column}:${expectedRevision}`,
      kind: "place-stone",
      expectedRevision,
      row,
      column,
    });

  // The rejected move leaves the revision at 0, where the host's first move below starts.
  expect(await place(guest, 0, 7, 7)).toMatchObject({ type: "action.rejected", code: "not-your-turn" });
  // The host fills a diagonal except for step 2, at row 2 and column 12, and the guest answers in
  // the bottom row. Four turns of two moves bring the revision to 8.
  for (const [turn, step] of [0, 1, 3, 4].entries()) {
    await place(host, turn * 2, step, 14 - step);
    await place(guest, turn * 2 + 1, 14, step);
  }
  // This repeats the host's fourth move. It is recognized and not played twice, and the answer
  // carries the revision of now, 8, not the 7 which that move had led to.
  expect(await place(host, 6, 4, 10)).toMatchObject({ type: "action.applied", duplicate: true, revision: 8 });
  expect(await place(host, 7, 2, 12)).toMatchObject({ code: "stale-revision", resyncRequired: true });
  expect(await place(host, 8, 14, 0)).toMatchObject({ code: "occupied-cell" });
  // The missing stone joins both parts of the diagonal into five, so one move yields two events.
  expect(await place(host, 8, 2, 12)).toMatchObject({
    events: [{ type: "gomoku.stone.placed" }, { type: "gomoku.match.finished" }],
  });
  expect(await guest.getGomokuSnapshot(id)).toMatchObject({
    phase: "finished",
    outcome: { winnerSeatId: "host", reason: "five-in-a-row" },
    winningLine: [0, 1, 2, 3, 4].map((row) => ({ row, column: 14 - row })),
  });
});
