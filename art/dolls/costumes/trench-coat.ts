// The boy detective: a belted slate-blue trench coat over shirt and tie, and a fedora with a feather.
import { mixHex } from "../../../src/shell/color";
import { strand } from "../../felt/hair";
import { shadowed } from "../../felt/materials";
import { stitch } from "../../felt/needlework";
import { button } from "../../felt/notions";
import { bothSides, type Knot, mirror, type Spine } from "../../felt/points";
import { frameShape, roundedRect } from "../../felt/shapes";
import type { Stage } from "../../felt/stage";
import type { Costume } from "../figure/doll";
import { Lathe, type LatheRows } from "../figure/lathe";
import { limbBand, limbTube, sleevedArm } from "../garments/limb-wear";
import { drawShoe, ROUND_LAST } from "../garments/shoes";
import { CREAM_THREAD, GOLD, HEM_STITCH, PALE_CLOTH, patch, pleat } from "../garments/trimmings";
import { brimmedHat, FEDORA } from "../hats/brimmed-hat";

/**
 * Draws a belted coat on a turned body: a lathe made from the trunk and a table of rows gives the
 * silhouette and also carries each part sewn to it. The trunk callback makes that lathe once and
 * hands it to the helpers for chest and belt, so coat, lapels, belt and buttons follow the same
 * form. It must lay the coat before calling them. Hat and arms come from shared makers that are
 * given only colors and sizes.
 */
const SLATE = "#6288b4";
const INK = "#33436a";
const MUSTARD = "#efb23e";
const TWEED = "#7a6658";
/**
 * Outline, pleats and hem stitching all take their lower end from here. The table of rows below
 * goes down to 30, so there is room to lengthen the coat by 12 before it runs out.
 */
const HEM = 18;

// biome-ignore format: one block a line
const BELTED: LatheRows = [[-106, 10, 9], [-101, 20, 18], [-90, 36, 30], [-66, 40, 36], [-32, 40, 38], [0, 49, 45], [18, 54, 49], [30, 56, 51]];

// biome-ignore format: one shape a line
const SHAPES = {
  shirt: [[-22, -104, "c"], [22, -104, "c"], [14, -72], [0, -46, "c"], [-14, -72]],
  tie: [[-4, -88, "c"], [4, -88, "c"], [8, -62, "c"], [0, -50, "c"], [-8, -62, "c"]],
  lapel: [[17, -102, "c"], [34, -96], [36, -82, "c"], [27, -78, "c"], [29, -69, "c"], [2, -40, "c"], [12, -72]],
  feather: [[-4, 14, 3], [4, -12, 10], [14, -34, 9], [26, -48, 2]],
} satisfies { shirt: Knot[]; tie: Knot[]; lapel: Knot[]; feather: Spine };

/**
 * Works from the inside out: shirt, tie, knot, lapels. The second argument of the panels grows
 * along with it, from none to 1 to 2, so that each layer stands a little further off the body.
 */
function drawChest(stage: Stage, coat: Lathe): void {
  stage.piece(coat.panel(SHAPES.shirt), { color: "#fff6e8", ...PALE_CLOTH, puff: 10 });
  stage.piece(coat.panel(SHAPES.tie, 1), { color: MUSTARD, puff: 5 });
  // The knot is drawn around its own origin and sewn on at y = -92, so it reaches from -97 to -86
  // and covers the top of the tie at -88.
  coat.sew(stage, 0, -92, () => stage.piece(roundedRect(-6, -5, 12, 11, 4), { color: MUSTARD, puff: 5 }));
  bothSides((side) => {
    // The lapel is written for the positive side only, and the other side gets its mirror image.
    const lapel = coat.panel(side < 0 ? mirror(SHAPES.lapel) : SHAPES.lapel, 2);
    patch(stage, lapel, { color: mixHex(SLATE, "#ffffff", 0.14), puff: 7 }, CREAM_THREAD);
  });
}

function drawBelt(stage: Stage, coat: Lathe): void {
  stage.piece(coat.outline(-38, -26, 1.5), { color: INK, puff: 5, ...shadowed(0.5, 3, 2.4) });
  // The hole is 4.5 smaller than the frame on each side, which gives bars of even thickness. Sewn
  // on at -32, the buckle sits in the middle of the belt, which runs from -38 to -26.
  const buckle = frameShape(roundedRect(-10, -9, 20, 18, 5), roundedRect(-5.5, -4.5, 11, 9, 2));
  coat.sew(stage, 0, -32, () => stage.piece(buckle, GOLD));
  bothSides((side) => coat.sew(stage, side * 19, -9, () => button(stage, 0, 0, 5.4, INK, CREAM_THREAD)));
}

export const TRENCH_COAT: Costume = {
  leg(stage, leg) {
    // The shoe comes first, so trouser leg and turn-up fall over it.
    drawShoe(stage, leg, { last: ROUND_LAST, upper: { color: "#5a3a2e" }, soleColor: "#d9b388" });
    limbTube(stage, leg, { from: -0.2, to: 1.74, radii: [19, 18, 17], color: TWEED, startCap: 0.6 });
    limbBand(stage, leg, 1.74, { halfWidth: 18.5, halfLength: 5.5, color: mixHex(TWEED, "#ffffff", 0.2) });
  },

  trunk(stage, trunk) {
    // Made anew at each call, because it depends on the trunk that is passed in.
    const coat = new Lathe(trunk, BELTED);
    stage.piece(coat.outline(-104, HEM), {
      color: SLATE,
      puff: 30,
      bumpDepth: 3.2,
      // The pleats begin at -28, just above the lower edge of the belt at -26, so the belt hides
      // where they start.
      bump: (context) => pleat(context, coat, { angles: [-62, 4, 62], hemY: HEM, topY: -28, width: 8 }),
    });
    // The line runs 8 above the hem, at y = 10. Without its first and last point it stops short of
    // the coat's outer edges.
    stitch(stage, coat.ring(HEM - 8, -1.5).slice(1, -1), { ...HEM_STITCH, color: CREAM_THREAD });
    drawChest(stage, coat);
    drawBelt(stage, coat);
  },

  hat: brimmedHat({
    block: FEDORA,
    cloth: SLATE,
    band: INK,
    thread: CREAM_THREAD,
    trim: { side: 1, draw: (stage) => strand(stage, SHAPES.feather, MUSTARD) },
  }),

  arm: (stage, arm) =>
    sleevedArm(stage, arm, {
      tube: { radii: [14, 14.5, 15.5], color: SLATE },
      cuff: { halfWidth: 17, halfLength: 6, color: INK, thread: CREAM_THREAD },
      handSize: 1.16,
    }),
};
