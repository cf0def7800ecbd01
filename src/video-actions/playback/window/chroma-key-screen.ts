import { STAGE_HEIGHT, STAGE_WIDTH } from "../../../pet-window/canvas/stage";
import { Dissolve } from "../../../pet-window/canvas/window/dissolve";
import type { Size } from "../../../shell/geometry";
import { clamp } from "../../../shell/numbers";
import { createSurface, resizeSurface } from "../../../shell/window/surface";
import { ChromaKey, heightOfFigure, isChromaKeySafe, reachesSides } from "../chroma-key";
import { type FrameLayout, layOutFrame } from "../frame-layout";
import { FittedFrames } from "./fitted-frames";

/** Bounds the pixel work of a frame. */
const MAX_PIXEL_RATIO = 2;

/** A canvas that isn't laid out keeps the pixels it has. */
function backingSizeOf(canvas: HTMLCanvasElement): Size {
  const ratio = clamp(devicePixelRatio || 1, 1, MAX_PIXEL_RATIO);
  const width = Math.round(canvas.clientWidth * ratio) || canvas.width || STAGE_WIDTH;
  const height = Math.round(canvas.clientHeight * ratio) || canvas.height || STAGE_HEIGHT;
  return { width, height };
}

interface Take {
  /** The frame's empty sides may be cut off, for a larger figure. */
  closeUp?: boolean;
  /** While it lists the same things, each frame continues the last. Another shot dissolves into view. */
  shot?: readonly unknown[];
  signal?: AbortSignal;
}

/** How much wider a close-up becomes at a time, out of the frame's width. */
const ZOOM_STEP = 0.02;

/** A canvas on which videos are shown without their green screen, one after the other. */
export class ChromaKeyScreen {
  readonly #frames = new FittedFrames();
  /** Each shot has its own, since it remembers what is worn there. */
  #chromaKey = new ChromaKey();
  #shot: readonly unknown[] = [];
  readonly #keyed = createSurface(1, 1, { willReadFrequently: true });
  readonly #dissolve = new Dissolve();
  /**
   * The shares of each video that its figure takes up: of the width, at most so far, since a close-up only ever zooms
   * out; of the height, in the first frame that was shown, so that a jump doesn't make it smaller.
   */
  readonly #figures = new Map<string, Size>();

  constructor(readonly canvas: HTMLCanvasElement) {}

  clear(): void {
    this.canvas.getContext("2d")?.clearRect(0, 0, this.canvas.width, this.canvas.height);
  }

  /**
   * Shows the video's current frame, unless the signal fires first. Returns false for a video without a frame, which
   * changes nothing. It fails, with the canvas as it was, for a frame that does not key.
   */
  async draw(video: HTMLVideoElement, { closeUp = false, shot = [], signal }: Take = {}): Promise<boolean> {
    const output = this.canvas.getContext("2d", { alpha: true, willReadFrequently: true });
    if (!output) throw new Error("There is no canvas for the keyed video");
    if (video.readyState < video.HAVE_CURRENT_DATA || video.videoWidth < 1) return false;
    if (shot.some((item, index) => item !== this.#shot[index])) this.#chromaKey = new ChromaKey();
    this.#shot = shot;
    try {
      const keyed = await this.#key(video, closeUp, this.#chromaKey);
      if (!keyed) return false;
      if (signal?.aborted) return true;
      const { pixels, stage, place } = keyed;
      resizeSurface(this.#keyed, stage);
      this.#keyed.clearRect(0, 0, stage.width, stage.height);
      this.#keyed.putImageData(pixels, place.x, place.y);
      this.#dissolve.present(output, this.#keyed.canvas, shot, performance.now());
      return true;
    } catch (cause) {
      const isForeign = cause instanceof DOMException && cause.name === "SecurityError";
      throw new Error(
        isForeign
          ? "The video comes from another origin, and its pixels can't be read"
          : "The frame could not be keyed",
        { cause },
      );
    }
  }

  async #key(
    video: HTMLVideoElement,
    closeUp: boolean,
    chromaKey: ChromaKey,
  ): Promise<(FrameLayout & { pixels: ImageData }) | null> {
    const size = { width: video.videoWidth, height: video.videoHeight };
    const known = closeUp ? (this.#figures.get(video.currentSrc) ?? { width: 0, height: 0 }) : undefined;
    const layout = layOutFrame(size, backingSizeOf(this.canvas), known);
    const pixels = await this.#frames.read(video, layout.place, layout.widthShare);
    if (!pixels) return null;
    const screenShare = chromaKey.key(pixels);
    const keyAnewFor = (figure: Size) => {
      this.#figures.set(video.currentSrc, figure);
      return this.#key(video, closeUp, chromaKey);
    };
    if (known && layout.widthShare < 1 && reachesSides(pixels))
      return keyAnewFor({ ...known, width: layout.widthShare + ZOOM_STEP });
    if (!isChromaKeySafe(screenShare)) throw new Error(`The green screen takes up ${screenShare} of the frame`);
    if (known?.height === 0) return keyAnewFor({ ...known, height: heightOfFigure(pixels) });
    return { ...layout, pixels };
  }
}
