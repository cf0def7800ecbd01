/*
 * Feeds `PointerGestures` mouse events by hand and compares all that it tells its listener, kept
 * in one list so that the order counts too. Times matter only for the pass-through requests.
 */
import { expect, it } from "vitest";
import { PointerGestures } from "./pointer-gestures";

const ON_BODY = { x: 150, y: 200 };

function listen() {
  const heard: unknown[] = [];
  const gestures = new PointerGestures({
    moveWindow: (x, y) => heard.push([x, y]),
    setIgnoreMouse: (ignore) => heard.push(ignore ? "pass through" : "take"),
    onInteraction: (interaction) => heard.push(interaction),
  });
  return { gestures, heard };
}

it("takes a trembling press for a click, not for a drag", () => {
  const { gestures, heard } = listen();
  gestures.press({ x: 500, y: 500 });
  // The hand has moved by the root of 5, about 2.2 pixels, which is under the threshold of 3.
  gestures.move({ x: 501, y: 502 }, ON_BODY, 0);
  gestures.release();
  gestures.click("click");
  expect(heard).toEqual(["click"]);
});

it("drags by whole pixels without losing the fractions, also outside the body, and is no click", () => {
  const { gestures, heard } = listen();
  gestures.press({ x: 500, y: 500 });
  // The steps round to 4, 0, 1 and 0: at 504.4 the grip stays at 504, so 504.8 is 0.8 away and
  // moves the window by 1.
  for (const x of [504, 504.4, 504.8, 505.2]) gestures.move({ x, y: 500 }, { x: -20, y: 0 }, 0);
  gestures.release();
  gestures.release();
  gestures.click("click");
  expect(heard).toEqual(["dragstart", [4, 0], [1, 0], "dragend"]);
});

it("lets go when a menu opens, which swallows the release", () => {
  const { gestures, heard } = listen();
  gestures.press({ x: 500, y: 500 });
  gestures.openMenu();
  gestures.move({ x: 600, y: 500 }, ON_BODY, 0);
  expect(heard).toEqual(["contextmenu", "take"]);
});

it.each([
  [40, 95, "take"],
  [260, 315, "take"],
  [39, 95, "pass through"],
  [260, 316, "pass through"],
])("at (%d, %d) asks the window to %s, and repeats that only now and then", (x, y, wish) => {
  const { gestures, heard } = listen();
  // Only the moves at 0 and 1000 send a request; 16 and 32 come within 250 ms of the same one.
  for (const now of [0, 16, 32, 1000]) gestures.move({ x: 0, y: 0 }, { x, y }, now);
  expect(heard).toEqual([wish, wish]);
});
