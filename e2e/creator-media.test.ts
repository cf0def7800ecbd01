/*
 * Feeds real pictures and a video to the character creator and follows the results to the desktop.
 * The first test turns a portrait into a face, the second turns photos and a video into actions,
 * and both begin with files that must be refused without leaving anything behind. What can't be
 * read from the page's text is measured in pixels: how alike the cut-out faces are, and how much
 * of a figure has a given color. Expected colors come from the drawing tools or the video, so they
 * also tell which source an action was made from.
 */
import { readFileSync } from "node:fs";
import { writeFile } from "node:fs/promises";
import { join } from "node:path";
import { createCanvas, loadImage } from "@napi-rs/canvas";
import type { Locator } from "playwright-core";
import { expect, it } from "vitest";
import type { CharacterProject } from "../src/character/project/character-project";
import { radians } from "../src/shell/numbers";
import { drawPerson, PERSON_COLORS, ROOM_COLORS } from "../tools/drawn/person";
import { openCreator, press, previewCanvas, QUIET_USER, shareOf } from "./creator-probes";
import type { Desktop } from "./desktop";
import { openDesktop } from "./desktop.fixture";
import { menuPathTo, petCanvas } from "./pet-probes";

/** A NASA portrait in the public domain, tilted by 14° and with the face right of the middle. */
const PORTRAIT = join(import.meta.dirname, "portrait.jpg");
/** A blue block that tilts before a green screen. */
const VIDEO = join(import.meta.dirname, "tilting-block.webm");
/** The models take many times as long on a busy machine. */
const SLOW = { timeout: 120_000 };

/**
 * The type is only claimed. Broken contents thus get past the check of the type and fail where the
 * picture is opened.
 */
const png = (name: string, buffer: Buffer) => ({ name, mimeType: "image/png", buffer });

/** The portrait on a larger sheet, turned and moved aside. */
async function turnedPortrait(degrees: number, shift: number): Promise<Buffer> {
  // The portrait turns about its own point 205, 115, which lands at 210 + `shift`, 150; a shift of
  // -90 puts it at 120, 150. The shift has to come before the rotation, or it would be turned
  // along with the picture.
  const pen = createCanvas(420, 300).getContext("2d");
  pen.translate(210 + shift, 150);
  pen.rotate(radians(degrees));
  pen.drawImage(await loadImage(PORTRAIT), -205, -115);
  return pen.canvas.toBuffer("image/png");
}

/** The mean difference, 0..255, between the first picture and each of the others. */
function differencesOf(pictures: Locator): Promise<number[]> {
  return pictures.evaluateAll(async (images: HTMLImageElement[]) => {
    // A picture that is not decoded yet could not be drawn.
    await Promise.all(images.map((image) => image.decode()));
    const [first, ...others] = images.map((image) => {
      const pen = new OffscreenCanvas(32, 32).getContext("2d")!;
      pen.imageSmoothingQuality = "high";
      pen.drawImage(image, 0, 0, 32, 32);
      // From the picture reduced to 32 × 32, a middle part of 16 × 16 pixels is kept, which leaves
      // out the edges. Of four bytes per pixel, the one at offset 1 is green, so 256 values
      // remain.
      return pen.getImageData(8, 10, 16, 16).data.filter((_, offset) => offset % 4 === 1);
    });
    // Divided by the 256 pixels: if each green differs by 10, the sum is 2560 and the result 10.
    return others.map((greens) => greens.reduce((sum, green, at) => sum + Math.abs(green - first![at]!), 0) / 256);
  });
}

/**
 * The longer timeout is set before the creator opens, so that it covers this too. It holds for
 * Playwright's waits but not for Vitest's `expect.poll`, which is why the tests pass `SLOW` there.
 */
async function openPatientCreator() {
  const desktop = await openDesktop({ files: QUIET_USER });
  desktop.page.setDefaultTimeout(SLOW.timeout);
  return { desktop, creator: await openCreator(desktop) };
}

/**
 * The creator closes itself once the character is applied, so its disappearance is the sign that
 * the desktop may be looked at.
 */
async function applyAndClose(desktop: Desktop, button: string): Promise<void> {
  await press(desktop.window("import"), button);
  await desktop.windowElement("import").waitFor({ state: "detached" });
}

it("refuses what is no photo, and stands the face from a real one on the desktop", async () => {
  const { desktop, creator } = await openPatientCreator();
  // There are two file inputs: this one takes a single portrait, the one with `multiple` takes the
  // views for the face material.
  const chooser = creator.locator("input[type=file]:not([multiple])");
  // As a path, since sending so many bytes to the page would take a minute.
  const huge = join(desktop.folder, "huge.png");
  // 20 MB is 20 × 1,048,576 = 20,971,520 bytes, and this file has one more.
  await writeFile(huge, Buffer.alloc(20 * 2 ** 20 + 1));
  // A function, since the worker starts in the course of the test and has to be looked for again.
  const visionWorker = () => desktop.page.workers().find((worker) => worker.url().includes("vision"));

  for (const [file, sentence] of [
    [{ name: "notes.txt", mimeType: "text/plain", buffer: Buffer.from("Hello") }, "Choose a PNG, JPG or WebP picture."],
    [huge, "A picture can be at most 20 MB."],
    [png("broken.png", readFileSync(PORTRAIT).subarray(0, 40)), "That picture can’t be opened."],
  ] as const) {
    await chooser.setInputFiles(file);
    await creator.getByText(sentence).waitFor();
  }
  await creator.getByText("Standard face active").waitFor();
  // Refusing the three files must not have started the worker with the models.
  expect(visionWorker()).toBeUndefined();

  await chooser.setInputFiles(PORTRAIT);
  await creator.getByText("Auto align").waitFor();
  // Asked from inside the worker, since a block that holds for the page alone would leave its
  // requests out.
  const report = visionWorker()!.evaluate(() => fetch("http://127.0.0.1:1/log", { method: "POST" }).then(() => {}));
  await expect(report).rejects.toThrow("may reach no server");

  // A video without a face still yields three views, but with a note that no face was found.
  await creator.locator("input[multiple]").setInputFiles(VIDEO);
  await creator.getByText("Front, Left, and Right. Where no face was found").waitFor();
  const turned = [
    png("a.png", await turnedPortrait(-14, 0)),
    png("b.png", await turnedPortrait(10, -90)),
    png("c.png", await turnedPortrait(-35, 80)),
  ];
  // The sentence is matched exactly, because the note about missing faces has the same words in it
  // and would otherwise pass.
  await creator.locator("input[multiple]").setInputFiles(turned);
  await creator.getByText("Face material bank created: Front, Left, and Right.", { exact: true }).waitFor();
  // Wherever the face lay and however it was tilted, it is cut out alike.
  expect(Math.max(...(await differencesOf(creator.locator("[data-view] img"))))).toBeLessThan(28);

  // Measured before the portrait is applied, for comparison: if the plush color had a share of
  // 0.1, less than 0.04 may remain.
  const plushSkin = () => shareOf(petCanvas(desktop), "#f7d5bb");
  const before = await plushSkin();
  await applyAndClose(desktop, "Create and apply companion");
  // All of her takes the person's skin tone.
  await expect.poll(plushSkin, SLOW).toBeLessThan(0.4 * before);
  expect(await desktop.callBridge<CharacterProject>("pet", "getCharacterProject")).toMatchObject({
    templateFace: { faceSource: "uploaded", alignment: { source: "mediapipe-face", confidence: 1 } },
  });
});

it("makes actions of ten photos and of a video, which then play on the desktop", async () => {
  const { desktop, creator } = await openPatientCreator();
  await press(creator, "Advanced production");
  const drawer = creator.getByRole("dialog");
  // The first three stand in a room. The others are cut out already, which spares the models a minute.
  const photos = Array.from({ length: 10 }, (_, index) =>
    png(`pose${index + 1}.png`, drawPerson(2.5 * index - 10, { background: index < 3 ? "room" : "none" })),
  );

  // Choosing files replaces the ones chosen before, so the attempts don't add up. Success and
  // refusal are told apart by the sentence alone.
  async function generate(action: string, files: Parameters<Locator["setInputFiles"]>[0], sentence: string) {
    await drawer.getByLabel("Action to replace").selectOption({ label: action });
    await drawer.locator("input[type=file]").setInputFiles(files);
    await press(drawer, "Generate and save action");
    await drawer.getByText(sentence).waitFor();
  }

  await drawer.getByLabel("Loop playback").check();
  // `with` returns a copy, so `photos` stays whole for the later attempt. Index 6 is the seventh
  // picture, which the message must name.
  await generate(
    "Wave",
    photos.with(6, png("pose7.png", Buffer.from("broken"))),
    "pose7.png · That picture can’t be opened.",
  );
  // The seventh picture gets the contents of index 1, the second one. Names differ, so the frames
  // are compared by what is in them.
  await generate("Wave", photos.with(6, png("pose7.png", photos[1]!.buffer)), "Frame 7 is the same as frame 2.");
  await generate(
    "Wave",
    { name: "cut.mp4", mimeType: "video/mp4", buffer: Buffer.from("broken") },
    "That video can’t be played.",
  );
  // None of the three failures may have saved an action.
  expect(await drawer.getByRole("listitem").count()).toBe(0);
  // Outside the drawer too, which may be shut by then.
  await creator.getByText("Your custom action wasn’t made. That video can’t be played.").waitFor();

  await generate("Wave", photos, "Saved 10 transparent frames and replaced “Wave”.");
  // On a busy machine the wave may be over before anybody has looked.
  const isPreviewed = async () => {
    // A look that finds no wave starts the preview and reports false, and the next look, half a
    // second later, can find it. The press is thus part of the polling.
    const isShown = (await previewCanvas(creator, { figure: "sprite custom-skeletal-wave" }).count()) > 0;
    if (!isShown) await press(drawer, "Preview");
    return isShown;
  };
  await expect.poll(isPreviewed, { ...SLOW, interval: 500 }).toBe(true);
  // `generate` isn't used here, since a second action for Wave must first ask whether to replace
  // the old one.
  await drawer.locator("input[type=file]").setInputFiles(VIDEO);
  await press(drawer, "Generate and save action");
  await drawer.getByText("Replace the custom transparent action “Custom · Wave”?").waitFor();
  // The photos' wave has to survive this: the shirt's color is looked for on the desktop below,
  // and the video has no shirt.
  await press(drawer, "Cancel");
  await drawer.getByLabel("Back / hide face").check();
  await generate("Walk", VIDEO, "replaced “Walk”.");
  await press(drawer, "Done");
  await applyAndClose(desktop, "Apply standard-face companion");

  await desktop.chooseFromPetMenu(...menuPathTo("skeletalWave", "en"));
  const waving = petCanvas(desktop, { figure: "sprite custom-skeletal-wave" });
  await expect.poll(() => shareOf(waving, PERSON_COLORS.shirt), SLOW).toBeGreaterThan(0.25);
  // Three of the ten frames were taken in a room, so a single look could miss a bad one. Twenty
  // looks in a row are spread over the movement, and the worst one counts.
  const shares: number[] = [];
  while (shares.length < 20) shares.push(await shareOf(waving, ROOM_COLORS.wall));
  expect(Math.max(...shares)).toBeLessThan(0.08);

  // The key is held down during the measurement, because the pet walks for as long as that. To the
  // left, the figure is mirrored.
  await desktop.page.keyboard.down("ArrowLeft");
  const walking = petCanvas(desktop, { figure: "sprite custom-skeletal-walk mirrored" });
  // Nearly all solid pixels must be the block's blue. If the green screen were still there, it
  // would count as solid and push the share down.
  await expect.poll(() => shareOf(walking, "#3050e0"), SLOW).toBeGreaterThan(0.8);
  await desktop.page.keyboard.up("ArrowLeft");

  await press(await openCreator(desktop), "Advanced production");
  // `drawer` was made for the earlier window but finds the new one's drawer, since locators search
  // anew.
  const saved = drawer.getByRole("listitem").filter({ hasText: "Custom · Wave" });
  // The second click finds the answer "Delete" under the pointer.
  await saved.getByRole("button", { name: "Delete" }).dblclick();
  // The question still stands after the double click, so the second click has not answered it.
  await saved.getByText("The original template action will be restored.").waitFor();
  await press(saved, "Delete");
  await saved.waitFor({ state: "detached" });
  // Wave's action is gone and the one for Walk is left.
  expect(await desktop.callBridge("pet", "getTemplateActionOverrides", "chibi-detective-red-scarf-v2")).toHaveLength(1);
});
