/*
 * Works through the rig editor as a user would, on a drawn person and on a drawn dog. The person's
 * rig is fitted, corrected by hand, given one keyed and one captured action, saved, and played
 * after a restart; the dog's is first refused for want of a model and then fitted. Drags are given
 * in fractions of the picture, and results are read from the stored rig document. The order
 * matters, since the later corrections start from the rig that the first save returned.
 */
import { mkdir, writeFile } from "node:fs/promises";
import { dirname, join } from "node:path";
import { expect, it } from "vitest";
import { animalRefusalTexts } from "../src/photo/animal/animal-refusal-texts";
import { drawnAnimalCharacter } from "../src/photo/animal/window/drawn-animal.fixture";
import { FETCHED_MODELS } from "../src/photo/models/fetched-models";
import { capturePanelTexts } from "../src/photo/rig-editor/texts/capture-panel-texts";
import { hintTexts } from "../src/photo/rig-editor/texts/hint-texts";
import { partPanelTexts } from "../src/photo/rig-editor/texts/part-panel-texts";
import { sampleClip } from "../src/rig/clips/stored-clips";
import { findPart } from "../src/rig/cutout/cutout";
import type { RigDocument } from "../src/rig/document/rig-document";
import { radians } from "../src/shell/numbers";
import { drawAnimal } from "../tools/drawn/animals";
import { keypointNetwork } from "../tools/drawn/keypoint-network";
import { openDesktop } from "./desktop.fixture";
import { filmPet, petCanvas } from "./pet-probes";
import { dragOnMat, openRigEditor, photoUser } from "./rig-editor-probes";

/** The drawn person in a wide frame: the arm on the left goes up by 55 degrees and back, the other down by 15. */
const VIDEO = join(import.meta.dirname, "raising-an-arm.webm");

it("corrects a photo's rig, keys and captures actions, and plays them from the menu after a restart", async () => {
  // So tall that the companion stands clear of the editor's window.
  const desktop = await openDesktop({ files: photoUser(), random: 0.5, viewport: { width: 1440, height: 1700 } });
  const editor = await openRigEditor(desktop);
  const button = (name: string) => editor.getByRole("button", { name, exact: true });
  const hint = (text: string) => editor.getByRole("status").getByText(text).waitFor({ timeout: 90_000 });
  // Returns the document as stored, not as the editor holds it. Waiting for the disabled undo
  // button makes sure that the editor has taken up the saved state before more edits are made.
  const save = async () => {
    await button("Save and apply").click();
    await hint("Saved.");
    // The history begins anew with the stored document.
    await button("↩ Undo").and(editor.locator(":disabled")).waitFor();
    return desktop.callBridge<RigDocument>("pet", "getRigDocument");
  };

  expect(await button("Save and apply").isDisabled()).toBe(true);
  await button("Auto rig").click();
  await editor.getByRole("button", { name: "Find joints and layers" }).click();
  await hint("Rigged with MediaPipe");
  const fitted = await save();
  const jointIn = ({ rig }: RigDocument, boneId: string) => {
    // Only the bind position is taken, in the same fractions of the picture that dragOnMat
    // expects. An unknown bone id fails here at once.
    const { bindX: x, bindY: y } = rig.skeleton.bones.find(({ id }) => id === boneId)!;
    return { x, y };
  };

  await button("Bones").click();
  const knee = jointIn(fitted, "shinR");
  // Moves the knee straight down by 0.03 of the picture's height. The check after saving allows a
  // difference below 0.005, so a knee that stayed in place would not pass.
  await dragOnMat(editor, knee, { ...knee, y: knee.y + 0.03 });
  await editor.getByText("Unsaved changes").waitFor();
  await button("Weights").click();
  await dragOnMat(editor, { x: 0.45, y: 0.35 }, { x: 0.55, y: 0.35 });
  await editor.getByText("painted weights").waitFor();
  // The panel's wording tells which weights are in force: one undo has to bring back the automatic
  // ones, and the redo the painted ones.
  await desktop.page.keyboard.press("Control+z");
  await editor.getByText("grid automatic weights").waitFor();
  await button("↪ Redo").click();
  await editor.getByText("painted weights").waitFor();

  // A piece of the thigh is given to the hand, and taken from it again.
  await button("Parts").click();
  await button("Hand, left").click();
  for (const tool of ["Add pixels", "Erase pixels"]) {
    await editor.getByRole("radio", { name: tool }).check();
    // Both tools draw the same stroke, so the erasing one has to end up last in the hand's list,
    // as is checked after saving.
    await dragOnMat(editor, { x: 0.41, y: 0.6 }, { x: 0.4, y: 0.62 });
  }

  await button("Actions").click();
  await button("+ New action").click();
  await editor.getByLabel("Name").fill("Hands up");
  await editor.getByLabel("Length (ms)").clear();
  // Typed key by key into the emptied field, with a fraction on purpose: 2800.4 has to be stored
  // as 2800.
  await editor.getByLabel("Length (ms)").pressSequentially("2800.4");
  // The order counts: the time is set to the middle first, the keyframe is made there, and the
  // turn then goes to the chosen bone in that keyframe.
  await editor.getByRole("slider", { name: "Timeline" }).fill("0.5");
  await button("+ Keyframe here").click();
  await editor.getByLabel("Bone to pose").selectOption({ label: "Upper arm, right" });
  await editor.getByLabel("Turn").fill("-120");

  await editor.getByRole("radio", { name: "From a video" }).check();
  await editor.locator('input[type="file"]').setInputFiles(VIDEO);
  await editor.getByLabel(capturePanelTexts.sampleRate.en).fill("5");
  // With no smoothing and moves at their own size, the captured angles can be compared directly
  // with those in the video.
  await editor.getByLabel("Smoothing").fill("0");
  await editor.getByLabel("Size of moves").fill("1");
  await button("Make the action").click();
  await hint("Action captured");

  const saved = await save();
  expect(jointIn(saved, "shinR").y).toBeCloseTo(knee.y + 0.03);
  expect(saved.rig.mesh.weightMode).toBe("manual");
  expect(findPart(saved.rig.cutout, "hand-L")!.manualStrokes.at(-1)).toMatchObject({ mode: "erase" });
  // Skips the clip that the rig had before; the two new ones follow in the order they were made.
  const [, keyed, captured] = saved.clips;
  expect(keyed).toMatchObject({ name: "Hands up", durationMs: 2800 });
  // Taken halfway through the action, where the arms are expected at their furthest.
  const { armL, armR } = sampleClip(captured!, 0.5).poses;
  // Clockwise, both: up on the left and down on the right.
  expect(Math.abs(armL!.rotation - radians(55))).toBeLessThan(radians(12));
  // The tolerance of 12 degrees accepts 3 to 27 here and 43 to 67 for the other arm, so the two
  // arms can't be mistaken for each other.
  expect(Math.abs(armR!.rotation - radians(15))).toBeLessThan(radians(12));

  await desktop.restart();
  await petCanvas(desktop, { "assets-ready": "true" }).waitFor();
  const film = await filmPet(desktop);
  // Found in the menu by name but recognized in the film by id, so frames of another action can't
  // count. One frame drawn in parts is enough.
  const played = async ({ id, name }: RigDocument["clips"][number]) => {
    await desktop.chooseFromPetMenu("All actions", "Rig and custom", "Custom actions", name);
    const frames = async () => (await film()).filter(({ state }) => state === `rig:${id}`);
    await expect.poll(frames).toContainEqual(expect.objectContaining({ figure: "skeleton parts" }));
  };
  await played(captured!);
  await played(keyed!);
});

it("leaves a dog's rig alone while its model is missing, and renews its parts once it is there", async () => {
  const { rig } = await drawnAnimalCharacter("dog");
  // The dog's picture replaces the person's, and its own rig replaces the unfitted one that
  // photoUser would supply.
  const desktop = await openDesktop({ files: { ...photoUser(drawAnimal("dog")), "pet-rig.json": rig! }, random: 0.5 });
  const editor = await openRigEditor(desktop);
  const button = (name: string) => editor.getByRole("button", { name, exact: true });
  const status = (text: string) => editor.getByRole("status").getByText(text).waitFor({ timeout: 90_000 });

  await button("Auto rig").click();
  await editor.getByRole("button", { name: "Find joints and layers" }).click();
  await status(animalRefusalTexts.modelMissing.en);
  // Nothing to undo means that the refused attempt left no change in the history.
  expect(await button("↩ Undo").isDisabled()).toBe(true);

  // Put in place while the app is running. The next press has to find it without a restart, so a
  // failed search for the model must not be remembered.
  const model = join(desktop.userData, "models", FETCHED_MODELS.animalPose);
  await mkdir(dirname(model), { recursive: true });
  await writeFile(model, keypointNetwork());
  await editor.getByRole("button", { name: "Find joints and layers" }).click();
  await status("Rigged with RTMPose");
  await button("Save and apply").click();
  await status(hintTexts.saved.en);
  const saved = await desktop.callBridge<RigDocument>("pet", "getRigDocument");
  expect(saved.rig.cutout).toMatchObject({ enabled: true, parts: { length: 16 } });
  await petCanvas(desktop, { figure: "skeleton animal" }).waitFor();

  await button("Parts").click();
  await editor.getByText(partPanelTexts.continuous.en).waitFor();
  // For the dog, the parts panel shows its text about a continuous figure and offers no
  // checkboxes.
  expect(await editor.getByRole("checkbox").count()).toBe(0);
});
