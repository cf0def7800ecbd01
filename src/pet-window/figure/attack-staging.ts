// Fits an attack to the figure and to its window. The window is hardly wider than the figure, so a long weapon would
// strike outside it: the figure hops back to make room, and what still doesn't fit is smaller and thrown less far.
import { mirrorKeyframe } from "../../rig/clips/authoring";
import type { SkeletalKeyframe } from "../../rig/clips/clip";
import { SkeletalSampler } from "../../rig/clips/skeletal-sampler";
import type { AttackDirectionId } from "../../rig/equipment/attack-directions";
import { buildWeaponStateKey, type ParsedWeaponState } from "../../rig/equipment/state-keys";
import { buildWeaponAttackClip } from "../../rig/equipment/weapon-clip";
import { weaponEffectReach, weaponHandedness, weaponSwing } from "../../rig/equipment/weapon-path";
import type { ImageLayout } from "../../rig/skeleton/image-layout";
import type { Skeleton } from "../../rig/skeleton/skeleton";
import type { Point } from "../../shell/geometry";
import { clamp, lerp, smoothstep } from "../../shell/numbers";
import { STAGE_HEIGHT, STAGE_WIDTH } from "../canvas/stage";
import { gripInPalm, type HandSide } from "./grips";

export interface AttackStaging {
  hand: HandSide;
  /** Plays in place of the attack's own clip. */
  standIn: SkeletalSampler | null;
  /** By how much the figure is moved at the height of the attack. */
  retreat: Point;
  scale: number;
  flightShare: number;
}

/**
 * A doll's right arm reaches neither past its head nor across its chest, and would hold the blade before its face.
 * It borrows the arm of another direction, and strikes to the left with the left hand.
 */
const DOLL_ARMS: Partial<Record<AttackDirectionId, AttackDirectionId>> = {
  up: "upRight",
  upLeft: "upRight",
  left: "right",
  downLeft: "downRight",
};

const LONGEST_RETREAT = 62;
const HOP_HEIGHT = 12;
const SMALLEST_SCALE = 0.5;
const SHORTEST_FLIGHT = 0.2;
const TRIES = 20;
/** The moments that are checked: before and after them the weapon is still growing, or already fading. */
const MOMENTS = Array.from({ length: 16 }, (_, index) => 0.2 + 0.04 * index);
/** How far a weapon's head spreads around the point that strikes, and the lights of its blow; in reaches. */
const spreadAt = (progress: number) => (progress > 0.46 && progress < 0.62 ? 0.44 : 0.3);

const retreatShare = (progress: number) => smoothstep(0, 0.24, progress) * (1 - smoothstep(0.76, 1, progress));

/** The keyframe of the attack's clip as the figure acts it. */
export function stagedKeyframe({ standIn, retreat }: AttackStaging, played: SkeletalKeyframe): SkeletalKeyframe {
  const { time } = played;
  const { poses, globalOffsetX, globalOffsetY } = standIn?.sample(time) ?? played;
  const share = retreatShare(time);
  const hop = 4 * share * (1 - share) * HOP_HEIGHT * (Math.abs(retreat.x) / LONGEST_RETREAT);
  return {
    ...played,
    poses,
    globalOffsetX: globalOffsetX + retreat.x * share,
    globalOffsetY: globalOffsetY + retreat.y * share - hop,
  };
}

interface HandAt extends Point {
  progress: number;
}

/** The move that brings a span of this radius around `centre` between 0 and `size`. */
const moveInside = (centre: number, radius: number, size: number) => clamp(centre, radius, size - radius) - centre;

const longerOf = (a: number, b: number) => (Math.abs(b) > Math.abs(a) ? b : a);

function retreatNeeded(attack: ParsedWeaponState, path: readonly HandAt[], scale: number, flightShare: number): Point {
  const { weapon, direction } = attack;
  const retreat = { x: 0, y: 0 };
  for (const { progress, x, y } of path) {
    const radius = scale * weapon.reach * spreadAt(progress);
    const length = scale * weaponEffectReach(weapon, progress, flightShare);
    const angle = direction.angle + weaponHandedness(weapon, direction) * weaponSwing(weapon, progress);
    const share = retreatShare(progress);
    retreat.x = longerOf(retreat.x, moveInside(x + length * Math.cos(angle), radius, STAGE_WIDTH) / share);
    retreat.y = longerOf(retreat.y, moveInside(y + length * Math.sin(angle), radius, STAGE_HEIGHT) / share);
  }
  return retreat;
}

function makeRoom(attack: ParsedWeaponState, path: readonly HandAt[]) {
  for (let attempt = 0; ; attempt++) {
    // A throw is shortened before its weapon is.
    const scale = lerp(1, SMALLEST_SCALE, (attempt / TRIES) ** 2);
    const flightShare = lerp(1, SHORTEST_FLIGHT, attempt / TRIES);
    const needed = retreatNeeded(attack, path, scale, flightShare);
    // There is a floor: the figure can jump, but not sink.
    const retreat = { x: clamp(needed.x, -LONGEST_RETREAT, LONGEST_RETREAT), y: clamp(needed.y, -LONGEST_RETREAT, 0) };
    if (attempt === TRIES || (retreat.x === needed.x && retreat.y === needed.y)) return { retreat, scale, flightShare };
  }
}

/** The fullest staging in which the whole attack is seen, for a figure that stands in `rest`. */
export function stageAttack(
  attack: ParsedWeaponState,
  skeleton: Skeleton,
  rest: ImageLayout,
  isDoll: boolean,
): AttackStaging {
  const { weapon, direction } = attack;
  const borrowed = isDoll ? DOLL_ARMS[direction.id] : undefined;
  const hand = borrowed && direction.x < 0 ? "L" : "R";
  const keyframes = buildWeaponAttackClip(buildWeaponStateKey(weapon.id, borrowed ?? direction.id))?.keyframes ?? [];
  const sampler = new SkeletalSampler(hand === "L" ? keyframes.map(mirrorKeyframe) : keyframes);
  const path = MOMENTS.flatMap((progress) => {
    const { poses, globalOffsetX, globalOffsetY } = sampler.sample(progress);
    const grip = gripInPalm(hand, skeleton, skeleton.computeWorldTransforms(poses, rest), rest);
    return grip ? [{ progress, x: grip[4] + globalOffsetX, y: grip[5] + globalOffsetY }] : [];
  });
  return { hand, standIn: borrowed ? sampler : null, ...makeRoom(attack, path) };
}
