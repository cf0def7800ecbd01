// What both reviews ask of an outline: the proportions of a whole body, and legs that stand apart.

import type { UltraVideoSubjectKind } from "../../photo/cloud/full-body-reference";
import type { Rect, Size } from "../../shell/geometry";
import { clamp01 } from "../../shell/numbers";

/** An aspect is height over width, in pixels. */
const BODY_LIMITS = {
  human: { leastAspect: 1.42, greatestAspect: 4.8, leastSeparation: 0.08 },
  pet: { leastAspect: 0.34, greatestAspect: 2.9, leastSeparation: 0.045 },
};

/** The band from 62 % to 97 % of a figure's height. */
export interface LowerBody {
  /** The share of its rows that cross the subject twice or more. */
  separation: number;
  /** The share of the whole figure's breadth that it takes up. */
  breadth: number;
}

/** `slack` widens the limits by that factor. */
export function hasBodyProportions(aspect: number, { breadth }: LowerBody, kind: UltraVideoSubjectKind, slack = 1) {
  const { leastAspect, greatestAspect } = BODY_LIMITS[kind];
  // People hold their arms out, as far as they are high.
  const aspectWithoutArms = kind === "human" ? aspect / breadth : aspect;
  return aspectWithoutArms * slack >= leastAspect && aspect / slack <= greatestAspect;
}

export const hasLegsApart = ({ separation }: LowerBody, kind: UltraVideoSubjectKind, slack = 1) =>
  separation * slack >= BODY_LIMITS[kind].leastSeparation;

export const roundMetric = (value: number) => Math.round(clamp01(value) * 10_000) / 10_000;

export function measureLowerBody(width: number, box: Rect, isSubject: (pixel: number) => boolean): LowerBody {
  const top = Math.floor(box.y + box.height * 0.62);
  const bottom = Math.ceil(box.y + box.height * 0.97);
  const shortestRun = Math.max(1, Math.round(box.width * 0.025));
  let [splitRows, left, right] = [0, box.x + box.width, box.x];
  for (let y = top; y < bottom; y++) {
    let [runs, length] = [0, 0];
    for (let x = box.x; x < box.x + box.width; x++) {
      length = isSubject(y * width + x) ? length + 1 : 0;
      if (length === shortestRun) runs++;
      if (length < shortestRun) continue;
      left = Math.min(left, x + 1 - length);
      right = Math.max(right, x + 1);
    }
    if (runs >= 2) splitRows++;
  }
  return { separation: splitRows / (bottom - top), breadth: Math.max(0, right - left) / box.width };
}

/** No arm or kicking leg is thicker, as a share of the figure's height. */
const THICKEST_LIMB = 0.08;
const EDGE_MARGIN = 0.012;

/** The longest run of places of which `isSubject` is true. */
export function longestRun(places: number, isSubject: (place: number) => boolean): number {
  let [longest, run] = [0, 0];
  for (let place = 0; place < places; place++) {
    run = isSubject(place) ? run + 1 : 0;
    longest = Math.max(longest, run);
  }
  return longest;
}

/** Whether a frame cuts off more of a figure than a hand that it stretches out. The feet have to stay in it. */
export function isCutOff({ width, height }: Size, box: Rect, isSubject: (pixel: number) => boolean): boolean {
  const [column, row] = [width, height].map((side) => Math.ceil(EDGE_MARGIN * side) - 1) as [number, number];
  const touches = [
    longestRun(width, (x) => isSubject(row * width + x)),
    ...[column, width - 1 - column].map((x) => longestRun(height, (y) => isSubject(y * width + x))),
  ];
  return box.y + box.height > height - 1 - row || Math.max(...touches) > THICKEST_LIMB * box.height;
}

/** The codes whose check came out true, in the order given. */
export const raisedIssues = <Code extends string>(checks: Record<Code, boolean>) =>
  (Object.keys(checks) as Code[]).filter((code) => checks[code]);
