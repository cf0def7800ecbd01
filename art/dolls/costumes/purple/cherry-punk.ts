// Sweet and rebellious: a striped jumper, a tartan kilt, odd stockings, cherry-red boots and cherries in her hair.
import { chain, rotation, scaling, translation } from "../../../felt/matrix";
import { cord, outline, points, steps, sweep, symmetric } from "../../../felt/outlines";
import { bands, gingham, layered, stripes } from "../../../felt/patterns";
import type { Brush } from "../../../felt/piece";
import { walk } from "../../../felt/points";
import { ellipse } from "../../../felt/shapes";
import type { Stage } from "../../../felt/stage";
import type { Costume } from "../../figure/doll";
import { frameAt } from "../../figure/limb";
import { boot, LADY_FIT } from "../../garments/footwear";
import { BARE_SKIN } from "../../garments/limb-wear";
import { applique, LEAF } from "../../garments/motifs";
import { ladyArm, ladyBodice, ladyLeg, pleatedSkirt, waistband } from "../../garments/separates";
import { beadsAlong, buckle, GLOSSY, onBothSides, SILVER, WHITE_CLOTH } from "../../garments/tailoring";
import { BLACK_CLOTH, LILAC_CLOTH, VIOLET_CLOTH } from "../../garments/violet";

const CHERRY = { color: "#e62e48", shadeTint: [0.6, 0.36, 0.34] } as const;
/**
 * The shine is set after GLOSSY and so overrides it; the cherries later raise it again to 0.9 in
 * the same way.
 */
const PATENT = { ...CHERRY, ...GLOSSY, shine: 0.6 };
const JUMPER = { ...BLACK_CLOTH, material: "fleece", fuzz: 1.8 } as const;

/**
 * The layers are painted in order, with the pale lines over the checks. Lines both ways are 18
 * apart, twice the gingham's 9, which keeps them in step with it. The level ones start at -34,
 * just above the skirt's waist at -30.
 */
const tartan = layered(
  gingham("#40202a", 9),
  stripes("rgba(255, 236, 180, 0.7)", 18, 1.2),
  bands("rgba(255, 236, 180, 0.7)", steps(-34, 60, 18), 1.2),
);

function drawCherries(stage: Stage): void {
  // Both stalks share the point 0,-22 and end at -12,4 and 12,8. The cherries, centred 5 lower
  // with a radius of 12.5, are drawn later and cover those ends.
  for (const stalk of ["0,-22 -8,-10 -12,4", "0,-22 9,-8 12,8"])
    stage.piece(cord(stalk, 1.9), { color: "#5cae4c", puff: 2 });
  applique(stage, LEAF, [11, -25, 12, 70], { color: "#6cc458" });
  for (const [x, y] of points("-12,9 12,13")) stage.piece(ellipse(x, y, 12.5), { ...PATENT, shine: 0.9, puff: 14 });
}

export const CHERRY_PUNK: Costume = {
  leg(stage, leg) {
    ladyLeg(stage, leg, BARE_SKIN);
    // The side picks the stocking: a negative one gets lilac stripes, any other plain violet. The
    // stripes start at 40 and repeat every 13, and a thickness of 6.5 makes lilac and black
    // equally wide.
    const stocking =
      leg.side < 0 ? { ...BLACK_CLOTH, paint: bands(LILAC_CLOTH.color, steps(40, 130, 13), 6.5) } : VIOLET_CLOTH;
    // The stockings also differ in height, from 0.6 on the striped side and 1.05 on the other. The
    // bare leg drawn first shows above them.
    ladyLeg(stage, leg, stocking, leg.side < 0 ? 0.6 : 1.05);
    const shaft = { from: 1.5, radii: [13.8, 12.6] } as const;
    boot(stage, leg, { leather: PATENT, sole: BLACK_CLOTH, ...shaft, laces: WHITE_CLOTH.color, fit: LADY_FIT });
  },

  trunk(stage) {
    // Hoops fall at -88, -69, -50 and -31; being 9 thick and 19 apart, they leave 10 of black
    // between them.
    ladyBodice(stage, { ...JUMPER, paint: bands(CHERRY.color, steps(-88, -30, 19), 9) });
    // Drawn after the jumper, so the jumper looks tucked in; the violet band then covers the join
    // at the waist.
    pleatedSkirt(stage, { waist: [26, -30], hem: [58, 18] }, 9, { ...CHERRY, paint: tartan });
    waistband(stage, -28, 28, 10, VIOLET_CLOTH);
    buckle(stage, 0, -26, 6.4, SILVER);
    beadsAlong(stage, sweep("-28,-24 -32,-2 -18,4 -8,-20"), 3.8, 2.1, SILVER);
    onBothSides(stage, () => stage.piece(outline("1,-100! 16,-106! 24,-94 14,-84!"), { ...WHITE_CLOTH, puff: 5 }));
    // The tie follows the collar halves, which start at x = 1, and so closes the narrow gap
    // between them.
    stage.piece(symmetric("0,-98 3.6,-97! 3,-90! 7,-58! 0,-49!"), { ...LILAC_CLOTH, puff: 5 });
    stage.piece(cord("-9,-70 9,-76", 1.5), SILVER);
  },

  hat(stage) {
    // One path serves both the band and the walk that places the spikes, so they cannot drift
    // apart when it is reshaped.
    const band = "-92,-44 -66,-86 0,-108 66,-86 92,-44";
    stage.piece(cord(band, 7.5), { ...BLACK_CLOTH, ...GLOSSY, puff: 7 });
    for (const [x, y, alongX, alongY] of walk(sweep(band), 30, { start: -0.5 })) {
      // The matrix turns a spike's x axis along the band and its y axis square to it. Where the
      // band runs right, the direction 1,0 leaves the tip pointing up; where it runs straight up,
      // 0,-1 sends the tip at 0,-19 to the left, away from the head.
      stage.at([alongX, alongY, -alongY, alongX, x, y], () => stage.piece(outline("-6,1! 0,-19! 6,1! 0,3"), SILVER));
    }
    stage.at(chain(translation(-74, -36), rotation(14), scaling(1.25)), drawCherries);
  },

  arm(stage, arm) {
    const hoops: Brush = (context) => {
      // The brush moves into the arm's own frame before painting, so the hoops cross the sleeve
      // and follow its pose instead of lying level on the page. Spacing and thickness match the
      // jumper's body.
      context.transform(...frameAt(arm, 1));
      bands(CHERRY.color, steps(-42, 30, 19), 9)(context);
    };
    ladyArm(stage, arm, JUMPER, { tube: { radii: [11.5, 12, 14], to: 2.08, ...JUMPER, paint: hoops } });
  },
};
