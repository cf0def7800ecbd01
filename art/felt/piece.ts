// How a sewn piece looks. Lengths are design units, angles degrees clockwise.
import type { SKRSContext2D } from "@napi-rs/canvas";
import type { Material, MaterialName } from "./materials";
import type { Matrix } from "./matrix";
import type { Shape, Vec } from "./points";

/** Plain canvas drawing, in design units. */
export type Brush = (context: SKRSContext2D) => void;

/** Falls only on what is already on the stage. */
export interface Shadow {
  alpha?: number;
  blur?: number;
  dx?: number;
  dy?: number;
  color?: string;
}

/** Long hairs all over a piece. */
export interface Pile {
  length?: number;
  /** Hairs for each supersampled pixel, about 0.03. */
  density?: number;
  /** The way the hairs are combed; its length is the strength. */
  comb?: Vec;
  width?: number;
  /** How much one hair's brightness differs from the next, about 0.1. */
  vary?: number;
  /** Brightness of a hair against the cloth it grows from. */
  tip?: number;
}

/** Pile for animation: each hair has its own place on a bone, so that it doesn't flicker from frame to frame. */
export interface PlushPile extends Pile {
  /** How much hairs lean together in tufts, 0..1. */
  clump?: number;
  /** Length of the hairs at the outline against the others; below 1 gives a tidy silhouette. */
  edge?: number;
  /** From the bone's rest space to the space of the shape, if the shape is built from posed points. */
  bone?: Matrix;
}

/** Any value of the material may be overridden. */
export interface PieceStyle extends Partial<Material> {
  /** Any CSS color. */
  color?: string;
  /** "felt" if left out. */
  material?: MaterialName;
  /** How far from the edge the cushion keeps rounding: 60 for a head, 14 for a limb, 5 for a pocket. */
  puff?: number;
  /** How high it is stuffed; 0.85 if left out. */
  height?: number;
  /** Paints checks, stripes and patches over the color. */
  paint?: Brush;
  /** Paints relief on mid grey: dark is a valley, light a ridge. */
  bump?: Brush;
  /** Height of the whitest relief; 4 if left out. */
  bumpDepth?: number;
  fiberAngle?: number;
  /** Ties the fibers to a bone, so that they move with it. */
  anchor?: readonly [x: number, y: number, angle: number];
  shadow?: Shadow | false;
  /** Only what lies inside this is kept, and it gets no fuzz. */
  clip?: Shape;
  /** The piece grows out of what lies below: clear at the first point, solid at the second and where nothing lies below. */
  melt?: readonly [clearX: number, clearY: number, solidX: number, solidY: number];
  fur?: Pile;
  plush?: PlushPile;
}

export interface Piece extends PieceStyle {
  color: string;
}
