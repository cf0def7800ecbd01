import type { AnimationState } from "../../rig/clips/clip";
import { clamp01 } from "../../shell/numbers";
import type { SpriteAction, SpriteDirection, SpritePackManifest } from "./sprite-pack";

export type SpriteFacing = SpriteDirection | "left" | "frontLeft" | "backLeft";

export interface LocomotionAction {
  actionId: string;
  /** About the vertical axis through the frame's box. */
  mirrored: boolean;
}

const DRAWN_DIRECTION: Record<SpriteFacing, SpriteDirection> = {
  front: "front",
  frontRight: "frontRight",
  frontLeft: "frontRight",
  right: "right",
  left: "right",
  backRight: "backRight",
  backLeft: "backRight",
  back: "back",
};

/** The action that draws "walk" or "run" toward a facing, or null when the state's ordinary action must serve. */
export function resolveLocomotionAction(
  manifest: SpritePackManifest,
  state: AnimationState,
  facing: SpriteFacing,
): LocomotionAction | null {
  if (state !== "walk" && state !== "run") return null;

  const direction = DRAWN_DIRECTION[facing];
  const actionId = manifest.locomotionDirections?.[state][direction];
  if (actionId && Object.hasOwn(manifest.actions, actionId)) return { actionId, mirrored: direction !== facing };

  const variant = manifest.locomotionVariants?.[state];
  if (direction !== "right" || !variant || !Object.hasOwn(manifest.actions, variant.actionId)) return null;
  const mirrored = facing !== variant.sourceFacing;
  return mirrored && !variant.mirrorForOppositeFacing ? null : { actionId: variant.actionId, mirrored };
}

/** The progress, 0..1, at which a frame begins; 1 for the one after the last. */
export function spriteFrameStart({ frames, frameWeights }: SpriteAction, index: number): number {
  if (!frameWeights) return index / frames.length;
  const weightBefore = (end: number) => frameWeights.slice(0, end).reduce((sum, weight) => sum + weight, 0);
  return weightBefore(index) / weightBefore(frames.length);
}

/** The frame, counted from 0, that shows at a progress of 0..1. Weights that don't fit the frames are passed over. */
export function spriteFrameIndex(progress: number, frameCount: number, frameWeights?: readonly number[]): number {
  const count = Math.max(1, Math.floor(frameCount));
  const played = clamp01(progress);
  if (frameWeights?.length === count && frameWeights.every((weight) => Number.isFinite(weight) && weight > 0)) {
    const playedWeight = played * frameWeights.reduce((sum, weight) => sum + weight);
    let reached = 0;
    for (const [index, weight] of frameWeights.entries()) {
      reached += weight;
      if (reached > playedWeight) return index;
    }
  }
  return Math.min(count - 1, Math.floor(played * count));
}
