// The record of a mole-versus-hammer match: two rounds, with the roles swapped for the second.

import type { PlayerId } from "../host/session/participants";
import type { RoleAssignment } from "../kit/dual-roles";
import { nextCongruential, unitOf } from "../kit/seeded-random";
import { HOLES, holeDistance, type WhackStrikeKind } from "./holes";

export const READY_MS = 1650;
export const ROUND_MS = 40_000;
export const STAR_DWELL_MS = 3200;

export type WhackRole = "mole" | "hammer";
export type WhackPhase = "ready" | "playing" | "round-over" | "match-over";

export const FRESH_SCORE = {
  total: 0,
  round: 0,
  /** As the hammer. */
  hits: 0,
  misses: 0,
  /** As the mole. */
  stars: 0,
  /** Strikes drawn onto a decoy. */
  tricks: 0,
};

export const FRESH_MOLE = {
  holeIndex: 7,
  surfaced: false,
  /** Counts up; all other times count down. */
  surfacedMs: 0,
  invulnerableMs: 0,
  moveCooldownMs: 0,
  decoyHoleIndex: null as number | null,
  decoyMs: 0,
  decoyCooldownMs: 1200,
  tunnelCooldownMs: 1800,
};

export const FRESH_HAMMER = {
  aimHoleIndex: 1,
  moveCooldownMs: 0,
  /** Recovery: the time before the next strike. */
  actionCooldownMs: 0,
  /** Only shown: a strike lands at once. */
  swingMs: 0,
  swingKind: "quick" as WhackStrikeKind,
  heavyCooldownMs: 1600,
  scanCooldownMs: 2400,
  scanHoleIndex: null as number | null,
  scanMs: 0,
  /** Quick hits since the last miss or struck decoy. */
  combo: 0,
};

export const FRESH_AI_MEMORY = { thinkMs: 260, lastSeenHoleIndex: 4 };

export type WhackScore = typeof FRESH_SCORE;
export type WhackMole = typeof FRESH_MOLE;
export type WhackHammer = typeof FRESH_HAMMER;
export type WhackAiMemory = typeof FRESH_AI_MEMORY;

export interface WhackStar {
  holeIndex: number;
  /** Until it moves on by itself. */
  remainingMs: number;
  sequenceIndex: number;
}

export interface WhackRoundRecord {
  roles: RoleAssignment<WhackRole>;
  points: Record<PlayerId, number>;
}

type AtHole = { actorId: PlayerId; holeIndex: number };

type EventPayload =
  | { type: "round-start" | "round-over" }
  | { type: "match-over"; actorId?: PlayerId }
  | (AtHole & { type: "mole-pop" | "mole-dive" | "decoy-created" | "mole-tunnel" | "hammer-scan" })
  | (AtHole & { type: "star-collected"; points: number })
  | (AtHole & { type: "hammer-hit" | "decoy-hit"; points: number; strikeKind: WhackStrikeKind })
  | (AtHole & { type: "hammer-miss"; strikeKind: WhackStrikeKind });

export type WhackEvent = EventPayload & { id: number };

export interface WhackDuelState {
  /** In "solo" the pet plays p2. */
  mode: string;
  controllers: Record<PlayerId, "human" | "ai">;
  startingMoleId: PlayerId;
  roles: RoleAssignment<WhackRole>;
  phase: WhackPhase;
  roundIndex: number;
  readyMs: number;
  remainingMs: number;
  /** The rest of the "round-over" phase. */
  transitionMs: number;
  elapsedMs: number;
  baseSeed: number;
  /** Both rounds start the rules' stream alike, so neither player gets the luckier garden. */
  ruleRngState: number;
  aiRngState: number;
  starSequence: readonly number[];
  star: WhackStar;
  scores: Record<PlayerId, WhackScore>;
  mole: WhackMole;
  hammer: WhackHammer;
  ai: Record<PlayerId, WhackAiMemory>;
  records: readonly WhackRoundRecord[];
  /** Those of the last step only. */
  events: WhackEvent[];
  nextEventId: number;
  winnerId: PlayerId | "draw" | null;
}

/** Returns a copy for one step to change. The functions below change the draft they are given. */
export const draftOf = (state: WhackDuelState): WhackDuelState => ({
  ...state,
  star: { ...state.star },
  scores: { p1: { ...state.scores.p1 }, p2: { ...state.scores.p2 } },
  mole: { ...state.mole },
  hammer: { ...state.hammer },
  ai: { p1: { ...state.ai.p1 }, p2: { ...state.ai.p2 } },
  events: [],
});

export function emit(draft: WhackDuelState, event: EventPayload) {
  draft.events.push({ ...event, id: draft.nextEventId++ });
}

export function countDown<Key extends string>(timers: Record<NoInfer<Key>, number>, keys: Key[], elapsedMs: number) {
  for (const key of keys) timers[key] = Math.max(0, timers[key] - elapsedMs);
}

export function addWhackPoints(draft: WhackDuelState, player: PlayerId, delta: number) {
  const score = draft.scores[player];
  score.total = Math.max(0, score.total + delta);
  score.round = Math.max(0, score.round + delta);
}

export function drawWhackRandom(draft: WhackDuelState, stream: "ruleRngState" | "aiRngState"): number {
  draft[stream] = nextCongruential(draft[stream]);
  return unitOf(draft[stream]);
}

/** Ties are settled by a coin. */
export function farthestHoleFrom(draft: WhackDuelState, from: number): number {
  return HOLES.reduce((best, hole) => {
    const gain = holeDistance(from, hole) - holeDistance(from, best);
    return gain > 0 || (gain === 0 && drawWhackRandom(draft, "ruleRngState") > 0.5) ? hole : best;
  });
}

export function randomOtherHole(draft: WhackDuelState, excluded: number): number {
  const pick = Math.floor(drawWhackRandom(draft, "ruleRngState") * (HOLES.length - 1));
  return pick < excluded ? pick : pick + 1;
}
