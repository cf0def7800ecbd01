/*
 * Checks when frames are drawn, by running `FrameLoop` and `FramePacing` on a clock that the tests
 * move by hand. The first test covers the loop alone, the second the pacing alone, and the last
 * two join them through `restsUntil`. Runs of 2000 ms or more come before the paced counts,
 * because a state settles only after 1200 ms and may be drawn more often until then.
 */
import { expect, it, vi } from "vitest";
import { countTurns } from "../../../tools/count-turns";
import type { AnimationState } from "../../rig/clips/clip";
import { FRAME_MS, ManualFrameClock } from "../../shell/frame-clock.fixture";
import { FrameLoop, type RenderHealth } from "./frame-loop";
import { FramePacing } from "./frame-pacing";

it("backs off from failing frames, logs sparingly, recovers, and stops when told to", () => {
  const clock = new ManualFrameClock();
  const health: RenderHealth[] = [];
  const logFailure = vi.fn();
  const drawFrame = vi.fn((now: number) => {
    if (now < 7000) throw new Error("No context");
  });
  const loop = new FrameLoop(clock, {
    drawFrame,
    logFailure,
    restsUntil: () => 0,
    onHealthChange: (change) => health.push(change),
  });
  loop.start();
  // A second start must change nothing: two loops would draw 60 frames in the 500 ms counted
  // below, not 30.
  loop.start();
  clock.run(9000);
  expect(health.slice(0, 7).map(({ retryDelayMs }) => retryDelayMs)).toEqual([32, 64, 128, 256, 512, 1000, 1000]);
  expect(health.at(-1)).toEqual({ failures: 0, retryDelayMs: 0 });
  // The first failure is logged, and one more at least 5 seconds later; frames succeed from 7000
  // ms on, before a third is due.
  expect(logFailure).toHaveBeenCalledTimes(2);

  drawFrame.mockClear();
  clock.run(500);
  loop.stop();
  clock.run(500);
  expect(drawFrame).toHaveBeenCalledTimes(30);
});

// The rates follow from the pause, clamped to the state's limits: for idle, a change after 9000 ms
// is cut to 200 ms, so 5 frames a second, while one after 0 ms is held back to 50 ms, so 20.
it.each<[AnimationState, number, number]>([
  ["dance", 500, 60],
  ["readBook", 500, 30],
  ["walk", 66, 15],
  ["walk", 0, 60],
  ["idle", 0, 20],
  ["idle", 100, 10],
  ["idle", 9000, 5],
  ["sleep", 0, 15],
])("once %s has settled, and its picture changes every %d ms, draws it %d times a second", (state, changeMs, rate) => {
  const clock = new ManualFrameClock();
  const pacing = new FramePacing();
  const draw = (now: number) => {
    const isDrawn = pacing.takeFrame(state, now);
    if (isDrawn) pacing.changesAt = now + changeMs;
    return isDrawn;
  };
  clock.run(2000, draw);
  let frames = 0;
  clock.run(1000, (now) => (frames += Number(draw(now))));
  expect(frames).toBe(rate);
  // The next state is drawn at once.
  expect(pacing.takeFrame("jump", clock.pass(FRAME_MS / 2))).toBe(true);
});

it("sleeps through the frames that it would skip, and wakes at once for a new state", () => {
  // Timers end between the frames of this display, which come every 16 ms.
  const clock = new ManualFrameClock();
  clock.nextFrame = (callback) => clock.after(16 - (clock.now() % 16), () => callback(clock.now()));
  const pacing = new FramePacing();
  let state: AnimationState = "sleep";
  const drawFrame = vi.fn((now: number) => pacing.takeFrame(state, now));
  const wakingsDuring = (ms: number) => {
    drawFrame.mockClear();
    for (let passed = 0; passed < ms; passed++) clock.pass(1);
    return drawFrame.mock.results.map(({ value }) => (value ? "drawn" : "skipped"));
  };
  const waitForWaking = () => {
    for (const turn = countTurns(1000, "the next frame"); wakingsDuring(1).length === 0; turn());
  };
  const listener = { drawFrame, restsUntil: () => pacing.restsUntil, onHealthChange() {}, logFailure() {} };
  const loop = new FrameLoop(clock, listener);
  loop.start();
  wakingsDuring(2000);
  expect(wakingsDuring(660)).toEqual(Array(10).fill("drawn"));

  // Leaves the loop at the start of a rest of about 67 ms, which `wake` then has to cut short.
  waitForWaking();
  state = "readBook";
  loop.wake();
  // Two display frames last 32 ms, short of the 33.3 ms pause, and count as due only through the
  // leeway of 4 ms.
  wakingsDuring(2000);
  // Every other frame of the display, and none in between.
  expect(wakingsDuring(64).join()).toMatch(/^(drawn,skipped,?|skipped,drawn,?){2}$/);

  // Reading never rests, so the loop sees this change at the next frame without a `wake`.
  state = "sleep";
  wakingsDuring(2000);
  waitForWaking();
  state = "jump";
  loop.wake();
  expect(wakingsDuring(16)).toEqual(["drawn"]);

  loop.stop();
  loop.wake();
  expect(wakingsDuring(500)).toEqual([]);
});

it("rests as long where the frames' times lie behind the clock, and stays one loop when it is woken as it draws", () => {
  const clock = new ManualFrameClock();
  clock.nextFrame = (callback) => clock.after(16, () => callback(clock.now() - 150));
  const pacing = new FramePacing();
  const loop = new FrameLoop(clock, {
    drawFrame(now) {
      drawn.push(pacing.takeFrame("idle", now));
      // The loop isn't resting while it draws, so this `wake` only sets a flag, and the same step
      // then asks for a single next frame.
      if (drawn.length === 100) loop.wake();
    },
    restsUntil: () => pacing.restsUntil,
    onHealthChange() {},
    logFailure() {},
  });
  const drawn: boolean[] = [];
  loop.start();
  for (let passed = 0; passed < 10_000; passed++) clock.pass(1);
  drawn.length = 0;
  for (let passed = 0; passed < 1000; passed++) clock.pass(1);
  expect(drawn).toEqual(Array(20).fill(true));
  loop.stop();
  for (let passed = 0; passed < 1000; passed++) clock.pass(1);
  expect(drawn).toHaveLength(20);
});
