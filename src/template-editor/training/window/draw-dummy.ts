/*
 * Draws the training dummy from its state, its defense mode and the angle to the attacker. Body,
 * lit body and face are sewn as separate pieces, so that the face can shift and the flash can fade
 * over an unchanged body. Everything is placed about the dummy's position, with tilt, ghosts,
 * defense and speed lines added in each drawing.
 */
import {
  bow,
  CREAM,
  cushion,
  faded,
  inLight,
  oval,
  paint,
  rubIn,
  runningStitch,
  thread,
} from "../../../felt/window/needlework";
import { at, bead, cord, felt, pair, stitches } from "../../../felt/window/notions";
import { drawSewnPiece } from "../../../felt/window/sewn-pieces";
import { clamp } from "../../../shell/numbers";
import type { Context2D } from "../../../shell/window/surface";
import type { TrainingDefenseMode, TrainingDummyState } from "../training-dummy";

const LINEN = "#e9c48f";
const TEAL = "#4aa3a8";
const RED = "#d8484f";
const YARN = "#5a3028";
/** The dummy is sewn at this many times its size, for which the felt's nap and stitches are made. */
const ENLARGED = 3;
/**
 * In the dummy's real size, not the enlarged one. It must hold all that is sewn: the hair reaches
 * -136 / 3 = -45.3 and the feet 144 / 3 = 48.
 */
const BOUNDS = { x: -32, y: -50, width: 64, height: 102 };

/**
 * Coordinates are three times the dummy's size and should keep to its hurtboxes: the head's center
 * at -82 / 3 = -27.3 meets the head circle at -27. Limbs come first so that the torso covers where
 * they join.
 */
function sewBody(context: Context2D, cloth: string): void {
  pair(context, () => {
    felt(context, "M2 80H42L45 126Q46 144 24 144Q1 144 1 126Z", cloth, 9);
    felt(context, "M26-44Q52-52 76-14Q86 6 70 14Q56 19 48 2Z", cloth, 9);
    stitches(context, "M7 122H40", TEAL, 2.6);
  });
  felt(context, "M0-56Q44-56 44-12Q42 20 45 56Q46 96 0 96Q-46 96-45 56Q-42 20-44-12Q-44-56 0-56Z", cloth, 14);
  // From large to small, as each disc covers the middle of the one before and leaves a ring.
  for (const [radius, color] of [
    [29, RED],
    [19, CREAM],
    [9, RED],
  ] as const)
    cushion(context, oval(0, -2, radius), color, 4);
  runningStitch(context, oval(0, -2, 24), CREAM, 1.8);
  cord(context, "M-43 46Q0 58 43 46", TEAL, 9);
  felt(context, "M10 66L30 62L33 80L13 84Z", "#f2b84f", 3);
  for (const line of ["M0-112Q-4-128-14-132", "M0-112V-136", "M0-112Q4-128 14-132"]) cord(context, line, "#f2b84f", 5);
  cord(context, "M-24-50Q0-40 24-50", TEAL, 11);
  cushion(context, oval(0, -82, 38, 34), cloth, 11);
  pair(context, () => rubIn(context, [24, -70], [10, 7], "#f0788a", 0.7));
}

function sewFace(context: Context2D, isHurt: boolean): void {
  pair(context, () => {
    // This leaves only the callback for the eyes; the mouth below is still drawn. When hurt, two
    // threads spread from one point to make a squeezed eye.
    if (!isHurt) return bead(context, [14, -84], 5.5, YARN);
    for (const rise of [-5, 5])
      thread(
        context,
        [
          [9, -84],
          [20, -84 + rise],
        ],
        { color: YARN, width: 3.4 },
      );
  });
  if (isHurt) paint(context, oval(0, -68, 5, 6), YARN);
  else thread(context, bow(7, 4, -72), { color: YARN, width: 3 });
}

/**
 * The key must tell apart whatever changes the picture, as `face true` and `face false` do.
 */
function drawSewn(context: Context2D, key: string, sew: (surface: Context2D) => void): void {
  drawSewnPiece(
    context,
    `dummy ${key}`,
    BOUNDS,
    (surface) => at(surface, [0, 0], 0, 1 / ENLARGED, () => sew(surface)),
    1.5,
  );
}

/**
 * Drawn around the positive x axis, which the caller turns towards the attacker. The modes "none"
 * and "evade" draw nothing here; evading shows as two faint bodies beside the dummy.
 */
function drawDefense(context: Context2D, mode: TrainingDefenseMode): void {
  const arc = new Path2D();
  arc.arc(0, 0, 27, -0.9, 0.9);
  if (mode === "guard") cord(context, arc, "#73dcff", 3.5);
  if (mode !== "parry") return;
  cord(context, arc, "#cf9dff", 2.6);
  cord(context, "M19-12L34 3M34-12L19 3", "#deb5ff", 2);
}

/** A rag doll with a target on its chest. `facing` is the angle towards the attacker. */
export function drawTrainingDummy(
  context: Context2D,
  dummy: TrainingDummyState,
  mode: TrainingDefenseMode,
  facing: number,
): void {
  const { position, velocity, reaction, flashMs } = dummy;
  const isHurt = reaction === "getHit" || reaction === "knockAway";
  const drawBody = () => drawSewn(context, "body", (surface) => sewBody(surface, LINEN));

  at(context, [position.x, position.y], 0, 1, () => {
    rubIn(context, [0, 48], [26, 5], "#140820", 0.6);
    for (const side of mode === "evade" ? [-18, 18] : [])
      at(context, [side, 0], 0, 1, () => faded(context, 0.22, drawBody));
    // Leans with its sideways speed: 60 units per second give 0.1 radians, and from 96 on it stays
    // at 0.16. Shadow and defense lie outside this tilt.
    at(context, [0, 0], clamp(velocity.x / 600, -0.16, 0.16), 1, () => {
      drawBody();
      // The lit copy fades with the time left: 0.4 at 55 ms, nothing at 0.
      faded(context, (0.8 * flashMs) / 110, () =>
        drawSewn(context, "lit", (surface) => sewBody(surface, inLight(LINEN, 0.85))),
      );
      // Only the face is drawn after this shift, so it seems to look at the attacker: at an angle
      // of π it moves 2 to the left.
      context.translate(2 * Math.cos(facing), 1.5 * Math.sin(facing));
      drawSewn(context, `face ${isHurt}`, (surface) => sewFace(surface, isHurt));
    });
    at(context, [0, -3], facing, 1, () => drawDefense(context, mode));
    // The lines die away as friction slows the dummy, at half strength by 15 units per second.
    if (reaction !== "knockAway") return;
    // Speed lines trail on the side that the blow came from.
    at(context, [0, 0], facing, 1, () =>
      faded(context, Math.hypot(velocity.x, velocity.y) / 30, () =>
        cord(context, "M20-15H33M25-2H40M30 11H47", "#ffb24d", 1.6),
      ),
    );
  });
}
