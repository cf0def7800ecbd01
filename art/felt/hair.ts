/*
 * Draws a fat lock of hair as one stuffed piece with single hairs showing in its relief. `strand`
 * makes the outline from the spine and hands the piece a brush from `combed`, which smooths the
 * same spine and shifts copies of it sideways in proportion to the radius, so the hairs draw
 * together where the lock thins. Each run of the brush restarts the random numbers from the seed
 * and so repeats the same hairs.
 */
import { curve } from "./curves";
import { hangingAngle } from "./limbs";
import { shadowed } from "./materials";
import { strokeLine } from "./paint";
import type { Brush, PieceStyle } from "./piece";
import { normalAt, type Spine, type Vec } from "./points";
import { seededRandom } from "./random";
import { ridge, valley } from "./relief";
import { lock } from "./shapes";
import type { Stage } from "./stage";

/** Relief of single hairs that follow a lock. */
function combed(spine: Spine, lines: number, seed: number): Brush {
  return (context) => {
    const random = seededRandom(seed);
    const center = curve(spine, false, 10);
    const last = center.length - 1;
    context.lineCap = "round";
    for (let line = 0; line < lines; line++) {
      const across = (random() * 2 - 1) * 0.9;
      const shade = random() < 0.5 ? ridge(0.15 + random() * 0.3) : valley(0.2 + random() * 0.4);
      const width = 0.7 + random() * 1.1;
      const [start, end] = [random() * 0.3, 0.65 + random() * 0.35];
      const hair = center.map(([x, y, radius], index): Vec => {
        const [normalX, normalY] = normalAt(center, index);
        return [x + normalX * across * radius, y + normalY * across * radius];
      });
      // Trims the hair at both ends. With 21 center points, shares of 0.16 and 0.82 keep points 4
      // to 16.
      strokeLine(context, hair.slice(Math.ceil(start * last), Math.floor(end * last) + 1), shade, width);
    }
  };
}

/** A fat lock of hair with `lines` single hairs showing in it. */
export function strand(
  stage: Stage,
  spine: Spine,
  color: string,
  { lines = 26, seed = 5, ...style }: PieceStyle & { lines?: number; seed?: number } = {},
): void {
  stage.piece(lock(spine), {
    material: "hair",
    color,
    puff: 9,
    fiberAngle: hangingAngle(spine[0]!, spine.at(-1)!),
    bumpDepth: 1.5,
    bump: combed(spine, lines, seed),
    ...shadowed(0.42, 3, 1.8, 1),
    ...style,
  });
}
