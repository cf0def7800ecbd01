import * as Phaser from "phaser";
import type { Size } from "../../../../shell/geometry";
import { type GameArtAsset, type GameStrip, isGameSheet, isGameStrip } from "../../art/game-art";
import { FixedStepClock, STEP_MS } from "../../fixed-step-clock";
import type { GameCharacterVisual } from "../../game-characters";
import { type PlayerInput, PressLatch } from "../../player-input";
import { GAME_FONT } from "../canvas/labels";
import { onFocusLoss } from "../focus-loss";
import { BrowserGameInputRouter } from "../input-router";
import { prefersReducedMotion } from "../use-reduced-motion";

export interface GameSceneSetup extends Size {
  key: string;
  /** Loaded under their ids; a strip is also an animation of that id. A missing file is left out: ask `hasArt`. */
  art: readonly GameArtAsset[];
  /** Effects. They load once the scene is on the screen: each picture that has to be there first delays it. */
  effectArt?: readonly GameStrip[];
  /** Its portrait is loaded under its asset key. */
  companion?: GameCharacterVisual;
  maxStepsPerFrame?: number;
}

/**
 * What all engine scenes share: loading, keys and pad, fixed steps, pause and restart. A scene works in the stage's
 * units whatever the canvas's pixels, so it reads a pointer's `worldX` and `worldY`, and never `scale.width`.
 */
export abstract class GameScene extends Phaser.Scene {
  readonly stageSize: Size;
  readonly reducedMotion = prefersReducedMotion();
  onPausedChange: (paused: boolean) => void = () => {};
  readonly #setup: GameSceneSetup;
  readonly #clock: FixedStepClock;
  readonly #latch = new PressLatch();
  #router: BrowserGameInputRouter | null = null;
  #stopWatchingFocus = () => {};
  #paused = false;
  #released = false;
  #portrait: string | null = null;
  #isSeated = false;

  constructor(setup: GameSceneSetup) {
    super(setup.key);
    this.#setup = setup;
    this.stageSize = { width: setup.width, height: setup.height };
    this.#clock = new FixedStepClock({ stepMs: STEP_MS, maxStepsPerFrame: setup.maxStepsPerFrame ?? 8 });
  }

  /** Makes the scene's objects, once the pictures are there. */
  protected abstract build(): void;
  /** One step of the rules. Each press reaches exactly one step. */
  protected abstract step(input: PlayerInput, stepMs: number): void;
  /** Shows the present state, in every frame; no time elapses during a pause. */
  protected abstract draw(elapsedMs: number): void;
  /** Begins the next match. */
  protected abstract resetMatch(): void;
  /** False once the match is over, and in a match that can't wait for one player. */
  protected abstract get canPause(): boolean;

  /** Override it to show the companion. Called once its portrait has loaded, which may be in the middle of a match. */
  protected seatCompanion(_texture: string): void {}

  /** Override it to add the pointer or on-screen buttons to a frame's input. */
  protected readInput(keysAndPad: PlayerInput): PlayerInput {
    return keysAndPad;
  }

  /** Override it to freeze the scene without a pause: while it is true no key counts and no time passes. */
  protected get locked(): boolean {
    return false;
  }

  get paused(): boolean {
    return this.#paused;
  }

  /** Pixels of the canvas for one unit of the stage. */
  get density(): number {
    return this.scale.width / this.stageSize.width;
  }

  showPortrait(portrait: string | null): void {
    this.#portrait = portrait;
    if (this.#router) this.#awaitPortrait();
  }

  /** Stops or resumes the rules, tweens, animations and delayed calls together. */
  setPaused(paused: boolean): void {
    if (!this.#router || paused === this.#paused || (paused && !this.canPause)) return;
    this.#paused = paused;
    this.#clock.reset();
    this.#latch.reset();
    this.time.paused = paused;
    for (const manager of [this.tweens, this.anims]) {
      if (paused) manager.pauseAll();
      else manager.resumeAll();
    }
    this.onPausedChange(paused);
  }

  restart(): void {
    if (!this.#router) return;
    this.setPaused(false);
    this.#clock.reset();
    this.#latch.reset();
    this.resetMatch();
  }

  hasArt(asset: GameArtAsset): boolean {
    return this.textures.exists(asset.id);
  }

  /** Plays a strip once, `width` units wide, and removes it. Returns null when its picture is missing. */
  playStrip(strip: GameStrip, x: number, y: number, width: number): Phaser.GameObjects.Sprite | null {
    if (!this.hasArt(strip)) return null;
    const sprite = this.add.sprite(x, y, strip.id).setScale(width / strip.frameWidth);
    return sprite.play(strip.id).once(Phaser.Animations.Events.ANIMATION_COMPLETE, () => sprite.destroy());
  }

  /** Sharp, bold words with a dark edge, centered on (x, y). */
  addText(x: number, y: number, text: string, size = 16, style: Phaser.Types.GameObjects.Text.TextStyle = {}) {
    const lettering = { fontFamily: GAME_FONT, fontStyle: "900", fontSize: size, color: "#fff8ee", align: "center" };
    const edge = { stroke: "#5a2a3c", strokeThickness: size * 0.28, padding: { y: 3 } };
    return this.add
      .text(x, y, text, { ...lettering, ...edge, resolution: Math.max(2, this.density), ...style })
      .setOrigin(0.5);
  }

  /** `intensity` is a share of the stage's size. Does nothing under reduced motion. */
  shake(durationMs: number, intensity: number): void {
    // The engine multiplies a shake by the camera's zoom twice.
    if (!this.reducedMotion) this.cameras.main.shake(durationMs, intensity / this.density ** 2);
  }

  preload(): void {
    this.#queue(this.#setup.art);
    const { companion } = this.#setup;
    if (companion?.imageSrc) this.load.image(companion.assetKey, companion.imageSrc);
  }

  create(): void {
    if (this.#released) return;
    this.cameras.main.setZoom(this.density).centerOn(this.stageSize.width / 2, this.stageSize.height / 2);
    this.#animate(this.#setup.art);
    this.#router = new BrowserGameInputRouter(window, { enabledPlayers: ["p1"] });
    this.#stopWatchingFocus = onFocusLoss(() => this.setPaused(true));
    this.build();
    this.#awaitPortrait();
    delete this.game.canvas.dataset.sceneLoading;
    this.#loadEffects(this.#setup.effectArt ?? []);
  }

  override update(_nowMs: number, frameMs: number): void {
    const frame = this.#router?.sampleFrame();
    if (!frame) return;
    if (this.locked) {
      this.#latch.reset();
      this.draw(0);
      return;
    }
    const elapsedMs = this.#paused ? 0 : Math.min(frameMs, this.#clock.maxFrameMs);
    if (!this.#paused) {
      this.#latch.feed(this.readInput(frame.players.p1));
      this.#clock.advance(elapsedMs, (stepMs) => this.step(this.#latch.take(), stepMs));
    }
    this.draw(elapsedMs);
  }

  /** Stops listening to the window. An engine that is still starting creates the scene all the same, before it ends. */
  release(): void {
    this.#released = true;
    this.#router?.dispose();
    this.#router = null;
    this.#stopWatchingFocus();
  }

  #awaitPortrait(): void {
    const texture = this.#setup.companion?.assetKey;
    if (!texture || this.#isSeated || this.#released) return;
    if (this.textures.exists(texture)) {
      this.#isSeated = true;
      this.seatCompanion(texture);
    } else if (this.#portrait) {
      this.load.once(`filecomplete-image-${texture}`, () => this.#awaitPortrait());
      this.load.image(texture, this.#portrait).start();
    }
  }

  #queue(art: readonly GameArtAsset[]): void {
    for (const asset of art) {
      if (!isGameSheet(asset)) this.load.image(asset.id, asset.src);
      else this.load.spritesheet(asset.id, asset.src, { frameWidth: asset.frameWidth, frameHeight: asset.frameHeight });
    }
  }

  #animate(art: readonly GameArtAsset[]): void {
    for (const strip of art.filter(isGameStrip).filter((asset) => this.hasArt(asset))) {
      const frames = strip.frameDurationsMs.map((duration, frame) => ({ key: strip.id, frame, duration }));
      this.anims.create({ key: strip.id, frames });
    }
  }

  #loadEffects(art: readonly GameStrip[]): void {
    if (art.length === 0) return;
    this.#queue(art);
    this.load.once(Phaser.Loader.Events.COMPLETE, () => this.#animate(art)).start();
  }
}
