// The pixel work itself, the same on the page's thread and in the worker.

import type { TemplateRecolorSettings } from "../../../character/templates/appearance";
import { boundsWhere } from "../../../rig/cutout/pixels/patch";
import { naturalSize } from "../../../rig/mesh/mesh";
import type { Pixels } from "../../../rig/pixels";
import { readPixels } from "../../../rig/window/read-pixels";
import type { Rect, Size } from "../../../shell/geometry";
import { logFor } from "../../../shell/log";
import { createSurface, type Picture } from "../../../shell/window/surface";
import { recolorPixels } from "../recolor-pixels";
import { isRecolorActive } from "../recolor-plan";
import { dyeSkin, findSkin } from "../skin-dye";

const log = logFor("pet");

export const THUMBNAIL_SIDE = 128;
/** In pixels of the thumbnail. */
const MARGIN = 4;
const FAINTEST_ALPHA = 4;
/** The height, in pixels, of a doll's smallest pictures. */
const SMALL_BODY_HEIGHT = 512;

const thumbnailScale = ({ width, height }: Size) => Math.min(1, THUMBNAIL_SIDE / Math.max(width, height));

export function thumbnailSize(picture: Size): Size {
  const scale = thumbnailScale(picture);
  return { width: Math.ceil(picture.width * scale), height: Math.ceil(picture.height * scale) };
}

/** The rectangle that is worth recoloring, found on a thumbnail. */
export const findOpaqueBounds = (picture: Picture, width: number, height: number): Rect =>
  opaqueBoundsIn(readPixels(picture, thumbnailSize({ width, height })), { width, height });

/** Where there is something to see in a picture of that size, with a margin. */
export function opaqueBoundsIn(thumbnail: Pixels, picture: Size): Rect {
  const { width, height } = picture;
  const scale = thumbnailScale(picture);
  const whole = { x: 0, y: 0, width: thumbnail.width, height: thumbnail.height };
  const seen = boundsWhere(whole, (index) => thumbnail.data[index * 4 + 3]! >= FAINTEST_ALPHA);
  if (!seen) return { x: 0, y: 0, width: 1, height: 1 };
  const x = Math.max(0, Math.floor((seen.x - MARGIN) / scale));
  const y = Math.max(0, Math.floor((seen.y - MARGIN) / scale));
  return {
    x,
    y,
    width: Math.min(width, Math.ceil((seen.x + seen.width + MARGIN) / scale)) - x,
    height: Math.min(height, Math.ceil((seen.y + seen.height + MARGIN) / scale)) - y,
  };
}

export function recoloredCopy(picture: Picture, settings: TemplateRecolorSettings): OffscreenCanvas {
  const { width, height } = naturalSize(picture);
  const surface = createSurface(width, height, { willReadFrequently: true });
  surface.drawImage(picture, 0, 0);
  const bounds = findOpaqueBounds(picture, width, height);
  const pixels = surface.getImageData(bounds.x, bounds.y, bounds.width, bounds.height);
  // Skin is found before the recoloring, which may give a scarf the color of skin.
  const { within, face } = settings.skinDye ?? {};
  const places = within?.map(({ x, y, radius }) => ({ x: x - bounds.x, y: y - bounds.y, radius }));
  // In the lower half of the face's box there may be a necklace.
  const forehead = face && {
    x: (face.centerX - face.width / 2) * width - bounds.x,
    y: (face.centerY - face.height / 2) * height - bounds.y,
    width: face.width * width,
    height: (face.height / 2) * height,
  };
  const skin = settings.skinDye && findSkin(pixels, places, Math.max(1, height / SMALL_BODY_HEIGHT), forehead);
  recolorPixels(pixels.data, settings);
  if (skin && settings.skinDye) dyeSkin(pixels.data, skin, settings.skinDye);
  surface.putImageData(pixels, bounds.x, bounds.y);
  return surface.canvas;
}

/** Recolors at once. A picture whose pixels can't be read keeps its colors; a malformed color throws. */
export function recolorImageOnCanvas(picture: Picture, settings: TemplateRecolorSettings): Picture {
  if (!isRecolorActive(settings)) return picture;
  try {
    return recoloredCopy(picture, settings);
  } catch (error) {
    if (!(error instanceof DOMException)) throw error;
    log.warn("A template's picture can't be read and keeps its colors:", error);
    return picture;
  }
}
