/*
 * Draws a bed and its linen as separate parts that the caller combines. The bedstead works in two
 * passes with the bedclothes between them, so that they cover the mattress but stay behind the
 * near posts. The quilt takes any outline and lays its patches over the box around it, while the
 * pillow is a prop with its own origin.
 */
import { cycle, outline, slab, steps } from "../../felt/outlines";
import { dots, fillPolygon, gingham, joints, stripes } from "../../felt/patterns";
import type { Brush } from "../../felt/piece";
import { boundsOf, type Polygon, walk } from "../../felt/points";
import { ellipse, pillow, roundedRect } from "../../felt/shapes";
import { enamel, felt, INK, sewn } from "./cloth";
import { type Diorama, prop, type Spot } from "./diorama";

const PATCHES = ["#f4a094", "#8fc8d0", "#ffd98a", "#a8cf98", "#c8b0e4", "#fff0d8", "#f8b8c8"];
/**
 * The undefined entry leaves its patches plain.
 */
const PRINTS = [dots("#fffaf0", 15, 2.6), stripes("#fffaf0", 13, 4), undefined, gingham("#ffffff", 7)];
const PATCH_SIZE = 54;

/** A patchwork quilt of any outline. */
export function quilt(stage: Diorama, shape: Polygon): void {
  // Patches and joints both start from this box, which keeps the grooves on the seams between the
  // colors.
  const area = boundsOf([shape]);
  const [left, top, right, bottom] = area;
  const paint: Brush = (context) =>
    steps(top, bottom, PATCH_SIZE).forEach((y, row) => {
      steps(left, right, PATCH_SIZE).forEach((x, column) => {
        context.save();
        // Each row starts three colors further on, so with seven colors no patch matches the one
        // beside or below it: row 0 begins 0, 1, 2 and row 1 begins 3, 4, 5.
        fillPolygon(context, roundedRect(x, y, PATCH_SIZE, PATCH_SIZE, 0), cycle(PATCHES, column + row * 3));
        // Clips to the path that the fill has just left, so nothing may start another path in
        // between. The restore lifts the clip before the next patch.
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
  // Circles 22 wide at steps of 19 overlap, which closes the frill into a scalloped edge.
  const frill = walk(shape, 19, { closed: true }).map(([x, y]) => ellipse(x, y, 11));
  stage.piece([shape, ...frill], felt("#fbd0cc", 6));
  sewn(stage, shape, felt("#fff8f0", 44), "#8cc4d4", 9);
});

const BED_WOOD = "#eab888";

const bedPost = prop((stage, height: number) => {
  stage.piece(slab(-10, -height, 20, height, 8), enamel("#d89c68", 12));
  stage.piece(ellipse(0, -height - 9, 15), enamel(BED_WOOD, 16));
});

/**
 * A bed from the side, its head on the left, standing on the floor at its origin. `depth` is how far up the picture
 * the mattress reaches, and `bedclothes` adds what lies on it, in the caller's own units.
 */
export function bedstead(stage: Diorama, spot: Spot, length: number, depth: number, bedclothes: () => void): void {
  const top = -depth;
  stage.put(spot, () => {
    // Runs from the foot to the head, to follow on from the board's lower edge, which is listed
    // from head to foot. With a depth of 236 it rises from -258 to about -306.
    const crest = `${length - 30},${top - 22}! ${length * 0.62},${top - 26} ${length * 0.3},${top - 70} 30,${top - 66}!`;
    const board = outline(`30,${top + 40}! ${length - 30},${top + 40}! ${crest}`);
    sewn(stage, board, felt("#f8b0a8", 18, { paint: dots("#ffe6e0", 17, 2.4) }));
    // The far posts start 40 below the mattress top, which hides their lower ends once the
    // mattress is drawn.
    bedPost(stage, [28, top + 40], 122);
    bedPost(stage, [length - 28, top + 40], 74);
    const ticking = felt("#c8e4ec", 24, { paint: stripes("#f2f8f8", 22) });
    stage.piece(
      outline(
        `26,${top + 8} ${length / 2},${top} ${length - 26},${top + 8} ${length - 12},${top + 60} ${length - 4},-56! 4,-56! 12,${top + 60}`,
      ),
      ticking,
    );
    sewn(stage, slab(4, -70, length - 8, 42, 8), felt(BED_WOOD, 12));
  });
  // Called outside `put`, so the spot's shift, scale and mirroring don't reach it.
  bedclothes();
  stage.put(spot, () => {
    bedPost(stage, [0, 0], 150);
    bedPost(stage, [length, 0], 108);
  });
}
