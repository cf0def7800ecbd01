// The real runtimes on a page without the application's policy, which would hide an attempt to reach a server.
import { createCanvas, loadImage } from "@napi-rs/canvas";
import { afterAll, beforeEach, expect, it } from "vitest";
import { FETCHED_MODELS } from "../src/photo/models/fetched-models";
import { hexToRgb } from "../src/shell/color";
import { FETCHED_MODELS_PATH } from "../src/shell/fetched-files";
import { constant, node, onnxModel, port } from "../tools/drawn/onnx-writer";
import { drawPerson, PERSON_COLORS } from "../tools/drawn/person";
import { openPhotoPage } from "./person-photo";

/**
 * Opened once for all tests here. `call` runs an exported function of the page's module by name,
 * and `files` holds what the page can fetch, so each test first sets the pictures and models that
 * it needs.
 */
const { page, files, call, close } = await openPhotoPage();
afterAll(close);

/**
 * Shared by the whole run and never emptied, so the last test also judges what the tests before it
 * sent.
 */
const leaving: string[] = [];
// Set before any test uses the page. A request to another host is noted and then aborted, so it
// reaches nobody even when the test fails.
await page.context().route(
  ({ hostname }) => hostname !== "127.0.0.1",
  (route) => {
    leaving.push(route.request().url());
    return route.abort();
  },
);

// Clearing also takes away a model that an earlier test put in place. Unless a test sets a fetched
// network itself, there is none.
beforeEach(() => {
  files.clear();
  files.set("/busy", drawPerson(0, { background: "busy" }));
});

/** In IS-Net's place: it takes for the subject whatever is much greener than red, by IS-Net's own scale of values. */
const SHIRT_NETWORK = onnxModel(
  node("Conv", ["picture", "weights", "bias"], "score"),
  node("Sigmoid", ["score"], "matte"),
  constant("weights", [1, 3, 1, 1], [-60, 120, -60]),
  constant("bias", [1], [-30]),
  port("input", "picture", [1, 3, 1024, 1024]),
  port("output", "matte", [1, 1, 1024, 1024]),
);

/**
 * One flag per pixel, row by row, so the point (x, y) is at `y * 512 + x`. Solid means an alpha
 * above 64 of 255, about a quarter. A cut-out that is null leaves the canvas empty and gives only
 * false, so it fails as a comparison and not as an exception.
 */
async function opaquePixels(png: string | Buffer | null): Promise<boolean[]> {
  const pen = createCanvas(512, 768).getContext("2d");
  if (png) pen.drawImage(await loadImage(png), 0, 0);
  const { data } = pen.getImageData(0, 0, 512, 768);
  return Array.from({ length: 512 * 768 }, (_, pixel) => data[4 * pixel + 3]! > 64);
}

it("cuts a person out along their own outline, and rigs them though both fetched models are broken", async () => {
  // Both files are there but hold plain text, so they can be fetched and not loaded.
  for (const model of ["background", "segmenter"] as const)
    files.set(FETCHED_MODELS_PATH + FETCHED_MODELS[model], Buffer.from("no network"));
  // The same figure without its background has the exact outline, pixel for pixel in the same
  // place as in "/busy".
  const truth = await opaquePixels(drawPerson(0, { background: "none" }));
  const cut = await opaquePixels(await call("cutOut", "/busy", "person"));
  // With false it counts the pixels of the person that were lost, with true those of the
  // background that were kept. Both are measured against the person's area, not the picture's, so
  // a large background can't hide a bad cut.
  const wrongly = (isKept: boolean) => cut.filter((kept, pixel) => kept === isKept && truth[pixel] !== isKept).length;
  const area = truth.filter(Boolean).length;
  // A rim of one pixel is taken off on purpose.
  expect(wrongly(false) / area).toBeLessThan(0.08);
  expect(wrongly(true) / area).toBeLessThan(0.003);

  const { species, analysis } = await call("rigPerson", "/busy");
  expect([species, analysis.accepted]).toEqual(["human", true]);
  // The list has to match in length too: one warning and no second one.
  expect(analysis.document?.rig.automation).toMatchObject({
    layerSource: "skeleton-semantic",
    warnings: [expect.stringContaining("人像分割模型不可用")],
  });
});

it("takes the face of somebody who is seen whole, not their clothes or what is behind them", async () => {
  const { alignment, skinTone } = await call("cutFaceOut", "/busy");
  expect(alignment).toEqual({ source: "mediapipe-face", confidence: 1 });
  // A precision of -1 allows a difference of less than 5 levels in each channel, since the limit
  // is 10 / 2.
  const skin = hexToRgb(PERSON_COLORS.skin).map((level) => expect.closeTo(level, -1));
  expect(hexToRgb(skinTone!)).toEqual(skin);
});

it("cuts a person and an animal out before a green blanket, which is too rough for a screen", async () => {
  const person = await loadImage(drawPerson(0, { background: "none", shirt: "#2456b8" }));
  const pen = createCanvas(person.width, person.height).getContext("2d");
  for (let y = 0; y < person.height; y += 2) {
    for (let x = 0; x < person.width; x += 2) {
      // Noise that is the same on every run. The square at (2, 2) gets (4 + 12 + 28) % 47 = 44,
      // hence rgb(44, 194, 84), while the one at (4, 2) gets 68 % 47 = 21.
      const light = (x * x + 3 * x * y + 7 * y * y) % 47;
      pen.fillStyle = `rgb(${light}, ${150 + light}, ${40 + light})`;
      pen.fillRect(x, y, 2, 2);
    }
  }
  pen.drawImage(person, 0, 0);
  files.set("/blanket", pen.canvas.toBuffer("image/png"));
  for (const subject of ["person", "animal"] as const) {
    // No fetched network is set here, yet the animal has to be cut out too. Before the busy wall
    // that same state gives null.
    const cut = await opaquePixels(await call("cutOut", "/blanket", subject));
    expect([cut[250 * 512 + 256], cut[20 * 512 + 256]]).toEqual([true, false]);
  }
});

it("leaves none of a green screen in a soft outline", async () => {
  const person = await loadImage(drawPerson(0, { background: "none", shirt: "#2456b8" }));
  const pen = createCanvas(person.width, person.height).getContext("2d");
  pen.fillStyle = "rgb(0, 177, 64)";
  pen.fillRect(0, 0, person.width, person.height);
  // The blur makes the rim half transparent, so its pixels mix the person's colors with the
  // screen's green.
  pen.filter = "blur(3px)";
  pen.drawImage(person, 0, 0);
  // The same pen draws the result further down, which must not be blurred again.
  pen.filter = "none";
  files.set("/screen", pen.canvas.toBuffer("image/png"));
  // Without this, the old green would show through wherever the cut-out is transparent.
  pen.clearRect(0, 0, person.width, person.height);
  pen.drawImage(await loadImage((await call("cutOut", "/screen", "person"))!), 0, 0);
  const { data } = pen.getImageData(0, 0, person.width, person.height);
  // Green has to lead both red and blue by more than 20. The screen itself does: 177 > 64 + 20.
  const isGreen = (at: number) => data[at + 3]! > 64 && data[at + 1]! > Math.max(data[at]!, data[at + 2]!) + 20;
  expect(Array.from({ length: data.length / 4 }, (_, pixel) => 4 * pixel).filter(isGreen)).toEqual([]);
});

it("leaves a large photo before a green screen as sharp as it is, and green letters green", async () => {
  const photo = await loadImage(drawPerson(0, { background: "#00ff00", shirt: "#f2f2ee", scale: 4 / 3 }));
  const pen = createCanvas(photo.width, photo.height).getContext("2d");
  pen.drawImage(photo, 0, 0);
  const [x, y] = [photo.width / 2 - 60, 600];
  pen.fillStyle = "#1c1c1e";
  // Dark rows one pixel high with one row of shirt between them: any scaling down and up again
  // would blend them.
  for (let line = 0; line < 60; line += 2) pen.fillRect(x, y + line, 120, 1);
  pen.fillStyle = "#a8d8b0";
  pen.font = "bold 60px sans-serif";
  pen.fillText("HI", x, y + 150);
  // Reads two neighboring rows, one dark and one light, and compares their red. In the letters it
  // takes each pixel's green byte and compares it with the red just before it: #a8d8b0 counts, as
  // 216 > 168 + 30, and the near-white shirt doesn't.
  const look = () => {
    const lines = pen.getImageData(x + 60, y + 30, 1, 2).data;
    const letters = pen.getImageData(x, y + 100, 120, 60).data;
    const greens = letters.filter((green, at) => at % 4 === 1 && green > letters[at - 1]! + 30);
    return { contrast: Math.abs(lines[0]! - lines[4]!), greens: greens.length };
  };
  const before = look();
  files.set("/large", pen.canvas.toBuffer("image/png"));
  pen.clearRect(0, 0, photo.width, photo.height);
  pen.drawImage(await loadImage((await call("cutOut", "/large", "person"))!), 0, 0);
  const after = look();
  expect(after.contrast).toBeGreaterThan(0.9 * before.contrast);
  expect(after.greens).toBeGreaterThan(0.9 * before.greens);
});

it("rigs level arms, and tells a good pose that was torn by the shelves behind it from a pose that is none", async () => {
  files.set("/torn", drawPerson(32, { background: "busy", raiseLeft: -15 }));
  files.set("/hanging", drawPerson(-62, { background: "busy" }));
  files.set("/level", drawPerson(35, { isWide: true }));
  // Both flags are needed: "/torn" and "/hanging" are both refused, and only the second flag tells
  // them apart.
  const verdictOf = async (path: string) => {
    const { accepted, isCutoutAtFault } = (await call("rigPerson", path)).analysis;
    return { accepted, isCutoutAtFault };
  };
  expect(await verdictOf("/level")).toEqual({ accepted: true, isCutoutAtFault: false });
  expect(await verdictOf("/torn")).toEqual({ accepted: false, isCutoutAtFault: true });
  expect(await verdictOf("/hanging")).toEqual({ accepted: false, isCutoutAtFault: false });
});

it("cuts an animal out by the fetched network alone, and goes on after a canceled run", async () => {
  expect(await call("cutOut", "/busy", "animal")).toBeNull();
  // Its score is 120g - 60r - 60b - 30, put through a sigmoid. A grey gives -30, practically 0.
  // Green that leads both others by 0.25 gives 0, hence a half, and a lead of 0.3 gives 6, hence
  // almost 1.
  files.set(FETCHED_MODELS_PATH + FETCHED_MODELS.background, SHIRT_NETWORK);
  const cut = await opaquePixels(await call("cutOut", "/busy", "animal"));
  // Three points down the middle column. Only the shirt may stay, which shows that the network's
  // answer decides.
  const [shirt, trousers, wall] = [cut[250 * 512 + 256], cut[390 * 512 + 256], cut[20 * 512 + 256]];
  expect([shirt, trousers, wall]).toEqual([true, false, false]);
  // The first run rejects with an AbortError, and the one waiting behind it still delivers a
  // cut-out of the full width.
  expect(await call("cancelFirstOfTwo", "/busy")).toEqual(["AbortError", 512]);
});

it.each([
  [true, "worker-cpu"],
  [false, "main-thread"],
])("follows a rising arm (workers: %s)", async (hasWorkers, mode) => {
  files.set("/low", drawPerson(-10)).set("/high", drawPerson(15));
  // The third frame's time lies before the second's, which the tracker has to survive.
  const tracked = await call("trackWrist", ["/low", "/high", "/high", "/high"], "lite", hasWorkers);
  expect(tracked.mode).toBe(mode);
  // Heights count downward from the top as shares of the picture, so a rising wrist makes the
  // difference positive.
  expect(tracked.heights[0]! - tracked.heights.at(-1)!).toBeGreaterThan(0.03);
});

it("lets no report of the vision runtime leave, from a worker or from the page before", async () => {
  await call("closeTrackerInWorker");
  // The exact list also shows that the route does see requests: an empty one would fail.
  expect(leaving).toEqual(["http://127.0.0.2/"]);
});
