import type { RoomClothes } from "../../character/templates/room-clothes";
import type { AnimationState } from "../../rig/clips/clip";
import type { SkeletonDefinition } from "../../rig/skeleton/definition";
import type { RigSpecies } from "../../rig/species";
import type { Point, Rect } from "../../shell/geometry";
import { smoothstep } from "../../shell/numbers";
import { part, placePart } from "../pictures/picture-part";

export type FurnitureId = "chair" | "sofa" | "bed";

export interface ActionFurniture {
  id: FurnitureId;
  assetName: string;
  /** Factor on the character's fit size. */
  characterScale: number;
  /** Canvas units. They don't move a sprite, which goes by its anchor alone. */
  characterOffsetX: number;
  characterOffsetY: number;
  /** Where a skeleton's root bone goes, in fractions of the canvas. */
  skeletalRootAnchor: Point;
  /** Where the root bone of a doll goes who lies down. She is half head, so her hips are farther from the pillow. */
  dollRootAnchor?: Point;
  /** Where a sprite frame's anchor goes, in fractions of the canvas. */
  spriteGroundAnchor: Point;
  /** The picture's place in fractions of the canvas; it may reach past the edges. */
  layout: Rect;
  /** The parts of the picture that are drawn again over the character, in fractions of the picture. */
  foregroundRegions: readonly Rect[];
  spriteForegroundRegions?: readonly Rect[];
  /** What a doll wears on it instead of her own clothes, unless a sprite shows her in those. */
  dressCode?: RoomClothes;
}

export const ACTION_FURNITURE: Readonly<Record<FurnitureId, ActionFurniture>> = {
  chair: {
    id: "chair",
    assetName: "chair.png",
    characterScale: 0.82,
    characterOffsetX: -5,
    characterOffsetY: -7,
    skeletalRootAnchor: { x: 0.49, y: 0.68 },
    spriteGroundAnchor: { x: 0.49, y: 0.748 },
    layout: part(-0.06, 0.12, 1.12, 0.96),
    foregroundRegions: [part(0.21, 0.47, 0.12, 0.28), part(0.655, 0.47, 0.12, 0.28)],
    // A drawn pose may rest its hands on the arms.
    spriteForegroundRegions: [part(0.21, 0.57, 0.12, 0.18), part(0.655, 0.57, 0.12, 0.18)],
  },
  sofa: {
    id: "sofa",
    assetName: "sofa.png",
    characterScale: 0.86,
    characterOffsetX: -7,
    characterOffsetY: -5,
    skeletalRootAnchor: { x: 0.44, y: 0.666 },
    dollRootAnchor: { x: 0.355, y: 0.712 },
    spriteGroundAnchor: { x: 0.44, y: 0.74 },
    layout: part(-0.02, 0.16, 1.04, 0.99),
    foregroundRegions: [part(0.03, 0.47, 0.11, 0.29), part(0.86, 0.47, 0.11, 0.29)],
  },
  bed: {
    id: "bed",
    assetName: "bed.png",
    characterScale: 0.9,
    characterOffsetX: -2,
    characterOffsetY: -6,
    skeletalRootAnchor: { x: 0.52, y: 0.665 },
    dollRootAnchor: { x: 0.42, y: 0.715 },
    spriteGroundAnchor: { x: 0.505, y: 0.75 },
    layout: part(-0.02, 0.1, 1.04, 0.99),
    foregroundRegions: [part(0.02, 0.42, 0.525, 0.33)],
    dressCode: "pajamas",
  },
};

const PIECE_BY_STATE = new Map<AnimationState, ActionFurniture>([
  ["sit", ACTION_FURNITURE.chair],
  ["sleep", ACTION_FURNITURE.sofa],
  ["lieSleep", ACTION_FURNITURE.bed],
]);

export function furnitureForState(state: AnimationState, species: RigSpecies): ActionFurniture | null {
  return species === "human" ? (PIECE_BY_STATE.get(state) ?? null) : null;
}

export function furnitureForDoll(piece: ActionFurniture): ActionFurniture {
  return { ...piece, skeletalRootAnchor: piece.dollRootAnchor ?? piece.skeletalRootAnchor };
}

/** Relative to the page. */
export const furnitureAssetUrl = (piece: ActionFurniture) => `./assets/action-furniture/${piece.assetName}`;

export function furnitureBox(piece: ActionFurniture, width: number, height: number): Rect {
  return placePart({ x: 0, y: 0, width, height }, piece.layout);
}

/** The shift that puts a sprite frame's anchor on the piece. */
export function furnitureSpriteOffset(piece: ActionFurniture, anchor: Point, width: number, height: number): Point {
  return { x: piece.spriteGroundAnchor.x * width - anchor.x, y: piece.spriteGroundAnchor.y * height - anchor.y };
}

/**
 * How far, 0..1, the piece draws a skeleton to its seat at a time 0..1 of the clip. On the chair the figure sits down
 * and gets up again.
 */
export function furnitureRootWeight(piece: ActionFurniture, time: number): number {
  return piece.id === "chair" ? smoothstep(0.14, 0.48, time) - smoothstep(0.7, 0.97, time) : 1;
}

/** The shift that takes the root bone of a skeleton laid out in `layoutBox` towards its place on the piece. */
export function furnitureRootOffset(
  piece: ActionFurniture,
  skeleton: SkeletonDefinition,
  layoutBox: Rect,
  width: number,
  height: number,
  time: number,
): Point & { weight: number } {
  const root = skeleton.bones.find((bone) => bone.id === skeleton.rootId);
  if (!root) return { x: 0, y: 0, weight: 0 };
  const weight = furnitureRootWeight(piece, time);
  return {
    x: (piece.skeletalRootAnchor.x * width - (layoutBox.x + root.bindX * layoutBox.width)) * weight,
    y: (piece.skeletalRootAnchor.y * height - (layoutBox.y + root.bindY * layoutBox.height)) * weight,
    weight,
  };
}
