// The gomoku lobby's poster: the salon's tea table, with a match on it that orange has just won.
import { TABLETOP_POSTERS } from "../../../src/games/tabletop/tabletop-art";
import { stitch, thread } from "../../felt/needlework";
import { button } from "../../felt/notions";
import { slab } from "../../felt/outlines";
import { blossoms, gingham } from "../../felt/patterns";
import type { ArtJob } from "../../pipeline/job";
import { felt, INK, sewn } from "../../world/kit/cloth";
import type { Diorama } from "../../world/kit/diorama";
import { wall } from "../../world/kit/interior";
import { bunting } from "../../world/kit/linen";
import { mug, steam, teapot } from "../../world/kit/tableware";
import { stageJob } from "../kit/picture-jobs";

const ORANGE = "#f59a5c";
const BLUE = "#58aec8";

/**
 * The distance between two lines. The six lines span 5 * 39 = 195 units.
 */
const CELL = 39;
const LINES = [0, 1, 2, 3, 4, 5];
/**
 * Places count crossings from the upper left, not squares. Orange holds columns 0 to 4 of row 2,
 * the winning five, and has seven buttons to blue's six, as fits a side that moved first and last.
 */
const BUTTONS: readonly [color: string, ...places: [column: number, row: number][]][] = [
  [BLUE, [1, 0], [2, 1], [4, 1], [1, 3], [3, 3], [5, 4]],
  [ORANGE, [0, 2], [1, 2], [2, 2], [3, 2], [4, 2], [3, 0], [2, 4]],
];

/** Its origin is the crossing at its upper left. */
function wonBoard(stage: Diorama): void {
  // Each slab starts outside the first line and adds twice that margin to its size, 34 and 68 or
  // 21 and 42, so the grid stays centered.
  const end = 5 * CELL;
  sewn(stage, slab(-34, -34, end + 68, end + 68, 20), felt("#cf4a50", 12));
  stage.piece(slab(-21, -21, end + 42, end + 42, 9), felt("#f7e6c8", 5));
  const seam = { length: 6, gap: 4, width: 1.6, color: "#b98a68" };
  for (const line of LINES.map((index) => index * CELL)) {
    stitch(
      stage,
      [
        [0, line],
        [end, line],
      ],
      seam,
    );
    stitch(
      stage,
      [
        [line, 0],
        [line, end],
      ],
      seam,
    );
  }
  // Marks the five in row 2 and has to match the orange places above. It is laid before the
  // buttons, so that it seems to run beneath them.
  const row = 2 * CELL;
  thread(
    stage,
    [
      [0, row],
      [4 * CELL, row],
    ],
    { width: 7, color: INK.coral },
  );
  for (const [color, ...places] of BUTTONS) {
    for (const [column, row] of places) button(stage, column * CELL, row * CELL, 16.5, color, INK.thread);
  }
}

/**
 * Works from the wall forwards, with the board last. The board's lines run from x = 52 to 247,
 * which centers them on the 300-unit width to within half a unit.
 */
function poster(stage: Diorama): void {
  wall(stage, "#f4cdb4", blossoms("#fbe6d4", INK.coral, 44));
  // Both strings pass through (150, 50), so they look like one garland pinned up in the middle.
  for (const course of ["-20,44 70,78 150,50", "150,50 230,78 320,44"]) bunting(stage, course);
  stage.put([150, 460], () =>
    stage.piece(slab(-180, -306, 360, 620), felt("#8cc8b4", 14, { paint: gingham("#ffffff30", 19) })),
  );
  teapot(stage, [222, 186, 1.25], INK.coral);
  mug(stage, [92, 190, 1.05], INK.sun);
  steam(stage, [92, 164, 0.5]);
  stage.put([52, 244], () => wonBoard(stage));
}

export const jobs: ArtJob[] = [
  stageJob("tabletop", TABLETOP_POSTERS.gomoku, poster, { designWidth: 300, hour: "day" }),
];
