import type { RenderSurfaceReport } from "../../../companions/presence/render-surface";
import type { AnimationState } from "../../../rig/clips/clip";
import type { AnimationEngine } from "../../../rig/engine/animation-engine";
import { logFor } from "../../../shell/log";
import { displayClock } from "../../../shell/window/display-clock";
import type { Picture } from "../../../shell/window/surface";
import type { FittedSkeleton } from "../../figure/window/body-art";
import { isMaterialReady } from "../../wear/window/atlas-material";
import { AssetLoads } from "../asset-loads";
import { FrameLoop, type RenderHealth } from "../frame-loop";
import { FramePacing } from "../frame-pacing";
import { measureSurface, type PetRenderSurface, stageSizeAt, surfaceShowsScale } from "../render-surface";
import { captureFrameImage } from "./capture-frame-image";
import { CharacterLoader, type PetCharacter } from "./character-loader";
import type { CharacterLook } from "./character-look";
import type { Locomotion } from "./figure-director";
import { FrameComposer } from "./frame-composer";

const log = logFor("pet");

/** Large enough to be sharp on a game board at double density, however small the pet is. */
const AVATAR_PIXELS = stageSizeAt(2);

/** A skeleton that was fitted to a picture which came without a rig. */
export interface RigResolution extends FittedSkeleton {
  selectionMode: "auto";
  imageWidth: number;
  imageHeight: number;
  imageSrc: string;
  image: Picture;
  imageRevision: number;
}

export interface CanvasListener {
  onSurfaceReady(report: RenderSurfaceReport): void;
  onAssetLoadingChange(loading: boolean): void;
  onRigResolved(resolution: RigResolution): void | Promise<void>;
}

/** Keeps one canvas element showing an engine's character: loads it, follows the element's size, draws the frames. */
export class CanvasDriver {
  readonly #canvas: HTMLCanvasElement;
  readonly #engine: AnimationEngine;
  readonly #listener: CanvasListener;
  readonly #composer: FrameComposer;
  readonly #loader: CharacterLoader;
  readonly #loop: FrameLoop;
  readonly #pacing = new FramePacing();
  readonly #watching = new AbortController();
  readonly #sizeWatch = new ResizeObserver(() => this.#measure());
  readonly #reducedMotion = matchMedia("(prefers-reduced-motion: reduce)");

  #character: PetCharacter | null = null;
  #wantedLook: CharacterLook | null = null;
  #isAssembling = false;
  #callWhenAssembled: (() => void)[] = [];
  #lookCount = 0;
  #scale: number;
  #surface: PetRenderSurface;
  #reportedSurface = "";
  #resolvedImage = "";

  constructor(canvas: HTMLCanvasElement, engine: AnimationEngine, scale: number, listener: CanvasListener) {
    this.#canvas = canvas;
    this.#engine = engine;
    this.#listener = listener;
    this.#scale = scale;
    this.#surface = measureSurface(stageSizeAt(scale), devicePixelRatio);
    Object.assign(canvas, this.#pixels);
    this.#composer = new FrameComposer(engine);
    const loads = new AssetLoads((loading) => this.#noteLoading(loading));
    this.#loader = new CharacterLoader(engine, loads, (character) => this.#showCharacter(character));
    this.#loop = new FrameLoop(displayClock, {
      drawFrame: (now) => this.#drawFrame(now),
      restsUntil: () => this.#pacing.restsUntil,
      onHealthChange: (health) => this.#noteHealth(health),
      logFailure: (error) => log.error("A frame could not be drawn and is tried again later:", error),
    });
    this.#watching.signal.addEventListener(
      "abort",
      engine.watchPlays(() => this.#loop.wake()),
    );
    this.#noteHealth({ failures: 0, retryDelayMs: 0 });
    this.#sizeWatch.observe(canvas);
    this.#watchPixelRatio();
  }

  setLook(look: CharacterLook): void {
    this.#wantedLook = look;
    this.#noteAssembly(!this.#loader.holdsPicturesOf(look));
    // `show` also settles when the look can't be loaded, so nothing waits for it forever.
    void this.#loader.show(look).then(() => this.#wantedLook === look && this.#noteAssembly(false));
  }

  preloadSprites(state: AnimationState): void {
    void this.#character?.sprites?.preload([state]);
  }

  /** Call when the element has been given its size for the scale. */
  setScale(scale: number): void {
    this.#scale = scale;
    this.#measure();
  }

  setLocomotion(locomotion: Locomotion): void {
    this.#composer.setLocomotion(locomotion);
  }

  /** While paused, the canvas draws only a new character or a new size, so that the window is ready when it shows. */
  setPaused(paused: boolean): void {
    if (paused) this.#loop.stop();
    else this.#loop.start();
  }

  /**
   * Ends what the character is doing and resolves to its portrait as an image URL. One whose pictures are still on their
   * way is waited for; null when it can't be loaded.
   */
  async captureGameAvatar(): Promise<string | null> {
    if (this.#isAssembling) await new Promise<void>((resolve) => this.#callWhenAssembled.push(resolve));
    if (!this.#character) return null;
    return captureFrameImage(this.#composer.drawPortrait(AVATAR_PIXELS, this.#character, displayClock.now()));
  }

  dispose(): void {
    this.#noteLoading(false);
    this.#noteAssembly(false);
    this.#watching.abort();
    this.#sizeWatch.disconnect();
    this.#loop.stop();
    this.#loader.clear();
    this.#character = null;
  }

  get #pixels() {
    return { width: this.#surface.backingWidth, height: this.#surface.backingHeight };
  }

  #drawNow(): void {
    this.#pacing.wake();
    this.#loop.drawNow();
  }

  #drawFrame(now: number): void {
    if (!this.#pacing.takeFrame(this.#engine.getState(), now)) return;
    const visible = this.#canvas.getContext("2d");
    if (visible && this.#character) {
      this.#composer.reducedMotion = this.#reducedMotion.matches;
      const description = this.#composer.draw(visible, this.#pixels, this.#character, now);
      this.#pacing.changesAt = this.#composer.changesAt;
      if (this.#composer.isInTransition(now)) this.#pacing.wake();
      this.#mark("materialsReady", isMaterialReady(this.#character.look.templateHairstyle?.material));
      this.#mark("figure", description);
      this.#mark("state", this.#engine.getState());
    }
    this.#reportSurface();
  }

  #showCharacter(character: PetCharacter): void {
    this.#character = character;
    this.#drawNow();
    this.#mark("lookCount", ++this.#lookCount);
    this.#noteAssembly(false);
    void this.#resolveRig(character);
  }

  async #resolveRig({ look: { imageSrc, imageRevision = 0 }, body }: PetCharacter): Promise<void> {
    const image = `${imageRevision}:${imageSrc}`;
    if (this.#resolvedImage === image) return;
    this.#resolvedImage = image;
    if (!body.fitted) return;
    const picture = { image: body.picture, imageWidth: body.size.width, imageHeight: body.size.height };
    try {
      await this.#listener.onRigResolved({
        ...body.fitted,
        ...picture,
        selectionMode: "auto",
        imageSrc,
        imageRevision,
      });
    } catch (error) {
      log.error("The automatic rig could not be saved:", error);
      if (this.#resolvedImage === image) this.#resolvedImage = "";
    }
  }

  #measure(): void {
    const { width, height } = this.#canvas.getBoundingClientRect();
    const planned = stageSizeAt(this.#scale);
    const displayed = { width: width || planned.width, height: height || planned.height };
    const surface = measureSurface(displayed, devicePixelRatio, this.#surface);
    if (surface === this.#surface) return;
    this.#surface = surface;
    this.#drawNow();
  }

  /** A media query matches one ratio, so each change needs a new query. */
  #watchPixelRatio(): void {
    const onChange = () => {
      this.#measure();
      this.#watchPixelRatio();
    };
    const query = matchMedia(`(resolution: ${devicePixelRatio}dppx)`);
    query.addEventListener("change", onChange, { once: true, signal: this.#watching.signal });
  }

  #reportSurface(): void {
    const { backingWidth, backingHeight, devicePixelRatio, revision } = this.#surface;
    const surface = `${this.#scale}:${revision}`;
    if (surface === this.#reportedSurface || !surfaceShowsScale(this.#surface, this.#scale)) return;
    this.#reportedSurface = surface;
    this.#listener.onSurfaceReady({ scale: this.#scale, backingWidth, backingHeight, devicePixelRatio });
  }

  #noteLoading(loading: boolean): void {
    if (!this.#watching.signal.aborted) this.#mark("assetsReady", !loading);
  }

  #noteAssembly(isAssembling: boolean): void {
    if (isAssembling === this.#isAssembling) return;
    this.#isAssembling = isAssembling;
    this.#listener.onAssetLoadingChange(isAssembling);
    if (!isAssembling) for (const call of this.#callWhenAssembled.splice(0)) call();
  }

  #noteHealth({ failures, retryDelayMs }: RenderHealth): void {
    // The failed frame has to be drawn again, even in a state that needs few frames.
    this.#pacing.wake();
    this.#mark("renderHealth", failures > 0 ? "recovering" : "healthy");
    this.#mark("renderFailureCount", failures);
    this.#mark("renderRetryDelayMs", retryDelayMs);
    if (failures > 0) this.#mark("renderMaxConsecutiveFailures", failures);
  }

  /** Writes a data attribute, which `useWindowShape`, tests and whoever inspects the page can read. */
  #mark(name: string, value: string | number | boolean): void {
    if (this.#canvas.dataset[name] !== String(value)) this.#canvas.dataset[name] = String(value);
  }
}
