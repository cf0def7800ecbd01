/*
 * Checks that state keys survive a round trip through building and parsing for the whole of both
 * catalogs, that malformed keys are refused, and that the weapon catalog keeps its order.
 */
import { describe, expect, it } from "vitest";
import { ATTACK_DIRECTIONS } from "./attack-directions";
import { SHIELD_ACTIONS, SHIELD_CATALOG } from "./shield-catalog";
import { buildShieldStateKey, buildWeaponStateKey, parseShieldState, parseWeaponState } from "./state-keys";
import { WEAPON_CATALOG } from "./weapon-catalog";
import { WEAPON_FAMILIES } from "./weapon-families";

describe("equipment state keys", () => {
  it("lead back to every weapon and direction", () => {
    for (const weapon of WEAPON_CATALOG) {
      for (const direction of ATTACK_DIRECTIONS) {
        const state = buildWeaponStateKey(weapon.id, direction.id);
        // The parsed state holds the full catalog entries, not just their ids, and the key comes
        // back unchanged.
        expect(parseWeaponState(state)).toEqual({ weapon, direction, state });
      }
    }
    // Up is negative y, as on a canvas.
    expect(parseWeaponState("weapon:jade-short-blade:upRight")?.direction).toMatchObject({ x: 1, y: -1 });
  });

  it("lead back to every shield and action", () => {
    for (const shield of SHIELD_CATALOG) {
      for (const { id: action } of SHIELD_ACTIONS) {
        const state = buildShieldStateKey(shield.id, action);
        expect(parseShieldState(state)).toEqual({ shield, action, state });
      }
    }
    expect(parseShieldState("shield:royal-kite-shield:parry")?.shield.shape).toBe("kite");
  });

  // Among these are a missing piece, a trailing colon that makes a third piece, a capital in the
  // prefix, and a weapon's id behind the shield prefix.
  it.each([
    undefined,
    "weapon:jade-short-blade",
    "weapon::up",
    "weapon:jade-short-blade:up:",
    "weapon:rusty-blade:up",
    "weapon:jade-short-blade:north",
    "Weapon:jade-short-blade:up",
    "shield:royal-kite-shield",
    "shield:royal-kite-shield:guard",
    "shield:jade-short-blade:block",
  ])("refuse %s", (state) => {
    // Both parsers see each string, so neither may accept a key meant for the other.
    expect([parseWeaponState(state), parseShieldState(state)]).toEqual([null, null]);
  });
});

it("the weapon catalog has the three variants of each family, in the order of the families", () => {
  // Ten families give thirty pairs, starting with blade 0, 1, 2 and then sword 0.
  const expected = WEAPON_FAMILIES.flatMap(({ id }) => [0, 1, 2].map((variant) => [id, variant]));
  expect(WEAPON_CATALOG.map(({ family, variant }) => [family, variant])).toEqual(expected);
});
