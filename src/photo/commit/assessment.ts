// What the assessments of a skeleton and of a cut-out's limbs have in common.
import { distance, type Point, type Size } from "../../shell/geometry";
import { clamp01 } from "../../shell/numbers";

export interface StandardSkeletonAssessment {
  accepted: boolean;
  /** 0 to 1. */
  score: number;
  /** In Chinese, as a rig document stores them. */
  warnings: string[];
}

export interface Rule {
  isBroken: boolean;
  warning: string;
  /** What breaking the rule takes off a score of 1. */
  cost: number;
  /** Whether breaking it refuses the subject whatever its score. */
  rejects: boolean;
}

export function assess(rules: readonly Rule[], passMark: number): StandardSkeletonAssessment {
  const broken = rules.filter(({ isBroken }) => isBroken);
  const score = clamp01(broken.reduce((rest, { cost }) => rest - cost, 1));
  return {
    accepted: score >= passMark && !broken.some(({ rejects }) => rejects),
    score,
    warnings: broken.map(({ warning }) => warning),
  };
}

export const aspectOf = ({ width, height }: Size) => width / Math.max(1, height);

/** A point given in fractions of a picture, measured in the picture's heights both ways. */
export const inHeights = ({ x, y }: Point, aspect: number): Point => ({ x: x * aspect, y });

export const scaledDistance = (a: Point, b: Point, aspect: number) =>
  distance(inHeights(a, aspect), inHeights(b, aspect));
