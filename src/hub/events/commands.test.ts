/*
 * Checks how an event's type and flat payload are read as a command, with no adapter and so no
 * memory of ids. The casts suffice because the parser looks at nothing but those two members.
 */
import { expect, it } from "vitest";
import type { HubSessionEvent } from "../records/sessions";
import { parseHubEventCommand } from "./commands";

const eventOf = (type: string, payload: object) => ({ type, payload }) as HubSessionEvent;
const position = { surfaceId: "desk", xNorm: 0, yNorm: 1 };
const dice = { gameId: "dice" };

// The move payload arrives flat and is nested under position, and " hi " loses its spaces. A seat
// inside "at" passes, as forbidden names are looked for only at the top level of a game's payload.
it.each([
  ["pet.expression", { expressionId: "heart-eyes" }, { expressionId: "heart-eyes" }],
  ["pet.move.preview", position, { position }],
  ["bubble.show", { text: " hi ", ttlMs: 500 }, { text: "hi", ttlMs: 500 }],
  ["game.accept", { ...dice, inviteId: "i" }, { ...dice, inviteId: "i" }],
  ["game.input", { ...dice, input: { at: { seat: 1 } } }, { ...dice, input: { at: { seat: 1 } } }],
])("reads %s", (type, payload, members) => {
  expect(parseHubEventCommand(eventOf(type, payload))).toEqual({ type, ...members });
});

// The "game.start" row carries a type of its own, which overrides the event's when the members are
// spread. It then reads as a valid "game.leave", and only the final comparison of the types
// rejects it.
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
])("reads nothing in a faulty %s (case %#)", (type, payload) => {
  expect(parseHubEventCommand(eventOf(type, payload))).toBeNull();
});
