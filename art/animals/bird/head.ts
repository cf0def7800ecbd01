// biome-ignore-all format: one outline to a line
// Measured from the middle of the head.
import { mixHex } from "../../../src/shell/color";
import { radians } from "../../../src/shell/numbers";
import { blob, curve } from "../../felt/curves";
import { shadowed } from "../../felt/materials";
import { chain, rotation, translation } from "../../felt/matrix";
import { blush, stitch, thread } from "../../felt/needlework";
import { star } from "../../felt/notions";
import { bothSides, type Spine } from "../../felt/points";
import { fold } from "../../felt/relief";
import { ellipse, lock, tube } from "../../felt/shapes";
import type { Stage } from "../../felt/stage";
import { CREAM_THREAD, plushOf } from "../coat";
import { type Layer, placed } from "../figure";
import type { Bird } from "./plan";

/** Where a feature lands when the face slides round the ball of the head. */
export function turnedX({ radii: [radius], turn = 0 }: Bird["head"], x: number): number {
  // Reads x as a point on a ball seen from the front, turns the ball and projects the point back.
  // With no turn, x comes back unchanged. Beyond the radius asin gives NaN, and once the angle
  // passes 90 degrees the point starts to come back: with the duckling's radius 124 and turn 21
  // that happens above x = 115.8.
  return Math.sin(Math.asin(x / radius) + radians(turn)) * radius;
}

export function drawHead(stage: Stage, { coat, head }: Bird): void {
  // The second ellipse is wider and sits lower, which fills out the cheeks. It reaches 1.08
  // radiusY, slightly below the ball itself.
  const [radiusX, radiusY] = head.radii;
  const ball = [ellipse(0, 0, radiusX, radiusY), ellipse(0, radiusY * 0.34, radiusX * 1.05, radiusY * 0.74)];
  stage.piece(ball, { ...plushOf(coat, [0, 0.22]), puff: 110, height: 0.95, paint: head.marks, ...shadowed(0.42, 9, 5) });
  bothSides((side) => {
    // Both edges of the cheek are turned, so the blush narrows on the side that moves away. The
    // duckling's right cheek gets a half width of about 15, its left one about 34; without a turn
    // it is 26. The minimum of 12 keeps a sliver visible.
    const [inner, outer] = [-26, 26].map((dx) => turnedX(head, side * (head.cheek[0] + dx)));
    const halfWidth = Math.max(12, Math.abs(outer! - inner!) / 2);
    blush(stage, turnedX(head, side * head.cheek[0]), head.cheek[1], halfWidth, 18, { color: "#ff7a62", alpha: 0.6 });
  });
}

const NOSTRIL = { color: "#a84a1c", ply: false };
const underside = (color: string) => mixHex(color, "#8a2a1a", 0.25);

/**
 * Three joints for two bones, beak and beakTip: a spine has one point more than its chain has
 * bones. The origin is the place where `bill` sets the beak on the face.
 */
const BILLS: Record<Bird["head"]["bill"]["kind"], { joints: Spine; draw(stage: Stage, color: string): void }> = {
  cone: {
    joints: [[0, -10, 24], [0, 8, 20], [0, 26, 8]],
    // The lower half goes first, so that the upper one covers its root and leaves just the lower
    // rim in sight.
    draw(stage, color) {
      const lower = blob([[-15, 6], [0, 2], [15, 6], [9, 22], [0, 28], [-9, 22]], 10);
      const upper = blob([[-25, 4], [-14, -10], [0, -16], [14, -10], [25, 4], [12, 12], [0, 19], [-12, 12]], 10);
      stage.piece(lower, { color: underside(color), puff: 9 });
      stage.piece(upper, { color, puff: 16, ...shadowed(0.45, 4, 3, 1) });
      bothSides((side) => thread(stage, [[side * 6, -4], [side * 7.5, -2]], { ...NOSTRIL, width: 2.6 }));
    },
  },
  // A three-quarter view: a thick root, a round end that turns up, and the smile stitched near the lower edge.
  duck: {
    joints: [[-20, 4, 30], [44, 6, 32], [100, 0, 20]],
    // This outline is already in perspective and reaches to x = 103. `bill` shifts it without
    // narrowing it, so it suits a head turned to the right. On the duckling it starts 44.4 to the
    // right and sticks out past the ball.
    draw(stage, color) {
      const lower = blob([[-8, 22], [16, 26], [48, 22], [76, 14], [70, 29], [44, 39], [16, 40], [-2, 33]], 10);
      const upper = blob([
        [-35, 2], [-28, -10], [-12, -19], [6, -27], [26, -21], [48, -12], [70, -14], [90, -16],
        [103, -5], [98, 11], [78, 22], [47, 29], [16, 31], [-12, 25], [-30, 14],
      ], 12);
      stage.piece(lower, { color: underside(color), puff: 12, ...shadowed(0.45, 5, 4, 1) });
      stage.piece(upper, { color, puff: 28, ...shadowed(0.5, 5, 4) });
      const smile = curve([[-27, 6], [-10, 17], [16, 23], [47, 21], [76, 14], [94, 0]]);
      stitch(stage, smile, { length: 5.4, gap: 3.8, width: 1.9, color: "#ffe0b4" });
      thread(stage, [[15, -13], [21, -10]], { ...NOSTRIL, width: 4 });
    },
  },
};

export function bill({ head }: Bird): Layer {
  const { joints, draw } = BILLS[head.bill.kind];
  return placed(translation(turnedX(head, 0), head.bill.y), {
    chain: { bones: ["beak", "beakTip"], spine: joints, depth: "front" },
    draw: (stage) => draw(stage, head.bill.color),
  });
}

/**
 * Curls and beret stalk use the same bones, so whatever moves a crest works for both.
 */
const CREST_BONES = ["crestRoot", "crestTip"];

/** Around the middle of its rim. */
function beret(color: string): Layer[] {
  const cloth = { color, shadeTint: [0.56, 0.42, 0.62] } as const;
  const rim: Spine = [[-70, 8, 7], [-36, 3, 9], [0, 2, 9], [36, 3, 9], [68, 8, 7]];
  const crown = blob([[-76, 2], [-106, -10], [-98, -38], [-50, -60], [10, -64], [62, -50], [88, -22], [74, 2], [0, -3]]);
  // The cap has no chain, so it is part of the body core and moves with the head. The stalk is the
  // piece that swings.
  const cap = (stage: Stage) => {
    stage.piece(tube(rim), { ...cloth, color: mixHex(color, "#2c1450", 0.25), puff: 8, ...shadowed(0.45, 8, 5) });
    stage.piece(crown, {
      ...cloth,
      puff: 44,
      ...shadowed(0.4, 3, 2),
      bump(context) {
        // The folds start at the rim and spread outwards as they rise: the one at x = 56 ends near
        // 65, the one at -58 near -67.
        for (const x of [-58, -20, 22, 56]) fold(context, [[x, 2], [x * 1.14, -12], [x * 1.16, -30]], { width: 11, depth: 0.3 });
      },
    });
    stitch(stage, curve([[-96, -14], [-54, -13], [0, -14], [46, -13], [78, -14]]), { color: CREAM_THREAD, width: 1.9 });
    star(stage, 42, -33, 13, "#ffe08a");
  };
  // The stalk starts at y = -58, inside the crown, so its root stays over the cloth when it
  // swings.
  const stalk = (stage: Stage) => {
    stage.piece(tube([[-6, -58, 6], [-6, -72, 5], [-2, -84, 5]]), { ...cloth, puff: 6 });
    stage.piece(ellipse(0, -90, 13), { material: "sherpa", color: "#f4eaff", puff: 14, shadeTint: [0.76, 0.64, 0.8] });
  };
  // The tip lies at -103, the top of the pompom (-90 - 13), so the part takes in all of it.
  const spine: Spine = [[-6, -62, 8], [-5, -74, 12], [0, -103, 12]];
  return [{ draw: cap }, { chain: { bones: CREST_BONES, spine, depth: "front" }, draw: stalk }];
}

export function crest({ coat, head }: Bird): Layer[] {
  const top = -head.radii[1];
  if ("beret" in head.crest) {
    // The translation works inside the rotation, so the beret turns about the middle of the head
    // and slides down its left side, instead of tipping on its own rim.
    const tilt = chain(rotation(-14), translation(0, top + 24));
    return beret(head.crest.beret).map((layer) => placed(tilt, layer));
  }
  const { curls } = head.crest;
  return [
    placed(translation(0, top), {
      chain: { bones: CREST_BONES, spine: [[0, 0, 22], [0, -18, 36], [0, -44, 36]], depth: "front" },
      draw(stage) {
        // All curls share one chain and swing as one part. Later curls lie over earlier ones.
        // Their roots start at y = 18, inside the ball, because the origin here is the top of the
        // head.
        for (const curl of curls) {
          stage.piece(lock(curl), { ...plushOf(coat, [0, -0.5], { length: 6 }), puff: 12, melt: [0, 22, 0, -2] });
        }
      },
    }),
  ];
}
