// Soft rubber hands in felt cuffs, on 512 by 512 units: three fingers and a thumb, the palm to the viewer.
import { radians } from "../../../src/shell/numbers";
import { shadowed, type Tint } from "../../felt/materials";
import { chain, rotation, scaling, translation } from "../../felt/matrix";
import { stitch } from "../../felt/needlework";
import { cord, outline, spineOf } from "../../felt/outlines";
import { inset, type Polygon, type Shape, type SpinePoint } from "../../felt/points";
import { ellipse, pillow, tube } from "../../felt/shapes";
import type { Stage } from "../../felt/stage";

export type Sign = "rock" | "scissors" | "paper";

/** A frame is this wide in units, which leaves room around the hand for what it does when it wins. */
export const HAND_FRAME = 680;
/** Where the foot of the cuff stands in the frame. */
export const WRIST = [340, 660] as const;

const FINGER_RADIUS = 47;
const PALM = outline("142,276 256,250 370,276 384,340 356,400 308,430 204,430 156,400 128,340");
const FIST = outline("130,220 256,128 400,214 412,316 364,404 310,432 202,432 150,404 116,316");

/** `lean` is from upright at the root, and `bend` adds to it towards the tip; both in degrees. */
function finger(x: number, y: number, lean: number, length: number, bend = 0): Polygon {
  const joints: SpinePoint[] = [[x, y, FINGER_RADIUS * 1.04]];
  for (const joint of [1, 2, 3]) {
    const [lastX, lastY] = joints.at(-1)!;
    const heading = radians(lean + (bend * joint) / 3);
    const radius = FINGER_RADIUS * (joint === 3 ? 0.95 : 1);
    joints.push([lastX + (Math.sin(heading) * length) / 3, lastY - (Math.cos(heading) * length) / 3, radius]);
  }
  return tube(joints);
}

const foldedThumb = (x: number, y: number, length: number, size: number): Shape => [
  ellipse(x + 4, y + 36, 52 * size, 54, 20),
  tube([
    [x, y + 14, 50 * size],
    [x + length / 2, y - 4, 48 * size],
    [x + length, y - 8, 43 * size],
  ]),
];

interface HandCut {
  skin: string;
  shade: Tint;
  cuff: string;
  /** From the back to the front. `spread` is 1 at rest; at 0 the stretched fingers touch. */
  parts(spread: number): Shape[];
}

export const HANDS: Readonly<Record<Sign, HandCut>> = {
  rock: {
    skin: "#ff8a70",
    shade: [0.78, 0.46, 0.5],
    cuff: "#4a7fb0",
    parts: () => [
      FIST,
      pillow(370, 226, 54, 90, 2.7, 9),
      pillow(268, 196, 57, 94, 2.7, 1),
      pillow(162, 218, 54, 90, 2.7, -8),
      foldedThumb(152, 332, 132, 1),
    ],
  },
  scissors: {
    skin: "#ffc94d",
    shade: [0.88, 0.58, 0.42],
    cuff: "#c9566e",
    parts: (spread) => [
      [PALM, finger(188, 292, 1 - 17 * spread, 176, -4 * spread), finger(290, 286, 17 * spread, 178, 4 * spread)],
      pillow(348, 326, 50, 66, 2.7, 12),
      foldedThumb(172, 346, 128, 0.9),
    ],
  },
  paper: {
    skin: "#6ccdb8",
    shade: [0.44, 0.62, 0.7],
    cuff: "#e8873c",
    parts: (spread) => [
      [
        PALM,
        finger(182, 300, -13 * spread, 164, -3),
        finger(262, 276, 2, 184),
        finger(340, 306, 17 * spread, 154, 5),
        cord("210,392,56 140,352,50 92,304,44 72,266,42"),
      ],
    ],
  },
};

export interface HandPose {
  /** Above 1 it is taller and thinner. */
  stretch?: number;
  /** Degrees, about the wrist. */
  lean?: number;
  spread?: number;
}

/** Sews a hand into its frame. `wear` adds things in the hand's own 512 units, which then move with it. */
export function hand(
  stage: Stage,
  sign: Sign,
  { stretch = 1, lean = 0, spread = 1 }: HandPose = {},
  wear?: () => void,
) {
  const { skin, shade, cuff, parts } = HANDS[sign];
  const placed = chain(
    translation(...WRIST),
    rotation(lean),
    scaling(stretch ** -0.7, stretch),
    translation(-256, -496),
  );
  stage.at(placed, () => {
    for (const part of [tube(spineOf("256,380,70 256,452,68"), { endCap: 0.1 }), ...parts(spread)]) {
      const rubber = { color: skin, material: "rubber", puff: 50, height: 0.95, shadeTint: shade } as const;
      stage.piece(part, { ...rubber, ...shadowed(0.42, 8, 4) });
    }
    const band = pillow(256, 458, 100, 38, 3.6);
    stage.piece(band, { color: cuff, puff: 26, ...shadowed(0.5, 9, 5) });
    stitch(stage, inset(band, 10), { closed: true, length: 9, gap: 7, width: 3.4, color: "#fff2dc" });
    wear?.();
  });
}
