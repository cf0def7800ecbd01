import { transfer } from "comlink";
import { logFor } from "../../../shell/log";
import { BackgroundWorker } from "../../../shell/window/background-worker";
import type { PoseModelVariant, VideoPoseFrame } from "../pose";
import type { PoseWorker } from "./pose.worker";
import type { PoseTracker } from "./pose-tracker";

const log = logFor("pose");

export type PoseInferenceMode = "worker-gpu" | "worker-cpu" | "main-thread";

export interface PoseDetection {
  frame: VideoPoseFrame | null;
  inferenceMs: number;
}

/** The two places where the model can run; a test gives its own. */
export interface PoseHosts {
  worker: Pick<BackgroundWorker<PoseWorker>, "call" | "stop">;
  openOnPage(variant: PoseModelVariant): Promise<Pick<PoseTracker, "detect" | "close">>;
}

const realHosts = (): PoseHosts => ({
  worker: new BackgroundWorker(
    () => new Worker(new URL("./pose.worker.ts", import.meta.url), { type: "module", name: "pose-landmarker" }),
  ),
  openOnPage: async (variant) => (await import("./pose-tracker")).PoseTracker.open(variant),
});

/** Finds the poses of one video in a worker, and on the page's thread for good once anything about the worker fails. */
export class PoseInferenceSession {
  readonly #hosts: PoseHosts;
  readonly #closing = new AbortController();
  #mode: PoseInferenceMode = "main-thread";
  #opening: Promise<void> | undefined;
  #pageTracker: ReturnType<PoseHosts["openOnPage"]> | undefined;

  constructor(
    readonly modelVariant: PoseModelVariant,
    hosts = realHosts(),
  ) {
    this.#hosts = hosts;
  }

  get mode(): PoseInferenceMode {
    return this.#mode;
  }

  /** Loads the model. It fails only when the session is closed. */
  async initialize(): Promise<void> {
    this.#closing.signal.throwIfAborted();
    this.#opening ??= this.#hosts.worker
      .call((api) => api.open(this.modelVariant))
      .then(
        (delegate) => {
          this.#mode = delegate === "GPU" ? "worker-gpu" : "worker-cpu";
        },
        (error) => this.#leaveWorker(error),
      );
    await this.#opening;
  }

  /** `source` must show the same frame until the answer has come. */
  async detect(source: ImageBitmapSource, timestampMs: number): Promise<PoseDetection> {
    await this.initialize();
    if (this.#mode !== "main-thread") {
      try {
        return await this.#timed(source, (frame) =>
          this.#hosts.worker.call((api) => api.detect(transfer(frame, [frame]), timestampMs)),
        );
      } catch (error) {
        this.#leaveWorker(error);
      }
    }
    this.#closing.signal.throwIfAborted();
    this.#pageTracker ??= this.#hosts.openOnPage(this.modelVariant);
    const tracker = await this.#pageTracker;
    return this.#timed(source, async (frame) => tracker.detect(frame, timestampMs));
  }

  /** Frees the model. Whatever is waiting, and every later call, fails with an "AbortError". */
  close(): void {
    if (this.#closing.signal.aborted) return;
    this.#closing.abort();
    this.#hosts.worker.stop();
    // A tracker that failed to open has told its caller so.
    this.#pageTracker?.then((tracker) => tracker.close()).catch(() => {});
  }

  async #timed(source: ImageBitmapSource, find: (frame: ImageBitmap) => Promise<VideoPoseFrame | null>) {
    const bitmap = await createImageBitmap(source);
    // A call would start a worker that has been stopped meanwhile.
    this.#closing.signal.throwIfAborted();
    const start = performance.now();
    return { frame: await find(bitmap), inferenceMs: performance.now() - start };
  }

  #leaveWorker(error: unknown): void {
    this.#closing.signal.throwIfAborted();
    log.warn("The pose worker failed, so the page goes on without it:", error);
    this.#mode = "main-thread";
    this.#hosts.worker.stop(error);
  }
}
