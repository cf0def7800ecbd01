/*
 * Maps each match event to the tones to be played for it, without playing them itself, and scales
 * the sound of a landing with the distance of the hard drop.
 */
import { type Tone, tone } from "../kit/sound/tones";
import type { SmashTetrisEvent } from "./blocks-state";

/** How hard a piece lands, 0..1. */
export const impactOf = (hardDropDistance: number) => Math.min(1, hardDropDistance / 10);

export function tonesFor(event: SmashTetrisEvent): Tone[] {
  switch (event.type) {
    case "batch-sent":
      return [tone(0, 140, 300, 520, 0.036, "triangle"), tone(55, 160, 440, 740, 0.028)];
    case "piece-locked": {
      const impact = impactOf(event.hardDropDistance);
      const thud = tone(0, 75 + 25 * impact, 118 + 32 * impact, 68, 0.018 + 0.026 * impact, "square");
      // The noise joins in from a drop of four rows, where the impact is 0.4; three rows give 0.3
      // and the thud alone.
      return impact > 0.35 ? [thud, tone(0, 55, 760, 760, 0.012 + 0.014 * impact, "noise")] : [thud];
    }
    case "hold":
      return [tone(0, 95, 260, 390, 0.022, "triangle")];
    case "lines-cleared":
      // One tone more than rows cleared, so four rows give five.
      return Array.from({ length: event.count + 1 }, (_, i) => tone(45 * i, 150, 470 + 115 * i, 620 + 145 * i, 0.034));
    case "top-out":
      return [
        tone(0, 580, 175, 48, 0.032, "sawtooth"),
        tone(160, 620, 112, 42, 0.024, "square"),
        tone(280, 240, 760, 760, 0.04, "noise"),
      ];
    case "smash-finished":
      return [];
  }
}
