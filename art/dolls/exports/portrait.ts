import { type Canvas, ImageData } from "@napi-rs/canvas";
import type { Size } from "../../../src/shell/geometry";
import { apply, type Matrix } from "../../felt/matrix";
import { blank, pixelsOf, release } from "../../felt/pictures";
import type { Brush } from "../../felt/piece";
import { dollLayers, type LayerName } from "../figure/draw-doll";
import type { Pose } from "../figure/pose";
import { guardPixel } from "./color-guard";
import { PICTURE_HEIGHT, type Sitter, standingIn } from "./sitter";
import { TRACED, TracingStage } from "./tracing-stage";

export interface PortraitOptions {
  /** The sitter's rest pose and picture size if left out. */
  pose?: Pose;
  size?: Size;
  /** From the figure's space to design units, for a picture in which the figure doesn't stand as usual. */
  placement?: Matrix;
  /** Pixels to a design unit. */
  unit?: number;
  /** All layers if left out. */
  layers?: readonly LayerName[];
  /** Layers that are left out but shade the others. */
  shadowsOf?: readonly LayerName[];
  features?: Brush;
}

/** A picture of a doll that knows which of its pixels are the face and the head. */
export interface Portrait {
  picture: Canvas;
  /** White where that part shows and clear elsewhere. */
  mask(part: "face" | "head"): Canvas;
}

function pictureFrom(pixels: Uint8ClampedArray, { width, height }: Size): Canvas {
  const context = blank(width, height);
  context.putImageData(new ImageData(pixels, width, height), 0, 0);
  return context.canvas;
}

export function takePortrait(sitter: Sitter, options: PortraitOptions = {}): Portrait {
  const { pose = sitter.rest, size = sitter.size, layers, shadowsOf = [], features } = options;
  const { placement = standingIn(sitter, size), unit = size.height / PICTURE_HEIGHT } = options;
  // Large pictures are shown much smaller than they are, and need no supersampling.
  const stage = new TracingStage(size.width, size.height, { unit, supersample: unit > 2 ? 1 : 2 });
  stage.at(placement, () => {
    for (const layer of dollLayers(sitter, pose, features)) {
      const isShown = layers?.includes(layer.name) ?? true;
      if (isShown || shadowsOf.includes(layer.name)) stage.drawLayer(layer, !isShown);
    }
  });
  stage.grade([...apply(placement, [-120, -sitter.build.height]), ...apply(placement, [120, 0])]);

  const tracing = pixelsOf(stage.tracing);
  const lit = stage.finish();
  const pixels = pixelsOf(lit);
  release(stage.tracing, lit);
  const shareOf = (part: keyof typeof TRACED, offset: number) =>
    (tracing[offset + TRACED[part]]! * tracing[offset + 3]!) / 255 ** 2;

  const margin = sitter.hasRedAccent ? "wide" : "narrow";
  for (let offset = 0; offset < pixels.length; offset += 4) {
    const skin = features ? 0 : shareOf("face", offset);
    const weight = sitter.hasRedAccent && !features ? shareOf("warm", offset) : skin;
    if (weight > 0 && pixels[offset + 3]! > 0) guardPixel(pixels, offset, weight, skin > 0.5, margin);
  }

  return {
    picture: pictureFrom(pixels, size),
    mask(part) {
      const mask = new Uint8ClampedArray(pixels.length).fill(255);
      for (let offset = 0; offset < mask.length; offset += 4) {
        // The head is erased with its mask, fuzz and all; a face must not spill into the fuzz.
        mask[offset + 3] = shareOf(part, offset) * (part === "head" ? 255 : pixels[offset + 3]!);
      }
      return pictureFrom(mask, size);
    },
  };
}
