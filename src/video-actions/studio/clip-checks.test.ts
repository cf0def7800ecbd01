/*
 * Exercises the checks a clip passes before it is stored: first the file's extension and media
 * type, then the stretch taken from it. The tables feed accepted and refused inputs to the
 * detector and the trim parser, and compare refusals with the shared problem texts. The last table
 * passes adjusted trims on to the parser of stored actions, so both sides have to agree on the
 * limits.
 */
import { expect, it } from "vitest";
import { MediaRefusal } from "../../photo/media-refusal";
import { videoRefusalTexts } from "../../photo/video-file-texts";
import { videoAction } from "../records/video.fixture";
import { parseUltraVideoAction } from "../records/video-action";
import { defaultUltraVideoTrim, detectUltraVideoFormat, parseTrimInput } from "./clip-checks";
import { problemTexts } from "./problem-texts";

/**
 * 256 MiB. A file of exactly this size passes, and one byte more is refused.
 */
const MOST_BYTES = 268_435_456;

it.each([
  ["Wave.MOV", "video/x-quicktime", "video/quicktime"],
  ["wave.mp4", "", "video/mp4"],
  ["wave.webm", 'video/webm; codecs="vp9"', "video/webm"],
])("takes %s of the type '%s'", (name, type, stored) => {
  expect(detectUltraVideoFormat({ name, type, size: MOST_BYTES })).toBe(stored);
});

// The first row is both empty and of an unsupported format, so it also pins the order: emptiness
// is reported first.
it.each([
  ["wave.mkv", "video/x-matroska", 0, problemTexts.fileEmpty],
  ["wave.mp4", "video/mp4", MOST_BYTES + 1, videoRefusalTexts.size],
  ["wave.mkv", "video/x-matroska", 99, problemTexts.unsupportedFormat],
  ["mp4", "video/mp4", 99, problemTexts.unsupportedFormat],
  ["wave.mp4", "video/webm", 99, problemTexts.typeMismatch],
])("refuses %s of the type '%s' with %i bytes", (name, type, size, reason) => {
  expect(() => detectUltraVideoFormat({ name, type, size })).toThrow(new MediaRefusal(reason));
});

it("starts with the first 15 seconds, and refuses clips that can't be stored", () => {
  expect([6.4, 40].map((seconds) => defaultUltraVideoTrim(seconds).endSeconds)).toEqual([6.4, 15]);
  expect(() => defaultUltraVideoTrim(0.2)).toThrow(problemTexts.sourceTooShort.en);
  expect(() => defaultUltraVideoTrim(3601)).toThrow(problemTexts.sourceTooLong.en);
});

it.each([
  ["0", " ", "trimIncomplete"],
  ["abc", "3", "trimInvalid"],
  ["3", "3", "trimInvalid"],
  ["-1", "3", "trimInvalid"],
  ["10", "20.002", "trimInvalid"],
  ["1", "1.298", "trimTooShort"],
  ["1", "16.002", "trimTooLong"],
] as const)("refuses a trim from '%s' to '%s'", (start, end, problem) => {
  expect(parseTrimInput(start, end, 20)).toEqual({ problem: problemTexts[problem] });
});

it.each([
  ["1", "1.2995"],
  ["1", "16.0005"],
  ["19.7005", "20.0005"],
  ["8.2", "8.5"],
])("turns the trim from %s to %s into one that the pack stores", (start, end) => {
  const trim = parseTrimInput(start, end, 20).trim!;
  // Subtraction leaves floating-point noise, as 8.5 - 8.2 isn't exactly 0.3, so the length is
  // rounded to milliseconds.
  const durationSeconds = Number((trim.endSeconds - trim.startSeconds).toFixed(3));
  expect(trim.startSeconds).toBeCloseTo(Number(start));
  expect(parseUltraVideoAction(videoAction("wave", { trim, durationSeconds }))).not.toBeNull();
});
