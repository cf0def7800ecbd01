import { clamp } from "../../shell/numbers";
import type { CutoutPart, CutoutPartKind } from "./cutout";

interface PartKindRules {
  group?: "arm" | "leg";
  /** The parent bone's name without its side. */
  parentBone?: string;
  /** Share of the radius by which a mask leans away from the body, to catch a sleeve but not the torso. */
  outwardBias: number;
  /** In root radii: the length over which a bent part goes over from its parent's motion to its own. */
  stripBlend: number;
}

export const PART_KINDS: Record<CutoutPartKind, PartKindRules> = {
  "upper-arm": { group: "arm", parentBone: "clavicle", outwardBias: 0.16, stripBlend: 0.9 },
  forearm: { group: "arm", parentBone: "arm", outwardBias: 0.22, stripBlend: 1.2 },
  hand: { group: "arm", parentBone: "forearm", outwardBias: 0.28, stripBlend: 0.58 },
  thigh: { group: "leg", parentBone: "hip", outwardBias: 0, stripBlend: 0.32 },
  shin: { group: "leg", parentBone: "thigh", outwardBias: 0, stripBlend: 1.2 },
  foot: { group: "leg", parentBone: "shin", outwardBias: 0, stripBlend: 0.58 },
  "animal-segment": { outwardBias: 0, stripBlend: 0.62 },
};

export const isArmPart = ({ kind }: CutoutPart) => PART_KINDS[kind].group === "arm";

export const isLegPart = ({ kind }: CutoutPart) => PART_KINDS[kind].group === "leg";

export const isAnimalSegment = ({ kind }: CutoutPart) => kind === "animal-segment";

export const isAnimalLegSegment = (part: CutoutPart) => isAnimalSegment(part) && /-(upper|lower|paw)$/.test(part.id);

export const isForearmOrHand = ({ kind }: CutoutPart) => kind === "forearm" || kind === "hand";

/** The bone that a part bends against. */
export function partParentBoneId({ parentBoneId, boneId, kind, side }: CutoutPart): string {
  const { parentBone } = PART_KINDS[kind];
  return parentBoneId || (parentBone ? `${parentBone}${side === "L" ? "L" : "R"}` : boneId);
}

/** None for a part that somebody has shaped by hand or meant to be tight. */
export function outwardBias({ kind, manualStrokes, boundedByWidths, cutRadiusScale = 1 }: CutoutPart): number {
  return manualStrokes.length > 0 || boundedByWidths || cutRadiusScale < 1 ? 0 : PART_KINDS[kind].outwardBias;
}

/** In half-widths. */
export const clearingRangeOf = ({ cutRadiusScale = 0.97 }: CutoutPart) => cutRadiusScale;

export const largestRadius = ({ radii }: CutoutPart) => Math.max(0.001, ...radii);

export const clampPartRadius = (radius: number) => clamp(radius, 0.004, 0.18);
