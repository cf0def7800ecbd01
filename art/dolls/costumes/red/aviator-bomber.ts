// A flyer of the old days: a leather cap with goggles, a fleece-lined jacket with wings, breeches and a silk scarf.

import { knit, tassels } from "../../../felt/knitting";
import { shadowed } from "../../../felt/materials";
import { translation } from "../../../felt/matrix";
import { cord, outline, points, spineOf, symmetric } from "../../../felt/outlines";
import { strokeLine } from "../../../felt/paint";
import type { Brush } from "../../../felt/piece";
import { bothSides } from "../../../felt/points";
import { ellipse, pillow, roundedRect } from "../../../felt/shapes";
import type { Stage } from "../../../felt/stage";
import type { Costume } from "../../figure/doll";
import { frameAt } from "../../figure/limb";
import { boot } from "../../garments/footwear";
import { limbBand } from "../../garments/limb-wear";
import { RED_CLOTH } from "../../garments/neckwear";
import { childArm, childSeat, childTop, trouserLeg, waistband } from "../../garments/separates";
import {
  buckle,
  COOL_SHADE,
  darker,
  GLOSSY,
  LOOSE,
  onBothSides,
  paler,
  RIBBED,
  SILVER,
  zip,
} from "../../garments/tailoring";
import { CREAM_THREAD, FLEECE_TRIM, GOLD, PALE_CLOTH, patch } from "../../garments/trimmings";
import { CROWN, seamed } from "../../hats/caps";

/**
 * The shine stands after GLOSSY so that it wins, giving worn leather a duller gleam than the
 * shared style.
 */
const HIDE = { color: "#96602f", ...GLOSSY, shine: 0.16 };
const BREECHES = { color: "#e6d2a0", ...PALE_CLOTH };
const FLEECE = { ...FLEECE_TRIM, ...LOOSE };

/**
 * The badge is drawn around its own origin, with the wings meeting at x = 0 and the red boss over
 * the join. The trunk moves it to one side of the chest.
 */
function drawWings(stage: Stage): void {
  onBothSides(stage, () => stage.piece(outline("0,-2! 14,-9! 14,-3! 10,-2! 11,2! 7,2! 6,6! 0,4!"), SILVER));
  stage.piece(ellipse(0, 1, 4.2), { ...GOLD, color: RED_CLOTH.color });
}

function drawGoggles(stage: Stage): void {
  stage.piece(cord("-112,-66 -60,-88 0,-94 60,-88 112,-66", 8), { ...darker(HIDE, 0.45), puff: 6 });
  stage.piece(cord("-12,-96 0,-100 12,-96", 5), GOLD);
  bothSides((side) => {
    // The rim is 35 by 29 and the glass 27 by 21 on the same centre and turn, which leaves an even
    // 8 units of gold around the lens.
    stage.piece(pillow(side * 42, -94, 35, 29, 2.4, side * 8), { ...GOLD, puff: 8, ...shadowed(0.55, 5, 4) });
    // The glint is the reason for bothSides with a sign in place of a mirrored drawing: it runs
    // from 16 left of the centre to 8 right of it in both lenses, 26 to 50 on one and -58 to -34
    // on the other, so the light falls from one direction.
    const glint: Brush = (context) =>
      strokeLine(context, points(`${side * 42 - 16},-78 ${side * 42 + 8},-114`), "#e6f8ff", 8);
    stage.piece(pillow(side * 42, -94, 27, 21, 2.4, side * 8), {
      color: "#8ad2ee",
      material: "rubber",
      ...COOL_SHADE,
      puff: 18,
      paint: glint,
    });
  });
}

export const AVIATOR_BOMBER: Costume = {
  leg(stage, leg) {
    trouserLeg(stage, leg, 1.3, [20, 24, 21, 16], BREECHES);
    // The boot starts at 1.25, a little above the trouser end at 1.3, so no gap opens at the knee.
    // The widths step outward, 16 for the breeches, 16.5 for the boot and 18 for the fleece, and
    // the fleece band covers the join.
    boot(stage, leg, { leather: darker(HIDE, 0.35), sole: darker(HIDE, 0.65), from: 1.25, radii: [16.5, 15] });
    limbBand(stage, leg, 1.3, { halfWidth: 18, halfLength: 5, ...FLEECE_TRIM });
    stage.at(frameAt(leg, 1.72), () => buckle(stage, 7, 0, 4.4, GOLD));
  },

  trunk(stage) {
    childSeat(stage, BREECHES);
    childTop(stage, -12, 51, HIDE);
    waistband(stage, -8, 48, 12, { color: "#64401f", ...RIBBED });
    zip(stage, "0,-62 0,-2", GOLD);
    onBothSides(stage, () => {
      patch(stage, roundedRect(14, -38, 26, 19, 6), paler(HIDE, 0.1), CREAM_THREAD);
    });
    // The wings reach down to about -42 here, just clear of the pocket on that side, which starts
    // at -38.
    stage.at(translation(-22, -48), drawWings);
  },

  hat(stage) {
    // The ear flaps come before the dome, which then covers their upper ends. Strap, fleece and
    // leather are layered in that order, and the leather stops about 12 units short of the fleece
    // at the bottom, so a woolly edge shows.
    onBothSides(stage, () => {
      stage.piece(cord("106,50 108,80 116,104", 5), { ...darker(HIDE, 0.3), puff: 4 });
      stage.piece(outline("84,-44 118,-52 127,0 124,44 106,64 88,46 84,0"), FLEECE);
      patch(stage, outline("96,-50 118,-56 128,-4 124,38 110,52 99,36 95,0"), { ...HIDE, puff: 16 }, CREAM_THREAD);
    });
    const dome = symmetric("0,-152 58,-142 100,-106 118,-62 121,-30! 86,-34 0,-46");
    stage.piece(dome, { ...CROWN, ...HIDE, ...seamed("16,-152 36,-110 40,-46", "50,-146 86,-100 94,-36") });
    // This roll follows the lower edge of the dome and hides it, so it must be drawn after the
    // dome.
    stage.piece(cord("-96,-28 -56,-43 0,-48 56,-43 96,-28", 11), FLEECE);
    drawGoggles(stage);
  },

  arm: (stage, arm) =>
    childArm(stage, arm, HIDE, {
      tube: { radii: [15, 17, 15.5], ...HIDE },
      cuff: { halfWidth: 17.5, halfLength: 6.5, ...FLEECE_TRIM },
    }),

  neckwear: {
    ring(stage) {
      onBothSides(stage, () => stage.piece(outline("4,-72 16,-98 42,-103 55,-88 44,-68 20,-62"), FLEECE));
      const silk = { ...RED_CLOTH, ...LOOSE, sheen: 0.5 };
      // The hanging end is knitted first and the loop around the neck last, so that the loop lies
      // over the place where the end begins at 10,-88. The tassels start 1 unit below the end of
      // the knitting and share its width of 11.
      knit(stage, spineOf("10,-88,8 18,-66,10 20,-46,11"), { ...silk, columns: 3, row: 6 });
      tassels(stage, 20, -45, 11, 4, { count: 4, length: 10, color: RED_CLOTH.color, thickness: 5 });
      knit(stage, spineOf("-28,-98,7 -15,-90,9 0,-88,10 15,-90,9 28,-98,7"), { ...silk, columns: 3, row: 6 });
    },
  },
};
