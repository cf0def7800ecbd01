// A visitor from an icy planet: a padded ring dress, moon boots, ear muffs with aerials and a crown of ice.

import { chain, rotation, scaling } from "../../../felt/matrix";
import { thread } from "../../../felt/needlework";
import { cord, points, symmetric } from "../../../felt/outlines";
import { ellipse } from "../../../felt/shapes";
import type { Stage } from "../../../felt/stage";
import type { Costume } from "../../figure/doll";
import { boot, LADY_FIT } from "../../garments/footwear";
import { limbBand } from "../../garments/limb-wear";
import { applique, CRYSTAL } from "../../garments/motifs";
import { ladyArm, ladyBodice, ladyLeg, waistband } from "../../garments/separates";
import { GLOSSY, LOOSE, onBothSides, paler, SILVER } from "../../garments/tailoring";
import { FLEECE_TRIM } from "../../garments/trimmings";
import { VIOLET_CLOTH } from "../../garments/violet";

const FROST = { shadeTint: [0.58, 0.74, 0.86] } as const;
/**
 * The shine follows GLOSSY to replace its strength. SNOW and ICE share the same cold shade and
 * differ in colour and gloss, so they can alternate on one garment.
 */
const SNOW = { color: "#f2fbff", ...FROST, ...GLOSSY, shine: 0.22 };
const ICE = { color: "#96dcf6", ...FROST, ...GLOSSY, shine: 0.5 };
const FUR = { ...FLEECE_TRIM, color: "#f6fcff", ...FROST };
const GEM = { ...paler(VIOLET_CLOTH, 0.15), material: "rubber", shine: 0.9, puff: 10 } as const;

function drawSnowflake(stage: Stage, x: number, y: number, radius: number): void {
  // A line passes through the centre and makes two opposite arms, so three turns of 60 degrees
  // give six.
  for (const angle of [0, 60, 120]) {
    // The turn is about x,y itself, which lets the thread be given in the coordinates of the
    // surrounding drawing.
    stage.at(rotation(angle, x, y), () =>
      thread(stage, points(`${x},${y - radius} ${x},${y + radius}`), {
        width: 1.9,
        color: "#ffffff",
        ply: false,
        shadow: 0.1,
      }),
    );
  }
}

function drawRingSkirt(stage: Stage): void {
  // The rings are laid from the hem upwards and narrow from 62 to 30, so an upper ring rests on
  // the one below.
  for (const [index, [halfWidth, y]] of points("62,20 52,4 41,-11 30,-24").entries()) {
    // At the middle a ring spans y - 10 to y + 15. The first, at y = 20, covers 10 to 35 and the
    // second, at y = 4, covers -6 to 19, an overlap of 9 that keeps the bodice from showing
    // through.
    const ring = symmetric(
      `0,${y - 10} ${halfWidth - 12},${y - 13} ${halfWidth},${y - 2} ${halfWidth - 10},${y + 9} 0,${y + 15}`,
    );
    // Even places take ICE and odd ones SNOW, so the hem is ice and the waist snow.
    stage.piece(ring, { ...(index % 2 ? SNOW : ICE), ...LOOSE });
  }
  for (const [x, y] of points("-42,21 -15,26 15,26 42,21")) drawSnowflake(stage, x, y, 4.6);
}

export const GLACIER_FUTURE: Costume = {
  leg(stage, leg) {
    ladyLeg(stage, leg, paler(VIOLET_CLOTH, 0.3));
    // The shoe is widened by a tenth first and then given the lady's fit, which makes it bulky
    // without lengthening it.
    boot(stage, leg, { leather: SNOW, sole: ICE, from: 1.3, radii: [13, 13], fit: chain(LADY_FIT, scaling(1.1, 1)) });
    // From the ankle upwards, so that a higher pad overlaps the lower one; the colours run ice,
    // snow, ice.
    for (const [index, place] of [1.9, 1.7, 1.5].entries()) {
      limbBand(stage, leg, place, { halfWidth: 16, halfLength: 7.5, ...(index % 2 ? SNOW : ICE), puff: 10 });
    }
    // The fur sits at 1.28, just above the boot's start at 1.3, and comes last so that it hides
    // the rim.
    limbBand(stage, leg, 1.28, { halfWidth: 17, halfLength: 7.5, ...FUR });
  },

  trunk(stage) {
    ladyBodice(stage, SNOW);
    drawRingSkirt(stage);
    // The belt must follow the ring skirt, whose top edge reaches about -37 and would otherwise
    // cover it.
    waistband(stage, -34, 27, 9, { ...VIOLET_CLOTH, ...GLOSSY });
    stage.piece(ellipse(0, -32, 6), SILVER);
    stage.piece(symmetric("0,-104 32,-94! 24,-70 0,-50!"), { ...ICE, puff: 12 });
    applique(stage, CRYSTAL, [0, -74, 14], GEM);
    stage.piece(cord("-27,-105 -14,-98 0,-96 14,-98 27,-105", 7), { ...FUR, ...LOOSE });
  },

  hat(stage) {
    // The outer crystals come first and the tallest, in the middle, last, so it stands in front.
    for (const angle of [-34, 34, -17, 17, 0]) {
      // The size falls with the angle: 34 in the middle, about 28 at 17 degrees and about 22 at
      // 34.
      const size = 34 - Math.abs(angle) * 0.35;
      // The turn is about the origin, not the crystal, so the spikes fan out around the head. The
      // lift of 0.7 of the size leaves a similar share of a large or small one above the band.
      stage.at(rotation(angle, 0, 0), () =>
        applique(stage, CRYSTAL, [0, -108 - size * 0.7, size], { ...ICE, shine: 0.9, puff: 10 }),
      );
    }
    // The band is laid over the crystals' lower ends and makes them look set into it.
    stage.piece(cord("-104,0 -92,-58 -54,-96 0,-108 54,-96 92,-58 104,0", 7), { ...SNOW, ...LOOSE });
    stage.piece(ellipse(0, -108, 11), GEM);
    onBothSides(stage, () => {
      stage.piece(cord("116,10 134,-34 142,-72", 2.6), SILVER);
      stage.piece(ellipse(142, -76, 9), GEM);
      // The muff spans y -8 to 60 around x = 104, so it covers both the end of the band at 104,0
      // and the foot of the aerial at 116,10.
      stage.piece(ellipse(104, 26, 23, 34), { ...FUR, ...LOOSE, puff: 20 });
      stage.piece(ellipse(114, 26, 15, 24), { ...ICE, puff: 14 });
      drawSnowflake(stage, 115, 26, 9);
    });
  },

  arm(stage, arm) {
    ladyArm(stage, arm, SNOW, { glove: ICE, cuff: { halfWidth: 13.5, halfLength: 6, ...FUR } });
    // The lower pad is drawn before the upper, as on the boots, so the upper one overlaps.
    for (const place of [0.5, 0.22]) limbBand(stage, arm, place, { halfWidth: 15, halfLength: 6.5, ...ICE, puff: 10 });
  },
};
