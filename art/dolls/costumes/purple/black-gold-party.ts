// The belle of the ball: a black gown that parts over golden flounces, long gloves, pearls, and plumes on a little crown.

import { strand } from "../../../felt/hair";
import { shadowed, TINTS } from "../../../felt/materials";
import { chain, rotation, translation } from "../../../felt/matrix";
import { bow, star } from "../../../felt/notions";
import { cord, outline, points, spineOf, sweep, symmetric } from "../../../felt/outlines";
import { ellipse } from "../../../felt/shapes";
import type { Stage } from "../../../felt/stage";
import type { Costume } from "../../figure/doll";
import { frameAt } from "../../figure/limb";
import { strapShoe } from "../../garments/footwear";
import { BARE_SKIN, limbBand, limbTube } from "../../garments/limb-wear";
import { applique, CRYSTAL, sewBlossom } from "../../garments/motifs";
import { flounce, ladyArm, ladyBodice, ladyLeg, waistband } from "../../garments/separates";
import { beadsAlong, draped, GLOSSY, LOOSE, onBothSides, paler } from "../../garments/tailoring";
import { GOLD, PALE_CLOTH } from "../../garments/trimmings";
import { BLACK_CLOTH, VIOLET_CLOTH } from "../../garments/violet";
import { locks } from "../../hair/hairdo";

/**
 * The colour follows the spread and so replaces the one in BLACK_CLOTH, while the rest of that
 * cloth's finish is kept.
 */
const VELVET = { ...BLACK_CLOTH, color: "#2e2e32", sheen: 0.55 };
const LAME = { color: "#f2c04e", ...GLOSSY, shadeTint: TINTS.yellow };
/**
 * PALE_CLOTH is spread last, so where it and GOLD set the same field, the pale value wins.
 */
const PEARL = { ...GOLD, color: "#fff6e8", ...PALE_CLOTH };
/**
 * The const assertion keeps the material as the literal "rubber", since a widened string would no
 * longer name a particular material.
 */
const AMETHYST = { ...VIOLET_CLOTH, material: "rubber", shine: 0.9, puff: 8 } as const;

/**
 * Draws one half of the gown, which the trunk mirrors. The inner edge slopes outwards, at x = 18
 * for y = 6 and x = 34 for y = 56, so the opening over the gold widens from about 36 to 68.
 */
function drawOverskirt(stage: Stage): void {
  const folds = draped(15, "70,100 62,40 34,-24");
  stage.piece(outline("0,-34! 26,-35! 56,-10 80,44 92,100! 70,108 44,110! 34,56 18,6"), {
    ...VELVET,
    ...LOOSE,
    puff: 26,
    ...folds,
  });
  // The cord retraces the inner edge of the outline above, so a change to that edge has to be
  // repeated here.
  stage.piece(cord("2,-28 18,6 34,56 44,108", 2.8), GOLD);
  beadsAlong(stage, sweep("48,108 70,106 92,99"), 7, 2.8, GOLD);
  // The third number of a group is the star's radius: the first star sits at 38,-2 with radius 5.
  for (const [x, y, radius] of spineOf("38,-2,5 58,26,6.5 45,48,4.5 72,62,5.5 57,84,7 80,88,4")) {
    star(stage, x, y, radius, GOLD.color, { points: 4, notch: 0.4, fuzz: 0 });
  }
}

function drawCrown(stage: Stage): void {
  // The plumes are drawn before the crown, whose base reaches down to y = 12 and hides their roots
  // near y = 0.
  for (const plume of locks("4,0,3 30,-26,13 66,-30,13 92,-8,3", "0,0,3 14,-38,14 42,-62,14 72,-60,3")) {
    strand(stage, plume, paler(VIOLET_CLOTH, 0.3).color, { fuzz: 5, fuzzDensity: 2 });
  }
  stage.piece(symmetric("0,-46! 13,-18! 27,-38! 31,-14! 47,-26! 38,8! 0,12"), {
    ...GOLD,
    puff: 9,
    ...shadowed(0.55, 5, 4),
  });
  // These points repeat the tips of the crown's outline with both signs of x, because nothing
  // mirrors them here; move a tip and its pearl must follow.
  for (const [x, y] of points("0,-46 -27,-38 27,-38 -47,-26 47,-26")) stage.piece(ellipse(x, y, 5), PEARL);
  waistband(stage, 6, 39, 9, VELVET);
  applique(stage, CRYSTAL, [0, -11, 11], AMETHYST);
}

export const BLACK_GOLD_PARTY: Costume = {
  leg(stage, leg) {
    ladyLeg(stage, leg, BARE_SKIN);
    strapShoe(stage, leg, VELVET, BARE_SKIN, () => sewBlossom(stage, 0, 0, 7, GOLD.color, VIOLET_CLOTH.color));
  },

  trunk(stage) {
    ladyBodice(stage, BARE_SKIN);
    // The tiers run from the floor upwards, so a higher hem falls over the top of the tier below
    // it.
    for (const [index, hem] of [106, 78, 50, 22].entries()) {
      const halfWidth = 58 - index * 7;
      // A tier is 52 tall but the hems are 28 apart, which leaves an overlap of 24. Index 0 spans
      // y 54 to 106 with half-width 58; index 1 spans 26 to 78 with half-width 51. The remainder
      // of index / 2 makes every second tier paler by 0.25.
      flounce(stage, { waist: [halfWidth - 14, hem - 52], hem: [halfWidth, hem] }, 7, paler(LAME, (index % 2) * 0.25));
    }
    // The overskirt must follow the gold tiers to part over them, and precede the bodice and sash,
    // which cover its upper edge near -35.
    onBothSides(stage, () => drawOverskirt(stage));
    stage.piece(symmetric("0,-72! 16,-82 35,-76! 30,-50 26,-30! 0,-27"), { ...VELVET, puff: 20 });
    onBothSides(stage, () => stage.piece(cord("0,-72 16,-82 34,-76", 2.2), GOLD));
    beadsAlong(stage, points("0,-68 0,-40"), 9, 2.2, GOLD);
    // The sash hides the seam where the bodice ends, between -30 and -27, and the overskirt
    // begins. The bow then goes on top of it.
    waistband(stage, -33, 27, 10, VIOLET_CLOTH);
    bow(stage, 0, -31, 17, VIOLET_CLOTH.color);
    beadsAlong(stage, sweep("-17,-101 0,-91 17,-101"), 5, 2.6, PEARL);
    applique(stage, CRYSTAL, [0, -85, 6], AMETHYST);
  },

  hat: (stage) => stage.at(chain(translation(22, -114), rotation(12)), drawCrown),

  arm(stage, arm) {
    ladyArm(stage, arm, BARE_SKIN, { glove: VELVET });
    // This lengthens the glove up to 0.7 with a tapering tube, 10.8 down to 8.6. The gold band
    // that follows uses the same 0.7 to finish the opening.
    limbTube(stage, arm, { from: 0.7, to: 2.1, radii: [10.8, 10, 8.6], startCap: 0.2, ...VELVET, shadow: false });
    limbBand(stage, arm, 0.7, { halfWidth: 11.4, halfLength: 2.2, ...GOLD });
    // In the frame of a limb x runs across it, so this line puts the pearls around the wrist
    // whatever the pose of the arm.
    stage.at(frameAt(arm, 2), () => beadsAlong(stage, points("-10,0 10,0"), 5, 2.6, PEARL));
  },
};
