// A street dancer: a cropped mint track jacket, baggy cargo trousers, a bum bag, high-tops and a cap worn askew.

import { TINTS } from "../../../felt/materials";
import { chain, rotation, scaling, translation } from "../../../felt/matrix";
import { star } from "../../../felt/notions";
import { cord, HEART, outline, points, symmetric } from "../../../felt/outlines";
import { strokeLine } from "../../../felt/paint";
import { gingham } from "../../../felt/patterns";
import type { Brush } from "../../../felt/piece";
import { pillow, roundedRect } from "../../../felt/shapes";
import type { Stage } from "../../../felt/stage";
import type { Costume } from "../../figure/doll";
import { frameAt } from "../../figure/limb";
import { LADY_FIT, lacedShoe } from "../../garments/footwear";
import { limbBand, limbTube } from "../../garments/limb-wear";
import { applique } from "../../garments/motifs";
import { ladyArm, ladyBodice, ladySeat, trouserLeg, waistband } from "../../garments/separates";
import { darker, LOOSE, onBothSides, paler, RIBBED, SILVER, WHITE_CLOTH, zip } from "../../garments/tailoring";
import { PALE_CLOTH, patch } from "../../garments/trimmings";
import { LILAC_CLOTH, VIOLET_CLOTH } from "../../garments/violet";
import { baseballCap } from "../../hats/caps";

const MINT = { color: "#84e6c2", shadeTint: [0.42, 0.64, 0.62] } as const;
const CARGO = { color: "#f7f0e2", ...PALE_CLOTH };
const LEMON = { color: "#ffe066", shadeTint: TINTS.yellow };
/**
 * The gingham is painted over the lilac cloth, so the shirt takes its base colour from one violet
 * shade and its checks from the other.
 */
const SHIRT = { ...LILAC_CLOTH, paint: gingham(VIOLET_CLOTH.color, 7) };

function drawBumBag(stage: Stage): void {
  // The pillow is centred on the origin, so the tilt applied by the trunk turns the bag about its
  // own middle.
  stage.piece(pillow(0, 0, 19, 10.5, 2.6), { ...LEMON, ...LOOSE });
  zip(stage, "12,-4 0,-3 -14,-4", SILVER);
}

export const MINT_STREET: Costume = {
  leg(stage, leg) {
    // The shoe goes on before the trousers, so that the wide leg can fall over it.
    lacedShoe(stage, leg, {
      upper: MINT,
      sole: LILAC_CLOTH,
      laces: VIOLET_CLOTH.color,
      fit: chain(LADY_FIT, scaling(1.1, 1)),
    });
    // The ribbed band at 1.8 lies partly beyond the trousers' end at 1.72, so it shows beneath the
    // hem, which is drawn over its upper part.
    limbBand(stage, leg, 1.8, { halfWidth: 12.5, halfLength: 5, ...VIOLET_CLOTH, ...RIBBED });
    // The radii swell from 18 to 20.5 and drop to 17 at the end, which makes the leg baggy but
    // gathered at the ankle.
    trouserLeg(stage, leg, 1.72, [18, 19.5, 20.5, 20.5, 17], CARGO);
    stage.at(frameAt(leg, 0.64), () => {
      stage.piece(roundedRect(2, -10, 22, 26, 5), { ...MINT, puff: 7 });
      // The flap spans x 1 to 25 and the pocket 2 to 24, so it overhangs by 1 on either side. It
      // starts 2 higher, hiding the pocket's top.
      patch(stage, roundedRect(1, -12, 24, 11, 4), paler(MINT, 0.25), VIOLET_CLOTH.color);
    });
    // One leg alone gets the star, the one with a positive side; its place at 1.32 is below the
    // pocket.
    if (leg.side > 0) stage.at(frameAt(leg, 1.32), () => star(stage, 2, 0, 9, LILAC_CLOTH.color));
  },

  trunk(stage) {
    ladyBodice(stage, VIOLET_CLOTH);
    ladySeat(stage, 35, CARGO);
    // A checked shirt, tied round her hips.
    onBothSides(stage, () => stage.piece(outline("2,-24! 28,-28! 40,-4 48,28! 26,28 3,24!"), { ...SHIRT, ...LOOSE }));
    // The strap covers the upper edge of the tied shirt, between -24 and -28, and the bag is then
    // hung on it.
    waistband(stage, -24, 29, 8, darker(MINT, 0.2));
    stage.at(chain(translation(-13, -14), rotation(12)), drawBumBag);
    // The brush paints two Vs 10 apart, the white 11 thick and the lilac 6. They run out to x =
    // 50, past the jacket's widest point at 43, so the stripes reach its side edges.
    const chevron: Brush = (context) => {
      strokeLine(context, points("-50,-92 0,-70 50,-92"), WHITE_CLOTH.color, 11);
      strokeLine(context, points("-50,-82 0,-60 50,-82"), LILAC_CLOTH.color, 6);
    };
    // The jacket stops at about -43, above the strap at -24, and so leaves a strip of the violet
    // top bare. The puff of 24 follows LOOSE to take precedence.
    stage.piece(symmetric("0,-108 18,-104 38,-92 43,-66 37,-46! 0,-43"), {
      ...MINT,
      ...LOOSE,
      puff: 24,
      paint: chevron,
    });
    // The ribbing covers the jacket's lower edge; the zip comes after it so that it runs through
    // to the hem.
    waistband(stage, -44, 35, 8, { ...darker(MINT, 0.12), ...RIBBED });
    zip(stage, "0,-92 0,-40", SILVER);
    // The third number at a point is the collar's thickness there, which swells from 7 to 7.5 and
    // thins to 5 at the front.
    onBothSides(stage, () => stage.piece(cord("32,-102,7 18,-97,7.5 4,-95,5"), { ...paler(MINT, 0.2), ...LOOSE }));
  },

  hat: (stage) =>
    stage.at(chain(rotation(-13, 0, -20), translation(0, -4), scaling(0.95)), () => {
      // The cap comes before the heart, and both share the transform, so the badge stays on the
      // front panel. Its centre at 0,-102 ends up near -18,-99.
      baseballCap(stage, { crown: MINT, panel: WHITE_CLOTH, peak: VIOLET_CLOTH, thread: MINT.color });
      applique(stage, HEART, [0, -102, 23], { ...LEMON, puff: 10 });
    }),

  arm(stage, arm) {
    // The sleeve balloons to 17 and comes back to 13.5 at 1.92, where the narrower cuff of 11
    // gathers it.
    ladyArm(stage, arm, MINT, {
      tube: { radii: [13.5, 16, 17, 13.5], to: 1.92, ...MINT },
      cuff: { halfWidth: 11, halfLength: 5.5, ...VIOLET_CLOTH, ...RIBBED },
    });
    // A very thin tube serves as a stripe down the sleeve. It stops at 1.78, short of the sleeve's
    // end, and casts no shadow so that it looks sewn flat.
    limbTube(stage, arm, { to: 1.78, radii: [2.8, 2.8, 2.8], ...WHITE_CLOTH, puff: 3, shadow: false });
  },
};
