/*
 * Compares the crown of a sprite character from the front and from behind, to make sure that a
 * chosen hairstyle isn't swapped for other headwear when she turns round.
 */
import { expect, it } from "vitest";
import { FASHION_GIRL_TEMPLATE_ID, RED_SCARF_TEMPLATE_ID } from "../../../character/templates/template-ids";
import { mean } from "../../../shell/mean";
import { PetStage, templateCharacter } from "./pet-stage.fixture";

it.each([
  [RED_SCARF_TEMPLATE_ID, "teal-wolf-cut", "walkBack"],
  [FASHION_GIRL_TEMPLATE_ID, "mist-lavender-twin-tails", "runBackRight"],
] as const)("%s keeps the hairstyle %s in %s", async (templateId, hairstyleId, state) => {
  const stage = await PetStage.open(templateCharacter({ templateId, hairstyleId }), 0.5);
  /** The mean red, green, blue and alpha of the top of her head, where her own hat would be. */
  const crownIn = async (shown: "idle" | typeof state) => {
    await stage.play(shown);
    stage.run(400);
    const { data } = stage.context.getImageData(65, 66, 20, 8);
    // Every fourth byte belongs to the same channel, so the 20 by 8 pixels give 160 values for
    // each.
    const channel = (index: number) => [...data.filter((_, at) => at % 4 === index)];
    return [0, 1, 2, 3].map((index) => mean(channel(index)));
  };
  const [front, back] = [await crownIn("idle"), await crownIn(state)];
  // The back view was played last, so the description has to name a sprite from behind.
  expect(stage.description).toMatch(/^sprite .*-back/);
  // The channel that differs most decides, on a scale of 0 to 255.
  expect(Math.max(...front.map((value, index) => Math.abs(value - back[index]!)))).toBeLessThan(25);
});
