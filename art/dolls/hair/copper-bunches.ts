/*
 * Builds one hairstyle from outlines and locks given in head units. Side and fringe shapes get
 * their depth from roundHead and onForehead, while the others carry their own. For each head pose
 * lockedHair then decides what is drawn behind the face and what over it. The exported style hands
 * on the back pass unchanged and adds a pair of bows to the front pass.
 */
import { mixHex } from "../../../src/shell/color";
import { bow } from "../../felt/notions";
import { gloss } from "../../felt/paint";
import type { Brush } from "../../felt/piece";
import type { Spine, Vec } from "../../felt/points";
import type { Hairstyle } from "../figure/doll";
import { type LockRows, lockedHair, mirrored, onForehead, roundHead } from "./locks";

const COPPER = "#c4602c";
const RIBBON = "#f0bc48";
const lighter = (amount: number) => mixHex(COPPER, "#ffd090", amount);
const paint: Brush = (context) => gloss(context, "#f7b068", -18, 22);

// biome-ignore format: one shape a line
const SHAPES = {
  mass: [[-96, -50], [-101, 6], [-94, 52], [-62, 78], [62, 78], [94, 52], [101, 6], [96, -50], [70, -94], [0, -112], [-70, -94]],
  side: [[14, -105, 8], [58, -86, 19], [86, -44, 20], [94, 0, 18], [94, 34, 13], [96, 52, 7]],
  // Three locks from one tie make a bunch.
  bunch: [
    [[94, 50, 7, 0], [96, 72, 13, 0], [100, 92, 11, 0], [99, 112, 2.8, 0]],
    [[99, 48, 7, 0], [119, 66, 14, 1], [128, 92, 12, 1], [140, 106, 2.8, 1]],
    [[96, 48, 8, 2], [110, 72, 16, 2], [116, 98, 13, 2], [125, 120, 2.8, 2]],
  ],
  cheek: [[52, -78, 14, 36], [76, -42, 16, 40], [86, 0, 14, 30], [86, 38, 9, 18], [76, 66, 2.8, 12]],
  temple: [[-70, -52, 27, 34], [-82, -16, 22, 34], [-86, 14, 12, 28], [-88, 40, 4, 16]],
  // Cut level above the brows.
  fringe: [
    [[-12, -104, 9], [-52, -68, 19], [-66, -34, 18], [-69, -10, 14], [-66, 6, 5]],
    [[12, -104, 9], [52, -68, 19], [66, -34, 18], [69, -10, 14], [66, 6, 5]],
    [[-6, -106, 9], [-27, -68, 19], [-36, -36, 18], [-38, -14, 15], [-35, -2, 7]],
    [[6, -106, 9], [27, -68, 19], [36, -36, 18], [38, -14, 15], [35, -2, 7]],
    [[0, -107, 9], [0, -68, 20], [0, -36, 20], [0, -12, 17], [2, 3, 7]],
  ],
} satisfies { mass: Vec[]; side: Spine; bunch: LockRows[]; cheek: LockRows; temple: LockRows; fringe: Spine[] };

/**
 * The place in this list sets a lock's seed, counted from 2, so a lock put in the middle gives new
 * seeds to those after it. Drawing order comes from depth instead. The bunches lighten by 0, 0.05
 * and 0.1, and each keeps its shade on both sides.
 */
const locks = lockedHair({
  mass: { knots: SHAPES.mass, color: mixHex(COPPER, "#4a1418", 0.36) },
  locks: [
    ...[-90, 90, -116, 116, -148, 148, 180].map((angle) => ({
      rows: roundHead(SHAPES.side, angle),
      color: COPPER,
      paint,
    })),
    ...SHAPES.bunch.flatMap((rows, index) =>
      [rows, mirrored(rows)].map((rows) => ({ rows, color: lighter(index * 0.05), hangsBehind: true })),
    ),
    ...[SHAPES.cheek, mirrored(SHAPES.cheek)].map((rows) => ({ rows, color: lighter(0.08), paint })),
    { rows: SHAPES.temple, color: lighter(0.04), paint, onlyTurned: true },
  ],
  fringe: SHAPES.fringe.map((spine, index) => ({
    rows: onForehead(spine),
    color: lighter(index < 2 ? 0.04 : 0.1),
    paint,
  })),
});

export const COPPER_BUNCHES: Hairstyle = {
  behind: locks.behind,
  front(stage, head) {
    locks.front(stage, head);
    for (const side of [-1, 1]) {
      // The bunches start at about x 94 to 99 and y 48 to 50, so projecting this point keeps the
      // bow on the tie as the head turns.
      const [x, y, depth] = head.view.project([side * 101, 52, 4]);
      // A bow farther back than -20 is left out, because this pass would paint it over whatever
      // hides it.
      if (depth > -20) bow(stage, x, y, 17, RIBBON, { angle: -side * 24, tails: false });
    }
  },
};
