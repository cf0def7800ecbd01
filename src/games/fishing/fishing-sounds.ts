/*
 * Gives events of the duel their short tones, and makes a reel click whose pitch follows the catch
 * meter.
 */
import { type Tone, tone } from "../kit/sound/tones";
import type { FishingDuelEvent } from "./fishing-state";

const SPLASH = tone(0, 260, 2600, 500, 0.04, "noise");
/**
 * Notes start 60 ms apart and last 130, so neighbours overlap by 70. Three pitches start at 0, 60
 * and 120 ms and end at 250.
 */
const chime = (...pitches: number[]) => pitches.map((hz, index) => tone(index * 60, 130, hz, hz, 0.028, "triangle"));

/**
 * The table is partial: an event without an entry, such as "tide-ended", has no sound here.
 */
export const FISHING_SOUNDS: Partial<Record<FishingDuelEvent["type"], readonly Tone[]>> = {
  hooked: [tone(0, 110, 220, 660, 0.04, "triangle"), SPLASH],
  "hook-missed": [tone(0, 90, 380, 190, 0.028)],
  "net-cast": [tone(0, 280, 500, 2200, 0.095, "noise")],
  "net-active": [SPLASH],
  "net-snared": [tone(0, 140, 330, 240, 0.036, "triangle")],
  "net-broken": [tone(0, 110, 420, 760, 0.026)],
  "fish-dash": [tone(0, 190, 3200, 700, 0.034, "noise")],
  "perfect-dash": chime(784, 988, 1319),
  "fish-escaped": [tone(0, 70, 900, 260, 0.036, "triangle"), tone(80, 160, 330, 720, 0.03)],
  "brace-perfect": chime(659, 880),
  "tide-warning": chime(392, 392),
  "tide-active": [tone(0, 700, 300, 1100, 0.12, "noise")],
};

/** One click of the reel, which rises as the catch comes nearer. */
export const reelClick = (tension: number) => [tone(0, 26, 300 + tension * 7, 240 + tension * 6, 0.034, "triangle")];
