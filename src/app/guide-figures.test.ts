/*
 * Compares the figures that the guides quote with the settings that the games run on, so that
 * neither can change alone.
 */
import { expect, it } from "vitest";
import { BOUNCE_SETTINGS } from "../games/arcade/bounce/rules";
import { CATCH_SETTINGS } from "../games/arcade/catch/rules";
import { guideFigures } from "../games/host/guide/build-guide";
import { AI_DIFFICULTY_IDS, getAiDifficultyProfile } from "../games/host/session/ai-difficulty";
import { DICE_RULES } from "../games/tabletop/dice/rules";

it.each(AI_DIFFICULTY_IDS)("the guides name the figures that the games play with at %s", (id) => {
  expect(guideFigures("catch", id)).toEqual(CATCH_SETTINGS[id]);
  // Settings may hold more than the guide names here, whereas those of catch must match
  // completely.
  expect(BOUNCE_SETTINGS[id]).toMatchObject(guideFigures("bounce", id));
  expect(DICE_RULES.create(1, getAiDifficultyProfile(id))).toMatchObject(guideFigures("dice", id));
});
