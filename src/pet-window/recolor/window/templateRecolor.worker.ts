/*
 * Runs the recoloring off the page's thread, as a single function exposed through comlink.
 */
import { expose, transfer } from "comlink";
import type { TemplateRecolorSettings } from "../../../character/templates/appearance";
import { recoloredCopy } from "./recolor-surface";

/** Closes `bitmap`, whether or not the recoloring succeeds. */
function recolor(bitmap: ImageBitmap, settings: TemplateRecolorSettings): ImageBitmap {
  try {
    const recolored = recoloredCopy(bitmap, settings).transferToImageBitmap();
    // Marks the result to be moved to the page instead of cloned.
    return transfer(recolored, [recolored]);
  } finally {
    bitmap.close();
  }
}

/**
 * The page imports this type alone, which keeps the call typed without loading the worker's code
 * there.
 */
export type RecolorWorker = typeof recolor;

expose(recolor);
