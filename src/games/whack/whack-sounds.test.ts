/*
 * Checks that toneOf gives a newly laid decoy a tone when p1 lays it, and none for p2.
 */
import { expect, test } from "vitest";
import { toneOf } from "./whack-sounds";

test("a decoy sounds for the player who lays it, and not for the one who hunts", () => {
  const soundsFor = (actorId: "p1" | "p2") =>
    toneOf({ id: 1, type: "decoy-created", actorId, holeIndex: 4 }) !== undefined;
  expect([soundsFor("p1"), soundsFor("p2")]).toEqual([true, false]);
});
