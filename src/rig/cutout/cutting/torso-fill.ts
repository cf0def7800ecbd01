// What an arm hid is not in the picture. The torso behind it is continued in the color of the cloth beside the hole.
import type { Point, Size } from "../../../shell/geometry";
import { clamp01, lerp } from "../../../shell/numbers";
import { edgesOf, offsetAlong, perpendicular, pointMoved } from "../../plane";
import type { RigCutout } from "../cutout";
import { LIMB_SIDES } from "../limb-cutout";
import { largestRadius } from "../part-kinds";
import { alphaAt, boundsAround, forEachPixel, type Patch } from "../pixels/patch";
import { placePart, shorterSide, toPixels } from "./placed-part";

/** In widths of the picture: how far beside a hole its color is looked for. */
const DONOR_REACH = 0.08;
/** In heights of the picture: over how many rows above and below the colors are evened out. */
const SMOOTHING = 0.012;
const SOLID_ALPHA = 200;

/** In pixels: neck, shoulders, armpits and hips. Null without both upper arms and a torso polygon. */
function buildTorsoOutline({ parts, torsoPolygon }: RigCutout, size: Size): Point[] | null {
  const arms = LIMB_SIDES.flatMap(
    (side) => parts.find((part) => part.enabled && part.kind === "upper-arm" && part.side === side) ?? [],
  ).map((part) => placePart(part, size));
  if (arms.length < 2 || torsoPolygon.length < 4) return null;

  const hips = torsoPolygon
    .toSorted((a, b) => b.y - a.y)
    .slice(0, 2)
    .sort((a, b) => a.x - b.x);
  const centerX = (arms[0]!.joint.x + arms[1]!.joint.x) / 2;
  const [left, right] = arms.map(({ definition, joint, direction }, index) => {
    const girth = Math.max(1, largestRadius(definition) * shorterSide(size));
    const outwards = definition.side === "L" ? girth : -girth;
    const beside = (along: number, across: number) =>
      pointMoved(pointMoved(joint, direction, along * girth), perpendicular(direction), across * outwards);
    const neck = { x: lerp(joint.x, centerX, 0.6), y: joint.y - 1.02 * girth };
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

/** Pixels beside a hole that still carry a trace of the arm. */
const rimWidth = (size: Size) => Math.ceil(0.003 * shorterSide(size));

function isSkinTone(data: Uint8ClampedArray, at: number): boolean {
  const [red = 0, green = 0, blue = 0] = data.subarray(at, at + 3);
  const spread = Math.max(red, green, blue) - Math.min(red, green, blue);
  return red >= 45 && green >= 24 && blue >= 14 && red >= 0.88 * green && red >= 1.02 * blue && spread >= 8;
}

const isScreenGreen = (data: Uint8ClampedArray, at: number) =>
  data[at + 1]! >= 128 && data[at + 1]! - Math.max(data[at]!, data[at + 2]!) >= 62;

/**
 * The byte offset of a pixel that shows the cloth beside a hole. The first few pixels lie in the arm's shadow or carry
 * a rim of its skin or of a green screen, and are passed over; where there is nothing else, that is the cloth's color.
 */
function findDonor(base: Patch, x: number, y: number, step: number): number | undefined {
  const reach = Math.max(16, Math.round(DONOR_REACH * base.width));
  const found: number[] = [];
  for (let column = x; column >= 0 && column < base.width && Math.abs(column - x) <= reach; column += step) {
    const at = (y * base.width + column) * 4;
    if (base.data[at + 3]! >= SOLID_ALPHA && found.push(at) > rimWidth(base)) break;
  }
  return found.findLast((at) => !isSkinTone(base.data, at) && !isScreenGreen(base.data, at)) ?? found.at(-1);
}

/** How opaque the arm was that has been cut away at a pixel. */
type HiddenAlpha = (x: number, y: number) => number;

interface Hole {
  pixel: number;
  /** The alpha that the fill should have. */
  alpha: number;
  /** How much of its own color the pixel keeps, 0..1. */
  keptShare: number;
}

/** The stretches of a row, as first and last column, where something was cut away from the base. */
function holeRuns(base: Patch, y: number, hiddenAlpha: HiddenAlpha): [number, number][] {
  const runs: [number, number][] = [];
  for (let x = 0; x < base.width; x++) {
    if (hiddenAlpha(x, y) <= base.data[(y * base.width + x) * 4 + 3]!) continue;
    const last = runs.at(-1);
    if (last?.[1] === x - 1) last[1] = x;
    else runs.push([x, x]);
  }
  return runs;
}

/**
 * A hole with the body on both sides of it (hair beside an arm, an arm across the chest) is filled all the way.
 * An open one only within the torso, and only resting on what is below it, so that the outline gets no step.
 */
function findHoles(base: Patch, areas: Point[][], hiddenAlpha: HiddenAlpha) {
  const holes: Hole[] = [];
  const donors = new Map<number, number>();
  const isSolid = (x: number, y: number) => alphaAt(base, x, y) >= SOLID_ALPHA || donors.has(y * base.width + x);
  const bounds = boundsAround(areas[0]!, 0, base);
  for (let y = bounds.y + bounds.height - 1; y >= bounds.y; y--) {
    const extents = areas.map((area) => rowExtent(area, y));
    const left = Math.max(...extents.map(([start]) => start));
    const right = Math.min(...extents.map(([, end]) => end));
    for (const [first, last] of holeRuns(base, y, hiddenAlpha)) {
      const isEnclosed = isSolid(first - 1, y) && isSolid(last + 1, y);
      const [before, after] = [findDonor(base, first - 1, y, -1), findDonor(base, last + 1, y, 1)];
      const [inner, outer] = first + last < left + right ? [after, before] : [before, after];
      const rim = isEnclosed ? rimWidth(base) : 0;
      for (let x = first - rim; x <= last + rim; x++) {
        const isRim = x < first || x > last;
        const inTorso = clamp01(Math.min(x - left, right - x) + 1);
        const isSupported = isSolid(x, y + 1) || (y % 2 === 0 && (isSolid(x - 1, y + 1) || isSolid(x + 1, y + 1)));
        const alpha = isRim
          ? alphaAt(base, x, y)
          : hiddenAlpha(x, y) * (isEnclosed ? 1 : inTorso * Number(isSupported));
        const kept = isRim ? 0 : alphaAt(base, x, y);
        const donor = inTorso > 0 ? (inner ?? outer) : outer;
        if (donor === undefined || alpha <= kept) continue;
        holes.push({ pixel: y * base.width + x, alpha, keptShare: kept / alpha });
        donors.set(y * base.width + x, donor);
      }
    }
  }
  return { holes, donors };
}

/** Takes off what a spread arm has left on the trunk outside its outline, which would show as a lump under a raised one. */
function trimShoulders(base: Patch, { parts }: RigCutout, outline: readonly Point[]): void {
  for (const part of parts.filter(({ enabled, kind }) => enabled && kind === "upper-arm")) {
    const { joint, direction } = placePart(part, base);
    const girth = largestRadius(part) * shorterSide(base);
    forEachPixel(boundsAround([joint], 1.9 * girth, base), (x, y) => {
      const along = offsetAlong({ x, y }, joint, direction) / girth;
      const across = Math.abs(offsetAlong({ x, y }, joint, perpendicular(direction))) / girth;
      if (along < 0 || along > 1.5 || across > 1.3) return;
      const [left, right] = rowExtent(outline, y);
      base.data[(y * base.width + x) * 4 + 3]! *= clamp01(Math.min(x - left, right - x) + 1);
    });
  }
}

export function fillTorsoBehindArms(base: Patch, cutout: RigCutout, hiddenAlpha: HiddenAlpha): void {
  if (!cutout.fillOccludedTorso || cutout.torsoPolygon.length < 3) return;
  // The stored polygon reaches out over the upper arms; filled whole, it would leave their ghosts standing.
  const polygon = cutout.torsoPolygon.map((point) => toPixels(point, base));
  const outline = buildTorsoOutline(cutout, base);
  const isTrusted = outline && cutout.automatedArticulationVerified;
  if (isTrusted) trimShoulders(base, cutout, outline);
  const areas = isTrusted ? [outline] : [polygon, outline ?? polygon];
  const { holes, donors } = findHoles(base, areas, hiddenAlpha);

  // One donor a row would draw every stitch out into a streak.
  const rows = Math.ceil(SMOOTHING * base.height);
  const { data } = base;
  for (const { pixel, alpha, keptShare } of holes) {
    const near: number[] = [];
    for (let row = -rows; row <= rows; row++) {
      const donor = donors.get(pixel + row * base.width);
      if (donor !== undefined) near.push(donor);
    }
    for (let channel = 0; channel < 3; channel++) {
      const fill = near.reduce((sum, at) => sum + data[at + channel]!, 0) / near.length;
      data[pixel * 4 + channel] = lerp(fill, data[pixel * 4 + channel]!, keptShare);
    }
    data[pixel * 4 + 3] = alpha;
  }
}
