/*
 * Checks the search for opaque bounds, the fallback to the page's thread, and what loading shares
 * or rejects with. A red patch drawn on a canvas stands in for a template in the first two.
 */
import { afterEach, expect, it, vi } from "vitest";
import { packagedUrl } from "../../../character/templates/window/template-urls";
import { drawn, pixelAt } from "../../../shell/window/pixels.fixture";
import { RED_TO_BLUE } from "../recolor.fixture";
import { findOpaqueBounds } from "./recolor-surface";
import { loadTemplateImage, recolorImage } from "./template-images";

afterEach(() => vi.unstubAllGlobals());

const redPatch = () =>
  drawn(512, 256, (context) => {
    context.fillStyle = "#c93038";
    context.fillRect(200, 0, 100, 60);
  }).canvas;

it("bounds the opaque pixels with a margin that stays inside the picture", () => {
  const { x, y, width, height } = findOpaqueBounds(redPatch(), 512, 256);
  // The thumbnail's scale is 128 / 512 = 0.25, so the patch spans about 50 to 75 across. With the
  // margin of 4 that gives x = 46 / 0.25 = 184 and a right edge of 79 / 0.25 = 316.
  expect([x <= 200, y, x + width >= 300, height >= 60, width * height < 512 * 32]).toEqual([true, 0, true, true, true]);
  expect(findOpaqueBounds(drawn(512, 256, () => {}).canvas, 512, 256)).toEqual({ x: 0, y: 0, width: 1, height: 1 });
});

it("recolors on the page's thread when the worker can't be used", async () => {
  const warn = vi.spyOn(console, "warn").mockImplementation(() => {});
  vi.stubGlobal("Worker", class {});
  // The empty Worker class passes the check for support, and this rejection then leads to the
  // fallback.
  vi.stubGlobal("createImageBitmap", () => Promise.reject(new Error("out of memory")));
  const picture = await recolorImage(redPatch(), RED_TO_BLUE);
  // The patch's last pixel, at 200 + 100 - 1 and 60 - 1, would stay red if the bounds were cut
  // short.
  expect(
    pixelAt(
      drawn(512, 256, (context) => context.drawImage(picture, 0, 0)),
      299,
      59,
    ),
  ).toEqual([48, 96, 201, 255]);
  expect(warn).toHaveBeenCalledOnce();
  warn.mockRestore();
});

it("shares a loaded picture, and rejects for a missing one or a malformed color", async () => {
  const url = packagedUrl("./app-icon.png");
  expect(await loadTemplateImage(url)).toBe(await loadTemplateImage(url, { ...RED_TO_BLUE, targetColor: "#c93038" }));
  await expect(loadTemplateImage(packagedUrl("./lost.png"), null, "gone")).rejects.toThrow("gone");
  // The color's own error comes through, not the message for a failed load.
  await expect(loadTemplateImage(url, { ...RED_TO_BLUE, targetColor: "#fff" })).rejects.toThrow(
    "Not a template's color",
  );
});
