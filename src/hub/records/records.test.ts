/*
 * Runs sample records through the parsers of contacts, sessions, session events and gomoku
 * results. Small valid records are declared once, and each test spreads changes over them, through
 * `sent` where a member has to vanish. The tests cover what is filled in, which older names are
 * understood, and which single faults refuse a whole record.
 */
import { expect, it } from "vitest";
import { GomokuMatch } from "../../../services/hub/gomoku";
import { normalizeTimestamp } from "../values";
import { parseGomokuResult } from "./gomoku";
import { parseHubContact } from "./people";
import { parseHubSession, parseHubSessionEvent } from "./sessions";

/**
 * Has milliseconds and a Z, so epoch milliseconds turned back into ISO text give this very string.
 */
const TIME = "2026-01-02T03:04:05.000Z";
const person = { id: "m", userId: null, displayName: "Noor", avatar: { color: null, appearance: null } };
const contact = { ...person, profile: null, presence: { online: true, available: false } };
const session = { id: "s", conversationId: null, kind: "desk_visit", role: "host", state: "active", createdAt: TIME };
const game = { id: "dice", title: "Dice", authority: "session_relay" };
const event = { id: "e", sessionId: "s", type: "bubble.clear", clientEventId: null, payload: {}, createdAt: TIME };
/**
 * Comes from the service's own match, so the parser is held to what the rules produce.
 */
const result = new GomokuMatch("s").submit("host", { actionId: "a", kind: "resign", expectedRevision: 0 });

/** As it comes over the wire: a member that is undefined is absent. */
const sent = (record: object, change: object) => JSON.parse(JSON.stringify({ ...record, ...change }));

// A `userId` of 7 and a `status` one unit over its limit of 80 read as null instead of refusing
// the contact.
it("fills in what a contact leaves out, and drops what is not known", () => {
  expect(parseHubContact({ ...contact, userId: 7, status: "x".repeat(81), unknown: true })).toEqual({
    ...contact,
    membershipId: "m",
    avatar: { ...contact.avatar, assetVersion: null },
    presence: { ...contact.presence, lastSeenAt: null },
    capabilities: { chatEchomate: false },
    relationship: null,
    status: null,
  });
});

// The null `state` gives way to `status`, the lone `guest` becomes the list of participants, and
// `requestedAt` fills both times.
it("understands an older hub's words for a session", () => {
  const older = {
    kind: "desktop",
    state: null,
    status: "requested",
    createdAt: undefined,
    requestedAt: Date.parse(TIME),
    guest: { ...person, displayName: undefined, name: "Noor" },
    game: { gameId: "dice", gameType: "Dice", authority: "session_relay" },
  };
  expect(parseHubSession(sent(session, older))).toMatchObject({
    kind: "desk_visit",
    state: "pending",
    createdAt: TIME,
    updatedAt: TIME,
    participants: [{ membershipId: "m", displayName: "Noor" }],
    game: { ...game, revision: null },
  });
});

// Each row is a valid record, its parser and changes applied one at a time. The deep payload shows
// the limit: the value of `d` sits at depth 5, where a text passes but even an empty object fails.
it.each([
  [
    contact,
    parseHubContact,
    [{ profile: undefined }, { userId: undefined }, { membershipId: "" }, { capabilities: null }],
  ],
  [contact, parseHubContact, [{ avatar: { color: null } }, { displayName: "" }]],
  [session, parseHubSession, [{ kind: "game" }, { state: "paused", status: "active" }, { participants: [{}] }]],
  [{ ...session, game }, parseHubSession, [{ game: { ...game, title: null } }, { game: { ...game, id: "chess" } }]],
  [event, parseHubSessionEvent, [{ clientEventId: undefined }, { expiresAt: "soon" }, { payload: [] }]],
  [
    { ...event, payload: { a: { b: { c: { d: "deep" } } } } },
    parseHubSessionEvent,
    [{ payload: { a: { b: { c: { d: {} } } } } }, { payload: { "1st": 1 } }, { payload: { a: Array(33).fill(0) } }],
  ],
  [
    result,
    parseGomokuResult,
    [{ revision: 2 }, { snapshot: { ...result.snapshot, board: result.snapshot.board.slice(1) } }],
  ],
])("takes record %# whole, and not at all with one fault", (record, parse, faults) => {
  // The unchanged record has to pass first, or the refusals below would prove nothing.
  expect(parse(record)).not.toBeNull();
  // Keeps the faults that were wrongly accepted, so a failure shows which they are.
  expect(faults.filter((fault) => parse(sent(record, fault)) !== null)).toEqual([]);
});

// The fourth number is one millisecond past the latest time a Date can hold.
it("knows no time that a date can't hold", () => {
  expect([0, -1, 1.5, 8.64e15 + 1, "soon"].map(normalizeTimestamp)).toEqual(Array(5).fill(null));
});
