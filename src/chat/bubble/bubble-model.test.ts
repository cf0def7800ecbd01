/*
 * Runs BubbleModel against the hub of the chat fixture and follows it through loading, sending,
 * changes of partner and failures. Nothing is loaded until a test calls account.load; the model
 * then turns to a partner and opens the chat by itself, which settled waits for. Failures are
 * queued on hub.faults ahead of the request that is to meet them.
 */
import { expect, it, vi } from "vitest";
import { answering } from "../../../services/hub/faults";
import { authStatus } from "../../hub/auth/auth-status";
import { chatAtHub } from "../chat.fixture";
import { parseChatRoute } from "../chat-route";
import { BubbleModel } from "./bubble-model";

async function bubbleAt(query = "") {
  const { options, ...world } = await chatAtHub();
  const speak = vi.fn();
  const bubble = new BubbleModel(parseChatRoute(`#/conversation?${query}`), { ...options, speak });
  // The model does not await the opening, so the tests must. With no partner this returns at once,
  // and its value is null despite the assertion.
  const settled = async () => {
    await vi.waitUntil(() => !bubble.state.chat?.state.isOpening, 20_000);
    return bubble.state.chat!;
  };
  const reopened = () => new BubbleModel(parseChatRoute(`#/conversation?${query}`), { ...options, speak });
  return { ...world, bubble, speak, settled, reopened };
}

it("has the pet say each new reply of the Echomate, but none that comes after the user has turned away", async () => {
  const { bubble, speak, settled } = await bubbleAt();
  await bubble.account.load();
  const chat = await settled();
  chat.write("One");
  await bubble.send();
  chat.write("Two");
  // Left unawaited so that the choice falls while the reply is under way. No friend is chosen, so
  // the current chat becomes null, and send drops the second reply because its chat is no longer
  // the current one.
  const sending = bubble.send();
  bubble.choose({ mode: "friend" });
  await sending;
  expect(speak.mock.calls).toEqual([[expect.stringContaining("One")]]);
  expect(bubble.state.chat).toBeNull();
});

it.each([
  ["member:noor", "member:noor"],
  ["member:theo", null],
  ["../noor", null],
])("opens the route's friend %s only when listed", async (target, friendId) => {
  const { bubble, settled } = await bubbleAt(`mode=friend&target=${target}`);
  await bubble.account.load();
  await settled();
  expect(bubble.state.friendId).toBe(friendId);
  expect(bubble.state.chat?.state.thread?.title).toBe(friendId ? "Noor" : undefined);
});

it("comes back with the hub, and keeps its draft when the token is renewed", async () => {
  const { hub, bubble, settled } = await bubbleAt();
  // Each fault stops a different step. The first makes the load fail; the first poll then
  // refreshes the account, which opens the chat and meets the second fault. The second poll finds
  // no conversation yet and opens the chat again.
  hub.faults.next("/profile", answering(503, {}));
  hub.faults.next("/conversations", answering(503, {}));
  await bubble.account.load();
  expect(bubble.account.state.phase).toBe("error");
  await bubble.poll();
  const chat = await settled();
  expect(chat.state.failure?.step).toBe("open");
  await bubble.poll();
  expect(chat.state).toMatchObject({ failure: null, thread: { messages: [] } });

  chat.write("Half a thought");
  // The single fault is used up in the first pass, so the second renewal gets its contacts. The
  // same chat must stay in both.
  hub.faults.next("/contacts", answering(503, {}));
  for (const _renewal of ["fails", "succeeds"]) {
    await bubble.account.followSignIn(authStatus("connected"));
    expect([bubble.account.state.phase, bubble.state.chat?.state.draft]).toEqual(["ready", "Half a thought"]);
  }
});

it("keeps what is typed to one partner while the user looks at another, and until the chat is opened again", async () => {
  const { bubble, settled, reopened } = await bubbleAt();
  await bubble.account.load();
  (await settled()).write("For the Echomate alone");
  bubble.choose({ mode: "friend", friendId: "member:noor" });
  expect((await settled()).state).toMatchObject({ draft: "", thread: { title: "Noor" } });
  bubble.choose({ mode: "ai" });
  expect(bubble.state.chat?.state.draft).toBe("For the Echomate alone");

  const later = reopened();
  await later.account.load();
  expect(later.state.chat?.state.draft).toBe("For the Echomate alone");
  later.state.chat?.write("For the Echomate alone, still");
  // Both models were given the same keptField, so what is written in one must show in the other.
  expect(bubble.state.chat?.state.draft).toBe("For the Echomate alone, still");
});
