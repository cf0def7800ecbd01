// A gentleman: pinstripes, a waistcoat with a watch chain, a bow tie and a top hat.

import { shadowed } from "../../../felt/materials";
import { bow } from "../../../felt/notions";
import { cord, outline, points, sweep, symmetric } from "../../../felt/outlines";
import { stripes } from "../../../felt/patterns";
import type { Vec } from "../../../felt/points";
import { ellipse } from "../../../felt/shapes";
import type { Stage } from "../../../felt/stage";
import type { Costume } from "../../figure/doll";
import { frameAt } from "../../figure/limb";
import { lacedShoe } from "../../garments/footwear";
import { limbBand } from "../../garments/limb-wear";
import { sewBlossom } from "../../garments/motifs";
import { RED_CLOTH } from "../../garments/neckwear";
import { CHILD_COLLAR, childArm, childSeat, childTop, trouserLeg, waistband } from "../../garments/separates";
import {
  beadsAlong,
  buckle,
  darker,
  GLOSSY,
  LOOSE,
  onBothSides,
  paler,
  topstitch,
  WHITE_CLOTH,
} from "../../garments/tailoring";
import { GOLD, PALE_CLOTH } from "../../garments/trimmings";
import { BRIM, CROWN, tilted } from "../../hats/caps";

const NAVY = { color: "#36446e" };
/**
 * The stripes are partly transparent, so the navy tints them. Lapels and trouser hems are made
 * from plain NAVY to stay free of stripes.
 */
const PINSTRIPE = { ...NAVY, paint: stripes("rgba(210, 222, 255, 0.4)", 8, 1) };
const WAISTCOAT = { color: "#d9cdb8", ...PALE_CLOTH };
const PATENT = { color: "#2c2c36", ...GLOSSY, shine: 0.6 };

function drawWaistcoat(stage: Stage): void {
  childTop(stage, -14, 42, WHITE_CLOTH);
  // The two halves begin at x = -1, so they overlap by 2 units in the middle once mirrored and no
  // shirt shows between them below the neckline. The buttons then run down that join.
  onBothSides(stage, () =>
    stage.piece(outline("-1,-60! 22,-94! 38,-84 40,-10! 12,2! -1,-9!"), { ...WAISTCOAT, ...LOOSE }),
  );
  beadsAlong(stage, points("0,-56 0,-12"), 14, 3.2, GOLD);
  // The watch chain hangs on one side, hence outside onBothSides. It ends at 28,-28, where the
  // jacket front already starts at about 22, so the jacket drawn later swallows its last links.
  beadsAlong(stage, sweep("2,-32 13,-20 28,-28"), 3.4, 1.8, GOLD);
}

function drawJacket(stage: Stage): void {
  onBothSides(stage, () => {
    stage.piece(outline("22,-103! 41,-88 47,-56 51,-12 51,16! 36,16 25,0 20,-44"), {
      ...PINSTRIPE,
      ...LOOSE,
      puff: 18,
    });
    stage.piece(outline("21,-102! 36,-94 38,-82! 31,-79! 36,-72! 19,-36! 17,-70"), {
      ...paler(NAVY, 0.12),
      ...LOOSE,
      puff: 6,
    });
    stage.piece(cord("32,-8 46,-10", 2.8), { ...paler(NAVY, 0.12), puff: 3 });
    // The shared collar is narrowed to three quarters to fit between the lapels: an x of 40 would
    // become 30, with heights unchanged. Here map builds a new list, so other costumes keep the
    // full width, and the Vec return type keeps the pairs from widening to number[].
    stage.piece(
      CHILD_COLLAR.map(([x, y]): Vec => [x * 0.75, y]),
      { ...WHITE_CLOTH, puff: 6 },
    );
  });
  // A buttonhole flower for one lapel, so it stays out of the mirrored part and comes after the
  // lapel it lies on.
  sewBlossom(stage, -27, -66, 8, RED_CLOTH.color);
}

export const EXECUTIVE_SUIT: Costume = {
  leg(stage, leg) {
    lacedShoe(stage, leg, { upper: WHITE_CLOTH, toe: PATENT, sole: PATENT, laces: PATENT.color });
    trouserLeg(stage, leg, 1.66, [19.5, 18, 17], PINSTRIPE);
    limbBand(stage, leg, 1.66, { halfWidth: 18, halfLength: 4, ...NAVY });
  },

  // Seat, waistcoat, jacket: the garments go on in the order of dressing, and the jacket has to be
  // last to frame the waistcoat and hide the end of the chain.
  trunk(stage) {
    childSeat(stage, PINSTRIPE);
    drawWaistcoat(stage);
    drawJacket(stage);
  },

  hat(stage) {
    const silk = { ...darker(NAVY, 0.25), sheen: 0.5 };
    tilted(stage, -6, () => {
      stage.piece(symmetric("0,-172 94,-176! 88,-130 94,-64! 0,-56"), { ...CROWN, ...silk });
      // The lid has a half width of 95 against 94 for the crown's top corners, so it covers the
      // upper edge of the crown completely.
      stage.piece(ellipse(0, -175, 95, 13), { ...paler(silk, 0.08), puff: 9, ...shadowed(0.3, 3, 2) });
      waistband(stage, -88, 92, 26, RED_CLOTH);
      buckle(stage, 50, -87, 13, GOLD);
      // The brim follows the band and crown so that it closes over their lower edge; its ends rise
      // to -88 while the middle dips to -37.
      stage.piece(symmetric("0,-72 76,-74 118,-88 138,-84 130,-60 74,-42 0,-37"), { ...BRIM, ...silk });
      topstitch(stage, "-128,-74 -74,-50 0,-44 74,-50 128,-74", "#aab8e0");
    });
  },

  arm(stage, arm) {
    childArm(stage, arm, PINSTRIPE, { glove: WHITE_CLOTH, cuff: { halfWidth: 15.5, halfLength: 4.6, ...WHITE_CLOTH } });
    // The cuff link is placed after the arm, or the white cuff would cover it.
    stage.at(frameAt(arm, 2), () => stage.piece(ellipse(8, 0, 2.8), GOLD));
  },

  neckwear: { ring: (stage) => bow(stage, 0, -84, 22, RED_CLOTH.color, { tails: false }) },
};
