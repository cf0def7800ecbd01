import { expect, it, vi } from "vitest";
import { chatAtHub } from "../chat.fixture";
import { parseChatRoute } from "../chat-route";
import { FriendsModel } from "./friends-model";
import { currentSessions } from "./friends-wording";

async function pageAt(query = "") {
  const { options, ...world } = await chatAtHub();
  const page = new FriendsModel(options);
  page.turnTo(parseChatRoute(`#/conversation?${query}`));
  await page.account.load();
  // The model opens the chat without being awaited, so loading the account is not enough to wait
  // for. While there is no chat the value is undefined, which keeps the wait going.
  await vi.waitUntil(() => page.state.chat?.state.isOpening === false, 20_000);
  return { ...world, page };
}

// Theo is not among Mika's contacts, so that target falls back to the Echomate, or with
// "active-friend" to the first contact.
it.each([
  ["", "Mika’s Echomate"],
  ["target=member:noor", "Noor"],
  ["target=member:theo", "Mika’s Echomate"],
  ["target=member:theo&mode=active-friend", "Noor"],
])("opens the route %j at %s", async (query, title) => {
  const { page } = await pageAt(query);
  expect(page.state.chat?.state.thread?.title).toBe(title);
});

it("turns to the friend that an open page is asked for, and to the Echomate without one", async () => {
  const { page, mika, noor } = await pageAt();
  for (const friend of [noor, mika, noor]) {
    page.turnTo(parseChatRoute(`#/conversation?target=${friend.membershipId}`));
    // The selection and the chat are set before the first await in `open`, so they can be checked
    // at once.
    expect(page.state).toMatchObject({
      selection: friend.membershipId,
      chat: { partner: { mode: friend === mika ? "echomate" : "dm" } },
    });
  }
});

it("lists the newest of a friend's games first, and of one kind only that", async () => {
  const { page, hub, mika, noor } = await pageAt("target=member:noor");
  // Of the two dice invitations only the later one is kept, hence two sessions from three.
  const [, dice, rps] = (["dice", "dice", "rps"] as const).map((gameId) => hub.sessions.invite(noor, mika, gameId));
  await page.state.chat?.refresh();
  expect(currentSessions(page.state.chat!.state.sessions).map(({ id }) => id)).toEqual([rps!.id, dice!.id]);
});

it("keeps an unsent text with its conversation, and leaves a friend who is gone from the list", async () => {
  const { page, mika, noor } = await pageAt("target=member:noor");
  page.state.chat?.write("For Noor alone");
  // Selecting closes the conversation even when the entry stays the same.
  page.select(noor.membershipId);
  expect(page.state.chat).toBeNull();
  await page.open("echomate");
  expect(page.state.chat?.state.draft).toBe("");
  await page.open("dm");
  await page.account.load();
  expect(page.state.chat?.state.draft).toBe("For Noor alone");

  mika.friends.delete(noor);
  await page.account.refresh();
  // The route's entry was opened before, so the fallback is only selected and its chat stays null.
  expect(page.state).toMatchObject({ selection: mika.membershipId, chat: null });
});

it("opens the hub's page of the conversation, else of the friend, and says when it can't", async () => {
  const { page, noor, openHubChat } = await pageAt();
  const { conversationId } = page.state.chat!.state;
  await page.openWeb();
  page.select(noor.membershipId);
  openHubChat.mockRejectedValueOnce(new Error("Offline"));
  await page.openWeb();
  expect(openHubChat.mock.calls).toEqual([
    [{ conversationId }],
    [{ targetMembershipId: noor.membershipId, mode: "dm" }],
  ]);
  expect(page.state.isWebUnavailable).toBe(true);
});
