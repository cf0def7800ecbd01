// Two legs and two wings, seen from the front. Lengths are design units, angles degrees clockwise, colors "#rrggbb".
import type { Brush } from "../../felt/piece";
import type { Spine, Vec } from "../../felt/points";
import type { Coat } from "../coat";
import type { Framing } from "../figure";
import type { Neckwear } from "../neckwear";

export interface Bird {
  framing: Framing;
  coat: Coat;
  /** The color of the long feathers of wings and tail. */
  feathers: { color: string; ofFelt?: boolean };
  /** `marks` is drawn with the origin in the middle of the body. */
  body: { radii: Vec; marks: Brush };
  /** `droop` is the angle below the horizontal. */
  wings: { length: number; droop: number };
  /** A fan of three feathers, from the middle of the body; at angle 0 it points to the right. */
  tail: { at: Vec; angle: number; length: number };
  legs: { length: number; apart: number; radius: number; foot: "webbed" | "toed"; footSize: number; color: string };
  /** Measured from the middle of the head, as if it looked straight ahead. */
  head: {
    /** Above the middle of the body. */
    rise: number;
    radii: Vec;
    /** The face slides this far to the right, round the ball. */
    turn?: number;
    /** The right eye; the left one mirrors it. */
    eye: readonly [x: number, y: number, radius: number];
    cheek: Vec;
    bill: { kind: "cone" | "duck"; y: number; color: string };
    /** Curls of plush, or a beret of that color whose stalk takes their place. */
    crest: { curls: Spine[] } | { beret: string };
    marks?: Brush;
  };
  neckwear: Neckwear;
}
