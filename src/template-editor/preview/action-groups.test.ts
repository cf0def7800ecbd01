/*
 * Holds the offered actions against what has to carry them out: the engine, which must enter each
 * state, and the sprite packs on disk, which must hold its frames. The cases come from the
 * template lists, so a template added there is tested as well.
 */
import { readFile } from "node:fs/promises";
import { expect, it } from "vitest";
import { buildSpriteStateIndex } from "../../character/sprites/sprite-states";
import { TEMPLATE_ORDER } from "../../character/templates/template-catalog";
import { createPetEngine } from "../../pet-window/pet-engine";
import { ManualFrameClock } from "../../shell/frame-clock.fixture";
import { defaultAppearance, EDITABLE_TEMPLATES } from "../character-draft";
import { actionDisplayName, offeredActionGroups } from "./action-groups";

it.each(TEMPLATE_ORDER)("offers $id only actions that have a name and that the engine plays", (template) => {
  // The clock is never advanced here, so `getState` tells what `play` itself has set.
  const engine = createPetEngine(new ManualFrameClock());
  engine.setRigSpecies(template.species ?? "human");
  const actions = offeredActionGroups(template, defaultAppearance(template)).flatMap((group) => group.actions);
  // One engine plays the states in turn, each from where the last one left it. Collecting the
  // failures makes the report name them.
  const dead = actions.filter((state) => {
    engine.play(state);
    return !actionDisplayName(state) || engine.getState() !== state;
  });
  expect(dead).toEqual([]);
});

it.each(EDITABLE_TEMPLATES)("offers as drawn frames only what the pack of $id holds", async (template) => {
  // Relative to this test, so that the working directory does not matter.
  const path = new URL(`../../../public/${template.spritePackAssetPath}`, import.meta.url);
  const states = buildSpriteStateIndex(JSON.parse(await readFile(path, "utf8")));
  const group = offeredActionGroups(template, defaultAppearance(template)).find(({ key }) => key === "sprite");
  // A template without a sprite group fails too, since undefined does not equal an empty list.
  expect(group?.actions.filter((state) => !states.has(state))).toEqual([]);
});

it("offers no drawn frames for a costume that has none", () => {
  const [detective] = TEMPLATE_ORDER;
  // Only the costume differs between the two calls, so the difference in the result is due to it.
  const hasFrames = (costumeId: string | null) =>
    offeredActionGroups(detective!, { ...defaultAppearance(detective!), costumeId }).some(
      ({ key }) => key === "sprite",
    );
  expect([hasFrames(null), hasFrames("white-tshirt")]).toEqual([true, false]);
});
