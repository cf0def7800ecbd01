import type { TemplateAccessory } from "../../character/templates/template-definition";
import { type AffineMatrix, multiplyAffine } from "../../rig/skeleton/affine";
import type { BoneTransforms } from "../../rig/skeleton/skeleton";

/**
 * Accessories are laid out around the face. An accessory that is pinned to the chest starts from the head's place at
 * rest and moves with the chest, so that it doesn't swing with the head. Undefined where the bone is missing.
 */
export function accessoryAttachmentMatrix(
  { attachmentBone = "head" }: TemplateAccessory,
  skin: BoneTransforms,
  headAtRest: AffineMatrix,
): AffineMatrix | undefined {
  const motion = skin.get(attachmentBone);
  return motion && multiplyAffine(motion, headAtRest);
}
