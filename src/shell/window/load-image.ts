import type { Rect } from "../geometry";
import { createSurface, type Picture } from "./surface";

/** A part of a picture, at a share of its size. */
export interface PicturePart {
  /** Pixels of the whole picture. */
  area: Rect;
  scale: number;
}

/** Loads and decodes a picture; anonymously, so that pictures of the asset scheme leave a canvas readable. */
export async function loadImage(address: string): Promise<HTMLImageElement> {
  const image = new Image();
  image.crossOrigin = "anonymous";
  image.src = address;
  await image.decode();
  return image;
}

function cutOut(picture: Picture, { area, scale }: PicturePart): Picture {
  const surface = createSurface(area.width * scale, area.height * scale);
  surface.scale(scale, scale);
  surface.drawImage(picture, -area.x, -area.y);
  return surface.canvas;
}

/**
 * Loads a picture that is going to be drawn on a canvas; `releasePicture` frees it. An image element would be decoded
 * once more when it is first drawn, on the page's own thread, and stay in the browser's cache afterwards.
 */
export async function loadPicture(address: string, part?: PicturePart): Promise<Picture> {
  if (typeof createImageBitmap === "undefined") {
    const whole = await loadImage(address);
    return part ? cutOut(whole, part) : whole;
  }
  const response = await fetch(address);
  if (!response.ok) throw new Error(`HTTP ${response.status}`);
  const blob = await response.blob();
  if (!part) return createImageBitmap(blob);
  const { x, y, width, height } = part.area;
  const size = { resizeWidth: width * part.scale, resizeHeight: height * part.scale };
  return createImageBitmap(blob, x, y, width, height, size);
}
