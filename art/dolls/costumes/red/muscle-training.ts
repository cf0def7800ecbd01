// A little champion: well-stuffed arms, a singlet, a prize belt, boxing gloves, a sweatband and a towel.

import { strand } from "../../../felt/hair";
import { shadowed, TINTS } from "../../../felt/materials";
import { star } from "../../../felt/notions";
import { cord, outline, sweep, symmetric } from "../../../felt/outlines";
import type { Brush } from "../../../felt/piece";
import { seam } from "../../../felt/relief";
import { ellipse, pillow } from "../../../felt/shapes";
import type { Stage } from "../../../felt/stage";
import type { Costume } from "../../figure/doll";
import { frameAt } from "../../figure/limb";
import { lacedShoe } from "../../garments/footwear";
import { BARE_SKIN, limbBand, limbTube } from "../../garments/limb-wear";
import { RED_CLOTH } from "../../garments/neckwear";
import { childLeg, childSeat, trouserLeg, waistband } from "../../garments/separates";
import { GLOSSY, LOOSE, onBothSides, RIBBED, WHITE_CLOTH } from "../../garments/tailoring";
import { GOLD } from "../../garments/trimmings";
import { locks } from "../../hair/hairdo";
import { BRIM } from "../../hats/caps";

const SINGLET = { color: "#ffcb3c", shadeTint: TINTS.yellow };
const SHORTS = { color: "#2f6fc0", ...GLOSSY, shine: 0.2 };
const BLACK = { color: "#2e3238" };
const TERRY = { ...RED_CLOTH, material: "fleece" } as const;
const GLOVE = { ...RED_CLOTH, ...GLOSSY, shine: 0.5 };

function drawChest(stage: Stage): void {
  stage.piece(symmetric("0,-106 22,-103 44,-88 47,-62 41,-24! 0,-20"), { ...BARE_SKIN, puff: 28 });
  // The muscles are lines pressed into the singlet's relief and not pieces of their own: two arcs
  // for the chest, one line down the middle and one across. Both arcs are written out, since the
  // brush works on the whole singlet at once.
  const muscles: Brush = (context) => {
    for (const line of ["-34,-58 -18,-51 0,-58", "34,-58 18,-51 0,-58", "0,-74 0,-26", "-16,-39 0,-40 16,-39"]) {
      seam(context, sweep(line), { width: 2.6, pucker: 0, depth: 0.5 });
    }
  };
  const singlet = symmetric("0,-76 13,-82 19,-102! 30,-99! 32,-76 45,-58! 43,-14! 0,-10");
  stage.piece(singlet, { ...SINGLET, puff: 22, bump: muscles, bumpDepth: 3 });
}

/**
 * The belt hides the lower edge of the singlet at -10, so it must follow drawChest. The studs at
 * 31 with radius 5 stay 8 units clear of the plate, which ends at 18, and the star of radius 10
 * fits inside the plate's half height of 14.
 */
function drawPrizeBelt(stage: Stage): void {
  waistband(stage, -16, 46, 17, { ...BLACK, ...GLOSSY });
  onBothSides(stage, () => stage.piece(ellipse(31, -16, 5), GOLD));
  stage.piece(pillow(0, -14, 18, 14, 2.4), { ...GOLD, ...shadowed(0.5, 2.6, 2) });
  star(stage, 0, -14, 10, RED_CLOTH.color);
}

export const MUSCLE_TRAINING: Costume = {
  leg(stage, leg) {
    childLeg(stage, leg, BARE_SKIN);
    trouserLeg(stage, leg, 0.72, [20, 21.5, 22], SHORTS);
    limbBand(stage, leg, 0.72, { halfWidth: 22, halfLength: 3.2, ...WHITE_CLOTH });
    limbBand(stage, leg, 1.5, { halfWidth: 15.5, halfLength: 5, ...WHITE_CLOTH, ...RIBBED });
    lacedShoe(stage, leg, { upper: BLACK, toe: BLACK, laces: SINGLET.color });
  },

  trunk(stage) {
    childSeat(stage, SHORTS);
    drawChest(stage);
    drawPrizeBelt(stage);
  },

  hat(stage) {
    // There is no cap here, just three tufts of hair that spring from nearly the same spot and
    // lean left, right and upward. Each swells from 6 or 7 to 12 or 13 and tapers to 3. The yellow
    // bobble drawn next covers their roots and ties them together.
    for (const tuft of locks(
      "0,-124,6 -18,-150,12 -46,-154,3",
      "0,-124,6 20,-150,12 48,-150,3",
      "0,-122,7 0,-156,13 10,-182,3",
    )) {
      strand(stage, tuft, "#753f26");
    }
    stage.piece(pillow(0, -127, 14, 7), { ...SINGLET, material: "fleece", puff: 7 });
    // The loose ends of the sweatband start at 104, next to the band's own end at 101,-36. They
    // are drawn before the band so that it covers where they begin.
    for (const end of ["104,-40,6 128,-52,11 152,-44,3", "104,-38,6 128,-22,11 140,2,3"])
      stage.piece(cord(end), { ...TERRY, ...LOOSE });
    // One path serves both cords, which keeps the thin white stripe centred on the wide red band.
    // The stripe casts no shadow, so it looks woven in.
    const band = "-101,-36 -58,-51 0,-56 58,-51 101,-36";
    stage.piece(cord(band, 15), { ...TERRY, ...BRIM });
    stage.piece(cord(band, 3.6), { ...WHITE_CLOTH, puff: 3, shadow: false });
  },

  arm(stage, arm) {
    limbTube(stage, arm, { radii: [15, 14.5, 14, 15, 11.5], ...BARE_SKIN });
    // The upper arm bulges here: the ellipse is 18.5 wide against roughly 14.5 for the tube, and
    // its centre is shifted by 3 to swell more to one side.
    stage.at(frameAt(arm, 0.52), () =>
      stage.piece(ellipse(3, 0, 18.5, 17), { ...BARE_SKIN, puff: 20, ...shadowed(0.3, 2.4, 2) }),
    );
    // The glove fills the place of a hand, since the arm is a plain tube without one. The thumb is
    // a short thick cord laid over it.
    stage.at(frameAt(arm, 2), () => {
      stage.piece(outline("-12,0 12,0 19,14 16,30 2,35 -12,30 -15,14"), { ...GLOVE, puff: 16 });
      stage.piece(cord("-9,7,6 -16,18,6.5"), { ...GLOVE, puff: 7 });
    });
    // The wristband comes after the glove to hide its straight upper edge, which is 24 units
    // across against 29 for the band.
    limbBand(stage, arm, 1.97, { halfWidth: 14.5, halfLength: 6, ...WHITE_CLOTH, thread: BLACK.color });
  },

  neckwear: {
    ring: (stage) =>
      onBothSides(stage, () => {
        // The towel hangs as two mirrored ends with no piece joining them in front; the white
        // stripe lies 8 units above the lower hem.
        stage.piece(outline("20,-100 36,-103 38,-88 33,-62! 17,-63! 18,-84"), { ...TERRY, ...LOOSE });
        stage.piece(cord("18,-70 33,-69", 1.8), { ...WHITE_CLOTH, puff: 2, shadow: false });
      }),
  },
};
