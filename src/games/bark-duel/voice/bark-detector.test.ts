/*
 * Builds tones as 8-bit samples, plays them to a BarkDetector in overlapping frames, and compares
 * the classified barks with the expected actions. The last table checks isNameSpoken on its own.
 */
import { expect, test } from "vitest";
import { BarkDetector, classifyBark, FRAME_SAMPLES } from "./bark-detector";
import { isNameSpoken } from "./spoken-name";

const RATE = 48_000;

type Sound = [durationMs: number, fromHz: number, toHz?: number, loudness?: number];

/** What is understood of sounds that follow the countdown one after another, in a room that hums. */
function understood(sounds: Sound[], { leadMs = 0, hum = 0.008 } = {}) {
  // The phase runs on across samples, so a gliding tone has no jumps that would add false
  // crossings.
  let phase = 0;
  // The silence in front is for calibration; the 300 ms behind outlast the detector's gap, without
  // which the last sound would never be closed.
  const signal = [[300 + leadMs, 0] as Sound, ...sounds, [300, 0] as Sound].flatMap(
    ([durationMs, fromHz, toHz = fromHz, loudness = 0.4]) => {
      const length = (durationMs * RATE) / 1000;
      return Array.from({ length }, (_, index) => {
        phase += (2 * Math.PI * (fromHz + ((toHz - fromHz) * index) / length)) / RATE;
        return fromHz ? loudness * Math.sin(phase) : 0;
      });
    },
  );
  const samples = Uint8Array.from(signal, (level, index) => 128 + 127 * (level + hum * Math.sin(index * 0.7)));
  const detector = new BarkDetector(RATE);
  const actions = [];
  // Steps by 800 samples, a sixtieth of a second, while a frame holds 2048: neighbouring frames
  // overlap.
  for (let end = FRAME_SAMPLES; end < samples.length; end += RATE / 60) {
    // The countdown is cut short.
    const nowMs = (end * 1000) / RATE + (end > RATE / 4 ? 3000 : 0);
    const { bark } = detector.hear(samples.subarray(end - FRAME_SAMPLES, end), nowMs);
    if (bark) actions.push(classifyBark(bark));
  }
  return actions;
}

test.each<[string, Sound[]]>([
  ["attack", [[150, 400]]],
  ["attack", [[150, 2400]]],
  [
    "attack",
    [
      [80, 400],
      [60, 0],
      [80, 400],
    ],
  ],
  [
    "attack attack",
    [
      [80, 400],
      [200, 0],
      [80, 400],
    ],
  ],
  ["move-left", [[220, 300, 420]]],
  ["move-right", [[220, 420, 300]]],
  ["defend", [[300, 110]]],
  ["jump", [[500, 300, 500]]],
])("%s is heard in %j, however it falls on the frames", (actions, sounds) => {
  // A step lasts about 16.7 ms, so these leads shift the sound to four places within it.
  for (const leadMs of [0, 4, 8, 12]) expect(understood(sounds, { leadMs }).join(" ")).toBe(actions);
});

// The lead shrinks to 190 ms, so the first bark fills 190 to 250 ms, the very end of calibration.
// It is in at most 4 of the 13 calibration frames, and the median stays at the hum. Only the last
// action is checked.
test("a bark at the end of the countdown doesn't deafen the game", () => {
  expect(
    understood(
      [
        [60, 400],
        [300, 0],
        [150, 400],
      ],
      { leadMs: -110 },
    ).at(-1),
  ).toBe("attack");
});

// The hum has an RMS of about 0.07, which puts the threshold near 0.15. The first bark reaches
// about 0.1 with the hum, the second about 0.5.
test("in a loud room only a louder bark counts", () => {
  expect(
    understood(
      [
        [150, 400, 400, 0.1],
        [300, 0],
        [150, 400, 400, 0.7],
      ],
      { hum: 0.1 },
    ),
  ).toHaveLength(1);
});

test.each([
  ["看我", "看我转圈", false],
  ["我转圈", "看我转圈", true],
  ["好，边牧是边牧 你是你！", "边牧是边牧，你是你", true],
  ["okay, don't touch me", "Don’t Touch Me", true],
  ["royal rump", "Royal Rump Rush", true],
  ["all", "Grand Old Glare Call", false],
  ["", "Kitty Mambo", false],
])("%j for the skill %j: %s", (said, name, counts) => {
  expect(isNameSpoken(said, name)).toBe(counts);
});
