import { expect, test } from "vitest";
import { NEUTRAL_PLAYER_INPUT, type PlayerInput } from "../kit/player-input";
import { nearestHole } from "./garden-layout";
import { PointerAim } from "./pointer-aim";
import { createWhackState, stepWhackDuel } from "./rules";
import type { WhackDuelState } from "./state";

test("a click strikes once at the nearest hole, and a key then takes the aim back", () => {
  const pointer = new PointerAim();
  const frame = (state: WhackDuelState, keys: Partial<PlayerInput> = {}) =>
    stepWhackDuel(state, 250, { p1: pointer.addTo({ ...NEUTRAL_PLAYER_INPUT, ...keys }) });
  const start = createWhackState({ seed: 1, mode: "local", startingMoleId: "p2" });

  pointer.click(nearestHole(700, 300), "quick");
  const struck = frame({ ...start, phase: "playing" });
  expect(struck.events).toMatchObject([{ type: "hammer-miss", holeIndex: 5 }]);

  const later = frame(frame(frame(struck, { moveX: -1 })));
  expect(later).toMatchObject({ hammer: { aimHoleIndex: 4 }, scores: { p1: { misses: 1 } } });
});
