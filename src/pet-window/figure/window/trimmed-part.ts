import type { Rect } from "../../../shell/geometry";
import { loadPicture } from "../../../shell/window/load-image";
import { createSurface, type Picture, releasePicture } from "../../../shell/window/surface";
import { AsyncLruCache } from "../../recolor/async-lru-cache";
import { findOpaqueBounds } from "../../recolor/window/recolor-surface";

const THUMBNAIL_SIDE = 128;
/** Enough for the limbs and joints of one doll, so that another color of her doesn't load them again. */
const KEPT_PARTS = 24;

interface TrimmedPart {
  source: Picture;
  /** Where the part lay in its picture. */
  sourceBounds: Rect;
}

const parts = new AsyncLruCache<TrimmedPart>(KEPT_PARTS);

function trim(whole: Picture): TrimmedPart {
  // A coarse thumbnail is enough to find a limb, and takes far less time than a smooth one.
  const thumbnail = createSurface(THUMBNAIL_SIDE, THUMBNAIL_SIDE, { willReadFrequently: true });
  thumbnail.drawImage(whole, 0, 0, THUMBNAIL_SIDE, THUMBNAIL_SIDE);
  const sourceBounds = findOpaqueBounds(thumbnail.canvas, whole.width, whole.height);
  const part = createSurface(sourceBounds.width, sourceBounds.height, { willReadFrequently: true });
  part.drawImage(whole, -sourceBounds.x, -sourceBounds.y);
  releasePicture(whole);
  return { source: part.canvas, sourceBounds };
}

/**
 * Loads a doll's limb without the empty space around it: its picture is as large as her body. Callers share the result.
 */
export function loadTrimmedPart(address: string): Promise<TrimmedPart> {
  return parts.getOrCreate(address, async () => trim(await loadPicture(address)));
}
