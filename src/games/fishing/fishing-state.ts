// The record of a duel. Friends' machines compare a hash of its JSON text, so the order of the keys is part of the
// protocol: the literals that create these records fix it.
import type { PlayerId } from "../host/session/participants";
import { findPlayerForRole, type RoleAssignment } from "../kit/dual-roles";
import {
  DASH_ENERGY,
  FISHING_GREEN_ZONE_HIGH,
  FISHING_GREEN_ZONE_LOW,
  FISHING_HOOK_RADIUS,
  HOOK_GRACE_MS,
} from "./constants";
import { lengthOf } from "./exact-math";

export const createFish = () => ({
  x: 208,
  y: 282,
  /** 0..100. */
  energy: 100,
  dashCooldownMs: 0,
  hooked: false,
  escapeCount: 0,
  dashFxMs: 0,
  dashDirectionX: 1,
  dashDirectionY: 0,
  /** This step's swim direction, of the length 1 or 0. */
  moveX: 0,
  moveY: 0,
  /** No hook holds while this runs. */
  hookImmunityMs: 0,
  struggling: false,
  hookedMs: 0,
  /** The direction in which the hooked fish pulls. */
  pullX: -1,
  pullY: 0,
  /** The pull cannot change while this runs. */
  pullCommitMs: 0,
  /** The number of pulls in this round. */
  pullSequence: 0,
  perfectDashFxMs: 0,
  perfectDashCount: 0,
  /** Builds up inside the open net. */
  netSnareMs: 0,
  netEscapeFxMs: 0,
});

export const createRod = () => ({
  hookX: 510,
  hookY: 248,
  /** The catch meter, 0..100. */
  tension: 0,
  netCooldownMs: 1400,
  netWindupMs: 0,
  /** How long the net stays open. */
  netFxMs: 0,
  netX: 510,
  netY: 248,
  linePulseMs: 0,
  reeling: false,
  hookCooldownMs: 0,
  hookMissFxMs: 0,
  braceX: 0,
  braceY: 0,
  /** From -1, along the pull, to 1, squarely against it. */
  braceQuality: 0,
  goodBraceMs: 0,
  /** Rewarded braces in this round. */
  braceCount: 0,
  /** The pull that has already earned its reward. */
  braceRewardedPullSequence: -1,
  /** The pull to which the AI has reacted. */
  aiSeenPullSequence: -1,
  aiBraceDelayMs: 0,
  aiBraceX: 0,
  aiBraceY: 0,
});

export const createScore = () => ({
  /** Rounds won. */
  total: 0,
  /** 1 for the winner of the present round. */
  round: 0,
  technique: 0,
  captures: 0,
  escapes: 0,
});

export type FishState = ReturnType<typeof createFish>;
export type RodState = ReturnType<typeof createRod>;
export type FishingScore = ReturnType<typeof createScore>;

export type FishingRole = "fish" | "rod";
export type FishingController = "human" | "ai";
export type FishingDuelPhase = "ready" | "playing" | "resolving" | "round-over" | "match-over";

/** The water current. */
export interface TideState {
  phase: "idle" | "warning" | "active";
  /** 3 once all currents of the round are over. */
  sequenceIndex: number;
  laneY: number;
  directionX: number;
  warningMs: number;
  activeMs: number;
  nextMs: number;
  /** This field and the following ones tell of the last step. The rules do not read them. */
  affectingFish: boolean;
  netCancelled: boolean;
  flowX: number;
  pullMultiplier: number;
}

export interface FishingRoundRecord {
  roundNumber: number;
  roles: RoleAssignment<FishingRole>;
  winnerId: PlayerId;
  capture: boolean;
}

type FishEventType = "net-broken" | "fish-dash" | "perfect-dash" | "fish-escaped" | "round-over";
type RodEventType =
  "net-cast" | "net-active" | "net-snared" | "hook-missed" | "hooked" | "brace-perfect" | "fish-captured";
export type TideEventType = "tide-warning" | "tide-active" | "tide-ended";

type FishingHappening =
  | { type: "round-start" }
  | { type: FishEventType | RodEventType; actorId: PlayerId }
  | { type: TideEventType; tideIndex: number; tideLaneY: number; tideDirectionX: number }
  | { type: "match-over"; actorId?: PlayerId };

/** The ids rise over the whole match. */
export type FishingDuelEvent = FishingHappening & { id: number };

export interface FishingDuelState {
  mode: "solo" | "versus";
  controllers: Record<PlayerId, FishingController>;
  startingFishId: PlayerId;
  roles: RoleAssignment<FishingRole>;
  phase: FishingDuelPhase;
  roundIndex: number;
  readyMs: number;
  remainingMs: number;
  /** Time left in the phases "resolving" and "round-over". */
  transitionMs: number;
  /** Since the match began. */
  elapsedMs: number;
  fish: FishState;
  rod: RodState;
  tide: TideState;
  scores: Record<PlayerId, FishingScore>;
  records: FishingRoundRecord[];
  /** What happened in the step that made this record. */
  events: FishingDuelEvent[];
  nextEventId: number;
  winnerId: PlayerId | "draw" | null;
  /** Never shown, but hashed: it stays in Chinese and calls p1 "you" on both machines. */
  resultMessage: string | null;
}

/** The part of a step during which the net is open or a current flows, in milliseconds from the step's start. */
export interface StepSpan {
  activeMs: number;
  activeStartMs: number;
  activeEndMs: number;
}

export const EMPTY_SPAN: StepSpan = { activeMs: 0, activeStartMs: 0, activeEndMs: 0 };

export function emitFishingEvent(draft: FishingDuelState, happening: FishingHappening) {
  draft.events.push({ ...happening, id: draft.nextEventId++ });
}

export const emitFishEvent = (draft: FishingDuelState, type: FishEventType) =>
  emitFishingEvent(draft, { type, actorId: findPlayerForRole(draft.roles, "fish") });

export const emitRodEvent = (draft: FishingDuelState, type: RodEventType) =>
  emitFishingEvent(draft, { type, actorId: findPlayerForRole(draft.roles, "rod") });

/** Runs the named timers of a record down, none below 0. */
export function countDown<Timer extends string>(
  record: Record<NoInfer<Timer>, number>,
  dtMs: number,
  ...timers: Timer[]
) {
  for (const timer of timers) record[timer] = Math.max(0, record[timer] - dtMs);
}

export const hookDistance = ({ fish, rod }: FishingDuelState) => lengthOf(fish.x - rod.hookX, fish.y - rod.hookY);
export const netDistance = ({ fish, rod }: FishingDuelState) => lengthOf(fish.x - rod.netX, fish.y - rod.netY);
export const canDash = ({ fish }: FishingDuelState) => fish.dashCooldownMs <= 0 && fish.energy >= DASH_ENERGY;

/** Whether a press of the angler would hook the fish now. */
export const canHook = (state: FishingDuelState) =>
  !state.fish.hooked &&
  state.fish.hookImmunityMs <= 0 &&
  state.rod.hookCooldownMs <= 0 &&
  hookDistance(state) <= FISHING_HOOK_RADIUS;

/** Whether a dash of a struggling fish would be perfect now. */
export const inPerfectWindow = ({ fish, rod }: FishingDuelState) =>
  fish.hooked &&
  fish.hookedMs >= HOOK_GRACE_MS &&
  rod.tension >= FISHING_GREEN_ZONE_LOW &&
  rod.tension <= FISHING_GREEN_ZONE_HIGH;
