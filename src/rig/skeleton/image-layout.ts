import type { Rect } from "../../shell/geometry";

/** The rectangle, in canvas pixels, that the character's picture and with it all bind positions are placed in. */
export type ImageLayout = Rect;

export type LayoutArguments = [layout: ImageLayout] | [width: number, height: number, x?: number, y?: number];

export function isImageLayout({ x, y, width, height }: ImageLayout): boolean {
  return Number.isFinite(x + y + width + height) && width > 0 && height > 0;
}

export function toImageLayout(...[first, height = 0, x = 0, y = 0]: LayoutArguments): ImageLayout {
  const layout = typeof first === "number" ? { x, y, width: first, height } : first;
  if (!isImageLayout(layout)) throw new Error("ImageLayout requires finite x/y and positive width/height");
  return layout;
}
