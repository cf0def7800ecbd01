/*
 * Makes a function that draws a slanted beret on a head in any pose. The pieces go from the crown
 * up to the badge, each over the last, inside one transform made of the hat frame, a flip for the
 * back view and the slant. Turning the head does not change the outlines: it shifts the slant, the
 * gathers and the badge to suggest roundness.
 */
import { lerp } from "../../../src/shell/numbers";
import { blob, curve } from "../../felt/curves";
import { shadowed } from "../../felt/materials";
import { chain, rotation, scaling, translation } from "../../felt/matrix";
import { stitch } from "../../felt/needlework";
import type { Spine, Vec } from "../../felt/points";
import { fold } from "../../felt/relief";
import { tube } from "../../felt/shapes";
import type { Stage } from "../../felt/stage";
import type { Head } from "../figure/doll";
import { isFromBehind } from "../figure/view";
import { HEM_STITCH } from "../garments/trimmings";
import { hatFrame } from "./hat-frame";

export interface Beret {
  cloth: string;
  band: string;
  thread: string;
  /** Pinned to the front, drawn about the origin. */
  badge?: (stage: Stage) => void;
}

// biome-ignore format: one shape a line
const SHAPES = {
  crown: [[-102, 10], [-113, -22], [-96, -58], [-40, -78], [26, -74], [78, -50], [96, -14], [86, 16], [40, 5], [0, -1], [-44, 5], [-80, 18]],
  band: [[-88, 13], [-44, -3], [0, -9], [42, -3], [84, 15], [80, 25], [40, 9], [0, 3], [-42, 9], [-82, 24]],
  bandStitches: [[-81, 17], [-43, 3], [0, -3], [41, 3], [78, 19]],
  gathers: [[-86, -14], [-52, -22], [-10, -26], [34, -24], [70, -12]],
  stalk: [[-14, -72, 5], [-12, -83, 4], [-6, -89, 4.4]],
} satisfies { crown: Vec[]; band: Vec[]; bandStitches: Vec[]; gathers: Vec[]; stalk: Spine };

/** Worn at a slant. */
export function beret({ cloth, band, thread, badge }: Beret) {
  return (stage: Stage, head: Head) => {
    const turn = head.view.sin;
    const fromBehind = isFromBehind(head.view);
    // From a turn of 0 to 1 the shift to the side grows from 3 to 7 and the tilt eases from -8 to
    // -5.
    const slant = chain(translation(4 * turn + 3, -56), rotation(3 * turn - 8), scaling(1.06, 1.02));

    // Seen from behind, the whole hat is mirrored, so the slant and the stalk change sides as they
    // would on a real one.
    stage.at(chain(hatFrame(head), scaling(fromBehind ? -1 : 1, 1), slant), () => {
      stage.piece(blob(SHAPES.crown), {
        color: cloth,
        puff: 40,
        height: 0.9,
        ...shadowed(0.55, 7, 5),
        bump(context) {
          for (const [frontX, y] of SHAPES.gathers) {
            // Gathers near the middle slide most, as on a round surface. At a turn of 1 the one at
            // -10 moves by about 14 and the one at -86 by under 4.
            const x = frontX + 14 * turn * (1 - (frontX / 100) ** 2);
            // Each fold leans towards x -14, where the stalk stands: the one at 70 passes through
            // 40.6 and 19.6.
            const towardsStalk: Vec[] = [
              [x, y + 12],
              [lerp(x, -14, 0.35), y - 14],
              [lerp(x, -14, 0.6), -52],
            ];
            fold(context, towardsStalk, { width: 15, depth: 0.42 });
          }
        },
      });
      stage.piece(blob(SHAPES.band), { color: band, puff: 7, ...shadowed(0.5, 5, 3, 1) });
      stitch(stage, curve(SHAPES.bandStitches), { ...HEM_STITCH, color: thread });
      stage.piece(tube(SHAPES.stalk), { color: cloth, puff: 5 });
      // The badge slides with the turn and narrows to 0.6 of its width at a turn of 1. It is
      // pinned to the front, so the back view leaves it out.
      if (badge && !fromBehind) stage.at(chain(translation(54 + 14 * turn, -32), scaling(1 - 0.4 * turn, 1)), badge);
    });
  };
}
