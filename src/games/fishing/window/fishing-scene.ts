import type { GameParticipants, PlayerId } from "../../host/session/participants";
import { GAME_CHARACTER_ACTIONS } from "../../kit/art/character-art";
import { resolveGameCharacters } from "../../kit/game-characters";
import type { PlayerInput } from "../../kit/player-input";
import { addPicture } from "../../kit/window/engine/add-picture";
import { GameScene } from "../../kit/window/engine/game-scene";
import { FISHING_STEP_MS } from "../constants";
import { COVE_SIZE, WORLD_TOP } from "../cove-layout";
import { companionRole } from "../fishing-acting";
import { FISHING_COVE, FISHING_TACKLE } from "../fishing-art";
import { type FishingInput, toFishingInput, withDashAimed } from "../fishing-input";
import {
  createFishingDuelState,
  type FishingDuelOptions,
  restartFishingDuelState,
  stepFishingDuel,
} from "../fishing-rules";
import { canDash, type FishingDuelEvent, type FishingDuelState } from "../fishing-state";
import { AnglerFigure } from "./angler-figure";
import { FishFigure } from "./fish-figure";
import { FISHING_EFFECT_ART, FishingEffects } from "./fishing-effects";
import { SeatedCompanion } from "./seated-companion";
import { Tackle } from "./tackle";
import { TugMarks } from "./tug-marks";
import { Water } from "./water";

/** The owner of a match that the scene only shows: it steps the rules itself, and decides on pauses. */
export interface FishingExternalDriver {
  /** The seat of the player at this keyboard. */
  localPlayerId: PlayerId;
  /** Asked once a frame. Events that the scene has not seen yet must still be in the record. */
  getState(): FishingDuelState;
  isPaused(): boolean;
  /** The local player's input, in every frame without a pause. */
  onInput(input: FishingInput): void;
  onPauseRequest(paused: boolean): void;
  /** Called once, when the first frame has been drawn. */
  onReady(): void;
}

export interface FishingSceneOptions {
  game: FishingDuelOptions;
  participants: GameParticipants;
  aiSkill?: number;
  external?: FishingExternalDriver;
  /** Called at once when the phase changes, and otherwise about twelve times a second. */
  onStateChange(state: FishingDuelState): void;
  /** Called once for each event. */
  onGameEvent(event: FishingDuelEvent): void;
}

const PUBLISH_MS = 80;

/** Draws a duel, and runs it too unless a driver does. Its coordinates are the rules'. */
export class FishingPlayScene extends GameScene {
  readonly #options: FishingSceneOptions;
  #state: FishingDuelState;
  #published: FishingDuelState;
  #lastEventId = 0;
  #timeMs = 0;
  /** Since the round was decided; 0 until then. */
  #afterMs = 0;
  #water!: Water;
  #fish!: FishFigure;
  #angler!: AnglerFigure;
  /** Null until there is a portrait. */
  #companion: SeatedCompanion | null = null;
  #tackle!: Tackle;
  #marks!: TugMarks;
  #effects!: FishingEffects;

  constructor(options: FishingSceneOptions) {
    super({
      key: "fishing-play",
      ...COVE_SIZE,
      art: [FISHING_COVE, ...Object.values(GAME_CHARACTER_ACTIONS), ...Object.values(FISHING_TACKLE)],
      effectArt: FISHING_EFFECT_ART,
      companion: resolveGameCharacters(options.participants, "fishing")[options.external?.localPlayerId ?? "p1"],
    });
    this.#options = options;
    this.#state = createFishingDuelState(options.game);
    this.#published = this.#state;
  }

  get #localPlayerId(): PlayerId {
    return this.#options.external?.localPlayerId ?? "p1";
  }

  /** With a driver this only asks; the scene follows once the driver has decided. */
  override setPaused(paused: boolean): void {
    if (this.#options.external) this.#options.external.onPauseRequest(paused);
    else super.setPaused(paused);
  }

  override restart(): void {
    if (!this.#options.external) super.restart();
  }

  override release(): void {
    this.#companion?.release();
    super.release();
  }

  protected build(): void {
    this.cameras.main.setBackgroundColor("#6dbcca").scrollY -= WORLD_TOP;
    addPicture(this, FISHING_COVE, COVE_SIZE.width).setOrigin(0).setY(-WORLD_TOP);
    this.#water = new Water(this);
    this.#fish = new FishFigure(this);
    this.#angler = new AnglerFigure(this);
    this.#tackle = new Tackle(this);
    this.#marks = new TugMarks(this);
    this.#effects = new FishingEffects(this);
    this.draw(0);
    this.#options.external?.onReady();
  }

  protected override seatCompanion(texture: string): void {
    this.#companion = new SeatedCompanion(this, texture);
  }

  protected override readInput(input: PlayerInput): PlayerInput {
    const { external } = this.#options;
    const isFish = this.#state.roles[this.#localPlayerId] === "fish";
    const aimed = isFish && canDash(this.#state) ? withDashAimed(input, this.#fish.heading) : input;
    if (external && !external.isPaused()) external.onInput(toFishingInput(aimed));
    return aimed;
  }

  protected step(input: PlayerInput): void {
    const { external, aiSkill } = this.#options;
    if (!external) this.#adopt(stepFishingDuel(this.#state, FISHING_STEP_MS, { p1: input }, aiSkill));
  }

  protected draw(elapsedMs: number): void {
    const { external } = this.#options;
    if (external) {
      super.setPaused(external.isPaused());
      this.#adopt(external.getState());
    }
    const state = this.#state;
    if (!this.reducedMotion) this.#timeMs += elapsedMs;
    this.#afterMs = state.phase === "ready" || state.phase === "playing" ? 0 : this.#afterMs + elapsedMs;

    const isFish = state.roles[this.#localPlayerId] === "fish";
    this.#companion?.play(companionRole(state, this.#localPlayerId), elapsedMs);
    this.#fish.seat(isFish ? this.#companion : null);
    this.#angler.seat(isFish ? null : this.#companion);
    this.#water.draw(state, this.#timeMs);
    this.#fish.draw(state, this.#afterMs, elapsedMs);
    this.#angler.draw(state, this.#afterMs, elapsedMs);
    this.#tackle.draw(state, this.#angler.tip, this.#fish.mouth, this.#timeMs);
    this.#marks.draw(state, this.#timeMs);
    this.#effects.watch(state);
    if (state.phase !== this.#published.phase || state.elapsedMs - this.#published.elapsedMs >= PUBLISH_MS)
      this.#publish();
  }

  protected resetMatch(): void {
    this.#effects.clear();
    this.#lastEventId = 0;
    this.#adopt(restartFishingDuelState(this.#state));
    this.#publish();
  }

  protected get canPause(): boolean {
    return this.#state.phase !== "match-over";
  }

  #adopt(state: FishingDuelState): void {
    this.#state = state;
    for (const event of state.events) {
      if (event.id <= this.#lastEventId) continue;
      this.#lastEventId = event.id;
      this.#effects.show(event, state);
      this.#options.onGameEvent(event);
    }
  }

  #publish(): void {
    this.#published = this.#state;
    this.#options.onStateChange(this.#state);
  }
}
