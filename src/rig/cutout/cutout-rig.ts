// A picture taken apart. `Art` is what holds the pixels: bytes while it is being cut, a picture once it is drawn.
// All places and sizes are in pixels of the working picture.

import type { LayerVeil } from "../mesh/layer-veil";
import type { SkeletonDefinition } from "../skeleton/definition";
import type { CutoutPart } from "./cutout";
import type { PartStripMesh } from "./cutting/strip-mesh";
import type { SeamlessSkin } from "./seamless/seamless-skin";

export interface PlacedArt<Art> {
  canvas: Art;
  sourceX: number;
  sourceY: number;
  sourceWidth: number;
  sourceHeight: number;
}

export interface CutoutRigPart<Art> extends PlacedArt<Art> {
  definition: CutoutPart;
  /** A rigid part follows its own bone alone; any other bends along its mesh. */
  rigid: boolean;
  mesh: PartStripMesh;
}

/** A cover under a joint that turns halfway between the two bones. */
export interface CutoutJoint<Art> extends PlacedArt<Art> {
  id: string;
  centerX: number;
  centerY: number;
  parentBoneId: string;
  childBoneId: string;
  zIndex: number;
}

export interface CutoutRigOf<Art> {
  wholeCanvas: Art;
  /** The body without the parts. */
  baseCanvas: Art;
  /** The body without the arms alone; only when it was asked for. */
  upperLimbBaseCanvas?: Art;
  /** Both from back to front. */
  parts: CutoutRigPart<Art>[];
  joints: CutoutJoint<Art>[];
  /** Only when it was asked for. The whole picture bends with it, and there are no parts. */
  seamless?: SeamlessSkin;
  hasAnimalSegments: boolean;
  sourceWidth: number;
  sourceHeight: number;
}

export interface CutoutRigOptions {
  createPhotoUpperLimbBase?: boolean;
  /** The skeleton of a figure that `canStaySeamless`. */
  seamlessOn?: SkeletonDefinition;
  veil?: LayerVeil;
}

/** The key of the authored body core among the sources; parts go by their ids. */
export const BASE_SOURCE_ID = "base";

/** The key of a part's authored joint cover among the sources. */
export const jointIdOf = (part: CutoutPart) => `joint-${part.id}`;

export function mapCutoutArt<From, To>(rig: CutoutRigOf<From>, convert: (art: From) => To): CutoutRigOf<To> {
  return {
    ...rig,
    wholeCanvas: convert(rig.wholeCanvas),
    baseCanvas: convert(rig.baseCanvas),
    upperLimbBaseCanvas: rig.upperLimbBaseCanvas && convert(rig.upperLimbBaseCanvas),
    parts: rig.parts.map((part) => ({ ...part, canvas: convert(part.canvas) })),
    joints: rig.joints.map((joint) => ({ ...joint, canvas: convert(joint.canvas) })),
  };
}

export function listCutoutArt<Art>(rig: CutoutRigOf<Art>): Art[] {
  const bodies = [rig.wholeCanvas, rig.baseCanvas, ...(rig.upperLimbBaseCanvas ? [rig.upperLimbBaseCanvas] : [])];
  return [...bodies, ...[...rig.parts, ...rig.joints].map(({ canvas }) => canvas)];
}
