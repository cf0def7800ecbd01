// The school team's star: a baseball cap, a letter jacket with a seven, striped socks, a mitt and a gold medal.

import { shadowed } from "../../../felt/materials";
import { chain, translation } from "../../../felt/matrix";
import { thread } from "../../../felt/needlework";
import { star } from "../../../felt/notions";
import { cord, outline, points } from "../../../felt/outlines";
import { stripes } from "../../../felt/patterns";
import { ellipse } from "../../../felt/shapes";
import type { Stage } from "../../../felt/stage";
import type { Costume } from "../../figure/doll";
import { frameAt } from "../../figure/limb";
import { lacedShoe } from "../../garments/footwear";
import { limbBand } from "../../garments/limb-wear";
import { applique } from "../../garments/motifs";
import { RED_CLOTH } from "../../garments/neckwear";
import { childArm, childLeg, childSeat, childTop, trouserLeg, waistband } from "../../garments/separates";
import { beadsAlong, COOL_SHADE, onBothSides, RIBBED, WHITE_CLOTH } from "../../garments/tailoring";
import { CREAM_THREAD, GOLD } from "../../garments/trimmings";
import { baseballCap, tilted } from "../../hats/caps";

/**
 * Draws a ball player's outfit from shared garment helpers, with one cloth constant for jacket,
 * cap and shoes so that they match. The outline of the seven is used twice, on chest and cap, at
 * different sizes. Each callback lays the lower layers first and the trimmings after them. The
 * mitt is drawn around its own origin and is placed by the arm callback, on one hand only.
 */
const FOREST = { color: "#2f8064", ...COOL_SHADE };
const SLEEVES = { ...WHITE_CLOTH, material: "leather" } as const;
const MITT = { color: "#c88a40", material: "leather" } as const;
const SEVEN = outline("-13,-19! 14,-19! 14,-11! 1,20! -9,20! 3,-10! -13,-10!");

function drawMitt(stage: Stage): void {
  // The four fingers start close together near y = 8, and the palm laid over them afterwards hides
  // their roots. The palm ends at 27, so the longest finger, which reaches 35, stands out by 8 and
  // more.
  for (const finger of ["-8,10 -19,22", "8,8 17,28", "3,8 8,34", "-3,8 -3,35"])
    stage.piece(cord(finger, 6.4), { ...MITT, puff: 7 });
  stage.piece(ellipse(0, 13, 16, 14), { ...MITT, puff: 12, shadow: false });
  stage.piece(ellipse(0, 19, 9.5), { ...SLEEVES, puff: 10 });
  // One curved seam is given and its mirror image makes the other. Its ends lie about 8.5 from the
  // center of the ball, inside the radius of 9.5.
  onBothSides(stage, () => thread(stage, points("6,13 3.4,19 6,25"), { width: 1.4, color: RED_CLOTH.color }));
}

export const VARSITY_JERSEY: Costume = {
  leg(stage, leg) {
    // The red stocking covers the leg first. The breeches end at 0.95, so the white stripe at 1.34
    // falls on the part of the stocking that stays visible.
    childLeg(stage, leg, RED_CLOTH);
    limbBand(stage, leg, 1.34, { halfWidth: 15, halfLength: 2.2, ...WHITE_CLOTH, shadow: false });
    trouserLeg(stage, leg, 0.95, [20, 21.5, 19], { ...WHITE_CLOTH, paint: stripes("#8fb4a6", 8, 1.2) });
    lacedShoe(stage, leg, { upper: FOREST, laces: WHITE_CLOTH.color });
  },

  trunk(stage) {
    childSeat(stage, { ...WHITE_CLOTH, paint: stripes("#8fb4a6", 8, 1.2) });
    childTop(stage, -8, 50, FOREST);
    waistband(stage, -3, 47, 14, { ...RED_CLOTH, ...RIBBED });
    // The white stripe shares its height with the red waistband and is half a unit wider, so it
    // must come second.
    waistband(stage, -3, 47.5, 3.4, { ...WHITE_CLOTH, shadow: false });
    beadsAlong(stage, points("0,-44 0,-12"), 15, 3.4, SLEEVES);
    applique(stage, SEVEN, [-25, -40, 15], { ...WHITE_CLOTH, material: "fleece" });
    star(stage, 26, -40, 10, GOLD.color);
  },

  hat: (stage) =>
    tilted(stage, 7, () => {
      // Cap and seven are drawn inside the same tilt, which keeps the badge straight on its panel.
      baseballCap(stage, { crown: FOREST, panel: WHITE_CLOTH, peak: RED_CLOTH, thread: CREAM_THREAD });
      applique(stage, SEVEN, [0, -100, 24], { ...FOREST, material: "fleece" });
    }),

  arm(stage, arm) {
    childArm(stage, arm, SLEEVES, {
      tube: { radii: [14.5, 16.5, 15.5], ...SLEEVES },
      cuff: { halfWidth: 15, halfLength: 6, ...RED_CLOTH, ...RIBBED },
    });
    for (const place of [0.42, 0.64])
      limbBand(stage, arm, place, { halfWidth: 16.2, halfLength: 2.4, ...FOREST, shadow: false });
    // The mitt belongs to the arm with the negative side. It comes after sleeve and cuff, shifted
    // by 4 within the frame at the end of the arm.
    if (arm.side < 0) stage.at(chain(frameAt(arm, 2), translation(0, 4)), drawMitt);
  },

  neckwear: {
    ring(stage) {
      // The ribbon ends near y = -70, and the medal, which starts at -73, covers the ends. Drawn
      // the other way round, they would lie across the gold.
      onBothSides(stage, () => stage.piece(cord("27,-98 15,-82 1,-70", 5), { ...RED_CLOTH, puff: 4 }));
      stage.piece(ellipse(0, -61, 12), { ...GOLD, ...shadowed(0.5, 2.6, 2) });
      star(stage, 0, -61, 7.5, "#fff0b0", { fuzz: 0 });
    },
  },
};
