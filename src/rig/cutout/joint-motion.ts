import { clamp01, lerp } from "../../shell/numbers";
import { type AffineMatrix, wrapAngle } from "../skeleton/affine";
import type { BoneTransforms } from "../skeleton/skeleton";
import type { CutoutRigOf } from "./cutout-rig";
import { LIMB_SIDES } from "./limb-cutout";
import { isAnimalSegment } from "./part-kinds";

/** Each human limb bone with the bone whose motion the body shows in its place. */
const LIMB_ANCHORS = LIMB_SIDES.flatMap((side): [bone: string, anchor: string][] => [
  ...["shoulder", "arm", "forearm", "hand"].map((name): [string, string] => [name + side, `clavicle${side}`]),
  [`hip${side}`, "root"],
  ...["thigh", "shin", "foot"].map((name): [string, string] => [name + side, `hip${side}`]),
]);

/** Each bone that carries a part of an animal, with the bone of the body that the part's chain hangs from. */
function animalAnchors({ parts }: CutoutRigOf<unknown>): [bone: string, anchor: string][] {
  const segments = parts.filter(({ definition }) => isAnimalSegment(definition));
  const parents = new Map(segments.map(({ definition, mesh }) => [definition.boneId, mesh.parentBoneId]));
  return Array.from(parents, ([boneId, parentId]) => {
    let anchor = parentId;
    for (let steps = 0; steps < parents.size && parents.has(anchor); steps++) anchor = parents.get(anchor)!;
    return [boneId, anchor];
  });
}

/**
 * The transforms for deforming a base picture, which must not stretch after limbs that were cut away from it.
 * With the rig, that goes for an animal's legs, ears and tail as well.
 */
export function lockLimbsToTorso(transforms: BoneTransforms, rig?: CutoutRigOf<unknown>): BoneTransforms {
  const locked = new Map(transforms);
  for (const [boneId, anchorId] of rig?.hasAnimalSegments ? animalAnchors(rig) : LIMB_ANCHORS) {
    const anchor = transforms.get(anchorId);
    if (anchor && transforms.has(boneId)) locked.set(boneId, anchor);
  }
  return locked;
}

/** The rotation with uniform scale that lies `weight` of the way from the parent's motion to the child's at a joint. */
export function blendAffineAtJoint(
  parent: Readonly<AffineMatrix>,
  child: Readonly<AffineMatrix>,
  jointX: number,
  jointY: number,
  weight: number,
): AffineMatrix {
  const share = clamp01(weight);
  const parentAngle = Math.atan2(parent[1], parent[0]);
  const angle = parentAngle + wrapAngle(Math.atan2(child[1], child[0]) - parentAngle) * share;
  const scaleOf = (matrix: Readonly<AffineMatrix>) => Math.max(1e-4, Math.hypot(matrix[0], matrix[1]));
  const scale = scaleOf(parent) ** (1 - share) * scaleOf(child) ** share;
  const a = Math.cos(angle) * scale;
  const b = Math.sin(angle) * scale;
  const mixed = (entry: number) => lerp(parent[entry]!, child[entry]!, share);
  const x = mixed(0) * jointX + mixed(2) * jointY + mixed(4);
  const y = mixed(1) * jointX + mixed(3) * jointY + mixed(5);
  return [a, b, -b, a, x - a * jointX + b * jointY, y - b * jointX - a * jointY];
}
