// The things that a character handles in its scenes.

import { sewApplique } from "../../../character/face/window/appliques";
import { flowerShape, heartShape, starShape } from "../../../felt/window/motifs";
import {
  bow,
  CREAM,
  cushion,
  inLight,
  type Knot,
  oval,
  paint,
  runningStitch,
  smooth,
  thread,
  threadOutline,
} from "../../../felt/window/needlework";
import { at, cord, felt, GOLD, pair, stitches } from "../../../felt/window/notions";
import { drawSewnPiece } from "../../../felt/window/sewn-pieces";
import { TAU } from "../../../shell/numbers";
import type { Context2D } from "../../../shell/window/surface";
import { roundedBox } from "../../pictures/window/felt-shapes";
import type { ScenePen } from "./scene-pen";

/** Each prop is sewn around the origin, 100 units wide and no higher. */
const PROP_BOUNDS = { x: -54, y: -54, width: 108, height: 108 };

/**
 * Returns a drawing function with its colour already chosen, so both bags in the table share one
 * shape.
 */
const bag = (color: string) => (surface: Context2D) => sewApplique(surface, "bag", color, [0, 0], 50);

/**
 * The keys are the names that drawProp accepts, and `satisfies` checks each entry without widening
 * them to plain strings. Within an entry the order of calls is the stacking order, since later
 * pieces cover earlier ones.
 */
const PROPS = {
  belt(surface) {
    cushion(surface, threadOutline(bow(45, 5, -3), { color: CREAM, width: 13 }), "#46588c", 5);
    cushion(surface, roundedBox(-13, -9, 26, 21, 6), "#edc566", 7);
    cushion(surface, heartShape(6), "#e8705a", 2);
  },
  wheel(surface) {
    for (const spoke of [
      bow(40, -6, 6),
      [
        [0, 0],
        [0, 40],
      ] satisfies Knot[],
    ])
      thread(surface, spoke, { color: CREAM, width: 10 });
    const rim = oval(0, 0, 50);
    rim.moveTo(33, 0);
    // The moveTo starts a separate subpath, so no line joins the two circles. The inner one runs
    // anticlockwise, which under the nonzero rule cuts a hole of radius 33 out of a clockwise
    // outer ring.
    rim.arc(0, 0, 33, TAU, 0, true);
    cushion(surface, rim, "#3d4f7c", 9);
    // The seam's radius of 41.5 is midway between the hole at 33 and the edge at 50.
    runningStitch(surface, oval(0, 0, 41.5), CREAM, 3);
    cushion(surface, oval(0, 0, 14), "#edc566", 8);
  },
  dumbbell(surface) {
    for (const side of [-1, 1]) {
      thread(
        surface,
        [
          [side * 7, 0],
          [side * 45, 0],
        ],
        { color: "#57505e", width: 13 },
      );
      // Subtracting half the width centers a plate on `side * 44`, so both ends mirror exactly.
      // This one spans 37 to 51, and the larger plate, from 21 to 39, goes on top and hides its
      // inner edge.
      cushion(surface, roundedBox(side * 44 - 7, -19, 14, 38, 6), "#2f8986", 6);
      cushion(surface, roundedBox(side * 30 - 9, -28, 18, 56, 8), "#3fa9a6", 8);
    }
  },
  /** The near half of a swim ring, whose ends curl back around the swimmer. */
  swimRing(surface) {
    const tube = threadOutline(bow(38, 13, -6), { color: CREAM, width: 23, ends: [0.85, 0.85] });
    cushion(surface, tube, CREAM, 9, () => {
      // The last argument gives about 0.47, 0 and -0.47, so the outer stripes lean in opposite
      // directions.
      for (const x of [-33, 0, 33]) cushion(surface, oval(x, 4, 8.5, 30, -x / 70), "#f0645a", 2);
    });
    runningStitch(surface, new Path2D("M-40-4Q0 23 40-4"), inLight("#f0645a", 0.7), 1.3);
  },
  /** Its toe points to the right. */
  footprint(surface) {
    // Both dark ovals come before either cream one, or the dark edge of the heel would lie over
    // the sole. With the margin the ovals reach -18 and -14 and overlap into one outline; without
    // it they end at -13 and -19 and stay apart.
    for (const [color, margin] of [
      ["#8a5a4a", 5],
      [CREAM, 0],
    ] as const) {
      cushion(surface, oval(16, 0, 29 + margin, 20 + margin), color, 4);
      cushion(surface, oval(-32, 0, 13 + margin, 16 + margin), color, 4);
    }
  },
  tealBag: bag("#3fa9a6"),
  pinkBag: bag("#f0688a"),
  receiver(surface) {
    felt(surface, "M-40-8Q0-30 40-8L36 8Q0-8-36 8Z", "#e0503e", 7);
    pair(surface, () => {
      cushion(surface, oval(36, 15, 14, 8, 0.3), CREAM, 3);
      cushion(surface, oval(36, 5, 16, 13, 0.3), "#ea6450", 9);
    });
  },
  pencil(surface) {
    // The tip goes first because the shaft ends at 30 and has to cover its base at 28.
    felt(surface, "M28-8L52 0L28 8Z", "#f6dcb4", 3);
    cushion(surface, roundedBox(-48, -8, 78, 16, 5), GOLD, 5);
    cushion(surface, roundedBox(-50, -8, 15, 16, 5), "#f7a3ac", 4);
  },
  /** Seen from its cover. */
  book(surface) {
    // The pages reach higher than the cover that follows, so a strip of them stays visible along
    // the top.
    felt(surface, "M0-19Q22-33 44-28V0H-44V-28Q-22-33 0-19Z", CREAM, 3);
    pair(surface, () => {
      felt(surface, "M0-15L45-24Q49-24 49-20V20Q49 24 45 25L0 32Z", "#3f7fb4", 7);
      stitches(surface, "M10-10L42-17V19L10 24", GOLD, 1.6);
    });
    cushion(surface, roundedBox(-5, -17, 10, 50, 4), "#2f5f94", 4);
    at(surface, [-25, 3], 0.1, 1, () => cushion(surface, starShape(11, 5, 0.5), GOLD, 3));
  },
  /** Its handle points to the left. */
  pan(surface) {
    // The handle runs on to -8, past the pan's left edge at -13, so that the pan hides the joint.
    cord(surface, "M-46-3L-8-4", "#b37a4c", 7);
    felt(surface, "M-13-7H47Q46 11 34 12H0Q-12 11-13-7Z", "#57505e", 6);
    cushion(surface, oval(17, -7, 30, 5.5), "#7c7486", 2);
  },
  pancake(surface) {
    cushion(surface, oval(0, 2, 48, 17), "#ffe0a0", 6);
    cushion(surface, oval(0, -3, 41, 11), "#e0963c", 4);
  },
  popcorn(surface) {
    const tub = new Path2D("M-33-16H33L24 46H-24Z");
    for (const [x, y] of [
      [-24, -22],
      [24, -22],
      [-12, -34],
      [12, -35],
      [0, -20],
    ] as const) {
      // The kernel's x also serves as its angle in radians, which turns each one differently
      // without another column of numbers.
      at(surface, [x, y], x, 1, () => cushion(surface, flowerShape(15, 5, 0.3), "#fff2cc", 5));
    }
    // The tub follows the kernels so that they seem to sit inside it.
    cushion(surface, tub, CREAM, 9, () => {
      // A stripe is 12 wide at the top and 9 at the bottom, and its center moves in to 0.72 of x
      // as the tub narrows from 33 to 24. For x = 22 it runs from 16..28 to about 11.3..20.3.
      for (const x of [-22, 0, 22]) paint(surface, new Path2D(`M${x - 6}-16h12L${0.72 * x + 4.5} 46h-9Z`), "#d9503f");
    });
  },
  teacup(surface) {
    cord(surface, "M26-14C56-20 54 18 20 16", "#4fa8a8", 9);
    felt(surface, "M-34-24H34Q34 30 0 30Q-34 30-34-24Z", "#4fa8a8", 12);
    cushion(surface, oval(0, -24, 34, 8), CREAM, 2);
    paint(surface, oval(0, -23, 27, 4.5), "#b0642c");
  },
  mop(surface) {
    // The strands go from the outside in, which leaves the middle one on top.
    for (const spread of [-1, 1, -0.7, 0.7, -0.38, 0.38, 0]) {
      // The outermost strands end at y 15 and the middle one at 20, which rounds the lower edge.
      const strand = smooth([8 * spread, -12], [22 * spread, 4], [44 * spread, 20 - 5 * Math.abs(spread)]);
      thread(surface, strand, { color: CREAM, width: 13 });
    }
    cushion(surface, roundedBox(-16, -24, 32, 17, 6), "#3fa9a6", 6);
  },
  shirt(surface) {
    const cut = "M-12-34Q0-24 12-34L34-33L52-14L38-2L29-11L31 32Q0 37-31 32L-29-11L-38-2L-52-14L-34-33Z";
    cushion(surface, new Path2D(cut), "#6fb8de", 8, () => {
      for (const y of [-14, 0, 14]) paint(surface, roundedBox(-29, y, 58, 6, 2), CREAM);
    });
    stitches(surface, "M-15-29Q0-17 15-29M-27 27Q0 31 27 27");
  },
  lather(surface) {
    for (const [x, y, radius] of [
      [-34, 8, 14],
      [34, 8, 15],
      [-4, -14, 19],
      [-19, 2, 18],
      [18, 0, 19],
      [0, 10, 16],
    ] as const) {
      cushion(surface, oval(x, y, radius), "#f6fcff", 6);
    }
  },
} satisfies Record<string, (surface: Context2D) => void>;

/**
 * `place` is where the prop's origin lands, and `width` is in the pen's units: 26 scales the
 * 100-unit drawing by 0.26.
 */
export function drawProp({ context }: ScenePen, name: keyof typeof PROPS, place: Knot, width: number, angle = 0): void {
  at(context, place, angle, width / 100, () => drawSewnPiece(context, name, PROP_BOUNDS, PROPS[name], 1.4));
}
