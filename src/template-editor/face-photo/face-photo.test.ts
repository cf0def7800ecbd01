/*
 * Reaches each rung of the face locator's fallback without a real vision model, by giving it
 * made-up landmarks and stub models that answer with a value or reject with an Error. The results
 * are compared with numbers worked out for a photo of 1000 × 500 pixels. The last test covers the
 * choice between photos and a video, and the times at which a video is sampled.
 */
import { expect, it, vi } from "vitest";
import { PHOTO_SEAT } from "../../character/face/face-seat";
import type { FaceDetection, Landmark } from "../../photo/vision/sightings";
import { radians, TAU } from "../../shell/numbers";
import { faceSampleTimes, faceVideoAmong } from "./face-bank-media";
import { FACE_OVAL_LANDMARKS } from "./face-geometry";
import { locateFace } from "./locate-face";

const PHOTO = { width: 1000, height: 500 };
const DETECTION = { box: { x: 100, y: 100, width: 100, height: 100 }, keypoints: [], score: 0.8 };

/** An oval face of 160 × 200 pixels about (600, 250), of which `ovalPoints` of the contour have been found. */
function faceTiltedBy(degrees: number, ovalPoints = 36): Landmark[] {
  const [cos, sin] = [Math.cos(radians(degrees)), Math.sin(radians(degrees))];
  // Landmarks are fractions of the photo's sides. The turn has to happen in pixels, before the
  // division, since the photo is twice as wide as it is high and turned fractions would give
  // another angle.
  const at = (x: number, y: number) => ({ x: (600 + x * cos - y * sin) / 1000, y: (250 + x * sin + y * cos) / 500 });
  const points = Array.from({ length: 468 }, () => ({ x: Number.NaN, y: Number.NaN }));
  for (const [step, index] of FACE_OVAL_LANDMARKS.slice(0, ovalPoints).entries()) {
    // Step 0 is the forehead at (0, -100), step 9 the side at (80, 0) and step 18 the chin at (0,
    // 100). Contour points past `ovalPoints` keep their NaN, which stands for not found.
    points[index] = at(80 * Math.sin((TAU * step) / 36), -100 * Math.cos((TAU * step) / 36));
  }
  return Object.assign(points, { 33: at(-50, -20), 263: at(50, -20) });
}

function locate(landmarks: Landmark[] | Error, detection: FaceDetection | Error | null = null) {
  // Each model that fails is logged as a warning, which would clutter the output of tests that
  // fail on purpose.
  vi.spyOn(console, "warn").mockImplementation(() => {});
  const answer = <Seen>(seen: Seen | Error) => (seen instanceof Error ? Promise.reject(seen) : Promise.resolve(seen));
  return locateFace(PHOTO, { findFaceLandmarks: () => answer(landmarks), detectFace: () => answer(detection) });
}

it("stands a tilted face upright, by 45° at most, with its eyes where a doll wears them", async () => {
  const { geometry, outline } = await locate(faceTiltedBy(20));
  expect(geometry.rotation).toBeCloseTo(radians(20));
  // The outline is in pixels of the crop, 512 to a side. The eyes lie 20 above the middle of the
  // oval, so the forehead is 100 - 20 = 80 above them and the chin 100 + 20 = 120 below.
  const scale = 512 / geometry.size;
  const [forehead, chin] = [outline![0]!, outline![18]!];
  expect(forehead).toEqual({ x: expect.closeTo(256), y: expect.closeTo(PHOTO_SEAT.eyeY - 80 * scale) });
  expect(chin).toEqual({ x: expect.closeTo(256), y: expect.closeTo(PHOTO_SEAT.eyeY + 120 * scale) });
  expect((await locate(faceTiltedBy(-60))).geometry.rotation).toBeCloseTo(-Math.PI / 4);
});

it("traces the contour only when four fifths of it have been found", async () => {
  // Four fifths of 36 points are 28.8, so 29 are enough and 28 are not.
  expect((await locate(faceTiltedBy(0, 29))).outline).toHaveLength(29);
  expect((await locate(faceTiltedBy(0, 28))).outline).toBeNull();
});

/**
 * The box has its middle at (150, 150) and sides of 100. The crop is 1.42 times as large and its
 * centre 2 pixels higher; the confidence is the detector's score.
 */
const DETECTED = {
  geometry: { centerX: 150, centerY: 148, size: 142 },
  alignment: { source: "mediapipe-face", confidence: 0.8 },
};
/**
 * Half the width across, and 210 / 500 = 0.42 of the height down, with a side of 360 / 500 = 0.72
 * of the height.
 */
const CENTERED = {
  geometry: { centerX: 500, centerY: 210, size: 360 },
  alignment: { source: "manual-fallback", confidence: null },
};

it.each([
  ["no landmarks", [], DETECTION, DETECTED],
  ["a landmark model that fails", new Error("no model"), DETECTION, DETECTED],
  ["a face that is too small", [], { ...DETECTION, box: { ...DETECTION.box, width: 15 } }, CENTERED],
  ["no model at all", new Error("no model"), new Error("no model"), CENTERED],
])("falls back with %s", async (_, landmarks, detection, expected) => {
  expect(await locate(landmarks, detection)).toMatchObject(expected);
});

it("makes a bank of one photo, of three, or of one short video", () => {
  const [photo, video] = [{ type: "image/png" }, { type: "video/mp4" }];
  expect([[photo], [photo, photo, photo], [video]].map(faceVideoAmong)).toEqual([null, null, video]);
  expect(() => faceVideoAmong([photo, photo])).toThrow("Choose one front photo");
  expect(() => faceVideoAmong([photo, video, photo])).toThrow("not both");

  const size = { width: 64, height: 64 };
  // A tenth, a half and nine tenths of the duration.
  expect(faceSampleTimes({ ...size, duration: 12 })).toEqual([1.2, 6, 10.8].map((time) => expect.closeTo(time)));
  // Nine tenths would be 0.09; in so short a video the last sample is held further back from the
  // end.
  expect(faceSampleTimes({ ...size, duration: 0.1 })[2]).toBeCloseTo(0.08, 5);
  expect(() => faceSampleTimes({ ...size, duration: 12.01 })).toThrow("at most 12 seconds");
  expect(() => faceSampleTimes({ ...size, height: 63, duration: 1 })).toThrow("resolution");
});
