/*
 * Loads template pictures and recolors them, in a worker where possible, and keeps the results in
 * a small shared cache. A load fetches the plain picture, recolors a copy and releases the plain
 * one unless it is itself the result.
 */
import { transfer } from "comlink";
import { logFor } from "../../../shell/log";
import { BackgroundWorker } from "../../../shell/window/background-worker";
import { loadPicture } from "../../../shell/window/load-image";
import { type Picture, releasePicture } from "../../../shell/window/surface";
import { AsyncLruCache } from "../async-lru-cache";
import { isRecolorActive, type OptionalRecolor, recolorCacheKey } from "../recolor-plan";
import { recolorImageOnCanvas } from "./recolor-surface";
import type { RecolorWorker } from "./templateRecolor.worker";

const log = logFor("pet");

const templateImageCache = new AsyncLruCache<Picture>(32);

const background = new BackgroundWorker<RecolorWorker>(
  () => new Worker(new URL("./templateRecolor.worker.ts", import.meta.url), { type: "module" }),
);

/** Recolors in the background, or on the page's own thread when that can't be done. */
export async function recolorImage(picture: Picture, settings: OptionalRecolor): Promise<Picture> {
  if (!settings || !isRecolorActive(settings)) return picture;
  if (typeof Worker !== "undefined" && typeof createImageBitmap !== "undefined") {
    try {
      // The worker gets a copy, since a transferred bitmap is lost to the page. The original stays
      // intact for the fallback below.
      const bitmap = await createImageBitmap(picture);
      return await background.call((recolor) => recolor(transfer(bitmap, [bitmap]), settings));
    } catch (error) {
      log.warn("The recoloring worker has failed; the page does its work:", error);
    }
  }
  return recolorImageOnCanvas(picture, settings);
}

/** Callers share a cached picture: they neither draw into it nor close it. */
export function loadTemplateImage(
  url: string,
  settings?: OptionalRecolor,
  errorMessage = `无法加载模板素材：${url}`,
  useCache = true,
): Promise<Picture> {
  // The failure handler is the second argument of then, so it covers loading alone: an error from
  // the recoloring keeps its own message.
  const load = () =>
    loadPicture(url).then(
      async (plain) => {
        const recolored = await recolorImage(plain, settings);
        // With no active recoloring the same object comes back, and releasing it would ruin the
        // result.
        if (recolored !== plain) releasePicture(plain);
        return recolored;
      },
      (cause) => Promise.reject(new Error(errorMessage, { cause })),
    );
  // The key leaves out errorMessage, so calls that differ just in that share an entry.
  return useCache ? templateImageCache.getOrCreate(recolorCacheKey(url, settings), load) : load();
}
