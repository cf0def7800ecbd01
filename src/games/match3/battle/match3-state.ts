import type { PlayerId } from "../../host/session/participants";
import type { CascadeSummary } from "../board/cascade";
import type { NaturalGroup } from "../board/groups";
import type { Match3Board, Swap } from "../board/match3-board";
import type { AttackPacket, Match3StatusType, QueuedStatus } from "../board/move-yield";
import type { SpecialActivation, SpecialCreation } from "../board/specials";

export const MAX_HP = 140;
export const MAX_SHIELD = 60;
/** Every full `energy` sets off one burst. */
export const POWER_BURST = { energy: 100, attack: 12, shield: 8 } as const;

/** An "action" in these counters is one turn of the player, whether played or lost. */
export interface Match3Player {
  hp: number;
  /** Takes attacks before the hp do. Includes the barrier. */
  shield: number;
  energy: number;
  score: number;
  moves: number;
  timeouts: number;
  frozenSkips: number;
  totalCleared: number;
  maxCascade: number;
  /** The hp that this player's attacks took; poison does not count. */
  damageDealt: number;
  damageTaken: number;
  specialsCreated: number;
  specialsActivated: number;
  powersTriggered: number;
  /** 1 while the next turn is to be skipped. */
  frozen: number;
  /** Actions during which a freeze is blocked. */
  freezeResistance: number;
  /** 1 while the next action's healing is blocked. */
  wounded: number;
  /** Ticks left. */
  poisoned: number;
  /** Ticks left. */
  regenerating: number;
  /** Actions during which the next harmful status is blocked. */
  cleanseGuardTurns: number;
  /** The part of the shield that expires. */
  barrier: { readonly amount: number; readonly remainingActions: number };
}

/** What a finished turn leaves for the moment at which both turns of its pair take effect. */
export interface PendingAction {
  attackPacket: AttackPacket;
  healingRequested: number;
  shield: number;
  energy: number;
  /** The player as the action found them, before their statuses counted down. */
  before: Readonly<Match3Player>;
}

export type Match3EndReason = "knockout" | "turn-limit" | "time-limit";

export interface Match3Result {
  winner: PlayerId | null;
  reason: Match3EndReason;
}

export type Match3EventBody =
  | { type: "turn-start"; remainingMs: number }
  | { type: "turn-ended"; nextPlayer: PlayerId }
  | { type: "turn-timeout" }
  | { type: "frozen-turn-skipped"; resistanceActions: number }
  | { type: "match-over"; result: Match3Result }
  | ({ type: "swap-rejected" } & Swap)
  | ({ type: "swap" } & Swap)
  | { type: "cascade"; summary: CascadeSummary }
  | { type: "natural-group"; summary: NaturalGroup }
  | { type: "special-created"; creation: SpecialCreation }
  | { type: "special-activated"; activation: SpecialActivation }
  | { type: "board-shuffled"; shuffleCount: number }
  | { type: "status-queued"; status: QueuedStatus }
  | { type: "critical"; attackPacket: AttackPacket }
  | { type: "status-expired"; status: Match3StatusType | "freeze-resistance" | "cleanse-guard" }
  | { type: "shield-broken"; absorbed: number; reason: "expired" | "damage" }
  | { type: "healing-resolved"; requested: number; actual: number; blocked: number }
  | { type: "healed"; amount: number }
  | { type: "shield-gained"; amount: number }
  | { type: "energy-gained"; amount: number; energy: number }
  | { type: "power-burst"; attack: number; shield: number }
  | { type: "shield-absorbed"; amount: number; remaining: number; source: PlayerId }
  | { type: "attack"; amount: number; absorbed: number; damage: number; target: PlayerId; attackPacket: AttackPacket }
  | { type: "status-applied"; status: QueuedStatus }
  | { type: "status-blocked"; status: QueuedStatus; reason: "cleanse-guard" | "freeze-resistance" }
  | {
      type: "status-tick";
      status: "regeneration" | "poison";
      amount: number;
      damage: number;
      healing: number;
      remainingActions: number;
    };

export type Match3Event = Match3EventBody & { sequence: number; turn: number; player: PlayerId };
export type Match3EventType = Match3Event["type"];
export type Match3EventOf<Type extends Match3EventType> = Extract<Match3Event, { type: Type }>;

export interface Match3State {
  seed: number;
  status: "playing" | "round-over";
  currentPlayer: PlayerId;
  /** Both players' finished turns. Turns 1 and 2 are a pair, then 3 and 4, and so on. */
  turnsPlayed: number;
  maxTurns: number;
  turnTimeMs: number;
  turnTimeRemainingMs: number;
  totalTimeMs: number;
  totalTimeRemainingMs: number;
  elapsedMs: number;
  players: Record<PlayerId, Match3Player>;
  boards: Record<PlayerId, Match3Board>;
  pendingActions: Record<PlayerId, PendingAction | null>;
  result: Match3Result | null;
  nextEventSequence: number;
  /** Those of the one operation that made this state. */
  events: Match3Event[];
}

export const createMatch3Player = (): Match3Player => ({
  hp: MAX_HP,
  shield: 0,
  energy: 0,
  score: 0,
  moves: 0,
  timeouts: 0,
  frozenSkips: 0,
  totalCleared: 0,
  maxCascade: 0,
  damageDealt: 0,
  damageTaken: 0,
  specialsCreated: 0,
  specialsActivated: 0,
  powersTriggered: 0,
  frozen: 0,
  freezeResistance: 0,
  wounded: 0,
  poisoned: 0,
  regenerating: 0,
  cleanseGuardTurns: 0,
  barrier: { amount: 0, remainingActions: 0 },
});

/** Returns the copy on which an operation works. Boards and pending actions are replaced, never changed. */
export const draftOf = (state: Match3State): Match3State => ({
  ...state,
  players: { p1: { ...state.players.p1 }, p2: { ...state.players.p2 } },
  boards: { ...state.boards },
  pendingActions: { ...state.pendingActions },
  events: [],
});

export type EmitEvent = (player: PlayerId, event: Match3EventBody) => void;

/** Returns the function that appends events of one turn, by default the one in progress, to a draft. */
export function eventEmitter(draft: Match3State, turn = draft.turnsPlayed + 1): EmitEvent {
  return (player, event) => {
    draft.events.push({ ...event, sequence: draft.nextEventSequence++, turn, player });
  };
}

export const pendingAttackOf = (action: PendingAction | null) =>
  action ? action.attackPacket.finalDirectDamage + action.attackPacket.powerDamage : 0;
