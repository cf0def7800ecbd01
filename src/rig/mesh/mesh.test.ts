/*
 * Checks grid numbering, skin weights, deformation and brushes on meshes small enough to work out
 * by hand. The expected values are exact positions, shares and orders, so a change in vertex or
 * triangle order shows up here. The mesh cases share one layout and one set of weights, the brush
 * cases one strip of four cells.
 */
import { describe, expect, it } from "vitest";
import { rotationTranslationAffine } from "../skeleton/affine";
import { DEFAULT_HUMAN_RIG_SKELETON, SNAKE_SKELETON } from "../skeleton/presets";
import { paintTriangleLayers, paintVertexWeights } from "./brushes";
import { createGridMesh } from "./grid";
import { Mesh } from "./mesh";
import { computeSkinWeights } from "./skin-weights";
import { normalizeVertexWeights } from "./vertex-weights";

const influences = (weights: Record<string, number>) =>
  Object.entries(weights).map(([boneId, weight]) => ({ boneId, weight }));

it("numbers triangles as stored layer ids expect", () => {
  // Two columns make three vertices a row, so the first cell has corners 0 and 1 above 3 and 4.
  expect(createGridMesh(2, 1).triangles.join(" ")).toBe("0,1,3 1,4,3 1,2,4 2,5,4");
});

it("normalizes to the four heaviest usable bones", () => {
  // The shares of a repeated bone add up: a has 2 + 1 = 3 beside b's 1, while zero and NaN drop
  // out.
  const repeated = [...influences({ b: 1, a: 2, c: 0, d: Number.NaN }), ...influences({ a: 1 })];
  expect(normalizeVertexWeights(repeated)).toEqual(influences({ a: 0.75, b: 0.25 }));
  expect(normalizeVertexWeights(influences({ a: 1, b: 2, c: 2, d: 2, e: 2 }))).toEqual(
    influences({ b: 0.25, c: 0.25, d: 0.25, e: 0.25 }),
  );
});

it.each([
  ["beside the hand", 0.3, 0.52, ["handL", "forearmL"]],
  ["just inside of it, at the hip", 0.36, 0.52, ["hipL", "thighL"]],
  ["in the hair", 0.4, 0.1, ["head", "neck"]],
])("binds a human's vertex %s to its own region", (_, x, y, boneIds) => {
  // A row holds 51 vertices, so (0.3, 0.52) is 26 * 51 + 15 = 1341; rounding removes
  // floating-point error from the index.
  const weights = computeSkinWeights(DEFAULT_HUMAN_RIG_SKELETON, 50, 50)[Math.round(y * 50 * 51 + x * 50)];
  expect(weights?.map(({ boneId }) => boneId)).toEqual(boneIds);
});

describe("Mesh", () => {
  const layout = { x: 10, y: 0, width: 100, height: 50 };
  const weights = [
    influences({ head: 1 }),
    influences({ head: 1, tail: 1 }),
    influences({ head: 1, root: 3 }),
    influences({ root: 1 }),
  ];

  it("blends the bones' motions and leaves the share of a bone without one at rest", () => {
    const mesh = new Mesh(1, 1);
    mesh.setWeights(weights, SNAKE_SKELETON);
    const transforms = new Map([
      ["head", rotationTranslationAffine(8, 0, 0)],
      ["tail", rotationTranslationAffine(-8, 4, 0)],
    ]);
    // The second vertex rests at (110, 0): half of +8 and half of -8 cancel, and half of 4 leaves
    // y at 2. The third moves by a quarter of 8, since root has no transform.
    expect([...mesh.deform(transforms, layout)]).toEqual([18, 0, 110, 2, 12, 50, 110, 50]);
  });

  it("keeps its weights when new ones don't fit", () => {
    const mesh = new Mesh(1, 1);
    mesh.assignWeights(SNAKE_SKELETON);
    const before = mesh.weights;
    expect(() => mesh.setWeights(weights.slice(1), SNAKE_SKELETON)).toThrow("Expected 4 vertex weight records");
    expect(() => mesh.setWeights(weights.with(0, influences({ wing: 1 })), SNAKE_SKELETON)).toThrow("at least one");
    // `toBe` compares identity, so even an equal copy would fail.
    expect(mesh.weights).toBe(before);
  });
});

describe("brushes", () => {
  const { vertices, triangles } = createGridMesh(4, 1);
  const weights = vertices.map(() => influences({ a: 1 }));
  const corner = { x: 0, y: 0 };

  it("paints weight most at the center and not at the rim", () => {
    const painted = paintVertexWeights(vertices, weights, "b", corner, 0.5, 1, "add");
    const shares = painted.slice(0, 4).map((list) => list.find(({ boneId }) => boneId === "b")?.weight ?? 0);
    // At the center 1 joins a's 1, giving 1/2; halfway to the rim 0.5 joins it, giving 0.5 / 1.5.
    expect(shares).toEqual([0.5, expect.closeTo(1 / 3), 0, 0]);
  });

  it("never erases a vertex's last bone", () => {
    expect(paintVertexWeights(vertices, weights, "a", corner, 0.5, 1, "erase")).toEqual(weights);
  });

  it("moves the triangles whose centroid is under the brush", () => {
    // The centroids of triangles 0 and 2 lie about 0.34 and 0.47 from the corner; that of triangle
    // 1 is about 0.69 away.
    expect(paintTriangleLayers(triangles, vertices, [..."aaaaaaaa"], "b", corner, 0.5).join("")).toBe("babaaaaa");
  });
});
