/*
 * Draws what is clear or wet: vinyl panes, soap bubbles, foam and waves. Panes and bubbles are
 * painted straight onto the canvas with translucent colors, since what is behind must show
 * through, while foam and waves are sewn pieces. Nothing here depends on unseeded chance, so the
 * same arguments give the same shapes, and `wave` moves solely through its `phase`.
 */
import { withAlpha } from "../../../src/shell/color";
import { stitch } from "../../felt/needlework";
import { points, steps } from "../../felt/outlines";
import { tracePath } from "../../felt/paint";
import { fillDisc, fillPolygon, ombre } from "../../felt/patterns";
import { boundsOf, type Polygon, type Vec } from "../../felt/points";
import { seededRandom } from "../../felt/random";
import { ellipse } from "../../felt/shapes";
import { felt, wool } from "./cloth";
import { type Diorama, prop } from "./diorama";

const white = (alpha: number) => withAlpha("#f6fdff", alpha);

/** Clear vinyl with slanting lights; `fog` (0..1) clouds it towards the bottom. */
export function glass(stage: Diorama, pane: Polygon, fog = 0.12): void {
  // `lean` is how far a gleam shifts to the left on its way down. A pane 100 high gives 45.
  const [left, top, right, bottom] = boundsOf([pane]);
  const lean = (bottom - top) * 0.45;
  stage.within(pane, () =>
    stage.draw((context) => {
      // Alphas from top to bottom: the default fog of 0.12 gives 0.1, 0.142 and 0.12, a fog of 1
      // gives 0.1, 0.45 and 1.
      ombre([white(0.1), white(0.1 + fog * 0.35), white(fog)], top, bottom)(context);
      // Pairs of share and width, not places. The shares run over the width plus the lean, because
      // the gleams slant left. In a pane 200 by 100 from 0,0, the first starts at 39.2 and ends at
      // -5.8, where `within` cuts it off.
      for (const [share, width] of points("0.16,22 0.27,8 0.8,14")) {
        const x = left + (right - left + lean) * share;
        const gleam = `${x},${top} ${x + width},${top} ${x + width - lean},${bottom} ${x - lean},${bottom}`;
        fillPolygon(context, points(gleam), white(0.24));
      }
    }),
  );
}

/** A soap bubble of radius 10. */
const bubble = prop((stage) => {
  stage.draw((context) => {
    // Almost clear in the middle and nearly white at the rim, with the tint in between, as a thin
    // film looks.
    const film = context.createRadialGradient(0, 0, 3, 0, 0, 10);
    film.addColorStop(0, white(0.1));
    film.addColorStop(0.6, withAlpha("#bfe6ff", 0.34));
    film.addColorStop(0.86, withAlpha("#ffd6f0", 0.66));
    film.addColorStop(1, white(0.95));
    context.fillStyle = film;
    tracePath(context, ellipse(0, 0, 10), true);
    context.fill();
    fillPolygon(context, ellipse(-4, -4.6, 2.6, 1.5, -40), "#ffffff");
    fillDisc(context, 4.6, 4.8, 0.9, "#ffffff");
  });
});

/** Bubbles of three sizes at "x,y x,y …". */
export function bubbles(stage: Diorama, places: string): void {
  // Scales of 0.7, 1.05 and 1.4 in turn make radii of 7, 10.5 and 14, and the fourth bubble is
  // small again.
  for (const [index, [x, y]] of points(places).entries()) bubble(stage, [x, y, 0.7 + (index % 3) * 0.35]);
}

export function foam(stage: Diorama, left: number, right: number, y: number, radius = 11): void {
  // The fixed seed keeps the suds in place when the same foam is drawn again.
  const random = seededRandom(3);
  const suds = { ...wool("#ffffff", radius), shadeTint: [0.84, 0.88, 0.96] as const };
  // Steps vary from 1 to 1.5 radii. `radius` must be above zero, or `x` would never reach `right`.
  for (let x = left; x < right; x += radius * (1 + random() * 0.5)) {
    stage.piece(ellipse(x, y - random() * radius * 0.5, radius * (0.7 + random() * 0.6)), suds);
  }
}

/** Water from `y` down, with a sewn crest; `phase` (0..1) slides the waves along, `swell` is their height. */
export function wave(stage: Diorama, y: number, color: string, phase: number, swell = 12): void {
  // The absolute sine repeats after 92 units, and a phase of 1 equals a phase of 0, so the motion
  // can loop without a jump. With `y` 100 and a swell of 12, the crest runs from 94 at x 0 to 106
  // at x 46. The 24 beyond either side keep the side edges out of the picture.
  const crest = steps(-24, stage.extent[0] + 24, 4).map(
    (x): Vec => [x, y + swell * (Math.abs(Math.sin((x / 92 + phase) * Math.PI)) - 0.5)],
  );
  const water = [...crest, ...points(`${stage.extent[0] + 24},${y + 110} -24,${y + 110}`)];
  stage.piece(water, felt(color, 11, { shadow: { alpha: 0.26, blur: 6, dy: -2, color: "#1c4a78" } }));
  // The same curve 8 lower, so the stitches keep their distance from the edge in any phase.
  const hem = crest.map(([x, top]): Vec => [x, top + 8]);
  stitch(stage, hem, { length: 7, gap: 5, width: 2, color: "#ffffff" });
}
