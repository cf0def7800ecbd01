import type { Canvas, SKRSContext2D } from "@napi-rs/canvas";
import { hexToRgb, mixHex } from "../../../src/shell/color";
import { clamp, clamp01, lerp } from "../../../src/shell/numbers";
import { MATERIALS, type Tint } from "../../felt/materials";
import { apply, chain, rotation, scaling, transform, translation } from "../../felt/matrix";
import { tracePath } from "../../felt/paint";
import { fillPolygon } from "../../felt/patterns";
import { blank, release } from "../../felt/pictures";
import type { Piece } from "../../felt/piece";
import { boundsOf, type Polygon, polygonsOf, type Shape, type Vec } from "../../felt/points";
import { Stage, type StageOptions } from "../../felt/stage";
import { type Hour, illuminate, type Lamp } from "./lighting";

/** Where a prop's origin goes. A negative scale mirrors it left to right, and 0 leaves it out. */
export type Spot = readonly [x: number, y: number, scale?: number, degrees?: number];

export interface DioramaOptions extends StageOptions {
  hour?: Hour;
}

/** In the usual plum shadow white would turn pink and yellow olive, so pale and sunny cloth get shades of their own. */
function shadeFor(color: string): Tint {
  const [red, green, blue] = hexToRgb(color);
  const paleness = clamp01((Math.min(red, green, blue) - 140) / 90);
  const sunniness = clamp01((Math.min(red, green) - blue - 30) / 70) * (1 - paleness);
  return [
    lerp(0.6, 0.84, paleness) + 0.24 * sunniness,
    lerp(0.42, 0.75, paleness) + 0.12 * sunniness,
    lerp(0.48, 0.82, paleness),
  ];
}

/** A stage for many small things side by side, which also remembers what gives light. */
export class Diorama extends Stage {
  readonly hour: Hour;
  /** Pixels of the finished picture for one design unit. */
  readonly unit: number;
  readonly #options: DioramaOptions;
  readonly #lamps: Lamp[] = [];
  readonly #sunbeams: Polygon[] = [];
  readonly #glow: SKRSContext2D;
  #glowStrength = 0;

  constructor(width: number, height: number, options: DioramaOptions = {}) {
    super(width, height, options);
    this.hour = options.hour ?? "day";
    this.#options = options;
    this.unit = options.unit ?? 1;
    this.#glow = blank(width / this.unit, height / this.unit);
  }

  /** The picture's lower right corner, in design units. */
  get extent(): Vec {
    return [this.width / this.unit, this.height / this.unit];
  }

  get lampsOn(): boolean {
    return this.hour !== "day";
  }

  override piece(shape: Shape, style: Piece): this {
    const placed = polygonsOf(shape).map((polygon) => transform(this.matrix, polygon));
    const [left, top, right, bottom] = boundsOf(placed);
    const thickness = Math.min(right - left, bottom - top);
    if (thickness < 0.8) return this;
    const material = MATERIALS[style.material ?? "felt"];
    // With hair of full length, little things would turn into fluff.
    const fuzz = (style.fuzz ?? material.fuzz) * clamp(0.3 + thickness / 60, 0.4, 1);
    super.piece(shape, { shadeTint: shadeFor(style.color), ...style, fuzz });
    for (const polygon of placed) fillPolygon(this.#glow, polygon, mixHex("#000000", "#ffffff", this.#glowStrength));
    return this;
  }

  put([x, y, scale = 1, degrees = 0]: Spot, draw: () => void): void {
    if (scale === 0) return;
    this.at(chain(translation(x, y), rotation(degrees), scaling(scale, Math.abs(scale))), draw);
  }

  /** Crops whatever `draw` makes to a shape, as a window crops its view. */
  within(shape: Polygon, draw: () => void): void {
    const placed = transform(this.matrix, shape);
    const clip = (context: SKRSContext2D, scale: number) => {
      context.save();
      tracePath(context, transform(scaling(scale), placed), true);
      context.clip();
    };
    clip(this.context, this.scale);
    clip(this.#glow, 1);
    draw();
    this.context.restore();
    this.#glow.restore();
  }

  /** Thin stuff: `draw` gets a sheet of its own, which is then laid down with this opacity. */
  veil(opacity: number, draw: (sheet: Diorama) => void): void {
    const sheet = new Diorama(this.width, this.height, this.#options);
    sheet.at(this.matrix, () => draw(sheet));
    this.context.globalAlpha = opacity;
    this.context.drawImage(sheet.canvas, 0, 0);
    this.context.globalAlpha = 1;
    release(sheet.canvas, sheet.#glow.canvas);
  }

  /** What `draw` makes shines by itself, from 0 to 1, and so much of the dark leaves it alone. */
  glowing(strength: number, draw: () => void): void {
    const outer = this.#glowStrength;
    this.#glowStrength = strength;
    draw();
    this.#glowStrength = outer;
  }

  lamp(x: number, y: number, reach: number, color = "#ffc470", power = 1): void {
    const [placedX, placedY] = apply(this.matrix, [x, y]);
    this.#lamps.push({ x: placedX, y: placedY, reach, color, power });
  }

  sunbeam(patch: Polygon): void {
    this.#sunbeams.push(transform(this.matrix, patch));
  }

  /** As `finish`, in the light of the hour and the lamps. For a picture  without gaps. */
  finishLit(): Canvas {
    const picture = this.finish();
    illuminate(picture, { hour: this.hour, lamps: this.#lamps, sunbeams: this.#sunbeams, glow: this.#glow.canvas });
    release(this.#glow.canvas);
    return picture;
  }
}

/** Turns a drawing around its own origin into one that is put on a spot. */
export function prop<Options extends unknown[]>(draw: (stage: Diorama, ...options: Options) => void) {
  return (stage: Diorama, spot: Spot, ...options: Options): void => stage.put(spot, () => draw(stage, ...options));
}
