/*
 * Tests both judgments on a pose: whether the landmarks in the whole photo show one that can be
 * rigged, and whether the cut-out still holds the limbs they show. The first must not depend on
 * place, size or visibility.
 */
import { expect, it } from "vitest";
import { hasLostLimb, standsInStandardPose } from "./pose-in-photo";
import { riggedPerson, starPose } from "./star-pose.fixture";

const PHOTO = { width: 4000, height: 3000 };

/** The drawn person, small and to the left in a wide photo. */
const inPhoto = (landmarks = starPose()) =>
  landmarks.map((landmark) => ({
    ...landmark,
    x: 0.1 + (landmark.x * 1024) / 4000,
    y: 0.3 + (landmark.y * 1536) / 3000,
  }));

it("knows the pose that can be rigged wherever the person stands, and no other", () => {
  expect(standsInStandardPose(inPhoto(), PHOTO)).toBe(true);
  const dimly = starPose().map((landmark) => ({ ...landmark, visibility: 0.3 }));
  expect(standsInStandardPose(inPhoto(dimly), PHOTO)).toBe(true);
  const wrists = [15, 16, 17, 18, 19, 20, 21, 22];
  // Draws hands and fingers to a quarter of their distance from the middle: 0.16 becomes 0.415.
  const withArmsDown = starPose().map((landmark, index) =>
    wrists.includes(index) ? { ...landmark, x: 0.5 + (landmark.x - 0.5) / 4 } : landmark,
  );
  expect(standsInStandardPose(inPhoto(withArmsDown), PHOTO)).toBe(false);
  // Pushes the feet past the lower edge, where y exceeds 1.
  const withoutFeet = inPhoto().map((landmark) => ({ ...landmark, y: landmark.y + 0.3 }));
  for (const landmarks of [withoutFeet, []]) expect(standsInStandardPose(landmarks, PHOTO)).toBe(false);
});

it("misses a limb that the background has taken along, but none that runs into another", async () => {
  const { pixels } = await riggedPerson();
  const { data, width } = pixels;
  const fill = (alpha: number, [left, right, top, bottom]: number[]) => {
    for (let y = top!; y < bottom!; y++) for (let x = left!; x < right!; x++) data[4 * (y * width + x) + 3] = alpha;
  };
  // Joins limbs by filling the gap between them; only missing opacity may count as a loss.
  fill(255, [190, 320, 400, 690]);
  expect(hasLostLimb(starPose(), pixels)).toBe(false);
  // Clears the area of the arm on the picture's right, in the same pixels.
  fill(0, [390, 512, 200, 360]);
  expect(hasLostLimb(starPose(), pixels)).toBe(true);
});
