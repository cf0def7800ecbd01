/*
 * Gives the tones for each event of a step but the round's end, whose sound depends on the
 * outcome; a newly added event type fails to compile until it has tones.
 */
import { type Tone, tone } from "../kit/sound/tones";
import type { BomberEvent } from "./bomber-state";

export const BOMBER_TONES: Record<Exclude<BomberEvent["type"], "round-over">, readonly Tone[]> = {
  "bomb-placed": [tone(0, 130, 180, 180, 0.05), tone(0, 50, 720, 360, 0.03, "triangle")],
  explosion: [tone(0, 220, 72, 38, 0.06, "sawtooth"), tone(0, 260, 1400, 180, 0.05, "noise")],
  hit: [tone(0, 130, 112, 112, 0.05), tone(40, 260, 520, 160, 0.035, "triangle")],
  shield: [tone(0, 130, 760, 760, 0.05)],
  pickup: [tone(0, 130, 620, 920, 0.05)],
};
