import { stamp } from "../../../character/overlays/window/stamp";
import type { Point } from "../../../shell/geometry";
import { smoothstep } from "../../../shell/numbers";
import type { Context2D } from "../../../shell/window/surface";
import { STAGE_WIDTH } from "../stage";

const LETTERS = 3;
/** A round of letters takes as long as a sleeper's breath. */
const ROUND_MS = 4200;
/** How long after the one below it a letter appears, as a share of the round. */
const STAGGER = 0.14;
const COLOR = "#6886c4";
/** From one letter to the next, in logical units. */
const SPACING = { x: 10, y: -20 };
/** How far a letter drifts while it shows, in spacings. Farther would look jerky at a few frames a second. */
const DRIFT = 0.5;
const ROOM_TO_THE_RIGHT = 46;
/** The first letter waits until the sleeper has settled down. */
const SETTLING_MS = 500;

/** Draws letters that appear one above the other beside a sleeper's head, swell and fade. */
export function drawSleepLetters(context: Context2D, head: Point, figureHeight: number, sleptMs: number): void {
  const x = Math.min(head.x + 0.3 * figureHeight, STAGE_WIDTH - ROOM_TO_THE_RIGHT);
  const y = head.y - 0.3 * figureHeight;
  for (let letter = 0; letter < LETTERS; letter++) {
    const age = ((sleptMs - SETTLING_MS) / ROUND_MS - letter * STAGGER) % 1;
    if (age < 0) break;
    const alpha = smoothstep(0, 0.45, age) - smoothstep(0.55, 1, age);
    const up = letter + DRIFT * age;
    stamp(context, "zed", COLOR, x + SPACING.x * up, y + SPACING.y * up, 7 + 2.4 * up, { alpha, angle: 0.2 });
  }
}
