// One photo shows a figure from one side only, and an automatic cut may be wrong where a hand touches the body:
// how far a cutout is trusted decides how it is drawn.
import type { Point } from "../../shell/geometry";
import { lerp } from "../../shell/numbers";
import type { AnimationState } from "../clips/clip";
import { isRigClipState } from "../clips/stored-clips";
import { edgesOf, isInsidePolygon, midpoint, projectOnSegment, segmentsOf } from "../plane";
import type { SkeletonDefinition } from "../skeleton/definition";
import type { RigSpecies } from "../species";
import { checkAnimalRigReadiness } from "./animal-readiness";
import { type CutoutManualStroke, type CutoutPart, findPart, HUMAN_LIMB_PART_IDS, type RigCutout } from "./cutout";
import type { CutoutRigOf } from "./cutout-rig";
import { LIMB_SIDES } from "./limb-cutout";
import { isForearmOrHand } from "./part-kinds";

export type CutoutRenderMode =
  "authored-cutout" | "continuous-animal-mesh" | "verified-photo-cutout" | "bounded-cutout" | "rigid-whole";

export type PhotoActionDrawPath =
  "authored-cutout" | "continuous-animal-mesh" | "full-photo-skeleton" | "upper-limbs" | "whole-body-fallback";

/** "parts": a trunk with limbs behind and in front of it. "mesh": one picture that bends. "rigid": one that doesn't. */
export type FigureBuild = "parts" | "mesh" | "rigid";

/** Drawing needs only the mode; the reason tells the user why. */
export interface CutoutRenderDecision {
  renderMode: CutoutRenderMode;
  reason:
    | "not-photo-cutout"
    | "ready"
    | "incomplete-parts"
    | "uncorrected-parts"
    | "hand-torso-contact"
    | "missing-hidden-pixels";
}

interface CutRig {
  species: RigSpecies;
  skeleton: SkeletonDefinition;
  cutout: RigCutout;
}

export const UPPER_BODY_ACTION_STATES: ReadonlySet<AnimationState> = new Set<AnimationState>([
  ...(["greet", "blowKiss", "skeletalWave", "salute", "hug", "skeletalHug", "punch"] as const),
  ...(["headPat", "skeletalHeadPat", "binoculars", "skeletalBinoculars", "point", "think", "cheer"] as const),
]);

function reachesIntoLowerTorso({ path }: CutoutPart, torso: Point[]): boolean {
  const heights = torso.map(({ y }) => y);
  const waistLine = lerp(Math.min(...heights), Math.max(...heights), 0.34);
  const samples = [...path, ...segmentsOf(path).map((segment) => midpoint(...segment))];
  return samples.some((sample) => sample.y >= waistLine && isInsidePolygon(sample, torso));
}

function erasesAtTorso(stroke: CutoutManualStroke, torso: Point[]): boolean {
  const touchesEdge = edgesOf(torso).some((edge) => projectOnSegment(stroke, ...edge).distance <= stroke.radius);
  return stroke.mode === "erase" && (touchesEdge || isInsidePolygon(stroke, torso));
}

/** A hand rests on the waist, and nobody has erased between them. */
function hasUncorrectedContact({ parts, torsoPolygon }: RigCutout): boolean {
  return LIMB_SIDES.some((side) => {
    const lowerArm = parts.filter((part) => part.side === side && isForearmOrHand(part));
    const strokes = lowerArm.flatMap((part) => part.manualStrokes);
    return (
      lowerArm.some((part) => reachesIntoLowerTorso(part, torsoPolygon)) &&
      !strokes.some((stroke) => erasesAtTorso(stroke, torsoPolygon))
    );
  });
}

export function chooseCutoutRenderMode(rig: CutRig): CutoutRenderDecision {
  const { cutout } = rig;
  if (!cutout.enabled) return { renderMode: "authored-cutout", reason: "not-photo-cutout" };
  if (rig.species !== "human") {
    return checkAnimalRigReadiness(rig).ready
      ? { renderMode: "continuous-animal-mesh", reason: "ready" }
      : { renderMode: "rigid-whole", reason: "incomplete-parts" };
  }

  const limbs = HUMAN_LIMB_PART_IDS.map((id) => findPart(cutout, id));
  if (!limbs.every((part) => part?.enabled)) return { renderMode: "rigid-whole", reason: "incomplete-parts" };
  const { score, limbTorsoOverlap, handLandmarkConfidence } = cutout.quality;
  const isSound = score >= 0.62 && limbTorsoOverlap < 0.12 && handLandmarkConfidence >= 0.65;
  if (cutout.automatedArticulationVerified && isSound) return { renderMode: "verified-photo-cutout", reason: "ready" };
  if (limbs.some((part) => part?.manualStrokes.length === 0)) {
    return { renderMode: "bounded-cutout", reason: "uncorrected-parts" };
  }
  return hasUncorrectedContact(cutout)
    ? { renderMode: "rigid-whole", reason: "hand-torso-contact" }
    : { renderMode: "bounded-cutout", reason: "missing-hidden-pixels" };
}

export function choosePhotoActionDrawPath(
  decided: Pick<CutoutRenderDecision, "renderMode"> | null | undefined,
  state: AnimationState,
): PhotoActionDrawPath {
  const mode = decided?.renderMode ?? "authored-cutout";
  if (mode === "authored-cutout" || mode === "continuous-animal-mesh") return mode;
  if (mode === "verified-photo-cutout") return "full-photo-skeleton";
  // The user has seen an action of their own in the rig editor, cut and all, and wants it to look like that.
  if (mode === "bounded-cutout" && isRigClipState(state)) return "full-photo-skeleton";
  return mode === "bounded-cutout" && UPPER_BODY_ACTION_STATES.has(state) ? "upper-limbs" : "whole-body-fallback";
}

/** `cutout` is null for a picture that was not taken apart. */
export function chooseFigureBuild(cutout: CutoutRigOf<unknown> | null, drawPath: PhotoActionDrawPath): FigureBuild {
  if (drawPath === "whole-body-fallback") return "rigid";
  if (!cutout || cutout.seamless || drawPath === "continuous-animal-mesh") return "mesh";
  return drawPath === "upper-limbs" && !cutout.upperLimbBaseCanvas ? "rigid" : "parts";
}
