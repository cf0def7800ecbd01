/*
 * Keeps one pose tracker off the page's thread and answers over comlink. `open` has to finish
 * before `detect`, which throws as long as there is no tracker.
 */
import { expose } from "comlink";
import type { PoseModelVariant } from "../pose";
import { PoseTracker } from "./pose-tracker";

let tracker: PoseTracker | undefined;

const poseWorker = {
  /** Returns where the model runs. */
  async open(variant: PoseModelVariant) {
    tracker = await PoseTracker.open(variant);
    return tracker.delegate;
  },

  detect(frame: ImageBitmap, timestampMs: number) {
    if (!tracker) throw new Error("The pose model has not been loaded");
    return tracker.detect(frame, timestampMs);
  },
};

export type PoseWorker = typeof poseWorker;

expose(poseWorker);
