// Hats that are seen from the front only. All numbers are head units.
import { shadowed } from "../../felt/materials";
import { rotation } from "../../felt/matrix";
import { sweep, symmetric } from "../../felt/outlines";
import type { Piece } from "../../felt/piece";
import { mirror } from "../../felt/points";
import { seam } from "../../felt/relief";
import { ellipse } from "../../felt/shapes";
import type { Stage } from "../../felt/stage";
import { topstitch } from "../garments/tailoring";

export const CROWN = { puff: 50, ...shadowed(0.55, 7, 5) };
export const BRIM = { puff: 14, ...shadowed(0.55, 6, 5) };

/** Tips the hat about the middle of the head by `degrees`. */
export function tilted(stage: Stage, degrees: number, draw: () => void): void {
  stage.at(rotation(degrees, 0, -20), draw);
}

/** The peak of a cap whose crown ends at about y -50. */
export function frontPeak(stage: Stage, cloth: Piece, thread: string): void {
  stage.piece(symmetric("0,-68 52,-64 94,-50 106,-33! 84,-31 46,-29 0,-27"), { ...BRIM, ...cloth });
  topstitch(stage, "-92,-38 -48,-36 0,-34 48,-36 92,-38", thread);
}

export interface BaseballCap {
  crown: Piece;
  panel: Piece;
  peak: Piece;
  thread: string;
}

/** A badge goes at about (0, -100). */
export function baseballCap(stage: Stage, { crown, panel, peak, thread }: BaseballCap): void {
  stage.piece(ellipse(0, -152, 12, 8), { puff: 7, ...peak });
  stage.piece(symmetric("0,-150 54,-141 92,-108 106,-68 105,-40! 0,-54"), { ...CROWN, ...crown });
  stage.piece(symmetric("0,-149! 36,-134 59,-100 66,-54! 0,-58"), {
    puff: 30,
    height: 0.55,
    ...shadowed(0.3, 3, 0),
    ...panel,
  });
  frontPeak(stage, peak, thread);
}

/** Seams down a crown: the lines and their mirror images. */
export const seamed = (...lines: string[]): Pick<Piece, "bump" | "bumpDepth"> => ({
  bumpDepth: 3.4,
  bump(context) {
    for (const line of lines.map(sweep)) {
      seam(context, line, { pucker: 4 });
      seam(context, mirror(line), { pucker: 4 });
    }
  },
});
