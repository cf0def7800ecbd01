import { holeCenter } from "../garden-layout";
import { depthAt, type Image } from "./garden-pictures";

/** Below a hole's middle: the line, hidden by the molehill's lip, at which a figure is cut off. */
const GROUND_LINE = 19;

/** A figure that rises out of a hole. */
export class Burrower {
  readonly image: Image;
  readonly #scale: number;
  readonly #rise: number;

  /** @param rise How far the picture's upper edge is above the ground when the figure is all the way up. */
  constructor(image: Image, rise: number) {
    this.image = image.setOrigin(0.5, 0).setVisible(false);
    this.#scale = image.scale;
    this.#rise = rise;
  }

  /** @param up From 0, hidden, to 1. @param squash Above 0 the figure is flatter and wider. */
  show(hole: number, up: number, squash = 0, swayX = 0): void {
    const { x, y } = holeCenter(hole);
    const shown = this.#rise * up;
    this.image
      .setVisible(up > 0.03)
      .setDepth(depthAt(hole, "standing"))
      .setScale(this.#scale * (1 + squash * 0.7), this.#scale * (1 - squash))
      .setPosition(x + swayX, y + GROUND_LINE - shown * (1 - squash))
      .setCrop(0, 0, this.image.width, shown / this.#scale);
  }
}
