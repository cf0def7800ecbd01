import { mixHex } from "../../../src/shell/color";
import { blob, curve } from "../../felt/curves";
import { shadowed } from "../../felt/materials";
import { chain, rotation, translation } from "../../felt/matrix";
import { stitch } from "../../felt/needlework";
import type { Vec } from "../../felt/points";
import { fold } from "../../felt/relief";
import type { Stage } from "../../felt/stage";
import type { Head } from "../figure/doll";
import { HEM_STITCH } from "../garments/trimmings";
import { hatFrame } from "./hat-frame";

/** Each outline is the right half, from the top of the middle line to its bottom. Such a hat is alike from all sides. */
export interface HatBlock {
  crown: readonly Vec[];
  band: readonly Vec[];
  brim: readonly Vec[];
  /** From the middle outwards. */
  brimStitches: readonly Vec[];
  /** Dents in the crown's right half. */
  dents: readonly (readonly Vec[])[];
  /** Degrees. */
  slant: number;
}

// biome-ignore format: one shape a line
export const FEDORA: HatBlock = {
  crown: [[0, -152], [36, -163], [70, -150], [88, -108], [96, -58], [56, -50], [0, -46]],
  band: [[0, -76], [52, -80], [92, -90], [97, -76], [97, -58], [54, -48], [0, -44]],
  brim: [[0, -53], [56, -57], [100, -68], [128, -70], [141, -56], [118, -36], [62, -24], [0, -20]],
  brimStitches: [[0, -27], [60, -31], [112, -42], [132, -58]],
  dents: [[[34, -152], [40, -124], [36, -92]]],
  slant: 5,
};

// biome-ignore format: one shape a line
export const CLOCHE: HatBlock = {
  crown: [[0, -160], [48, -151], [88, -118], [105, -72], [105, -40], [56, -44], [0, -48]],
  band: [[0, -82], [54, -79], [104, -70], [109, -56], [107, -42], [56, -48], [0, -52]],
  brim: [[0, -59], [56, -56], [106, -47], [124, -26], [119, -11], [92, -18], [50, -28], [0, -31]],
  brimStitches: [[0, -37], [52, -34], [94, -25], [117, -19]],
  dents: [],
  slant: -5,
};

export interface BrimmedHat {
  block: HatBlock;
  cloth: string;
  band: string;
  thread: string;
  /** Tucked into the band on this side of the hat, and drawn about the origin. */
  trim: { side: number; draw: (stage: Stage) => void };
}

const flipped = (half: readonly Vec[]) => half.map(([x, y]): Vec => [-x, y]);
const whole = (half: readonly Vec[]) => blob([...half, ...flipped(half.slice(1, -1)).toReversed()]);

export function brimmedHat({ block, cloth, band, thread, trim }: BrimmedHat) {
  return (stage: Stage, head: Head) => {
    stage.at(chain(hatFrame(head), rotation(block.slant, 0, -40)), () => {
      stage.piece(whole(block.crown), {
        color: cloth,
        puff: 50,
        bumpDepth: 7,
        bump(context) {
          for (const dent of block.dents.flatMap((dent) => [dent, flipped(dent)])) fold(context, dent, { width: 26 });
        },
      });
      stage.piece(whole(block.band), { color: band, puff: 7, ...shadowed(0.35, 3, -1) });
      const [trimX] = head.view.project([trim.side * 64, 0, 62]);
      stage.at(translation(trimX, -68), trim.draw);
      stage.piece(whole(block.brim), { color: mixHex(cloth, "#ffffff", 0.05), puff: 14, ...shadowed(0.55, 6, 5) });
      const stitches = curve([...flipped(block.brimStitches.slice(1)).toReversed(), ...block.brimStitches]);
      stitch(stage, stitches, { ...HEM_STITCH, color: thread });
    });
  };
}
