/*
 * Checks that sample points of a preset quadruped land in the expected regions.
 */
import { expect, it } from "vitest";
import { QUADRUPED_SKELETON } from "../../skeleton/presets";
import { computeTemplateRigWeights } from "./template-weights";

it("binds an animal that is one picture by its regions", () => {
  const animal = { skeleton: QUADRUPED_SKELETON, rigProfile: "quadruped", sourceWidth: 1, sourceHeight: 1 } as const;
  const { regions } = computeTemplateRigWeights(animal, 20, 20);
  // Twenty columns make 21 vertices a row, so (0.45, 0.85) is 17 * 21 + 9 = 366; rounding removes
  // floating-point error.
  const regionAt = (x: number, y: number) => regions[Math.round(y * 20 * 21 + x * 20)];
  expect([regionAt(0.45, 0.85), regionAt(0.9, 0.4), regionAt(0.3, 0.1), regionAt(0.7, 0.4)]).toEqual([
    "animal-limb",
    "animal-tail",
    "animal-detail",
    "animal-body",
  ]);
});
