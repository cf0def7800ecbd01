// What both reviews ask of an outline: the proportions of a whole body, and legs that stand apart.

import type { UltraVideoSubjectKind } from "../../photo/cloud/full-body-reference";
import type { Rect } from "../../shell/geometry";
import { clamp01 } from "../../shell/numbers";

/** An aspect is height over width, in pixels. */
const BODY_LIMITS = {
  human: { leastAspect: 1.42, greatestAspect: 4.8, leastSeparation: 0.08 },
  pet: { leastAspect: 0.34, greatestAspect: 2.9, leastSeparation: 0.045 },
};

/** `slack` widens the limits by that factor. */
export const hasBodyProportions = (aspect: number, kind: UltraVideoSubjectKind, slack = 1) =>
  aspect * slack >= BODY_LIMITS[kind].leastAspect && aspect / slack <= BODY_LIMITS[kind].greatestAspect;

export const hasLegsApart = (separation: number, kind: UltraVideoSubjectKind, slack = 1) =>
  separation * slack >= BODY_LIMITS[kind].leastSeparation;

export const roundMetric = (value: number) => Math.round(clamp01(value) * 10_000) / 10_000;

/** The share of rows between 62 % and 97 % of the box's height that cross the subject twice or more. */
export function measureLowerBodySeparation(width: number, box: Rect, isSubject: (pixel: number) => boolean): number {
  const top = Math.floor(box.y + box.height * 0.62);
  const bottom = Math.ceil(box.y + box.height * 0.97);
  const shortestRun = Math.max(1, Math.round(box.width * 0.025));
  let splitRows = 0;
  for (let y = top; y < bottom; y++) {
    let [runs, length] = [0, 0];
    for (let x = box.x; x < box.x + box.width; x++) {
      length = isSubject(y * width + x) ? length + 1 : 0;
      if (length === shortestRun) runs++;
    }
    if (runs >= 2) splitRows++;
  }
  return splitRows / (bottom - top);
}

/** The codes whose check came out true, in the order given. */
export const raisedIssues = <Code extends string>(checks: Record<Code, boolean>) =>
  (Object.keys(checks) as Code[]).filter((code) => checks[code]);
