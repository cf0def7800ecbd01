import type { Point } from "../../../shell/geometry";
import { offsetAlong, pointMoved } from "../../plane";
import {
  alphaAt,
  bleedPatch,
  boundsAround,
  boundsWhere,
  copyColor,
  cropPatch,
  fadePatch,
  forEachPixel,
  type Patch,
  trimPatch,
} from "../pixels/patch";
import { type BallJoint, ballShare } from "./ball-joint";
import { forEachStrokePixel, staysBehind } from "./corrections";
import { FIRST_PART, type Ownership } from "./ownership";
import { type PlacedPart, shorterSide } from "./placed-part";

/** A flat picture with everything that is known about how it comes apart. */
export interface FlatCut {
  picture: Patch;
  parts: readonly PlacedPart[];
  ownership: Ownership;
  /** For each of the body's pixels the label of the part that clears it away, if any does. */
  cleared: Uint8Array | null;
  /** One for each part, in the same order. */
  balls: readonly BallJoint[];
}

/** Pixels. */
const WIDEST_FEATHER = 12;

/** Nothing for the body and for what lies outside the picture. */
export function ownerAt({ parts, ownership }: FlatCut, x: number, y: number): PlacedPart | undefined {
  const owner = x >= 0 && x < ownership.width ? ownership.owners[y * ownership.width + x] : undefined;
  return owner !== undefined && owner >= FIRST_PART ? parts[owner - FIRST_PART] : undefined;
}

export function clearerAt({ parts, cleared, picture }: FlatCut, x: number, y: number): PlacedPart | undefined {
  const label = x >= 0 && x < picture.width ? cleared?.[y * picture.width + x] : undefined;
  return label ? parts[label - FIRST_PART] : undefined;
}

/** Pixels by which a layer runs on under those above it, so that no hairline shows between them when drawn small. */
const underlapOf = ({ picture }: FlatCut) => Math.max(2, Math.round(0.004 * shorterSide(picture)));

/** The body lies between the parts behind it and those in front. */
const depthOf = (part: PlacedPart | undefined) => part?.definition.zIndex ?? -0.5;

/**
 * The side of a joint that lies underneath is hidden at rest, so it can go on in its own colors instead of showing
 * the other side's once the joint turns: as its mirror image, or, under a hem, as its last visible row drawn out.
 */
function hiddenColorSource({ part, direction }: BallJoint, point: Point, underlap: number): Point {
  const along = offsetAlong(point, part.joint, direction);
  return pointMoved(point, direction, part.hiddenLength > 0 ? part.hiddenLength + 3 * underlap - along : -2 * along);
}

function addBallSide(patch: Patch, cut: FlatCut, ball: BallJoint, side: "part" | "holder"): void {
  const [own, other] = side === "part" ? [ball.part, ball.part.parent] : [ball.part.parent, ball.part];
  const isUnderneath = ball.isPartOnTop !== (side === "part");
  forEachPixel(patch, (x, y, index) => {
    const share = ballShare(ball, side, x, y);
    if (share === 0 || ownerAt(cut, x, y) !== other) return;
    copyColor(cut.picture, x, y, patch, index);
    patch.data[index * 4 + 3] = alphaAt(cut.picture, x, y) * share;
    if (!isUnderneath) return;
    const source = hiddenColorSource(ball, { x, y }, underlapOf(cut));
    const [sourceX, sourceY] = [Math.round(source.x), Math.round(source.y)];
    if (ownerAt(cut, sourceX, sourceY) === own && alphaAt(cut.picture, sourceX, sourceY) >= 128) {
      copyColor(cut.picture, sourceX, sourceY, patch, index);
    } else if (ball.part.hiddenLength > 0) {
      patch.data[index * 4 + 3] = 0;
    }
  });
}

/** The part's own pixels, its side of the joints at both ends, and a soft rim. Null when nothing of it is visible. */
export function cutPart(cut: FlatCut, part: PlacedPart): Patch | null {
  const { picture, ownership } = cut;
  const label = FIRST_PART + cut.parts.indexOf(part);
  const owned = boundsWhere(picture, (pixel) => ownership.owners[pixel] === label);
  if (!owned) return null;

  const balls = cut.balls.filter((ball) => ball.part === part || ball.part.parent === part);
  const widestBall = Math.max(...balls.flatMap(({ halfWidths }) => halfWidths));
  const corners = [owned, { x: owned.x + owned.width, y: owned.y + owned.height }];
  const patch = cropPatch(picture, boundsAround(corners, 2 * widestBall + part.hiddenLength + WIDEST_FEATHER, picture));
  fadePatch(patch, (x, y) => Number(ownerAt(cut, x, y) === part));

  const feather = Math.min(WIDEST_FEATHER, part.definition.feather * shorterSide(picture));
  const underlap = underlapOf(cut);
  bleedPatch(patch, Math.max(underlap, feather), (x, y, step) => {
    const isCovered = depthOf(ownerAt(cut, x, y)) > depthOf(part);
    return alphaAt(picture, x, y) * (isCovered ? Number(step <= underlap) : 1 - step / (feather + 1));
  });
  for (const ball of balls) addBallSide(patch, cut, ball, ball.part === part ? "part" : "holder");

  forEachStrokePixel(part, picture, (x, y, adds) => {
    if (!adds && alphaAt(patch, x, y) > 0 && ownerAt(cut, x, y) !== part) {
      patch.data[((y - patch.y) * patch.width + x - patch.x) * 4 + 3] = 0;
    }
  });
  return trimPatch(patch);
}

/** The picture without the parts that are `taken`, but with the body's side of their joints. */
export function cutBase(cut: FlatCut, taken: (part: PlacedPart, x: number, y: number) => boolean): Patch {
  const base = cropPatch(cut.picture, cut.picture);
  fadePatch(base, (x, y) => {
    const owner = ownerAt(cut, x, y);
    const clearer = clearerAt(cut, x, y);
    if (clearer && taken(clearer, x, y)) return 0;
    if (!owner || !taken(owner, x, y) || staysBehind(owner, { x, y })) return 1;
    if (owner.parent || owner.hiddenLength > 0) return 0;
    // The pelvis above the hip stays whole.
    if (owner.definition.kind === "thigh" && y < Math.round(owner.joint.y)) return 1;
    return ballShare(cut.balls[cut.parts.indexOf(owner)]!, "holder", x, y);
  });
  return base;
}

/** Lets the base run on a little under the parts that lie in front of it. */
export function underlapBase(base: Patch, cut: FlatCut): void {
  bleedPatch(base, underlapOf(cut), (x, y) => (depthOf(ownerAt(cut, x, y)) >= 0 ? alphaAt(cut.picture, x, y) : 0));
}
