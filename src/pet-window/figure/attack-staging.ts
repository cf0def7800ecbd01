// Fits an attack to the figure and to its window. The window is hardly wider than the figure, so a long weapon would
// strike outside it: the figure hops back to make room, and a weapon that still doesn't fit is drawn smaller and thrown
// less far.
import { mirrorKeyframe } from "../../rig/clips/authoring";
import type { SkeletalKeyframe } from "../../rig/clips/clip";
import { SkeletalSampler } from "../../rig/clips/skeletal-sampler";
import { ATTACK_DIRECTIONS } from "../../rig/equipment/attack-directions";
import { FormedBody } from "../../rig/equipment/drill/form";
import { strikeKeyframes } from "../../rig/equipment/drill/strikes";
import type { ParsedWeaponState } from "../../rig/equipment/state-keys";
import { buildWeaponAttackClip } from "../../rig/equipment/weapon-clip";
import {
  isThrown,
  weaponEffectReach,
  weaponHandedness,
  weaponLandsAt,
  weaponSwing,
} from "../../rig/equipment/weapon-path";
import type { ImageLayout } from "../../rig/skeleton/image-layout";
import type { Skeleton } from "../../rig/skeleton/skeleton";
import type { Point } from "../../shell/geometry";
import { clamp, lerp, smoothstep } from "../../shell/numbers";
import { STAGE_CENTER_X, STAGE_HEIGHT, STAGE_WIDTH } from "../canvas/stage";
import { gripInPalm, type HandSide } from "./grips";

export interface AttackStaging {
  hand: HandSide;
  /** Plays in place of the attack's own clip. */
  standIn: SkeletalSampler | null;
  /** By how much the figure is moved at the height of the attack. */
  retreat: Point;
  scale: number;
  flightShare: number;
  /** Radians by which the weapon is turned at a progress, besides its own swing. */
  turnAt(progress: number): number;
}

const LONGEST_RETREAT = 62;
const HOP_HEIGHT = 12;
const SMALLEST_SCALE = 0.5;
const SHORTEST_FLIGHT = 0.2;
const TRIES = 20;
/** The moments that are checked: before and after them the weapon is still growing, or already fading. */
const MOMENTS = Array.from({ length: 16 }, (_, index) => 0.2 + 0.04 * index);
/**
 * As a share of its reach, how far a weapon's head spreads around the point that strikes. Its lights may fade out at
 * the edge.
 */
const SPREAD = 0.3;
/** From the middle of a doll's face to the side of her hair, with some air; a share of the figure's height. */
const HEAD_ROOM = 0.28;

/** Radians that a doll's weapon keeps from the vertical: she has short arms, and a wide hat between them. */
const HAT_CLEARANCE = 0.35;

const retreatShare = (progress: number) => smoothstep(0, 0.18, progress) * (1 - smoothstep(0.82, 1, progress));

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

/** The move that brings a span of this radius around `center` between 0 and `size`. */
const moveInside = (center: number, radius: number, size: number) => clamp(center, radius, size - radius) - center;

const longerOf = (a: number, b: number) => (Math.abs(b) > Math.abs(a) ? b : a);

/** Radians on screen. */
const weaponAngle = ({ weapon, direction }: ParsedWeaponState, progress: number) =>
  direction.angle + weaponHandedness(weapon, direction) * weaponSwing(weapon, progress);

function turnPastHat(attack: ParsedWeaponState, hand: HandSide, progress: number): number {
  if (attack.direction.y >= 0 || isThrown(attack.weapon)) return 0;
  const outwards = hand === "R" ? 1 : -1;
  return outwards * Math.max(0, HAT_CLEARANCE - outwards * (weaponAngle(attack, progress) + Math.PI / 2));
}

function retreatNeeded(
  attack: ParsedWeaponState,
  path: readonly HandAt[],
  turnAt: AttackStaging["turnAt"],
  scale: number,
  flightShare: number,
): Point {
  const { weapon } = attack;
  const retreat = { x: 0, y: 0 };
  for (const { progress, x, y } of path) {
    const radius = scale * weapon.reach * SPREAD;
    const length = scale * weaponEffectReach(weapon, progress, flightShare);
    const angle = weaponAngle(attack, progress) + turnAt(progress);
    const share = retreatShare(progress);
    retreat.x = longerOf(retreat.x, moveInside(x + length * Math.cos(angle), radius, STAGE_WIDTH) / share);
    retreat.y = longerOf(retreat.y, moveInside(y + length * Math.sin(angle), radius, STAGE_HEIGHT) / share);
  }
  return retreat;
}

function makeRoom(attack: ParsedWeaponState, path: readonly HandAt[], turnAt: AttackStaging["turnAt"], longest: Point) {
  for (let attempt = 0; ; attempt++) {
    // A throw is shortened before its weapon is.
    const scale = lerp(1, SMALLEST_SCALE, (attempt / TRIES) ** 2);
    const flightShare = lerp(1, SHORTEST_FLIGHT, attempt / TRIES);
    const needed = retreatNeeded(attack, path, turnAt, scale, flightShare);
    // The figure can jump, but not sink into the floor.
    const retreat = { x: clamp(needed.x, -longest.x, longest.x), y: clamp(needed.y, -longest.y, 0) };
    if (attempt === TRIES || (retreat.x === needed.x && retreat.y === needed.y)) return { retreat, scale, flightShare };
  }
}

/**
 * A doll's right arm doesn't reach past her head or across her chest, so she strikes to the left with the left hand.
 */
function dollKeyframes({ weapon, direction }: ParsedWeaponState, body: FormedBody): SkeletalKeyframe[] {
  const rightwards = ATTACK_DIRECTIONS.find(({ x, y }) => x === Math.abs(direction.x) && y === direction.y)!;
  const keyframes = strikeKeyframes(body, weapon, rightwards);
  return direction.x < 0 ? keyframes.map(mirrorKeyframe) : keyframes;
}

/** How far a doll can step back, and still lean away from her blow without her head leaving the window. */
function roomBehindHead(sampler: SkeletalSampler, skeleton: Skeleton, rest: ImageLayout, hand: HandSide): number {
  const gaps = MOMENTS.map((progress) => {
    const { poses, globalOffsetX } = sampler.sample(progress);
    const x = (skeleton.computeCurrentWorldTransforms(poses, rest).get("head")?.[4] ?? STAGE_CENTER_X) + globalOffsetX;
    return (hand === "R" ? x : STAGE_WIDTH - x) - HEAD_ROOM * rest.height;
  });
  return clamp(Math.min(...gaps), 0, LONGEST_RETREAT);
}

/** The hand with which a doll that stands in `rest` strikes, and where its palm is when the blow lands. */
export function palmAtBlow(attack: ParsedWeaponState, skeleton: Skeleton, rest: ImageLayout) {
  const hand: HandSide = attack.direction.x < 0 ? "L" : "R";
  const sampler = new SkeletalSampler(dollKeyframes(attack, new FormedBody(skeleton, rest)));
  const { poses, globalOffsetX, globalOffsetY } = sampler.sample(weaponLandsAt(attack.weapon));
  const grip = gripInPalm(hand, skeleton, skeleton.computeWorldTransforms(poses, rest), rest)!;
  return { hand, x: grip[4] + globalOffsetX, y: grip[5] + globalOffsetY };
}

/** The fullest staging in which the whole attack is seen, for a figure that stands in `rest`. */
export function stageAttack(
  attack: ParsedWeaponState,
  skeleton: Skeleton,
  rest: ImageLayout,
  isDoll: boolean,
): AttackStaging {
  const hand = isDoll && attack.direction.x < 0 ? "L" : "R";
  const sampler = new SkeletalSampler(
    isDoll
      ? dollKeyframes(attack, new FormedBody(skeleton, rest))
      : (buildWeaponAttackClip(attack.state)?.keyframes ?? []),
  );
  const path = MOMENTS.flatMap((progress) => {
    const { poses, globalOffsetX, globalOffsetY } = sampler.sample(progress);
    const grip = gripInPalm(hand, skeleton, skeleton.computeWorldTransforms(poses, rest), rest);
    return grip ? [{ progress, x: grip[4] + globalOffsetX, y: grip[5] + globalOffsetY }] : [];
  });
  // A doll's strikes have their own leaps, and otherwise stand firmly on the floor.
  const longest = isDoll
    ? { x: roomBehindHead(sampler, skeleton, rest, hand), y: 0 }
    : { x: LONGEST_RETREAT, y: LONGEST_RETREAT };
  const turnAt = (progress: number) => (isDoll ? turnPastHat(attack, hand, progress) : 0);
  return { hand, standIn: isDoll ? sampler : null, turnAt, ...makeRoom(attack, path, turnAt, longest) };
}
