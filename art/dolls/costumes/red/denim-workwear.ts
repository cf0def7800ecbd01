// An engine driver and tinkerer: dungarees over a checked shirt, a spanner, work gloves and a striped cap with a pencil.

import { shadowed } from "../../../felt/materials";
import { chain, rotation, translation } from "../../../felt/matrix";
import { button } from "../../../felt/notions";
import { cord, outline, symmetric } from "../../../felt/outlines";
import { bands, gingham, stripes } from "../../../felt/patterns";
import { ellipse, frameShape, roundedRect, starShape } from "../../../felt/shapes";
import type { Stage } from "../../../felt/stage";
import type { Costume } from "../../figure/doll";
import { frameAt } from "../../figure/limb";
import { lacedShoe } from "../../garments/footwear";
import { BARE_SKIN, limbBand, limbTube } from "../../garments/limb-wear";
import { RED_CLOTH } from "../../garments/neckwear";
import { CHILD_COLLAR, childArm, childTop, trouserLeg } from "../../garments/separates";
import {
  COOL_SHADE,
  darker,
  draped,
  GLOSSY,
  LOOSE,
  onBothSides,
  paler,
  SILVER,
  topstitch,
  WHITE_CLOTH,
} from "../../garments/tailoring";
import { CREAM_THREAD, GOLD, patch } from "../../garments/trimmings";
import { CROWN, frontPeak, tilted } from "../../hats/caps";

const DENIM = { color: "#3d5fa0", grain: 0.07 };
/**
 * The checks are part of the style, so the shirt and the short sleeves get the same cloth by
 * spreading or passing this one constant.
 */
const FLANNEL = { color: "#e8464c", paint: gingham("#6e1620", 6) };
const TICKING = { color: "#c4d6f0", paint: stripes("#5f84c4", 17, 9), ...COOL_SHADE };
const SUEDE = { color: "#e2a444" };
const GOLD_THREAD = "#f4c264";

function drawSpanner(stage: Stage): void {
  stage.piece(outline("-3,20! -3,2! -8,-3 -7,-12! -3,-12! -3,-5! 3,-5! 3,-12! 7,-12! 8,-3 3,2! 3,20!"), SILVER);
}

/**
 * The order builds the layers: the bib, the spanner, then the pockets and straps. The spanner's
 * handle ends near y = -3 and the hip pocket begins at -12, so the pocket drawn afterwards covers
 * the last 9 units or so and the tool seems to stick out of it.
 */
function drawDungarees(stage: Stage): void {
  stage.piece(symmetric("0,-64 25,-64! 28,-38 46,-26! 48,-4 44,16! 22,22 0,23"), { ...DENIM, ...LOOSE, puff: 24 });
  stage.at(chain(translation(34, -22), rotation(14)), drawSpanner);
  patch(stage, symmetric("0,-48 14,-48! 14,-32! 0,-26!"), paler(DENIM, 0.14), GOLD_THREAD);
  onBothSides(stage, () => {
    stage.piece(cord("28,-98 23,-78 19,-62", 5), { ...DENIM, puff: 5 });
    // The button sits just past the end of the strap at 19,-62 and fastens it to the top corner of
    // the bib.
    button(stage, 19, -58, 5, GOLD.color, "#8a5a1c");
    patch(stage, roundedRect(20, -12, 24, 21, 6), paler(DENIM, 0.14), GOLD_THREAD);
  });
  topstitch(stage, "0,-16 0,18", GOLD_THREAD);
}

function drawPencil(stage: Stage): void {
  // The sharpened wood reaches down to -46 and the painted shaft starts at -47, so the shaft,
  // drawn second, overlaps it by one unit and no gap shows. The lead is a dark band painted on the
  // tip.
  stage.piece(outline("-6,-46! 0,-64! 6,-46!"), { color: "#f3dcae", puff: 4, paint: bands("#34343c", [-66], 9) });
  stage.piece(roundedRect(-6, -47, 12, 56, 2), { color: "#ffc934", ...GLOSSY, puff: 4 });
}

export const DENIM_WORKWEAR: Costume = {
  leg(stage, leg) {
    lacedShoe(stage, leg, { upper: SUEDE, toe: SUEDE, sole: darker(SUEDE, 0.6), laces: "#6a4420" });
    trouserLeg(stage, leg, 1.45, [20, 20, 19], DENIM);
    // The pale turn-up sits at the trouser end and is wider than it, 20.5 against 19, so it reads
    // as cloth folded outward and hides the edge.
    limbBand(stage, leg, 1.46, { halfWidth: 20.5, halfLength: 5.5, ...paler(DENIM, 0.55) });
    // The knee patch belongs to one leg alone. Whatever is added below this return will also be
    // missing from the leg with a positive side, so anything meant for both legs goes above it.
    if (leg.side > 0) return;
    stage.at(chain(frameAt(leg, 0.8), rotation(10)), () =>
      patch(stage, roundedRect(-9, -8, 18, 15, 3), SUEDE, CREAM_THREAD),
    );
  },

  trunk(stage) {
    childTop(stage, -14, 45, FLANNEL);
    drawDungarees(stage);
  },

  hat(stage) {
    tilted(stage, -5, () => {
      const gathers = draped(20, "24,-72 28,-110 30,-146", "68,-68 80,-104 86,-134");
      stage.piece(symmetric("0,-168 58,-163 104,-140 119,-104 103,-56! 0,-60"), { ...CROWN, ...TICKING, ...gathers });
      // The pencil comes after the crown but before the denim band, which covers its lower end and
      // so holds it against the cap.
      stage.at(chain(translation(82, -70), rotation(24)), drawPencil);
      stage.piece(symmetric("0,-86 56,-82 104,-70! 105,-44! 0,-56"), { ...DENIM, puff: 8, ...shadowed(0.4, 3, -1) });
      frontPeak(stage, paler(DENIM, 0.08), GOLD_THREAD);
      patch(stage, ellipse(0, -108, 24, 21), RED_CLOTH, CREAM_THREAD);
      // The cog is an eight-pointed star with a round hole of radius 4.6 cut from it, through
      // which the red patch shows. Patch, star and hole share the centre 0,-108.
      stage.piece(frameShape(starShape(0, -108, 14, 8, 0.7), ellipse(0, -108, 4.6)), GOLD);
    });
  },

  arm(stage, arm) {
    childArm(stage, arm, BARE_SKIN, {
      tube: { radii: [12.5, 12, 11], ...BARE_SKIN },
      glove: paler(SUEDE, 0.2),
      cuff: { halfWidth: 14.5, halfLength: 5, ...SUEDE },
      handSize: 1.26,
    });
    // The bare arm with its glove is finished first; the sleeve then goes over it down to 0.8. Its
    // radii of 14.5 and 15 exceed the 12.5 of the skin, so the arm cannot poke out through the
    // cloth, and the white band covers the sleeve's end.
    limbTube(stage, arm, { to: 0.8, radii: [14.5, 15], ...FLANNEL });
    limbBand(stage, arm, 0.8, { halfWidth: 16.5, halfLength: 5.5, ...WHITE_CLOTH });
  },

  neckwear: { ring: (stage) => onBothSides(stage, () => patch(stage, CHILD_COLLAR, RED_CLOTH, CREAM_THREAD)) },
};
