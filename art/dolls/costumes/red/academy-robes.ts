// A wizard's apprentice: a crooked hat, a starry robe with bell sleeves, a potion and curled slippers.

import { shadowed } from "../../../felt/materials";
import { chain, IDENTITY, rotation, translation } from "../../../felt/matrix";
import { star } from "../../../felt/notions";
import { cord, outline, points, spineOf, steps, symmetric } from "../../../felt/outlines";
import { bands } from "../../../felt/patterns";
import { fold } from "../../../felt/relief";
import { ellipse, roundedRect } from "../../../felt/shapes";
import type { Stage } from "../../../felt/stage";
import type { Costume } from "../../figure/doll";
import { frameAt } from "../../figure/limb";
import { onFoot } from "../../garments/footwear";
import { limbBand } from "../../garments/limb-wear";
import { applique, CRESCENT } from "../../garments/motifs";
import { RED_CLOTH } from "../../garments/neckwear";
import { childArm, childLeg, childTop, waistband } from "../../garments/separates";
import {
  buckle,
  COOL_SHADE,
  draped,
  GLOSSY,
  LOOSE,
  onBothSides,
  topstitch,
  WHITE_CLOTH,
} from "../../garments/tailoring";
import { GOLD, patch } from "../../garments/trimmings";
import { BRIM, CROWN } from "../../hats/caps";

const NIGHT = { color: "#4646a0" };
const STAR_YELLOW = "#ffd65c";
const SLIPPER = { color: "#d99c3c" };

/**
 * The places are triples of x, y and radius. A star's x doubles as its turn, so the stars look
 * strewn yet come out the same at each drawing; shifting one sideways also turns it.
 */
function scatterStars(stage: Stage, places: string): void {
  for (const [x, y, radius] of spineOf(places)) star(stage, x, y, radius, STAR_YELLOW, { turn: x, fuzz: 0.6 });
}

/**
 * Drawn around its own origin, so the caller can place and tilt the flask as a whole. The cork
 * comes first and reaches down to -8, which leaves its last 3 units hidden behind the mouth of the
 * flask at -11. The liquid is no separate piece but a band painted on the glass.
 */
function drawPotion(stage: Stage): void {
  stage.piece(roundedRect(-3.6, -17, 7.2, 9, 2), { ...SLIPPER, puff: 3 });
  const liquid = bands("#5ce0a8", [-2], 20);
  stage.piece(symmetric("0,-11 4,-11! 4,-7! 10,1 7,10 0,12"), {
    color: "#dff4f4",
    material: "rubber",
    ...COOL_SHADE,
    shine: 1,
    puff: 9,
    paint: liquid,
  });
}

export const ACADEMY_ROBES: Costume = {
  leg(stage, leg) {
    childLeg(stage, leg, { ...WHITE_CLOTH, paint: bands(NIGHT.color, steps(14, 70, 10), 5) });
    onFoot(stage, leg, IDENTITY, () => {
      stage.piece(outline("-14,-7! 0,-3 14,-7! 19,6 30,6 38,-4! 38,12 24,23 0,24 -16,21 -18,6"), {
        ...SLIPPER,
        puff: 12,
      });
      // The bobble is centred on the curled tip of the slipper at 38,-4 and hides the point.
      stage.piece(ellipse(38, -5, 4.6), { ...RED_CLOTH, material: "fleece", puff: 5 });
    });
  },

  trunk(stage) {
    childTop(stage, 24, 44, { ...WHITE_CLOTH, ...draped(9, "8,24 7,0 5,-20") });
    waistband(stage, -22, 42, 11, { ...SLIPPER, ...GLOSSY });
    buckle(stage, 0, -20, 7.5, GOLD);
    onBothSides(stage, () => {
      const folds = draped(14, "48,44 42,10 36,-30");
      // The front edge stays 11 to 27 units from the middle, so the shirt, belt and buckle drawn
      // before it show through the open robe. The yellow cord below follows that same edge and has
      // to change with it.
      stage.piece(outline("12,-104! 40,-90 48,-52 58,0 71,44! 48,49 27,47! 17,-10 11,-60"), {
        ...NIGHT,
        ...LOOSE,
        puff: 22,
        ...folds,
      });
      stage.piece(cord("12,-96 12,-60 17,-10 27,45", 3.2), { color: STAR_YELLOW, puff: 3 });
    });
    // Scattered outside onBothSides on purpose: inside it the stars would be mirrored and look
    // like a regular pattern.
    scatterStars(stage, "-46,30,7 -32,-44,5 40,12,7 56,35,5 -50,4,4 33,-16,4");
    stage.at(chain(translation(-28, 0), rotation(10)), drawPotion);
  },

  hat(stage) {
    const cone = outline(
      "-108,-56! -76,-114 -34,-168 8,-194 56,-196 98,-170 116,-138! 84,-154 54,-154! 80,-110 110,-56! 0,-48",
    );
    stage.piece(cone, {
      ...CROWN,
      ...NIGHT,
      bumpDepth: 6,
      // The crease starts beside the notch of the outline at 54,-154, where the tip bends over,
      // and runs into the cone from there. If the bend moves, these points must follow.
      bump: (context) => fold(context, points("56,-154 26,-156 -6,-146"), { width: 16 }),
    });
    // The band reaches down to -50 in the middle and the brim starts at -66, so the brim, drawn
    // next, hides its lower edge.
    stage.piece(symmetric("0,-90 50,-92 90,-98! 109,-62! 0,-50"), { ...RED_CLOTH, puff: 8, ...shadowed(0.35, 3, -1) });
    stage.piece(
      outline("0,-66 84,-72 134,-66 164,-42 124,-30 60,-30 0,-28 -70,-26 -128,-20 -162,-34 -132,-60 -84,-70"),
      { ...BRIM, ...NIGHT },
    );
    topstitch(stage, "-148,-35 -124,-28 -70,-33 0,-35 60,-37 122,-37 150,-45", STAR_YELLOW);
    applique(stage, CRESCENT, [-12, -122, 22], { color: STAR_YELLOW });
    // The last star, with radius 16, sits over the drooping tip of the cone near 116,-138; the
    // others are scattered over the cloth.
    scatterStars(stage, "30,-122,9 14,-170,7 62,-176,6 119,-126,16");
  },

  arm(stage, arm) {
    // The radii grow from 14 to 24 to make the bell of the sleeve. It ends at 1.94, and the red
    // band at 1.96 with a half width of 25 covers the rim.
    childArm(stage, arm, NIGHT, { tube: { radii: [14, 15, 18, 24], to: 1.94, ...NIGHT } });
    limbBand(stage, arm, 1.96, { halfWidth: 25, halfLength: 5.5, ...RED_CLOTH, thread: STAR_YELLOW });
    stage.at(frameAt(arm, 1.38), () => star(stage, 3, 0, 6, STAR_YELLOW));
  },

  neckwear: {
    ring(stage) {
      onBothSides(stage, () =>
        patch(stage, outline("2,-90! 22,-100 44,-100 52,-80! 34,-68 14,-72"), { ...RED_CLOTH, ...LOOSE }, STAR_YELLOW),
      );
      // The collar halves start 2 units either side of the middle; the star closes that gap of 4
      // and therefore comes after them.
      star(stage, 0, -83, 11, GOLD.color, GOLD);
    },
  },
};
