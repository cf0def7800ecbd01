/*
 * Checks which horizontal direction comes out when a dash is aimed for a fish that looks left, at
 * heading -1.
 */
import { expect, it } from "vitest";
import { NEUTRAL_PLAYER_INPUT, type PlayerInput } from "../kit/player-input";
import { withDashAimed } from "./fishing-input";

// The case "straight up" expects 0, since moveY alone already counts as steering and the heading
// must not bend it.
it.each<[string, Partial<PlayerInput>, number]>([
  ["to where the fish looks", { secondaryPressed: true }, -1],
  ["where the player steers", { secondaryPressed: true, moveX: 1 }, 1],
  ["straight up", { secondaryPressed: true, moveY: -1 }, 0],
  ["nowhere without its key", { primaryHeld: true }, 0],
])("aims a dash %s", (_, keys, moveX) => {
  expect(withDashAimed({ ...NEUTRAL_PLAYER_INPUT, ...keys }, -1).moveX).toBe(moveX);
});
