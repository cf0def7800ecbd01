/*
 * Paints two sheets frame by frame: the board's pieces and the status icons. A frame's index alone
 * decides what is drawn, so the order of the game's lists is also the layout of the sheets. Both
 * painters move the origin to (128, 128), the middle of a frame 256 units wide, because the shapes
 * are drawn around zero.
 */
import { MATCH3_COLORS } from "../../../src/games/match3/board/match3-board";
import { MATCH3_SPRITES } from "../../../src/games/match3/match3-art";
import { PIECE_ROWS, STATUS_ICONS } from "../../../src/games/match3/presentation/sheets";
import { shadowed } from "../../felt/materials";
import { cycle } from "../../felt/outlines";
import type { ArtJob } from "../../pipeline/job";
import type { Diorama } from "../../world/kit/diorama";
import { type SheetFrame, sheetJob } from "../kit/picture-jobs";
import { EMBLEMS } from "./emblems";
import { PIECES } from "./gems";

const OPTIONS = { designWidth: 256, quality: 92 };

function piece(stage: Diorama, { index }: SheetFrame): void {
  // Each special fills one row with all the colors. With six colors, frame 13 is in row 2 and
  // takes the second color, as 13 = 2 * 6 + 1.
  const special = PIECE_ROWS[Math.floor(index / MATCH3_COLORS.length)]!;
  stage.put([128, 128], () => PIECES[special](stage, cycle(MATCH3_COLORS, index)));
}

function icon(stage: Diorama, { index }: SheetFrame): void {
  stage.put([128, 128], () => {
    for (const [polygons, color, puff] of EMBLEMS[STATUS_ICONS[index]!]) {
      stage.piece(polygons, { color, puff, ...shadowed(0.4, 6, 4) });
    }
  });
}

export const jobs: ArtJob[] = [
  sheetJob("match3", MATCH3_SPRITES.pieces, piece, OPTIONS),
  sheetJob("match3", MATCH3_SPRITES.statusIcons, icon, OPTIONS),
];
