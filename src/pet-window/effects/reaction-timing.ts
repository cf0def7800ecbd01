import { interactionEffectDurationMs } from "../../rig/clips/interaction-states";
import { clamp01 } from "../../shell/numbers";
import type { InteractionEffect } from "./interaction-effects";

/** The frames of a sheet in which the prop is still on its way. */
const APPROACH_FRAMES = 3;

/** How long the character waits before it reacts, so that it doesn't fall before it is hit. */
export function reactionDelayMs({ kind, frameDurationsMs }: InteractionEffect): number {
  if (kind !== "playful-impact") return 0;
  return frameDurationsMs.slice(0, APPROACH_FRAMES).reduce((sum, duration) => sum + duration, 0);
}

/** The progress, 0..1, of a reaction of `durationMs`. A reaction that is longer than the effect is sped up. */
export function reactionProgress(effect: InteractionEffect, elapsedMs: number, durationMs: number): number {
  const delay = reactionDelayMs(effect);
  return clamp01((elapsedMs - delay) / Math.min(durationMs, interactionEffectDurationMs(effect.state) - delay));
}
