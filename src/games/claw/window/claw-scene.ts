/*
 * Plays a claw round in a Phaser scene and reports it to its owner through callbacks. Buttons and
 * pointer feed one set of controls; each step turns these and the player input into the next rules
 * state, and each draw passes that state to the rig, the shelf and the lights. The state is
 * replaced and not edited, so the last published one can be compared with the current one. Changes
 * of pause and restarts are published at once, without waiting for a draw.
 */
import type * as Phaser from "phaser";
import type { Direction, PlayerInput } from "../../kit/player-input";
import { addPicture } from "../../kit/window/engine/add-picture";
import { GameScene } from "../../kit/window/engine/game-scene";
import { evaluateClawAim } from "../aim";
import { CABINET_SIZE, CHUTE_BOX, WORLD_TOP } from "../cabinet-layout";
import { CLAW_SPRITES } from "../claw-art";
import { ClawControls } from "../claw-controls";
import { stepClawState } from "../claw-rules";
import { type ClawEvent, type ClawState, restartClawState, setClawPaused } from "../claw-state";
import { CabinetLights } from "./cabinet-lights";
import { DEPTHS } from "./claw-depths";
import { ClawEffects } from "./claw-effects";
import { ClawRig } from "./claw-rig";
import { ToyShelf } from "./toy-shelf";

export interface ClawSceneOptions {
  /** The first round. */
  state: ClawState;
  /** Called at once when the phase changes, and otherwise about sixteen times a second. */
  onStateChange(state: ClawState): void;
  /** `state` is the record of the step in which it happened. */
  onGameEvent(event: ClawEvent, state: ClawState): void;
  isInputLocked(): boolean;
}

const PUBLISH_MS = 64;
/** The lower edge of the glass. Below it the pointer is on its way to the buttons. */
const GLASS_BOTTOM = 560;

/** Runs a round of the claw machine and draws it, but not the cabinet behind it. Its coordinates are the rules'. */
export class ClawPlayScene extends GameScene {
  readonly #options: ClawSceneOptions;
  readonly #controls = new ClawControls();
  #state: ClawState;
  /**
   * The state that the owner saw last. Draw measures against it to decide whether to publish
   * again.
   */
  #published: ClawState;
  /**
   * Clock for the decorative motion on the shelf and lights. It stands still under reduced motion,
   * while the rules keep their own time in the state.
   */
  #timeMs = 0;
  #rig!: ClawRig;
  #shelf!: ToyShelf;
  #lights!: CabinetLights;
  #effects!: ClawEffects;

  constructor(options: ClawSceneOptions) {
    super({
      key: "claw-play",
      ...CABINET_SIZE,
      art: [CLAW_SPRITES.toys, CLAW_SPRITES.mechanism, CLAW_SPRITES.chute],
      effectArt: [CLAW_SPRITES.grabSpark, CLAW_SPRITES.prizeBurst],
      maxStepsPerFrame: 7,
    });
    this.#options = options;
    this.#state = options.state;
    this.#published = options.state;
  }

  setVirtualMove(direction: Direction): void {
    this.#controls.holdButton(direction);
  }

  drop(): void {
    // A drop outside the aiming phase or during a pause is discarded, not queued, so it cannot go
    // off later when aiming begins.
    if (this.#takesInput) this.#controls.queueDrop();
  }

  /** Restarts in the cabinet of another seed. */
  deal(seed: number): void {
    // The new seed has to be in the state before the restart, because resetMatch passes none of
    // its own.
    this.#state = restartClawState(this.#state, seed);
    this.restart();
  }

  override setPaused(paused: boolean): void {
    super.setPaused(paused);
    // Compares with the pause flag as it stands after the base call, not with the argument. A call
    // that changes nothing therefore neither clears held input nor publishes.
    if (this.#state.paused === this.paused) return;
    this.#controls.reset();
    this.#state = setClawPaused(this.#state, this.paused);
    this.#publish();
  }

  protected build(): void {
    // Lowering scrollY by WORLD_TOP shows everything that much further down, which is why the
    // chute's y has WORLD_TOP taken off to land in its place.
    this.cameras.main.scrollY -= WORLD_TOP;
    addPicture(this, CLAW_SPRITES.chute, CHUTE_BOX.width + 16, "#4aa59c")
      .setOrigin(0)
      .setPosition(CHUTE_BOX.x - 8, CHUTE_BOX.y - 8 - WORLD_TOP)
      .setDepth(DEPTHS.chute);
    this.#lights = new CabinetLights(this);
    this.#shelf = new ToyShelf(this, this.#state.toys);
    this.#rig = new ClawRig(this);
    this.#effects = new ClawEffects(this);

    this.input.mouse?.disableContextMenu();
    this.input.on("pointermove", (pointer: Phaser.Input.Pointer) => this.#follow(pointer));
    this.input.on("pointerdown", (pointer: Phaser.Input.Pointer) => {
      // The aim comes before the drop: a left press first sends the claw to the pointer, and drops
      // only if that was accepted. A press below the glass does nothing.
      if (pointer.button === 0 && this.#follow(pointer)) this.drop();
    });
  }

  protected step(input: PlayerInput, stepMs: number): void {
    this.#state = stepClawState(this.#state, stepMs, this.#controls.take(input, this.#state));
    // Events are handed out after every step, not in draw: one frame can run several steps, and
    // draw would see only the last state.
    for (const event of this.#state.events) {
      this.#options.onGameEvent(event, this.#state);
      this.#effects.show(event, this.#state);
    }
  }

  protected draw(elapsedMs: number): void {
    const state = this.#state;
    // Clears the controls on each frame of a lock, so a direction held when the lock began does
    // not go on steering.
    if (this.locked) this.#controls.reset();
    if (!this.reducedMotion) this.#timeMs += elapsedMs;
    // Outside the aiming phase there is no aim, so the shelf gets no target and no toy sits up.
    const aim = state.phase === "aiming" ? evaluateClawAim(state) : null;
    this.#rig.draw(state, elapsedMs);
    this.#shelf.draw(state, aim?.targetToyId ?? null, this.#rig.swing, this.#timeMs, elapsedMs);
    this.#lights.draw(state, aim, this.#timeMs);
    // The interval is counted in round time: after a publish at 1000 ms, the next in the same
    // phase comes at 1064 ms or later. A phase change does not wait.
    if (state.phase !== this.#published.phase || state.elapsedMs - this.#published.elapsedMs >= PUBLISH_MS)
      this.#publish();
  }

  protected resetMatch(): void {
    this.#state = restartClawState(this.#state);
    this.#effects.clear();
    // A shelf pairs its views with the toys by index, so a restarted round gets a new one. The old
    // pictures must be destroyed first or they would stay in the scene.
    this.#shelf.destroy();
    this.#shelf = new ToyShelf(this, this.#state.toys);
    this.#publish();
  }

  protected get canPause(): boolean {
    return this.#state.phase !== "round-over";
  }

  protected override get locked(): boolean {
    return this.#options.isInputLocked();
  }

  get #takesInput(): boolean {
    return this.#state.phase === "aiming" && !this.paused;
  }

  /** Returns whether the claw now heads for the pointer. */
  #follow({ worldX, worldY }: Phaser.Input.Pointer): boolean {
    const follows = this.#takesInput && worldY < GLASS_BOTTOM;
    if (follows) this.#controls.pointAt(worldX);
    return follows;
  }

  #publish(): void {
    this.#published = this.#state;
    this.#options.onStateChange(this.#state);
  }
}
