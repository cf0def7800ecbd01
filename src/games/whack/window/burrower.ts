import { holeCenter } from "../garden-layout";
import { depthAt, type Image } from "./garden-pictures";

/** Below a hole's middle: the line, hidden by the molehill's lip, at which a figure is cut off. */
const GROUND_LINE = 19;

/** A figure that rises out of a hole. */
export class Burrower {
  readonly image: Image;
  #scale: number;
  #rise: number;
  #headroom = 0;

  /** @param rise How far the picture's upper edge is above the ground when the figure is all the way up. */
  constructor(image: Image, rise: number) {
    this.image = image.setOrigin(0.5, 0).setVisible(false);
    this.#scale = image.scale;
    this.#rise = rise;
  }

  /** Takes the measures of another picture. The figure begins so far below its upper edge. */
  refit(scale: number, rise: number, headroom: number): void {
    this.image.setOrigin(0.5, 0);
    this.#scale = scale;
    this.#rise = rise;
    this.#headroom = headroom;
  }

  /** @param up From 0, hidden, to 1. @param squash Above 0 the figure is flatter and wider. */
  show(hole: number, up: number, squash = 0, swayX = 0): void {
    const { x, y } = holeCenter(hole);
    const shown = this.#headroom + this.#rise * up;
    this.image
      .setVisible(up > 0.03)
      .setDepth(depthAt(hole, "standing"))
      .setScale(this.#scale * (1 + squash * 0.7), this.#scale * (1 - squash))
      .setPosition(x + swayX, y + GROUND_LINE - shown * (1 - squash))
      .setCrop(0, 0, this.image.width, shown / this.#scale);
  }
}
