import type { Rect, Size } from "../../../shell/geometry";
import { createSurface, resizeSurface } from "../../../shell/window/surface";

/** Pixels next to each other share their colors. */
const downToPair = (length: number) => 2 * Math.floor(length / 2);
const upToPair = (length: number) => 2 * Math.ceil(length / 2);

export const sizeOf = ({ displayWidth, displayHeight }: VideoFrame): Size => ({
  width: displayWidth,
  height: displayHeight,
});

/**
 * Part of a video's frame, as a picture of its own. Where there is no graphics card, drawing the video itself takes far
 * longer, and the browser keeps half a gigabyte of its past frames, even after its end.
 */
export class FramePart {
  readonly surface = createSurface(1, 1, { willReadFrequently: true });
  #pixels = new ImageData(1, 1);

  /** Returns where the part lies on the surface, which the next call changes. */
  async copy(frame: VideoFrame, part: Rect): Promise<Rect> {
    const [x, y] = [downToPair(part.x), downToPair(part.y)];
    const size = {
      width: Math.min(frame.displayWidth, upToPair(part.x + part.width)) - x,
      height: Math.min(frame.displayHeight, upToPair(part.y + part.height)) - y,
    };
    resizeSurface(this.surface, size);
    if (frame.format) {
      if (this.#pixels.width !== size.width || this.#pixels.height !== size.height)
        this.#pixels = new ImageData(size.width, size.height);
      await frame.copyTo(this.#pixels.data, { rect: { x, y, ...size }, format: "RGBA" });
      this.surface.putImageData(this.#pixels, 0, 0);
    } else {
      // Only the graphics card can read it.
      this.surface.drawImage(frame, x, y, size.width, size.height, 0, 0, size.width, size.height);
    }
    return { ...part, x: part.x - x, y: part.y - y };
  }
}
