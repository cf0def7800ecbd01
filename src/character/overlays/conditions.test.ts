/*
 * Holds the condition clips to the lists of species, templates and conditions, and the overlay
 * helpers to numbers worked out by hand. The clip tests read the poses of generated keyframes, and
 * only the one about the nose runs them through a skeleton. The overlay tests need no canvas,
 * since those helpers are plain functions of state, time and size.
 */
import { describe, expect, it } from "vitest";
import { Skeleton } from "../../rig/skeleton/skeleton";
import { RIG_SPECIES } from "../../rig/species";
import { KITTEN_SKELETON } from "../templates/skeleton-presets";
import { TEMPLATE_CATALOG } from "../templates/template-catalog";
import { CONDITION_CLIPS, conditionClipName, createConditionClip } from "./condition-clips";
import { CONDITION_STATES, conditionAnimationPhase, conditionEyeAnchors } from "./conditions";

describe("condition clips", () => {
  it("exist for every species in every condition", () => {
    const names = CONDITION_CLIPS.map(({ name }) => name);
    for (const species of RIG_SPECIES) {
      for (const state of CONDITION_STATES) expect(names).toContain(conditionClipName(state, species));
    }
    expect(conditionClipName("poisoned", "rabbit")).toBe("conditionQuadrupedPoisoned");
  });

  it("move only bones that some template has", () => {
    const known = new Set(TEMPLATE_CATALOG.flatMap(({ skeleton }) => skeleton.bones.map(({ id }) => id)));
    // The first keyframe is enough, as a pose function names the same bones whatever the sway.
    const moved = CONDITION_CLIPS.flatMap(({ keyframes }) => Object.keys(keyframes[0]!.poses));
    expect(moved.filter((id) => !known.has(id))).toEqual([]);
  });

  it.each(CONDITION_STATES)("never let a quadruped carry its nose higher than in health: %s", (state) => {
    const layout = { x: 0, y: 0, width: 300, height: 300 };
    // Entry 5 of the matrix is the vertical position, which grows downward, so a greater number is
    // a lower nose. Without poses the skeleton is at rest.
    const noseY = (poses = {}) =>
      new Skeleton(KITTEN_SKELETON).computeCurrentWorldTransforms(poses, layout).get("muzzle")![5];
    expect(noseY(createConditionClip(state, "quadruped").keyframes[0]!.poses)).toBeGreaterThan(noseY());
  });

  it("loop without a jump, and sway unless the body is dead", () => {
    for (const state of CONDITION_STATES) {
      const [first, middle, last] = createConditionClip(state, "bird").keyframes.map(({ poses }) =>
        JSON.stringify(poses),
      );
      expect([first === last, first === middle]).toEqual([true, state === "dead"]);
    }
  });
});

describe("condition overlays", () => {
  it("pulse with the period, but not when dead", () => {
    // A time below zero counts as zero, where the sine is 0 and the pulse halfway.
    expect(conditionAnimationPhase("injured", -500)).toMatchObject({ pulse: 0.5, sway: 0 });
    expect(conditionAnimationPhase("dying", 800)).toMatchObject({ pulse: 1, sway: 1 });
    // About a quarter of the 1450 period, where any other state would be near its peak.
    expect(conditionAnimationPhase("dead", 362)).toMatchObject({ pulse: 0, sway: 0 });
  });

  it("let a drop fall on across the end of a period", () => {
    const [before, after] = [1449, 1451].map((time) => conditionAnimationPhase("bleeding", time).dropletProgress);
    // The progress goes from 0.699 to 0.701. Counted within the period, it would fall back to
    // 0.001.
    expect(after! - before!).toBeCloseTo(0, 2);
  });

  it("find one eye on a side view and two on a bird", () => {
    expect(conditionEyeAnchors("quadruped", 0, 0, 100, 100, null)).toEqual([{ x: -27, y: -18 }]);
    // 0.065 of 200 is 13 pixels, to each side of the head and above it.
    expect(conditionEyeAnchors("bird", 0, 0, 200, 200, { x: 50, y: 50 })).toEqual([
      { x: 37, y: 37 },
      { x: 63, y: 37 },
    ]);
  });
});
