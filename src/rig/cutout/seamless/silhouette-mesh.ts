import type { Point } from "../../../shell/geometry";
import type { Triangle } from "../../mesh/grid";
import type { Pixels } from "../../pixels";

/** A grid over what is visible of a picture, and nothing else. */
export interface SilhouetteMesh {
  /** In pixels. Two may lie in one place, where limbs come near each other without touching. */
  vertices: Point[];
  triangles: Triangle[];
}

const VISIBLE_ALPHA = 8;

/** Cells hang together only where the picture goes on from one into the other, so no skin spans a gap. */
export function buildSilhouetteMesh({ data, width, height }: Pixels, side: number): SilhouetteMesh {
  const isVisible = (x: number, y: number) => x < width && y < height && data[4 * (y * width + x) + 3]! > VISIBLE_ALPHA;
  const steps = Array.from({ length: side }, (_, step) => step);
  const columns = Math.ceil(width / side);

  // Each cell begins with four corners of its own: 4 × its number, plus 1 on the right and 2 at the bottom.
  const mergedInto = new Map<number, number>();
  const resolve = (corner: number): number => (mergedInto.has(corner) ? resolve(mergedInto.get(corner)!) : corner);
  const merge = (a: number, b: number) => resolve(a) !== resolve(b) && mergedInto.set(resolve(a), resolve(b));
  const cells: (Point & { first: number })[] = [];
  for (let y = 0; y < height; y += side) {
    for (let x = 0; x < width; x += side) {
      if (!steps.some((down) => steps.some((across) => isVisible(x + across, y + down)))) continue;
      const first = (4 * (y * columns + x)) / side;
      cells.push({ x, y, first });
      if (x > 0 && steps.some((down) => isVisible(x - 1, y + down) && isVisible(x, y + down))) {
        for (const corner of [0, 2]) merge(first + corner, first - 4 + corner + 1);
      }
      if (y > 0 && steps.some((across) => isVisible(x + across, y - 1) && isVisible(x + across, y))) {
        for (const corner of [0, 1]) merge(first + corner, first - 4 * columns + corner + 2);
      }
    }
  }

  const vertices: Point[] = [];
  const indices = new Map<number, number>();
  const triangles = cells.flatMap(({ x, y, first }): Triangle[] => {
    const vertexAt = (corner: number) => {
      const key = resolve(first + corner);
      const place = { x: Math.min(width, x + side * (corner & 1)), y: Math.min(height, y + side * (corner >> 1)) };
      if (!indices.has(key)) indices.set(key, vertices.push(place) - 1);
      return indices.get(key)!;
    };
    return [
      [vertexAt(0), vertexAt(1), vertexAt(2)],
      [vertexAt(1), vertexAt(3), vertexAt(2)],
    ];
  });
  return { vertices, triangles };
}
