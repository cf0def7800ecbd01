/*
 * Builds a rig document from each template in the catalog and checks that it is valid, that it has
 * a part for the template's pictures, and that the mesh about the head follows the head bone. Each
 * document is made while the tests are collected, and both tests only read it.
 */
import { describe, expect, it } from "vitest";
import { isValidRigDocument } from "../../rig/document/rig-document";
import { createTemplateRigDocument } from "../../rig/document/template-rig";
import { TEMPLATE_ORDER } from "./template-catalog";

describe.each(TEMPLATE_ORDER.map((template) => [template.id, template] as const))("%s", (_, template) => {
  const document = createTemplateRigDocument(template, { now: 0, rigId: "template" });

  it("gets a valid rig with a part for each of its pictures", () => {
    // Pictures of joints and the base are no parts of their own, so they are left out. A template
    // that lists no pictures must still have hand-L.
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
      // Vertices lie row by row, columns + 1 to a row: with 10 columns, column 3 of row 2 is 2 *
      // 11 + 3 = 25.
      const vertex = Math.round((bindY + dy) * rows) * (columns + 1) + Math.round((bindX + dx) * columns);
      expect(weights[vertex]?.[0]).toEqual({ boneId: "head", weight: expect.closeTo(1, 1) });
    }
  });
});
