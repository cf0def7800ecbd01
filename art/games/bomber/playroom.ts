/*
 * Draws the bomber's board from the game's own grid size and isWall rule, so the picture and the
 * rules agree on where walls stand. Open cells become flat checkered tiles, and wall cells become
 * tufted cushions laid over them afterwards.
 */
import { BOMBER_CELL_PX } from "../../../src/games/bomber/bomber-art";
import { BOMBER_COLUMNS, BOMBER_ROWS, type Cell, isWall } from "../../../src/games/bomber/bomber-state";
import { shadowed } from "../../felt/materials";
import { button } from "../../felt/notions";
import { cycle, slab, steps } from "../../felt/outlines";
import type { Brush } from "../../felt/piece";
import { pillow } from "../../felt/shapes";
import { backing, felt, INK } from "../../world/kit/cloth";
import type { Diorama } from "../../world/kit/diorama";
import { wall } from "../../world/kit/interior";
import { tuft } from "../kit/plush";

const BORDER = ["#5aa6ac", "#4c969e"];

/** A pale play mat, fenced with cushions, with a pouf for every pillar. */
export function drawPlayroom(stage: Diorama): void {
  const cells = steps(0, BOMBER_ROWS - 1, 1).flatMap((row) =>
    steps(0, BOMBER_COLUMNS - 1, 1).map((column) => ({ row, column })),
  );
  // Moves the origin to the middle of a cell, so tiles and cushions can be drawn around 0,0.
  const onCell = ({ row, column }: Cell, draw: () => void) =>
    stage.put([(column + 0.5) * BOMBER_CELL_PX, (row + 0.5) * BOMBER_CELL_PX], draw);

  wall(stage, "#3f7c86");
  stage.piece(slab(42, 42, 540, 348, 8), backing("#f0dcba"));
  for (const cell of cells.filter((each) => !isWall(each))) {
    // The sum of row and column changes parity between neighbours, which gives the checkerboard.
    const color = cycle(["#fcf0d8", "#f2dfb8"], cell.row + cell.column);
    onCell(cell, () => stage.piece(slab(-23.5, -23.5, 47, 47, 5), felt(color, 3, { shadow: false })));
  }
  for (const cell of cells.filter(isWall)) {
    // The remainder is 0 just for the first and last row or column, so a pillar is a wall cell
    // that lies off the outer edge.
    const isPillar = cell.row % (BOMBER_ROWS - 1) !== 0 && cell.column % (BOMBER_COLUMNS - 1) !== 0;
    onCell(cell, () => {
      const color = isPillar ? "#6bb4b4" : cycle(BORDER, cell.row + cell.column);
      const bump: Brush = (context) => tuft(context, 0, 0, 19);
      stage.piece(pillow(0, 0, 23.5, 23.5, 4.5), felt(color, 16, { bump, bumpDepth: 3, ...shadowed(0.5, 5, 3) }));
      button(stage, 0, 0, isPillar ? 5 : 4, isPillar ? INK.cream : "#8fd0c8", color);
    });
  }
}
