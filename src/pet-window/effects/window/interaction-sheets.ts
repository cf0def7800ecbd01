import type { AnimationState } from "../../../rig/clips/clip";
import type { InteractionState } from "../../../rig/clips/interaction-states";
import type { Context2D, Picture } from "../../../shell/window/surface";
import { AssetCache, type PictureStatus } from "../../pictures/window/asset-cache";
import {
  getInteractionEffect,
  INTERACTION_EFFECTS,
  type InteractionEffect,
  interactionFrameIndex,
  interactionSheetSquare,
  reducedMotionInteractionFrame,
} from "../interaction-effects";

export type InteractionSheetStatus = PictureStatus;

export interface DrawnInteractionFrame {
  definition: InteractionEffect;
  frameIndex: number;
  /** False when the sheet isn't there and nothing was drawn. */
  ready: boolean;
  reducedMotion: boolean;
}

const cache = new AssetCache({ capacity: 3, releaseAfterMs: 60_000 });

/** Null for a sheet that can't be loaded. It isn't tried again: its effect plays without it. */
export function loadInteractionSheet(state: InteractionState): Promise<Picture | null> {
  return cache.load(INTERACTION_EFFECTS[state].assetUrl);
}

export function interactionSheetStatus(state: InteractionState): InteractionSheetStatus {
  return cache.status(INTERACTION_EFFECTS[state].assetUrl);
}

/** Null for a state that is no interaction. A sheet that isn't there yet starts to load. */
export function drawInteractionFrame(
  context: Context2D,
  state: AnimationState,
  progress: number,
  width: number,
  height: number,
  reducedMotion = false,
): DrawnInteractionFrame | null {
  const definition = getInteractionEffect(state);
  if (!definition) return null;
  const frameIndex = reducedMotion ? reducedMotionInteractionFrame() : interactionFrameIndex(definition, progress);
  const sheet = cache.get(definition.assetUrl);
  if (sheet) {
    const { x, y, size } = interactionSheetSquare(definition, width, height);
    const { frameSize } = definition;
    context.drawImage(sheet, frameIndex * frameSize, 0, frameSize, frameSize, x, y, size, size);
  }
  return { definition, frameIndex, ready: sheet !== null, reducedMotion };
}
