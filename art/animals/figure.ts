// An animal as its body plan describes it, before anything is drawn. All in design units, in the rest pose.
import type { Size } from "../../src/shell/geometry";
import { apply, type Matrix, magnification } from "../felt/matrix";
import type { Spine, SpinePoint, Vec } from "../felt/points";
import type { Stage } from "../felt/stage";

/** The y on which every animal stands. */
export const GROUND = 600;

/**
 * How a layer that moves on its own lies against the body core. The catalog fixes which parts are drawn behind the
 * core and which in front; two of these make a part look as if it lay on the other side.
 * - "behind", "front": it looks as it is drawn.
 * - "behind-shown": drawn behind, but the core carries a copy of what overlaps it, such as the shoulder of a wing.
 * - "front-tucked": drawn in front, but its root is sewn into the core, where later layers cover it.
 */
export type Depth = "behind" | "behind-shown" | "front" | "front-tucked";

/** Bones that hang one from the other. Each gets a part of its own, cut from the same skin. */
export interface Chain {
  bones: readonly string[];
  /** The joint of every bone with the skin's half width there, then the tip of the last. */
  spine: Spine;
  depth: Depth;
}

export interface Layer {
  /** Without one the layer belongs to the body core. */
  chain?: Chain;
  draw(stage: Stage): void;
}

/** The eyes are not drawn: the application sews them on, so that they can close. */
export interface Face {
  /** The size of the face slot, whose center is the joint "head". */
  size: Size;
  eyes: Vec[];
  eyeRadius: number;
  cheeks: Vec[];
  mouth: Vec;
  /** The line of a stitched smile, and the color of the plush around it. */
  smile?: { line: Vec[]; plush: string };
  /** The color of the plush around the eyes. */
  tone: string;
}

/** Where the animal stands in its picture. */
export interface Framing extends Size {
  /** Pixels for one design unit. */
  unit: number;
  /** The x that lies in the picture's middle. */
  centerX: number;
}

export interface Figure {
  framing: Framing;
  /** The joints of the bones that bend the body core. */
  coreJoints: Record<string, Vec> & { head: Vec };
  /** From back to front, as they look. */
  layers: Layer[];
  face: Face;
}

/** Moves a spine and scales its radii along. */
const placedSpine = (matrix: Matrix, spine: Spine) =>
  spine.map((point): SpinePoint => [...apply(matrix, point), point[2] * magnification(matrix)]);

/** The same layer, given in the units of another space. */
export function placed(matrix: Matrix, { chain, draw }: Layer): Layer {
  return {
    chain: chain && { ...chain, spine: placedSpine(matrix, chain.spine) },
    draw: (stage) => stage.at(matrix, draw),
  };
}
