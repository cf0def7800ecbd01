import { stamp } from "../../../character/overlays/window/stamp";
import type { Point } from "../../../shell/geometry";
import { smoothstep } from "../../../shell/numbers";
import type { Context2D } from "../../../shell/window/surface";
import { STAGE_WIDTH } from "../stage";

const LETTERS = 3;
const RISE_MS = 3600;
const COLOUR = "#6886c4";
/** Logical units. */
const DRIFT = { x: 30, y: -58 };
const ROOM_TO_THE_RIGHT = DRIFT.x + 16;

/** Letters that rise from beside a sleeper's head, grow and fade. */
export function drawSleepLetters(context: Context2D, head: Point, figureHeight: number, now: number): void {
  const x = Math.min(head.x + 0.3 * figureHeight, STAGE_WIDTH - ROOM_TO_THE_RIGHT);
  const y = head.y - 0.3 * figureHeight;
  for (let letter = 0; letter < LETTERS; letter++) {
    const rise = (now / RISE_MS + letter / LETTERS) % 1;
    const alpha = smoothstep(0, 0.15, rise) - smoothstep(0.7, 1, rise);
    stamp(context, "zed", COLOUR, x + DRIFT.x * rise, y + DRIFT.y * rise, 6 + 7 * rise, { alpha, angle: 0.2 });
  }
}
