/*
 * Checks which clips a companion plays for a given state of the fight. The states come from the
 * arena fixture, pass through bodyPose and end in roleOf, so the tests cover both.
 */
import { expect, test } from "vitest";
import { faceMoodForState } from "../../../character/overlays/state-moods";
import { facingOff, hasLanded, play, swing } from "../rules/arena.fixture";
import { bodyPose } from "./body-pose";
import { roleOf } from "./combat-acting";

test("a companion acts out what its fighter does, always to the right", () => {
  const struck = play(swing(facingOff(90), -1), hasLanded);
  const parrying = play(facingOff(90), 100, { parryPressed: true });
  const roles = (state: typeof struck, isHuman = true) =>
    Object.values(state.fighters).map((fighter) =>
      roleOf(state, fighter, bodyPose(state, fighter, false, false), { isHuman, isLying: false }),
    );
  // Roles come in the order of the fighters, the player first: one strikes, the other winces.
  expect(roles(struck)).toMatchObject([{ state: "weapon:moon-curved-blade:upRight" }, { state: "getHit" }]);
  expect(roles(struck, false)).toMatchObject([{ state: "punch" }, { state: "getHit" }]);
  expect(roles(parrying)[0]).toMatchObject({ state: "shield:oak-iron-shield:parry" });
});

test.each([
  ["doll", { isHuman: true, isLying: false }],
  ["bird", { isHuman: false, isLying: false }],
  ["four-legged animal", { isHuman: false, isLying: true }],
])("a beaten %s is dazed", (_, kind) => {
  const state = facingOff(90);
  // Only hp is changed, without a winner or an impact, which is enough for bodyPose to choose
  // "down".
  const beaten = { ...state.fighters.player, hp: 0 };
  const { state: acted, look } = roleOf(state, beaten, bodyPose(state, beaten, false, false), kind);
  // The lying animal brings its own look; the others get their face from the state they play.
  expect(look ?? faceMoodForState(acted, 1)).toMatchObject({ eyes: "spiral" });
});
