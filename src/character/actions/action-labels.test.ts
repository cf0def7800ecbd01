/*
 * Checks the order in which names are looked up: the species' own, then the common one, then the
 * fallback. It also checks that group titles exist for every species.
 */
import { expect, test } from "vitest";
import { RIG_SPECIES } from "../../rig/species";
import { actionGroupLabel, actionLabel, speciesActionLabel } from "./action-labels";
import { speciesActionGroups } from "./species-actions";

test("a species' own name for an action comes before the common one", () => {
  expect(speciesActionLabel("en-GB", "rabbit", "animalQuadHop")).toBe("Rigged bunny hop");
  expect(speciesActionLabel("en-GB", "quadruped", "animalQuadHop")).toBe("Rigged hop");
});

test("what has no name gives the fallback", () => {
  expect(speciesActionLabel("fr", "bird", "rig:a1", "Spin")).toBe("Spin");
  // With no fallback passed, the state itself is returned.
  expect(actionLabel("fr", "walk")).toBe("walk");
  expect(actionGroupLabel("fr", "bird", "social")).toBe("social");
});

test.each(RIG_SPECIES)("every group of a %s has a title that begins with an emoji", (species) => {
  for (const { id } of speciesActionGroups(species)) {
    // The blank must follow the emoji's single code point directly, so an emoji with a variation
    // selector after it would fail.
    expect(actionGroupLabel("ja", species, id)).toMatch(/^\p{Extended_Pictographic} \S/u);
  }
});
