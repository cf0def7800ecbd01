// What an arm hid is not in the picture. The torso behind it is continued in the colour of the cloth beside the hole.
import type { Point, Size } from "../../../shell/geometry";
import { lerp } from "../../../shell/numbers";
import { edgesOf, perpendicular, pointMoved } from "../../plane";
import type { RigCutout } from "../cutout";
import { LIMB_SIDES } from "../limb-cutout";
import { largestRadius } from "../part-kinds";
import { boundsAround, type Patch } from "../pixels/patch";
import { placePart, shorterSide, toPixels } from "./placed-part";

/** In widths of the picture: how far beside a hole its colour is looked for. */
const DONOR_REACH = 0.08;
/** In heights of the picture: over how many rows above and below the colours are evened out. */
const SMOOTHING = 0.012;
const SOLID_ALPHA = 200;

/** In pixels: neck, shoulders, armpits and hips. Null without both upper arms and a torso polygon. */
export function buildTorsoOutline({ parts, torsoPolygon }: RigCutout, size: Size): Point[] | null {
  const arms = LIMB_SIDES.flatMap(
    (side) => parts.find((part) => part.enabled && part.kind === "upper-arm" && part.side === side) ?? [],
  ).map((part) => placePart(part, size));
  if (arms.length < 2 || torsoPolygon.length < 4) return null;

  const hips = torsoPolygon
    .toSorted((a, b) => b.y - a.y)
    .slice(0, 2)
    .sort((a, b) => a.x - b.x);
  const centreX = (arms[0]!.joint.x + arms[1]!.joint.x) / 2;
  const [left, right] = arms.map(({ definition, joint, direction }, index) => {
    const girth = Math.max(1, largestRadius(definition) * shorterSide(size));
    const outwards = definition.side === "L" ? girth : -girth;
    const beside = (along: number, across: number) =>
      pointMoved(pointMoved(joint, direction, along * girth), perpendicular(direction), across * outwards);
    const neck = { x: lerp(joint.x, centreX, 0.6), y: joint.y - 1.02 * girth };
    return [neck, beside(0.04, 0.48), beside(0.18, -0.28), toPixels(hips[index]!, size)];
  });
  return [...right!, ...left!.reverse()];
}

/** From where to where a row crosses the polygon; inside out when it doesn't. */
function rowExtent(polygon: readonly Point[], y: number): [left: number, right: number] {
  const crossings = edgesOf(polygon)
    .filter(([a, b]) => a.y > y !== b.y > y)
    .map(([a, b]) => lerp(a.x, b.x, (y - a.y) / (b.y - a.y)));
  return [Math.min(...crossings), Math.max(...crossings)];
}

function isSkinTone(data: Uint8ClampedArray, at: number): boolean {
  const [red = 0, green = 0, blue = 0] = data.subarray(at, at + 3);
  const spread = Math.max(red, green, blue) - Math.min(red, green, blue);
  return red >= 45 && green >= 24 && blue >= 14 && red >= 0.88 * green && red >= 1.02 * blue && spread >= 8;
}

/**
 * The byte offset of a pixel that shows the cloth beside a hole. The first few pixels lie in the arm's shadow or carry
 * a rim of its skin and are passed over; where there is nothing but the colour of skin, that is the cloth's.
 */
function findDonor(base: Patch, x: number, y: number, step: number): number | undefined {
  const reach = Math.max(16, Math.round(DONOR_REACH * base.width));
  const rimWidth = Math.ceil(0.008 * shorterSide(base));
  const found: number[] = [];
  for (let column = x; column >= 0 && column < base.width && Math.abs(column - x) <= reach; column += step) {
    const at = (y * base.width + column) * 4;
    if (base.data[at + 3]! >= SOLID_ALPHA && found.push(at) > rimWidth) break;
  }
  return found.findLast((at) => !isSkinTone(base.data, at)) ?? found.at(-1);
}

interface Hole {
  pixel: number;
  /** The alpha that the fill should have. */
  alpha: number;
}

function findHoles(base: Patch, areas: Point[][], hiddenAlpha: (x: number, y: number) => number) {
  const holes: Hole[] = [];
  const donors = new Map<number, number>();
  const bounds = boundsAround(areas[0]!, 0, base);
  for (let y = bounds.y; y < bounds.y + bounds.height; y++) {
    const extents = areas.map((area) => rowExtent(area, y));
    const left = Math.max(0, ...extents.map(([start]) => start));
    const right = Math.min(base.width - 1, ...extents.map(([, end]) => end));
    for (let x = Math.floor(left); x <= Math.ceil(right); x++) {
      const pixel = y * base.width + x;
      const alpha = hiddenAlpha(x, y) * Math.min(1, x - left + 1, right - x + 1);
      if (alpha <= base.data[pixel * 4 + 3]!) continue;
      const inwards = x < (left + right) / 2 ? 1 : -1;
      const donor = findDonor(base, x, y, inwards) ?? findDonor(base, x, y, -inwards) ?? donors.get(pixel - base.width);
      if (donor === undefined) continue;
      holes.push({ pixel, alpha });
      donors.set(pixel, donor);
    }
  }
  return { holes, donors };
}

/** `hiddenAlpha` tells how opaque the arm was that has been cut away at a pixel. Counts the pixels it fills. */
export function fillTorsoBehindArms(base: Patch, cutout: RigCutout, hiddenAlpha: (x: number, y: number) => number) {
  if (!cutout.fillOccludedTorso || cutout.torsoPolygon.length < 3) return 0;
  // The stored polygon reaches out over the upper arms; filled whole, it would leave their ghosts standing.
  const polygon = cutout.torsoPolygon.map((point) => toPixels(point, base));
  const outline = buildTorsoOutline(cutout, base);
  const areas = outline && cutout.automatedArticulationVerified ? [outline] : [polygon, outline ?? polygon];
  const { holes, donors } = findHoles(base, areas, hiddenAlpha);

  // One donor a row would draw every stitch out into a streak.
  const rows = Math.ceil(SMOOTHING * base.height);
  const { data } = base;
  for (const { pixel, alpha } of holes) {
    const near = Array.from(
      { length: 2 * rows + 1 },
      (_, row) => donors.get(pixel + (row - rows) * base.width) ?? [],
    ).flat();
    const kept = data[pixel * 4 + 3]! / alpha;
    for (let channel = 0; channel < 3; channel++) {
      const fill = near.reduce((sum, at) => sum + data[at + channel]!, 0) / near.length;
      data[pixel * 4 + channel] = lerp(fill, data[pixel * 4 + channel]!, kept);
    }
    data[pixel * 4 + 3] = alpha;
  }
  return holes.length;
}
