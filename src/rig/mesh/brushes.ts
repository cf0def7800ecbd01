// The rig editor's brushes. Positions and radii are fractions of the picture.
import { distance, type Point } from "../../shell/geometry";
import { clamp } from "../../shell/numbers";
import type { Triangle } from "./grid";
import { cloneInfluences, normalizeVertexWeights, type VertexWeight } from "./vertex-weights";

const brushReach = (radius: number) => clamp(radius, 0.005, 0.5);

/** New weights for every vertex. A stroke never leaves a vertex unbound. */
export function paintVertexWeights(
  vertices: readonly Point[],
  weights: readonly VertexWeight[][],
  boneId: string,
  center: Point,
  radius: number,
  strength: number,
  mode: "add" | "erase",
  allowedBoneIds?: ReadonlySet<string>,
): VertexWeight[][] {
  const reach = brushReach(radius);
  return vertices.map((vertex, index) => {
    const before = weights[index] ?? [];
    const gap = distance(vertex, center);
    if (gap > reach) return cloneInfluences(before);

    const amount = clamp(strength, 0.001, 1) * (0.5 + 0.5 * Math.cos((Math.PI * gap) / reach));
    const painted =
      mode === "add"
        ? [...before, { boneId, weight: amount }]
        : before.map((entry) => (entry.boneId === boneId ? { boneId, weight: entry.weight - amount } : entry));
    const choices = [painted, before].map((influences) => normalizeVertexWeights(influences, allowedBoneIds));
    return choices.find((influences) => influences.length > 0) ?? [{ boneId, weight: 1 }];
  });
}

/** New layer ids: every triangle whose centroid lies under the brush moves to `layerId`. */
export function paintTriangleLayers(
  triangles: readonly Triangle[],
  vertices: readonly Point[],
  layerIds: readonly string[],
  layerId: string,
  center: Point,
  radius: number,
): string[] {
  return layerIds.map((before, index) => {
    const corners = triangles[index]!.map((vertex) => vertices[vertex]!);
    const mean = (axis: "x" | "y") => corners.reduce((sum, corner) => sum + corner[axis], 0) / 3;
    return distance({ x: mean("x"), y: mean("y") }, center) <= brushReach(radius) ? layerId : before;
  });
}
