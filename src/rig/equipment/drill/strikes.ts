// How a doll strikes with each style of weapon. The blow starts in the feet, and the free arm flies out against it.

import { clamp } from "../../../shell/numbers";
import { fromRestToRest } from "../../clips/authoring";
import type { SkeletalKeyframe } from "../../clips/clip";
import type { AttackDirection } from "../attack-directions";
import type { AttackStyle, WeaponDefinition } from "../weapon-catalog";
import { weaponHandedness, weaponLandsAt } from "../weapon-path";
import type { Form, FormedBody } from "./form";

/** Written for a level blow; the front arm holds the weapon, and its angle counts from the aim. */
type Strike = Record<"windup" | "blow" | "follow", Form>;

// biome-ignore format: a form a line
export const STRIKES: Readonly<Record<AttackStyle, Strike>> = {
  // Back on the rear foot with the blade high, then a stamp, and the cut pulls her over.
  slash: {
    windup: { hips: [-5, 3], lean: -0.18, nod: 0.04, hunch: -2, rearFoot: [-10], frontFoot: [0, 9], rearArm: [2.1, -1.9], frontArm: [-0.35, -0.5, 8] },
    blow: { hips: [6, 7], lean: 0.2, nod: -0.12, rearFoot: [-10], frontFoot: [18], rearArm: [2.9, 0.2, 7], frontArm: [0, 0, 2] },
    follow: { hips: [9, 9], lean: 0.3, nod: -0.08, hunch: 3, rearFoot: [-10], frontFoot: [18], rearArm: [3.4, 0.3, 8], frontArm: [0.45, 0.15, 5] },
  },
  // A fencer's lunge out of a low coil.
  thrust: {
    windup: { hips: [-8, 8], lean: -0.14, nod: 0.14, hunch: 4, rearFoot: [-14], frontFoot: [2], rearArm: [2.8, 1.3, 4], frontArm: [1.7, -1.8] },
    blow: { hips: [7, 10], lean: 0.24, nod: -0.2, rearFoot: [-14], frontFoot: [24], rearArm: [3, 0, 9], frontArm: [0, 0, 2] },
    follow: { hips: [7, 11], lean: 0.16, nod: -0.08, rearFoot: [-14], frontFoot: [24], rearArm: [2.8, 0.2, 5], frontArm: [0.3, -0.4] },
  },
  // A pitcher: one knee up, and afterwards the other leg.
  throw: {
    windup: { hips: [-4, 0], lean: -0.2, nod: 0.1, hunch: -3, rearFoot: [-6], frontFoot: [4, 15], rearArm: [2.6, -0.9], frontArm: [0.1, -1.5, 6] },
    blow: { hips: [6, 6], lean: 0.2, nod: -0.12, rearFoot: [-6], frontFoot: [14], rearArm: [2.8, 0.2, 6], frontArm: [-0.05, 0, 2] },
    follow: { hips: [15, 1], lean: 0.36, nod: -0.2, rearFoot: [-12, 16], frontFoot: [14], rearArm: [3.4, 0.2, 8], frontArm: [0.3, 0.1, 5] },
  },
  // A wave runs up her body, and she throws herself back to make it crack.
  lash: {
    windup: { hips: [2, 0], lean: -0.24, nod: 0.02, hunch: -4, rearFoot: [-10], frontFoot: [6], rearArm: [2.5, -1.7], frontArm: [-0.5, -0.4, 9] },
    blow: { hips: [0, 8], lean: 0.28, nod: -0.1, hunch: 2, rearFoot: [-10], frontFoot: [12], rearArm: [3.1, 0.5, 7], frontArm: [0.05, 0, 2] },
    follow: { hips: [-6, 5], lean: -0.16, nod: 0.1, rearFoot: [-10], frontFoot: [12, 4], rearArm: [3.3, 0.7, 8], frontArm: [0.8, -0.8] },
  },
  // The hammer lifts her off the floor, and brings her down into a squat.
  smash: {
    windup: { hips: [-2, -1], lean: -0.22, nod: 0, hunch: -5, leap: 20, rearFoot: [-12, 5], frontFoot: [4, 9], rearArm: [3.4, 0.4, 8], frontArm: [-0.7, -0.3, 11] },
    blow: { hips: [5, 13], lean: 0.26, nod: 0, hunch: 8, rearFoot: [-12], frontFoot: [17], rearArm: [3, 0.5, 7], frontArm: [0.1, 0, 2] },
    follow: { hips: [3, 7], lean: 0.14, nod: -0.14, hunch: 1, rearFoot: [-12], frontFoot: [17], rearArm: [2.5, -0.3], frontArm: [0.1, -0.2, 3] },
  },
  // Low and wide, with all her weight going from one knee to the other.
  sweep: {
    windup: { hips: [-9, 10], lean: -0.14, nod: 0.1, hunch: 2, rearFoot: [-16], frontFoot: [15], rearArm: [1.6, -1.6], frontArm: [-0.2, -0.7, 7] },
    blow: { hips: [3, 12], lean: 0.12, nod: -0.08, rearFoot: [-16], frontFoot: [17], rearArm: [3.1, 0, 8], frontArm: [0, 0, 2] },
    follow: { hips: [12, 10], lean: 0.3, nod: -0.06, hunch: 2, rearFoot: [-16], frontFoot: [17], rearArm: [3.5, 0.3, 8], frontArm: [0.3, 0.1, 4] },
  },
  // Up out of a crouch, and then she hauls the catch in.
  hook: {
    windup: { hips: [-2, 12], lean: 0.24, nod: -0.06, hunch: 6, rearFoot: [-11], frontFoot: [10], rearArm: [3, 0.4, 5], frontArm: [0.8, -0.3] },
    blow: { hips: [7, 1], lean: 0.04, nod: -0.1, hunch: -4, rearFoot: [-9, 3], frontFoot: [12], rearArm: [2.3, -0.2, 5], frontArm: [0, -0.1, 2] },
    follow: { hips: [-4, 5], lean: -0.24, nod: 0.08, rearFoot: [-11], frontFoot: [10, 8], rearArm: [2.9, 0.5, 6], frontArm: [0.1, -0.9, 4] },
  },
};

const EN_GARDE: Form = {
  hips: [-2, 5],
  lean: 0.02,
  hunch: 2,
  rearFoot: [-8],
  frontFoot: [6],
  rearArm: [2.3, -1.1],
  frontArm: [0.8, -0.8],
};

/** Radians between which the weapon's arm stays clear of her hair and her coat. */
const ARM_RANGE = [-0.75, 1.05] as const;
/** An arm follows this share of its aim, and the wrist does the rest. */
const ARM_SHARE = 0.6;
/** Pixels. Her hand is too near the floor to strike downwards, unless she jumps. */
const DOWNWARD_LEAP = 50;
const AIRBORNE = [0.16, 0.86] as const;

function aimed(form: Form, time: number, weapon: WeaponDefinition, direction: AttackDirection, effort: number): Form {
  const steepness = Math.sin(direction.angle);
  const handedness = weaponHandedness(weapon, direction);
  const [offAim, elbow, stretch] = form.frontArm;
  // A blow that rises is wound up from below, bent over where she would lean back.
  const lean = handedness * form.lean * (handedness < 0 ? 0.7 : 1) + 0.1 * steepness * effort;
  const [highest, lowest] = ARM_RANGE;
  const angle = clamp(
    ARM_SHARE * direction.angle + handedness * offAim,
    highest + Math.max(0, lean),
    Math.max(lowest, offAim),
  );
  const flight = Math.sin((Math.PI * (time - AIRBORNE[0])) / (AIRBORNE[1] - AIRBORNE[0]));
  const rise = steepness > 0 ? DOWNWARD_LEAP * steepness * flight : -14 * steepness * effort * flight ** 2;
  return {
    ...form,
    hips: [form.hips[0], form.hips[1] * (1 + Math.min(0, steepness) * effort)],
    lean,
    frontArm: [angle, handedness * elbow, stretch],
    leap: Math.max(form.leap ?? 0, rise),
  };
}

/** `direction` doesn't point to the left: mirror the keyframes for that. */
export function strikeKeyframes(
  body: FormedBody,
  weapon: WeaponDefinition,
  direction: AttackDirection,
): SkeletalKeyframe[] {
  const { windup, blow, follow } = STRIKES[weapon.attackStyle];
  const at = (time: number, form: Form, effort: number) =>
    body.keyframe(time, aimed(form, time, weapon, direction, effort));
  const lands = weaponLandsAt(weapon);
  return fromRestToRest(
    body.keyframe(AIRBORNE[0], EN_GARDE),
    at(0.27, windup, 0),
    at(lands - 0.09, windup, 0),
    at(lands + 0.01, blow, 1),
    at(0.55, blow, 1),
    at(0.68, follow, 1),
    at(0.75, follow, 1),
    body.keyframe(AIRBORNE[1], EN_GARDE),
  );
}
