// Every breed is the same sitting toy with its own proportions and parts. x = 0 is its middle and the ground is at y = 492.
import type { TINTS, Tint } from "../../felt/materials";
import type { Brush, Piece, PieceStyle } from "../../felt/piece";
import type { Shape, Vec } from "../../felt/points";
import type { Diorama } from "../../world/kit/diorama";

export type Eyes = "open" | "happy" | "closed" | "squeezed" | "fierce" | "wide" | "dizzy" | "wink";
export type Mouth = "smile" | "tongue" | "open" | "shout" | "round" | "frown";

export interface Pose {
  eyes: Eyes;
  mouth: Mouth;
  /** Degrees that the head tilts, that the tail swings outwards, and that the ears flare or droop. */
  tilt: number;
  wag: number;
  ears: number;
  /** How far the head has sunk, and where its face looks. */
  duck: number;
  look: Vec;
  /** Where the left and the right forepaw are lifted to; one without a place stands on the ground. */
  paws: readonly [Vec | null, Vec | null];
  /** Degrees that the hind feet are kicked outwards. */
  kick: number;
  /** Sewn between the head and the lifted paws. */
  holds?: Part;
}

/** What a part is sewn with. */
export interface Sewing {
  stage: Diorama;
  pose: Pose;
  /** The breed's kind of fur in any color. */
  coat(color: string, puff: number, style?: PieceStyle): Piece;
}

export type Part = (sewing: Sewing) => void;

export interface Breed {
  school: "dog" | "cat";
  fur: string;
  /** The color of muzzle and belly. */
  pale: string;
  /** The color of the paws, if not `pale`, and of the muzzle. */
  socks?: string;
  muzzle?: string;
  tint: keyof typeof TINTS | Tint;
  pile?: "long" | "curly";
  /** The toy's size; its body's width and height. All about 1. */
  size?: number;
  build?: Vec;
  skull?: Shape;
  mask?: Brush;
  markings?: Brush;
  iris?: string;
  /** How far the lids hang, 0..1. */
  lids?: number;
  eyeSize?: number;
  /** Around its root, growing to the right. */
  tail?: Part;
  /** The right ear around its root; the left one is its mirror image. */
  ear(sewing: Sewing, side: number): void;
  earRoot: Vec;
  /** Hanging ears lie over the head. */
  earsHang?: boolean;
  /** Under the chin, and on top of the head. */
  chest?: Part;
  top?: Part;
  rest?: Partial<Pose>;
  /** Its skill: a pose, or a whole other picture that may use the toy. */
  skill: Partial<Pose>;
  skillScene?(sewing: Sewing, sewToy: () => void): void;
}
