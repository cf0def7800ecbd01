import type { SkeletalPose } from "../clips/clip";
import type { AffineMatrix } from "./affine";
import { type BonesById, bonesById, bonesFromRoot, type RigBone, type SkeletonDefinition } from "./definition";
import { type ImageLayout, toImageLayout } from "./image-layout";
import { DEFAULT_HUMAN_SKELETON } from "./presets";

/** One matrix for each bone, in canvas pixels. */
export type BoneTransforms = Map<string, AffineMatrix>;

interface Joint {
  bone: RigBone;
  /** Index of the parent among the joints; −1 for the root. */
  parent: number;
  /** The rest rotation in the world. */
  restCos: number;
  restSin: number;
}

const REST_POSE: SkeletalPose = {};

/**
 * Turns poses into matrices. Build one for each definition and keep it. Every method that answers with a map takes
 * the map of an earlier call as `reuse` and then overwrites its matrices, so that a frame need not allocate.
 */
export class Skeleton {
  readonly definition: SkeletonDefinition;
  readonly rootId: string;
  readonly bones: BonesById;
  readonly children = new Map<string, string[]>();
  readonly #joints: Joint[] = [];
  /** The skin matrix of each joint as cosine, sine and translation: bones turn and shift, but never scale. */
  readonly #motions: Float64Array;

  constructor(definition: SkeletonDefinition = DEFAULT_HUMAN_SKELETON) {
    this.definition = definition;
    this.rootId = definition.rootId;
    this.bones = bonesById(definition);
    for (const { id, parentId } of definition.bones) {
      if (parentId !== null) this.children.set(parentId, [...(this.children.get(parentId) ?? []), id]);
    }
    const restAngles: number[] = [];
    for (const bone of bonesFromRoot(definition)) {
      const parent = this.#joints.findIndex((joint) => joint.bone.id === bone.parentId);
      const restAngle = (restAngles[parent] ?? 0) + bone.bindRotation;
      restAngles.push(restAngle);
      this.#joints.push({ bone, parent, restCos: Math.cos(restAngle), restSin: Math.sin(restAngle) });
    }
    this.#motions = new Float64Array(this.#joints.length * 4);
  }

  getBone(id: string): RigBone | undefined {
    return this.bones.get(id);
  }

  getAllBoneIds(): string[] {
    return [...this.bones.keys()];
  }

  getDefinition(): SkeletonDefinition {
    return this.definition;
  }

  /** Skin matrices: each carries a point of the picture at rest to where the bone's motion puts it. */
  computeWorldTransforms(pose: SkeletalPose, layout: ImageLayout, reuse: BoneTransforms = new Map()): BoneTransforms {
    this.#solve(pose, toImageLayout(layout));
    const motions = this.#motions;
    for (let index = 0, at = 0; index < this.#joints.length; index++, at += 4) {
      const { id } = this.#joints[index]!.bone;
      setRigid(reuse, id, motions[at]!, motions[at + 1]!, motions[at + 2]!, motions[at + 3]!);
    }
    return reuse;
  }

  /** The frame of each joint in the posed skeleton; its last two entries are the joint's place. */
  computeCurrentWorldTransforms(
    pose: SkeletalPose,
    layout: ImageLayout,
    reuse: BoneTransforms = new Map(),
  ): BoneTransforms {
    this.#solve(pose, layout);
    const motions = this.#motions;
    for (let index = 0, at = 0; index < this.#joints.length; index++, at += 4) {
      const { bone, restCos, restSin } = this.#joints[index]!;
      const cos = motions[at]!;
      const sin = motions[at + 1]!;
      const restX = layout.x + bone.bindX * layout.width;
      const restY = layout.y + bone.bindY * layout.height;
      const x = cos * restX - sin * restY + motions[at + 2]!;
      const y = sin * restX + cos * restY + motions[at + 3]!;
      setRigid(reuse, bone.id, cos * restCos - sin * restSin, sin * restCos + cos * restSin, x, y);
    }
    return reuse;
  }

  /** The frame of each joint at rest. */
  computeBindWorldTransforms(layout: ImageLayout, reuse?: BoneTransforms): BoneTransforms {
    return this.computeCurrentWorldTransforms(REST_POSE, layout, reuse);
  }

  /** A bone turns about its joint at rest, shifts along its rest axes, and is then carried by its parent's motion. */
  #solve(pose: SkeletalPose, layout: ImageLayout): void {
    const motions = this.#motions;
    for (let index = 0, at = 0; index < this.#joints.length; index++, at += 4) {
      const { bone, parent, restCos, restSin } = this.#joints[index]!;
      const own = pose[bone.id];
      const cos = own ? Math.cos(own.rotation) : 1;
      const sin = own ? Math.sin(own.rotation) : 0;
      const offsetX = own?.offsetX ?? 0;
      const offsetY = own?.offsetY ?? 0;
      const restX = layout.x + bone.bindX * layout.width;
      const restY = layout.y + bone.bindY * layout.height;
      const x = restX - (cos * restX - sin * restY) + restCos * offsetX - restSin * offsetY;
      const y = restY - (sin * restX + cos * restY) + restSin * offsetX + restCos * offsetY;

      const isRoot = parent < 0;
      const parentCos = isRoot ? 1 : motions[parent * 4]!;
      const parentSin = isRoot ? 0 : motions[parent * 4 + 1]!;
      motions[at] = parentCos * cos - parentSin * sin;
      motions[at + 1] = parentSin * cos + parentCos * sin;
      motions[at + 2] = parentCos * x - parentSin * y + (isRoot ? 0 : motions[parent * 4 + 2]!);
      motions[at + 3] = parentSin * x + parentCos * y + (isRoot ? 0 : motions[parent * 4 + 3]!);
    }
  }
}

function setRigid(transforms: BoneTransforms, id: string, cos: number, sin: number, x: number, y: number): void {
  const matrix = transforms.get(id);
  if (!matrix) {
    transforms.set(id, [cos, sin, -sin, cos, x, y]);
    return;
  }
  matrix[0] = matrix[3] = cos;
  matrix[1] = sin;
  matrix[2] = -sin;
  matrix[4] = x;
  matrix[5] = y;
}
