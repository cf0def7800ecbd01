import type { Point } from "../../shell/geometry";

/** Three vertex indices. */
export type Triangle = readonly [number, number, number];

/** Vertex positions as x, y, x, y, …: what is recomputed every frame and handed to the renderer as it is. */
export type VertexPositions = Float32Array;

export interface GridMesh {
  /** In fractions of the picture, row by row from the top left. */
  vertices: Point[];
  triangles: Triangle[];
}

/** Two for each cell, row by row: its upper left half, then its lower right half. */
export function gridTriangles(columns: number, rows: number): Triangle[] {
  const triangles: Triangle[] = [];
  for (let row = 0; row < rows; row++) {
    for (let column = 0; column < columns; column++) {
      const upper = row * (columns + 1) + column;
      const lower = upper + columns + 1;
      triangles.push([upper, upper + 1, lower], [upper + 1, lower + 1, lower]);
    }
  }
  return triangles;
}

export function createGridMesh(columns: number, rows: number): GridMesh {
  const vertices = Array.from({ length: (columns + 1) * (rows + 1) }, (_, index) => ({
    x: (index % (columns + 1)) / columns,
    y: Math.floor(index / (columns + 1)) / rows,
  }));
  return { vertices, triangles: gridTriangles(columns, rows) };
}

export const toVertexPositions = (points: readonly Point[]): VertexPositions =>
  Float32Array.from(points.flatMap(({ x, y }) => [x, y]));
