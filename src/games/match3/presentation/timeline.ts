// When each event of one rules call is shown, and how long everybody must wait for that.
import type { GameStrip } from "../../kit/art/game-art";
import type { Match3Event, Match3EventOf, Match3EventType } from "../battle/match3-state";
import { MATCH3_SPRITES } from "../match3-art";
import {
  MATCH3_PRESENTATION_ASSETS as ASSETS,
  MATCH3_CHARGE_ASSETS,
  MATCH3_SKILL_FLIGHT_ASSETS,
  MATCH3_STATUS_ASSETS,
  match3AttackTier,
  match3CascadeTier,
  match3EffectDurationMs,
} from "./sheets";

export const SWAP_MS = 180;
const CASCADE_STEP_MS = 420;
const TAIL_MS = 40;

/**
 * What an event waits for: nothing, the cascade that it belongs to, the end of the move's last cascade,
 * or everything that was shown before it.
 */
type Moment = "start" | "cascade" | "settled" | "end";

interface Slot<Event> {
  after: Moment;
  offsetMs?: number;
  /** The strips that the event plays one after the other. Nobody acts until they are over. */
  plays?(event: Event): GameStrip[];
  /** How much longer than its strips the event keeps everybody waiting. */
  holdMs?: number;
}

function longestCascadeStrip({ summary }: Match3EventOf<"cascade">): GameStrip {
  if (summary.cascade > 1 || summary.specialActivations.length > 0) {
    return ASSETS.chain[match3CascadeTier(summary.cascade)];
  }
  return ASSETS.pop[summary.clearedPieces[0]?.color ?? "special"];
}

const shieldSlot = { after: "settled", offsetMs: 45, plays: () => [MATCH3_SPRITES.shield] } as const;

const TIMELINE: { [Type in Match3EventType]?: Slot<Match3EventOf<Type>> } = {
  "swap-rejected": { after: "start", holdMs: 310 },
  swap: { after: "start", holdMs: 250 },
  cascade: { after: "cascade", plays: (event) => [longestCascadeStrip(event)] },
  "natural-group": {
    after: "cascade",
    offsetMs: 55,
    plays: ({ summary }) => (summary.uniqueCount > 3 ? [MATCH3_CHARGE_ASSETS[summary.color]] : []),
    holdMs: 0,
  },
  "special-created": { after: "cascade", offsetMs: 100, plays: () => [ASSETS.chain["cascade-2"]] },
  "special-activated": { after: "cascade", plays: () => [ASSETS.chain["cascade-2"]] },
  "board-shuffled": { after: "settled", holdMs: 520 },
  critical: { after: "settled", offsetMs: 30, plays: () => [MATCH3_SPRITES.critical] },
  "healing-resolved": { after: "settled", offsetMs: 40, plays: () => [MATCH3_SPRITES.healCoral] },
  healed: { after: "settled", offsetMs: 40 },
  "shield-gained": shieldSlot,
  "energy-gained": { after: "settled", offsetMs: 45 },
  "power-burst": shieldSlot,
  attack: {
    after: "settled",
    offsetMs: 75,
    plays: ({ damage }) => [ASSETS.attack[match3AttackTier(damage)], ASSETS.impact[match3AttackTier(damage)]],
    holdMs: 100,
  },
  "shield-absorbed": { after: "settled", offsetMs: 130, holdMs: 400 },
  "shield-broken": { after: "settled", offsetMs: 150, plays: () => [MATCH3_SPRITES.shieldBreak] },
  "status-applied": {
    after: "settled",
    offsetMs: 180,
    plays: ({ status }) => [MATCH3_SKILL_FLIGHT_ASSETS[status.type], MATCH3_STATUS_ASSETS[status.type]],
  },
  "status-blocked": { after: "settled", offsetMs: 180, plays: () => [MATCH3_SPRITES.statusBlocked] },
  "status-tick": { after: "settled", offsetMs: 210, plays: ({ status }) => [MATCH3_STATUS_ASSETS[status]] },
  "frozen-turn-skipped": { after: "end", plays: () => [MATCH3_STATUS_ASSETS.freeze] },
  "match-over": { after: "end", plays: ({ result }) => [ASSETS.terminal[result.winner ? "win" : "draw"]] },
};

export interface TimedEvent {
  event: Match3Event;
  /** When it begins to show, and its sound is played. */
  atMs: number;
  /** When it reaches its target: later than `atMs` for what flies. */
  landsAtMs: number;
}

export interface Timeline {
  events: TimedEvent[];
  /** When the last pieces have come to rest. */
  settledMs: number;
  /** Until then nobody acts and the clocks stand still. */
  lockMs: number;
}

const cascadeStartMs = (cascade: number) => SWAP_MS + (cascade - 1) * CASCADE_STEP_MS;

export function planTimeline(events: readonly Match3Event[], reducedMotion: boolean): Timeline {
  const settledMs = cascadeStartMs(events.filter(({ type }) => type === "cascade").length + 1);
  const moments: Record<Moment, number> = { start: 0, cascade: 0, settled: settledMs, end: 0 };
  const timed = events.map((event) => {
    if (event.type === "cascade") moments.cascade = cascadeStartMs(event.summary.cascade);
    const slot = (TIMELINE[event.type] ?? { after: "start" }) as Slot<Match3Event>;
    const atMs = moments[slot.after] + (slot.offsetMs ?? 0);
    const durationsMs = slot.plays?.(event).map((strip) => match3EffectDurationMs(strip, reducedMotion)) ?? [];
    const holdMs = slot.holdMs ?? (slot.plays ? TAIL_MS : 0);
    moments.end = Math.max(
      moments.end,
      durationsMs.reduce((sum, ms) => sum + ms, atMs + holdMs),
    );
    // A skipped turn can complete a pair, whose effects then follow the skip.
    if (event.type === "frozen-turn-skipped") moments.settled = atMs + CASCADE_STEP_MS;
    return { event, atMs, landsAtMs: atMs + (durationsMs.length > 1 ? durationsMs[0]! : 0) };
  });
  return { events: timed, settledMs, lockMs: moments.end };
}
