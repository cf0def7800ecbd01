import { expect, it } from "vitest";
import { DEFAULT_HUMAN_SKELETON, QUADRUPED_SKELETON } from "../skeleton/presets";
import { createAnimalSegmentCutout } from "./animal-cutout";
import type { CutoutManualStroke, RigCutout } from "./cutout";
import { buildLimbCutout } from "./limb-cutout";
import { type CutoutRenderInput, chooseCutoutRenderMode, choosePhotoActionDrawPath } from "./render-mode";

const HUMAN = buildLimbCutout(DEFAULT_HUMAN_SKELETON);
const RABBIT = { species: "rabbit", skeleton: QUADRUPED_SKELETON } as const;
const GOOD = { score: 0.62, limbTorsoOverlap: 0.11, handLandmarkConfidence: 0.65, warnings: [] };

const fieldsOf = ({ parts, torsoPolygon, quality }: RigCutout) => ({
  cutoutParts: parts,
  torsoPolygon,
  cutoutQuality: quality,
});

/** Every part corrected by one stroke, and the right hand resting on the hip. */
function handOnHip(stroke: CutoutManualStroke) {
  const onHip = [
    { x: 0.6, y: 0.45 },
    { x: 0.55, y: 0.5 },
  ];
  return HUMAN.parts.map((part) => ({
    ...part,
    manualStrokes: [stroke],
    path: part.id === "hand-R" ? onHip : part.path,
  }));
}

const TIGHT_TORSO = [
  { x: 0.4, y: 0.2 },
  { x: 0.6, y: 0.2 },
  { x: 0.62, y: 0.55 },
  { x: 0.38, y: 0.55 },
];
const corrected = (mode: CutoutManualStroke["mode"]) => ({
  cutoutParts: handOnHip({ x: 0.63, y: 0.45, radius: 0.03, mode }),
  torsoPolygon: TIGHT_TORSO,
});

const decide = (changes: Partial<CutoutRenderInput>) =>
  chooseCutoutRenderMode({
    ...{ isPhotoProject: true, species: "human", skeleton: DEFAULT_HUMAN_SKELETON, ...fieldsOf(HUMAN) },
    ...{ hasPreparedCutout: true, hasAuthoredPartSources: false, automatedArticulationVerified: false },
    ...changes,
  });

it.each<[Partial<CutoutRenderInput>, reason: string, cheering: string, walking?: string]>([
  [{ isPhotoProject: false }, "not-photo-cutout", "authored-cutout"],
  [
    { ...RABBIT, ...fieldsOf(createAnimalSegmentCutout(QUADRUPED_SKELETON, "rabbit")) },
    "ready",
    "continuous-animal-mesh",
  ],
  [RABBIT, "incomplete-parts", "whole-body-fallback"],
  [{ cutoutParts: HUMAN.parts.slice(1) }, "incomplete-parts", "whole-body-fallback"],
  [{ automatedArticulationVerified: true, cutoutQuality: GOOD }, "ready", "full-photo-skeleton"],
  [
    { automatedArticulationVerified: true, cutoutQuality: { ...GOOD, limbTorsoOverlap: 0.12 } },
    "uncorrected-parts",
    "upper-limbs",
    "whole-body-fallback",
  ],
  [corrected("add"), "hand-torso-contact", "whole-body-fallback"],
  [corrected("erase"), "missing-hidden-pixels", "upper-limbs", "whole-body-fallback"],
])("case %# is drawn by how far its cut can be trusted", (changes, reason, cheering, walking = cheering) => {
  const decision = decide(changes);
  const paths = (["cheer", "walk"] as const).map((state) => choosePhotoActionDrawPath(decision, state));
  expect([decision.reason, ...paths]).toEqual([reason, cheering, walking]);
});

it("names the side whose hand touches the body", () => {
  expect(decide(corrected("add"))).toMatchObject({
    riskyContactSides: ["R"],
    message: expect.stringContaining("（R）"),
  });
});
