import type { PlayerId } from "../host/session/participants";
import type { GameSettlement } from "../kit/game-props";
import type { PlayerInput } from "../kit/player-input";
import type { Match3Event, Match3State } from "./battle/match3-state";
import { unlessEndless } from "./board/board-swap";
import { isLegalSwap } from "./board/legal-swaps";
import type { Cell, Swap } from "./board/match3-board";
import { BoardCursor } from "./board-cursor";
import { chooseMatch3AiMove, match3AiDelayMs } from "./match3-ai";
import { advanceMatch3Clock, applyMatch3Swap, buildMatch3Settlement, isToMove, rejectMatch3Swap } from "./match3-rules";
import { withLandedEvent, withStartedEvent } from "./presentation/shown-state";
import { planTimeline } from "./presentation/timeline";

/** How long before its swap the AI picks up the first piece, for the user to see. */
const AI_PREVIEW_MS = 360;

export type Match3ScenePhase = "resolving" | "round-over" | "pet-thinking" | "turn-p1";

export interface DuelOptions {
  aiSkill: number;
  aiReactionMs: number;
  reducedMotion: boolean;
  /** The AI plays only what `setPlaytestAiMove` gives it. */
  playtestControlledAi?: boolean;
}

export interface DuelListener {
  /** The event begins to show. */
  onEventStart(event: Match3Event): void;
  /** The event has reached its target: at once, or after its flight. */
  onEventLanded(event: Match3Event): void;
  /** A move's last cascade is over, and the mover's board should look as the state has it. */
  onBoardSettled(player: PlayerId): void;
}

/** One match as it is played: the user's cursor, the AI's pace, and the pauses in which a move is shown. */
export class Match3Duel {
  readonly cursors: Record<PlayerId, BoardCursor> = {
    p1: new BoardCursor({ x: 3, y: 3 }),
    p2: new BoardCursor({ x: 4, y: 3 }),
  };
  readonly #options: DuelOptions;
  readonly #listener: DuelListener;
  #state: Match3State;
  #shown: Match3State;
  #lockMs = 0;
  #agenda: { inMs: number; run(): void }[] = [];
  #aiTurn: { move: Swap | null; delayMs: number } | null = null;

  constructor(state: Match3State, options: DuelOptions, listener: DuelListener) {
    this.#state = state;
    this.#shown = state;
    this.#options = options;
    this.#listener = listener;
    this.#accept(state);
  }

  get state(): Match3State {
    return this.#state;
  }

  /** The state as far as the user has seen it come about. */
  get shown(): Match3State {
    return this.#lockMs > 0 ? this.#shown : this.#state;
  }

  /** There as soon as the match is decided, before its last attack is shown. */
  get settlement(): GameSettlement | null {
    return this.#state.result && buildMatch3Settlement(this.#state);
  }

  /** Until it has run down nobody acts, and the clocks and the AI stand still. */
  get interactionLockMs(): number {
    return this.#lockMs;
  }

  get aiDelayRemainingMs(): number {
    return this.#aiTurn?.delayMs ?? 0;
  }

  get phase(): Match3ScenePhase {
    if (this.#lockMs > 0) return "resolving";
    if (this.#state.status === "round-over") return "round-over";
    return this.#state.currentPlayer === "p2" ? "pet-thinking" : "turn-p1";
  }

  /** Call once a fixed step, but not during a pause. Presses that come while the user can't act are dropped. */
  step(input: PlayerInput, stepMs: number): void {
    this.#lockMs = Math.max(0, this.#lockMs - stepMs);
    this.#runAgenda(stepMs);
    const cursor = this.cursors.p1;
    if (this.#canAct("p1")) {
      cursor.steer(input, stepMs);
      if (input.secondaryPressed) cursor.selected = null;
      if (input.primaryPressed) this.tap(cursor.cell);
    } else {
      cursor.release();
    }
    if (this.#canAct("p2")) this.#stepAi(stepMs);
    if (this.#canAct(this.#state.currentPlayer)) this.#accept(advanceMatch3Clock(this.#state, stepMs));
  }

  /** The user picks a cell of their board. Returns whether that was allowed now. */
  tap(cell: Cell): boolean {
    if (!this.#canAct("p1")) return false;
    this.cursors.p1.cell = cell;
    const swap = this.cursors.p1.confirm();
    if (swap) this.#play("p1", swap);
    return true;
  }

  /** The user pulls a piece towards another cell, which a quick hand may have reached past the neighbor. */
  drag(from: Cell, toward: Cell): void {
    if (!this.#canAct("p1")) return;
    const [dx, dy] = [toward.x - from.x, toward.y - from.y];
    const sideways = Math.abs(dx) >= Math.abs(dy);
    this.cursors.p1.selected = from;
    this.tap(sideways ? { ...from, x: from.x + Math.sign(dx) } : { ...from, y: from.y + Math.sign(dy) });
  }

  /** Returns whether the swap was taken as the AI's next move. */
  setPlaytestAiMove(move: Swap): boolean {
    const { playtestControlledAi, aiReactionMs } = this.#options;
    if (!playtestControlledAi || !this.#canAct("p2")) return false;
    if (!isLegalSwap(this.#state.boards.p2, move.from, move.to)) return false;
    this.#aiTurn = { move, delayMs: match3AiDelayMs(this.#state, aiReactionMs) };
    return true;
  }

  #canAct(player: PlayerId): boolean {
    return this.#lockMs === 0 && isToMove(this.#state, player);
  }

  #stepAi(stepMs: number): void {
    const { aiSkill, aiReactionMs, playtestControlledAi } = this.#options;
    this.#aiTurn ??= {
      move: playtestControlledAi ? null : chooseMatch3AiMove(this.#state, aiSkill),
      delayMs: match3AiDelayMs(this.#state, aiReactionMs),
    };
    const turn = this.#aiTurn;
    turn.delayMs = Math.max(0, turn.delayMs - stepMs);
    if (!turn.move || turn.delayMs > AI_PREVIEW_MS) return;
    const cursor = this.cursors.p2;
    cursor.selected = turn.move.from;
    cursor.cell = turn.delayMs > 0 ? turn.move.from : turn.move.to;
    if (turn.delayMs === 0) this.#play("p2", turn.move);
  }

  #play(player: PlayerId, { from, to }: Swap): void {
    const state = this.#state;
    const played = unlessEndless(() => applyMatch3Swap(state, player, from, to));
    this.#accept(played ?? rejectMatch3Swap(state, player, from, to));
  }

  #accept(next: Match3State): void {
    this.#shown = this.#state;
    this.#state = next;
    if (next.events.length === 0) return;
    for (const cursor of Object.values(this.cursors)) cursor.selected = null;
    this.#aiTurn = null;
    this.#present(next.events);
  }

  #present(events: readonly Match3Event[]): void {
    const { reducedMotion } = this.#options;
    const timeline = planTimeline(events, reducedMotion);
    this.#lockMs = timeline.lockMs;
    const [first] = events;
    if (first?.type === "swap") {
      const inMs = reducedMotion ? 0 : timeline.settledMs;
      this.#agenda.push({ inMs, run: () => this.#listener.onBoardSettled(first.player) });
    }
    for (const { event, atMs, landsAtMs } of timeline.events) {
      const start = () => {
        this.#shown = withStartedEvent(this.#shown, event);
        this.#listener.onEventStart(event);
      };
      const land = () => {
        this.#shown = withLandedEvent(this.#shown, event);
        this.#listener.onEventLanded(event);
      };
      this.#agenda.push({ inMs: atMs, run: start }, { inMs: landsAtMs, run: land });
    }
    this.#agenda.sort((a, b) => a.inMs - b.inMs);
    this.#runAgenda(0);
  }

  #runAgenda(elapsedMs: number): void {
    for (const entry of this.#agenda) entry.inMs -= elapsedMs;
    while (this.#agenda[0] && this.#agenda[0].inMs <= 0) this.#agenda.shift()!.run();
  }
}
