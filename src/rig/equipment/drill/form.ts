// The notation for a doll who fights to the right. It says where hips, feet and hands are, and suits any build.

import { distance, type Point, type Size } from "../../../shell/geometry";
import { type BoneValues, key, pose } from "../../clips/authoring";
import type { SkeletalKeyframe } from "../../clips/clip";
import { solveTwoBoneIk } from "../../skeleton/apply-constraints";
import type { Skeleton } from "../../skeleton/skeleton";

/** Radians on screen (0 is ahead, π/2 is down) of the upper arm, those that the elbow adds, and pixels of stretch. */
export type Arm = readonly [angle: number, elbow: number, stretch?: number];
/** Pixels from where it stands at rest. */
type Foot = readonly [ahead: number, lift?: number];

export interface Form {
  /** Pixels. */
  hips: readonly [ahead: number, down: number];
  /** Radians towards the opponent: of the shoulders, and of the head on top of that. */
  lean: number;
  nod?: number;
  /** Pixels by which the head is drawn in between the shoulders; negative where she stands tall. */
  hunch?: number;
  rearFoot: Foot;
  frontFoot: Foot;
  rearArm: Arm;
  frontArm: Arm;
  /** Pixels by which all of her is off the floor. */
  leap?: number;
}

/** The length of leg, in pixels, that forms are written for. Longer legs take longer steps. */
const USUAL_LEG = 35;

/** One doll at one size. */
export class FormedBody {
  readonly #stride: number;

  constructor(
    private readonly skeleton: Skeleton,
    private readonly size: Size,
  ) {
    this.#stride = Math.sqrt(distance(this.#jointAt("thighR"), this.#jointAt("footR")) / USUAL_LEG);
  }

  keyframe(time: number, form: Form): SkeletalKeyframe {
    const { hips, lean, nod = 0, hunch = 0, leap = 0 } = form;
    const [ahead, down] = [hips[0] * this.#stride, hips[1] * this.#stride];
    const bones: BoneValues = {
      root: [0.4 * lean, 0, down],
      spineLow: [0.25 * lean, 0, 0.15 * hunch],
      spineMid: [0.2 * lean, 0, 0.25 * hunch],
      spineHigh: [0.15 * lean, 0, 0.2 * hunch],
      neck: [0.6 * nod, 0, 0.4 * hunch],
      head: 0.4 * nod,
      ...this.#arm("L", form.rearArm, lean),
      ...this.#arm("R", form.frontArm, lean),
    };
    const legs = { ...this.#leg("L", form.rearFoot, ahead, bones), ...this.#leg("R", form.frontFoot, ahead, bones) };
    return key(time, pose({ ...bones, ...legs }), ahead, -leap);
  }

  #jointAt(boneId: string): Point {
    const { bindX = 0, bindY = 0 } = this.skeleton.getBone(boneId) ?? {};
    return { x: bindX * this.size.width, y: bindY * this.size.height };
  }

  #arm(side: "L" | "R", [angle, elbow, stretch = 0]: Arm, lean: number): BoneValues {
    const [shoulder, wrist] = [this.#jointAt(`arm${side}`), this.#jointAt(`hand${side}`)];
    const atRest = Math.atan2(wrist.y - shoulder.y, wrist.x - shoulder.x);
    const pulled = (share: number) => [share * stretch * Math.cos(atRest), share * stretch * Math.sin(atRest)] as const;
    return {
      [`arm${side}`]: angle - atRest - lean,
      [`forearm${side}`]: [elbow, ...pulled(0.6)],
      [`hand${side}`]: [0, ...pulled(0.4)],
    };
  }

  /** The knee bends outwards and the sole stays level. A leg that is too short slides out from under the coat. */
  #leg(side: "L" | "R", [ahead, lift = 0]: Foot, hipsAhead: number, trunk: BoneValues): BoneValues {
    const [hipId, rootBoneId, midBoneId, endBoneId] = [`hip${side}`, `thigh${side}`, `shin${side}`, `foot${side}`];
    const { width, height } = this.size;
    const rest = this.#jointAt(endBoneId);
    const ankle = { x: rest.x + ahead * this.#stride - hipsAhead, y: rest.y - lift * this.#stride };
    const posed = pose(trunk);
    const chain = {
      id: side,
      type: "two-bone-ik",
      enabled: true,
      weight: 1,
      rootBoneId,
      midBoneId,
      endBoneId,
    } as const;
    const target = {
      targetX: ankle.x / width,
      targetY: ankle.y / height,
      bendDirection: side === "L" ? 1 : -1,
    } as const;
    const bend = solveTwoBoneIk(this.skeleton.definition, { ...chain, ...target }, this.size, posed);
    if (!bend) return {};

    const pelvis = posed.root!.rotation;
    const bent = {
      [rootBoneId]: bend.rootRotation,
      [midBoneId]: bend.midRotation,
      [endBoneId]: -(pelvis + bend.rootRotation + bend.midRotation),
    };
    const joints = this.skeleton.computeCurrentWorldTransforms(pose({ ...trunk, ...bent }), {
      x: 0,
      y: 0,
      width,
      height,
    });
    const [, , , , x, y] = joints.get(endBoneId)!;
    return { ...bent, [hipId]: [0, ankle.x - x, ankle.y - y] };
  }
}
