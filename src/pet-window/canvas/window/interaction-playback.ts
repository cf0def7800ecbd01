import { interactionEffectDurationMs } from "../../../rig/clips/interaction-states";
import type { AnimationEngine } from "../../../rig/engine/animation-engine";
import { getInteractionEffect } from "../../effects/interaction-effects";
import {
  drawInteractionFrame,
  interactionSheetStatus,
  loadInteractionSheet,
} from "../../effects/window/interaction-sheets";
import type { FigureFrame } from "../../figure/window/figure-frame";
import { STAGE_HEIGHT, STAGE_WIDTH } from "../stage";

/**
 * Holds an interaction at its beginning while its sheet loads, so that the body and the effect start together. Returns
 * whether it is held.
 */
export function awaitInteractionSheet(engine: AnimationEngine): boolean {
  const state = getInteractionEffect(engine.getState())?.state;
  if (!state) return false;
  const status = interactionSheetStatus(state);
  if (status === "ready" || status === "failed") return false;
  if (engine.isPreviewFrozen()) return status === "loading";
  engine.previewAt(state, 0);
  void loadInteractionSheet(state).then(() => {
    if (engine.isPreviewFrozen() && engine.getBodyState() === state) engine.play(state);
  });
  return true;
}

/** Draws the effect of the state that is playing, if it has one for that side of the character. */
export function drawInteractionEffect(
  engine: AnimationEngine,
  { context, now, state, reducedMotion }: Pick<FigureFrame, "context" | "now" | "state" | "reducedMotion">,
  side: "backdrop" | "front",
): void {
  const effect = getInteractionEffect(state);
  if (!effect || (effect.renderLayer ?? "front") !== side) return;
  const { progress } = engine.getPlaybackProgress(now, interactionEffectDurationMs(effect.state), false);
  drawInteractionFrame(context, state, progress, STAGE_WIDTH, STAGE_HEIGHT, reducedMotion);
}
