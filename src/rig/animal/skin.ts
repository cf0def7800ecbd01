// The pieces that an animal's picture is taken apart into: the body and four legs, each a mesh of its own.
import { distance, type Point, type Rect } from "../../shell/geometry";
import { smoothstep } from "../../shell/numbers";
import type { Triangle } from "../mesh/grid";
import { projectOnSegment } from "../plane";
import { type Anatomy, HANGING_TAIL, type Leg } from "./anatomy";
import type { Field, Silhouette } from "./silhouette";

/** The side of a mesh's squares, in pixels of the silhouette. */
const CELL = 4;
/** How deep a leg's piece reaches into the trunk, as a share of the trunk's radius. */
const LEG_OVERLAP = 0.55;

export interface Piece<Vertex extends Point = Point> {
  /** How much of each pixel of the picture the piece shows, 0..1. */
  mask: Field;
  bounds: Rect;
  vertices: Vertex[];
  triangles: Triangle[];
}

/** The shares, 0..1, in which it follows each bend. */
export interface BodyVertex extends Point {
  neck: number;
  head: number;
  ears: number;
  tail: number;
}

/** The shares in which it follows the leg and not the trunk, the lower leg and not the upper, the paw and not the leg. */
export interface LegVertex extends Point {
  free: number;
  lower: number;
  paw: number;
}

/** `show` is asked for the pixels of the shape and for the soft edge around it, with the shape's pixel beside them. */
function cutPiece<Vertex extends Point>(
  shape: Silhouette,
  show: (pixel: number, inside: number) => number,
  bind: (point: Point, inside: number) => Vertex,
): Piece<Vertex> {
  const mask = new Float32Array(shape.depth.length);
  const columns = Math.ceil(shape.width / CELL) + 1;
  const cells = new Set<number>();
  for (let pixel = 0; pixel < mask.length; pixel++) {
    const inside = shape.inside(pixel);
    if (shape.gapBetween(pixel, inside) > 3) continue;
    mask[pixel] = show(pixel, inside);
    if (mask[pixel] === 0) continue;
    const { x, y } = shape.pointOf(pixel);
    cells.add(Math.floor(y / CELL) * columns + Math.floor(x / CELL));
  }

  const vertices: Vertex[] = [];
  const indices = new Map<number, number>();
  const vertexAt = (corner: number) => {
    const point = { x: (corner % columns) * CELL, y: Math.floor(corner / columns) * CELL };
    if (!indices.has(corner)) indices.set(corner, vertices.push(bind(point, shape.inside(shape.pixelAt(point)))) - 1);
    return indices.get(corner)!;
  };
  const triangles = [...cells].flatMap((cell): Triangle[] => [
    [vertexAt(cell), vertexAt(cell + 1), vertexAt(cell + columns)],
    [vertexAt(cell + 1), vertexAt(cell + columns + 1), vertexAt(cell + columns)],
  ]);
  const [across, down] = [vertices.map(({ x }) => x), vertices.map(({ y }) => y)];
  const [x, y] = [Math.min(shape.width, ...across), Math.min(shape.height, ...down)];
  const bounds = { x, y, width: Math.max(x, ...across) - x, height: Math.max(y, ...down) - y };
  return { mask, bounds, vertices, triangles };
}

export function cutBody({ shape, front, back, head, tailRoot, beyondTrunk, partOf }: Anatomy): Piece<BodyVertex> {
  const length = distance(front, back);
  const toSpine = shape.waysTo(front, back);
  /** -1 along the spine and less behind it, 1 on the far side of `end`, wherever the way there leads. */
  const towards = (end: Point) => {
    const toEnd = shape.waysTo(end);
    const span = Math.max(1, toSpine[shape.inside(shape.pixelAt(end))]!);
    return (pixel: number) => (toSpine[pixel]! - toEnd[pixel]!) / span;
  };
  const isNearHangingTail = ({ x, y }: Point) =>
    [-CELL, 0, CELL].some((right) =>
      [-CELL, 0, CELL].some((down) => partOf[shape.pixelAt({ x: x + right, y: y + down })] === HANGING_TAIL),
    );
  const headwards = towards(head);
  const tailwards = towards(tailRoot);
  return cutPiece(
    shape,
    (pixel, inside) => (partOf[inside]! < 0 ? 1 : smoothstep(1.5, 0, beyondTrunk[pixel]!)),
    (point, inside) => {
      const onHead = smoothstep(-0.45, 0.75, headwards(inside));
      const beyond = beyondTrunk[shape.pixelAt(point)]!;
      const onTail = isNearHangingTail(point) ? 1 : smoothstep(0.2, 0.8, tailwards(inside));
      return {
        ...point,
        neck: smoothstep(-0.95, 0.35, headwards(inside)),
        head: onHead,
        ears: onHead * smoothstep(head.radius, 3 * head.radius, head.y - point.y),
        tail: onTail * Math.sqrt(smoothstep(1, 0.5 * length, beyond)),
      };
    },
  );
}

export function cutLeg(anatomy: Anatomy, leg: Leg): Piece<LegVertex> {
  const { shape, beyondTrunk, partOf, legs } = anatomy;
  const { root, knee, paw, radius, topRadius, ways } = leg;
  const index = legs.indexOf(leg);
  const overlap = LEG_OVERLAP * anatomy[leg.end].radius;
  const [upperLength, lowerLength] = [distance(root, knee), distance(knee, paw)];
  const show = (pixel: number, inside: number) => {
    const beyond = beyondTrunk[pixel]!;
    const isOwn = partOf[inside] === index;
    if (isOwn || beyond > 0) return Number(isOwn);
    // The top of a leg melts into the trunk, so that no edge shows when it swings.
    return smoothstep(-overlap, -0.3 * overlap, beyond) * smoothstep(1.25 * topRadius, 0.85 * topRadius, ways[inside]!);
  };
  return cutPiece(shape, show, (point) => {
    const [upper, lower] = [projectOnSegment(point, root, knee), projectOnSegment(point, knee, paw)];
    const belowKnee = upper.distance < lower.distance ? (upper.t - 1) * upperLength : lower.t * lowerLength;
    return {
      ...point,
      free: smoothstep(-1.3 * overlap, 0.2 * overlap, beyondTrunk[shape.pixelAt(point)]!),
      lower: smoothstep(-1.6 * radius, 1.6 * radius, belowKnee),
      paw: smoothstep(-2.2 * radius, -0.2 * radius, belowKnee - lowerLength),
    };
  });
}
