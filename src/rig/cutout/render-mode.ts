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
import { type CutoutManualStroke, type CutoutPart, type CutoutQuality, findPart, HUMAN_LIMB_PART_IDS } from "./cutout";
import type { CutoutRigOf } from "./cutout-rig";
import { LIMB_SIDES, type LimbSide } from "./limb-cutout";
import { isForearmOrHand } from "./part-kinds";

export type CutoutRenderMode =
  "authored-cutout" | "continuous-animal-mesh" | "verified-photo-cutout" | "bounded-cutout" | "rigid-whole";

export type PhotoActionDrawPath =
  "authored-cutout" | "continuous-animal-mesh" | "full-photo-skeleton" | "upper-limbs" | "whole-body-fallback";

/** "parts": a trunk with limbs behind and in front of it. "mesh": one picture that bends. "rigid": one that doesn't. */
export type FigureBuild = "parts" | "mesh" | "rigid";

export interface CutoutRenderInput {
  isPhotoProject: boolean;
  species: RigSpecies;
  skeleton: SkeletonDefinition;
  hasPreparedCutout: boolean;
  hasAuthoredPartSources: boolean;
  cutoutParts: CutoutPart[];
  torsoPolygon: Point[];
  cutoutQuality: CutoutQuality;
  automatedArticulationVerified: boolean;
}

/** Drawing needs only the mode; the rest records why. */
export interface CutoutRenderDecision {
  renderMode: CutoutRenderMode;
  /** Whether the whole photo moves as one piece. */
  useStableBody: boolean;
  reason:
    | "not-photo-cutout"
    | "ready"
    | "incomplete-parts"
    | "uncorrected-parts"
    | "hand-torso-contact"
    | "missing-hidden-pixels";
  riskyContactSides: LimbSide[];
  message: string;
}

export const UPPER_BODY_ACTION_STATES: ReadonlySet<AnimationState> = new Set<AnimationState>([
  ...(["greet", "blowKiss", "skeletalWave", "salute", "hug", "skeletalHug", "punch"] as const),
  ...(["headPat", "skeletalHeadPat", "binoculars", "skeletalBinoculars", "point", "think", "cheer"] as const),
]);

const KEPT_WHOLE = "已保持整张照片运动以避免贴图缺失。";

function decision(
  renderMode: CutoutRenderMode,
  reason: CutoutRenderDecision["reason"],
  message: string,
  riskyContactSides: LimbSide[] = [],
): CutoutRenderDecision {
  return { renderMode, useStableBody: renderMode === "rigid-whole", reason, riskyContactSides, message };
}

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

function decideForAnimal(input: CutoutRenderInput): CutoutRenderDecision {
  const { species, skeleton, cutoutParts: parts, torsoPolygon, cutoutQuality: quality } = input;
  const cutout = { enabled: input.hasPreparedCutout, parts, torsoPolygon, quality };
  const { ready, message } = checkAnimalRigReadiness({ species, skeleton, cutout });
  return ready
    ? decision("continuous-animal-mesh", "ready", "动物骨骼已就绪，完整照片将通过单一连续网格驱动。")
    : decision("rigid-whole", "incomplete-parts", `${message} ${KEPT_WHOLE}`);
}

function decideForCorrectedHuman({ cutoutParts, torsoPolygon }: CutoutRenderInput): CutoutRenderDecision {
  const lowerArm = (side: LimbSide) => cutoutParts.filter((part) => part.side === side && isForearmOrHand(part));
  const touching = LIMB_SIDES.filter((side) =>
    lowerArm(side).some((part) => reachesIntoLowerTorso(part, torsoPolygon)),
  );
  const uncorrected = touching.filter(
    (side) => !lowerArm(side).some((part) => part.manualStrokes.some((stroke) => erasesAtTorso(stroke, torsoPolygon))),
  );
  if (uncorrected.length > 0) {
    const message = `手部与腰部接触区尚未擦分（${uncorrected.join("/")}），已阻止错误拆臂。`;
    return decision("rigid-whole", "hand-torso-contact", message, touching);
  }
  const message = "蒙版已检查；单张照片缺少被遮挡的隐藏像素，因此使用低幅拆件动作。";
  return decision("bounded-cutout", "missing-hidden-pixels", message, touching);
}

export function chooseCutoutRenderMode(input: CutoutRenderInput): CutoutRenderDecision {
  if (!input.isPhotoProject || !input.hasPreparedCutout || input.hasAuthoredPartSources) {
    return decision("authored-cutout", "not-photo-cutout", "非自动照片拆件，沿用已编写的关节渲染。");
  }
  if (input.species !== "human") return decideForAnimal(input);

  const limbs = HUMAN_LIMB_PART_IDS.map((id) => findPart({ parts: input.cutoutParts }, id));
  if (!limbs.every((part) => part?.enabled)) {
    return decision("rigid-whole", "incomplete-parts", `部件不完整或被停用，${KEPT_WHOLE}`);
  }
  const { score, limbTorsoOverlap, handLandmarkConfidence } = input.cutoutQuality;
  if (
    input.automatedArticulationVerified &&
    score >= 0.62 &&
    limbTorsoOverlap < 0.12 &&
    handLandmarkConfidence >= 0.65
  ) {
    const message = "完整 X-pose 已通过本地切片、接缝、关键点和透明通道验收，已启用全身骨骼运动。";
    return decision("verified-photo-cutout", "ready", message);
  }
  if (limbs.some((part) => part?.manualStrokes.length === 0)) {
    return decision("bounded-cutout", "uncorrected-parts", "仍有部件未人工检查，已启用低幅拆件动作并限制关节行程。");
  }
  return decideForCorrectedHuman(input);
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
