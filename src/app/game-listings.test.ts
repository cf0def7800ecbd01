/*
 * For every desktop game at every difficulty, builds the guide and the difficulty note from the
 * game's listing and checks that no part of them is left unfilled.
 */
import { expect, it } from "vitest";
import { DESKTOP_GAME_IDS } from "../companions/games/desktop-games";
import { buildGameGuide } from "../games/host/guide/build-guide";
import { AI_DIFFICULTY_IDS } from "../games/host/session/ai-difficulty";
import { difficultyNote } from "../games/host/session/difficulty-notes";
import { GAME_LISTINGS } from "./window/game-listings";

it.each(DESKTOP_GAME_IDS)("the guide and notes of %s have three steps, a quick key and every figure", (type) => {
  const { guide, figures, difficultyNotes } = GAME_LISTINGS[type];
  for (const difficulty of AI_DIFFICULTY_IDS) {
    // Not every listing needs to have figures. Without them demands is undefined, and the texts
    // must come out whole all the same.
    const demands = figures?.(difficulty);
    const { steps, bindings, utilities, goal, tip } = buildGameGuide(guide, "en", demands);
    expect(steps).toHaveLength(3);
    expect(bindings.some(({ isQuick }) => isQuick)).toBe(true);
    expect(utilities.flatMap(({ keys }) => keys)).toEqual(["P", "R", "Esc"]);
    const note = difficultyNote(difficultyNotes, difficulty, demands);
    // Searches all texts at once for braces left in place and for an undefined that interpolation
    // has written out.
    expect([goal, tip, note, ...steps.flatMap(Object.values)].join()).not.toMatch(/[{}]|undefined/);
  }
});
