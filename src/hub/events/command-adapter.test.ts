/*
 * Follows hub events through HubCommandAdapter to the dispatch that comes out, or to null. The
 * table cases build a new adapter each time, because they share the id "e" and a common adapter
 * would drop the later ones as repeats. The last test keeps a single adapter, since its memory of
 * ids is what is being tested.
 */
import { expect, it } from "vitest";
import type { HubSessionEvent } from "../records/sessions";
import { HubCommandAdapter } from "./command-adapter";

const eventOf = (type: string, payload: object, id = "e") => ({ id, type, payload }) as HubSessionEvent;
const position = { surfaceId: "desk", xNorm: 0, yNorm: 1 };
const dice = { gameId: "dice" };

it.each([
  ["pet.expression", { expressionId: "heart-eyes" }, { type: "play-animation", animationState: "exprHeartEyes" }],
  ["pet.move.preview", position, { type: "set-virtual-position", preview: true, position }],
  ["bubble.show", { text: " hi ", ttlMs: 500 }, { type: "show-speech", text: "hi", ttlMs: 500 }],
  ["game.accept", { ...dice, inviteId: "i" }, { type: "game-accepted", ...dice, inviteId: "i" }],
  ["game.input", { ...dice, input: { at: { seat: 1 } } }, { type: "game-input", ...dice, input: { at: { seat: 1 } } }],
])("dispatches %s", (type, payload, dispatch) => {
  expect(new HubCommandAdapter().routeServerEvent(eventOf(type, payload))).toEqual({ ...dispatch, eventId: "e" });
});

// Several rows sit just past a limit: 1.01 exceeds 1, and 15,001 ms exceeds 15,000. In the last
// row, {"a":"…"} adds 8 bytes to 4089 letters, making 4097 where 4096 are allowed.
it.each([
  ["session.accepted", {}],
  ["pet.action", { actionId: "constructor" }],
  ["pet.move.commit", { ...position, xNorm: 1.01 }],
  ["bubble.show", { text: "hi", ttlMs: 15_001 }],
  ["bubble.show", { text: "😀".repeat(101), ttlMs: 500 }],
  ["bubble.clear", { text: "hi" }],
  ["game.start", { ...dice, type: "game.leave" }],
  ["game.input", { ...dice, input: { seat: "host" } }],
  ["game.state", { ...dice, state: { a: "x".repeat(4089) } }],
])("dispatches nothing for a faulty %s (case %#)", (type, payload) => {
  expect(new HubCommandAdapter().routeServerEvent(eventOf(type, payload))).toBeNull();
});

it("dispatches an event once, whatever its id looks like, until 1024 others have come", () => {
  const adapter = new HubCommandAdapter();
  const isDispatched = (id: string) => adapter.routeServerEvent(eventOf("bubble.clear", {}, id)) !== null;
  expect(isDispatched("an odd id/é")).toBe(true);
  for (let other = 1; other < 1024; other++) isDispatched(String(other));
  // The first id and 1 to 1023 fill the memory exactly, so the repeat is refused. Then "1024"
  // pushes out the oldest, and the odd id passes again. The array is evaluated from left to right,
  // which this relies on.
  expect([isDispatched("an odd id/é"), isDispatched("1024"), isDispatched("an odd id/é")]).toEqual([false, true, true]);
});
