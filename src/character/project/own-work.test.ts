/*
 * Checks which characters count as the user's own work when another takes their place, and which
 * clips count as made by the user. The template cases start from one untouched project and change
 * a single aspect each.
 */
import { expect, it } from "vitest";
import { createCustomClip } from "../../rig/clips/stored-clips";
import { rigDocument } from "../../rig/document/rig-document.fixture";
import { defaultFaceBuilderForTemplate } from "../face/template-faces";
import { DEFAULT_TEMPLATE } from "../templates/template-catalog";
import { hasOwnActions, losesOwnWork } from "./own-work";
import {
  createPhotoCharacterProject,
  createTemplateFaceCharacterProject,
  createUltraVideoCharacterProject,
  type TemplateFaceInput,
} from "./project-creators";

const now = new Date(0);
/**
 * Must match what an untouched template project is created with, or every case built on it would
 * count as changed.
 */
const standard = { faceSource: "template-default", eyewearId: DEFAULT_TEMPLATE.defaultEyewearId };
const detective = (changes: Partial<TemplateFaceInput>) =>
  createTemplateFaceCharacterProject({ now, templateId: DEFAULT_TEMPLATE.id, ...standard, ...changes });
const face = defaultFaceBuilderForTemplate(DEFAULT_TEMPLATE);

// A built face equal to the template's own is no work, but one with another width is, even while
// the standard face is shown.
it.each([
  ["nothing", null, false],
  ["a template as it comes", detective({ faceBuilder: face }), false],
  ["a dressed one", detective({ accentColor: "#3aa66e" }), true],
  [
    "a designed face under the standard one",
    detective({ faceBuilder: { ...face, base: { ...face.base, width: 1.1 } } }),
    true,
  ],
  ["a face from a photo", detective({ faceSource: "uploaded" }), true],
  ["a photo", createPhotoCharacterProject(now), true],
  ["a video, which can be put back", createUltraVideoCharacterProject({ now, defaultActionId: "ultra-1" }), false],
])("knows whether own work is lost with %s", (_, present, isLost) => {
  expect(losesOwnWork(present, "purple-fashion-girl-v1")).toBe(isLost);
  // Putting the same template on again loses nothing, so only the photo still counts.
  expect(losesOwnWork(present, DEFAULT_TEMPLATE.id)).toBe(isLost && present?.mode === "photo-rig");
});

it("knows the actions that were made for a photo from the one that it comes with", () => {
  // The fixture's first clip must equal the starter clip that is created anew from its skeleton.
  const document = rigDocument();
  const [starter] = document.clips;
  const withClips = (...clips: typeof document.clips) => hasOwnActions({ ...document, clips });
  const bow = createCustomClip("Bow", 0, () => 0.5);
  // A starter with one altered field counts as own work, just like an added clip.
  expect([withClips(starter!), withClips({ ...starter!, loop: true }), withClips(starter!, bow)]).toEqual([
    false,
    true,
    true,
  ]);
});
