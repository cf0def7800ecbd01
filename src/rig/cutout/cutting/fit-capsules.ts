// Capsules are guessed from the skeleton alone. These two steps correct them, in place, by the picture's outline.
import { distance, type Point } from "../../../shell/geometry";
import { clamp, TAU } from "../../../shell/numbers";
import { midpoint, perpendicular, pointMoved } from "../../plane";
import { isAnimalLegSegment, isAnimalSegment, isArmPart } from "../part-kinds";
import { alphaAt, type Patch } from "../pixels/patch";
import { capsuleDistance, type PlacedPart } from "./placed-part";

const MOST_WIDENING = 3;
/** How much thicker than the next part outwards a part may be; any more is the body that it lies on. */
const MOST_TAPER = 1.15;
const RAYS = Array.from({ length: 16 }, (_, ray) => ({ x: Math.cos((ray * TAU) / 16), y: Math.sin((ray * TAU) / 16) }));

function distanceToOutline({ x, y }: Point, picture: Patch, most: number): number {
  const isInside = (gap: number) =>
    RAYS.every((ray) => alphaAt(picture, Math.round(x + ray.x * gap), Math.round(y + ray.y * gap)) >= 128);
  let gap = 1;
  while (gap < most && isInside(gap)) gap++;
  return gap;
}

/** The length of an animal's bones says nothing about its fur: widens each capsule until it fills its limb. */
export function widenAnimalCapsules(parts: readonly PlacedPart[], picture: Patch): void {
  const widen = (part: PlacedPart): number => {
    const child = parts.find(({ parent }) => parent === part);
    const most = child ? widen(child) * MOST_TAPER : MOST_WIDENING * part.rootRadius;
    if (part.definition.boundedByWidths) return part.rootRadius;
    const girth = distanceToOutline(midpoint(part.joint, part.path.at(-1)!), picture, most);
    const scale = clamp(girth / part.rootRadius, 1, MOST_WIDENING);
    part.rootRadius *= scale;
    part.core = 0.95;
    for (const disc of new Set(part.capsule.flat())) disc.radius *= scale;
    return part.rootRadius;
  };
  for (const part of parts) if (!part.parent && isAnimalSegment(part.definition)) widen(part);
}

/** Where, between two distances from its joint, the color along a part's middle changes most. */
function strongestColorChange({ joint, direction, rootRadius }: PlacedPart, from: number, to: number, picture: Patch) {
  const depth = Math.ceil(0.25 * rootRadius);
  const channelAt = (along: number, across: number, channel: number) => {
    const { x, y } = pointMoved(pointMoved(joint, direction, along), perpendicular(direction), across);
    return picture.data[(Math.round(y) * picture.width + Math.round(x)) * 4 + channel] ?? 0;
  };
  const changeAt = (along: number) => {
    const sums = [0, 1, 2].map((channel) => {
      let sum = 0;
      for (let step = 1; step <= depth; step++) {
        for (let across = -depth; across <= depth; across++) {
          sum += (channelAt(along + step, across, channel) - channelAt(along - step, across, channel)) / step;
        }
      }
      return sum;
    });
    return Math.hypot(...sums);
  };
  const changes = Array.from({ length: to - from + 1 }, (_, index) => changeAt(from + index));
  return from + changes.indexOf(Math.max(...changes));
}

/** A hem shows as a step in the outline: going up from the knee, the figure suddenly stands out beside the thigh. */
function findHem(thigh: PlacedPart, arms: readonly PlacedPart[], picture: Patch): number {
  const { joint, direction, rootRadius } = thigh;
  const outwards = thigh.definition.side === "L" ? 1 : -1;
  const widthAt = (along: number) => {
    const center = pointMoved(joint, direction, along);
    let width = 0;
    for (; width < 3 * rootRadius; width++) {
      const point = pointMoved(center, perpendicular(direction), outwards * width);
      if (alphaAt(picture, Math.round(point.x), Math.round(point.y)) < 128) break;
      // A hand that hangs beside the thigh is no hem.
      if (arms.some((arm) => capsuleDistance(arm, point) < 1)) return Number.NaN;
    }
    return width;
  };
  const rise = Math.ceil(0.3 * rootRadius);
  for (let along = Math.floor(0.9 * distance(joint, thigh.path.at(-1)!)); along > rise; along--) {
    if (widthAt(along - rise) - widthAt(along) > 0.45 * rootRadius) {
      return strongestColorChange(thigh, along - rise, along - Math.ceil(rise / 3), picture) + 1;
    }
  }
  return 0;
}

/** A skirt, a long coat or an animal's belly belongs to the body, however much of the legs lies behind it. */
export function findHiddenLengths(parts: readonly PlacedPart[], picture: Patch): void {
  const arms = parts.filter(({ definition }) => isArmPart(definition));
  for (const part of parts) {
    const { definition, joint, path } = part;
    if (definition.kind === "thigh") {
      part.hiddenLength = findHem(part, arms, picture);
      // Below a hem there is nothing but leg.
      if (part.hiddenLength > 0) part.core = 1;
    } else if (isAnimalLegSegment(definition) && definition.zIndex < 0 && !part.parent) {
      part.hiddenLength = strongestColorChange(part, 0, Math.floor(0.8 * distance(joint, path.at(-1)!)), picture);
    }
  }
}
