/*
 * Checks the crop of the pet's circle against worked numbers, and the pump's frames with a clock
 * that the test moves by hand.
 */
import { expect, it } from "vitest";
import { ManualClock } from "../../shell/manual-clock.fixture";
import { CirclePump } from "./circle-pump";
import { petCircleCropRect } from "./pet-circle-crop";

const AREA = { centerX: 960, centerY: 540, displayWidth: 1920, displayHeight: 1080, radius: 240 };

// In the first row the circle would begin at 100 - 240 = -140, so it is cut to 0 and 340 wide. At
// a zoom of 640 / 480 its target begins at 140 * 4 / 3, about 187.
it.each([
  [{ centerX: 100 }, 1, [0, 300, 340, 480, 187, 0, 453, 640]],
  [{ centerY: 1020 }, 1, [720, 780, 480, 300, 0, 0, 640, 400]],
  [{}, 2, [1440, 600, 960, 960, 0, 0, 640, 640]],
  [{ radius: 241 }, 1, null],
  [{ centerX: 1920 }, 1, null],
  [{ centerY: Number.NaN }, 1, null],
  [{}, 0, null],
])("crops %j from a capture at %d times the display's size", (change, density, expected) => {
  const crop = petCircleCropRect({ ...AREA, ...change }, { width: 1920 * density, height: 1080 * density });
  expect(crop && [crop.source, crop.target].flatMap(Object.values).map(Math.round)).toEqual(expected);
});

it("blanks the picture while the pet's circle is late, and draws nothing once stopped", async () => {
  const clock = new ManualClock();
  const questions: ((circle: object) => void)[] = [];
  const frames: string[] = [];
  const pump = new CirclePump<object>({
    clock,
    readCircle: () => new Promise((resolve) => questions.push(resolve)),
    sendFrame: (circle) => frames.push(circle ? "circle" : "blank"),
  });
  const answer = async () => {
    questions.pop()!({});
    // A real timeout lets the pump's awaiting code finish before the frames are compared.
    await new Promise((resolve) => setTimeout(resolve));
  };
  pump.start();
  await answer();
  expect(frames.splice(0)).toEqual(["circle"]);

  // The first step asks. The fifth comes about 280 ms later, beyond the limit of 250, and sends a
  // blank frame; the late answer then gives the second.
  for (let step = 0; step < 5; step++) clock.pass(70);
  expect(questions).toHaveLength(1);
  await answer();
  expect(frames.splice(0)).toEqual(["blank", "blank"]);

  // A busy page is no reason to flash a blank frame.
  clock.pass(400);
  await answer();
  expect(frames.splice(0)).toEqual(["circle"]);

  clock.pass(70);
  pump.stop();
  // This answer arrives after the stop, so its circle is dropped.
  await answer();
  clock.pass(1000);
  expect(frames).toEqual([]);
});
