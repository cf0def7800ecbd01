// What is worn at the neck: a band that belongs to the body core, and something that dangles from it on the scarf bones.
import { mixHex } from "../../src/shell/color";
import { lerp, radians } from "../../src/shell/numbers";
import { blob, curve } from "../felt/curves";
import { knit, tassels } from "../felt/knitting";
import { shadowed } from "../felt/materials";
import { chain, rotation, translation } from "../felt/matrix";
import { stitch, thread } from "../felt/needlework";
import { bow } from "../felt/notions";
import { fillOval } from "../felt/paint";
import type { Brush, PieceStyle } from "../felt/piece";
import { bothSides, type Knot, type Line, type Pt, type Spine, type SpinePoint, type Vec, walk } from "../felt/points";
import { fold, seam } from "../felt/relief";
import { ellipse, flower, frameShape, tube } from "../felt/shapes";
import type { Stage } from "../felt/stage";
import { CREAM_THREAD } from "./coat";
import { type Layer, placed } from "./figure";

/** Takes the line round the neck, from one side to the other; its middle point is the front. */
export type Neckwear = (neck: Line) => Layer[];

/**
 * The middle of the seven neck points is index 3. An even count gives the later of the two middle
 * points, and an empty line gives undefined in spite of the `!`.
 */
const frontOf = (neck: Line) => neck[neck.length >> 1]!;

/** Drawn with its origin at the place where it hangs; it bends there and `bend` further down. */
function dangling(at: Pt, [bend, length, halfWidth]: SpinePoint, draw: Layer["draw"]): Layer {
  // The second parameter borrows the type of a spine point but holds two distances and a half
  // width. They become three joints straight below each other, enough for two bones.
  const spine = [0, bend, length].map((y): SpinePoint => [0, y, halfWidth]);
  return placed(translation(at[0], at[1]), {
    chain: { bones: ["scarfRoot", "scarfTip"], spine, depth: "front" },
    draw,
  });
}

/** Narrower at the ends, where it goes round the neck. */
const bandSpine = (neck: Line, radius: number) =>
  neck.map(([x, y], index): SpinePoint => [x, y, index > 0 && index < neck.length - 1 ? radius : radius * 0.8]);

function ribbon(stage: Stage, neck: Line, color: string, radius: number, style?: PieceStyle): void {
  // `style` is spread last, so a caller can replace the puff and the shadow as well as add paint.
  stage.piece(tube(bandSpine(neck, radius)), { color, puff: radius, ...shadowed(0.5, 5, 4, 1), ...style });
}

function bell(stage: Stage, color: string): void {
  // The ring comes first because the ball has to cover its foot: the ring ends at y = 16 and the
  // ball begins at 12.
  stage.piece(frameShape(ellipse(0, 8, 6.5, 8), ellipse(0, 8, 2.8, 4.4)), { material: "brass", color: "#f0ba45" });
  // The ball reaches from 12 to 50, and its half width is 19. `belledCollar` passes the same 50
  // and 19 to the chain, so change them together.
  stage.piece(ellipse(0, 31, 19), {
    material: "brass",
    color,
    shadeTint: [0.5, 0.4, 0.62],
    puff: 19,
    ...shadowed(0.5, 4, 3, 1),
    bumpDepth: 2,
    bump: (context) =>
      seam(
        context,
        [
          [0, 40],
          [0, 50],
        ],
        { width: 2.4, pucker: 0 },
      ),
  });
  thread(
    stage,
    [
      [-18, 27],
      [0, 32],
      [18, 27],
    ],
    { width: 3.4, color: "#f6c95c", ply: false },
  );
  // The dark hole and slit are laid over the pressed seam. The slit casts no shadow, since it has
  // to look like an opening and not like a thread on top.
  const slot = mixHex(color, "#1c0c30", 0.75);
  stage.draw((context) => fillOval(context, slot, 0, 40, 3.2));
  thread(
    stage,
    [
      [0, 41],
      [0, 48],
    ],
    { width: 2.2, color: slot, ply: false, shadow: 0 },
  );
}

export function belledCollar(color: string, bellColor: string): Neckwear {
  return (neck) => [
    {
      // The band has no chain and stays with the body core. The bell alone hangs on the scarf
      // bones.
      draw(stage) {
        ribbon(stage, neck, color, 10);
        stitch(stage, curve(neck), { length: 5, gap: 3.6, width: 1.6, color: CREAM_THREAD });
      },
    },
    dangling(frontOf(neck), [12, 50, 19], (stage) => bell(stage, bellColor)),
  ];
}

const polkaDots: Brush = (context) => {
  for (let row = -8; row < 8; row++) {
    for (let column = -8; column < 9; column++) {
      // Odd rows shift by half a column. `row & 1` is also 1 for negative odd rows, where `%`
      // would give -1 and shift them the other way. The dots cover x from -176 to 187 and y from
      // -128 to 112 around the origin.
      fillOval(context, "#f8f6ff", column * 22 + (row & 1) * 11, row * 16, 3.8);
    }
  }
};

/** A dotted triangle folded over the band, `drop` long, its tip `lean` to the right. */
export function kerchief(color: string, drop: number, lean = 0): Neckwear {
  return (neck) => {
    const [frontX, frontY] = frontOf(neck);
    // From here on the points are relative to the front of the neck, the same origin that `drop`
    // and `lean` are measured from.
    const line = curve(neck, false, 10).map(([x, y]): Vec => [x - frontX, y - frontY]);
    // The corners stay well below the cheeks: the triangle is drawn in front of a head that bows.
    const upperEdge = line.slice(16, -16).map(([x, y]): Vec => [x, y - 4]);
    const [left, right] = [upperEdge[0]!, upperEdge.at(-1)!];
    // Share 0 is the corner and 1 the tip; `dx` pushes the point sideways. With no lean, a corner
    // at x = -60 gives -60 * 0.55 - 5 = -38 at share 0.45, so the side bulges outwards.
    const towardsTip = ([x, y]: Vec, share: number, dx = 0): Vec => [lerp(x, lean, share) + dx, lerp(y, drop, share)];
    const edge: Knot[] = [
      [...left, "c"],
      towardsTip(left, 0.45, -5),
      towardsTip(left, 0.9, 1),
      [lean, drop],
      towardsTip(right, 0.9, -1),
      towardsTip(right, 0.45, 5),
      [...right, "c"],
    ];
    const triangle = (stage: Stage) => {
      // `edge` goes from the left corner over the tip to the right corner, and the reversed upper
      // edge leads back. Three points are dropped at each end because the corners are already in
      // `edge`.
      stage.piece(blob([...edge, ...upperEdge.slice(3, -3).reverse()], 12), {
        color,
        puff: 15,
        paint: polkaDots,
        ...shadowed(0.5, 8, 6, 1),
        bump(context) {
          for (const corner of [left, right]) {
            // The sideways shift vanishes at share 0.8 and is largest near the corner, so a fold
            // starts well inside the triangle and meets the side further down. For a corner at x =
            // -60 it starts near -40.
            const line = [0.1, 0.4, 0.8].map((share) => towardsTip(corner, share, corner[0] * (share - 0.8) * 0.33));
            fold(context, line, { width: 15, depth: 0.4 });
          }
        },
      });
      // Shrinking the outline towards the front of the neck moves the hem stitches inside the
      // edge.
      const hemLine = curve(edge, false, 10).map(([x, y]): Vec => [x * 0.88, y * 0.88]);
      stitch(stage, hemLine.slice(6, -6), { length: 5.6, gap: 4, width: 1.9, color: CREAM_THREAD });
    };
    const rolled = mixHex(color, "#1c1040", 0.12);
    const dotted: Brush = (context) => {
      // The band is drawn in the space of the head. Moving the origin to the front of the neck
      // gives its dots the same grid as those of the triangle.
      context.translate(frontX, frontY);
      polkaDots(context);
    };
    // The joint lies 20 below the front of the neck. The drawing is moved back up by as much and
    // the chain is shorter by it, so the tip stays at `drop`: for 80 the chain bends at 30 and
    // ends at 60.
    const hangsAt = 20;
    const hanging = (stage: Stage) => stage.at(translation(0, -hangsAt), triangle);
    const rest = drop - hangsAt;
    return [
      { draw: (stage) => ribbon(stage, neck, rolled, 14, { paint: dotted }) },
      dangling([frontX, frontY + hangsAt], [rest / 2, rest, 30], hanging),
    ];
  };
}

/** A knitted scarf; its end hangs `drop` down from the place that lies a share `along` of the way round. */
export function scarf(color: string, drop: number, along: number): Neckwear {
  return (neck) => {
    // The finer line lets the end hang between two neck points. `along` has to stay below 1, as at
    // 1 the index falls just past the last point.
    const line = curve(neck, false, 10);
    const end: Spine = [
      [0, -8, 13],
      [1, drop * 0.4, 15],
      [-2, drop, 17],
    ];
    return [
      { draw: (stage) => knit(stage, bandSpine(neck, 17), { color, row: 6.6, puff: 15, ...shadowed(0.5, 6, 4, 1) }) },
      dangling(line[Math.round(line.length * along)]!, [drop / 2, drop + 12, 17], (stage) => {
        // Tassels first, so that the knitted end covers their tops. The short knot comes last and
        // hides where the end begins.
        tassels(stage, -2, drop + 1, 15, 4, { length: 14, color, thickness: 5.4 });
        knit(stage, end, { color, row: 6.4, ...shadowed(0.5, 4.5, 3, 1) });
        knit(
          stage,
          [
            [-1, -17, 13],
            [0, 0, 17],
            [1, 15, 13],
          ],
          { color, row: 6.4, puff: 16, ...shadowed(0.5, 5, 3) },
        );
      }),
    ];
  };
}

export function bowTie(color: string, radius: number): Neckwear {
  return (neck) => {
    const [x, y] = frontOf(neck);
    // The loops lie above the joint, so that only the tails swing.
    const knotAbove = radius * 0.4;
    // For a radius of 44 the joint lies 17.6 below the front of the neck, and the bow is drawn
    // 15.6 above the joint. That puts its middle 2 below the front.
    return [
      { draw: (stage) => ribbon(stage, neck, mixHex(color, "#30081c", 0.06), 8) },
      dangling([x, y + knotAbove], [radius * 0.3, radius * 0.7, radius * 0.6], (stage) =>
        bow(stage, 0, 2 - knotAbove, radius, color, { angle: -4 }),
      ),
    ];
  };
}

const LEAF_GREEN = "#7fa763";
const BLOSSOMS = [
  { petals: "#fff6e6", heart: "#f3b437" },
  { petals: "#f2785c", heart: "#ffd166" },
  { petals: "#ffd166", heart: "#d9713c" },
];

/**
 * At angle 0 the leaf points to the right from its stem at the given place, and it is 21 long.
 */
function leaf(stage: Stage, [x, y]: Pt, angle: number, darkness: number): void {
  const look = { color: mixHex(LEAF_GREEN, "#3f6b4a", darkness), puff: 5, ...shadowed(0.4, 3, 2.6, 1) };
  stage.at(chain(translation(x, y), rotation(angle)), () =>
    stage.piece(
      tube([
        [0, 0, 3],
        [10, 0, 7],
        [21, 0, 2],
      ]),
      look,
    ),
  );
}

function blossom(stage: Stage, [x, y]: Pt, index: number): void {
  // The colors repeat after the last entry, so a garland of any length has enough of them.
  const { petals, heart } = BLOSSOMS[index % BLOSSOMS.length]!;
  stage.piece(flower(x, y, 5, 7.6, 9.4, index * 25), { color: petals, puff: 6, ...shadowed(0.45, 3.4, 2.6, 1) });
  stage.piece(ellipse(x, y, 5.4), { color: heart, puff: 5, ...shadowed(0.4, 2, 2, 1) });
}

/** Felt flowers between leaves, tied with two ribbons. */
export function garland(ribbonColor: string): Neckwear {
  return (neck) => {
    // Each place holds a point and the direction of the line there. The neck has to be long enough
    // for two places, or there is none at `knotAt` to hang the ribbons from.
    const places = walk(curve(neck), 29, { start: -0.5 });
    const knotAt = 1;
    const wreath = (stage: Stage) => {
      ribbon(stage, neck, LEAF_GREEN, 4.5);
      for (const [x, y, alongX, alongY] of places) {
        // Dividing by one degree in radians turns the angle into the degrees that `rotation`
        // takes: a line heading straight down gives 90.
        const heading = Math.atan2(alongY, alongX) / radians(1);
        // The pair of leaves sits 14 further along, about halfway to the next flower 29 away, and
        // opens 60 degrees to either side.
        bothSides((side) => leaf(stage, [x + alongX * 14, y + alongY * 14], heading + side * 60, side > 0 ? 0.3 : 0));
      }
      // The flower at the knot is left out here. The streamers draw it on top of their own ends,
      // so it swings with them, and it keeps its index and so its place in the color sequence.
      for (const [index, place] of places.entries()) if (index !== knotAt) blossom(stage, place, index);
    };
    const streamers = (stage: Stage) => {
      bothSides((side) => {
        // The ribbons are not mirror images: the left one ends at (-10, 46), the right one at (4,
        // 58). The longer one sets the chain's length of 58.
        const spine: Spine = [
          [0, 0, 4],
          [side * 8, 26, 6],
          [side * 7 - 3, 52 + side * 6, 7],
        ];
        const color = mixHex(ribbonColor, "#30081c", side > 0 ? 0 : 0.12);
        stage.piece(tube(spine, { endCap: 0.3 }), { color, puff: 5, ...shadowed(0.4, 3, 2.6, 1) });
      });
      blossom(stage, [0, 0], knotAt);
    };
    return [{ draw: wreath }, dangling(places[knotAt]!, [30, 58, 16], streamers)];
  };
}
