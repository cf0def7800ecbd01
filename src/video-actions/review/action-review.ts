// Whether a clip may go on the desktop, judged by a few of its frames.

import type { UltraVideoSubjectKind } from "../../photo/cloud/full-body-reference";
import type { Pixels } from "../../rig/pixels";
import { distance, type Rect, type Size } from "../../shell/geometry";
import { mean } from "../../shell/mean";
import { clamp01 } from "../../shell/numbers";
import { centerOf } from "../../shell/window-geometry";
import type { UltraVideoActionTrim } from "../records/video-action";
import type { UltraVideoQuality } from "../records/video-quality";
import { analyzeGreenScreenFrame, type GreenFrameStats } from "./green-frame-stats";
import { hasBodyProportions, hasLegsApart, raisedIssues, roundMetric } from "./silhouette";

export type ActionIssue =
  | "missing-subject"
  | "subject-out-of-frame"
  | "lower-body-not-visible"
  | "background-not-green"
  | "temporal-mask-instability"
  | "reference-frame-drift"
  | "loop-seam-risk";

export type ActionVerdict = UltraVideoQuality & { issueCodes: ActionIssue[] };

/** What a clip is held against. */
export interface ActionExpectation {
  loop: boolean;
  subjectKind: UltraVideoSubjectKind;
  /** The character was accepted without a gap between its legs, so its clips have none either. */
  limbsOverlap: boolean;
  /** The character's green-screen frame, with the subject's box as fractions of it, and the share of that box which it covers. */
  frame: Size & { subjectBounds: Rect; fill: number };
}

/** The longer side of a sample, in pixels. */
export const SAMPLE_SIDE = 420;
const SAMPLE_COUNT = 9;
const LEAST_SUBJECT_AREA = 0.008;
/** The share of samples that must show a standing body. In the others it may crouch, kick or cross its legs. */
const LEAST_STANDING_SHARE = 1 / 3;
/** Samples are smaller and blurrier than a cutout. A character that only just passed must not fail in its paid videos. */
const SLACK = { aspect: 1.1, separation: 2 };

/** The seconds at which a clip of that duration is looked at; none when the trim lies beyond its end. */
export function sampleTimes({ startSeconds, endSeconds }: UltraVideoActionTrim, duration: number): number[] {
  const span = Math.min(duration, endSeconds) - startSeconds;
  if (!(span > 0)) return [];
  const timeOf = (index: number) => Math.min(endSeconds - 0.001, startSeconds + (span * index) / (SAMPLE_COUNT - 1));
  return Array.from({ length: SAMPLE_COUNT }, (_, index) => timeOf(index));
}

type Silhouette = Pick<GreenFrameStats, "bounds" | "subjectArea">;

interface Change {
  shift: number;
  /** Of the area. */
  growth: number;
}

const areaOf = ({ width, height }: Size) => width * height;
const growthBetween = (a: number, b: number) => Math.abs(a - b) / Math.max(0.001, a, b);

/** Arms that spread enlarge the box of a body, but not the body: that, or a second one, covers more as well. */
function changeBetween(a?: Silhouette, b?: Silhouette): Change | null {
  if (!a?.bounds || !b?.bounds) return null;
  return {
    shift: distance(centerOf(a.bounds), centerOf(b.bounds)),
    growth: Math.min(growthBetween(areaOf(a.bounds), areaOf(b.bounds)), growthBetween(a.subjectArea, b.subjectArea)),
  };
}

/** 1 without a change, 0 once either of its measures reaches the limit. */
const likeness = (change: Change, limit: Change) =>
  clamp01(1 - Math.max(change.shift / limit.shift, change.growth / limit.growth));

/** The character's box in a frame of the same height and another shape, such as that of the user's own clip. */
export function expectedBounds(
  { width, height, subjectBounds }: ActionExpectation["frame"],
  frameAspect: number,
): Rect {
  const narrowing = width / height / frameAspect;
  return { ...subjectBounds, x: 0.5 + (subjectBounds.x - 0.5) * narrowing, width: subjectBounds.width * narrowing };
}

function isStanding(sample: GreenFrameStats, { subjectKind, limbsOverlap }: ActionExpectation): boolean {
  const { bounds, frameAspect, lowerBody } = sample;
  if (!bounds || !lowerBody) return false;
  const aspect = bounds.height / bounds.width / frameAspect;
  if (!hasBodyProportions(aspect, lowerBody, subjectKind, SLACK.aspect)) return false;
  return limbsOverlap || hasLegsApart(lowerBody, subjectKind, SLACK.separation);
}

/** What every video that starts from this frame would be refused for, however well it is made. */
export function issuesOfFirstFrame(frame: Pixels, expected: Omit<ActionExpectation, "loop">): ActionIssue[] {
  return judgeActionSamples([analyzeGreenScreenFrame(frame)], { ...expected, loop: false }).issueCodes;
}

export function judgeActionSamples(samples: GreenFrameStats[], expected: ActionExpectation): ActionVerdict {
  const [first, last] = [samples[0], samples.at(-1)];
  const peopled = samples.filter(({ subjectArea }) => subjectArea >= LEAST_SUBJECT_AREA);
  const standing = peopled.filter((sample) => isStanding(sample, expected));
  const steps = samples.flatMap((sample, index) => changeBetween(samples[index - 1], sample) ?? []);
  const borderGreen = mean(samples.map((sample) => sample.borderGreen));
  const matte = 0.7 * borderGreen + 0.3 * mean(samples.map((sample) => sample.backgroundGreen));
  const continuity = mean(steps.map((step) => likeness(step, { shift: 0.28, growth: 0.55 })));
  // Only the first frame has to match: afterwards the character is meant to move.
  const bounds = first && expectedBounds(expected.frame, first.frameAspect);
  const drift = bounds && changeBetween(first, { bounds, subjectArea: expected.frame.fill * areaOf(bounds) });
  const identity = drift ? likeness(drift, { shift: 0.16, growth: 0.48 }) : null;
  const jump = expected.loop && changeBetween(first, last);
  const seam = jump ? likeness(jump, { shift: 0.22, growth: 0.42 }) : null;

  const issueCodes = raisedIssues<ActionIssue>({
    "missing-subject": peopled.length < Math.max(1, samples.length),
    "subject-out-of-frame": samples.some((sample) => sample.touchesEdge),
    "lower-body-not-visible": standing.length < LEAST_STANDING_SHARE * peopled.length,
    "background-not-green":
      borderGreen < 0.94 || peopled.some((sample) => sample.borderGreen < 0.88 || !sample.keysCleanly),
    "temporal-mask-instability": steps.some(({ growth, shift }) => growth > 0.58 || shift > 0.3),
    "reference-frame-drift": identity !== null && identity < 0.45,
    "loop-seam-risk": seam !== null && seam < 0.35,
  });
  const score =
    identity === null
      ? 0.55 * matte + 0.35 * continuity + 0.1 * (seam ?? 1)
      : 0.25 * identity + 0.45 * matte + 0.25 * continuity + 0.05 * (seam ?? 1);
  return {
    status: issueCodes.length === 0 ? "passed" : "failed",
    score: roundMetric(score),
    issueCodes,
    metrics: {
      identityConsistency: identity === null ? null : roundMetric(identity),
      matteQuality: roundMetric(matte),
      motionContinuity: roundMetric(continuity),
      loopSeam: seam === null ? null : roundMetric(seam),
    },
  };
}
