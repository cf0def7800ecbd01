import type { Brush } from "../../felt/piece";
import { type Box, boundsOf, type Polygon, walk } from "../../felt/points";
import { ellipse, pillow, roundedRect } from "../../felt/shapes";
import { enamel, felt, INK, sewn } from "./cloth";
import { type Diorama, prop } from "./diorama";
import { cycle, outline, slab, steps } from "./outlines";
import { dots, fillPolygon, gingham, joints, stripes } from "./patterns";

const PATCHES = ["#f4a094", "#8fc8d0", "#ffd98a", "#a8cf98", "#c8b0e4", "#fff0d8", "#f8b8c8"];
const PRINTS = [dots("#fffaf0", 15, 2.6), stripes("#fffaf0", 13, 4), undefined, gingham("#ffffff", 7)];
const PATCH_SIZE = 54;

/** A patchwork quilt of any outline. */
export function quilt(stage: Diorama, shape: Polygon): void {
  const area = boundsOf([shape]);
  const [left, top, right, bottom] = area;
  const paint: Brush = (context) =>
    steps(top, bottom, PATCH_SIZE).forEach((y, row) => {
      steps(left, right, PATCH_SIZE).forEach((x, column) => {
        context.save();
        fillPolygon(context, roundedRect(x, y, PATCH_SIZE, PATCH_SIZE, 0), cycle(PATCHES, column + row * 3));
        context.clip();
        cycle(PRINTS, column + row * 2 + (row % 2))?.(context);
        context.restore();
      });
    });
  sewn(stage, shape, felt(INK.cream, 40, { paint, bump: joints(area, PATCH_SIZE), bumpDepth: 8 }), INK.white, 8);
}

/** A plump pillow with a frill, around its middle. */
export const bedPillow = prop((stage, halfWidth: number, halfHeight: number) => {
  const shape = pillow(0, 0, halfWidth, halfHeight, 3.6);
  const frill = walk(shape, 19, { closed: true }).map(([x, y]) => ellipse(x, y, 11));
  stage.piece([shape, ...frill], felt("#fbd0cc", 6));
  sewn(stage, shape, felt("#fff8f0", 44), "#8cc4d4", 9);
});

const BED_WOOD = "#eab888";

const bedPost = prop((stage, height: number) => {
  stage.piece(slab(-10, -height, 20, height, 8), enamel("#d89c68", 12));
  stage.piece(ellipse(0, -height - 9, 15), enamel(BED_WOOD, 16));
});

/** The head of a bed that is seen from the side: a near post, a far post and the padded board between them. */
export const headboard = prop((stage, height: number, depth: number) => {
  const [near, far] = [20 - height, 20 - height - depth];
  const board = outline(`0,-40! 0,${near}! 6,${far + 20} 34,${far - 18} 66,${far}! 66,${-depth - 40}!`);
  sewn(stage, board, felt("#f8b0a8", 18, { paint: dots("#ffe6e0", 17, 2.4) }));
  bedPost(stage, [68, -depth], height);
  bedPost(stage, [0, 0], height);
});

export const footPost = prop((stage) => bedPost(stage, [0, 0], 112));

/** A striped mattress in its wooden frame, between `left` and `right`; the frame's lower edge is at `bottom`. */
export function mattress(stage: Diorama, [left, top, right, bottom]: Box): void {
  const ticking = felt("#c8e4ec", 24, { paint: stripes("#f2f8f8", 22) });
  stage.piece(slab(left + 8, top, right - left - 16, bottom - top - 26, 34), ticking);
  sewn(stage, slab(left, bottom - 40, right - left, 40, 8), felt(BED_WOOD, 12));
}
