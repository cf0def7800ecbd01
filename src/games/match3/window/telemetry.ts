// What the scene is doing, as data attributes of its canvas for play tests. The game never reads them.
import { PLAYER_IDS } from "../../host/session/participants";
import type { Match3Event, Match3EventOf, Match3EventType } from "../battle/match3-state";
import { type Cell, indexOfCell } from "../board/match3-board";
import type { Match3Duel } from "../duel";
import type { Effect } from "../presentation/effects";
import { match3PieceFrame } from "../presentation/sheets";

/**
 * Entries kept per history, so that the attributes cannot grow through a long match.
 */
const HISTORY_LENGTH = 128;

type Fields = Record<string, string | number | boolean>;

/**
 * Figures of a single move. A swap clears them, and so does a rejected one.
 */
const MOVE_COUNTS = { LastMoveCascades: 0, LastMoveSpecials: 0, LastMoveAttack: 0, LastMoveShield: 0 };
/**
 * Cleared by an accepted swap only, so after a rejected swap they still describe the move before
 * it.
 */
const MOVE_DETAILS = {
  LastNaturalGroupSize: 0,
  LastNaturalGroupColor: "",
  LastAttackMultiplier: 1,
  LastCriticalMultiplier: 1,
  LastHealingRequested: 0,
  LastHealingActual: 0,
  LastHealingBlocked: 0,
  LastStatusEvent: "",
};
/**
 * What the attributes hold before the first move. LastAttackAbsorbed and LastAttackDamage are in
 * neither group above, so they stay until the next attack overwrites them.
 */
const NO_MOVE = { ...MOVE_COUNTS, ...MOVE_DETAILS, LastMoveValid: "", LastAttackAbsorbed: 0, LastAttackDamage: 0 };

type MoveFields = typeof NO_MOVE;

/**
 * Joins the parts with colons, as in "skipped:freeze:2". The status and shield events share this
 * one field, so it shows only the latest of them.
 */
const statusEvent = (...parts: (string | number)[]) => ({ LastStatusEvent: parts.join(":") });

/**
 * What each event changes in the fields of the move; a type without an entry changes nothing. The
 * functions return only the changed fields and must leave the move they are given alone. For
 * natural groups the largest one of the move stays: after a group of 5, one of 4 is ignored, while
 * another of 5 replaces it.
 */
const MOVE_CHANGES: {
  [Type in Match3EventType]?: (event: Match3EventOf<Type>, move: MoveFields) => Partial<MoveFields>;
} = {
  swap: () => ({ ...MOVE_COUNTS, ...MOVE_DETAILS, LastMoveValid: "true" }),
  "swap-rejected": () => ({ ...MOVE_COUNTS, LastMoveValid: "false" }),
  // The cascade number is replaced, but specials add up over the move: with 2 noted so far, a
  // cascade that creates 1 and sets off 2 makes 5.
  cascade: ({ summary }, move) => ({
    LastMoveCascades: summary.cascade,
    LastMoveSpecials: move.LastMoveSpecials + summary.specialCreations.length + summary.specialActivations.length,
  }),
  "natural-group": ({ summary: { uniqueCount, color, multiplier } }, move) =>
    uniqueCount < move.LastNaturalGroupSize
      ? {}
      : { LastNaturalGroupSize: uniqueCount, LastNaturalGroupColor: color, LastAttackMultiplier: multiplier },
  critical: ({ attackPacket }) => ({ LastCriticalMultiplier: attackPacket.criticalMultiplier }),
  // The attack is summed over the move, so hits of 10 and 6 give 16, while absorbed and damage
  // tell of the last hit alone.
  attack: ({ amount, absorbed, damage }, move) => ({
    LastMoveAttack: move.LastMoveAttack + amount,
    LastAttackAbsorbed: absorbed,
    LastAttackDamage: damage,
  }),
  "shield-gained": ({ amount }, move) => ({ LastMoveShield: move.LastMoveShield + amount }),
  "healing-resolved": ({ requested, actual, blocked }) => ({
    LastHealingRequested: requested,
    LastHealingActual: actual,
    LastHealingBlocked: blocked,
  }),
  "status-queued": ({ status }) => statusEvent("queued", status.type),
  "status-applied": ({ status }) => statusEvent("applied", status.type),
  "status-blocked": ({ status, reason }) => statusEvent("blocked", status.type, reason),
  "shield-absorbed": ({ amount, remaining }) => statusEvent("shield-absorbed", amount, remaining),
  "status-tick": ({ status, remainingActions }) => statusEvent("tick", status, remainingActions),
  "status-expired": ({ status }) => statusEvent("expired", status),
  "frozen-turn-skipped": ({ resistanceActions }) => statusEvent("skipped:freeze", resistanceActions),
  "shield-broken": ({ reason }) => statusEvent("shield-broken", reason),
};

/**
 * The cell at x 3 and y 5 becomes "3,5", and no cell an empty text.
 */
const cellText = (cell: Cell | null) => (cell ? `${cell.x},${cell.y}` : "");

/** The record of one match. */
export class Match3Telemetry {
  readonly #canvas: HTMLElement;
  /**
   * The last value of each field, kept so that write can skip attributes that have not changed.
   */
  readonly #written: Fields = {};
  readonly #histories: Record<string, string[]> = { EventHistory: [], EffectHistory: [], EffectRouteHistory: [] };
  #move = NO_MOVE;
  /**
   * Counts accepted swaps. It reaches the canvas with the next noteDuel, not with the swap itself.
   */
  #boardRevision = 0;

  constructor(canvas: HTMLElement) {
    this.#canvas = canvas;
    this.write({ ...NO_MOVE, EventHistory: "", EffectHistory: "", EffectRouteHistory: "", EffectRoute: "" });
  }

  /** A field's attribute is named "match3" and its key. */
  write(fields: Fields): void {
    for (const [key, value] of Object.entries(fields)) {
      // The dataset turns capitals into hyphens, so the key LastEvent ends up as
      // data-match3-last-event. Keys must therefore start with a capital.
      if (this.#written[key] !== value) this.#canvas.dataset[`match3${key}`] = String(value);
      this.#written[key] = value;
    }
  }

  noteEvent(event: Match3Event): void {
    // TypeScript cannot tie the looked-up function to the type of this very event, hence the cast.
    // The undefined in it stands for types without an entry.
    const change = MOVE_CHANGES[event.type] as ((event: Match3Event, move: MoveFields) => object) | undefined;
    // Builds a new object, because #move starts out as the shared NO_MOVE, which must stay as it
    // is for other instances.
    this.#move = { ...this.#move, ...change?.(event, this.#move) };
    if (event.type === "swap") this.#boardRevision++;
    this.write({ ...this.#move, LastEvent: event.type, LastEventSequence: event.sequence });
    this.#remember("EventHistory", `${event.sequence}:${event.type}`);
  }

  noteEffect(effect: Effect): void {
    // An effect can have a strip, a route or both, and each goes into its own history.
    if ("strip" in effect) {
      this.write({ EffectAsset: effect.strip.id });
      this.#remember("EffectHistory", effect.strip.id);
    }
    if ("route" in effect && effect.route) {
      this.write({ EffectRoute: effect.route });
      this.#remember("EffectRouteHistory", effect.route);
    }
  }

  /**
   * Copies the current state of the duel. Times are rounded to whole milliseconds, so a smaller
   * change often writes nothing.
   */
  noteDuel({ state, phase, cursors, interactionLockMs, aiDelayRemainingMs }: Match3Duel): void {
    this.write({
      Status: state.status,
      Phase: phase,
      CurrentPlayer: state.currentPlayer,
      TurnsPlayed: state.turnsPlayed,
      Seed: state.seed,
      BoardRevision: this.#boardRevision,
      InteractionLockMs: Math.round(interactionLockMs),
      ElapsedMs: Math.round(state.elapsedMs),
      TurnTimeRemainingMs: Math.round(state.turnTimeRemainingMs),
      AiDelayMs: Math.round(aiDelayRemainingMs),
    });
    for (const player of PLAYER_IDS) {
      const { cell, selected } = cursors[player];
      // Gives each player their own fields, such as CursorP1 and SelectedP1. PieceFrame is the
      // sheet frame of the piece under the cursor, which must lie on the board.
      const suffix = player.toUpperCase();
      this.write({
        [`Cursor${suffix}`]: cellText(cell),
        [`Selected${suffix}`]: cellText(selected),
        [`PieceFrame${suffix}`]: match3PieceFrame(state.boards[player].cells[indexOfCell(cell)]!),
      });
    }
  }

  #remember(history: string, entry: string): void {
    // With 128 entries held, the next one pushes out the oldest. The name must be a key of
    // #histories.
    const entries = [...this.#histories[history]!, entry].slice(-HISTORY_LENGTH);
    this.#histories[history] = entries;
    this.write({ [history]: entries.join(",") });
  }
}
