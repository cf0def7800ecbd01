// How a doll uses a shield, which is on her front arm. A block takes the blow; a parry goes to meet it.
import { fromRestToRest } from "../../clips/authoring";
import type { SkeletalKeyframe } from "../../clips/clip";
import type { ShieldActionId } from "../shield-catalog";
import type { Form, FormedBody } from "./form";

// biome-ignore format: a form a line
const GUARDS: Readonly<Record<ShieldActionId, readonly (readonly [time: number, form: Form])[]>> = {
  // She ducks behind it, is shoved back over the floor, and peeps out.
  block: [
    [0.2, { hips: [-6, 9], lean: 0.14, hunch: 8, rearFoot: [-20], frontFoot: [2], rearArm: [1.3, -1.4], frontArm: [0.5, -1.5] }],
    [0.46, { hips: [-4, 11], lean: 0.2, hunch: 10, rearFoot: [-20], frontFoot: [2], rearArm: [1.1, -1.3], frontArm: [0.4, -1.4] }],
    [0.54, { hips: [-27, 12], lean: -0.1, nod: -0.12, hunch: 13, rearFoot: [-38], frontFoot: [-14, 3], rearArm: [1.2, -1.5], frontArm: [0.5, -2] }],
    [0.68, { hips: [-29, 12], lean: 0.18, hunch: 11, rearFoot: [-44], frontFoot: [-20], rearArm: [1.1, -1.3], frontArm: [0.4, -1.5] }],
    [0.82, { hips: [-26, 3], lean: 0.04, nod: 0.08, hunch: -2, rearFoot: [-34, 5], frontFoot: [-20], rearArm: [2, -0.6], frontArm: [0.9, -0.9] }],
    [0.92, { hips: [-6, 1], lean: 0.02, leap: 4, rearFoot: [-8], frontFoot: [-3], rearArm: [2, -0.2], frontArm: [1, -0.3] }],
  ],
  // She skips back, draws it in across her body, and bats the blow away upwards with a step.
  parry: [
    [0.16, { hips: [-30, 8], lean: -0.12, nod: 0.14, hunch: 4, rearFoot: [-31], frontFoot: [-20], rearArm: [2.4, -1], frontArm: [1.9, 0.7] }],
    [0.32, { hips: [-32, 9], lean: -0.18, nod: 0.16, hunch: 5, rearFoot: [-31], frontFoot: [-18, 5], rearArm: [2.5, -1], frontArm: [2.1, 0.8] }],
    [0.45, { hips: [-9, 5], lean: 0.14, nod: -0.16, hunch: -3, rearFoot: [-31], frontFoot: [2], rearArm: [2.8, 0.1, 7], frontArm: [-0.05, 0, 9] }],
    [0.62, { hips: [-7, 0], lean: -0.06, nod: -0.1, hunch: -5, rearFoot: [-26, 7], frontFoot: [2], rearArm: [2.9, 0.3, 8], frontArm: [-0.6, -0.1, 11] }],
    [0.74, { hips: [-9, 2], lean: -0.06, nod: -0.06, hunch: -3, rearFoot: [-24], frontFoot: [2], rearArm: [2.6, 0, 4], frontArm: [-0.45, -0.1, 8] }],
    [0.9, { hips: [-6, 2], lean: 0, rearFoot: [-11], frontFoot: [-1, 4], rearArm: [2.1, -0.2], frontArm: [0.8, -0.3] }],
  ],
};

export const guardKeyframes = (body: FormedBody, action: ShieldActionId): SkeletalKeyframe[] =>
  fromRestToRest(...GUARDS[action].map(([time, form]) => body.keyframe(time, form)));
