import { join } from "node:path";
import { expect, test } from "vitest";
import { openCloud } from "../services/cloud/stand-in.fixture";
import { FETCHED_MODELS } from "../src/photo/models/fetched-models";
import type { RigDocument } from "../src/rig/document/rig-document";
import { drawAnimal } from "../tools/drawn/animals";
import { keypointNetwork } from "../tools/drawn/keypoint-network";
import { drawPerson, PERSON_COLORS } from "../tools/drawn/person";
import { openCreator, press, previewCanvas, QUIET_USER, shareOf } from "./creator-probes";
import type { Desktop } from "./desktop";
import { openDesktop } from "./desktop.fixture";
import { layOutPackage } from "./packed-files.fixture";
import { filmPet, menuPathTo, petCanvas } from "./pet-probes";
import { choosePhoto, nextButton, reachPhase } from "./photo-probes";

/** Much of a photo's way is done by files that nothing else needs, so these tests run on what is packed. */
const appFolder = join(await layOutPackage(), "app");

/**
 * Leaves the creator at the person screen with nothing chosen; choosePhoto has to follow unless a
 * finished photo is still kept there.
 */
async function openPersonScreen(desktop: Desktop) {
  const creator = await openCreator(desktop);
  await creator.getByRole("button", { name: "Photo", exact: true }).click();
  await creator.getByRole("button", { name: "Person photo" }).click();
  return creator;
}

/** Confirms the preview, and returns the rig that has been stored. */
async function createCompanion(desktop: Desktop) {
  // The waits follow the flow: the preview has to have its assets before it is confirmed, and the
  // import window has to be gone and the pet drawn before the rig is read. Read any earlier, the
  // bridge could still answer with the rig of the companion before.
  const creator = desktop.window("import");
  await reachPhase(creator, "preview");
  await previewCanvas(creator, { "assets-ready": "true" }).waitFor();
  await nextButton(creator, "commit").click();
  await desktop.windowElement("import").waitFor({ state: "detached" });
  await petCanvas(desktop, { "sprite-pack": "disabled", "assets-ready": "true" }).waitFor();
  return (await desktop.callBridge<RigDocument>("pet", "getRigDocument")).rig;
}

test("a person before a busy background goes from the creator to the desktop, and stands, walks and waves", async () => {
  const desktop = await openDesktop({ appFolder, files: QUIET_USER, random: 0.5 });
  const creator = await openPersonScreen(desktop);
  await creator.getByRole("button", { name: "DASHSCOPE_API_KEY", disabled: true }).waitFor();
  await choosePhoto(desktop, drawPerson(0, { background: "busy" }));
  await nextButton(creator, "start").click();
  await reachPhase(creator, "preview");
  // The finished photo outlasts a look at another tab, and the window closes over it only when the user agrees.
  await creator.getByRole("button", { name: "Styled character" }).click();
  // Either label will do, since press takes a pattern. Declining leaves the finished photo in the
  // creator, where it is found again below.
  await press(creator, "(Save face and apply|Apply standard-face) companion");
  await press(creator.getByRole("dialog", { name: "Apply this look only?" }), "Keep editing");
  await desktop.pressClose("import");
  // This question is looked for on the page and not in the creator's frame, unlike the one before
  // it.
  await desktop.page.getByRole("button", { name: "Keep editing" }).click();
  await creator.getByRole("button", { name: "Photo", exact: true }).click();
  await creator.getByRole("button", { name: "Person photo" }).click();
  expect((await createCompanion(desktop)).cutout.automatedArticulationVerified).toBe(true);
  // Polled, because the canvas may report ready a moment before the shirt's colour fills enough of
  // it.
  await expect.poll(() => shareOf(petCanvas(desktop), PERSON_COLORS.shirt)).toBeGreaterThan(0.15);

  const film = await filmPet(desktop);
  // Keeps the frames of one state in which the skeleton drew the figure, as a mesh or in parts, so
  // that frames drawn in another way can't pass for the rigged person.
  const framesOf = async (state: string) =>
    (await film()).filter((frame) => frame.state === state && /^skeleton (mesh|parts)/.test(frame.figure));
  await expect.poll(() => framesOf("idle")).not.toEqual([]);
  const [standing] = await framesOf("idle");
  // Upright, and without the room around it.
  expect(standing!.bottom - standing!.top).toBeGreaterThan(200);
  expect(standing!.solid).toBeLessThan(0.15);
  for (const state of ["skeletalWave", "skeletalWalk"]) {
    const countOutlines = async () => {
      // A slow machine may show a short action in a single frame; then it is asked for again.
      const isPlaying = (await petCanvas(desktop, { state }).count()) > 0;
      if (!isPlaying) await desktop.chooseFromPetMenu(...menuPathTo(state, "en"));
      // Counts different outlines, not frames. Three frames with the edges 10–50, 10–50 and 12–52
      // and equal solid values give two outlines, which is enough to show movement; a figure that
      // stands still stays at one however long it is filmed.
      return new Set((await framesOf(state)).map(({ left, right, solid }) => [left, right, solid].join())).size;
    };
    await expect.poll(countOutlines, { interval: 500 }).toBeGreaterThan(1);
  }
});

test("an animal in the person screen is carried over, and becomes a companion there", async () => {
  // A drawn network is laid where the fetched animal model is expected, so the pose is found
  // without a download.
  const files = { ...QUIET_USER, [`models/${FETCHED_MODELS.animalPose}`]: keypointNetwork() };
  const desktop = await openDesktop({ appFolder, files, random: 0.5 });
  const creator = await openPersonScreen(desktop);
  await choosePhoto(desktop, drawAnimal("dog", { facing: "right", background: "#cfe0ee" }));
  await nextButton(creator, "start").click();
  // The run ends in the ready phase and not in a preview, because the person screen hands an
  // animal on.
  await reachPhase(creator, "ready");
  await creator.getByRole("button", { name: "Switch to Photo · Pet" }).click();
  await creator.getByRole("heading", { name: "Animal photo modeling" }).waitFor();
  // Started without choosing a file again: the photo has to have come along with the switch.
  await nextButton(creator, "start").click();
  expect((await createCompanion(desktop)).species).toBe("quadruped");
});

test("a pose that can't be rigged becomes a companion by one paid request, sent at the tick", async () => {
  const cloud = await openCloud();
  const desktop = await openDesktop({ appFolder, files: QUIET_USER, env: cloud.env, random: 0.5 });
  const creator = await openPersonScreen(desktop);
  await creator.getByRole("button", { name: "Generate a standard pose", pressed: true }).waitFor();
  // The standard pose is selected at first. Choosing the original photo makes the app try to rig
  // this pose as it is, which is what has to fail here.
  await creator.getByRole("button", { name: "Use the original photo" }).click();
  await choosePhoto(desktop, drawPerson(-62, { background: "busy" }));
  await nextButton(creator, "start").click();
  await reachPhase(creator, "ready");
  expect(await creator.getByRole("status").textContent()).toContain("not a complete X-pose");
  expect(cloud.paid).toHaveLength(0);

  // The promise's resolver is brought out, so that the test decides when the cloud answers. The
  // executor runs at once, so the empty function is replaced before anything can call it.
  let sendPicture = () => {};
  const isSent = new Promise<void>((resolve) => (sendPicture = resolve));
  cloud.failNext({ until: () => isSent });
  // The tick alone sends the paid request; no other button is pressed before the generating phase.
  await creator.getByRole("checkbox").click();
  await reachPhase(creator, "generating");
  await nextButton(creator, "cancel").click();
  await creator.getByRole("button", { name: "Keep it" }).click();
  // Released only after the cancel question has been answered. An earlier picture could end the
  // generating phase before the cancel button is pressed.
  sendPicture();
  await reachPhase(creator, "preview");
  // A picture that is paid for outlives the process, and is shown again where it was made.
  await desktop.quit("SIGKILL");
  await desktop.start();
  await openPersonScreen(desktop);
  expect((await createCompanion(desktop)).cutout.automatedArticulationVerified).toBe(true);
  // Still one after the restart and the commit, so the kept picture was used and not bought again.
  expect(cloud.paid).toHaveLength(1);
});
