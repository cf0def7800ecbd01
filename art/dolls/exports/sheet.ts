import type { Canvas, SKRSContext2D } from "@napi-rs/canvas";
import type { SpriteAction } from "../../../src/character/sprites/sprite-pack";
import { placeInSheet, type SheetName } from "../../../src/character/sprites/sprite-sheets";
import { blank, release, visibleBounds } from "../../felt/pictures";
import { FRAME } from "./sprite-manifest";

const FULL = 255;

/** One image with a place for each frame of an action. */
export class Sheet {
  readonly #context: SKRSContext2D;

  /**
   * @param names What the image holds; the masks share one.
   * @param alphaSteps WebP keeps alpha without loss, which makes a fuzzy outline the costliest part of a picture.
   */
  constructor(
    private readonly action: SpriteAction,
    names: readonly SheetName[],
    private readonly alphaSteps = FULL,
  ) {
    const cells = names.flatMap((name) => action.frames.map((_, index) => this.#placeOf(name, index).cell));
    const [width, height] = [cells.map((cell) => cell.x + cell.width), cells.map((cell) => cell.y + cell.height)];
    this.#context = blank(Math.max(...width), Math.max(...height));
  }

  /** Takes the picture of a whole frame, and frees it. */
  add(name: SheetName, index: number, picture: Canvas): void {
    const { cell, frame } = this.#placeOf(name, index);
    const scale = picture.width / frame.width;
    const [x, y] = [scale * (cell.x - frame.x), scale * (cell.y - frame.y)];
    const [width, height] = [scale * cell.width, scale * cell.height];
    const seen = visibleBounds(picture, FULL / this.alphaSteps / 2);
    if (seen && (seen.x < x || seen.y < y || seen.x + seen.width > x + width || seen.y + seen.height > y + height))
      throw new Error(`${this.action.displayName}: the ${name} of frame ${index + 1} would be cut off`);
    this.#context.drawImage(picture, x, y, width, height, cell.x, cell.y, cell.width, cell.height);
    release(picture);
  }

  finish(): Canvas {
    const { canvas } = this.#context;
    const image = this.#context.getImageData(0, 0, canvas.width, canvas.height);
    const { data } = image;
    for (let offset = 3; offset < data.length; offset += 4) {
      data[offset] = (Math.round((data[offset]! * this.alphaSteps) / FULL) * FULL) / this.alphaSteps;
    }
    this.#context.putImageData(image, 0, 0);
    return canvas;
  }

  #placeOf(name: SheetName, index: number) {
    return placeInSheet(this.action, index, name, FRAME)!;
  }
}
