import type { Point, Size } from "../../../shell/geometry";
import { lerp } from "../../../shell/numbers";
import { directionBetween, projectOnSegment, segmentsOf } from "../../plane";
import type { CutoutPart } from "../cutout";
import { outwardBias, partParentBoneId } from "../part-kinds";

export interface Disc extends Point {
  radius: number;
}

/** A part's geometry in the pixels of the working picture. */
export interface PlacedPart {
  definition: CutoutPart;
  /** The center line, from the joint outwards. */
  path: Point[];
  joint: Point;
  /** Where the part points from its joint, of length 1. */
  direction: Point;
  /** The half-width at the joint. */
  rootRadius: number;
  /** Where the part is expected to be: around the path, leaning away from the body. */
  capsule: [Disc, Disc][];
  /** In half-widths: how much of the capsule is certainly this part. */
  core: number;
  /** How far from its joint the part comes out from behind the body; 0 when it lies open. */
  hiddenLength: number;
  /** The part that this one hangs from, when it doesn't hang from the body. */
  parent?: PlacedPart;
}

/** The sleeves of a verified figure with spread arms may be much wider than its shoulders suggest. */
const WIDE_ARM_SCALE = 1.25;

export const shorterSide = ({ width, height }: Size) => Math.min(width, height);

export const toPixels = ({ x, y }: Point, size: Size): Point => ({ x: x * size.width, y: y * size.height });

export function placePart(definition: CutoutPart, size: Size, isVerified = false): PlacedPart {
  const path = definition.path.map((point) => toPixels(point, size));
  const joint = path[0]!;
  const ahead = path.find(({ x, y }) => Math.hypot(x - joint.x, y - joint.y) >= 1) ?? { x: joint.x, y: joint.y + 1 };
  const isWide = isVerified && definition.kind === "upper-arm" && !definition.boundedByWidths;
  const scale = shorterSide(size) * (isWide ? WIDE_ARM_SCALE : 1);
  const bias = outwardBias(definition);
  const discs = path.map(({ x, y }, index) => {
    const radius = Math.max(0.75, definition.radii[index]! * scale);
    return { x: x + (definition.side === "L" ? -1 : 1) * radius * bias, y, radius: radius * (1 + bias) };
  });
  return {
    definition,
    path,
    joint,
    direction: directionBetween(joint, ahead, 1),
    rootRadius: Math.max(2, definition.radii[0]! * scale),
    capsule: segmentsOf(discs),
    core: 0.55,
    hiddenLength: 0,
  };
}

/** Joins parts into limbs: each gets as its parent the one on the bone that it bends against. */
export function linkParts(parts: readonly PlacedPart[]): void {
  for (const part of parts) {
    const parent = parts.find(({ definition }) => definition.boneId === partParentBoneId(part.definition));
    // Stored parts may name each other's bones in a ring.
    if (parent && limbRoot(parent) !== part) part.parent = parent;
  }
}

export const limbRoot = (part: PlacedPart): PlacedPart => (part.parent ? limbRoot(part.parent) : part);

/** The distance from the capsule's center line in its own half-widths: 1 on its outline. */
export function capsuleDistance({ capsule }: PlacedPart, point: Point): number {
  let nearest = Number.POSITIVE_INFINITY;
  for (const [start, end] of capsule) {
    const { distance, t } = projectOnSegment(point, start, end);
    nearest = Math.min(nearest, distance / lerp(start.radius, end.radius, t));
  }
  return nearest;
}

export function pathDistance({ path }: PlacedPart, point: Point): number {
  let nearest = Number.POSITIVE_INFINITY;
  for (let index = 1; index < path.length; index++) {
    nearest = Math.min(nearest, projectOnSegment(point, path[index - 1]!, path[index]!).distance);
  }
  return nearest;
}
