// The felt renderer. Every part is a sewn cushion: a flat outline is inflated, given fiber, lit and made fuzzy.
import { type Canvas, ImageData, type SKRSContext2D } from "@napi-rs/canvas";
import type { Rect } from "../../src/shell/geometry";
import { type Gauge, shapeSurface } from "./cloth-surface";
import { castShadow } from "./contact-shadow";
import { withDefaults } from "./defaults";
import { type Hair, HairLayer } from "./hair-layer";
import { type LitPatch, lightPatch } from "./lighting";
import { MATERIALS } from "./materials";
import { apply, IDENTITY, type Matrix, multiply, scaling } from "./matrix";
import { type Fade, solidityOf } from "./melt";
import { cutPatch, paintPatch } from "./patch";
import { blank, pixelsOf, release, resized } from "./pictures";
import type { Brush, Piece } from "./piece";
import { furHairs, fuzzHairs, plushHairs } from "./pile";
import type { Box, Shape } from "./points";
import { seededRandom } from "./random";

export interface StageOptions {
  /** Pixels of the finished picture for one design unit. */
  unit?: number;
  /** The stage draws this many times larger than the finished picture: 1, 2 or 4. */
  supersample?: number;
  seed?: number;
  /** The picture is one part of a figure: melting pieces fade out although nothing lies below them yet. */
  alone?: boolean;
  /**
   * A finished picture of the same size that this one will be laid on. It is not drawn,
   * but pieces melt into it, and the shadows that they cast on it become part of this picture.
   */
  ground?: Canvas;
}

export class Stage {
  /** The finished picture's size, in pixels. */
  readonly width: number;
  readonly height: number;
  /** Supersampled. */
  readonly canvas: Canvas;
  readonly context: SKRSContext2D;
  /** Supersampled pixels for one design unit. */
  readonly scale: number;
  /** From the units that shapes are given in right now to the stage's design units. */
  matrix = IDENTITY;
  seed: number;
  /** With `seed` it decides the next piece's fibers, so they keep still while the order of pieces does. */
  pieceCount = 0;
  readonly #gauge: Gauge;
  readonly #alone: boolean;
  readonly #ground?: Canvas;

  constructor(
    width: number,
    height: number,
    { unit = 1, supersample = 2, seed = 1, alone = false, ground }: StageOptions = {},
  ) {
    this.width = Math.round(width);
    this.height = Math.round(height);
    this.context = blank(this.width * supersample, this.height * supersample);
    this.context.lineCap = "round";
    this.canvas = this.context.canvas;
    this.scale = unit * supersample;
    this.seed = seed;
    this.#gauge = { scale: this.scale, fiber: unit ** -0.7, hair: supersample * unit ** 0.75, supersample };
    this.#alone = alone;
    this.#ground = ground;
  }

  get #toPixels(): Matrix {
    return multiply(scaling(this.scale), this.matrix);
  }

  /** Everything that `draw` does is moved by the matrix. */
  at(matrix: Matrix, draw: (stage: Stage) => void): this {
    const outer = this.matrix;
    this.matrix = multiply(outer, matrix);
    draw(this);
    this.matrix = outer;
    return this;
  }

  /** Flat, unlit drawing. */
  draw(brush: Brush): this {
    this.context.save();
    this.context.setTransform(...this.#toPixels);
    brush(this.context);
    this.context.restore();
    return this;
  }

  /** Sews a piece on top of what is there. Several polygons are inflated as one. */
  piece(shape: Shape, style: Piece): this {
    const cloth = withDefaults(MATERIALS[style.material ?? "felt"], style);
    const patch = cutPatch(shape, style.clip, this.#toPixels, this.canvas);
    if (!patch) return this;
    const seed = this.seed * 7919 + ++this.pieceCount * 104729;
    const random = seededRandom(seed);

    const dye = paintPatch(patch, style.color, style.paint);
    const lit = lightPatch(patch, shapeSurface(patch, cloth, this.#gauge, random), dye, cloth);
    const hairs = [
      ...(cloth.fuzz > 0 && !style.clip ? fuzzHairs(lit, cloth, this.#gauge, random) : []),
      ...(style.fur ? furHairs(lit, style.fur, this.#gauge, random) : []),
      ...(style.plush ? plushHairs(lit, style.plush, this.#gauge, seed) : []),
    ];
    const fade = style.melt && this.#melt(lit, hairs, style.melt);
    if (style.shadow !== false)
      castShadow(this.context, patch, this.scale, { ...style.shadow, fade, ground: this.#ground });
    this.#layDown(lit, hairs);
    return this;
  }

  #melt(patch: LitPatch, hairs: Hair[], [clearX, clearY, solidX, solidY]: NonNullable<Piece["melt"]>): Fade {
    const fade: Fade = [apply(patch.toStage, [clearX, clearY]), apply(patch.toStage, [solidX, solidY])];
    const solidity = solidityOf(patch, fade, this.#alone ? undefined : this.#pixelsBelow(patch));
    for (let i = 0; i < solidity.length; i++) patch.pixels[i * 4 + 3]! *= solidity[i]!;
    for (const hair of hairs) hair.alpha *= solidity[hair.pixel]!;
    return fade;
  }

  #pixelsBelow({ x, y, width, height }: Rect): Uint8ClampedArray {
    const below = blank(width, height);
    if (this.#ground) below.drawImage(this.#ground, -x, -y, this.canvas.width, this.canvas.height);
    below.drawImage(this.canvas, -x, -y);
    const pixels = pixelsOf(below.canvas);
    release(below.canvas);
    return pixels;
  }

  #layDown(patch: LitPatch, hairs: Hair[]): void {
    const layer = new HairLayer(patch, hairs);
    const context = blank(layer.width, layer.height);
    context.putImageData(new ImageData(layer.pixels, layer.width, layer.height), 0, 0);
    this.context.drawImage(context.canvas, layer.x, layer.y);
    release(context.canvas);
  }

  /** Blends light over everything that is there, and only there. The brush draws in the stage's own design units. */
  light(mode: SKRSContext2D["globalCompositeOperation"], brush: Brush): this {
    const layer = blank(this.canvas.width, this.canvas.height);
    layer.scale(this.scale, this.scale);
    brush(layer);
    layer.resetTransform();
    layer.globalCompositeOperation = "destination-in";
    layer.drawImage(this.canvas, 0, 0);
    this.context.save();
    this.context.globalCompositeOperation = mode;
    this.context.drawImage(layer.canvas, 0, 0);
    this.context.restore();
    release(layer.canvas);
    return this;
  }

  /** One light over the whole figure in the box: warm from the upper left, plum in the lower right. */
  grade([left, top, right, bottom]: Box, warm = 0.2, cool = 0.26): this {
    return this.light("soft-light", (context) => {
      const gradient = context.createLinearGradient(left, top, right, bottom);
      gradient.addColorStop(0, `rgba(255,236,200,${warm})`);
      gradient.addColorStop(0.45, "rgba(255,236,200,0)");
      gradient.addColorStop(0.55, "rgba(70,20,80,0)");
      gradient.addColorStop(1, `rgba(70,20,80,${cool})`);
      context.fillStyle = gradient;
      context.fillRect(left - 500, top - 500, right - left + 1000, bottom - top + 1000);
    });
  }

  /** The picture so far, at its finished size. */
  snapshot(): Canvas {
    return resized(this.canvas, this.width, this.height);
  }

  /** The finished picture. The stage is freed and can't be used again. */
  finish(): Canvas {
    const picture = this.snapshot();
    release(this.canvas);
    return picture;
  }
}
