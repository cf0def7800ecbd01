/*
 * Tests the editor's model together with the edits and canvas gestures it applies, without
 * rendering a panel. `openEditor` builds a model on a manual clock with a mocked host, and its
 * `drag` sends points of the picture through the same press, move and commit as a real gesture.
 * The tests then read `editor.state`, or the calls the host received. Several compare by identity
 * with `toBe`, because the model detects unsaved edits by comparing rig objects.
 */
import { describe, expect, it, vi } from "vitest";
import { createCustomClip, sampleClip } from "../../../rig/clips/stored-clips";
import { createAnimalSegmentCutout } from "../../../rig/cutout/animal-cutout";
import { findPart } from "../../../rig/cutout/cutout";
import type { RigDocument } from "../../../rig/document/rig-document";
import { rigDocument } from "../../../rig/document/rig-document.fixture";
import { bindPoint } from "../../../rig/skeleton/definition";
import { DEFAULT_SKELETON_BY_SPECIES, QUADRUPED_SKELETON } from "../../../rig/skeleton/presets";
import { diskTexts } from "../../../shell/disk-texts";
import { Failure } from "../../../shell/failure";
import { ManualFrameClock } from "../../../shell/frame-clock.fixture";
import type { Point } from "../../../shell/geometry";
import { starPicture, starRig } from "../../commit/star-figure.fixture";
import { boneName } from "../bone-names";
import { movePointer, pressCanvas, turnWheel } from "../canvas-gestures";
import { layoutOf, onCanvas, sceneOf } from "../canvas-scene";
import { canRedo, canUndo } from "../edit-history";
import { byId, type EditorMode, selectedClip, selectedPart } from "../editor-state";
import {
  addClip,
  addKeyframeAtTime,
  changeClip,
  deleteClip,
  deleteKeyframe,
  poseBone,
  togglePlayback,
} from "../edits/clip-edits";
import { addRotationLimit, addTwoBoneIk, changeConstraint } from "../edits/constraint-edits";
import { addLayer, changeLayer, deleteLayer, moveLayer } from "../edits/layer-edits";
import { changePart, repairCutoutSeams, setPartWidth } from "../edits/part-edits";
import { hintTexts } from "../texts/hint-texts";
import { RigEditorModel } from "./rig-editor-model";

/**
 * Starts each test with a model of its own, in the given mode, which decides what a press on the
 * canvas does.
 */
function openEditor(mode: EditorMode, document = rigDocument()) {
  // Frames pass only when a test calls `clock.run`, so playback never depends on real time.
  const clock = new ManualFrameClock();
  // Both calls succeed unless a test makes them reject. Having `onPreviewClip` at all is what
  // makes playing on the pet possible.
  const host = { onSave: vi.fn(async (_: RigDocument) => {}), onPreviewClip: vi.fn(async () => {}) };
  const editor = new RigEditorModel(document, host, { clock, now: () => 1e12, random: Math.random });
  editor.switchMode(mode);
  /** Through points of the picture. */
  const drag = (first: Point, ...others: Point[]) => {
    // Taken once before the press, so that all points of one drag are converted with the same
    // layout.
    const layout = layoutOf(editor.state);
    editor.adjust(pressCanvas(onCanvas(first, layout)));
    for (const point of others) editor.adjust(movePointer(onCanvas(point, layout)));
    // Ends the gesture and records it, so a whole drag is at most one step however many points it
    // has.
    editor.commit();
  };
  // The joint's place in the skeleton at rest. Poses and IK don't show here; tests of those read
  // `sceneOf` instead.
  const joint = (id: string) => bindPoint(byId(editor.state.rig.skeleton.bones, id)!);
  // The first snapshot is the start and isn't counted. Steps that were undone still count until a
  // new edit drops them.
  const steps = () => editor.state.history.snapshots.length - 1;
  return { editor, host, clock, drag, joint, steps };
}

const MIDDLE = { x: 0.5, y: 0.37 };

it("keeps a person verified whose knee is nudged, not one whose hand leaves the photo, and again once it is back", async () => {
  const star = starRig();
  const { editor, drag, joint } = openEditor("bones", { ...star, image: { ...star.image, hasAlpha: true } });
  const { pixels } = starPicture();
  // Without a picture to read, saving skips the grading and the person would stay unverified.
  editor.takePicture({ width: pixels.width, height: pixels.height }, () => pixels);
  const moveAndSave = async (boneId: string, to: Point) => {
    drag(joint(boneId), to);
    // Saving returns the graded document but doesn't put it into the editor, so the state's own
    // flag stays false through all three moves.
    expect(editor.state.rig.cutout.automatedArticulationVerified).toBe(false);
    const saved = (await editor.saveRig())!;
    return [saved.rig.cutout.automatedArticulationVerified, editor.state.hint.text];
  };
  // Remembered before anything moves, as the place to which the hand returns at the end.
  const hand = joint("handL");
  expect(await moveAndSave("shinL", { x: 0.365, y: 0.71 })).toEqual([true, hintTexts.saved]);
  expect(await moveAndSave("handL", { x: 0.2, y: 0.6 })).toEqual([false, hintTexts.savedGentler]);
  expect(await moveAndSave("handL", hand)).toEqual([true, hintTexts.saved]);
  // Changing the mode leaves the rig as it was saved, so the hint about saving may stay. The
  // opacity below changes the rig and sends the hint away.
  editor.switchMode("layers");
  expect(editor.state.hint.text).toBe(hintTexts.saved);
  editor.adjust(changeLayer({ opacity: 0.5 }));
  expect(editor.state.hint.text).toBe(hintTexts.ready);
});

it("says after saving what a part that was switched off has cost", async () => {
  const { editor } = openEditor("parts", starRig());
  editor.edit(changePart({ enabled: false }));
  await editor.saveRig();
  expect(editor.state.hint.text).toBe(hintTexts.savedStiff);
  // A new edit, not an undo: the hint goes although the part is as it was before.
  editor.edit(changePart({ enabled: true }));
  expect(editor.state.hint.text).toBe(hintTexts.ready);
});

describe("the history", () => {
  it("takes back a slider that is still held, and forgets what could be redone after a new edit", () => {
    const { editor } = openEditor("layers");
    // Both are asked with the current rig as well as the history, so a change that isn't recorded
    // yet counts as something to undo.
    const can = () => [canUndo, canRedo].map((ask) => ask(editor.state.history, editor.state.rig));
    const opacity = () => editor.state.rig.layers[0]!.opacity;
    expect(can()).toEqual([false, false]);
    // Two changes without a commit. `undo` records them first as one step, so it goes from 0.5
    // straight back to 1 and never stops at 0.8.
    for (const value of [0.8, 0.5]) editor.adjust(changeLayer({ opacity: value }));
    editor.undo();
    expect([opacity(), ...can()]).toEqual([1, false, true]);
    editor.redo();
    expect(opacity()).toBe(0.5);
    editor.undo();
    // Made after an undo, this replaces the step to 0.5, which can no longer be redone.
    editor.edit(changeLayer({ visible: false }));
    expect([opacity(), ...can()]).toEqual([1, true, false]);
  });

  // With 79 edits the start is still among the snapshots and the opacity returns to 1. One edit
  // more pushes the start out, so the oldest state left is that of the first edit, 0 / 100 = 0.
  it.each([
    [79, 1],
    [80, 0],
  ])("goes back over %i edits to an opacity of %i", (edits, oldest) => {
    const { editor } = openEditor("layers");
    for (let edit = 0; edit < edits; edit++) editor.edit(changeLayer({ opacity: edit / 100 }));
    for (let edit = 0; edit < edits; edit++) editor.undo();
    expect(editor.state.rig.layers[0]!.opacity).toBe(oldest);
  });

  it("starts again from a newer document only, and has edits to lose until then, or until they are undone", () => {
    const { editor, steps } = openEditor("layers");
    editor.edit(addLayer("extra", "Extra"));
    editor.undo();
    // Undoing brings back the stored rig object itself, which is what `hasUnsavedEdits` compares.
    expect(editor.hasUnsavedEdits).toBe(false);
    editor.redo();
    // Has the same `rigId` and `updatedAt` as the open document, so `open` returns early and the
    // edit survives.
    editor.open(rigDocument());
    expect([steps(), editor.hasUnsavedEdits]).toEqual([1, true]);
    // Another `updatedAt` is enough to start again: the history is empty, the extra layer is gone
    // and the selection is back on the base.
    editor.open(rigDocument(undefined, { now: 5 }));
    expect([
      steps(),
      editor.hasUnsavedEdits,
      editor.state.rig.layers.length,
      editor.state.view.selectedLayerId,
    ]).toEqual([0, false, 1, "base"]);
  });
});

describe("the canvas", () => {
  it("drags a bone as one step, no further than the picture's edge, with weights and cut following", () => {
    const { editor, drag, joint, steps } = openEditor("bones");
    const before = editor.state.rig;
    // A press without a move selects the bone but changes no rig, so no step is recorded.
    drag(joint("forearmL"));
    expect([editor.state.view.lastSelectedBoneId, steps()]).toEqual(["forearmL", 0]);
    // The last point lies left of the picture: x is held at 0 instead of -0.2, while y keeps its
    // 0.4.
    drag(joint("forearmL"), { x: 0.1, y: 0.3 }, { x: -0.2, y: 0.4 });
    expect(joint("forearmL")).toEqual({ x: 0, y: expect.closeTo(0.4) });
    expect(findPart(editor.state.rig.cutout, "forearm-L")!.path[0]!.x).toBeCloseTo(0);
    expect(editor.state.rig.weights).not.toEqual(before.weights);
    editor.undo();
    // The same object, not just an equal one: a single undo takes back joint, weights and cut
    // together.
    expect(editor.state.rig).toBe(before);
  });

  // `handR` and `weaponGrip` share one point here. A plain press finds the hand; once the grip is
  // selected, the same press drags the grip and leaves the hand at 0.74.
  it("takes the earlier of two bones in one place, unless the other is selected", () => {
    const { editor, drag, joint } = openEditor("bones");
    drag(joint("handR"));
    expect(editor.state.view.lastSelectedBoneId).toBe("handR");
    editor.show({ view: { lastSelectedBoneId: "weaponGrip" } });
    drag(joint("handR"), { x: 0.9, y: 0.9 });
    expect([joint("weaponGrip").x, joint("handR").x]).toEqual([expect.closeTo(0.9), 0.74]);
    // Far from any joint, so the press clears the selection.
    drag({ x: 0.05, y: 0.9 });
    expect(editor.state.view.lastSelectedBoneId).toBeNull();
  });

  it("paints weights only on the picture, and keeps them when a bone is dragged", () => {
    const { editor, drag, joint, steps } = openEditor("weights");
    // Starts and ends left of the picture, so nothing is painted. The next stroke starts there too
    // but reaches the figure, and only then do the weights become manual.
    drag({ x: -0.02, y: 0.5 });
    expect(steps()).toBe(0);
    drag({ x: -0.02, y: 0.5 }, MIDDLE);
    const { weights, weightMode } = editor.state.rig;
    expect([weightMode, steps()]).toEqual(["manual", 1]);
    editor.switchMode("bones");
    drag(joint("head"), MIDDLE);
    // Manual weights keep their identity through a bone drag, whereas the automatic ones in the
    // test above were worked out anew.
    expect(editor.state.rig.weights).toBe(weights);
  });

  it("leaves no gaps in a quick stroke of the mask, and adds nothing for one that stays in place", () => {
    const { editor, drag } = openEditor("parts");
    editor.show({ view: { brushRadius: 0.02 }, tools: { partTool: "erase" } });
    // Moves of 0.001 are far below the brush radius of 0.02, so only the press leaves a stroke.
    drag(MIDDLE, { x: 0.501, y: 0.37 }, { x: 0.502, y: 0.37 });
    expect(selectedPart(editor.state)!.manualStrokes).toHaveLength(1);
    // A single move over 0.195 brings the total from 1 to 22. That is 21 dabs with about 0.01
    // between them, half the radius, so they overlap.
    drag({ x: 0.2, y: 0.5 }, { x: 0.395, y: 0.5 });
    expect(selectedPart(editor.state)!.manualStrokes).toHaveLength(22);
  });

  it("bends a limb to where its IK target is dragged", () => {
    const { editor, drag, joint } = openEditor("constraints");
    // Selects the hand, which the new constraint is then made for.
    drag(joint("handL"));
    editor.edit(addTwoBoneIk("ik"));
    drag(joint("handL"), { x: 0.15, y: 0.3 });
    // `sceneOf` gives the joints after constraints, in canvas coordinates, so the target has to be
    // converted before they can be compared.
    const { joints, layout } = sceneOf(editor.state);
    const { x, y } = onCanvas({ x: 0.15, y: 0.3 }, layout);
    expect(joints.get("handL")).toEqual({ x: expect.closeTo(x, 1), y: expect.closeTo(y, 1) });
  });

  // Twenty steps are enough to run into either limit, 0.5 when zooming out and 5 when zooming in.
  // A delta of 0 must not count as a direction.
  it.each([
    [0, 1],
    [1, 0.5],
    [-1, 5],
  ])("ends twenty wheel steps of %i at a zoom of %f", (deltaY, zoom) => {
    const { editor } = openEditor("bones");
    for (let step = 0; step < 20; step++) editor.adjust(turnWheel(deltaY));
    expect(editor.state.view.zoom).toBe(zoom);
  });
});

it("moves layers within their list, and gives a deleted one's triangles back to the base", () => {
  const { editor, drag } = openEditor("layers");
  const order = () => editor.state.rig.layers.map(({ id }) => id);
  editor.edit(addLayer("extra", "Extra"));
  // Paints triangles onto the new layer, so that deleting it has something to hand back.
  drag(MIDDLE);
  expect(editor.state.rig.triangleLayerIds).toContain("extra");
  // The last step would move the layer past the front of the list and has no effect.
  for (const step of [1, -1, -1] as const) editor.edit(moveLayer(step));
  expect(order()).toEqual(["extra", "base"]);
  // The second deletion meets the only layer left, which stays.
  for (let times = 0; times < 2; times++) editor.edit(deleteLayer);
  expect([order(), [...new Set(editor.state.rig.triangleLayerIds)]]).toEqual([["base"], ["base"]]);
});

describe("mending seams", () => {
  it("widens a thinned leg again, but not one that was painted", () => {
    const { editor, drag } = openEditor("parts");
    const widths = () => ["thigh-L", "thigh-R"].map((id) => findPart(editor.state.rig.cutout, id)!.radii[0]);
    // The width before any edit, which mending should restore.
    const [automatic] = widths();
    for (const selectedPartId of ["thigh-L", "thigh-R"]) {
      editor.show({ tools: { selectedPartId, partTool: "add" } });
      editor.edit(setPartWidth(0, 0.01));
    }
    // The loop leaves `thigh-R` selected, so the stroke belongs to that part alone. Mending then
    // restores the left thigh and leaves the painted right one at 0.01.
    drag(MIDDLE);
    editor.edit(repairCutoutSeams);
    expect(widths()).toEqual([automatic, 0.01]);
  });

  it("only raises an animal's clearing ranges", () => {
    const cutout = createAnimalSegmentCutout(QUADRUPED_SKELETON, "quadruped");
    const animal = rigDocument(({ rig }) => Object.assign(rig, { cutout }), {
      species: "quadruped",
      skeleton: QUADRUPED_SKELETON,
    });
    const { editor } = openEditor("parts", animal);
    editor.edit(repairCutoutSeams);
    // Built from the parts as they were before, so a change to any other field, such as a width,
    // would fail the test too.
    expect(editor.state.rig.cutout.parts).toEqual(
      cutout.parts.map((part) => ({ ...part, cutRadiusScale: 1.16, clearsBody: true })),
    );
  });
});

describe("clips", () => {
  it("bend an animal's limbs too, as far as the desktop does", () => {
    const animal = rigDocument(undefined, { species: "quadruped", skeleton: QUADRUPED_SKELETON });
    const { editor } = openEditor("motion", animal);
    editor.show({ view: { lastSelectedBoneId: "tailMid", timelineTime: 0.5 } });
    // Gives `poseBone` a keyframe at 0.5 to work on.
    editor.edit(addKeyframeAtTime(editor.newId("key")));
    const bend = (rotation: number) => {
      editor.edit(poseBone({ rotation }));
      return sceneOf(editor.state).joints.get("tailTip");
    };
    // The tip is a different bone from the one that is posed, so this shows the rotation being
    // carried along the tail.
    expect(bend(0.4)).not.toEqual(bend(0));
  });

  it("get a keyframe that changes nothing until it is posed, and never lose their ends", () => {
    const { editor } = openEditor("motion");
    const starter = selectedClip(editor.state)!;
    const keyAt = (timelineTime: number) => {
      editor.show({ view: { timelineTime } });
      editor.edit(addKeyframeAtTime(editor.newId("key")));
    };
    keyAt(0.03);
    // The new keyframe takes the pose the clip already had at 0.03, so sampling there gives the
    // same as before.
    expect(sampleClip(selectedClip(editor.state)!, 0.03)).toEqual(sampleClip(starter, 0.03));

    editor.edit(addClip(createCustomClip("Mine", 0, Math.random)));
    const times = () => selectedClip(editor.state)!.keyframes.map(({ time }) => time);
    // Only 0.5 adds a keyframe: there is one at 0 already, and 0.5005 is too close to 0.5 to get
    // its own.
    for (const time of [0, 0.5, 0.5005]) keyAt(time);
    editor.show({ view: { lastSelectedBoneId: "armL", timelineTime: 0.9 } });
    editor.edit(poseBone({ rotation: 1 }));
    // Sampled at the time the state holds after the edit, since posing may move it. The times
    // below show that posing at 0.9 added no keyframe.
    expect(sampleClip(selectedClip(editor.state)!, editor.state.view.timelineTime).poses.armL?.rotation).toBe(1);
    expect(times()).toEqual([0, 0.5, 1]);
    // Removes the inner keyframe. The second deletion, with the end at 1 chosen, does nothing.
    editor.edit(deleteKeyframe);
    keyAt(1);
    editor.edit(deleteKeyframe);
    expect(times()).toEqual([0, 1]);
    // The first round deletes the added clip; the second finds only the starter, and a rig keeps
    // its last clip.
    for (let times = 0; times < 2; times++) editor.edit(deleteClip);
    expect(editor.state.rig.clips.map(({ id }) => id)).toEqual([starter.id]);
  });

  // Playing from the end starts again at 0. After 1500 ms of a 1000 ms clip, one that loops has
  // wrapped round to 0.5 and still plays, while the other has stopped at 1.
  it.each([
    [false, 1],
    [true, 0.5],
  ])("play from the start again when at their end; looping: %s", (loop, time) => {
    const { editor, clock } = openEditor("motion");
    editor.edit(changeClip({ loop, durationMs: 1000 }));
    editor.show({ view: { timelineTime: 1 } });
    editor.adjust(togglePlayback);
    clock.run(1500);
    // One decimal of precision leaves room for the length of a frame.
    expect([editor.state.view.timelineTime, editor.state.tools.isPlaying]).toEqual([expect.closeTo(time, 1), loop]);
    editor.switchMode("bones");
    expect(editor.state.tools.isPlaying).toBe(false);
  });
});

describe("saving", () => {
  it("is offered for a document that isn't stored yet, until it is", async () => {
    const world = { clock: new ManualFrameClock(), now: () => 1e12, random: Math.random };
    // The last argument says that the document isn't stored, so there are unsaved edits before
    // anything is changed.
    const editor = new RigEditorModel(rigDocument(), { onSave: async () => {} }, world, false);
    expect(editor.hasUnsavedEdits).toBe(true);
    // `saveRig` alone doesn't mark the rig as stored. That happens when the saved document, with
    // its new `updatedAt`, is opened again.
    editor.open((await editor.saveRig())!);
    expect(editor.hasUnsavedEdits).toBe(false);
  });

  it("stores the rig before it is played on the pet", async () => {
    const { editor, host } = openEditor("motion");
    editor.adjust(changeClip({ name: "Hello" }));
    // Playing begins a save at once and makes the model busy, so the second save returns null. The
    // host is therefore called once, and the change of name, still pending, is recorded before it
    // is stored.
    await Promise.all([editor.playClipOnPet(), editor.saveRig()]);
    const saved = expect.objectContaining({ clips: [expect.objectContaining({ name: "Hello" })] });
    expect(host.onSave).toHaveBeenCalledExactlyOnceWith(saved);
    expect(host.onPreviewClip).toHaveBeenCalledExactlyOnceWith(saved, "starter-wave");
  });

  // A `minRotation` of 3 lies above the limit's maximum, so the document is found invalid before
  // the host is called. In the other cases the limits are fine and the host itself rejects.
  it.each([
    ["crossed limits", 3, null, hintTexts.invalid],
    ["a rig that is too large", 0, new Failure("rig-too-large"), hintTexts.tooLarge],
    ["a full disk", 0, new Failure("disk-full"), diskTexts["disk-full"]],
    ["anything else", 0, new Error("Busy"), hintTexts.saveFailed],
  ])("says why it fails for %s, and keeps the edits", async (_, minRotation, failure, text) => {
    vi.spyOn(console, "error").mockImplementation(() => {});
    const { editor, host } = openEditor("constraints");
    if (failure) host.onSave.mockRejectedValue(failure);
    editor.show({ view: { lastSelectedBoneId: "head" } });
    // Both are for the same bone. Only the first is kept, as the expected state shows.
    for (const id of ["first", "second"]) editor.edit(addRotationLimit(id));
    editor.edit(changeConstraint({ minRotation }));
    // Goes through playing instead of saving directly, to show as well that a failed save never
    // reaches the pet.
    await editor.playClipOnPet();
    expect(editor.state).toMatchObject({
      busy: null,
      hint: { text, isFailure: true },
      rig: { constraints: [{ id: "first" }] },
    });
    expect([host.onSave.mock.calls.length, host.onPreviewClip.mock.calls.length]).toEqual([failure ? 1 : 0, 0]);
  });
});

it("drops what a task has made when another document arrived meanwhile", async () => {
  const { editor } = openEditor("automation");
  const hints = { started: hintTexts.preparingModels, failed: hintTexts.riggingFailed };
  // Not awaited yet: the task is under way when the other document arrives, and opening that
  // aborts it.
  const result = editor.run("auto-rigging", hints, async () => "bones");
  editor.open(rigDocument(undefined, { rigId: "another" }));
  // The task did produce "bones", but the signal is checked after it ends, so the result is
  // dropped and null returned.
  expect([await result, editor.state.busy]).toEqual([null, null]);
});

it("has a name of its own for every bone of every species", () => {
  for (const { bones } of Object.values(DEFAULT_SKELETON_BY_SPECIES)) {
    const names = bones.map(({ id }) => boneName("ja", id));
    // Lists the names that contain Latin small letters, as a bare bone id would, and those already
    // used by an earlier bone of the species. The same name in two species is fine.
    expect(names.filter((name, index) => /[a-z]/.test(name) || names.indexOf(name) !== index)).toEqual([]);
  }
});
