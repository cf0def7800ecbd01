/*
 * Checks which species a photo is taken for and what is sent to the cloud, with mocks for the
 * models and a stub for the file reader. The species cases draw plain rectangles, whose shape
 * steers which model is asked first. The cloud cases swap the canvas for one with predictable file
 * sizes.
 */
import "../../../../tools/node-canvas";
import { Canvas } from "@napi-rs/canvas";
import { beforeEach, expect, it, onTestFinished, vi } from "vitest";
import { createSurface } from "../../../shell/window/surface";
import { detectAnimalPose } from "../../animal/window/animal-pose";
import { findModelAbsence } from "../../models/window/model-files";
import { starPose } from "../../person/star-pose.fixture";
import { vision } from "../../vision/window/vision";
import { readPhotoAsDataUrl } from "../../window/data-url";
import { CLOUD_REFERENCE_MAX_BYTES, prepareCloudReferencePhoto } from "./cloud-reference";
import { detectPhotoSpecies } from "./detect-species";

vi.mock("../../animal/window/animal-pose");
vi.mock("../../models/window/model-files");
vi.mock("../../vision/window/vision");
// Puts the blob's text into the address unencoded, so that the expected values below stay
// readable.
vi.stubGlobal(
  "FileReader",
  class {
    result = "";
    onload = () => {};
    async readAsDataURL(blob: Blob) {
      this.result = `data:${blob.type};${await blob.text()}`;
      this.onload();
    }
  },
);

beforeEach(() => void vi.spyOn(console, "warn").mockImplementation(() => {}));

/**
 * Called while the table of cases is built, so before `beforeEach` or any test has run.
 */
function photoOf(width: number, height: number) {
  const surface = createSurface(150, 150);
  surface.fillRect(20, 10, width, height);
  return surface.canvas;
}

// Both models accept in the first two cases, so the answer shows which was asked first. In the
// last case the animal mock would still accept, so "human" proves that it was skipped.
it.each([
  ["an upright shape that both models accept", photoOf(40, 130), "accepts", "human"],
  ["a long shape that both accept", photoOf(110, 70), "accepts", "animal"],
  ["a long shape, when the animal model fails", photoOf(110, 70), "fails", "human"],
  ["a long shape, without the animal model", photoOf(110, 70), "is missing", "human"],
])("takes %s for a %s", async (_case, photo, animalModel, species) => {
  const absence = animalModel === "is missing" ? "modelMissing" : null;
  vi.mocked(findModelAbsence).mockResolvedValue(absence);
  vi.mocked(vision.glimpsePose).mockResolvedValue(starPose());
  if (animalModel === "fails") vi.mocked(detectAnimalPose).mockRejectedValue(new Error("broken"));
  else vi.mocked(detectAnimalPose, { partial: true }).mockResolvedValue({ confidence: 0.5 });
  expect(await detectPhotoSpecies(photo)).toMatchObject({ species, animalModelAbsence: absence });
});

it("ends a species check at once when it is canceled", async () => {
  const canceling = new AbortController();
  // This pose never comes, so nothing but the cancel can end the check. The stage callback cancels
  // after the loop's own test of the signal, just before the wait.
  vi.mocked(vision.glimpsePose).mockReturnValue(new Promise(() => {}));
  const check = detectPhotoSpecies(photoOf(40, 130), canceling.signal, () => canceling.abort());
  await expect(check).rejects.toMatchObject({ name: "AbortError" });
});

// The name says PNG, but the bytes begin as a WebP file does, and they win.
it("names a photo's type by its bytes", async () => {
  expect(await readPhotoAsDataUrl(new File(["RIFF"], "photo.png"))).toBe("data:image/webp;RIFF");
});

/** A canvas whose files fit only once its width times their quality is below 2000. */
class ClumsyEncoder {
  constructor(
    readonly width: number,
    readonly height: number,
  ) {}

  getContext = () => ({ canvas: this, fillRect() {}, drawImage() {} });

  async convertToBlob({ quality = 1, type }: ImageEncodeOptions) {
    // The 7,000,000 bytes exceed the limit of 6,815,744.
    return new Blob([this.width * quality < 2000 ? `${this.width} at ${quality}` : new Uint8Array(7e6)], { type });
  }
}

it.each([
  [3000, 100, "image/PNG", "as it is"],
  [3000, 100, "", "data:image/jpeg;2400 at 0.76"],
  [4000, 100, "image/png", "data:image/jpeg;2458 at 0.76"],
  [3000, CLOUD_REFERENCE_MAX_BYTES + 1, "image/png", "data:image/jpeg;2400 at 0.76"],
])("sends a photo %d wide of %d bytes and type '%s' to the cloud: %s", async (width, bytes, type, sent) => {
  vi.stubGlobal("OffscreenCanvas", ClumsyEncoder);
  onTestFinished(() => void vi.stubGlobal("OffscreenCanvas", Canvas));
  expect(await prepareCloudReferencePhoto(createSurface(width, 80).canvas, "as it is", bytes, type)).toBe(sent);
});
