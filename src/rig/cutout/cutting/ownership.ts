// Which part each pixel of a flat picture belongs to. A capsule never fits a limb: cut by it alone, the arm would take
// a strip of the coat along and leave a sliver of sleeve behind. So capsules only say what is certain (their cores are
// limb, what lies well outside is body), and the picture's own outlines decide the rest.
import type { Size } from "../../../shell/geometry";
import type { Pixels } from "../../pixels";
import { offsetAlong } from "../../plane";
import { clearingRangeOf } from "../part-kinds";
import { connectedRegions, edgeDistances } from "../pixels/flood";
import { boundsAround, forEachPixel } from "../pixels/patch";
import { capsuleDistance, limbRoot, type PlacedPart, pathDistance, shorterSide } from "./placed-part";
import { BODY, growLabels, smoothLabels, spreadLabels, UNLABELLED } from "./spread-labels";

/** For each pixel the index of its part plus `FIRST_PART`; anything lower is the body. */
export interface Ownership extends Size {
  owners: Uint8Array;
}

export const FIRST_PART = BODY + 1;

/** In half-widths: how far from its joint a limb's core begins, so that a cape or a collar over it stays with the body. */
const CORE_START = 0.25;
const SOLID_ALPHA = 128;
/** What lies outside all capsules is body only if it is this large beside the largest; less is a shoe or a finger. */
const LEAST_BODY_SHARE = 0.2;
/** What lies this near the outline may be a wide sleeve's edge, not body. A share of the picture's shorter side. */
const OUTLINE_BAND = 0.02;
/** How far loose fibers lie from the outline, as a share of the picture's shorter side. */
const FUZZ_REACH = 0.012;
/** A coarse pass against slivers, then a fine one against saw teeth, as shares of the picture's shorter side. */
const SMOOTHING = [0.007, 0.002];

/** In half-widths: how far out a part may claim pixels that the body could have as well. */
const reachOf = ({ definition }: PlacedPart) => 0.5 + 0.9 * clearingRangeOf(definition);

/** Visits the pixels within `reach` half-widths of the part's center line. */
export function forEachPixelNear(
  part: PlacedPart,
  size: Size,
  reach: number,
  visit: (pixel: number, depth: number, along: number) => void,
) {
  const discs = part.capsule.flat();
  const bounds = boundsAround(discs, reach * Math.max(...discs.map(({ radius }) => radius)), size);
  const point = { x: 0, y: 0 };
  forEachPixel(bounds, (x, y) => {
    point.x = x;
    point.y = y;
    const depth = capsuleDistance(part, point);
    if (depth <= reach) visit(y * size.width + x, depth, offsetAlong(point, part.joint, part.direction));
  });
}

/** Labels what is certain. A limb is labelled as a whole, by its first part. */
function seedLabels(picture: Pixels, parts: readonly PlacedPart[], keptInBody: readonly PlacedPart[]): Uint8Array {
  const labels = new Uint8Array(picture.width * picture.height);
  const isContested = new Uint8Array(labels.length);
  const isSolid = (pixel: number) => picture.data[pixel * 4 + 3]! >= SOLID_ALPHA;
  // Where cores cross, the part in front wins.
  for (const part of [...keptInBody, ...parts].sort((a, b) => a.definition.zIndex - b.definition.zIndex)) {
    const label = parts.includes(part) ? FIRST_PART + parts.indexOf(limbRoot(part)) : BODY;
    const coreStart = part.hiddenLength || CORE_START * part.rootRadius;
    forEachPixelNear(part, picture, reachOf(part), (pixel, depth, along) => {
      if (along < part.hiddenLength && !part.parent) {
        if (along > 0 && isSolid(pixel)) labels[pixel] = BODY;
        return;
      }
      isContested[pixel] = 1;
      if (depth <= part.core && isSolid(pixel) && (part.parent || along >= coreStart)) labels[pixel] = label;
    });
  }
  const nearOutline = edgeDistances(picture, isSolid, Math.ceil(OUTLINE_BAND * shorterSide(picture)));
  const regions = connectedRegions(picture, (pixel) => !isContested[pixel] && !nearOutline[pixel] && isSolid(pixel));
  const largest = regions.reduce((most, { length }) => Math.max(most, length), 0);
  for (const region of regions) {
    if (region.length >= largest * LEAST_BODY_SHARE) for (const pixel of region) labels[pixel] = BODY;
  }
  return labels;
}

/** Within a limb the cut runs straight through each joint: every pixel goes to the part whose path is nearest. */
function divideLimbs({ owners, width }: Ownership, parts: readonly PlacedPart[]): void {
  const limbs = parts.map((root) => parts.filter((part) => limbRoot(part) === root));
  const point = { x: 0, y: 0 };
  for (let pixel = 0; pixel < owners.length; pixel++) {
    if (owners[pixel]! < FIRST_PART) continue;
    point.x = pixel % width;
    point.y = Math.floor(pixel / width);
    let nearest = Number.POSITIVE_INFINITY;
    for (const part of limbs[owners[pixel]! - FIRST_PART]!) {
      const gap = pathDistance(part, point);
      if (gap >= nearest - 1e-6) continue;
      nearest = gap;
      owners[pixel] = FIRST_PART + parts.indexOf(part);
    }
  }
}

/** `parts` are linked into limbs; `keptInBody` are the disabled ones. */
export function findOwnership(picture: Pixels, parts: readonly PlacedPart[], keptInBody: readonly PlacedPart[]) {
  const { width, height } = picture;
  if (parts.length === 0) return { width, height, owners: new Uint8Array(width * height).fill(UNLABELLED) };
  const ownership: Ownership = { width, height, owners: seedLabels(picture, parts, keptInBody) };
  spreadLabels(ownership.owners, picture);
  growLabels(ownership.owners, picture, Math.ceil(FUZZ_REACH * shorterSide(picture)));
  for (const spacing of SMOOTHING) smoothLabels(ownership.owners, picture, Math.ceil(spacing * shorterSide(picture)));
  divideLimbs(ownership, parts);
  return ownership;
}
