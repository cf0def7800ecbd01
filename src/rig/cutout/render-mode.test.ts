/*
 * Sends human and rabbit cutouts through `chooseCutoutRenderMode` and each decision on to
 * `choosePhotoActionDrawPath`, then compares the reason and two draw paths. The rows share the
 * cutouts built at the top and vary them by spreading, so no row may change one in place.
 */
import { expect, it } from "vitest";
import { DEFAULT_HUMAN_SKELETON, QUADRUPED_SKELETON } from "../skeleton/presets";
import { createAnimalSegmentCutout } from "./animal-cutout";
import type { CutoutManualStroke, RigCutout } from "./cutout";
import { buildLimbCutout } from "./limb-cutout";
import { isAnimalSegment } from "./part-kinds";
import { chooseCutoutRenderMode, choosePhotoActionDrawPath } from "./render-mode";

const HUMAN = buildLimbCutout(DEFAULT_HUMAN_SKELETON);

/** Every part corrected by one stroke, and the right hand resting on the hip. */
function handOnHip(stroke: CutoutManualStroke) {
  const onHip = [
    { x: 0.6, y: 0.45 },
    { x: 0.55, y: 0.5 },
  ];
  // Without a stroke on every limb part the choice would end at "uncorrected-parts", before it
  // looks for contact.
  return HUMAN.parts.map((part) => ({
    ...part,
    manualStrokes: [stroke],
    path: part.id === "hand-R" ? onHip : part.path,
  }));
}

/**
 * The waistline lies at 0.2 + 0.34 × 0.35 = 0.319, so the hand's points at 0.45 and 0.5 are low
 * enough, and both are inside.
 */
const TIGHT_TORSO = [
  { x: 0.4, y: 0.2 },
  { x: 0.6, y: 0.2 },
  { x: 0.62, y: 0.55 },
  { x: 0.38, y: 0.55 },
];
/**
 * The stroke's middle is just outside the torso, but the edge is about 0.016 away and the radius
 * is 0.03, so it counts when it erases.
 */
const corrected = (mode: CutoutManualStroke["mode"]): RigCutout => ({
  ...HUMAN,
  parts: handOnHip({ x: 0.63, y: 0.45, radius: 0.03, mode }),
  torsoPolygon: TIGHT_TORSO,
});

/**
 * Score and landmark confidence sit exactly on their inclusive lower bounds. The overlap must stay
 * below 0.12, so 0.11 passes and 0.12 doesn't.
 */
const verified = (limbTorsoOverlap: number): RigCutout => ({
  ...HUMAN,
  automatedArticulationVerified: true,
  quality: { score: 0.62, limbTorsoOverlap, handLandmarkConfidence: 0.65, warnings: [] },
});

const RABBIT = createAnimalSegmentCutout(QUADRUPED_SKELETON, "rabbit");

it.each<[name: string, cutout: RigCutout, reason: string, cheering: string, walking?: string]>([
  ["switched off", { ...HUMAN, enabled: false }, "not-photo-cutout", "authored-cutout"],
  ["an animal's", RABBIT, "ready", "continuous-animal-mesh"],
  ["an animal's in part", { ...RABBIT, parts: RABBIT.parts.slice(1) }, "incomplete-parts", "whole-body-fallback"],
  ["in part", { ...HUMAN, parts: HUMAN.parts.slice(1) }, "incomplete-parts", "whole-body-fallback"],
  ["verified", verified(0.11), "ready", "full-photo-skeleton"],
  ["verified, with arms on the body", verified(0.12), "uncorrected-parts", "upper-limbs", "whole-body-fallback"],
  ["with a hand that touches", corrected("add"), "hand-torso-contact", "whole-body-fallback"],
  ["with that hand erased", corrected("erase"), "missing-hidden-pixels", "upper-limbs", "whole-body-fallback"],
])("a cut that is %s is drawn as far as it can be trusted", (_name, cutout, reason, cheering, walking = cheering) => {
  const kind = cutout.parts.some(isAnimalSegment)
    ? ({ species: "rabbit", skeleton: QUADRUPED_SKELETON } as const)
    : ({ species: "human", skeleton: DEFAULT_HUMAN_SKELETON } as const);
  const decision = chooseCutoutRenderMode({ ...kind, cutout });
  // Cheering is an upper-body action and walking isn't, which tells "upper-limbs" apart from the
  // paths that ignore the state.
  const paths = (["cheer", "walk"] as const).map((state) => choosePhotoActionDrawPath(decision, state));
  expect([decision.reason, ...paths]).toEqual([reason, cheering, walking]);
});
