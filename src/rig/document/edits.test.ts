/*
 * Checks what survives when a document is moved onto another skeleton or takes in the editor's
 * changes. Each test starts from a document that carries one recognisable edit of every kind, and
 * looks for those marks in the result. A freshly built copy of the same document shows that the
 * input was left unchanged.
 */
import { expect, it } from "vitest";
import { findPart } from "../cutout/cutout";
import { placeSkeletonInRegion } from "../fit/place-skeleton";
import { DEFAULT_HUMAN_RIG_SKELETON, QUADRUPED_SKELETON } from "../skeleton/presets";
import { applyRigEditorChanges, rebaseRigDocument } from "./edits";
import { isValidRigDocument } from "./rig-document";
import { HEAD_LIMIT, rigDocument } from "./rig-document.fixture";

const now = "2026-05-05T00:00:00.000Z";
const STROKE = { x: 0.3, y: 0.3, radius: 0.02, mode: "erase" } as const;
const NARROWER = placeSkeletonInRegion(DEFAULT_HUMAN_RIG_SKELETON, { x: 0.2, y: 0, width: 0.6, height: 1 });

/**
 * A function rather than a constant, so that a second call gives an untouched copy to compare
 * with.
 */
const edited = () =>
  rigDocument(({ rig, constraints, clips, editor }) => {
    rig.mesh.weightMode = "manual";
    // A weight set by hand on the first vertex, which recomputed weights would replace.
    rig.mesh.weights[0] = [{ boneId: "footR", weight: 1 }];
    Object.assign(findPart(rig.cutout, "hand-L")!, { enabled: false, radii: [0.1, 0.1], manualStrokes: [STROKE] });
    constraints.push(HEAD_LIMIT);
    clips[0]!.name = "Mine";
    Object.assign(editor, { lastSelectedBoneId: "handL", lastSelectedConstraintId: "limit" });
  });

it("keeps the user's work when rebasing onto the same bones", () => {
  const document = edited();
  // The order of the bones is turned round to show that only the set of ids counts.
  const reordered = { ...NARROWER, bones: NARROWER.bones.toReversed() };
  // The null must leave "handL" selected, while the zoom is taken over.
  const rebased = rebaseRigDocument(document, reordered, { now, editor: { lastSelectedBoneId: null, zoom: 2 } });
  const { constraints, clips, editor, rig } = document;
  expect(rebased).toMatchObject({ updatedAt: now, constraints, clips, editor: { ...editor, zoom: 2 } });
  expect(rebased.rig.mesh).toEqual(rig.mesh);
  expect(findPart(rebased.rig.cutout, "hand-L")).toMatchObject({ enabled: false, manualStrokes: [STROKE] });
  // The region starts at 0.2 and is 0.6 wide, so the hand lands at 0.356: the path follows the new
  // skeleton although the settings are old.
  expect(findPart(rebased.rig.cutout, "hand-L")?.path[0]?.x).toBeCloseTo(0.2 + 0.6 * 0.26);
  expect(document).toEqual(edited());
});

it("starts afresh on other bones", () => {
  const rebased = rebaseRigDocument(edited(), QUADRUPED_SKELETON, { now, species: "quadruped" });
  expect(isValidRigDocument(rebased)).toBe(true);
  expect(rebased).toMatchObject({
    rig: { mesh: { weightMode: "auto" }, cutout: { enabled: false, parts: [] } },
    editor: { lastSelectedBoneId: null, selectedClipId: "starter-breathe" },
  });
});

it("takes from the editor what it hands over and keeps the rest", () => {
  const document = edited();
  const changes = {
    ...document.rig.mesh,
    now,
    skeleton: NARROWER,
    layers: document.layers,
    constraints: [],
    editor: {},
  };
  const applied = applyRigEditorChanges(document, changes);
  expect(applied).toMatchObject({ constraints: [], clips: document.clips, rig: { skeleton: NARROWER } });
  expect(findPart(applied.rig.cutout, "hand-L")?.radii).toEqual([0.1, 0.1]);
  // An empty list removes the clips; leaving `clips` out, as above, keeps them.
  expect(applyRigEditorChanges(document, { ...changes, clips: [] }).clips).toEqual([]);
  expect(document).toEqual(edited());
});
