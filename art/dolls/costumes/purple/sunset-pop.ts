// An evening by the sea: a sundress whose flounces run from gold through coral to dusk, a floppy hat and sandals.
import { TINTS } from "../../../felt/materials";
import { cord, outline, sweep, symmetric } from "../../../felt/outlines";
import { dots } from "../../../felt/patterns";
import { ellipse, starShape } from "../../../felt/shapes";
import type { Costume } from "../../figure/doll";
import { frameAt } from "../../figure/limb";
import { flipFlop, LADY_FIT, onFoot } from "../../garments/footwear";
import { BARE_SKIN, limbBand } from "../../garments/limb-wear";
import { sewBlossom } from "../../garments/motifs";
import { flounce, ladyArm, ladyBodice, ladyLeg, waistband } from "../../garments/separates";
import { beadsAlong, GLOSSY, LOOSE, paler, topstitch, WHITE_CLOTH } from "../../garments/tailoring";
import { CREAM_THREAD, GOLD } from "../../garments/trimmings";
import { LILAC_CLOTH, VIOLET_CLOTH } from "../../garments/violet";
import { BRIM, CROWN, tilted } from "../../hats/caps";

/**
 * The `as const` keeps shadeTint a fixed triple of numbers; without it the type would widen to
 * number[] of any length. APRICOT and SUN take a ready tint from TINTS instead.
 */
const CORAL = { color: "#ff8468", shadeTint: [0.8, 0.46, 0.42] } as const;
const APRICOT = { color: "#ffb066", shadeTint: TINTS.yellow };
const SUN = { color: "#ffd866", shadeTint: TINTS.yellow };
const SPOTTED = { ...CORAL, paint: dots("#fff3dc", 9, 1.6) };

export const SUNSET_POP: Costume = {
  leg(stage, leg) {
    ladyLeg(stage, leg, BARE_SKIN);
    flipFlop(stage, leg, CORAL, APRICOT, LADY_FIT);
    // The two ribbons cross at about 0,-4 in the frame at 1.86, tying an X over the leg just above
    // the sandal.
    stage.at(frameAt(leg, 1.86), () => {
      for (const ribbon of ["-10,-8 10,0", "-9.6,0 10,-8"]) stage.piece(cord(ribbon, 1.7), { ...CORAL, puff: 2 });
    });
    // LADY_FIT has to match the fit given to flipFlop above, or the blossom would slip off the
    // strap.
    onFoot(stage, leg, LADY_FIT, () => sewBlossom(stage, -1, 8, 8, LILAC_CLOTH.color));
  },

  trunk(stage) {
    ladyBodice(stage, BARE_SKIN);
    stage.piece(symmetric("0,-78 36,-80! 31,-52 26,-28! 0,-26"), { ...SPOTTED, puff: 22 });
    // The tiers go on from the lowest up, so that a hem falls over the waist of the tier before
    // it: the coral hem reaches 32 while the violet waist sits at 10. Reversing the order would
    // bare the gathered waists.
    flounce(stage, { waist: [48, 10], hem: [72, 50] }, 10, VIOLET_CLOTH);
    flounce(stage, { waist: [38, -10], hem: [63, 32] }, 9, CORAL);
    flounce(stage, { waist: [30, -22], hem: [53, 12] }, 8, APRICOT);
    flounce(stage, { waist: [25, -34], hem: [42, -9] }, 7, SUN);
    waistband(stage, -33, 27, 8, WHITE_CLOTH);
    sewBlossom(stage, 15, -31, 10, LILAC_CLOTH.color);
    flounce(stage, { waist: [34, -86], hem: [38, -72] }, 6, WHITE_CLOTH);
    beadsAlong(stage, sweep("-16,-101 0,-91 16,-101"), 5.2, 2.5, { ...GOLD, color: CORAL.color });
  },

  hat: (stage) =>
    tilted(stage, 8, () => {
      stage.piece(symmetric("0,-152 46,-146 78,-118 92,-64! 0,-60"), { ...CROWN, ...CORAL });
      stage.piece(symmetric("0,-96 46,-97 83,-104! 94,-72! 0,-60"), {
        ...VIOLET_CLOTH,
        puff: 8,
        paint: dots("#fff3dc", 16, 2.6),
      });
      // The brim is written out all the way round instead of mirrored, because it flops unevenly:
      // 174,-22 on one side, -176,-38 on the other. The stitches below run 7 or 8 units inside its
      // front edge and must be moved with it.
      const brim = outline(
        "0,-76 88,-78 146,-60 174,-22 146,-14 104,-36 54,-42 0,-50 -56,-42 -104,-40 -150,-24 -176,-38 -146,-68 -88,-80",
      );
      stage.piece(brim, { ...BRIM, ...paler(CORAL, 0.14), puff: 18 });
      topstitch(stage, "-164,-38 -148,-32 -104,-47 -56,-49 0,-57 54,-49 104,-43 146,-22 164,-25", CREAM_THREAD);
      stage.piece(starShape(-68, -94, 31, 11, 0.68), { ...SUN, ...LOOSE, puff: 6 });
      stage.piece(ellipse(-68, -94, 15), { ...APRICOT, material: "fleece", puff: 12 });
    }),

  arm(stage, arm) {
    ladyArm(stage, arm, BARE_SKIN);
    stage.at(frameAt(arm, 0.18), () => flounce(stage, { waist: [11, -4], hem: [16, 11] }, 3, WHITE_CLOTH));
    // The arm with a negative side wears two bangles, at 2 and 2 - 0.14 = 1.86; the other wears a
    // coral one at 2.
    const bangles = arm.side < 0 ? [SUN, VIOLET_CLOTH] : [CORAL];
    for (const [index, bangle] of bangles.entries()) {
      limbBand(stage, arm, 2 - index * 0.14, { halfWidth: 10.6, halfLength: 2.5, ...bangle, ...GLOSSY });
    }
  },
};
