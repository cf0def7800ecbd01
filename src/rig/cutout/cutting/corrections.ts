// What the user has set by hand in the rig editor holds over whatever the picture's outlines suggest.
import type { Point, Size } from "../../../shell/geometry";
import { offsetAlong } from "../../plane";
import { clearingRangeOf, isArmPart } from "../part-kinds";
import { boundsAround, forEachPixel } from "../pixels/patch";
import { FIRST_PART, forEachPixelNear, type Ownership } from "./ownership";
import { capsuleDistance, limbRoot, type PlacedPart, shorterSide, toPixels } from "./placed-part";
import { BODY } from "./spread-labels";

/** In half-widths: how far out a part takes over the pixels that another one gives up. */
const HEIR_REACH = 1.2;

/** Visits the pixels under each of a part's manual strokes, in the order in which they were made. */
export function forEachStrokePixel(part: PlacedPart, size: Size, visit: (x: number, y: number, adds: boolean) => void) {
  for (const stroke of part.definition.manualStrokes) {
    const center = toPixels(stroke, size);
    const radius = Math.max(0.75, stroke.radius * shorterSide(size));
    forEachPixel(boundsAround([center], radius, size), (x, y) => {
      if ((x - center.x) ** 2 + (y - center.y) ** 2 <= radius ** 2) visit(x, y, stroke.mode === "add");
    });
  }
}

/** For each pixel, a bit for every part whose last stroke there added it, and one for every part that erased it. */
function readStrokes(parts: readonly PlacedPart[], size: Size) {
  const added = new Uint32Array(size.width * size.height);
  const erased = new Uint32Array(added.length);
  for (const [index, part] of parts.entries()) {
    forEachStrokePixel(part, size, (x, y, adds) => {
      (adds ? added : erased)[y * size.width + x]! |= 1 << index;
      (adds ? erased : added)[y * size.width + x]! &= ~(1 << index);
    });
  }
  return { added, erased };
}

/** The part of another limb whose capsule lies under a pixel that `giver` gives up. */
function findHeir(giver: PlacedPart, candidates: readonly PlacedPart[], point: Point): PlacedPart | undefined {
  let heir: PlacedPart | undefined;
  let nearest = HEIR_REACH;
  for (const part of candidates) {
    if (limbRoot(part) === limbRoot(giver)) continue;
    if (!part.parent && offsetAlong(point, part.joint, part.direction) < part.hiddenLength) continue;
    const depth = capsuleDistance(part, point);
    if (depth > nearest || (part.definition.boundedByWidths && depth > 1)) continue;
    [heir, nearest] = [part, depth];
  }
  return heir;
}

/** Applies strokes and widths. What a part gives up goes to the limb underneath, and to the body when there is none. */
export function correctOwnership(ownership: Ownership, parts: readonly PlacedPart[]): void {
  if (!parts.some(({ definition }) => definition.boundedByWidths || definition.manualStrokes.length > 0)) return;
  const { owners, width } = ownership;
  const { added, erased } = readStrokes(parts, ownership);
  const isAmong = (part: PlacedPart, bits: number) => (bits & (1 << parts.indexOf(part))) !== 0;
  // Arms come last, so that a hand painted over a thigh stays out of it.
  const painters = parts.toSorted((a, b) => Number(isArmPart(a.definition)) - Number(isArmPart(b.definition)));

  for (let pixel = 0; pixel < owners.length; pixel++) {
    if (added[pixel] !== 0) {
      owners[pixel] = FIRST_PART + parts.indexOf(painters.findLast((part) => isAmong(part, added[pixel]!))!);
    } else if (owners[pixel]! >= FIRST_PART) {
      const owner = parts[owners[pixel]! - FIRST_PART]!;
      const point = { x: pixel % width, y: Math.floor(pixel / width) };
      const isOutOfBounds = owner.definition.boundedByWidths && capsuleDistance(owner, point) > 1;
      if (!isOutOfBounds && !isAmong(owner, erased[pixel]!)) continue;
      const willing = parts.filter((part) => !isAmong(part, erased[pixel]!));
      const heir = findHeir(owner, willing, point);
      owners[pixel] = heir ? FIRST_PART + parts.indexOf(heir) : BODY;
    }
  }
}

/** For each of the body's pixels that lies in a part's clearing range, that part's label; null when no part clears. */
export function findClearedPixels(ownership: Ownership, parts: readonly PlacedPart[]): Uint8Array | null {
  if (!parts.some(({ definition }) => definition.clearsBody)) return null;
  const cleared = new Uint8Array(ownership.owners.length);
  for (const [index, part] of parts.entries()) {
    if (!part.definition.clearsBody) continue;
    // Shoulders and hips stay whole, or the limb would hang in the air.
    const start = part.parent ? Number.NEGATIVE_INFINITY : part.hiddenLength + 1.5 * part.rootRadius;
    forEachPixelNear(part, ownership, clearingRangeOf(part.definition), (pixel, _, along) => {
      if (along >= start && ownership.owners[pixel]! < FIRST_PART) cleared[pixel] = FIRST_PART + index;
    });
    // What the user has handed back to the body is meant to stay there.
    forEachStrokePixel(part, ownership, (x, y) => {
      if (cleared[y * ownership.width + x] === FIRST_PART + index) cleared[y * ownership.width + x] = 0;
    });
  }
  return cleared;
}

/** Whether the body keeps a copy of one of the part's own pixels, since the clearing range is narrower than the part. */
export function staysBehind(part: PlacedPart, point: Point): boolean {
  const range = clearingRangeOf(part.definition);
  return part.definition.clearsBody === true && range < 1 && capsuleDistance(part, point) > range;
}
