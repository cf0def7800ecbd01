import type { Rect } from "../../../shell/geometry";
import { loadPicture } from "../../../shell/window/load-image";
import { createSurface, type Picture, releasePicture } from "../../../shell/window/surface";
import { AsyncLruCache } from "../../recolor/async-lru-cache";
import { findOpaqueBounds } from "../../recolor/window/recolor-surface";

const THUMBNAIL_SIDE = 128;
/** The limbs and joints of one doll, so that another color finds them here. */
const KEPT_PARTS = 24;

interface TrimmedPart {
  source: Picture;
  /** Where it lay in its picture. */
  sourceBounds: Rect;
}

const parts = new AsyncLruCache<TrimmedPart>(KEPT_PARTS);

function trim(whole: Picture): TrimmedPart {
  // A coarse glance finds a limb, and takes far less time than a smooth copy would.
  const thumbnail = createSurface(THUMBNAIL_SIDE, THUMBNAIL_SIDE, { willReadFrequently: true });
  thumbnail.drawImage(whole, 0, 0, THUMBNAIL_SIDE, THUMBNAIL_SIDE);
  const sourceBounds = findOpaqueBounds(thumbnail.canvas, whole.width, whole.height);
  const part = createSurface(sourceBounds.width, sourceBounds.height, { willReadFrequently: true });
  part.drawImage(whole, -sourceBounds.x, -sourceBounds.y);
  releasePicture(whole);
  return { source: part.canvas, sourceBounds };
}

/** A doll's limb comes in a picture as large as her body, nearly all of it empty. This is the limb alone, to be shared. */
export function loadTrimmedPart(address: string): Promise<TrimmedPart> {
  return parts.getOrCreate(address, async () => trim(await loadPicture(address)));
}
