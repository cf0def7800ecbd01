// Where it is plain which bone moves a person's picture: along the limbs' middles, in the trunk and in the head.
import { distance, type Point, type Size } from "../../../shell/geometry";
import { directionBetween, offsetAlong, perpendicular, projectOnSegment } from "../../plane";
import { bindPoint, bonesById, type SkeletonDefinition } from "../../skeleton/definition";
import type { RigCutout } from "../cutout";
import { shorterSide, toPixels } from "../cutting/placed-part";
import { isArmPart, largestRadius } from "../part-kinds";

/** Shares that sum to 1, by bone id. */
export type BoneShares = Readonly<Record<string, number>>;

/** From the hips (0) to the shoulders (1): where each bone of the spine has the trunk to itself. */
const SPINE = [
  { boneId: "root", at: 0.1 },
  { boneId: "spineLow", at: 0.42 },
  { boneId: "spineMid", at: 0.72 },
  { boneId: "spineHigh", at: 1 },
];

/** In radii: how much of a limb on each side of a joint bends with it. */
const BEND = 0.6;
/** In radii from a limb's middle: how far it surely reaches. */
const LIMB_CORE = 0.5;
/** In radii from an arm's middle: where the trunk begins. */
const ARMPIT = 1.25;
/** The share of a thigh that bends with the hip, and so takes a skirt or a coat along softly. */
const HIP_BEND = 0.3;

/** Returns a point's pixels along the line from `start` to `end`, and beside it. */
function measureFrom(start: Point, end: Point) {
  const direction = directionBetween(start, end, 1);
  const across = perpendicular(direction);
  return (point: Point) => ({
    along: offsetAlong(point, start, direction),
    beside: Math.abs(offsetAlong(point, start, across)),
  });
}

function alongSpine(height: number): BoneShares {
  const upper = SPINE.find(({ at }) => at >= height) ?? SPINE.at(-1)!;
  const lower = SPINE.findLast(({ at }) => at <= height) ?? SPINE[0]!;
  if (upper === lower) return { [upper.boneId]: 1 };
  const share = (height - lower.at) / (upper.at - lower.at);
  return { [lower.boneId]: 1 - share, [upper.boneId]: share };
}

/** Returns a function that gives a pixel's bones, or undefined where they are not plain. A line is `reach` wide. */
export function findSureBones(skeleton: SkeletonDefinition, { parts }: RigCutout, size: Size, reach: number) {
  const bones = bonesById(skeleton);
  const joint = (id: string) => toPixels(bindPoint(bones.get(id)!), size);

  const limbs = parts.map((part) => {
    const [start, end] = [toPixels(part.path[0]!, size), toPixels(part.path.at(-1)!, size)];
    const length = distance(start, end);
    const radius = largestRadius(part) * shorterSide(size);
    const bend = Math.min(BEND * radius, 0.4 * length);
    const isTip = part.kind === "hand" || part.kind === "foot";
    const from = part.kind === "thigh" ? HIP_BEND * length : bend;
    const to = isTip ? length + reach : length - bend;
    return { part, start, end, radius, measure: measureFrom(start, end), from, to };
  });
  const arms = limbs.filter(({ part }) => isArmPart(part));
  const inTrunk = measureFrom(joint("root"), joint("spineHigh"));
  const trunkLength = distance(joint("root"), joint("spineHigh"));
  const inHead = measureFrom(joint("neck"), joint("head"));
  const chin = 0.4 * distance(joint("neck"), joint("head"));
  const shoulders = distance(joint("armL"), joint("armR")) / 2;

  return (point: Point): BoneShares | undefined => {
    const limb = limbs.find(({ measure, radius, from, to }) => {
      const { along, beside } = measure(point);
      return beside <= Math.max(reach, LIMB_CORE * radius) && along >= from && along <= to;
    });
    if (limb) return { [limb.part.boneId]: 1 };
    const head = inHead(point);
    if (head.along >= chin && head.beside <= 0.7 * shoulders) return { head: 1 };
    const { along, beside } = inTrunk(point);
    const height = along / trunkLength;
    if (height < 0 || height > 1.04) return undefined;
    // The flank too, or a raised arm would pull the chest out with it.
    const isOnArm = arms.some(
      ({ start, end, radius }) => projectOnSegment(point, start, end).distance < ARMPIT * radius,
    );
    return beside <= 1.3 * shoulders && !isOnArm ? alongSpine(height) : undefined;
  };
}
