/*
 * Builds long wavy hair whose color runs into violet towards the ends. The shape table becomes
 * locks with depth, lockedHair sorts them into a back and a front pass for the current head pose,
 * and the exported style adds beads after the front locks. The long waves and inner locks are held
 * behind the face and shoulders, while the cheek locks are placed by their depth.
 */
import { mixHex, withAlpha } from "../../../src/shell/color";
import { gloss, withStops } from "../../felt/paint";
import type { Brush } from "../../felt/piece";
import type { Spine, Vec } from "../../felt/points";
import { ellipse } from "../../felt/shapes";
import type { Hairstyle } from "../figure/doll";
import { GOLD } from "../garments/trimmings";
import { type LockRows, lockedHair, mirrored, onForehead, roundHead } from "./locks";

const PLUM = "#542a44";
const VIOLET_TIPS = "#9a5fd0";
const rosier = (amount: number) => mixHex(PLUM, "#e09ad0", amount);

/**
 * The violet is clear down to y 70 and reaches its full 0.95 at the given height. With 185 it is
 * half as strong at 127.5. The gloss is added afterwards so that it lies over the violet.
 */
const ombre =
  (fullAtY: number): Brush =>
  (context) => {
    const gradient = context.createLinearGradient(0, 70, 0, fullAtY);
    context.fillStyle = withStops(gradient, [0, withAlpha(VIOLET_TIPS, 0)], [1, withAlpha(VIOLET_TIPS, 0.95)]);
    context.fillRect(-300, -300, 600, 900);
    gloss(context, "#b8688f", -10, 36);
  };
/**
 * The fringe ends at y 56, above the height where the violet begins, so it needs only the gloss.
 */
const fringeShine: Brush = (context) => gloss(context, "#c4749a", -28, 22);

// biome-ignore format: one shape a line
const SHAPES = {
  mass: [[-88, -50], [-100, 10], [-98, 70], [-100, 112], [-88, 146], [-52, 160], [0, 156], [52, 160], [88, 146], [100, 112], [98, 70], [100, 10], [88, -50], [56, -92], [0, -104], [-56, -92]],
  wave: [[16, -98, 8], [58, -78, 17], [82, -38, 18], [95, 10, 20], [93, 54, 21], [105, 96, 22], [95, 136, 18], [103, 168, 11], [92, 190, 2.8]],
  inner: [[76, 20, 15, 20], [74, 66, 17, 18], [78, 104, 19, 16], [64, 142, 16, 16], [68, 178, 2.8, 16]],
  cheek: [[70, -46, 18, 36], [85, -4, 14, 28], [87, 40, 11, 20], [80, 72, 7, 16], [84, 94, 2.8, 14]],
  temple: [[-72, -50, 26, 22], [-86, -6, 23, 18], [-88, 40, 17, 6], [-90, 84, 4, 0]],
  // A curtain from a parting on the picture's right.
  fringe: [
    [[34, -94, 12], [66, -60, 19], [84, -16, 17], [86, 28, 11], [93, 56, 3]],
    [[32, -92, 9], [54, -54, 15], [71, -20, 11], [78, 14, 3]],
    [[24, -94, 14], [-36, -70, 24], [-78, -22, 19], [-86, 26, 12], [-94, 54, 3]],
    [[32, -92, 12], [2, -56, 23], [-36, -28, 19], [-66, -2, 11], [-80, 26, 3]],
    [[36, -90, 10], [24, -52, 18], [-4, -28, 14], [-32, -12, 8], [-54, -2, 3]],
  ],
} satisfies { mass: Vec[]; wave: Spine; inner: LockRows; cheek: LockRows; temple: LockRows; fringe: Spine[] };

/**
 * The locks reach full violet at 185, but the mass only at 270, beyond its lowest knot at 160. It
 * therefore stays darker than the ends in front of it.
 */
const paint = ombre(185);

/**
 * Every third wave is a little rosier, which picks -114, 137 and 180 degrees, so the tint is not
 * the same on both sides.
 */
const waves = lockedHair({
  mass: { knots: SHAPES.mass, color: mixHex(PLUM, "#1c0a1c", 0.35), paint: ombre(270) },
  locks: [
    ...[-90, 90, -114, 114, -137, 137, -159, 159, 180].map((angle, index) => ({
      rows: roundHead(SHAPES.wave, angle),
      color: rosier(index % 3 === 2 ? 0.05 : 0),
      paint,
      hangsBehind: true,
    })),
    ...[SHAPES.inner, mirrored(SHAPES.inner)].map((rows) => ({ rows, color: rosier(0.06), paint, hangsBehind: true })),
    ...[SHAPES.cheek, mirrored(SHAPES.cheek)].map((rows) => ({ rows, color: rosier(0.08), paint })),
    { rows: SHAPES.temple, color: rosier(0.04), paint, onlyTurned: true },
  ],
  fringe: SHAPES.fringe.map((spine, index) => ({
    rows: onForehead(spine),
    color: rosier(index % 2 ? 0.11 : 0.05),
    paint: fringeShine,
  })),
});

export const PLUM_WAVES: Hairstyle = {
  behind: waves.behind,
  front(stage, head) {
    waves.front(stage, head);
    for (const side of [-1, 1]) {
      const [x, y, depth] = head.view.project([side * 74, 76, 14]);
      // Each bead sits low on a cheek lock. It is dropped when it goes too far back, and both go
      // once the head faces away. The puff must follow the spread to replace the one in GOLD.
      if (depth > -10 && head.view.cos > 0) stage.piece(ellipse(x, y, 5), { ...GOLD, puff: 5 });
    }
  },
};
