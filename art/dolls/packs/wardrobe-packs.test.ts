/*
 * Holds the two wardrobe packs to what is asked of them: whole poses, a face for the fight, a
 * drawing for what the menu offers, and nothing that can't be played. Each test runs once for
 * either pack. The `features` field tells the arena actions from the pet's own, which is why two
 * of the tests filter by it.
 */
import { describe, expect, test } from "vitest";
import { statesOf } from "../../../src/actions/actions";
import { PARTNER } from "../../../src/actions/people/partner";
import { speciesActionGroups } from "../../../src/character/actions/species-actions";
import { DRAWN_GESTURES_ID } from "../../../src/character/sprites/drawn-gestures";
import { templateById } from "../../../src/character/templates/template-catalog";
import { describePack } from "../exports/sprite-manifest";
import { PURPLE_PACK, RED_PACK } from "./wardrobe-packs";

describe.each([
  ["red", RED_PACK, ["idle", "walk", "attack", "defense", "get-hit", "knock-airborne", "fall-down"]],
  ["purple", PURPLE_PACK, ["attack", "defense", "dodge", "parry", "hit-reaction", "fall-down", "stunned"]],
])("the %s pack", (_name, pack, arenaIds) => {
  test("cuts no pose off at the edge of its frame", () => {
    // Bounds are fractions of the frame: a box at x 0.3 with width 0.75 ends at 1.05 and is
    // reported as its action's id and frame index, so a failure names the picture.
    const cutOff = Object.entries(describePack(pack).actions).flatMap(([id, { frames }]) =>
      frames
        .filter(({ contentBounds: { x, y, width, height } }) => x + width > 1 || y + height > 1)
        .map(({ index }) => `${id} ${index}`),
    );
    expect(cutOff).toEqual([]);
  });

  test("has a face sewn into every action that the fighting game draws", () => {
    const withFace = pack.actions.filter(({ features }) => features).map(({ id }) => id);
    // Extra ids and another order are fine here; only a missing one fails.
    expect(withFace).toEqual(expect.arrayContaining(arenaIds));
  });

  test("draws all that the menu offers a doll, but for the jump, which needs more room than a frame has", () => {
    const offered = [...speciesActionGroups("human").flatMap(({ states }) => states), ...statesOf(PARTNER)];
    const drawn = pack.actions.flatMap(({ states }) => states);
    // The match is exact, so it fails when a newly offered state has no drawing, and also once a
    // jump is drawn.
    expect(offered.filter((state) => !drawn.includes(state))).toEqual(["jump"]);
  });

  test("holds nothing else that its template may not play", () => {
    // The idle action also stands in while another one loads, and has its gestures apart.
    const allowed = new Set([...templateById(pack.sitter.templateId).spriteActionIds!, "idle", DRAWN_GESTURES_ID]);
    // Arena actions are exempt, as their "arena:" states are in no template. Of an action with
    // several states, one allowed state is enough.
    const unreachable = pack.actions.filter(
      ({ features, states }) => !features && !states.some((id) => allowed.has(id)),
    );
    expect(unreachable.map(({ id }) => id)).toEqual([]);
  });
});
