import type { Brush } from "../../felt/piece";
import { boundsOf, type Polygon } from "../../felt/points";
import { ellipse, roundedRect } from "../../felt/shapes";
import { enamel, felt, INK, sewn } from "./cloth";
import { type Diorama, prop } from "./diorama";
import { cycle, outline, slab, steps, symmetric } from "./outlines";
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

/** A plump pillow around its middle. */
export const bedPillow = prop((stage, halfWidth: number, halfHeight: number) => {
  const [x, y] = [halfWidth, halfHeight];
  const shape = symmetric(`0,${-y * 0.95} ${x * 0.9},${-y * 0.92} ${x},0 ${x * 0.9},${y * 0.92} 0,${y * 0.95}`);
  sewn(stage, shape, felt("#fdf6ee", 40), "#8cc4d4", 9);
});

/** The end of a bed that is seen from the side: a far post, a near post and the board between them. */
export const bedEnd = prop((stage, height: number, depth: number) => {
  const post = (x: number, floor: number) => {
    stage.piece(slab(x - 11, floor - height, 22, height, 8), enamel("#d09460", 12));
    stage.piece(ellipse(x, floor - height - 9, 16), enamel("#e4b080", 16));
  };
  post(26, -depth);
  const board = `0,${22 - height}! 2,${-height - depth * 0.6} 26,${22 - height - depth}! 36,${-depth - 40}! 10,-40!`;
  stage.piece(outline(board), enamel("#e4b080", 12));
  post(0, 0);
});
