/*
 * Runs small edits over a fixture rig and checks which manner of drawing results and which loss is
 * named for it. Each case starts from a fresh document, applies its edits in the order listed and
 * passes the result to `photoDrawingOf`. The last test compares two such answers to see when an
 * edit counts as a loss.
 */
import { expect, it } from "vitest";
import type { RigDocument } from "../document/rig-document";
import { HEAD_LIMIT, rigDocument } from "../document/rig-document.fixture";
import { QUADRUPED_SKELETON } from "../skeleton/presets";
import { createAnimalSegmentCutout } from "./animal-cutout";
import { lossBetween, photoDrawingOf } from "./photo-drawing";

/**
 * The result is unknown because the one-line edits return whatever their assignment or push
 * yields; `drawingAfter` discards it.
 */
type Edit = (document: RigDocument) => unknown;

/** Found by the models, and spread so that nothing of them is hidden. */
const person: Edit = ({ rig }) => {
  // Without these settings the same rig only gets its arms moved, as the case with no edits shows.
  rig.automation.keypointSource = "mediapipe-pose";
  rig.cutout.automatedArticulationVerified = true;
  rig.cutout.quality = { score: 0.9, limbTorsoOverlap: 0, handLandmarkConfidence: 0.9, warnings: [] };
};
const dog: Edit = ({ rig }) => {
  rig.automation.keypointSource = "rtmpose-ap10k";
  // Postures don't depend on parts, but the cases that switch parts off need some to be there.
  rig.cutout = createAnimalSegmentCutout(QUADRUPED_SKELETON, "quadruped");
};
/**
 * With `ownsTriangle` false the layer holds nothing of the figure, so hiding it must cost nothing.
 * A single triangle is enough to lose the postures.
 */
const addLayer =
  (change: { visible?: boolean; opacity?: number }, ownsTriangle: boolean): Edit =>
  ({ rig, layers }) => {
    layers.push({ id: "extra", name: "Extra", visible: true, opacity: 1, ...change });
    if (ownsTriangle) rig.mesh.triangleLayerIds[600] = "extra";
  };
const switchPartOff: Edit = ({ rig }) => (rig.cutout.parts[2]!.enabled = false);
const switchCutoutOff: Edit = ({ rig }) => (rig.cutout.enabled = false);
const paintWeights: Edit = ({ rig }) => (rig.mesh.weightMode = "manual");

const drawingAfter = (...edits: Edit[]) => {
  // The species is told by identity from the first edit, so `dog` has to come first in its list.
  const options = edits[0] === dog ? ({ skeleton: QUADRUPED_SKELETON, species: "quadruped" } as const) : {};
  return photoDrawingOf(rigDocument((document) => edits.forEach((edit) => void edit(document)), options));
};

// Rows with several faults also pin which loss is named: a dog with painted weights reports
// "weights", but with a part off as well it is drawn stiff and reports "part".
it.each<[name: string, edits: Edit[], manner: string, loss: string | null]>([
  ["a person", [person], "seamless", null],
  ["a person with a widened arm", [person, ({ rig }) => (rig.cutout.parts[0]!.radii = [0.1, 0.1])], "limbs", "shape"],
  ["a person with painted weights", [person, paintWeights], "limbs", "shape"],
  ["a person who isn't verified", [], "arms", "joints"],
  ["a person without parts", [person, switchCutoutOff], "stiff", "cutout"],
  ["a person painted to bend without parts", [person, switchCutoutOff, paintWeights], "mesh", "cutout"],
  ["a person with a part off", [person, switchPartOff], "stiff", "part"],
  ["a dog", [dog], "postures", null],
  ["a dog whose parts are off", [dog, switchPartOff, switchCutoutOff], "postures", null],
  ["a dog with a hidden layer that is empty", [dog, addLayer({ visible: false }, false)], "postures", null],
  ["a dog with a hidden layer", [dog, addLayer({ visible: false }, true)], "mesh", "layer"],
  ["a dog with a paler layer", [dog, addLayer({ opacity: 0.95 }, true)], "mesh", "layer"],
  ["a dog with painted weights", [dog, paintWeights], "mesh", "weights"],
  [
    "a dog with a limit that is off",
    [dog, (to) => to.constraints.push({ ...HEAD_LIMIT, enabled: false })],
    "postures",
    null,
  ],
  ["a dog with a limit", [dog, ({ constraints }) => constraints.push(HEAD_LIMIT)], "mesh", "constraint"],
  ["a dog that no model has seen", [dog, ({ rig }) => (rig.automation.keypointSource = "heuristic")], "mesh", "joints"],
  ["a dog with painted weights and a part off", [dog, paintWeights, switchPartOff], "stiff", "part"],
])("draws %s as well as its rig allows, and says what has cost more", (_name, edits, manner, loss) => {
  expect(drawingAfter(...edits)).toMatchObject({ manner, loss });
});

it("tells a loss only where the photo moved better before", () => {
  // Seamless ranks above stiff, so only the step from whole to stiff names a loss. Stiff to stiff
  // gives null although that drawing has a loss of its own, and so does the way back.
  const [whole, stiff] = [drawingAfter(person), drawingAfter(person, switchPartOff)];
  expect([lossBetween(whole, stiff), lossBetween(stiff, stiff), lossBetween(stiff, whole)]).toEqual([
    "part",
    null,
    null,
  ]);
});
