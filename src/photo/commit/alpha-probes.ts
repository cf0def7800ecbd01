// Samples of a cut-out's alpha around joints and along bones. Points are fractions of the picture, lengths are pixels.
import { perpendicular, pointBetween, pointMoved } from "../../rig/plane";
import { distance, type Point, type Size } from "../../shell/geometry";
import { clamp } from "../../shell/numbers";

/** Four bytes a pixel, row by row, alpha last. */
export interface AlphaImage extends Size {
  data: ArrayLike<number>;
}

export const OPAQUE_ALPHA = 72;
const CLEAR_ALPHA = 20;

export const canBeProbed = ({ width, height, data }: AlphaImage) =>
  width >= 2 && height >= 2 && data.length >= width * height * 4;

export function toPixelPoint({ x, y }: Point, { width, height }: Size): Point {
  return { x: clamp(x * width, 0, width - 1), y: clamp(y * height, 0, height - 1) };
}

function alphaAt({ width, height, data }: AlphaImage, { x, y }: Point): number {
  return data[(Math.round(clamp(y, 0, height - 1)) * width + Math.round(clamp(x, 0, width - 1))) * 4 + 3] ?? 0;
}

/** The alphas at `steps + 1` even places of a segment of pixel points, leaving out the share `margin` at both ends. */
function alphasAlong(image: AlphaImage, from: Point, to: Point, steps: number, margin = 0): number[] {
  return Array.from({ length: steps + 1 }, (_, step) =>
    alphaAt(image, pointBetween(from, to, margin + (step / steps) * (1 - 2 * margin))),
  );
}

/** Whether at least a little of the disk is opaque. */
export function hasOpaqueDisk(image: AlphaImage, center: Point, radius: number): boolean {
  const { x, y } = toPixelPoint(center, image);
  const reach = Math.max(2, Math.round(radius));
  let visited = 0;
  let opaque = 0;
  for (let dy = -reach; dy <= reach; dy++) {
    for (let dx = -reach; dx <= reach; dx++) {
      if (dx * dx + dy * dy > reach * reach) continue;
      visited++;
      if (alphaAt(image, { x: x + dx, y: y + dy }) >= OPAQUE_ALPHA) opaque++;
    }
  }
  return opaque >= Math.max(3, Math.ceil(0.035 * visited));
}

export function opaqueLineFraction(image: AlphaImage, a: Point, b: Point, mostSteps: number): number {
  const [from, to] = [toPixelPoint(a, image), toPixelPoint(b, image)];
  const alphas = alphasAlong(image, from, to, clamp(Math.ceil(distance(from, to) / 5), 7, mostSteps));
  return alphas.filter((alpha) => alpha >= OPAQUE_ALPHA).length / alphas.length;
}

/** What counts as a gap between two limbs. */
export interface GapRule {
  /** Points nearer than either of these have no gap: pixels, and a share of the picture's shorter side. */
  shortest: readonly [pixels: number, share: number];
  steps: readonly [fewest: number, most: number];
  /** The share of the segment at each end that lies in the limbs themselves. */
  margin: number;
  clearShare: number;
}

export function hasTransparentGap(image: AlphaImage, a: Point, b: Point, rule: GapRule): boolean {
  const [from, to] = [toPixelPoint(a, image), toPixelPoint(b, image)];
  const length = distance(from, to);
  const [pixels, share] = rule.shortest;
  if (length < Math.max(pixels, share * Math.min(image.width, image.height))) return false;
  const alphas = alphasAlong(image, from, to, clamp(Math.ceil(length / 3), ...rule.steps), rule.margin);
  const clear = alphas.map((alpha) => alpha <= CLEAR_ALPHA);
  const hasRunOfFour = clear.some((_, start) => [0, 1, 2, 3].every((step) => clear[start + step]));
  return hasRunOfFour && clear.filter(Boolean).length / clear.length >= rule.clearShare;
}

/** At four places along a bone, whether the picture is clear on its one side and on its other. None for a stub. */
export function clearSides(image: AlphaImage, a: Point, b: Point, offset: number): [boolean, boolean][] {
  const [from, to] = [toPixelPoint(a, image), toPixelPoint(b, image)];
  const length = distance(from, to);
  if (length < 8) return [];
  const normal = perpendicular({ x: (to.x - from.x) / length, y: (to.y - from.y) / length });
  return [0.38, 0.54, 0.7, 0.86].map((along) => {
    const isClearAt = (aside: number) =>
      alphaAt(image, pointMoved(pointBetween(from, to, along), normal, aside)) <= CLEAR_ALPHA;
    return [isClearAt(offset), isClearAt(-offset)];
  });
}
