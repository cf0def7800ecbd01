/*
 * Checks the judgement of clips on drawn figures instead of real videos. Each case draws one
 * character, measures it as the reference, then draws and measures it again in the pose of each
 * sample time and hands all the measurements to the judge. Since reference and samples pass
 * through the same drawing and analysis, a pose that changes nothing shows no drift, and an issue
 * comes from the pose alone.
 */
import { expect, it } from "vitest";
import { parseUltraVideoQuality } from "../records/video-quality";
import { type ActionExpectation, type ActionIssue, judgeActionSamples, sampleTimes } from "./action-review";
import { drawFigure, type Figure, PORTRAIT, pixelsOf } from "./figures.fixture";
import { analyzeGreenScreenFrame } from "./green-frame-stats";

const measure = (figure: Figure) => analyzeGreenScreenFrame(pixelsOf(drawFigure({ backdrop: "#00ff00", ...figure })));

/** A clip of `character`, whose pose follows the time from 0 to 1. */
function judge(character: Figure, poseAt: (time: number) => Figure, expected: Partial<ActionExpectation> = {}) {
  // The character must be visible in its own frame, since its box becomes the reference. The fill
  // is the share of that box which the body covers, which the judge multiplies by the expected box
  // to get an area again.
  const { bounds, subjectArea } = measure(character);
  const subjectBounds = bounds!;
  // Nine times an eighth apart: 0, 0.125 and so on, with the last at 0.999 instead of 1. A pose
  // for `time === 0.5` therefore hits exactly one sample, the fifth.
  const times = sampleTimes({ startSeconds: 0, endSeconds: 1 }, 1);
  return judgeActionSamples(
    times.map((time) => measure({ ...character, ...poseAt(time) })),
    {
      loop: true,
      subjectKind: character.kind ?? "human",
      limbsOverlap: false,
      frame: {
        ...(character.frame ?? PORTRAIT),
        subjectBounds,
        fill: subjectArea / subjectBounds.width / subjectBounds.height,
      },
      ...expected,
    },
  );
}

/** Up and down again. */
const arc = (time: number) => Math.sin(Math.PI * time);
/**
 * The longer side is 420 in these frames, the same as SAMPLE_SIDE.
 */
const SQUARE = { width: 420, height: 420 };
const WIDE = { width: 420, height: 236 };
const TALL = { width: 236, height: 420 };
const PET: Figure = { kind: "pet", frame: { width: 420, height: 280 }, size: 0.7 };

// The poses are chosen around the limits. A start at x 0.62 has shifted by 0.12, which leaves a
// likeness of 1 - 0.12 / 0.16 = 0.25, below 0.45. A second person doubles the area, a growth of
// 0.5: too little for a jump between samples (0.58), but beyond the seam's 0.42. Legs that melt
// together leave one standing sample of nine, where three are needed. Arms held out pass because
// the smaller growth of box and body counts.
it.each<[string, Figure, (time: number) => Figure, ActionIssue[]]>([
  ["a person who breathes", {}, (time) => ({ size: 0.82 + 0.01 * arc(time) }), []],
  ["a person in a tall frame", { frame: TALL }, () => ({}), []],
  ["a person who jumps", {}, (time) => ({ y: 0.94 - 0.1 * arc(time) }), []],
  ["a dance with the arms held out", { frame: SQUARE }, (time) => ({ arms: Number(time % 1 > 0) }), []],
  ["the same in a wide frame", { frame: WIDE }, (time) => ({ arms: Number(time % 1 > 0) }), []],
  ["hands that leave the frame", { frame: TALL }, (time) => ({ arms: arc(time) }), []],
  ["a start with the arms held out", { frame: SQUARE }, () => ({ arms: 1 }), []],
  ["legs that cross", {}, (time) => ({ stance: Math.abs(Math.cos(2 * Math.PI * time)) }), []],
  ["the same person in a wide clip", {}, () => ({ frame: WIDE }), []],
  ["a pet that breathes", PET, (time) => ({ size: 0.7 + 0.01 * arc(time) }), []],
  ["a pet that jumps", PET, (time) => ({ y: 0.94 - 0.2 * arc(time), stance: 1 - arc(time) ** 8 }), []],
  ["a jump out of the frame", {}, (time) => ({ y: 0.94 - 0.2 * arc(time) }), ["subject-out-of-frame"]],
  [
    "a person half out of the frame",
    { frame: SQUARE },
    (time) => ({ x: 0.5 + 0.5 * arc(time) }),
    ["subject-out-of-frame", "background-not-green"],
  ],
  ["feet out of the frame", {}, (time) => ({ y: 0.94 + 0.1 * arc(time) }), ["subject-out-of-frame"]],
  ["legs that melt together", {}, (time) => ({ stance: time > 0 ? 0 : 1 }), ["lower-body-not-visible"]],
  ["a subject that vanishes", {}, (time) => (time === 0.5 ? { x: 9 } : {}), ["missing-subject"]],
  ["an empty screen", {}, () => ({ x: 9 }), ["missing-subject"]],
  ["a cut", {}, (time) => (time === 0.5 ? { size: 0.45 } : {}), ["temporal-mask-instability"]],
  ["two people in place of one", { frame: SQUARE }, () => ({ x: 0.4, twinX: 0.6 }), ["reference-frame-drift"]],
  ["somebody who joins in", { frame: SQUARE }, (time) => (time > 0.3 ? { twinX: 0.75 } : {}), ["loop-seam-risk"]],
  ["a start somewhere else", {}, () => ({ x: 0.62 }), ["reference-frame-drift"]],
  ["a start from far away", PET, () => ({ size: 0.5 }), ["reference-frame-drift"]],
  ["a loop that drifts away", {}, (time) => ({ x: 0.5 + 0.18 * time }), ["loop-seam-risk"]],
  ["a person in olive", { shirt: "#556b2f" }, () => ({}), []],
])("judges %s", (_, character, poseAt, issueCodes) => {
  // The list is compared whole, so an additional issue fails a case just as a lacking one does.
  const verdict = judge(character, poseAt);
  expect(verdict.issueCodes).toEqual(issueCodes);
  expect(verdict.status).toBe(issueCodes.length ? "failed" : "passed");
  // The judge's result must also satisfy the schema for stored verdicts, which rejects a status
  // that contradicts the issues.
  expect(parseUltraVideoQuality(verdict)).toEqual(verdict);
});

it.each(["#d9d2c4", "#5a8a5a"])("refuses a wall of %s in place of the screen, even for one sample", (backdrop) => {
  const { issueCodes } = judge({}, (time) => (time === 0.5 ? { backdrop } : {}));
  // Other issues may come along, so only this one is asked for. A single sample without any green
  // at its border already pulls the mean down to 8/9 at best, below 0.94.
  expect(issueCodes).toContain("background-not-green");
});

it("asks no seam of a clip that plays once", () => {
  // The same drift fails as a loop in the table above. Without a loop the seam is null and counts
  // as 1 in the score.
  const verdict = judge({}, (time) => ({ x: 0.5 + 0.18 * time }), { loop: false });
  expect(verdict).toMatchObject({ status: "passed", metrics: { loopSeam: null } });
});

it("asks no gap between the legs of a character that has none", () => {
  expect(judge({ stance: 0 }, () => ({}), { limbsOverlap: true }).status).toBe("passed");
});

it("spreads its samples over the trim, as far as the clip goes", () => {
  // Eight steps of 5 / 8 = 0.625 seconds. The last sample stays a millisecond before the end of
  // the trim.
  expect(sampleTimes({ startSeconds: 2, endSeconds: 7 }, 10)).toEqual([
    2, 2.625, 3.25, 3.875, 4.5, 5.125, 5.75, 6.375, 6.999,
  ]);
  // The clip ends before the trim does, so the samples spread over 4.2 seconds and the last falls
  // on the clip's end.
  expect(sampleTimes({ startSeconds: 0, endSeconds: 5 }, 4.2).at(-1)).toBe(4.2);
  // The trim starts after the clip's end, so the span is negative and there is nothing to look at.
  expect(sampleTimes({ startSeconds: 5, endSeconds: 6 }, 4.2)).toEqual([]);
});
