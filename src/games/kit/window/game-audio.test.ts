/*
 * Runs `GameAudio` on a fake audio device and checks what it schedules, stores and reports.
 * `setUp` puts the fakes in the globals before it builds the `GameAudio`, because the constructor
 * reads the stored switch at once. The device is opened only by the first sound, so a test can
 * still replace it after that. The tests then read the spies on the fake's sources, or its state,
 * where fake timers bring on the delayed rest or close.
 */
import { afterEach, expect, it, vi } from "vitest";
import { tone } from "../sound/tones";
import { GameAudio } from "./game-audio";

/** Only what every browser has. */
class FakeContext {
  state = "running";
  currentTime = 0;
  sources: { start: ReturnType<typeof vi.fn>; stop: ReturnType<typeof vi.fn> }[] = [];
  /**
   * One object serves every gain and frequency. Its methods do nothing, as no test here looks at
   * loudness or pitch.
   */
  #param = { setValueAtTime() {}, exponentialRampToValueAtTime() {}, linearRampToValueAtTime() {} };
  /**
   * `connect` returns its argument, as the real one does, so that calls can be chained.
   */
  createGain = () => ({ gain: this.#param, connect: (node: unknown) => node });
  createOscillator() {
    const source = { frequency: this.#param, connect: (node: unknown) => node, start: vi.fn(), stop: vi.fn() };
    this.sources.push(source);
    return source;
  }
  /**
   * The state changes during the call itself, before the promise settles, so a test can read it
   * without awaiting anything.
   */
  suspend = async () => (this.state = "suspended");
  resume = async () => (this.state = "running");
  close = async () => (this.state = "closed");
}

/**
 * With null nothing has been stored yet, and the sound is on: only "false" turns it off.
 */
function setUp(stored: string | null = null) {
  const context = new FakeContext();
  const storage = { getItem: () => stored, setItem: vi.fn() };
  vi.stubGlobal("localStorage", storage);
  // The trap makes `new AudioContext()` hand out this very context, so the test can move its clock
  // and look at its sources.
  vi.stubGlobal("AudioContext", new Proxy(FakeContext, { construct: () => context }));
  return { audio: new GameAudio(), context, storage };
}

afterEach(() => {
  vi.unstubAllGlobals();
  vi.useRealTimers();
});

it("opens no device while the sound is off, and confirms when it is turned on", () => {
  const { audio, storage } = setUp("false");
  audio.play("match-win");
  expect(audio.state).toEqual({ enabled: false, state: "idle", lastEvent: "none", eventCount: 0 });
  audio.toggle();
  expect(audio.state).toEqual({ enabled: true, state: "ready", lastEvent: "ui-confirm", eventCount: 1 });
  expect(storage.setItem).toHaveBeenCalledWith("hobnest.tabletop-sound-enabled.v1", "true");
});

it.each([
  [false, [8, 63, 118, 173]],
  [true, [8, 48]],
])("rolls the dice, with brief %s, in ticks at %j ms", (brief, starts) => {
  const { audio, context } = setUp();
  audio.brief = brief;
  audio.play("dice-roll");
  // Each sound begins 8 ms after the device's current time, which is 0 here. So the ticks lie 55
  // ms apart, and 40 ms apart when brief.
  expect(context.sources.map(({ start }) => Math.round(start.mock.lastCall?.[0] * 1000))).toEqual(starts);
});

it("plays equal sounds of the same moment once, so that a chain of blasts isn't one startling blast", () => {
  const { audio, context } = setUp();
  const blast = [tone(0, 220, 72, 38)];
  const play = (atSeconds: number, name: string) => {
    context.currentTime = atSeconds;
    audio.playTones(name, blast);
    return context.sources.length;
  };
  // The second blast begins 0 ms after the first and is dropped. "hit" is timed under its own
  // name, and the last blast comes 100 ms later, beyond the limit of 30 ms.
  expect([play(1, "blast"), play(1, "blast"), play(1, "hit"), play(1.1, "blast")]).toEqual([1, 1, 2, 3]);
});

it("fades out at a pause and at the end, and only then rests or frees the device", () => {
  vi.useFakeTimers();
  const { audio, context } = setUp();
  audio.play("match-win");
  audio.setPaused(true);
  for (const { stop } of context.sources) expect(stop.mock.lastCall?.[0]).toBeLessThan(0.02);
  // Suspending at once would cut the fade short, so the device still runs until the timer fires.
  expect(context.state).toBe("running");
  vi.runAllTimers();
  expect(context.state).toBe("suspended");
  audio.setPaused(false);
  expect(context.state).toBe("running");
  audio.close();
  vi.runAllTimers();
  expect(context.state).toBe("closed");
});

it("plays on without sound where there is no audio", () => {
  const { audio } = setUp();
  // This works after `setUp` because the constructor opens no device. `new` on undefined throws
  // within `play`, which must catch it and count no sound.
  vi.stubGlobal("AudioContext", undefined);
  vi.spyOn(console, "warn").mockImplementation(() => {});
  audio.play("round-win");
  expect(audio.state).toMatchObject({ state: "unavailable", eventCount: 0 });
});
