/*
 * Judges what a figure holds or shows by the pixels of the stage. Each test opens a doll's stage,
 * plays one or more states, advances the time and reads RGBA bytes, in which an index modulo 4
 * picks red at 0, blue at 2 and alpha at 3.
 */
import { expect, it, vi } from "vitest";
import { RED_SCARF_TEMPLATE_ID } from "../../../character/templates/template-ids";
import { PetStage, templateCharacter } from "../../canvas/window/pet-stage.fixture";

it.each([
  "weapon:sun-greatsword:right",
  "weapon:crimson-wheel-dart:left",
  "weapon:sky-halberd:down",
  "shield:guardian-tower-shield:parry",
] as const)("nothing of %s is cut off by the window", async (state) => {
  const stage = await PetStage.open(templateCharacter({ templateId: RED_SCARF_TEMPLATE_ID }), 0.5);
  await stage.play(state);
  const { width, height } = stage.context.canvas;
  const edges = [
    [0, 0, 1, height],
    [width - 1, 0, 1, height],
    [0, 0, width, 1],
    [0, height - 1, width, 1],
  ] as const;
  // The clip is known only once the state plays. Steps of a twentieth, 19 of them, sample it
  // between its two ends.
  const stepMs = stage.engine.getClip()!.duration / 20;
  for (let step = 1; step < 20; step++) {
    stage.step(stepMs);
    const alphas = edges.flatMap(([x, y, across, down]) => [
      ...stage.context.getImageData(x, y, across, down).data.filter((_, index) => index % 4 === 3),
    ]);
    // Alpha runs to 255, so a faint trace of up to 29 at the edge still passes.
    expect(Math.max(...alphas)).toBeLessThan(30);
  }
});

it.each([
  // The only blue that is this high up, below the bow on the hat, are the lenses.
  ["binoculars", 600, [40, 80, 70, 35]],
  // Before the coat, it is the horse, on which she rides on once she has mounted.
  ["mountHorse", 2500, [55, 118, 45, 20]],
] as const)("a doll has what it takes for %s", async (state, afterMs, [x, y, width, height]) => {
  const stage = await PetStage.open(templateCharacter({ templateId: RED_SCARF_TEMPLATE_ID }), 0.5);
  await stage.play(state);
  stage.run(afterMs);
  const { data } = stage.context.getImageData(x, y, width, height);
  // Each pixel is tested once, at its blue byte, against the red two bytes before and the alpha
  // one after. With red at 60, an opaque blue of 95 counts and one of 90 doesn't.
  const isBlue = (_: number, at: number) => at % 4 === 2 && data[at]! > data[at - 2]! + 30 && data[at + 1] === 255;
  expect(data.filter(isBlue).length).toBeGreaterThan(30);
});

it.each([
  ["no straw ends between the eyes", "white-tshirt", ["drinkCola"], [62, 88, 24, 14]],
  ["no starry eyes show on the back of a head", null, ["walkBack", "exprStarEyes"], [61, 45, 30, 40]],
] as const)("%s", async (_, costumeId, states, [x, y, width, height]) => {
  // No mote drifts before her.
  vi.spyOn(Math, "random").mockReturnValue(0.5);
  const stage = await PetStage.open(templateCharacter({ templateId: RED_SCARF_TEMPLATE_ID, costumeId }), 0.5);
  // The order matters: the body has to be walking away before the expression comes on.
  for (const state of states) await stage.play(state);
  stage.run(1300);
  const { data } = stage.context.getImageData(x, y, width, height);
  // Red 230 with blue 90 counts as gold, while a pale cream such as red 255 with blue 218 doesn't.
  const isGold = (_: number, at: number) => at % 4 === 0 && data[at]! > 200 && data[at]! > data[at + 2]! + 130;
  expect(data.filter(isGold).length).toBe(0);
});
