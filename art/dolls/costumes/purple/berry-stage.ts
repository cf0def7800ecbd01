// An idol: a laced bodice over a cloud of berry flounces, puffed sleeves, bows and a strawberry for a hat.

import { chain, rotation, scaling, translation } from "../../../felt/matrix";
import { thread } from "../../../felt/needlework";
import { bow } from "../../../felt/notions";
import { cord, HEART, points, sweep, symmetric } from "../../../felt/outlines";
import { dots } from "../../../felt/patterns";
import { ellipse } from "../../../felt/shapes";
import type { Stage } from "../../../felt/stage";
import type { Costume } from "../../figure/doll";
import { frameAt } from "../../figure/limb";
import { strapShoe } from "../../garments/footwear";
import { BARE_SKIN, limbBand, limbTube } from "../../garments/limb-wear";
import { applique, LEAF } from "../../garments/motifs";
import { flounce, ladyArm, ladyBodice, ladyLeg } from "../../garments/separates";
import { beadsAlong, draped, LOOSE, onBothSides, WHITE_CLOTH } from "../../garments/tailoring";
import { GOLD } from "../../garments/trimmings";
import { LILAC_CLOTH, VIOLET_CLOTH } from "../../garments/violet";
import { CROWN } from "../../hats/caps";

/**
 * Spread into the berry red so that its folds shade towards a dull rose. The const assertion keeps
 * the three channels a fixed tuple instead of a plain number array.
 */
const ROSY = { shadeTint: [0.72, 0.42, 0.46] } as const;
const BERRY = { color: "#ee4478", ...ROSY };
const BLUSH = { color: "#ffb0c6", shadeTint: [0.9, 0.6, 0.62] } as const;
const LEAF_GREEN = { color: "#62bc62" };

function drawStrawberryHat(stage: Stage): void {
  // The beads go down before the berry, which then overlaps them and hides where the two meet.
  beadsAlong(stage, sweep("-66,2 -36,12 0,15 36,12 66,2"), 13, 9, { ...WHITE_CLOTH, puff: 7 });
  stage.piece(symmetric("0,-58 40,-52 68,-26 64,0 34,8 0,10"), { ...CROWN, ...BERRY, puff: 36 });
  for (const [x, y] of points("-50,-14 -26,-4 0,-8 26,-4 50,-14 -36,-30 -12,-26 14,-26 38,-30")) {
    // The tilt of -x / 3 leans the seeds according to their side: about 16.7 at x = -50, upright
    // at x = 0 and about -16.7 at x = 50.
    stage.piece(ellipse(x, y, 2.4, 4, -x / 3), { color: "#fff0a8", material: "thread", puff: 2 });
  }
  // The outer pair comes first and the middle leaf last, so the overlaps build up towards the
  // front.
  for (const angle of [-84, 84, -42, 42, 0]) {
    // The rightmost matrix acts first: a leaf is turned, then squashed to 0.62 of its height, then
    // moved to the stem. At angle 0 its offset of 19 shrinks to about 11.8 below the stem, while
    // at 84 it still reaches about 18.9 sideways, so the fan looks foreshortened.
    stage.at(chain(translation(0, -57), scaling(1, 0.62), rotation(angle)), () =>
      applique(stage, LEAF, [0, 19, 21], LEAF_GREEN),
    );
  }
  stage.piece(cord("0,-56 2,-68 9,-75", 3.8), { ...LEAF_GREEN, puff: 4 });
}

export const BERRY_STAGE: Costume = {
  leg(stage, leg) {
    ladyLeg(stage, leg, BARE_SKIN);
    // The stocking is a second leg laid over the bare one from 0.84 onwards. The band and the bow
    // below use the same 0.84 to cover its edge, so the three must move together.
    ladyLeg(stage, leg, WHITE_CLOTH, 0.84);
    limbBand(stage, leg, 0.84, { halfWidth: 14.6, halfLength: 3.4, ...BLUSH });
    stage.at(frameAt(leg, 0.84), () => bow(stage, 9, 0, 8, BERRY.color, { tails: false }));
    strapShoe(stage, leg, BERRY, WHITE_CLOTH, () => bow(stage, 0, -2, 9, LILAC_CLOTH.color, { tails: false }));
  },

  trunk(stage) {
    ladyBodice(stage, WHITE_CLOTH);
    // The flounces are laid from the widest and lowest to the narrowest and highest. The lilac hem
    // at 15 hides the white waist at -8, and the berry hem at 0 hides the lilac waist at -20; in
    // another order the gathered tops would show.
    flounce(stage, { waist: [40, -8], hem: [74, 26] }, 12, WHITE_CLOTH);
    flounce(stage, { waist: [32, -20], hem: [70, 15] }, 10, LILAC_CLOTH);
    flounce(stage, { waist: [25, -34], hem: [60, 0] }, 7, { ...BERRY, paint: dots("#fff0a8", 12, 1.5) });
    // Its lower edge at -22 to -32 comes after the flounces and so covers the top one's waist at
    // -34.
    stage.piece(symmetric("0,-70! 16,-79 34,-74! 30,-50 26,-32! 0,-22!"), { ...BERRY, puff: 18 });
    for (const y of [-60, -49, -38]) {
      // A single slanting thread becomes a crossed lace when it is mirrored. For y = -60 it runs
      // from -7,-64 to 7,-55, and its twin from 7,-64 to -7,-55.
      onBothSides(stage, () => thread(stage, points(`-7,${y - 4} 7,${y + 5}`), { width: 1.9, color: GOLD.color }));
    }
    bow(stage, 0, -88, 19, VIOLET_CLOTH.color);
    applique(stage, HEART, [0, -88, 6], GOLD);
  },

  // The hat is drawn about its own origin, tilted there, and then lifted by 104, so the tilt does
  // not swing it sideways.
  hat: (stage) => stage.at(chain(translation(0, -104), rotation(-6)), drawStrawberryHat),

  arm(stage, arm) {
    ladyArm(stage, arm, BARE_SKIN, { glove: WHITE_CLOTH });
    limbTube(stage, arm, { from: 1.4, to: 2.1, radii: [10.4, 8.6], startCap: 0.2, ...WHITE_CLOTH, shadow: false });
    // This sits at 1.4, where the white tube starts, and hides that raw edge.
    limbBand(stage, arm, 1.4, { halfWidth: 11.6, halfLength: 2.8, ...BERRY });
    stage.at(frameAt(arm, 0.1), () =>
      stage.piece(ellipse(1, 0, 17.5, 17), { ...BLUSH, ...LOOSE, ...draped(6, "4,16 7,2 6,-10") }),
    );
    // Laid after the puff, so that it seems to gather the sleeve's lower edge.
    limbBand(stage, arm, 0.5, { halfWidth: 12, halfLength: 3, ...BERRY });
  },
};
