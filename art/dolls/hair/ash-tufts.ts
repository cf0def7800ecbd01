/*
 * Describes a short brown hairstyle as tables of knots and rows, and turns them into one hairstyle
 * when the module loads. The tables pass through helpers that place them round the head, on the
 * forehead or mirrored; `lockedHair` joins the results, and `withEars` wraps the whole.
 */
import { mixHex } from "../../../src/shell/color";
import { gloss } from "../../felt/paint";
import type { Brush } from "../../felt/piece";
import type { Spine, Vec } from "../../felt/points";
import { withEars } from "./ears";
import { type LockRows, lockedHair, mirrored, onForehead, roundHead } from "./locks";

const ASH_BROWN = "#463433";
/**
 * An amount of 0 gives the base color; the locks use 0.03 to 0.1, so they differ only slightly.
 */
const lighter = (amount: number) => mixHex(ASH_BROWN, "#d8b49a", amount);
const paint: Brush = (context) => gloss(context, "#a88876", -16, 20);

// biome-ignore format: one shape a line
const SHAPES = {
  mass: [[-96, -50], [-99, 0], [-90, 44], [-60, 70], [60, 70], [90, 44], [99, 0], [96, -50], [70, -94], [0, -112], [-70, -94]],
  nape: [[14, -105, 8], [58, -86, 19], [86, -44, 21], [92, 0, 20], [86, 40, 14], [84, 68, 3]],
  tuft: [[70, -66, 16, 6], [92, -34, 16, 4], [101, -10, 10, 2], [114, 4, 2.8, 0]],
  sideburn: [[66, -62, 16, 40], [84, -24, 16, 30], [87, 10, 11, 20], [82, 42, 2.8, 14]],
  temple: [[-70, -52, 27, 30], [-84, -18, 22, 26], [-88, 8, 12, 24], [-86, 26, 3, 22]],
  // Brushed towards the picture's left.
  fringe: [
    [[-10, -104, 9], [-52, -68, 20], [-68, -34, 18], [-72, -8, 11], [-66, 12, 3.2]],
    [[30, -102, 9], [60, -66, 19], [70, -34, 17], [70, -10, 11], [61, 8, 3.2]],
    [[8, -106, 9], [-18, -68, 20], [-32, -36, 19], [-41, -12, 12], [-54, 3, 3.2]],
    [[24, -104, 9], [40, -68, 19], [44, -36, 18], [38, -12, 12], [25, 4, 3.2]],
    [[16, -106, 9], [14, -68, 20], [8, -36, 20], [-2, -8, 14], [-17, 11, 3.4]],
  ],
} satisfies { mass: Vec[]; nape: Spine; tuft: LockRows; sideburn: LockRows; temple: LockRows; fringe: Spine[] };

/**
 * The mass is mixed darker than any lock, which sets the locks off against it. One nape spine
 * serves seven angles, none nearer the front than 112 degrees; the tuft and sideburn are mirrored
 * to cover both sides, but the temple is given for one side only. In the fringe, spines 0, 2 and 4
 * are lightened by 0.05, and 1 and 3 by 0.1.
 */
export const ASH_TUFTS = withEars(
  lockedHair({
    mass: { knots: SHAPES.mass, color: mixHex(ASH_BROWN, "#1c0c14", 0.34) },
    locks: [
      ...[-112, 112, -136, 136, -158, 158, 180].map((angle) => ({
        rows: roundHead(SHAPES.nape, angle),
        color: ASH_BROWN,
        paint,
      })),
      ...[SHAPES.tuft, SHAPES.sideburn]
        .flatMap((rows) => [rows, mirrored(rows)])
        .map((rows) => ({ rows, color: lighter(0.05), paint })),
      { rows: SHAPES.temple, color: lighter(0.03), paint, onlyTurned: true },
    ],
    fringe: SHAPES.fringe.map((spine, index) => ({
      rows: onForehead(spine),
      color: lighter(index % 2 ? 0.1 : 0.05),
      paint,
    })),
  }),
);
