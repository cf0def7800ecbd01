/*
 * Draws a cape as a yoke shaped round the trunk and a cap that follows one arm, both sharing the
 * cloth, thread and shadow given once.
 */
import { arc } from "../../felt/curves";
import { shadowed } from "../../felt/materials";
import { stitch } from "../../felt/needlework";
import type { Piece } from "../../felt/piece";
import type { Stage } from "../../felt/stage";
import type { Trunk } from "../figure/doll";
import { Lathe, type LatheRows } from "../figure/lathe";
import { type Arm, frameAt } from "../figure/limb";
import { limbTube } from "./limb-wear";
import { HEM_STITCH } from "./trimmings";

const CAPE: LatheRows = [
  [-96, 16, 14],
  [-90, 34, 28],
  [-78, 46, 38],
  [-60, 50, 42],
  [-44, 51, 43],
];

/** A child's shoulder cape. It is sewn in three, so that the caps can rise with the arms. */
export function shoulderCape(cloth: Piece, thread: string) {
  const shadow = shadowed(0.5, 5, 3.4, 0.5);
  return {
    yoke(stage: Stage, trunk: Trunk): void {
      const cape = new Lathe(trunk, CAPE);
      // The cloth is spread last, so a puff or shadow of its own wins over these.
      stage.piece(cape.outline(-94, -56), { puff: 17, ...shadow, ...cloth });
      stitch(stage, cape.ring(-61, -1), { ...HEM_STITCH, color: thread });
    },
    cap(stage: Stage, arm: Arm): void {
      limbTube(stage, arm, { to: 0.72, radii: [15.5, 18.5], endCap: 0.3, ...shadow, ...cloth });
      // At 0.62 the cap's radius is about 15.5 + 3 * 0.62 / 0.72 = 18, so a seam reaching 16 stays
      // inside its edges.
      stage.at(frameAt(arm, 0.62), () => stitch(stage, arc([16, 0], [-16, 0], 4), { ...HEM_STITCH, color: thread }));
    },
  };
}
