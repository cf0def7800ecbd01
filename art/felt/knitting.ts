// Knitted things: V stitches laid in relief. Lengths are design units.
import type { SKRSContext2D } from "@napi-rs/canvas";
import { mixHex } from "../../src/shell/color";
import { lerp } from "../../src/shell/numbers";
import { curve } from "./curves";
import { shadowed } from "./materials";
import { chain, rotation, translation } from "./matrix";
import { fillOval } from "./paint";
import type { PieceStyle } from "./piece";
import { type Box, bothSides, distancesAlong, type Shape, type Spine, walk } from "./points";
import { seededRandom } from "./random";
import { valley } from "./relief";
import { tube } from "./shapes";
import type { Stage } from "./stage";

/**
 * Spread before the caller's style, which can therefore override it.
 */
const WOOL = { material: "fleece", puff: 12, fuzz: 1.6 } satisfies PieceStyle;
const SCARF_RED = "#c93038";
/**
 * Painted from large and dark to small and light, so that the yarn looks round in the relief; the
 * reverse order would bury the light core.
 */
const YARN_LEVELS = [
  { size: 1, grey: "#5a5a5a" },
  { size: 0.78, grey: "#969696" },
  { size: 0.5, grey: "#cdcdcd" },
];

/**
 * The local x axis runs along the knitting and y across it. `side` flips both the offset and the
 * tilt, which mirrors the two ovals into a V.
 */
function knitStitch(context: SKRSContext2D, x: number, y: number, turnRadians: number, width: number, row: number) {
  context.save();
  context.translate(x, y);
  context.rotate(turnRadians);
  bothSides((side) => {
    for (const { size, grey } of YARN_LEVELS) {
      fillOval(context, grey, 0, side * width * 0.24, row * 0.72 * size, width * 0.27 * size, side * 30);
    }
  });
  context.restore();
}

/**
 * Has to come before the stitches, since it paints over everything within 2000 units of the
 * origin.
 */
function sinkGround(context: SKRSContext2D): void {
  context.fillStyle = valley(0.75);
  context.fillRect(-2000, -2000, 4000, 4000);
}

/** The radius of a spine at a share (0..1) of its length. */
function radiusAlong(spine: Spine, share: number): number {
  const distances = distancesAlong(spine);
  const distance = share * distances.at(-1)!;
  // At least 1, because share 0 finds the first point, which has no span before it. With distances
  // 0, 10 and 30, share 0.5 means 15: a quarter of the way from the second radius to the third.
  const next = Math.max(
    1,
    distances.findIndex((reached) => reached >= distance),
  );
  const [from, to] = [distances[next - 1]!, distances[next]!];
  return lerp(spine[next - 1]![2], spine[next]![2], (distance - from) / (to - from || 1));
}

/** A band whose stitches follow its spine, `columns` across and `row` apart. */
export function knit(
  stage: Stage,
  spine: Spine,
  { color = SCARF_RED, columns = 4, row = 5, ...style }: PieceStyle & { columns?: number; row?: number } = {},
): void {
  const center = curve(spine, false, 16);
  const rows = walk(center, row);
  stage.piece(tube(spine, { startCap: 0.25, endCap: 0.25 }), {
    ...WOOL,
    color,
    bumpDepth: 2.6,
    ...style,
    // Comes after `style`, so the stitches stay whatever the caller passes, while `bumpDepth` can
    // be changed.
    bump(context) {
      sinkGround(context);
      rows.forEach(([x, y, alongX, alongY], index) => {
        // The fallback to 1 keeps a single row from dividing 0 by 0.
        const radius = radiusAlong(center, index / (rows.length - 1 || 1));
        const width = (2 * radius) / columns;
        for (let column = 0; column < columns; column++) {
          // The middle of each column, measured from the spine: radius 10 with 4 columns gives
          // -7.5, -2.5, 2.5 and 7.5. Stitches narrow with the band, as their number stays the
          // same.
          const off = (column + 0.5) * width - radius;
          knitStitch(context, x - alongY * off, y + alongX * off, Math.atan2(alongY, alongX), width, row);
        }
      });
    },
  });
}

/** A shape filled with upright stitches as far as `box` reaches. */
export function knitted(
  stage: Stage,
  shape: Shape,
  color: string,
  { stitchWidth = 6, row = 5, box, ...style }: PieceStyle & { stitchWidth?: number; row?: number; box: Box },
): void {
  const [left, top, right, bottom] = box;
  stage.piece(shape, {
    ...WOOL,
    color,
    bumpDepth: 2.2,
    ...style,
    bump(context) {
      sinkGround(context);
      for (let y = top; y < bottom; y += row) {
        // The last column may pass the right side: from 0 to 20 in steps of 6, it starts at 18 and
        // ends at 24.
        for (let x = left; x < right; x += stitchWidth) {
          knitStitch(context, x + stitchWidth / 2, y, Math.PI / 2, stitchWidth, row);
        }
      }
    },
  });
}

/** The fringe at a scarf's end. (x, y) is the middle of that edge; at angle 0 the fringe hangs down. */
export function tassels(
  stage: Stage,
  x: number,
  y: number,
  halfWidth: number,
  angle: number,
  { count = 5, length = 12, color = SCARF_RED, thickness = 3.4, sway = 0 } = {},
): void {
  // Seeded by the count alone, so fringes with equally many yarns vary in the same way.
  const random = seededRandom(count * 7 + 3);
  stage.at(chain(translation(x, y), rotation(angle)), () => {
    for (let index = 0; index < count; index++) {
      // Each yarn hangs from the middle of its share of the edge: 5 yarns on a half width of 10
      // start at -8, -4, 0, 4 and 8.
      const rootX = ((index - (count - 1) / 2) / count) * halfWidth * 2;
      const drop = length * (0.85 + 0.3 * random());
      const bend = (random() - 0.5) * 3 + sway;
      // The root lies 2 units above the edge, so the yarn overlaps the scarf. Halfway down it has
      // only 0.3 of its bend, which curves it.
      const yarn: Spine = [
        [rootX, -2, thickness * 0.42],
        [rootX + bend * 0.3, drop / 2, thickness * 0.55],
        [rootX + bend, drop, thickness * 0.42],
      ];
      const shade = mixHex(color, "#5a0a18", (index % 2) * 0.14);
      stage.piece(tube(yarn, { steps: 6 }), { material: "hair", color: shade, puff: 4, ...shadowed(0.3, 1.6, 1, 1) });
    }
  });
}
