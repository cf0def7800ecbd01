/*
 * Runs `HubChat` against the fixture's hub to check paging, sending, sessions and windows that
 * close too early. Each test starts from `withNoor`, which opens a conversation whose partner can
 * write at will, and then compares the chat's state with what the hub holds. Faults are queued by
 * path, either to fail a request or to hold back its answer, and further windows are further chats
 * over the same kept draft.
 */
import { expect, it, vi } from "vitest";
import { answering } from "../../services/hub/faults";
import { chatAtHub } from "./chat.fixture";
import { HubChat } from "./hub-chat";

const DOWN = answering(503, {});

/**
 * The partner's messages are numbered in the order of writing, across all calls of `noorWrites`,
 * so a gap or a double shows when the bodies are compared.
 */
async function withNoor(earlierMessages = 0) {
  const { hub, options, mika, noor } = await chatAtHub();
  const conversation = hub.conversations.open(mika, noor);
  let written = 0;
  const noorWrites = (count: number) => {
    for (let left = count; left > 0; left--) conversation.send(noor, String(++written));
  };
  noorWrites(earlierMessages);
  const partner = { targetMembershipId: noor.membershipId, mode: "dm" } as const;
  const openWindow = () => {
    // Asked for anew by each window under the same key, so that a test can cut off one window's
    // field and leave the others working.
    const kept = options.keptField("Noor");
    return { chat: new HubChat(partner, { ...options, kept, listsSessions: true }), kept };
  };
  const { chat, kept } = openWindow();
  const bodies = () => chat.state.thread?.messages.map(({ body }) => body);
  return { hub, mika, noor, chat, kept, openWindow, noorWrites, bodies };
}

const upTo = (count: number) => Array.from({ length: count }, (_, index) => String(index + 1));

it("pages back to the first message although it syncs in between, and across a gap", async () => {
  const { chat, noorWrites, bodies } = await withNoor(120);
  await chat.open();
  // The lengths fit pages of 50: opening shows 71 to 120, the first older page makes it 100
  // messages, and the second brings the last 20. The poll in between must not drop what was paged
  // in.
  for (const length of [100, 120]) {
    await chat.loadOlder();
    await chat.poll();
    expect(bodies()).toHaveLength(length);
  }
  expect(chat.state.thread?.nextBefore).toBeNull();

  // 70 are more than one page, so the poll brings 121 to 190 only in part, from 141 on. The next
  // older page has to fill in 121 to 140 without doubling what is already there.
  noorWrites(70);
  await chat.poll();
  await chat.loadOlder();
  expect(bodies()).toEqual(upTo(190));
});

it("shows the thread when the sessions can't be listed, and accepts an invitation once they can", async () => {
  const { hub, mika, noor, chat, bodies } = await withNoor(2);
  const invitation = hub.sessions.invite(noor, mika);
  // Only the listing of sessions fails. The chat turns that into null and keeps the list it had,
  // so neither `failure` nor `hasSyncIssue` is set.
  hub.faults.next("/sessions", DOWN);
  await chat.open();
  expect(bodies()).toEqual(upTo(2));
  expect(chat.state).toMatchObject({ failure: null, hasSyncIssue: false, sessions: [] });
  await chat.poll();
  await chat.accept(invitation.id);
  expect(chat.state.sessions).toMatchObject([{ id: invitation.id, state: "active" }]);
});

it("keeps messages and draft while the hub is away, and sends once when it is back", async () => {
  const { hub, chat, bodies } = await withNoor(1);
  await chat.open();
  chat.write("  Tea?  ");
  // Two faults, one for the poll and one for the send, so that the sends further down get through.
  hub.faults.next("/messages", DOWN, DOWN);
  await chat.poll();
  await chat.send();
  expect(chat.state).toMatchObject({ draft: "  Tea?  ", hasSyncIssue: true, failure: { step: "send" } });
  // The first call puts the message on its way before it waits for the hub, so the second finds
  // `isSending` set and returns without a request.
  await Promise.all([chat.send(), chat.send()]);
  expect(chat.state).toMatchObject({ draft: "", hasSyncIssue: false, failure: null });
  expect(bodies()).toEqual(["1", "Tea?"]);
});

it.each([
  ["arrives", undefined, "are you in?"],
  ["does not arrive", 503, "Tea?\nare you in?"],
])("keeps what is typed while a message is on its way that %s", async (_outcome, status, left) => {
  const { hub, chat, kept } = await withNoor();
  await chat.open();
  chat.write("Tea?");
  let answer = () => {};
  // Holds the answer back until `answer()` is called. With an undefined status the message then
  // arrives; with 503 it fails.
  hub.faults.next("/messages", { until: new Promise<void>((resolve) => (answer = resolve)), status });
  const sending = chat.send();
  // The text has left the visible draft, but the kept one still has it, so closing the window now
  // would not lose it.
  expect([chat.state.draft, kept.draft.load()]).toEqual(["", "Tea?"]);
  chat.write("are you in?");
  // Does nothing, as the first message is still on its way; the new text simply stays in the
  // draft.
  await chat.send();
  expect([chat.state.draft, kept.draft.load()]).toEqual(["are you in?", "Tea?\nare you in?"]);
  answer();
  await sending;
  expect([chat.state.draft, kept.draft.load()]).toEqual([left, left]);
});

it.each([
  ["arrives", undefined, "are you in?"],
  ["does not arrive", 503, "Tea?\nare you in?"],
])("knows in every window of a message that %s when its own has been closed", async (_outcome, status, left) => {
  const { hub, chat, kept, openWindow } = await withNoor();
  const beside = openWindow().chat;
  await Promise.all([chat.open(), beside.open()]);
  chat.write("Tea?");
  let answer = () => {};
  hub.faults.next("/messages", { until: new Promise<void>((resolve) => (answer = resolve)), status });
  const calls = hub.callsTo("/messages").length;
  const sending = chat.send();
  // The request has to be out before the window counts as closed, otherwise no message would be on
  // its way.
  await vi.waitUntil(() => hub.callsTo("/messages").length > calls);
  // Plays the closing of the window: its chat still runs in this process, but can no longer store
  // how the sending ended, so the other windows have to learn it from the thread.
  for (const part of [kept.draft, kept.leaving]) part.keep = () => {};

  const reopened = openWindow().chat;
  const opening = reopened.open();
  // `open()` shows the thread first and then settles the message left behind, which depends on the
  // held answer. Awaiting `open()` here would therefore come too early.
  await vi.waitUntil(() => reopened.state.thread);
  expect(beside.state).toMatchObject({ draft: "", isSending: true });
  reopened.write("are you in?");
  await reopened.send();
  answer();
  await Promise.all([sending, opening, beside.poll()]);
  const failure = status ? { step: "send" } : null;
  expect([reopened.state, beside.state]).toMatchObject(Array(2).fill({ draft: left, isSending: false }));
  expect(reopened.state).toMatchObject({ failure });
  expect(openWindow().chat.state).toMatchObject({ draft: left, isSending: false });
});

it("finds a message that has arrived although much was written since its window was closed", async () => {
  const { chat, kept, openWindow, noorWrites } = await withNoor(1);
  await chat.open();
  chat.write("Tea?");
  const sending = chat.send();
  for (const part of [kept.draft, kept.leaving]) part.keep = () => {};
  await sending;
  // Pushes the sent message off the newest page, so the chat has to look through older pages, back
  // to the time noted when the message left.
  noorWrites(120);
  const reopened = openWindow().chat;
  await reopened.open();
  expect(reopened.state).toMatchObject({ draft: "", isSending: false, failure: null });
});

it.each([" \n ", "x".repeat(4001)])("sends neither a blank nor an overlong text (%#)", async (draft) => {
  const { chat, bodies } = await withNoor();
  await chat.open();
  chat.write(draft);
  await chat.send();
  // `send` returns before any request for such texts, so the thread stays empty and no failure is
  // set.
  expect([bodies(), chat.state.failure]).toEqual([[], null]);
});

it("relays the start of a message to a running desk visit only, without halving a character", async () => {
  const { hub, mika, noor, chat } = await withNoor();
  const visit = hub.sessions.invite(mika, noor);
  await chat.open();
  const relayed = async () => {
    // The emoji takes two UTF-16 units, the 200th and the 201st. A cut after 200 would keep half
    // of it, so the relayed text ends after the 199 letters.
    chat.write(`${"a".repeat(199)}🧸 and more`);
    await chat.send();
    return hub.callsTo("").filter(({ body }) => body.includes("bubble.show"));
  };
  // The visit is only an invitation so far, so nothing may be relayed.
  expect(await relayed()).toEqual([]);
  visit.accept(noor);
  const payloads = (await relayed()).map(({ body }) => JSON.parse(body).payload);
  expect(payloads).toEqual([{ text: "a".repeat(199), ttlMs: 12_000 }]);
});
