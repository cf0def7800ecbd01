// As cosy as can be: a hoodie with bear's ears and a red lining, a paw on its pouch, joggers and fat sneakers.

import { shadowed } from "../../../felt/materials";
import { cord, points, symmetric } from "../../../felt/outlines";
import { ellipse, frameShape } from "../../../felt/shapes";
import type { Stage } from "../../../felt/stage";
import type { Costume } from "../../figure/doll";
import { lacedShoe } from "../../garments/footwear";
import { limbBand } from "../../garments/limb-wear";
import { RED_CLOTH } from "../../garments/neckwear";
import { childArm, childTop, trouserLeg, waistband } from "../../garments/separates";
import { darker, LOOSE, onBothSides, paler, RIBBED, WHITE_CLOTH } from "../../garments/tailoring";
import { patch } from "../../garments/trimmings";
import { CROWN, seamed } from "../../hats/caps";

/**
 * The `as const` keeps "fleece" a literal type and the tint a fixed triple; otherwise they would
 * widen to string and number[].
 */
const GRAPHITE = { color: "#626a76", material: "fleece", shadeTint: [0.46, 0.48, 0.54], fuzz: 2 } as const;
const JOGGERS = { color: "#c4cad2", shadeTint: [0.56, 0.58, 0.66] } as const;

/**
 * The hole for the face. The red lining in the hat repeats most of this curve by hand, so a change
 * here needs the same change there.
 */
const HOOD_OPENING = symmetric("0,-58 52,-50 88,-18 99,30 90,72 54,96 0,104");

function drawPaw(stage: Stage, x: number, y: number): void {
  const pad = { ...WHITE_CLOTH, puff: 4, fuzz: 0.6, shadow: false } as const;
  stage.piece(ellipse(x, y + 2, 6.6, 5.2), pad);
  // The toes are offsets from the paw's centre, while the pad is lowered by 2 to make room for
  // them. For a paw at 0,-13 the pad lands at -11 and the middle toes at -21.
  for (const [dx, dy] of points("-8.5,-4 -3.2,-8 3.2,-8 8.5,-4")) stage.piece(ellipse(x + dx, y + dy, 2.6, 3), pad);
}

export const GRAPHITE_HOODIE: Costume = {
  leg(stage, leg) {
    lacedShoe(stage, leg, { upper: WHITE_CLOTH, sole: RED_CLOTH, laces: GRAPHITE.color });
    limbBand(stage, leg, 1.55, { halfWidth: 15.5, halfLength: 5.5, ...JOGGERS, ...RIBBED });
    // The joggers come after their ribbed cuff and end wider, 18 against 15.5, so the soft cloth
    // bags over the ribbing.
    trouserLeg(stage, leg, 1.36, [19, 20.5, 20.5, 18], JOGGERS);
  },

  trunk(stage) {
    // The same trick at the waist: the ribbing is 48 wide and goes first, then the top at 55
    // bulges over it.
    waistband(stage, 15, 48, 14, { ...darker(GRAPHITE, 0.15), ...RIBBED });
    childTop(stage, 8, 55, GRAPHITE);
    patch(
      stage,
      symmetric("0,-34 22,-34! 27,-20 37,-12! 35,2! 0,5"),
      { ...paler(GRAPHITE, 0.12), puff: 10 },
      "#dfe4ea",
    );
    drawPaw(stage, 0, -13);
  },

  hat(stage) {
    // The ears precede the hood, which covers their inner lower parts and makes them look sewn
    // into it.
    onBothSides(stage, () => {
      stage.piece(ellipse(84, -126, 35, 33), { ...GRAPHITE, puff: 24 });
      stage.piece(ellipse(85, -127, 19, 18), { ...RED_CLOTH, material: "fleece", puff: 8, ...shadowed(0.4, 3, -1) });
    });
    const hood = symmetric("0,-146 62,-134 108,-90 128,-20 127,46 112,94 66,112 0,112");
    // Cutting out the opening leaves the doll's face uncovered. The seam stops at -58, the upper
    // edge of that hole.
    stage.piece(frameShape(hood, HOOD_OPENING), { ...CROWN, ...GRAPHITE, puff: 30, ...seamed("0,-146 0,-58") });
    // The lining stays open below the chin, between -34 and 34, where the hood is a strip just 8
    // units deep.
    stage.piece(
      cord("-34,102 -62,92 -90,70 -99,28 -88,-18 -52,-50 0,-58 52,-50 88,-18 99,28 90,70 62,92 34,102", 6.5),
      {
        ...RED_CLOTH,
        material: "fleece",
        puff: 7,
      },
    );
  },

  arm: (stage, arm) =>
    childArm(stage, arm, GRAPHITE, {
      tube: { radii: [15, 17, 18, 16], ...GRAPHITE },
      cuff: { halfWidth: 14.5, halfLength: 6.5, ...darker(GRAPHITE, 0.15), ...RIBBED },
    }),

  neckwear: {
    ring(stage) {
      onBothSides(stage, () => {
        stage.piece(cord("13,-86 15,-70 13,-54", 2.4), { ...RED_CLOTH, puff: 3 });
        stage.piece(ellipse(13, -50, 6.5), { ...RED_CLOTH, material: "fleece", puff: 7 });
      });
      // The roll around the neck is last because it hides the upper ends of the drawstrings at
      // 13,-86.
      stage.piece(cord("-36,-93 -18,-88 0,-86 18,-88 36,-93", 7.5), { ...RED_CLOTH, material: "fleece", ...LOOSE });
    },
  },
};
