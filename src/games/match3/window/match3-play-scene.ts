/*
 * Runs the match on the canvas, between the rules in `Match3Duel` and the page. Each step feeds
 * the player's input to the duel, whose callbacks start piece movements, effects and telemetry.
 * Each drawn frame then reads the duel back, paints marks and pieces, and tells the page when
 * something it shows has changed. Everything that belongs to one match sits in `#match`, which a
 * restart replaces as a whole; the marks, the input listeners and the visual clock stay for the
 * life of the scene.
 */
import * as Phaser from "phaser";
import { type GameParticipants, PLAYER_IDS, type PlayerId } from "../../host/session/participants";
import { isGameStrip } from "../../kit/art/game-art";
import { resolveGameCharacters } from "../../kit/game-characters";
import type { GameSettlement } from "../../kit/game-props";
import type { PlayerInput } from "../../kit/player-input";
import { isSteeringKey } from "../../kit/steering-keys";
import { secondsLeft } from "../../kit/time-left";
import { GameScene } from "../../kit/window/engine/game-scene";
import type { Match3Event, Match3EventType, Match3State } from "../battle/match3-state";
import type { Cell, Swap } from "../board/match3-board";
import { type DuelOptions, Match3Duel, type Match3ScenePhase } from "../duel";
import { MATCH3_SPRITES } from "../match3-art";
import { createMatch3State } from "../match3-rules";
import { type Effect, effectsOnLanding, effectsOnStart } from "../presentation/effects";
import { coordinateCenter, MATCH3_STAGE, match3PointToCell } from "../presentation/layout";
import { BoardMarks } from "./board-marks";
import { EFFECT_BUDGET, EffectPlayer } from "./effect-player";
import { PieceViews } from "./piece-views";
import { Match3Telemetry } from "./telemetry";

/**
 * The same list is given to the engine for loading and checked by `#artState`.
 */
const EFFECTS = Object.values(MATCH3_SPRITES).filter(isGameStrip);

/** The pieces are dimmed for these events, whose effects would be lost among them, and while their player waits. */
const CLASH_EVENTS = new Set<Match3EventType>(["attack", "status-tick", "frozen-turn-skipped", "match-over"]);
/**
 * A player whose turn it is has full opacity, so 1 is not listed.
 */
const OPACITY = { clashing: 0.34, waiting: 0.82 };

export interface Match3View {
  state: Match3State;
  phase: Match3ScenePhase;
  settlement: GameSettlement | null;
}

export interface Match3SceneOptions extends Omit<DuelOptions, "reducedMotion"> {
  seed: number;
  participants: GameParticipants;
  /** Called when something changes that the page shows. */
  onViewChange(view: Match3View): void;
  /** An event has reached its target. */
  onGameEvent(event: Match3Event): void;
  onRestart(): void;
}

/** All that lives for one match. */
interface Match {
  duel: Match3Duel;
  pieces: Record<PlayerId, PieceViews>;
  effects: EffectPlayer;
  telemetry: Match3Telemetry;
  /** The effects of a pair are on show. */
  clashing: boolean;
}

/** What tells one view from the next. The clocks count only in the seconds that the page shows. */
const viewKey = ({ state, phase, settlement }: Match3View) =>
  JSON.stringify([
    phase,
    settlement,
    state.seed,
    state.players,
    state.pendingActions.p1 !== null,
    [state.turnTimeRemainingMs, state.totalTimeRemainingMs].map(secondsLeft),
  ]);

/** Shows a duel, and brings it the keys and the pointer. */
export class Match3PlayScene extends GameScene {
  readonly #options: Match3SceneOptions;
  /**
   * Its signal ends the listening on the window, which `release` triggers.
   */
  readonly #listening = new AbortController();
  /**
   * Read by `#beginMatch`. Since a plain restart leaves it alone, the same board comes back.
   */
  #seed: number;
  /**
   * Unset until `build` has called `#beginMatch`; anything that reads it needs the scene to be
   * built first.
   */
  #match!: Match;
  #marks: BoardMarks[] = [];
  /**
   * Drives the swaying of pieces and marks. It runs on through restarts.
   */
  #visualTimeMs = 0;
  /**
   * Starts empty, which no view key can be, so the first frame is published.
   */
  #publishedKey = "";
  /** The cell on which the pointer went down, while it stays down. */
  #grabbed: Cell | null = null;

  constructor(options: Match3SceneOptions) {
    super({
      key: "match3-play",
      ...MATCH3_STAGE,
      art: [MATCH3_SPRITES.pieces],
      effectArt: EFFECTS,
      maxStepsPerFrame: 7,
    });
    this.#options = options;
    this.#seed = options.seed;
  }

  /** Starts a match on another board; `restart` keeps the board. */
  restartWithSeed(seed: number): void {
    // The seed has to be in place before the restart, because the new match is made from it.
    this.#seed = seed;
    this.restart();
  }

  /**
   * Returns false while paused, and otherwise whether the duel took the move.
   */
  setPlaytestAiMove(move: Swap): boolean {
    return !this.paused && this.#match.duel.setPlaytestAiMove(move);
  }

  override release(): void {
    super.release();
    // The keyup listener is on the window, not on the scene's own input, so it would outlive the
    // scene if it were not removed here.
    this.#listening.abort();
  }

  protected get canPause(): boolean {
    return this.#match.duel.state.status === "playing";
  }

  protected build(): void {
    const characters = resolveGameCharacters(this.#options.participants);
    // The marks are made once and handed the current duel on each draw, which is why `resetMatch`
    // does not destroy them.
    this.#marks = PLAYER_IDS.map((player) => new BoardMarks(this, player, characters[player].accentColor));
    this.#beginMatch();
    this.input.mouse?.disableContextMenu();
    // The handlers look up `#match` when they run, so they act on the new duel after a restart
    // without being registered again.
    this.input.on(Phaser.Input.Events.POINTER_DOWN, (pointer: Phaser.Input.Pointer) => this.#onPointerDown(pointer));
    this.input.on(Phaser.Input.Events.POINTER_MOVE, (pointer: Phaser.Input.Pointer) => this.#onPointerMove(pointer));
    // A key that is let go and pressed again between two frames looks held to the router.
    addEventListener("keyup", ({ code }) => isSteeringKey(code) && this.#match.duel.cursors.p1.release(), {
      capture: true,
      signal: this.#listening.signal,
    });
  }

  protected resetMatch(): void {
    const { pieces, effects } = this.#match;
    // The old images have to go first: `#beginMatch` overwrites `#match`, and with it the
    // references needed to destroy them.
    for (const part of [pieces.p1, pieces.p2, effects]) part.destroy();
    this.#options.onRestart();
    this.#beginMatch();
  }

  protected step(input: PlayerInput, stepMs: number): void {
    // Effects move on before the duel does, so one that starts during this step of the duel gets
    // its first advance in the next step and is not cut short.
    this.#match.effects.advance(stepMs);
    this.#match.duel.step(input, stepMs);
  }

  protected draw(elapsedMs: number): void {
    const { duel, pieces, effects, telemetry } = this.#match;
    this.#visualTimeMs += elapsedMs;
    for (const marks of this.#marks) marks.draw(duel, this.#visualTimeMs, elapsedMs);
    // This can only clear the flag, which `onEventStart` sets. The dimming therefore lasts through
    // the rest of the resolving phase, even after the clash itself.
    this.#match.clashing &&= duel.phase === "resolving";
    for (const player of PLAYER_IDS) {
      // In a clash both boards go to 0.34. Otherwise the board of the player whose turn is on show
      // goes to 1 and the other to 0.82.
      const opacity = this.#match.clashing
        ? OPACITY.clashing
        : duel.shown.currentPlayer === player
          ? 1
          : OPACITY.waiting;
      // Fading comes before drawing, because `draw` puts the opacity on the images.
      pieces[player].fadeTo(opacity, elapsedMs);
      pieces[player].draw(this.#visualTimeMs, duel.cursors[player].selected);
    }

    telemetry.noteDuel(duel);
    telemetry.write({
      ArtState: this.#artState,
      Paused: this.paused,
      VisualTimeMs: Math.round(this.#visualTimeMs),
      ActiveFx: effects.activeCount,
      BoardSpriteCountP1: pieces.p1.count,
      BoardSpriteCountP2: pieces.p2.count,
    });
    // The page gets `duel.shown`, the state as far as it has been presented. Comparing keys keeps
    // it from rendering on every frame: while nothing else happens, a new view goes out when a
    // displayed second changes.
    const view = { state: duel.shown, phase: duel.phase, settlement: duel.settlement };
    const key = viewKey(view);
    if (key !== this.#publishedKey) this.#options.onViewChange(view);
    this.#publishedKey = key;
  }

  get #artState(): "loading" | "ready" | "fallback" {
    if (this.load.isLoading()) return "loading";
    return EFFECTS.every((strip) => this.hasArt(strip)) ? "ready" : "fallback";
  }

  #beginMatch(): void {
    const options = this.#options;
    const state = createMatch3State({ seed: this.#seed });
    const pieces = { p1: new PieceViews(this, "p1", state.boards.p1), p2: new PieceViews(this, "p2", state.boards.p2) };
    const effects = new EffectPlayer(this);
    const telemetry = new Match3Telemetry(this.game.canvas);
    const play = (effect: Effect) => {
      effects.play(effect);
      telemetry.noteEffect(effect);
    };
    // The callbacks use `duel` and `this.#match`, and both are assigned only after the constructor
    // returns. It must not call them itself: `duel` would throw, and `#match` would be unset or
    // still the previous match.
    const duel: Match3Duel = new Match3Duel(
      state,
      { ...options, reducedMotion: this.reducedMotion },
      {
        onEventStart: (event) => {
          telemetry.noteEvent(event);
          if (CLASH_EVENTS.has(event.type)) this.#match.clashing = true;
          // With reduced motion the pieces stay put until `onBoardSettled` sets them on their new
          // cells.
          if (!this.reducedMotion) movePieces(pieces[event.player], event);
          if (event.type === "cascade") {
            const cells = event.summary.clearedPieces.map(({ at }) => at);
            // Recorded before the effects of this event are played, and replaced by each further
            // cascade of the same player.
            effects.attackOrigin[event.player] = coordinateCenter(event.player, cells);
          }
          effectsOnStart(event).forEach(play);
        },
        onEventLanded: (event) => {
          effectsOnLanding(event).forEach(play);
          options.onGameEvent(event);
        },
        // Settling reads `duel.state`, not the `shown` state that the page and the dimming follow.
        onBoardSettled: (player) => pieces[player].sync(duel.state.boards[player]),
      },
    );
    telemetry.write({ ReducedMotion: this.reducedMotion, FxBudget: EFFECT_BUDGET });
    this.#match = { duel, pieces, effects, telemetry, clashing: false };
    // A drag begun on the old board must not carry over to the new one.
    this.#grabbed = null;
  }

  #cellUnder(pointer: Phaser.Input.Pointer): Cell | null {
    // A mouse counts only with its left button down, so hovering yields no cell. Touches always
    // count.
    const isPressed = pointer.wasTouch || pointer.leftButtonDown();
    // Only the board of p1 is asked, so the rival's pieces cannot be picked up.
    return isPressed && !this.paused ? match3PointToCell("p1", { x: pointer.worldX, y: pointer.worldY }) : null;
  }

  #onPointerDown(pointer: Phaser.Input.Pointer): void {
    const cell = this.#cellUnder(pointer);
    // The cell is held for a drag only if the duel accepts the tap.
    this.#grabbed = cell && this.#match.duel.tap(cell) ? cell : null;
  }

  #onPointerMove(pointer: Phaser.Input.Pointer): void {
    const [from, cell] = [this.#grabbed, this.#cellUnder(pointer)];
    if (!from || !cell || (cell.x === from.x && cell.y === from.y)) return;
    // Letting go before the drag limits each press to one swap, however far the pointer travels
    // on.
    this.#grabbed = null;
    this.#match.duel.drag(from, cell);
  }
}

/**
 * Other events move no pieces and fall through.
 */
function movePieces(pieces: PieceViews, event: Match3Event): void {
  if (event.type === "swap") pieces.swap(event);
  else if (event.type === "swap-rejected") pieces.nudge(event);
  else if (event.type === "cascade") pieces.cascade(event.summary);
}
