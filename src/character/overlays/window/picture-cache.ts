import { setMostRecent } from "../../../shell/recent-entries";
import { createSurface } from "../../../shell/window/surface";

/** Square pictures that are drawn when first asked for. Their keys hold colors that users choose, so the oldest go. */
export class PictureCache {
  readonly #pictures = new Map<string, OffscreenCanvas>();

  constructor(
    private readonly side: number,
    private readonly capacity: number,
  ) {}

  /** `draw` gets a surface whose origin is its center. */
  get(key: string, draw: (surface: OffscreenCanvasRenderingContext2D) => void): OffscreenCanvas {
    const known = this.#pictures.get(key);
    if (known) return known;
    const surface = createSurface(this.side, this.side);
    surface.translate(this.side / 2, this.side / 2);
    draw(surface);
    setMostRecent(this.#pictures, key, surface.canvas, this.capacity);
    return surface.canvas;
  }
}
