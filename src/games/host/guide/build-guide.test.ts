/*
 * Checks the guides in English: for each game id three steps, at least one quick key, no brace
 * left over and the shared keys in their order; for the claw game, that the two friends see the
 * seats swapped and different numbers of keys.
 */
import { expect, it } from "vitest";
import { DESKTOP_GAME_IDS } from "../../../companions/games/desktop-games";
import { buildGameGuide } from "./build-guide";

const solo = { mode: "solo", aiDifficulty: "artificial-idiot" } as const;

it.each(DESKTOP_GAME_IDS)("the guide of %s has three steps, a quick key and every figure filled in", (type) => {
  const { steps, bindings, utilities, goal, tip } = buildGameGuide({ ...solo, type }, "en");
  expect(steps).toHaveLength(3);
  expect(bindings.some(({ isQuick }) => isQuick)).toBe(true);
  // A brace in the joined texts would be a placeholder without its figure.
  expect([goal, tip, ...steps.flatMap(Object.values)].join()).not.toMatch(/[{}]/);
  expect(utilities.flatMap(({ keys }) => keys)).toEqual(["P", "R", "Esc"]);
});

it("gives the hider and the seeker their own seats and keys", () => {
  const guideOf = (role: "host" | "guest") => buildGameGuide({ ...solo, type: "claw", mode: "hub-friend" }, "en", role);
  expect(guideOf("host")).toMatchObject({ roles: ["A · Secret keeper", "B · Toy hunter"], bindings: { length: 1 } });
  expect(guideOf("guest")).toMatchObject({ roles: ["B · Toy hunter", "A · Secret keeper"], bindings: { length: 4 } });
});
