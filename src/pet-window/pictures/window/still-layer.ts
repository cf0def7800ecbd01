import type { Rect } from "../../../shell/geometry";
import { type Context2D, createSurface, resizeSurface } from "../../../shell/window/surface";

/**
 * Something that stands still on a canvas, kept in that canvas's own pixels: copying them costs a fraction of scaling
 * a picture. The canvas may be scaled, but not moved or turned.
 */
export class StillLayer {
  #surface: OffscreenCanvasRenderingContext2D | undefined;
  #shows: readonly unknown[] = [];

  /** Calls `draw`, in the units of `target`, only when the canvas's size or one of `subjects` has changed. */
  paint(target: Context2D, subjects: readonly unknown[], draw: (layer: Context2D) => void): void {
    const shows = [target.canvas.width, target.canvas.height, ...subjects];
    if (shows.every((item, index) => item === this.#shows[index])) return;
    this.#surface ??= createSurface(1, 1);
    resizeSurface(this.#surface, target.canvas);
    this.#surface.reset();
    this.#surface.setTransform(target.getTransform());
    this.#surface.imageSmoothingQuality = target.imageSmoothingQuality;
    draw(this.#surface);
    this.#shows = shows;
  }

  /** Copies the whole pixels that are nearest to `part`, which is in the units of `target`. */
  copyTo(target: Context2D, part: Rect, opacity: number): void {
    if (!this.#surface) return;
    const { a, d } = target.getTransform();
    const { canvas } = this.#surface;
    const [x, y] = [Math.max(0, Math.round(a * part.x)), Math.max(0, Math.round(d * part.y))];
    const width = Math.min(canvas.width, Math.round(a * (part.x + part.width))) - x;
    const height = Math.min(canvas.height, Math.round(d * (part.y + part.height))) - y;
    target.save();
    target.resetTransform();
    target.globalAlpha = opacity;
    target.imageSmoothingEnabled = false;
    target.drawImage(canvas, x, y, width, height, x, y, width, height);
    target.restore();
  }
}
