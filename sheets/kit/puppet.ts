// A soft toy sewn straight onto a skeleton, for judging a pose without any of the packaged pictures.
import type { SkeletalPose } from "../../src/rig/clips/clip";
import type { ImageLayout } from "../../src/rig/skeleton/image-layout";
import type { BoneTransforms, Skeleton } from "../../src/rig/skeleton/skeleton";
import { mixHex } from "../../src/shell/color";
import { lerp, TAU } from "../../src/shell/numbers";
import type { Context2D } from "../../src/shell/window/surface";

const SEAM_WIDTH = 1.6;
const INK = "#3b2620";

const seamOf = (color: string) => mixHex(color, INK, 0.4);

/** An ellipse in pixels from a joint, as it lies in the rest pose. */
export type Oval = readonly [x: number, y: number, radiusX: number, radiusY: number, tilt?: number];

/** Draws parts on the joints of one posed skeleton, back to front. Bones that the skeleton lacks are left out. */
export class Puppet {
  readonly #context: Context2D;
  readonly #joints: BoneTransforms;
  readonly #motions: BoneTransforms;

  constructor(context: Context2D, skeleton: Skeleton, pose: SkeletalPose, layout: ImageLayout) {
    this.#context = context;
    this.#joints = skeleton.computeCurrentWorldTransforms(pose, layout);
    this.#motions = skeleton.computeWorldTransforms(pose, layout);
  }

  /** A stuffed tube through the joints, tapering from one radius to the other. */
  tube(boneIds: string[], color: string, fromRadius: number, toRadius = fromRadius): void {
    const joints = boneIds.map((id) => this.#joints.get(id)).filter((joint) => joint !== undefined);
    const steps = 12 * (joints.length - 1);
    const pass = (fill: string, growth: number, lift: number) => {
      this.#context.beginPath();
      for (let step = 0; step <= steps && steps > 0; step++) {
        const from = joints[Math.floor(step / 12)]!;
        const to = joints[Math.ceil(step / 12)]!;
        const along = (step % 12) / 12;
        const radius = lerp(fromRadius, toRadius, step / steps) + growth;
        const x = lerp(from[4], to[4], along) - lift;
        const y = lerp(from[5], to[5], along) - lift;
        this.#context.moveTo(x + radius, y);
        this.#context.arc(x, y, radius, 0, TAU);
      }
      this.#context.fillStyle = fill;
      this.#context.fill();
    };
    pass(seamOf(color), SEAM_WIDTH, 0);
    pass(mixHex(color, INK, 0.1), 0, 0);
    pass(color, -1.8, 1.2);
  }

  /** A stuffed ball that moves with a bone. */
  ball(boneId: string, color: string, oval: Oval): void {
    const [x, y, radiusX, radiusY, tilt] = oval;
    this.patch(boneId, seamOf(color), [x, y, radiusX + SEAM_WIDTH, radiusY + SEAM_WIDTH, tilt]);
    this.patch(boneId, mixHex(color, INK, 0.1), oval);
    this.patch(boneId, color, [x - 1.2, y - 1.2, radiusX - 1.8, radiusY - 1.8, tilt]);
  }

  /** A flat piece of felt that moves with a bone. */
  patch(boneId: string, color: string, [x, y, radiusX, radiusY, tilt = 0]: Oval): void {
    this.#onBone(boneId, (context) => {
      context.ellipse(x, y, radiusX, radiusY, tilt, 0, TAU);
      context.fillStyle = color;
      context.fill();
    });
  }

  eye(boneId: string, x: number, y: number, radius: number): void {
    this.patch(boneId, "#ff8d8d66", [x, y + 1.9 * radius, 1.3 * radius, 0.7 * radius]);
    this.patch(boneId, INK, [x, y, radius, 1.2 * radius]);
    this.patch(boneId, "#ffffff", [x - 0.3 * radius, y - 0.45 * radius, 0.38 * radius, 0.38 * radius]);
  }

  smile(boneId: string, x: number, y: number, radius: number): void {
    this.#onBone(boneId, (context) => {
      context.arc(x, y, radius, 0.08 * TAU, 0.42 * TAU);
      context.strokeStyle = INK;
      context.lineWidth = SEAM_WIDTH;
      context.lineCap = "round";
      context.stroke();
    });
  }

  #onBone(boneId: string, draw: (context: Context2D) => void): void {
    const joint = this.#joints.get(boneId);
    const motion = this.#motions.get(boneId);
    if (!joint || !motion) return;
    this.#context.save();
    this.#context.transform(motion[0], motion[1], motion[2], motion[3], joint[4], joint[5]);
    this.#context.beginPath();
    draw(this.#context);
    this.#context.restore();
  }
}
