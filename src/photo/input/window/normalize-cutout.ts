/*
 * Hands a picture to a background worker that redraws it, and turns a refusal from there into an
 * error. A source given as text is loaded first. The worker lives for a single call.
 */
import { transfer } from "comlink";
import type { RigSpecies } from "../../../rig/species";
import { BackgroundWorker } from "../../../shell/window/background-worker";
import { loadPicture } from "../../../shell/window/load-image";
import type { Picture } from "../../../shell/window/surface";
import { untilAborted } from "../../../shell/window/until-aborted";
import { MediaRefusal } from "../../media-refusal";
import { cutoutRefusalTexts } from "../cutout-refusal-texts";
import type { NormalizeWorker } from "./normalize.worker";

export interface NormalizedPhotoCutout {
  /** The standard canvas as a PNG. */
  dataUrl: string;
  /** The same, decoded. */
  picture: ImageBitmap;
}

function refuseAsUnreadable(): never {
  throw new MediaRefusal(cutoutRefusalTexts.unreadable);
}

/** Redraws a cut-out, or a figure on a green screen, on its species' standard canvas; or fails with a `MediaRefusal`. */
export async function normalizePhotoCutout(
  source: Picture | string,
  species: RigSpecies,
  signal?: AbortSignal,
): Promise<NormalizedPhotoCutout> {
  const picture = typeof source === "string" ? await loadPicture(source).catch(refuseAsUnreadable) : source;
  // Transferring a bitmap detaches it on this side, so the worker gets a copy and the caller's
  // picture stays usable.
  const copy = await createImageBitmap(picture);
  const worker = new BackgroundWorker<NormalizeWorker>(
    () => new Worker(new URL("./normalize.worker.ts", import.meta.url), { type: "module" }),
  );
  const work = worker.call(async (api) => api.normalize(transfer(copy, [copy]), species));
  // Runs on success, failure and cancel alike, so no worker outlives its call.
  const result = await untilAborted(work, signal).finally(() => worker.stop());
  // A text is a key of the refusal texts, such as "noSubject"; a result is an object.
  if (typeof result === "string") throw new MediaRefusal(cutoutRefusalTexts[result]);
  return result;
}
