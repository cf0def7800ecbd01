/*
 * Runs the duel in a Phaser scene and holds its one current state. Keys, buttons and pointer are
 * merged into a single input by readInput; step replaces the state by the rules and passes the
 * events to the mole's view, the effects and the listener; draw then shows the state through the
 * three views. The views and the state are empty until build has run, so whatever uses them must
 * come after it.
 */
import type * as Phaser from "phaser";
import type { AiDifficultyProfile } from "../../host/session/ai-difficulty";
import type { PlayerId } from "../../host/session/participants";
import type { GameCharacterVisual } from "../../kit/game-characters";
import type { PlayerInput } from "../../kit/player-input";
import { GameScene } from "../../kit/window/engine/game-scene";
import { GARDEN_SIZE, nearestHole } from "../garden-layout";
import { MoleSteering } from "../mole-steering";
import { PointerAim } from "../pointer-aim";
import { createWhackState, stepWhackDuel } from "../whack-rules";
import type { WhackDuelState, WhackEvent } from "../whack-state";
import { GardenEffects } from "./garden-effects";
import { GARDEN_PICTURES, standInForGarden } from "./garden-pictures";
import { GardenView } from "./garden-view";
import { HammerView } from "./hammer-view";
import { MoleView } from "./mole-view";

export interface WhackSceneOptions {
  startingMoleId: PlayerId;
  /** Asked once for every match. */
  nextSeed(): number;
  pet: AiDifficultyProfile;
  player: GameCharacterVisual;
  onStateChange(state: WhackDuelState): void;
  onEvent(event: WhackEvent, state: WhackDuelState): void;
}

/** The buttons under the garden. Each does what the key of the same name does. */
export type WhackButton = "primary" | "secondary" | "ability";

/** The screen hears of the clocks this often, and of anything else at once. */
const PUBLISH_INTERVAL_MS = 80;

export class WhackPlayScene extends GameScene {
  readonly #options: WhackSceneOptions;
  readonly #pointer = new PointerAim();
  readonly #steering = new MoleSteering();
  /**
   * Collects the presses made between two reads of the input.
   */
  #buttonPresses: Partial<PlayerInput> = {};
  readonly #effects = new GardenEffects(this);
  #garden!: GardenView;
  #mole!: MoleView;
  #hammer!: HammerView;
  #state!: WhackDuelState;
  #publishedAtMs = 0;
  /** Drives what sways and twinkles; under reduced motion it stands still. */
  #swayMs = 0;

  constructor(options: WhackSceneOptions) {
    super({ key: "whack-play", ...GARDEN_SIZE, art: GARDEN_PICTURES, companion: options.player });
    this.#options = options;
  }

  press(button: WhackButton): void {
    // A press during a pause is dropped instead of being carried out on resuming. The button
    // "primary" sets primaryPressed.
    if (!this.paused) this.#buttonPresses = { ...this.#buttonPresses, [`${button}Pressed`]: true };
  }

  override release(): void {
    super.release();
    // A scene that is left while it still loads has no mole.
    this.#mole?.release();
  }

  protected override get canPause(): boolean {
    return this.#state.phase !== "match-over";
  }

  protected override build(): void {
    standInForGarden(this);
    this.#garden = new GardenView(this);
    this.#mole = new MoleView(this);
    this.#hammer = new HammerView(this);

    // World coordinates are used, as the holes are laid out in the garden's own space and not in
    // that of the page.
    const holeUnder = (pointer: Phaser.Input.Pointer) => nearestHole(pointer.worldX, pointer.worldY);
    // The right button strikes the heavy blow, so the browser's menu must not open on it.
    this.input.mouse?.disableContextMenu();
    this.input.on("pointermove", (pointer: Phaser.Input.Pointer) => this.#pointer.point(holeUnder(pointer)));
    this.input.on("pointerdown", (pointer: Phaser.Input.Pointer) => {
      const strike = pointer.rightButtonDown() ? "heavy" : "quick";
      // The role is looked up at each click, because these listeners are set once and the roles
      // may change during a match.
      if (this.#state.roles.p1 === "mole") this.#steering.click(holeUnder(pointer), this.#state.mole);
      else this.#pointer.point(holeUnder(pointer), strike);
    });
    // Comes last, because it resets the mole's view, which must exist by then.
    this.resetMatch();
  }

  protected override seatCompanion(texture: string): void {
    this.#hammer.seatPicture(texture);
    // The hammer's view has the still picture at first and receives the living one when it
    // arrives. Both views then share one LivingImage, which the mole's view releases.
    this.#mole.seatCompanion(texture, (living) => this.#hammer.seat(living));
  }

  protected override resetMatch(): void {
    // Every reset asks for a seed, so a restart moves the caller's counter on.
    this.#state = createWhackState({ seed: this.#options.nextSeed(), startingMoleId: this.#options.startingMoleId });
    this.#effects.clear();
    this.#mole.reset();
    // Publishing also resets the time of the last publication. A mark left from the old match
    // would lie ahead of the new clock and hold back updates.
    this.#publish();
  }

  protected override readInput(keysAndPad: PlayerInput): PlayerInput {
    // The buttons are spread last and so win over the keys. They are cleared right after, so that
    // one press counts for one read.
    const input = { ...keysAndPad, ...this.#buttonPresses };
    this.#buttonPresses = {};
    const aimed = this.#pointer.addTo(input);
    return this.#state.roles.p1 === "hammer" ? aimed : this.#steering.addTo(input, this.#state.mole);
  }

  protected override step(input: PlayerInput, stepMs: number): void {
    const before = this.#state;
    const state = stepWhackDuel(before, stepMs, { p1: input }, this.#options.pet);
    this.#state = state;
    // Compares the holes before and after the step, and only in play, so that a move outside it
    // throws up no earth.
    if (state.phase === "playing" && state.mole.holeIndex !== before.mole.holeIndex) {
      this.#effects.burrow(state.mole.holeIndex);
    }
    for (const event of state.events) {
      // The view is told first, so that the effect below appears at the new hole. After a hit the
      // view still names the hole of the blow, even if the state has moved the mole.
      if (event.type === "mole-pop") this.#mole.popUp(event.holeIndex);
      if (event.type === "hammer-hit") this.#mole.stun();
      this.#effects.show(event, this.#mole.hole, state.hammer.aimHoleIndex);
      this.#options.onEvent(event, state);
    }
    const changed = state.events.length > 0 || state.phase !== before.phase;
    // After a publication at 1000 ms, a step without events or a new phase publishes again only
    // from 1080 ms on.
    if (changed || state.elapsedMs - this.#publishedAtMs >= PUBLISH_INTERVAL_MS) this.#publish();
  }

  protected override draw(elapsedMs: number): void {
    // Only the swaying stops under reduced motion; the views still receive the real frame time for
    // what must go on.
    if (!this.reducedMotion) this.#swayMs += elapsedMs;
    for (const view of [this.#garden, this.#mole, this.#hammer]) view.draw(this.#state, this.#swayMs, elapsedMs);
  }

  #publish(): void {
    this.#publishedAtMs = this.#state.elapsedMs;
    this.#options.onStateChange(this.#state);
  }
}
