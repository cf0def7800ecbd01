import type { Rect } from "../../../shell/geometry";
import { loadPicture } from "../../../shell/window/load-image";
import { type Picture, releasePicture } from "../../../shell/window/surface";
import { trimmedCopy } from "../../pictures/window/trimmed-copy";
import { AsyncLruCache } from "../../recolor/async-lru-cache";

/** Enough for the limbs and joints of one doll, so that another color of her doesn't load them again. */
const KEPT_PARTS = 24;

interface TrimmedPart {
  source: Picture;
  /** Where the part lay in its picture. */
  sourceBounds: Rect;
}

const parts = new AsyncLruCache<TrimmedPart>(KEPT_PARTS);

function trim(whole: Picture): TrimmedPart {
  const { surface, bounds } = trimmedCopy(whole, { x: 0, y: 0, width: whole.width, height: whole.height });
  releasePicture(whole);
  return { source: surface, sourceBounds: bounds };
}

/**
 * Loads a doll's limb without the empty space around it: its picture is as large as her body. Callers share the result.
 */
export function loadTrimmedPart(address: string): Promise<TrimmedPart> {
  return parts.getOrCreate(address, async () => trim(await loadPicture(address)));
}
