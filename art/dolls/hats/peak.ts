import { curve } from "../../felt/curves";
import { shadowed } from "../../felt/materials";
import { stitch } from "../../felt/needlework";
import type { Piece } from "../../felt/piece";
import type { Vec } from "../../felt/points";
import type { Stage } from "../../felt/stage";
import type { Place, View } from "../figure/view";

/** The edges of a peak's right half: along the hat, its free edge, and back over its middle. */
// biome-ignore format: one edge a line
const HALF: readonly (readonly Place[])[] = [
  [[0, -73, 100], [44, -68, 90], [84, -52, 60]],
  [[84, -52, 60], [72, -30, 106], [38, -19, 131], [0, -15, 137]],
  [[0, -15, 137], [0, -28, 141], [0, -50, 126], [0, -73, 100]],
];

// biome-ignore format: one edge a line
const STITCHES: readonly Place[] = [[75, -36, 97], [39, -25, 124], [0, -21, 132], [-39, -25, 124], [-75, -36, 97]];

/**
 * A cap's peak. Its two halves are inflated as one: as a single outline they would cancel out when seen from the side.
 * @param direction 1 over the forehead, -1 over the nape.
 */
export function drawPeak(stage: Stage, view: View, direction: number, cloth: Piece, thread: string): void {
  const inPicture = (edge: readonly Place[], side: number) =>
    curve(edge, false, 10).map(([x, y, z]): Vec => {
      const [seenX, seenY] = view.project([side * x, y, z! * direction]);
      // The peak rides on the hat, which has nodded already.
      return [seenX, y + (seenY - y) * 0.35];
    });
  const halves = [1, -1].map((side) => HALF.flatMap((edge) => inPicture(edge, side)));
  stage.piece(halves, { puff: 16, ...shadowed(0.55, 6, 5), ...cloth });
  stitch(stage, inPicture(STITCHES, 1), { length: 5.4, gap: 3.6, width: 1.8, color: thread });
}
