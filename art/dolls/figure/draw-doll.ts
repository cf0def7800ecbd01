import type { Matrix } from "../../felt/matrix";
import type { Brush } from "../../felt/piece";
import type { Stage } from "../../felt/stage";
import type { Doll, Head, Trunk } from "./doll";
import { type Limb, lowerHalf } from "./limb";
import type { Pose } from "./pose";
import { placeSkeleton } from "./skeleton";
import { drawSkin, faceBoxFrame } from "./skin";
import { isFromBehind, isTurned } from "./view";

export type LayerName = "hair" | "skin" | "hat" | "trunk" | "neckwear" | `${"arm" | "leg"}${"L" | "R"}`;

export interface DollLayer {
  name: LayerName;
  /** A limb on the far side of the body, which is in its shade. */
  isFar: boolean;
  draw(stage: Stage): void;
}

/** An arm whose shoulder is this far back passes behind the body. */
const FAR_ARM_DEPTH = -12;

/**
 * The figure from back to front, standing on the origin.
 * @param features Draws eyes and mouth into a face box centered on the origin; without it the skin stays blank.
 */
export function dollLayers({ build, costume, hair }: Doll, pose: Pose, features?: Brush): DollLayer[] {
  const skeleton = placeSkeleton(build, pose);
  const trunk: Trunk = { view: skeleton.trunkView, pose };
  const head: Head = { view: skeleton.headView, pose };
  const fromBehind = isFromBehind(trunk.view);

  // Every layer has fibers of its own (`seed`), so the cloth doesn't boil when the order changes between frames.
  const layer = (name: LayerName, seed: number, space: Matrix, draw: (stage: Stage) => void, isFar = false) => ({
    name,
    isFar,
    draw(stage: Stage) {
      stage.pieceCount = seed * 1000;
      stage.at(space, () => draw(stage));
    },
  });
  const farFirst = <Kind extends Limb>(limbs: readonly Kind[]) =>
    limbs
      .map((limb, index) => ({ limb, index, suffix: index === 0 ? ("L" as const) : ("R" as const) }))
      .sort((a, b) => a.limb.depth - b.limb.depth);

  const legs = farFirst(skeleton.legs).map(({ limb, index, suffix }, order) => {
    const isFar = order === 0 && isTurned(limb.view);
    const draw = (stage: Stage) => costume.leg(stage, limb);
    return {
      ...layer(`leg${suffix}`, 20 + index, skeleton.hips, draw, isFar),
      inFront: limb.heldInFront && !costume.hasSkirt,
    };
  });
  const arms = farFirst(skeleton.arms).map(({ limb, index, suffix }, order) => {
    const isFar = order === 0 && limb.depth < FAR_ARM_DEPTH;
    const drawWhole = (stage: Stage) => {
      costume.arm(stage, limb);
      costume.shoulder?.(stage, limb);
    };
    const drawForearm = (stage: Stage) => costume.arm(stage, lowerHalf(limb));
    const crossesNeckwear = limb.heldInFront && !isFar && costume.neckwear;
    return {
      ...layer(`arm${suffix}`, 10 + index, skeleton.trunk, drawWhole, isFar),
      again: crossesNeckwear ? [layer(`arm${suffix}`, 12 + index, skeleton.trunk, drawForearm)] : [],
    };
  });
  const neckwearEnd = (onBack: boolean) =>
    layer("neckwear", onBack ? 7 : 8, skeleton.neckwear, (stage) => costume.neckwear?.end?.(stage, trunk, onBack));

  const hairBehind = layer("hair", 1, skeleton.head, (stage) => hair.behind(stage, head));
  const skin = layer("skin", 2, skeleton.head, (stage) => {
    drawSkin(stage, build, head.view);
    if (features) stage.at(faceBoxFrame(head.view), () => stage.draw(features));
  });
  const hairAndHat = [
    layer("hair", 3, skeleton.head, (stage) => hair.front(stage, head)),
    layer("hat", 4, skeleton.head, (stage) => costume.hat?.(stage, head)),
  ];

  return [
    ...(fromBehind ? [] : [hairBehind, neckwearEnd(true)]),
    layer("trunk", 5, skeleton.trunk, (stage) => costume.back?.(stage, trunk)),
    ...arms.filter(({ isFar }) => isFar),
    ...legs.filter(({ inFront }) => !inFront),
    layer("trunk", 6, skeleton.trunk, (stage) => costume.trunk(stage, trunk)),
    ...legs.filter(({ inFront }) => inFront),
    ...(fromBehind ? [] : [skin, ...hairAndHat]),
    neckwearEnd(fromBehind),
    ...arms.filter(({ isFar }) => !isFar),
    layer("neckwear", 9, skeleton.neckwear, (stage) => costume.neckwear?.ring(stage, trunk)),
    ...arms.flatMap(({ again }) => again),
    ...(fromBehind ? [hairBehind, ...hairAndHat] : []),
  ];
}

/** Draws the whole doll with its soles on the origin. */
export function drawDoll(stage: Stage, doll: Doll, pose: Pose, features?: Brush): void {
  for (const layer of dollLayers(doll, pose, features)) layer.draw(stage);
}
