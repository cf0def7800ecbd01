/*
 * Checks that a difficulty's note is picked by its position in the list, with its placeholders
 * filled in.
 */
import { expect, it } from "vitest";
import { AI_DIFFICULTY_IDS } from "./ai-difficulty";
import { difficultyNote } from "./difficulty-notes";

it("gives the two middle difficulties one note, unless the third has its own, and fills in the figures", () => {
  const notes = { easiest: "{lives} lives", medium: "usual", hardest: "quick" };
  const notesOf = (harder?: string) =>
    AI_DIFFICULTY_IDS.map((id) => difficultyNote({ ...notes, ...(harder && { harder }) }, id, { lives: 5 }));
  // The third difficulty has no note here and borrows the medium one.
  expect(notesOf()).toEqual(["5 lives", "usual", "usual", "quick"]);
  expect(notesOf("dense")).toEqual(["5 lives", "usual", "dense", "quick"]);
});
