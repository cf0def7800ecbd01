// The clips are written for short arms on wide shoulders. Turned by the same angles, a real person's hand would shoot
// past the chin or the chest that it is meant for. So a hand before the body is brought to the same place on theirs.
import { distance, type Point, type Size } from "../../shell/geometry";
import { clamp, lerp, smoothstep } from "../../shell/numbers";
import { type AnimationState, NEUTRAL_BONE_POSE, type SkeletalPose } from "../clips/clip";
import { wrapAngle } from "../skeleton/affine";
import { bindPoint, bonesById, type SkeletonDefinition } from "../skeleton/definition";
import { toPixels } from "./cutting/placed-part";
import type { LimbSide } from "./limb-cutout";

/** Directions in radians from straight down, positive away from the body. */
interface ArmAngles {
  upper: number;
  lower: number;
}

/** From the shoulder to the elbow, and from there to the palm. */
type ArmLengths = ArmAngles;

/** The arm that the clips have in mind, in half shoulder widths. */
const WRITTEN = { lengths: { upper: 0.92, lower: 1 }, rest: { upper: 0.165, lower: 0.067 }, eyeHeight: 1.35 };
/** The palm lies this far from the elbow, in forearms. */
const PALM = 1.3;

/** Where a palm goes that a doll can only hold up beside her head: `place` is as in `writtenPalm`, at `turn` radians. */
const AT_THE_FACE = new Map<AnimationState, { place: Point; turn: number }>([
  ["salute", { place: { x: 1, y: -1.4 }, turn: 3.3 }],
  ["phoneCall", { place: { x: 0.7, y: -1.15 }, turn: 3.6 }],
  ["binoculars", { place: { x: 0.95, y: -1.25 }, turn: 3.7 }],
  ["skeletalBinoculars", { place: { x: 0.95, y: -1.25 }, turn: 3.7 }],
]);

/** In half shoulder widths, outwards and down from between the shoulders. */
function writtenPalm({ upper, lower }: ArmAngles): Point {
  const { lengths } = WRITTEN;
  return {
    x: 1 + lengths.upper * Math.sin(upper) + lengths.lower * Math.sin(lower),
    y: lengths.upper * Math.cos(upper) + lengths.lower * Math.cos(lower),
  };
}

/** The angles nearest to `near`, with its elbow's side, that bring the palm to `target` from the shoulder. */
function reachFor(target: Point, { upper, lower }: ArmLengths, near: ArmAngles): ArmAngles {
  const reach = clamp(Math.hypot(target.x, target.y), 0.25 * (upper + lower), 0.97 * (upper + lower));
  const side = Math.sign(near.lower - near.upper);
  const openingOf = (own: number, other: number) =>
    side * Math.acos(clamp((reach ** 2 + own ** 2 - other ** 2) / (2 * reach * own), -1, 1));
  const middle = (near.upper + near.lower) / 2;
  const aim = middle + wrapAngle(Math.atan2(target.x, target.y) - middle);
  return { upper: aim - openingOf(upper, lower), lower: aim + openingOf(lower, upper) };
}

/** For a pose whose arms hang at rest, and a skeleton with all the human bones. */
export function fitArmsToPerson(poses: SkeletalPose, state: AnimationState, skeleton: SkeletonDefinition, size: Size) {
  const bones = bonesById(skeleton);
  const joint = (id: string) => toPixels(bindPoint(bones.get(id)!), size);
  const span = (from: string, to: string) => distance(joint(from), joint(to));
  const halfShoulders = span("armL", "armR") / 2;

  const fit = (side: LimbSide, outwards: number): SkeletalPose => {
    const [arm, forearm] = [poses[`arm${side}`] ?? NEUTRAL_BONE_POSE, poses[`forearm${side}`] ?? NEUTRAL_BONE_POSE];
    const turn = outwards * (arm.rotation + forearm.rotation);
    const written = { upper: WRITTEN.rest.upper + outwards * arm.rotation, lower: WRITTEN.rest.lower + turn };
    const atFace = turn > 0 ? AT_THE_FACE.get(state) : undefined;
    const palm = atFace?.place ?? writtenPalm(written);
    const isMeant = atFace ? smoothstep(0.5, 1, turn / atFace.turn) : 1 - smoothstep(0.45, 1.05, palm.x);
    // A nearly straight arm has no side to its elbow, and would flip from one to the other.
    const share = isMeant * smoothstep(0.15, 1.1, Math.abs(written.lower - written.upper));
    if (share === 0) return {};

    const lengths = {
      upper: span(`arm${side}`, `forearm${side}`),
      lower: PALM * span(`forearm${side}`, `hand${side}`),
    };
    const perUnit =
      palm.y < 0
        ? span("spineHigh", "head") / WRITTEN.eyeHeight
        : (lengths.upper + lengths.lower) / (WRITTEN.lengths.upper + WRITTEN.lengths.lower);
    // A face that is turned a little isn't above the middle of the shoulders.
    const aside = outwards * (joint("spineHigh").x - joint("head").x) * smoothstep(0, 0.4, -palm.y);
    const own = reachFor({ x: (palm.x - 1) * halfShoulders + aside, y: palm.y * perUnit }, lengths, written);
    const upper = outwards * (lerp(written.upper, own.upper, share) - WRITTEN.rest.upper);
    const lower = outwards * (lerp(written.lower, own.lower, share) - WRITTEN.rest.lower);
    return { [`arm${side}`]: { ...arm, rotation: upper }, [`forearm${side}`]: { ...forearm, rotation: lower - upper } };
  };
  return { ...poses, ...fit("L", 1), ...fit("R", -1) };
}
