/*
 * Checks the steps of a custom action on small made-up inputs: choosing the files, sampling a
 * video, placing subjects and faces, and describing the result. Files are plain objects with a
 * name, size and type, and poses carry just the six points that the face code reads. No picture or
 * video is decoded here.
 */
import { expect, it } from "vitest";
import { RED_SCARF_TEMPLATE } from "../../character/templates/human-templates";
import { actionMediaOf, actionSampleTimes, refuseDuplicates } from "./action-media";
import { type CustomActionOptions, describeCustomAction } from "./action-record";
import { placeOnCells } from "./cell-layout";
import { facesOnPerson, isPoseOfPerson } from "./face-places";

const photo = (name: string, size = 1) => ({ name, size, type: "image/png" });
/**
 * The first letter alternates in case, and the tenth name has two digits, so a plain comparison of
 * strings would put them in another order.
 */
const photos = (count: number) =>
  Array.from({ length: count }, (_, index) => photo(`${index % 2 ? "Pose" : "pose"}${index + 1}.png`));
const VIDEO = { name: "wave.mp4", size: 1, type: "video/mp4" };

it("plays photos in the natural order of their names", () => {
  expect(actionMediaOf(photos(10).reverse())).toEqual({ kind: "multi-photo", files: photos(10) });
});

// Some lists break two rules, which pins down the order of the checks: with the text file there
// are eleven files, yet its type is reported and not the count.
it.each([
  [photos(9), "exactly 10 photos; 9 files"],
  [[...photos(10), VIDEO], "either a set of photos or one video"],
  [[...photos(10), { name: "notes.txt", size: 1, type: "text/plain" }], "notes.txt · Choose a PNG"],
  [[...photos(9), photo("huge.png", 20 * 2 ** 20 + 1)], "huge.png · A picture can be at most 20 MB"],
])("refuses a choice with a reason (%#)", (files, reason) => {
  // A refusal is returned here, not thrown, so its message is matched on the result.
  expect(actionMediaOf(files)).toMatchObject({ message: expect.stringContaining(reason) });
});

it("samples the first twelve seconds of a video evenly, and refuses a frame that comes twice", () => {
  const times = actionSampleTimes({ duration: 30 });
  // Nine steps of 12 / 9 seconds put index 3 at 4, and the last sample is drawn back a millisecond
  // from 12.
  expect([times.length, times[0], times[3], times[9]]).toEqual([10, 0, 4, 11.999]);
  expect(actionSampleTimes({ duration: 3 })[3]).toBe(1);
  expect(() => refuseDuplicates(["a", "b", "c", "b"])).toThrow("Frame 4 is the same as frame 2");
});

it("stands all subjects on one line, at one scale", () => {
  // The tallest side, 200, sets the scale for both: 460.8 / 200 = 2.304. So 50 by 200 becomes 115
  // by 461, and both boxes end at y 481, as 20 + 461 and 251 + 230 do.
  expect(
    placeOnCells([
      { width: 50, height: 200 },
      { width: 150, height: 100 },
    ]),
  ).toEqual([
    { x: 199, y: 20, width: 115, height: 461 },
    { x: 83, y: 251, width: 346, height: 230 },
  ]);
});

/**
 * `x` and `y` are the middle between the eyes. The ears lie 0.08 apart and the mouth 0.03 below,
 * so the ears decide the side of the face: 1.2 * 0.08 = 0.096 against 2.8 * 0.03 = 0.084.
 */
function poseWithEyesAt(x: number, y: number) {
  const at = (dx: number, dy = 0) => ({ x: x + dx, y: y + dy });
  return Object.assign(Array(33), {
    2: at(0.02),
    5: at(-0.02),
    7: at(0.04),
    8: at(-0.04),
    9: at(0.01, 0.03),
    10: at(-0.01, 0.03),
  });
}

it("follows a person's head, also through a frame in which it was missed", () => {
  // Two sightings in four frames just reach the required half. Each gap takes the nearest one, so
  // frame 1 follows frame 0 and frame 2 follows frame 3.
  const faces = facesOnPerson([poseWithEyesAt(0.3, 0.2), null, null, poseWithEyesAt(0.6, 0.2)]);
  expect(faces?.map(({ centerX }) => centerX)).toEqual([0.3, 0.3, 0.6, 0.6].map((x) => expect.closeTo(x)));
  // One sighting in three frames is below half, so no faces are placed at all.
  expect(facesOnPerson([poseWithEyesAt(0.3, 0.2), null, null])).toBeNull();
});

it("doesn't believe in a face far below the top of the figure", () => {
  // One pixel wide, with four bytes to a row: filling from byte 40 leaves the top ten rows
  // transparent and the rest opaque.
  const figure = { width: 1, height: 100, data: new Uint8ClampedArray(400).fill(255, 40) };
  // With the eyes at 0.18 the search upwards gets into the transparent rows. At 0.5 it stops about
  // 1.6 face sides up, near row 33, still inside the figure.
  expect([0.18, 0.5].map((y) => isPoseOfPerson(poseWithEyesAt(0.5, y), figure))).toEqual([true, false]);
});

it.each<[Partial<CustomActionOptions>, object]>([
  [{}, { actionId: "custom-skeletal-wave", stateAliases: ["skeletalWave"] }],
  [
    { stateAlias: "walk45Right", durationMs: 0 },
    { actionId: "custom-walk45-right", durationMs: 200 },
  ],
  [
    { durationMs: 45_000, displayName: "x".repeat(70) },
    { durationMs: 30_000, displayName: "x".repeat(64) },
  ],
  [
    { faceView: "hidden", displayName: " " },
    { displayName: "skeletalWave", frames: Array(10).fill({ face: { visible: false } }) },
  ],
])("describes an action that the store accepts, given %j", (change, expected) => {
  const options = {
    template: RED_SCARF_TEMPLATE,
    stateAlias: "skeletalWave",
    displayName: "Wave",
    durationMs: 1200,
    loop: false,
  } as const;
  const size = { width: 0.5, height: 0.5 };
  const frame = { contentBounds: { x: 0, y: 0, ...size }, face: { centerX: 0.5, centerY: 0.5, rotation: 0, ...size } };
  const source = { kind: "multi-photo", sourceCount: 10, generatedAt: new Date(0).toISOString() } as const;
  expect(
    describeCustomAction({ ...options, faceView: "front", ...change }, Array(10).fill(frame), source),
  ).toMatchObject(expected);
});
