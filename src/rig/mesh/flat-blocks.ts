import type { Triangle, VertexPositions } from "./grid";

/** Cells along the side of a block. */
const SIDE = 4;
/** Pixels that a vertex may lie off its place on a flat block. */
const FLAT = 0.05;
/** A block with fewer triangles that show anything is quicker drawn without the others. */
const FEWEST = 8;

/** Some neighboring cells of a grid that are a parallelogram in the picture. */
interface Block {
  /** The first is the one at the top left. */
  vertices: Uint32Array;
  right: number;
  below: number;
  opposite: number;
  /** For each vertex, the shares of the way to the right and of the way down. */
  shares: Float32Array;
  triangles: Triangle[];
  halves: readonly [Triangle, Triangle];
}

const isUpper = ([a, b]: Triangle) => b === a + 1;

/** The vertices in a row of the grid that the triangles are from, or 0 if they are not from a grid. */
function gridStride(triangles: readonly Triangle[]): number {
  const [first] = triangles;
  const stride = first ? (isUpper(first) ? first[2] : first[1]) - first[0] : 0;
  const fits = (triangle: Triangle) => {
    const [a, b, c] = triangle;
    return isUpper(triangle) ? c === a + stride : b === a + stride && c === b - 1;
  };
  return triangles.every(fits) ? stride : 0;
}

/** Whether the vertices are where the block's corners would have them if it was only moved, turned and stretched. */
function isFlat(positions: VertexPositions, { vertices, right, below, shares }: Block): boolean {
  const first = 2 * vertices[0]!;
  for (let axis = 0; axis < 2; axis++) {
    const origin = positions[first + axis]!;
    const across = positions[2 * right + axis]! - origin;
    const down = positions[2 * below + axis]! - origin;
    for (let index = 1; index < vertices.length; index++) {
      const place = origin + shares[2 * index]! * across + shares[2 * index + 1]! * down;
      if (!(Math.abs(positions[2 * vertices[index]! + axis]! - place) <= FLAT)) return false;
    }
  }
  return true;
}

/** Puts the vertices in line with the corners, so that no gap opens to a neighbor that is drawn cell by cell. */
function straighten(positions: VertexPositions, { vertices, right, below, opposite, shares }: Block): void {
  const first = 2 * vertices[0]!;
  for (let axis = 0; axis < 2; axis++) {
    const origin = positions[first + axis]!;
    const across = positions[2 * right + axis]! - origin;
    const down = positions[2 * below + axis]! - origin;
    const skew = positions[2 * opposite + axis]! - origin - across - down;
    for (let index = 1; index < vertices.length; index++) {
      const [x, y] = [shares[2 * index]!, shares[2 * index + 1]!];
      positions[2 * vertices[index]! + axis] = origin + x * across + y * down + x * y * skew;
    }
  }
}

/** Null for cells that are no parallelogram. */
function createBlock(source: VertexPositions, stride: number, first: number, triangles: Triangle[]): Block | null {
  const columns = Math.min(SIDE, stride - 1 - (first % stride));
  const rows = Math.min(SIDE, source.length / 2 / stride - 1 - Math.floor(first / stride));
  const [right, below] = [first + columns, first + rows * stride];
  const at = (vertex: number) =>
    [source[2 * vertex]! - source[2 * first]!, source[2 * vertex + 1]! - source[2 * first + 1]!] as const;
  const [[rightX, rightY], [belowX, belowY]] = [at(right), at(below)];
  const area = rightX * belowY - rightY * belowX;
  const vertices = new Uint32Array((columns + 1) * (rows + 1));
  const shares = new Float32Array(2 * vertices.length);
  for (let index = 0; index < vertices.length; index++) {
    const [column, row] = [index % (columns + 1), Math.floor(index / (columns + 1))];
    const vertex = first + row * stride + column;
    const [x, y] = at(vertex);
    const [across, down] = [(x * belowY - y * belowX) / area, (y * rightX - x * rightY) / area];
    const isOnEdge = (share: number, place: number, last: number) =>
      (place > 0 || Math.abs(share) < 1e-3) && (place < last || Math.abs(share - 1) < 1e-3);
    if (!isOnEdge(across, column, columns) || !isOnEdge(down, row, rows)) return null;
    vertices[index] = vertex;
    shares.set([across, down], 2 * index);
  }
  const opposite = below + columns;
  const halves = [
    [first, right, below],
    [right, opposite, below],
  ] as const;
  return { vertices, right, below, opposite, shares, triangles, halves };
}

/**
 * The triangles of one mesh, of which most usually move with a single bone: where a pose leaves a block of a grid flat,
 * two large ones take the place of many small ones.
 */
export class FlatBlocks {
  readonly #blocks: Block[] = [];
  readonly #others: Triangle[] = [];

  constructor(source: VertexPositions, triangles: readonly Triangle[]) {
    const stride = gridStride(triangles);
    const byBlock = new Map<number, Triangle[]>();
    for (const triangle of triangles) {
      const cell = isUpper(triangle) ? triangle[0] : triangle[0] - 1;
      const column = cell % stride;
      const row = Math.floor(cell / stride);
      const first = stride && (row - (row % SIDE)) * stride + column - (column % SIDE);
      const together = byBlock.get(first) ?? [];
      together.push(triangle);
      byBlock.set(first, together);
    }
    for (const [first, together] of byBlock) {
      const block = stride > 0 && together.length >= FEWEST && createBlock(source, stride, first, together);
      if (block) this.#blocks.push(block);
      else this.#others.push(...together);
    }
  }

  /** What to draw with the vertices at `target`, in pixels. Some of them are moved a little. */
  trianglesFor(target: VertexPositions): readonly Triangle[] {
    const flat = new Set(this.#blocks.filter((block) => isFlat(target, block)));
    for (const block of flat) straighten(target, block);
    const drawn = [...this.#others];
    for (const block of this.#blocks) drawn.push(...(flat.has(block) ? block.halves : block.triangles));
    return drawn;
  }
}
