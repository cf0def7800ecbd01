import { directionBetween, pointMoved } from "../../rig/plane";
import { type AffineMatrix, multiplyAffine } from "../../rig/skeleton/affine";
import type { RigBone } from "../../rig/skeleton/definition";
import type { ImageLayout } from "../../rig/skeleton/image-layout";
import type { BoneTransforms, Skeleton } from "../../rig/skeleton/skeleton";

export type HandSide = "L" | "R";

const GRIP_BONE_IDS = { L: "shieldGrip", R: "weaponGrip" } as const;

/** From the wrist, where a hand's joint is, to the middle of the hand; a share of the figure's height. */
export const WRIST_TO_PALM = 0.024;

/** The frame in which an item is held, from the skin matrices of a pose; null for a figure without that hand. */
export function gripInPalm(
  side: HandSide,
  skeleton: Skeleton,
  skin: BoneTransforms,
  layout: ImageLayout,
): AffineMatrix | null {
  const holder = skeleton.getBone(GRIP_BONE_IDS[side]) ?? skeleton.getBone(`hand${side}`);
  const motion = holder && skin.get(holder.id);
  if (!holder || !motion) return null;
  const atRest = ({ bindX, bindY }: RigBone) => ({
    x: layout.x + bindX * layout.width,
    y: layout.y + bindY * layout.height,
  });
  const wrist = atRest(holder);
  const outwards = directionBetween(atRest(skeleton.getBone(`forearm${side}`) ?? holder), wrist, 1);
  const palm = pointMoved(wrist, outwards, WRIST_TO_PALM * layout.height);
  return multiplyAffine(motion, [1, 0, 0, 1, palm.x, palm.y]);
}
