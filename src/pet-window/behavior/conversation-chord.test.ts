/*
 * Plays timed key presses into a chord and counts how often it completes, then checks the limits
 * on its time.
 */
import { expect, it } from "vitest";
import { ConversationChord, normalizeConversationShortcut } from "./conversation-chord";

// A gap of exactly 700 still counts. Another key between breaks the chord, a repeated first key
// restarts its time, and a completing K does not begin the next chord.
it.each([
  ["M@0 Y@700", undefined, 1],
  ["M@0 Y@800", undefined, 0],
  ["M@0 X@100 Y@200", undefined, 0],
  ["M@0 M@600 Y@1200 Y@1300", undefined, 1],
  ["K@0 K@100 K@200", { firstCode: "KeyK", secondCode: "KeyK" }, 1],
])("%s opens the conversation as often as it should", (keys, settings, times) => {
  const chord = new ConversationChord(settings);
  const presses = keys.split(" ").map((press) => press.split("@"));
  expect(presses.filter(([letter, time]) => chord.press(`Key${letter}`, Number(time)))).toHaveLength(times);
});

it("keeps the chord's time within its bounds", () => {
  const windows = [50, 9000, 333.6, Number.NaN].map((chordWindowMs) =>
    normalizeConversationShortcut({ chordWindowMs }),
  );
  expect(windows.map(({ chordWindowMs }) => chordWindowMs)).toEqual([100, 5000, 334, 700]);
});
