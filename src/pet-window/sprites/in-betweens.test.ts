/*
 * Runs headShift over a made-up action of six drawings, to check that the shifted head moves
 * continuously and that a long pose rests unshifted.
 */
import { expect, it } from "vitest";
import { spriteFrameIndex } from "../../character/sprites/sprite-frames";
import type { SpriteAction } from "../../character/sprites/sprite-pack";
import { headShift } from "./in-betweens";

/**
 * The outer drawings never shift, so each has a neighbor with an equal place. The widest gap,
 * 0.04, takes 0.02 from either side, within the limit of 0.022.
 */
const HEADS = [0.5, 0.5, 0.53, 0.56, 0.52, 0.52];
const action = {
  durationMs: 1000,
  frameWeights: [1, 1, 1, 10, 1, 1],
  frames: HEADS.map((centerX) => ({ face: { centerX, centerY: 0.4 } })),
} as SpriteAction;

function headAt(progress: number): number {
  const index = spriteFrameIndex(progress, HEADS.length, action.frameWeights);
  return HEADS[index]! + headShift(action, index, progress).x;
}

it("moves the head on without a jump from drawing to drawing, and leaves a held pose as it is drawn", () => {
  const steps = Array.from({ length: 500 }, (_, step) => Math.abs(headAt((step + 1) / 500) - headAt(step / 500)));
  expect(Math.max(...steps)).toBeLessThan(0.002);
  expect(headAt(0.5)).toBe(0.56);
});
