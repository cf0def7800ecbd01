/*
 * Plays states and speech against a manual clock and reads what the bubble would show, with speech
 * before the state, or false once it is hidden.
 */
import { expect, it } from "vitest";
import { ManualClock } from "../../shell/manual-clock.fixture";
import { BubbleTiming, NO_BUBBLE } from "./bubble-timing";

it("shows a state for three seconds and speech until it is cleared, and goes with whichever ends last", () => {
  const clock = new ManualClock();
  let content = NO_BUBBLE;
  const timing = new BubbleTiming(clock, (next) => (content = next));
  const after = (ms: number) => {
    clock.pass(ms);
    return content.visible && (content.speech ?? content.state);
  };

  timing.showState("dance");
  expect([after(2900), after(200)]).toEqual(["dance", false]);
  timing.showSpeech("Hello");
  expect(after(30_000)).toBe("Hello");
  timing.clearSpeech();
  expect(after(0)).toBe(false);
  timing.showSpeech("Again");
  timing.showState("jump");
  // The jump's three seconds began before this, so it still shows after 100 ms and is gone at
  // 3100.
  timing.clearSpeech();
  expect([after(100), after(3000)]).toEqual(["jump", false]);
});
