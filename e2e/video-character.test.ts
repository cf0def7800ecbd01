import { join } from "node:path";
import type { FrameLocator, Locator } from "playwright-core";
import { expect, it } from "vitest";
import { openCloud } from "../services/cloud/stand-in.fixture";
import { breathingVideo } from "../services/cloud/video/breathing-video";
import type { UltraVideoActionPack } from "../src/video-actions/records/video-pack";
import { drawPerson } from "../tools/drawn/person";
import { openCreator, press, previewCanvas, QUIET_USER } from "./creator-probes";
import { openDesktop } from "./desktop.fixture";

/** Five seconds of green screen. From the second on, the drawn person stands before it and waves, in a blue shirt. */
const WAVING = join(import.meta.dirname, "waving-person.webm");
const OVER_AN_HOUR = join(import.meta.dirname, "over-an-hour.webm");
/** The models and the decoder take many times as long on a busy machine. */
const SLOW = { timeout: 120_000 };

const file = (name: string, mimeType: string, buffer: Buffer) => ({ name, mimeType, buffer });

/**
 * The button only tells when the studio is ready for a file. The file goes straight to the hidden
 * input, so no system dialog opens. It may be a path or a file made in memory.
 */
async function pick(studio: FrameLocator, button: string, picked: Parameters<Locator["setInputFiles"]>[0]) {
  await studio.getByRole("button", { name: button, disabled: false }).first().waitFor(SLOW);
  await studio.locator("input[type=file]").first().setInputFiles(picked);
}

const says = (studio: FrameLocator, text: string) => studio.getByRole("alert").filter({ hasText: text }).waitFor(SLOW);

/** The shares of the canvas that are covered at all, and that show the green shirt without a hole. */
function colorsOf(canvas: Locator) {
  return canvas.evaluate((element: HTMLCanvasElement) => {
    const { data } = element.getContext("2d")!.getImageData(0, 0, element.width, element.height);
    const counts = { covered: 0, shirt: 0 };
    for (let offset = 0; offset < data.length; offset += 4) {
      const [red = 0, green = 0, blue = 0, alpha = 0] = data.subarray(offset, offset + 4);
      // Faint remains at the edges don't count as covered.
      if (alpha < 32) continue;
      counts.covered++;
      // The photo's shirt, #228b22, passes as 139 > 2 * 34. A half transparent pixel doesn't, so a
      // shirt that was keyed away along with the screen lowers this share.
      if (alpha === 255 && green > 2 * Math.max(red, blue)) counts.shirt++;
    }
    const pixels = data.length / 4;
    return { covered: counts.covered / pixels, shirt: counts.shirt / pixels };
  });
}

it("makes a video character from a photo, and adds a clip of the user's own", async () => {
  const cloud = await openCloud();
  const desktop = await openDesktop({ files: QUIET_USER, env: cloud.env });
  // The shirt is green on purpose: removing a green screen must not make holes in it.
  const photo = drawPerson(-10, { background: "#fafafa", shirt: "#228b22" });
  const studio = await openCreator(desktop);
  await studio.getByRole("button", { name: "Ultra Video" }).press("Enter");

  await pick(studio, "Choose photo", file("me.png", "image/png", photo));
  await studio.getByRole("button", { name: "Person photo", disabled: false }).press("Enter", SLOW);
  await press(studio, "Create character");
  await studio.getByRole("button", { name: "Confirm and continue" }).press("Enter", SLOW);

  await studio.getByText("Paid: 5 seconds of 720P video").waitFor();
  // The price is on show, but nothing may be paid before the user has confirmed and asked for the
  // action.
  expect(cloud.paid).toEqual([]);
  await studio.getByRole("checkbox", { name: "Confirm use of this character" }).press("Space");
  await press(studio, "Create desktop action");
  await desktop.windowElement("import").waitFor({ state: "detached", ...SLOW });

  const pet = desktop.window("pet");
  const video = pet.locator("[data-action-id] canvas");
  await expect.poll(async () => (await colorsOf(video)).shirt, SLOW).toBeGreaterThan(0.03);
  // If the background had stayed, nearly the whole canvas would be covered.
  expect((await colorsOf(video)).covered).toBeLessThan(0.3);

  await desktop.chooseFromTray("Manage Ultra video actions");
  await studio.getByRole("radio", { name: "Upload video" }).press("Space");
  // The name and type claim a video, so only an attempt to read it can tell that it is none.
  await pick(studio, "Choose video", file("notes.mp4", "video/mp4", Buffer.from("Nothing but words in here.")));
  await says(studio, "That video can’t be played");
  await pick(studio, "Choose video", OVER_AN_HOUR);
  await says(studio, "That video is longer than an hour");

  async function save(): Promise<void> {
    // Space toggles the box, so this relies on it being empty before each attempt. Consent given
    // for one try must not carry over to the next.
    await studio.getByRole("checkbox", { name: "I may use and edit this video", disabled: false }).press("Space", SLOW);
    await press(studio, "Check and save action");
  }
  // Made from the photo with its pale background, so it plays well but has no green to remove.
  await pick(studio, "Choose video", file("wall.mp4", "video/mp4", await breathingVideo(photo, 2)));
  await studio.getByRole("textbox", { name: "Name this action" }).fill("Happy wave", SLOW);
  await save();
  await says(studio, "This video has no clean green screen");

  await pick(studio, "Choose another video", WAVING);
  await studio.getByText("waving-person.webm").waitFor(SLOW);
  await studio.getByRole("checkbox", { name: "Loop" }).press("Space");
  await save();
  // Untrimmed, the clip begins with a second of bare screen.
  await says(studio, "subject is missing from some frames");
  // From 1.1 to 4.9 the person is in every frame, as the clip shows them from second 1 to second
  // 5.
  await studio.getByRole("slider", { name: "Start" }).fill("1.1");
  await studio.getByRole("spinbutton", { name: "End" }).fill("4.9");
  await save();
  await studio.getByText("“Happy wave” is saved").waitFor(SLOW);
  await desktop.closeWindow("import");

  const { actions } = await desktop.callBridge<UltraVideoActionPack>("pet", "getUltraVideoActionPack");
  // The list must have exactly these two entries in this order, so none of the refused clips was
  // saved.
  expect(actions).toMatchObject([
    { loop: true, quality: { status: "passed" }, runtimeAsset: { mimeType: "video/mp4" } },
    { displayName: "Happy wave", trim: { startSeconds: 1.1, endSeconds: 4.9 }, quality: { status: "passed" } },
  ]);
  const [idle, wave] = actions.map(({ actionId }) => pet.locator(`[data-action-id="${actionId}"]`));
  // The new action plays right after it was saved, without being chosen.
  await wave!.waitFor();
  await desktop.chooseFromPetMenu("Return to default video");
  await idle!.waitFor();
  await desktop.chooseFromPetMenu("All video actions", "Happy wave");
  await wave!.waitFor();
  await expect.poll(async () => (await colorsOf(video)).covered, SLOW).toBeGreaterThan(0.05);

  await desktop.chooseFromPetMenu("Character and display", "Switch companion mode");
  // Until the preview is assembled, the button may be disabled again at any moment.
  await previewCanvas(studio, { "assets-ready": "true" }).waitFor(SLOW);
  await press(studio, "Apply standard-face companion");
  await video.waitFor({ state: "detached", ...SLOW });
  await desktop.windowElement("import").waitFor({ state: "detached" });
  await openCreator(desktop);
  await studio.getByRole("button", { name: "Ultra Video" }).press("Enter");
  await press(studio, "Keep this character");
  await press(studio, "Put back on the desktop");
  await idle!.waitFor(SLOW);
  // Only the first action was paid for. The user's own clip, the switch of modes and the return to
  // the character cost nothing.
  expect(cloud.paid).toHaveLength(1);
});
