/*
 * Builds a sky from overlapping strips with wavy upper edges, working downwards so that a later
 * strip hides the foot of the earlier one.
 */
import { mixHex } from "../../../src/shell/color";
import { stitch } from "../../felt/needlework";
import { points, steps } from "../../felt/outlines";
import type { Vec } from "../../felt/points";
import { backing } from "../../world/kit/cloth";
import type { Diorama } from "../../world/kit/diorama";

/** A sky pieced from wavy strips of felt, each sewn over the one above it. The last one reaches far down. */
export function skyBands(stage: Diorama, top: number, height: number, colors: readonly string[]): void {
  colors.forEach((color, index) => {
    const y = top + index * height;
    const edge = steps(-20, 620, 5).map(
      (x): Vec => [x, y + Math.sin(x / 70 + index * 2.3) * 7 + Math.sin(x / 173 + index) * 8],
    );
    // Two edges stray at most 15 units each from their lines, 30 together, so an overlap of 40
    // leaves no gap between strips.
    const foot = y + (index === colors.length - 1 ? 240 : height + 40);
    const shadow = { alpha: 0.12, blur: 4, dy: -1.5 };
    stage.piece(
      [...edge, ...points(`620,${foot} -20,${foot}`)],
      backing(color, { puff: 4, height: 0.4, sheen: 0.15, shadow }),
    );
    const hem = edge.map(([x, edgeY]): Vec => [x, edgeY + 6]);
    stitch(stage, hem, { color: mixHex(color, "#ffffff", 0.55), width: 1.6, alpha: 0.5 });
  });
}
