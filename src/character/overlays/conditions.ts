import { statesOf } from "../../actions/actions";
import { CONDITIONS } from "../../actions/conditions";
import type { AnimationState } from "../../rig/clips/clip";
import type { RigSpecies } from "../../rig/species";
import type { Point } from "../../shell/geometry";
import { TAU } from "../../shell/numbers";
import type { ExpressionAnchor } from "./expression-anchor";

export type ConditionState = keyof typeof CONDITIONS;

export const CONDITION_STATES = statesOf(CONDITIONS);

export const isConditionState = (state: string): state is ConditionState => Object.hasOwn(CONDITIONS, state);

export const isDyingOrDead = (state: AnimationState) => state === "dying" || state === "dead";

export interface ConditionPhase {
  /** 0..1 within the period. */
  phase: number;
  /** 0..1. */
  pulse: number;
  /** −1..1. */
  sway: number;
  /** 0..1. */
  dropletProgress: number;
}

const PERIODS_MS: Partial<Record<ConditionState, number>> = { dying: 3200, poisoned: 1850 };

export function conditionAnimationPhase(state: ConditionState, timestamp: number): ConditionPhase {
  const period = PERIODS_MS[state] ?? 1450;
  const cycles = Math.max(0, timestamp) / period;
  const phase = cycles % 1;
  if (state === "dead") return { phase, pulse: 0, sway: 0, dropletProgress: phase };
  const sway = Math.sin(TAU * phase);
  // Counted from the start and not within the period, where a drop would jump back in mid-fall.
  return { phase, pulse: 0.5 + 0.5 * sway, sway, dropletProgress: (1.7 * cycles) % 1 };
}

/** The character on the canvas, in canvas pixels. */
export interface ConditionOverlayInput {
  centerX: number;
  centerY: number;
  width: number;
  height: number;
  /** Milliseconds. */
  timestamp: number;
  species: RigSpecies;
  /** Both null unless the character is drawn on its skeleton. */
  headAnchor: Point | null;
  bodyAnchor: Point | null;
  /** −1 for a character that is seen in a mirror; 1 when absent. */
  scaleX?: number;
  /** Such a face crosses its own eyes. */
  hasSewnFace?: boolean;
  /** Where a person's face lies in a photo, if that is known. */
  photoFace?: ExpressionAnchor | null;
}

export const walksOnAllFours = (species: RigSpecies) => species === "quadruped" || species === "rabbit";

export function conditionWoundPoint({
  species,
  centerX,
  centerY,
  width,
  height,
  bodyAnchor,
  scaleX = 1,
}: ConditionOverlayInput): Point {
  const isBird = species === "bird";
  if (bodyAnchor) {
    const aside = walksOnAllFours(species) ? 0.03 : isBird ? 0.08 : 0.12;
    return { x: bodyAnchor.x + aside * scaleX * width, y: bodyAnchor.y };
  }
  return {
    x: centerX + (walksOnAllFours(species) ? -0.08 : 0.17) * width,
    y: centerY + (isBird ? 0.08 : -0.02) * height,
  };
}

/** Where the eyes probably are: one for a creature seen from the side, else two. */
export function conditionEyeAnchors(
  species: RigSpecies,
  centerX: number,
  centerY: number,
  width: number,
  height: number,
  head: Point | null,
): Point[] {
  const origin = head ?? { x: centerX, y: centerY };
  const at = (across: number, down: number) => ({ x: origin.x + across * width, y: origin.y + down * height });
  const pair = (across: number, down: number) => [at(-across, down), at(across, down)];
  if (species === "human") return head ? pair(0.095, 0) : pair(0.105, -0.3);
  if (species === "bird") return head ? pair(0.065, -0.065) : pair(0.075, -0.25);
  if (head) return [head];
  return [walksOnAllFours(species) ? at(-0.27, -0.18) : at(-0.31, -0.05)];
}
