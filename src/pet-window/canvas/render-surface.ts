import type { Size } from "../../shell/geometry";
import { STAGE_HEIGHT, STAGE_WIDTH } from "./stage";

/** One measurement of the canvas. */
export interface PetRenderSurface {
  /** Layout pixels. */
  cssWidth: number;
  cssHeight: number;
  /** Device pixels. */
  backingWidth: number;
  backingHeight: number;
  devicePixelRatio: number;
  /** Grows by one with every measurement that differs from the one before. */
  revision: number;
}

function isSameSurface(a: PetRenderSurface, b: PetRenderSurface): boolean {
  return (
    a.backingWidth === b.backingWidth &&
    a.backingHeight === b.backingHeight &&
    Math.abs(a.cssWidth - b.cssWidth) < 0.01 &&
    Math.abs(a.cssHeight - b.cssHeight) < 0.01 &&
    Math.abs(a.devicePixelRatio - b.devicePixelRatio) < 0.001
  );
}

/** Returns `previous` itself when nothing has changed. */
export function measureSurface(displayed: Size, pixelRatio: number, previous?: PetRenderSurface): PetRenderSurface {
  const devicePixelRatio = Number.isFinite(pixelRatio) && pixelRatio > 0 ? pixelRatio : 1;
  const cssWidth = Math.max(1, displayed.width);
  const cssHeight = Math.max(1, displayed.height);
  const backingWidth = Math.max(1, Math.round(cssWidth * devicePixelRatio));
  const backingHeight = Math.max(1, Math.round(cssHeight * devicePixelRatio));
  const surface = {
    cssWidth,
    cssHeight,
    backingWidth,
    backingHeight,
    devicePixelRatio,
    revision: previous ? previous.revision + 1 : 0,
  };
  return previous && isSameSurface(previous, surface) ? previous : surface;
}

export const stageSizeAt = (scale: number): Size => ({ width: STAGE_WIDTH * scale, height: STAGE_HEIGHT * scale });

/** False while the layout has not caught up with a new scale. */
export function surfaceShowsScale({ cssWidth, cssHeight }: PetRenderSurface, scale: number): boolean {
  const { width, height } = stageSizeAt(scale);
  return Math.abs(cssWidth - width) <= 1 && Math.abs(cssHeight - height) <= 1;
}
