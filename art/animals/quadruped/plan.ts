// Four legs, in profile, facing left. Lengths are design units, angles degrees clockwise, colors "#rrggbb".
import type { SKRSContext2D } from "@napi-rs/canvas";
import type { Brush } from "../../felt/piece";
import type { Knot, Line, Polygon, Spine, Vec } from "../../felt/points";
import type { Coat } from "../coat";
import type { Framing } from "../figure";
import type { Neckwear } from "../neckwear";
import type { EarShape } from "./ears";

/** Where an ear is sewn on, in head units. */
export type EarSeat = readonly [x: number, y: number, angle: number, size: number];

/** In head units, whose origin is the middle of the skull. */
export interface Head {
  /** From the middle of the chest, in design units. */
  at: Vec;
  /** Design units for one head unit. */
  size: number;
  /** Inflated as one. */
  skull: Polygon[];
  chin: Polygon;
  muzzle: Polygon;
  /** From where the muzzle is clear to where it is solid. */
  muzzleMelt: readonly [number, number, number, number];
  nose: { outline: Knot[]; color: string };
  mouth: Line;
  eye: readonly [x: number, y: number, radius: number];
  /** The color of the plush around the eye, unless it is the coat's. */
  eyePatch?: string;
  cheek: readonly [x: number, y: number, radiusX: number, radiusY: number];
  whiskersAt?: Vec;
  ears: { shape: EarShape; near: EarSeat; far: EarSeat; color?: string };
  marks?: Brush;
}

/** From the middle of the rump. */
export interface Tail {
  /** The three joints and the tip. */
  joints: Spine;
  /** A plush tail, or locks of hair from back to front. */
  of: { skin: Spine; marks?: Brush } | { locks: Spine[]; color: string };
}

export interface Quills {
  color: string;
  deep: string;
  tip: string;
}

export interface Quadruped {
  framing: Framing;
  coat: Coat;
  body: {
    /** From the middle of the chest to that of the rump. */
    length: number;
    /** How far those middles lie above the joints of the legs. */
    lift: number;
    radii: readonly [chest: number, belly: number, rump: number];
    neckRadius: number;
    /** From the middle of the chest. What lies beyond it turns with the head. */
    neckJoint?: Vec;
    belly?: string;
    /** Drawn with the origin in the middle of the trunk. */
    marks?: Brush;
  };
  legs: {
    length: number;
    radius: number;
    /** Moves the front legs this far forwards and the back legs backwards. */
    spread?: number;
    sock?: string;
    hoof?: string;
    /** The color of a heart sewn on the near haunch. */
    heart?: string;
    /** Drawn with the origin at the leg's upper joint. */
    marks?: (context: SKRSContext2D, isBack: boolean) => void;
  };
  head: Head;
  tail: Tail;
  /** Locks in head units, from back to front; two joints and the tip. */
  mane?: { color: string; locks: Spine[]; joints: Spine };
  quills?: Quills;
  neckwear: Neckwear;
  /** From the throat to the nape, measured from the middle of the chest. */
  neckLine: Line;
}
