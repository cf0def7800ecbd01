import { expect, it } from "vitest";
import { FRAME_MS } from "../../shell/frame-clock.fixture";
import { lookAbout } from "./resting-gestures";

it("looks about with the same few looks, so that no frame has a face sewn anew", () => {
  const looks = Array.from({ length: 420 }, (_, frame) => lookAbout(frame * FRAME_MS).mood);
  expect(new Set(looks).size).toBe(3);
});
