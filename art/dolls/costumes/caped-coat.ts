// The girl detective: a teal coat with a shoulder cape and a big bow, striped stockings and a cloche with a daisy.
import { mixHex } from "../../../src/shell/color";
import { stitch } from "../../felt/needlework";
import { bow, button } from "../../felt/notions";
import { bothSides } from "../../felt/points";
import { ellipse, flower, pillow } from "../../felt/shapes";
import type { Stage } from "../../felt/stage";
import type { Costume } from "../figure/doll";
import { Lathe, type LatheRows } from "../figure/lathe";
import { shoulderCape } from "../garments/cape";
import { limbBand, limbTube, sleevedArm } from "../garments/limb-wear";
import { drawShoe, ROUND_LAST } from "../garments/shoes";
import { CREAM_THREAD, FLEECE_TRIM, GOLD, HEM_STITCH, PALE_CLOTH, pleat } from "../garments/trimmings";
import { brimmedHat, CLOCHE } from "../hats/brimmed-hat";

const TEAL = "#45a096";
const MUSTARD = "#f0bc48";
const BERRY = "#9c3c48";
const CREAM = { color: "#fff3e0", ...PALE_CLOTH };
/**
 * The fleece reaches down to HEM + 5 = 21. The rows of BELL go on to 30, so a longer hem needs
 * longer rows as well.
 */
const HEM = 16;

// biome-ignore format: one block a line
const BELL: LatheRows = [[-106, 10, 9], [-101, 20, 18], [-90, 36, 29], [-66, 38, 35], [-36, 39, 38], [-4, 50, 47], [16, 58, 53], [30, 62, 56]];

/**
 * One cape gives both the yoke over the trunk and the caps over the shoulders, so that their cloth
 * and thread match.
 */
const cape = shoulderCape({ color: mixHex(TEAL, "#ffffff", 0.12) }, CREAM_THREAD);

function drawDaisy(stage: Stage): void {
  stage.piece(flower(0, -8, 6, 9, 14), { ...CREAM, puff: 7 });
  stage.piece(ellipse(0, -8, 7.5), { color: MUSTARD, material: "fleece", puff: 7 });
}

export const CAPED_COAT: Costume = {
  hasSkirt: true,

  // Drawn from the skin outwards: the stocking, its stripes, then the shoe. The stripes' half
  // width of 15.8 is just over the stocking's middle radius of 15.5, so that they reach its edges.
  leg(stage, leg) {
    limbTube(stage, leg, { radii: [17, 15.5, 14.5], ...CREAM, startCap: 0.6, endCap: 0.5 });
    for (const place of [0.86, 1.2])
      limbBand(stage, leg, place, { halfWidth: 15.8, halfLength: 2.8, color: MUSTARD, shadow: false });
    drawShoe(stage, leg, {
      last: ROUND_LAST,
      upper: { color: BERRY },
      soleColor: "#4a2a2c",
      trim: () => stage.piece(ellipse(9, -6, 3.4), GOLD),
    });
  },

  // Later pieces lie on earlier ones. The fleece comes first and the coat ends at 14, which leaves
  // the fleece from 14 to 21 to be seen. The yoke covers the top of the coat, the two collar
  // halves lie on the yoke, and the bow comes last, over the gap between them.
  trunk(stage, trunk) {
    const coat = new Lathe(trunk, BELL);
    stage.piece(coat.outline(HEM - 8, HEM + 5, -2), { ...FLEECE_TRIM, puff: 6 });
    stage.piece(coat.outline(-104, HEM - 2), {
      color: TEAL,
      puff: 30,
      bumpDepth: 3.8,
      bump: (context) =>
        pleat(context, coat, { angles: [-84, -56, -30, 0, 30, 56, 84], hemY: HEM, topY: -36, width: 13 }),
    });
    // The first and last points are left out, so the thread stops short of the coat's outline.
    stitch(stage, coat.ring(HEM - 10, -1.5).slice(1, -1), { ...HEM_STITCH, color: CREAM_THREAD });
    bothSides((side) => {
      // Two rows of two buttons, at 17 degrees on either side of the front.
      for (const y of [-38, -18]) coat.sew(stage, side * 17, y, () => button(stage, 0, 0, 5, MUSTARD, "#8a5a1c"));
    });
    cape.yoke(stage, trunk);
    bothSides((side) =>
      coat.sew(stage, side * 28, -92, () => stage.piece(pillow(0, 0, 18, 11, 2.3), { ...CREAM, puff: 8 }), -side * 12),
    );
    coat.sew(stage, 0, -87, () => bow(stage, 0, 0, 19, BERRY));
  },

  hat: brimmedHat({
    block: CLOCHE,
    cloth: TEAL,
    band: BERRY,
    thread: CREAM_THREAD,
    trim: { side: -1, draw: drawDaisy },
  }),

  // The cuff's half width of 17 is more than the sleeve's last radius of 15, so it stands out
  // around the wrist.
  arm: (stage, arm) =>
    sleevedArm(stage, arm, {
      tube: { radii: [13.5, 14, 15], color: TEAL },
      cuff: { halfWidth: 17, halfLength: 6.5, ...FLEECE_TRIM },
      handSize: 1.12,
    }),

  shoulder: cape.cap,
};
