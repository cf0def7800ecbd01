// A day off: a white T-shirt with a heart, rolled-up jeans, canvas shoes and a bucket hat with a daisy.

import { TINTS } from "../../../felt/materials";
import { chain, rotation, scaling, transform, translation } from "../../../felt/matrix";
import { stitch } from "../../../felt/needlework";
import { cord, HEART, symmetric } from "../../../felt/outlines";
import { dots } from "../../../felt/patterns";
import { hem } from "../../../felt/points";
import type { Costume } from "../../figure/doll";
import { lacedShoe } from "../../garments/footwear";
import { BARE_SKIN, limbBand, limbTube } from "../../garments/limb-wear";
import { applique, sewBlossom } from "../../garments/motifs";
import { neckerchief, RED_CLOTH } from "../../garments/neckwear";
import { bareChildArm, childLeg, childSeat, childTop, trouserLeg } from "../../garments/separates";
import { draped, paler, topstitch, WHITE_CLOTH } from "../../garments/tailoring";
import { FINE_STITCH } from "../../garments/trimmings";
import { BRIM, CROWN, seamed, tilted } from "../../hats/caps";

/**
 * Draws a summer outfit in which skin shows at arms and legs, so those callbacks lay the bare limb
 * first and the short garment over it. Jeans, red cloth and white cloth are shared constants,
 * which ties the hat band to the trousers and the sleeve bands to the shoes. The hat is built
 * inside a single tilt, from the crown down to the brim and then the trimmings.
 */
const JEANS = { color: "#6ea2d6" };
const BUTTER = { color: "#ffd866", shadeTint: TINTS.yellow };

export const WHITE_TSHIRT: Costume = {
  leg(stage, leg) {
    childLeg(stage, leg, BARE_SKIN);
    lacedShoe(stage, leg, { upper: RED_CLOTH, laces: WHITE_CLOTH.color });
    trouserLeg(stage, leg, 1.25, [20, 19.5, 19], JEANS);
    // The paler turn-up is centered at 1.24, right by the trouser end at 1.25, and is wider than
    // the leg there (20.5 against 19), so it wraps the cut edge.
    limbBand(stage, leg, 1.24, { halfWidth: 20.5, halfLength: 6, ...paler(JEANS, 0.55) });
  },

  trunk(stage) {
    childSeat(stage, JEANS);
    childTop(stage, 2, 49, { ...WHITE_CLOTH, ...draped(11, "34,2 33,-14 28,-34") });
    topstitch(stage, "-43,-3 -24,0 0,1 24,0 43,-3", "#9cc0e4");
    applique(stage, HEART, [-3, -38, 18, -8], { ...RED_CLOTH, puff: 12 });
    // The stitching rebuilds the heart's outline instead of asking the applique for it. Position
    // (-3, -38) and turn (-8) are repeated from the line above, and the scale has to suit its size
    // of 18, so a heart that is moved, turned or resized needs both lines changed.
    stitch(stage, hem(transform(chain(translation(-3, -38), rotation(-8), scaling(0.9)), HEART), 3), {
      ...FINE_STITCH,
      closed: true,
    });
  },

  hat(stage) {
    tilted(stage, 5, () => {
      stage.piece(symmetric("0,-150 52,-147 78,-134 92,-96 100,-60! 0,-60"), {
        ...CROWN,
        ...BUTTER,
        ...seamed("0,-130 44,-130 78,-128"),
      });
      // The brim starts at -80 in the middle while the crown reaches down to -60, so the two
      // overlap by 20 and no gap opens between them.
      stage.piece(symmetric("0,-80 54,-77 100,-68! 122,-40 134,-14! 104,-16 56,-28 0,-32"), {
        ...BRIM,
        ...BUTTER,
        puff: 20,
      });
      topstitch(stage, "-122,-22 -98,-25 -54,-36 0,-40 54,-36 98,-25 122,-22", WHITE_CLOTH.color);
      topstitch(stage, "-114,-38 -92,-40 -52,-49 0,-53 52,-49 92,-40 114,-38", WHITE_CLOTH.color);
      // The band runs about 4 units above the upper edge of the brim, -84 against -80 in the
      // middle. Move them together.
      stage.piece(cord("-96,-72 -54,-81 0,-84 54,-81 96,-72", 6.5), { ...JEANS, puff: 6 });
      sewBlossom(stage, -58, -92, 22, WHITE_CLOTH.color, "#f59a30");
    });
  },

  arm(stage, arm) {
    bareChildArm(stage, arm);
    // Sleeve and red band both use 0.74; a different value in one would leave the band off the
    // edge of the sleeve.
    limbTube(stage, arm, { to: 0.74, radii: [15, 17.5], ...WHITE_CLOTH });
    limbBand(stage, arm, 0.74, { halfWidth: 18, halfLength: 3, ...RED_CLOTH });
  },

  neckwear: neckerchief({ ...RED_CLOTH, paint: dots("#ffffff", 8, 1.5) }),
};
