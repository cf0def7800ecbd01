/*
 * Checks the rigs that are generated for the built-in characters. For each template a document is
 * made once and read by two tests: it must be valid with the expected cutout parts, and its mesh
 * must hold the head firmly. A last test looks at the regions that the weights of a single-picture
 * animal are based on.
 */
import { describe, expect, it } from "vitest";
import { TEMPLATE_ORDER } from "../../character/templates/template-catalog";
import { computeTemplateRigWeights } from "../mesh/template/template-weights";
import { QUADRUPED_SKELETON } from "../skeleton/presets";
import { isValidRigDocument } from "./rig-document";
import { createTemplateRigDocument } from "./template-rig";

describe.each(TEMPLATE_ORDER.map((template) => [template.id, template] as const))("%s", (_, template) => {
  const document = createTemplateRigDocument(template, { now: 0, rigId: "template" });

  it("gets a valid rig with a part for each of its pictures", () => {
    // Pictures of joints and the one called `base` have no cutout part of their own. A template
    // without a list must at least have a left hand.
    const pictured = template.cutoutPartAssets?.map(({ partId }) => partId).filter((id) => !/^(joint-|base$)/.test(id));
    expect(isValidRigDocument(document)).toBe(true);
    expect(document.rig.cutout.parts.map(({ id }) => id)).toEqual(expect.arrayContaining(pictured ?? ["hand-L"]));
  });

  it("has a head that is stiff around its joint and up to its top, so that a face stays on it", () => {
    const { bindX, bindY } = template.skeleton.bones.find(({ id }) => id === "head")!;
    const { columns, rows, weights } = document.rig.mesh;
    for (const [dx, dy] of [
      [0, 0],
      [-0.06, 0.03],
      [0.03, -0.05],
      [0, -0.2],
    ] as const) {
      // Vertices are stored row by row with `columns + 1` in each, and positions are fractions of
      // the picture.
      const vertex = Math.round((bindY + dy) * rows) * (columns + 1) + Math.round((bindX + dx) * columns);
      // One digit of precision lets the weight differ from 1 by less than 0.05.
      expect(weights[vertex]?.[0]).toEqual({ boneId: "head", weight: expect.closeTo(1, 1) });
    }
  });
});

it("binds an animal that is one picture by its regions", () => {
  const animal = { skeleton: QUADRUPED_SKELETON, rigProfile: "quadruped", sourceWidth: 1, sourceHeight: 1 } as const;
  const { regions } = computeTemplateRigWeights(animal, 20, 20);
  // 20 columns make 21 vertices per row: (0.45, 0.85) is row 17, column 9, index 17 × 21 + 9 =
  // 366.
  const regionAt = (x: number, y: number) => regions[Math.round(y * 20 * 21 + x * 20)];
  expect([regionAt(0.45, 0.85), regionAt(0.9, 0.4), regionAt(0.3, 0.1), regionAt(0.7, 0.4)]).toEqual([
    "animal-limb",
    "animal-tail",
    "animal-detail",
    "animal-body",
  ]);
});
