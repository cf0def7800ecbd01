/*
 * Checks how two roles are dealt out by round, how a role's holder is found, and how two scores
 * are compared.
 */
import { expect, it } from "vitest";
import { assignMirroredRoles, compareRoundScores, findPlayerForRole } from "./dual-roles";

// Round 1.9 is cut down to 1, which is odd, so the roles are swapped. Both -3 and Infinity count
// as round 0.
it.each([
  [0, "p2"],
  [1.9, "p1"],
  [2, "p2"],
  [-3, "p2"],
  [Infinity, "p2"],
])("gives the first role of round %s to %s when p2 begins", (round, holder) => {
  expect(findPlayerForRole(assignMirroredRoles(["fish", "rod"], "p2", round), "fish")).toBe(holder);
});

it("refuses equal roles and a role that nobody has", () => {
  expect(() => assignMirroredRoles(["rod", "rod"], "p1", 0)).toThrow("two distinct roles");
  // The type argument widens the role to any string; without it, "mole" would not compile.
  expect(() => findPlayerForRole<string>({ p1: "fish", p2: "rod" }, "mole")).toThrow(
    "not assigned in this round: mole",
  );
});

it("lets the higher score win, and no score that is not a number", () => {
  expect([3, 4, 2, Number.NaN].map((p1) => compareRoundScores({ p1, p2: 3 }))).toEqual(["draw", "p1", "p2", "p2"]);
});
