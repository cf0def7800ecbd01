// Little felt pictures to sew onto clothes, hats and hair.
import { shadowed } from "../../felt/materials";
import { chain, rotation, scaling, translation } from "../../felt/matrix";
import { outline } from "../../felt/outlines";
import type { Piece } from "../../felt/piece";
import type { Polygon } from "../../felt/points";
import { ellipse, flower } from "../../felt/shapes";
import type { Stage } from "../../felt/stage";
import { PALE_CLOTH } from "./trimmings";

// Each reaches about 20 units from the origin.
export const LIGHTNING = outline("-2,-21! 12,-21! 4,-5! 13,-5! -8,23! -2,3! -12,3!");
export const CRESCENT = outline("6,-20! -12,-14 -19,2 -10,17 8,19 19,9! 4,8 -3,-4");
export const LEAF = outline("0,-20! 10,-4 8,10 0,20! -8,10 -10,-4");
export const CRYSTAL = outline("0,-20! 10,-7! 7,14! 0,20! -7,14! -10,-7!");

/** `size` is the motif's radius and `angle` in degrees. */
export type MotifPlace = readonly [x: number, y: number, size: number, angle?: number];

/**
 * Sews a motif on at a place given in the stage's current coordinates. `cloth` is spread last, so
 * besides the color it can override the puff, fuzz and shadow set here.
 */
export function applique(stage: Stage, motif: Polygon, [x, y, size, angle = 0]: MotifPlace, cloth: Piece): void {
  // Motifs are drawn about 20 units in radius, hence the division: a size of 10 halves them.
  // Scaling and turning happen about the motif's own origin, before it is moved to x, y.
  stage.at(chain(translation(x, y), rotation(angle), scaling(size / 20)), () =>
    stage.piece(motif, { puff: 5, fuzz: 0.8, ...shadowed(0.4, 2, 1.4, 0.6), ...cloth }),
  );
}

export function sewBlossom(stage: Stage, x: number, y: number, radius: number, petals: string, middle = "#ffc93c") {
  // The last argument depends on x alone, so a blossom comes out the same on every run.
  const shape = flower(x, y, 5, radius * 0.42, radius * 0.6, x * 7);
  stage.piece(shape, { color: petals, ...PALE_CLOTH, puff: radius * 0.35, fuzz: 1, ...shadowed(0.4, 2.4, 1.6, 0.6) });
  // Sewn after the petals to lie on top of them. At a radius of 10 it is 2.8 in radius; its puff
  // stays 5 at any size, while that of the petals grows with the radius.
  stage.piece(ellipse(x, y, radius * 0.28), { color: middle, puff: 5, fuzz: 0.8, ...shadowed(0.35, 1.4, 1) });
}
