// An autumn term: a caramel blazer over an argyle slipover, a checked skirt, knee socks, a satchel and a boater.

import { shadowed, TINTS } from "../../../felt/materials";
import { chain, rotation, translation } from "../../../felt/matrix";
import { bow } from "../../../felt/notions";
import { cord, outline, points, symmetric } from "../../../felt/outlines";
import { gingham, layered, lozenges, stripes } from "../../../felt/patterns";
import { ellipse, roundedRect } from "../../../felt/shapes";
import type { Stage } from "../../../felt/stage";
import type { Costume } from "../../figure/doll";
import { strapShoe } from "../../garments/footwear";
import { BARE_SKIN, limbBand } from "../../garments/limb-wear";
import { ladyArm, ladyBodice, ladyLeg, pleatedSkirt, waistband } from "../../garments/separates";
import {
  beadsAlong,
  buckle,
  GLOSSY,
  LOOSE,
  onBothSides,
  paler,
  RIBBED,
  topstitch,
  WHITE_CLOTH,
} from "../../garments/tailoring";
import { CREAM_THREAD, GOLD, PALE_CLOTH, patch } from "../../garments/trimmings";
import { LILAC_CLOTH, VIOLET_CLOTH } from "../../garments/violet";
import { BRIM, CROWN, tilted } from "../../hats/caps";

const CARAMEL = { color: "#d8924a", shadeTint: TINTS.warm };
/**
 * The shine comes after GLOSSY so that 0.2 replaces whatever strength the gloss brings with it.
 */
const COFFEE = { color: "#7c4a2c", ...GLOSSY, shine: 0.2 };
const OATMEAL = { color: "#f6e6c6", ...PALE_CLOTH };

/**
 * The violet lines are laid over the gingham. Their spacing of 16 is a multiple of its 8, so a
 * line meets the check at the same place across the skirt.
 */
const check = layered(gingham("#b07844", 8), stripes(VIOLET_CLOTH.color, 16, 1.4));

function drawBlazer(stage: Stage): void {
  onBothSides(stage, () => {
    // One front of the blazer, mirrored for the other. The inner edge starts at x = 15, so a gap
    // about 30 wide is left at the neck for the shirt and slipover to show.
    stage.piece(outline("15,-104! 35,-92 38,-70 33,-40 41,-6! 24,-4 17,-24 15,-70"), { ...CARAMEL, ...LOOSE });
    // The lapel lies on the front just drawn; its own puff follows LOOSE and so takes precedence
    // over that spread.
    stage.piece(outline("14,-104! 28,-100! 27,-88! 23,-85! 28,-79! 15,-46! 13,-76"), {
      ...paler(CARAMEL, 0.18),
      ...LOOSE,
      puff: 5,
    });
    beadsAlong(stage, points("22,-44 24,-16"), 14, 2.8, GOLD);
  });
}

function drawSatchel(stage: Stage): void {
  // This goes behind the bag. It starts at -24 and the flap at -15, so about 9 units peep out at
  // the top.
  stage.piece(roundedRect(-13, -24, 24, 20, 2), { ...LILAC_CLOTH, puff: 3 });
  stage.piece(roundedRect(-20, -13, 40, 30, 6), { ...COFFEE, ...LOOSE });
  // The flap is 42 wide against the bag's 40 and begins 2 higher, so it overhangs by 1 at either
  // side and hides the bag's top edge. It ends at y = 4, and the buckles at y = 5 sit across that
  // edge.
  patch(stage, roundedRect(-21, -15, 42, 19, 6), paler(COFFEE, 0.12), CREAM_THREAD);
  for (const x of [-10, 10]) buckle(stage, x, 5, 3.8, GOLD);
}

export const CARAMEL_CAMPUS: Costume = {
  leg(stage, leg) {
    ladyLeg(stage, leg, BARE_SKIN);
    // The knee sock covers the bare leg from 1.12 on. The two violet rings at 1.2 and 1.3 lie on
    // the sock and would be hidden if drawn earlier.
    ladyLeg(stage, leg, { ...OATMEAL, ...RIBBED }, 1.12);
    for (const place of [1.2, 1.3])
      limbBand(stage, leg, place, { halfWidth: 12.9, halfLength: 1.7, ...VIOLET_CLOTH, shadow: false });
    strapShoe(stage, leg, COFFEE, OATMEAL, () => buckle(stage, 0, 1, 3.6, GOLD));
  },

  trunk(stage) {
    // The skirt comes before the bodice, so the slipover hangs over the waist instead of being
    // tucked in.
    pleatedSkirt(stage, { waist: [27, -26], hem: [54, 32] }, 9, { ...OATMEAL, color: "#f0d4a0", paint: check });
    ladyBodice(stage, { ...OATMEAL, paint: lozenges(LILAC_CLOTH.color, 14, 6) });
    // Half a triangle, mirrored into the V of a shirt front. The blazer is drawn next and covers
    // its sides.
    stage.piece(symmetric("0,-108 15,-106! 0,-74!"), { ...WHITE_CLOTH, puff: 6 });
    drawBlazer(stage);
    bow(stage, 0, -92, 15, VIOLET_CLOTH.color);
    // The strap lies over the blazer and ends at -38,6. The satchel is placed at -40,18 with its
    // flap starting 15 higher, at about 3, so drawing it afterwards hides the strap's end.
    stage.piece(cord("-24,-97 -28,-50 -38,6", 2.4), { ...COFFEE, puff: 3 });
    stage.at(chain(translation(-40, 18), rotation(8)), drawSatchel);
  },

  hat: (stage) =>
    tilted(stage, -7, () => {
      // The crown runs down to -64, well below the brim's upper edge at about -82, so the brim
      // laid later leaves no gap between them.
      stage.piece(symmetric("0,-142 52,-141 82,-132! 88,-72! 0,-64"), { ...CROWN, ...CARAMEL, puff: 30 });
      stage.piece(ellipse(0, -136, 82, 11), { ...paler(CARAMEL, 0.14), puff: 8, ...shadowed(0.25, 3, 2) });
      waistband(stage, -92, 87, 24, VIOLET_CLOTH);
      // Half a unit wider than the violet band on the same line, so the stripe reaches fully
      // across it. It casts no shadow, which keeps it looking woven in rather than laid on top.
      waistband(stage, -92, 87.5, 5, { ...OATMEAL, shadow: false });
      stage.piece(symmetric("0,-78 84,-82 126,-82 140,-70 116,-54 62,-46 0,-44"), { ...BRIM, ...paler(CARAMEL, 0.1) });
      // The stitches keep about 7 above the brim's lower edge: -51 against -44 in the middle, -61
      // against -54 near the sides.
      topstitch(stage, "-130,-72 -112,-61 -62,-53 0,-51 62,-53 112,-61 130,-72", CREAM_THREAD);
      bow(stage, 72, -94, 29, VIOLET_CLOTH.color, { angle: -10, tails: false });
    }),

  // The cuff's half-width of 12.4 exceeds the sleeve's last radius of 11.5, so the sleeve appears
  // to end inside it.
  arm: (stage, arm) =>
    ladyArm(stage, arm, CARAMEL, {
      tube: { radii: [12, 11, 11.5], ...CARAMEL },
      cuff: { halfWidth: 12.4, halfLength: 4.6, ...OATMEAL, thread: VIOLET_CLOTH.color },
    }),
};
