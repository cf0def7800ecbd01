import type { ParticleField } from "../../character/overlays/particle-field";
import type { AnimationState } from "../../rig/clips/clip";
import { INTERACTION_STATES } from "../../rig/clips/interaction-states";
import type { Point, Size } from "../../shell/geometry";
import { INTERACTION_EFFECTS, type InteractionEffect } from "../effects/interaction-effects";
import { BODY_CENTER_Y, STAGE_CENTER_X as X } from "./stage";

type Emission = (field: ParticleField, figure: Size, face: Point) => void;

const feetY = ({ height }: Size) => BODY_CENTER_Y + height / 2;

function byState(rows: [states: AnimationState[], emit: Emission][]): ReadonlyMap<AnimationState, Emission> {
  return new Map(rows.flatMap(([states, emit]) => states.map((state) => [state, emit])));
}

const interactionsOf = (kind: InteractionEffect["kind"]) =>
  INTERACTION_STATES.filter((state) => INTERACTION_EFFECTS[state].kind === kind);

/** The progress, 0..1, at which a state's burst of particles begins. Other bursts begin with their state. */
export const BURST_TIMES: ReadonlyMap<AnimationState, number> = new Map([
  ["jump", 0.28],
  ["cheer", 0.2],
  ["dance", 0.11],
  ["kneel", 0.15],
]);

/** Bursts of particles, emitted once each time that the state is entered. */
export const ENTRY_BURSTS = byState([
  [interactionsOf("affection"), (field, _, { x, y }) => field.emitHearts(x, y)],
  [interactionsOf("playful-impact"), (field) => field.emitImpactBurst(X, 197, 0.75)],
  [["jump", "skeletalWalk"], (field) => field.emitJumpSparkles(X, BODY_CENTER_Y)],
  [["greet", "blowKiss", "hug"], (field, _, { x, y }) => field.emitHearts(x, y)],
  [["smile"], (field, _, { x, y }) => field.emitStars(x, y)],
  [["cheer", "dance"], (field, _, { x, y }) => field.emitCelebration(x, y)],
  [["sit", "kneel"], (field, figure) => field.emitLandingDust(X, feetY(figure))],
]);

/** Particles that are emitted in every step for as long as the state lasts. */
export const STEADY_EMISSIONS = byState([
  [["idle", "skeletalIdle"], (field, { width }) => field.emitAmbient(X, BODY_CENTER_Y, 0.4 * width)],
  [["walk", "run", "skeletalWalk"], (field, figure) => field.emitTrail(X, feetY(figure) - 5, 8)],
  [["dance"], (field, { width }) => field.emitAmbient(X, 195, 0.5 * width)],
]);
