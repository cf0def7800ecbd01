// The record of one round. Positions are pixels on a stage of 960 × 620, times are milliseconds.
import { clamp } from "../../shell/numbers";
import type { AiDifficultyProfile } from "../host/session/ai-difficulty";
import { normalizeGameSeed } from "../kit/seeded-random";
import { type ClawToy, layoutCabinet } from "./cabinet";
import { type ClawRarity, knownToyIds } from "./toys";

export const CLAW_MIN_X = 104;
export const CLAW_MAX_X = 838;
/** Pixels a second. */
export const CLAW_SPEED = 285;
export const CLAW_TOP_Y = 92;
export const CLAW_LOWEST_Y = 438;
export const CLAW_CHUTE_X = 792;
export const MAX_ASSIST_LEVEL = 3;
/** How long a toy wobbles after a slip. */
export const WOBBLE_MS = 760;
const CLAW_START_X = 480;

/** The phases of a fixed length. */
export const CLAW_PHASE_MS = {
  ready: 700,
  descending: 620,
  closing: 330,
  lifting: 590,
  returning: 650,
  releasing: 300,
} as const;

export type ClawPhase = keyof typeof CLAW_PHASE_MS | "aiming" | "celebrating" | "round-over";
export type ClawGrade = "perfect" | "solid" | "risky" | "none";
/** What the player is told of a grip before the drop; by eye, that it has to be judged. */
export type GripHint = ClawGrade | "guaranteed" | "by-eye";
export type ClawSlipReason = "no-contact" | "misaligned" | "too-heavy";

/** What a drop at the claw's place does. */
export interface ClawAim {
  targetToyId: string | null;
  targetDefinitionId: string | null;
  grade: ClawGrade;
  /** 1 right above the toy, 0 at the edge of its reach. */
  alignment: number;
  gripStrength: number;
  requiredGrip: number;
  predictedOutcome: "success" | "slip" | "no-target";
  assistLevel: number;
  guaranteed: boolean;
}

export interface ClawGrab {
  definitionId: string | null;
  outcome: "caught" | "slipped";
  reason: ClawSlipReason | null;
  grade: ClawGrade;
  alignment: number;
  /** 0 until the toy is delivered. */
  scoreAwarded: number;
}

/** What a round has added to the collection. The ids are the catalog's, in the order of delivery. */
export interface ClawHaul {
  capturedToyIds: string[];
  newToyIds: string[];
  duplicateToyIds: string[];
  duplicateButtons: number;
}

export interface ClawCollection extends ClawHaul {
  ownedToyIds: string[];
}

export interface ClawRoundResult {
  won: boolean;
  requiredCatches: number;
  catches: number;
  attempts: number;
  score: number;
  stars: number;
  goldStar: boolean;
  rareOrBetter: number;
  perfectCatches: number;
  grade: "S" | "A" | "B" | "C";
  collection: ClawHaul;
}

type ClawHappening =
  | { type: "ready" }
  | {
      type: "claw-drop";
      x: number;
      elapsedMs: number;
      targetToyId: string | null;
      predictedOutcome: ClawAim["predictedOutcome"];
    }
  | { type: "claw-close"; targetToyId: string | null; alignment: number; gripStrength: number; requiredGrip: number }
  | { type: "caught"; toyId: string; definitionId: string; grade: ClawGrade; assisted: boolean }
  | { type: "perfect-grab"; toyId: string; definitionId: string }
  | { type: "slipped"; toyId: string | null; definitionId: string | null; reason: ClawSlipReason }
  | { type: "assist-ready"; assistLevel: number }
  | { type: "duplicate-converted"; definitionId: string; buttons: number }
  | {
      type: "prize-delivered";
      toyId: string;
      definitionId: string;
      displayName: string;
      rarity: ClawRarity;
      scoreAwarded: number;
      isNew: boolean;
    }
  | { type: "match-over"; result: ClawRoundResult };

export type ClawEvent = ClawHappening & { sequence: number; attempt: number };

export interface ClawState {
  version: 1;
  seed: number;
  /** The generator after the layout; no step draws from it. */
  rngState: number;
  phase: ClawPhase;
  /** Time left in the phase. */
  phaseMs: number;
  paused: boolean;
  elapsedMs: number;
  /** Only a timed round has one. Its attempts never run out. */
  timeLimitMs?: number;
  /** How many times more exactly the claw has to meet a toy. With it, the player isn't told what a drop will do. */
  strictness?: number;
  claw: {
    x: number;
    y: number;
    /** 1 open, 0.12 closed. */
    opening: number;
    carriedToyId: string | null;
    /** The aim of the running drop. */
    lockedAim: ClawAim | null;
    dropOriginX: number;
    /** The claw's height at the bottom of the drop. */
    grabY: number;
  };
  toys: ClawToy[];
  attempts: { used: number; total: number; remaining: number };
  score: number;
  caughtCount: number;
  perfectCatches: number;
  /** Deliveries since the last slip. */
  combo: number;
  consecutiveMisses: number;
  /** The friendship grip: each slip off a toy charges it, and when it is full any touch holds. */
  assistLevel: number;
  collection: ClawCollection;
  lastGrab: ClawGrab | null;
  roundResult: ClawRoundResult | null;
  nextEventSequence: number;
  /** What happened in the step that made this record. */
  events: ClawEvent[];
}

export interface ClawStateOptions {
  seed: number;
  attempts?: number;
  timeLimitMs?: number;
  strictness?: number;
  ownedToyIds?: readonly string[];
}

/** By the level of assistance. Only at the easiest difficulty the machine tells what a drop will do. */
const STRICTNESS = [8, 7.5, 4.5, undefined];

/** The harder, the fewer tickets, and the more exactly the claw has to meet a toy. */
export const clawRoundFor = ({
  assistLevel,
}: AiDifficultyProfile): Pick<ClawStateOptions, "strictness"> & { attempts: number } => ({
  attempts: 5 + assistLevel,
  strictness: STRICTNESS[assistLevel],
});

const isFiniteNumber = (value: unknown): value is number => Number.isFinite(value);

export function createClawState({
  seed: givenSeed,
  attempts,
  timeLimitMs,
  strictness,
  ownedToyIds = [],
}: ClawStateOptions): ClawState {
  const seed = normalizeGameSeed(givenSeed);
  const { toys, rngState } = layoutCabinet(seed);
  const total = isFiniteNumber(attempts) ? clamp(Math.round(attempts), 1, 12) : 6;
  return {
    version: 1,
    seed,
    rngState,
    phase: "ready",
    phaseMs: CLAW_PHASE_MS.ready,
    paused: false,
    elapsedMs: 0,
    ...(isFiniteNumber(timeLimitMs) && { timeLimitMs: clamp(timeLimitMs, 15_000, 120_000) }),
    ...(strictness !== undefined && { strictness }),
    claw: {
      x: CLAW_START_X,
      y: CLAW_TOP_Y,
      opening: 1,
      carriedToyId: null,
      lockedAim: null,
      dropOriginX: CLAW_START_X,
      grabY: CLAW_LOWEST_Y,
    },
    toys,
    attempts: { used: 0, total, remaining: total },
    score: 0,
    caughtCount: 0,
    perfectCatches: 0,
    combo: 0,
    consecutiveMisses: 0,
    assistLevel: 0,
    collection: {
      ownedToyIds: knownToyIds(ownedToyIds),
      capturedToyIds: [],
      newToyIds: [],
      duplicateToyIds: [],
      duplicateButtons: 0,
    },
    lastGrab: null,
    roundResult: null,
    nextEventSequence: 1,
    events: [],
  };
}

/** Returns a deep copy without events. */
export const cloneClawState = (state: ClawState): ClawState => structuredClone({ ...state, events: [] });

export const setClawPaused = (state: ClawState, paused = !state.paused): ClawState => ({
  ...cloneClawState(state),
  paused,
});

/** Returns a fresh round with the same settings, which keeps the toys won so far. */
export const restartClawState = (
  { seed: ownSeed, attempts, timeLimitMs, strictness, collection }: ClawState,
  seed = ownSeed,
) => createClawState({ seed, attempts: attempts.total, timeLimitMs, strictness, ownedToyIds: collection.ownedToyIds });

export function emitClawEvent(draft: ClawState, happening: ClawHappening) {
  draft.events.push({ ...happening, sequence: draft.nextEventSequence++, attempt: draft.attempts.used });
}

/** How much of a phase has passed, from 0 to 1. */
export const clawPhaseProgress = (remainingMs: number, lengthMs: number) => clamp(1 - remainingMs / lengthMs, 0, 1);
