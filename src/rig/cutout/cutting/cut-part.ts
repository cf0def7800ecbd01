import { clamp01 } from "../../../shell/numbers";
import { edgeDistances } from "../pixels/flood";
import { boundsWhere, cropPatch, fadePatch, forEachPixel, type Patch, trimPatch, widenRect } from "../pixels/patch";
import { type BallJoint, ballShare } from "./ball-joint";
import { FIRST_PART, forEachStrokePixel, type Ownership } from "./ownership";
import { type PlacedPart, shorterSide } from "./placed-part";

/** A flat picture with everything that is known about how it comes apart. */
export interface FlatCut {
  picture: Patch;
  parts: readonly PlacedPart[];
  ownership: Ownership;
  /** One for each part, in the same order. */
  balls: readonly BallJoint[];
}

/** Pixels. */
const WIDEST_FEATHER = 12;

export function ownerAt({ parts, ownership }: FlatCut, x: number, y: number): PlacedPart | undefined {
  return parts[ownership.owners[y * ownership.width + x]! - FIRST_PART];
}

/** The part's own pixels, its side of the joints at both ends, and a soft rim. Null when nothing of it is visible. */
export function cutPart(cut: FlatCut, part: PlacedPart): Patch | null {
  const { picture, ownership } = cut;
  const label = FIRST_PART + cut.parts.indexOf(part);
  const owned = boundsWhere(picture, (pixel) => ownership.owners[pixel] === label);
  if (!owned) return null;

  const ownBall = cut.balls.find((ball) => ball.part === part)!;
  const heldBalls = cut.balls.filter((ball) => ball.part.parent === part);
  // The rim overlaps whatever the part was cut from, so that no hairline shows between the two at rest.
  const feather = 1 + Math.min(WIDEST_FEATHER, part.definition.feather * shorterSide(picture));
  const widestBall = Math.max(...[ownBall, ...heldBalls].flatMap(({ halfWidths }) => halfWidths));
  const patch = cropPatch(picture, widenRect(owned, Math.ceil(2 * widestBall + feather)));

  const isOwn = new Uint8Array(patch.width * patch.height);
  forEachPixel(patch, (x, y, index) => {
    isOwn[index] = Number(x >= 0 && x < picture.width && ownership.owners[y * picture.width + x] === label);
  });
  const rim = edgeDistances(patch, (index) => !isOwn[index], Math.ceil(feather));
  const isErased = new Set<number>();
  forEachStrokePixel(part, picture, (x, y, adds) => {
    if (adds) isErased.delete(y * picture.width + x);
    else isErased.add(y * picture.width + x);
  });

  fadePatch(patch, (x, y, index) => {
    if (isOwn[index]) return 1;
    if (isErased.has(y * picture.width + x)) return 0;
    const owner = ownerAt(cut, x, y);
    const isNear = x >= owned.x - feather && x < owned.x + owned.width + feather && y >= owned.y - feather;
    let share =
      rim[index] && isNear && y < owned.y + owned.height + feather ? clamp01(1 - (rim[index] - 1) / feather) : 0;
    if (owner === part.parent) share = Math.max(share, ballShare(ownBall, "part", x, y));
    for (const ball of heldBalls) {
      if (owner === ball.part) share = Math.max(share, ballShare(ball, "holder", x, y));
    }
    return share;
  });
  return trimPatch(patch);
}

/** The picture without the parts that are `taken`, but with the body's side of their joints. */
export function cutBase(cut: FlatCut, taken: (part: PlacedPart, x: number, y: number) => boolean): Patch {
  const base = cropPatch(cut.picture, cut.picture);
  fadePatch(base, (x, y) => {
    const owner = ownerAt(cut, x, y);
    if (!owner || !taken(owner, x, y)) return 1;
    if (owner.parent) return 0;
    // The pelvis above the hip stays whole.
    if (owner.definition.kind === "thigh" && y < Math.round(owner.joint.y)) return 1;
    return ballShare(cut.balls[cut.parts.indexOf(owner)]!, "holder", x, y);
  });
  return base;
}
