import type { Triangle } from "./grid";
import type { RigLayer } from "./layers";

interface LayerPass {
  opacity: number;
  triangles: Triangle[];
}

/** The graphics card keeps a list of triangles by its identity, so the same rig must yield the same lists. */
const known = new WeakMap<readonly string[], { triangles: unknown; layers: unknown; passes: LayerPass[] }>();

/** The visible triangles in drawing order. Neighboring layers of equal opacity share a pass, since a pass is costly. */
export function layerPasses(
  triangles: readonly Triangle[],
  layers: readonly RigLayer[],
  triangleLayerIds: readonly string[],
): readonly LayerPass[] {
  const before = known.get(triangleLayerIds);
  if (before?.triangles === triangles && before.layers === layers) return before.passes;

  const passes: LayerPass[] = [];
  for (const { id, visible, opacity } of layers) {
    const own = triangles.filter((_, index) => (triangleLayerIds[index] ?? layers[0]?.id) === id);
    if (!visible || opacity <= 0 || own.length === 0) continue;
    const last = passes.at(-1);
    if (last?.opacity === opacity) last.triangles.push(...own);
    else passes.push({ opacity, triangles: own });
  }
  known.set(triangleLayerIds, { triangles, layers, passes });
  return passes;
}
