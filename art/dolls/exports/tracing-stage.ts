import type { Canvas, SKRSContext2D } from "@napi-rs/canvas";
import { mixHex } from "../../../src/shell/color";
import { castShadow } from "../../felt/contact-shadow";
import { multiply, scaling } from "../../felt/matrix";
import { traceShape } from "../../felt/paint";
import { cutPatch } from "../../felt/patch";
import { blank } from "../../felt/pictures";
import type { Piece } from "../../felt/piece";
import { polygonsOf, type Shape } from "../../felt/points";
import { Stage, type StageOptions } from "../../felt/stage";
import type { DollLayer } from "../figure/draw-doll";
import { isWarmCloth } from "./color-guard";

/** The channels of a tracing: 255 where the uppermost piece is the face, any part of the head, or warm cloth. */
export const TRACED = { face: 0, head: 1, warm: 2 } as const;

/** Fuzz stands off a piece by less than this, in design units. */
const FUZZ_REACH = 4.5;
const FAR_SHADE = "#5a2a3c";
/** A shadow left behind by a limb stays when the limb moves, so it has to be faint. */
const LEFT_SHADOW = 0.55;

/** A stage that notes on a second picture which part of the doll shows at each pixel. */
export class TracingStage extends Stage {
  readonly #tracing: SKRSContext2D;
  #layer?: DollLayer;
  #shadowOnly = false;

  constructor(width: number, height: number, options: StageOptions) {
    super(width, height, options);
    this.#tracing = blank(width, height);
    this.#tracing.lineJoin = "round";
    this.#tracing.lineWidth = FUZZ_REACH * 2;
  }

  get tracing(): Canvas {
    return this.#tracing.canvas;
  }

  /** @param shadowOnly The layer is left out of the picture, but shades what lies under it. */
  drawLayer(layer: DollLayer, shadowOnly = false): void {
    this.#layer = layer;
    this.#shadowOnly = shadowOnly;
    layer.draw(this);
  }

  override draw(brush: Parameters<Stage["draw"]>[0]): this {
    return this.#shadowOnly ? this : super.draw(brush);
  }

  override piece(shape: Shape, style: Piece): this {
    if (this.#shadowOnly) {
      this.#leaveShadow(shape, style);
      return this;
    }
    if (!style.clip) this.#trace(shape, style);
    const isShaded = this.#layer?.isFar && style.color.startsWith("#");
    return super.piece(shape, isShaded ? { ...style, color: mixHex(style.color, FAR_SHADE, 0.13) } : style);
  }

  #leaveShadow(shape: Shape, { shadow = {}, clip }: Piece): void {
    const patch = cutPatch(shape, clip, multiply(scaling(this.scale), this.matrix), this.canvas);
    if (!patch || !shadow) return;
    castShadow(this.context, patch, this.scale, { ...shadow, alpha: (shadow.alpha ?? 0.42) * LEFT_SHADOW });
  }

  #trace(shape: Shape, { color }: Piece): void {
    const name = this.#layer?.name;
    const flags = [name === "skin", name === "skin" || name === "hair" || name === "hat", isWarmCloth(color)];
    const context = this.#tracing;
    const unit = (this.scale * this.width) / this.canvas.width;
    context.setTransform(...multiply(scaling(unit), this.matrix));
    context.fillStyle = `rgb(${flags.map((flag) => (flag ? 255 : 0)).join()})`;
    context.strokeStyle = context.fillStyle;
    for (const outline of polygonsOf(shape)) {
      traceShape(context, outline);
      context.globalCompositeOperation = "source-over";
      context.fill();
      context.globalCompositeOperation = "destination-over";
      context.stroke();
    }
  }
}
