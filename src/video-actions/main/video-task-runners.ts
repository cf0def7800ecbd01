import { EventEmitter } from "node:events";
import { logFor } from "../../shell/log";
import { holdQuitFor } from "../../shell/main/store/ordered-queue";
import { findAction } from "../records/video-pack";
import { NOT_SENT, needsRunner, SUBMISSION_UNCERTAIN, type UltraVideoTask } from "../records/video-task";
import type { VideoClient } from "./video-client";
import { toVideoFailure, VideoError } from "./video-errors";
import type { VideoPackStore } from "./video-pack-store";
import type { TaskChange, VideoTaskStore } from "./video-task-store";

const log = logFor("video");

/** How long a submission that is canceled waits for its answer: its id is the only way to a video that is paid for. */
const SUBMISSION_GRACE_MS = 30_000;

function someTimeAfter(signal: AbortSignal, delayMs: number): AbortSignal {
  const later = new AbortController();
  signal.addEventListener("abort", () => setTimeout(() => later.abort(), delayMs).unref());
  return later.signal;
}

const uncertainSubmission = (cause?: unknown) =>
  new VideoError(SUBMISSION_UNCERTAIN, { cause, fault: "connection", isRetryFree: false, mayBeBilled: true });

interface RunnerEvents {
  /** The video is in the pack and waits for its review. */
  saved: [task: UltraVideoTask];
  /** The task has failed, or is paused by a failure that may pass. */
  stopped: [task: UltraVideoTask];
}

/** Carries tasks through the cloud into the pack, one runner for each. No task is ever submitted twice. */
export class VideoTaskRunners extends EventEmitter<RunnerEvents> {
  readonly #runners = new Map<string, { cancel: AbortController; ended: Promise<void> }>();
  readonly #quit = new AbortController();
  #unansweredOrders = 0;

  constructor(
    private readonly tasks: VideoTaskStore,
    private readonly pack: VideoPackStore,
    private readonly client: VideoClient,
  ) {
    super();
  }

  get isRunning(): boolean {
    return this.#runners.size > 0;
  }

  /** Whether the cloud may be billing an order whose answer is still to come. */
  get isOrdering(): boolean {
    return this.#unansweredOrders > 0;
  }

  has(jobId: string): boolean {
    return this.#runners.has(jobId);
  }

  /** A runner starts when the job's earlier one has ended, and does nothing if that one left nothing to do. */
  startVideoTaskRunner(jobId: string): void {
    const earlier = this.#runners.get(jobId);
    const cancel = earlier && !earlier.cancel.signal.aborted ? earlier.cancel : new AbortController();
    const ended: Promise<void> = this.whenEnded(jobId)
      .then(() => this.#runVideoTask(jobId, AbortSignal.any([cancel.signal, this.#quit.signal])))
      .catch((error) => log.warn("Unable to record why a video task stopped:", error))
      .finally(() => this.#runners.get(jobId)?.ended === ended && this.#runners.delete(jobId));
    this.#runners.set(jobId, { cancel, ended });
  }

  async whenEnded(jobId: string): Promise<void> {
    await this.#runners.get(jobId)?.ended;
  }

  /** The cloud is not told: it goes on, and can be asked again. */
  cancel(jobId: string): void {
    this.#runners.get(jobId)?.cancel.abort();
  }

  /** The tasks keep their status, and the next start takes them up. */
  stop(): void {
    this.#quit.abort();
  }

  async #runVideoTask(jobId: string, signal: AbortSignal): Promise<void> {
    try {
      let task = await this.tasks.readVideoTask(jobId);
      if (signal.aborted || !needsRunner(task)) return;
      if (task.status === "queued") task = await this.#submit(task, signal);
      if (!needsRunner(task)) return;
      // A run that was cut short may have got this far.
      if (!findAction(await this.pack.loadVideoActionPack(), task.actionId)) await this.#fetchVideo(task, signal);
      task = await this.#advance(jobId, { status: "validating", resultActionId: task.actionId, issueCode: null });
      if (task.status === "validating") this.emit("saved", task);
    } catch (error) {
      if (!signal.aborted) await this.#recordFailure(jobId, error);
    }
  }

  async #submit(queued: UltraVideoTask, signal: AbortSignal): Promise<UltraVideoTask> {
    const imageDataUrl = await this.tasks.readSourceImage(queued);
    signal.throwIfAborted();
    const task = await this.#advance(queued.jobId, { status: "submitting", issueCode: null }).catch((cause) => {
      throw new VideoError(NOT_SENT, { cause, fault: "computer" });
    });
    if (task.status !== "submitting") return task;
    this.#unansweredOrders++;
    const ordered = this.#order(task, imageDataUrl, someTimeAfter(signal, SUBMISSION_GRACE_MS)).finally(() => {
      this.#unansweredOrders--;
    });
    void holdQuitFor(ordered);
    return ordered;
  }

  async #order(task: UltraVideoTask, imageDataUrl: string, signal: AbortSignal): Promise<UltraVideoTask> {
    const providerTaskId = await this.client.startVideoGeneration({ ...task, imageDataUrl }, signal).catch((error) => {
      throw toVideoFailure(error).mayBeBilled ? uncertainSubmission(error) : error;
    });
    return this.tasks.updateVideoTask(task.jobId, ({ status }) => ({
      providerTaskId,
      status: status === "submitting" ? "generating" : status,
    }));
  }

  async #fetchVideo(task: UltraVideoTask, signal: AbortSignal): Promise<void> {
    // Whether the cloud has received it is unknown, so it is not sent again.
    if (!task.providerTaskId) throw uncertainSubmission();
    const video = await this.client.waitAndDownloadVideo(task.providerTaskId, signal, (status) =>
      this.#advance(task.jobId, { status }),
    );
    const reference = await this.tasks.readReferenceImage(task).catch((error) => {
      log.warn("A video is stored without the picture of its character:", error);
      return null;
    });
    await this.pack.saveGeneratedVideoAction(task, video, reference);
  }

  /** It never takes back what the user has done to the task meanwhile. */
  #advance(jobId: string, change: TaskChange): Promise<UltraVideoTask> {
    return this.tasks.updateVideoTask(jobId, (task) =>
      needsRunner(task) && task.status !== change.status ? change : null,
    );
  }

  /** A task that was never sent, or whose video the cloud may still hand out, is only paused. */
  async #recordFailure(jobId: string, error: unknown): Promise<void> {
    log.warn(`The video task ${jobId} stopped:`, error);
    const { code: issueCode, isRetryFree } = toVideoFailure(error);
    const task = await this.tasks.updateVideoTask(jobId, (stored) => {
      if (!needsRunner(stored)) return null;
      const canGoOn = issueCode === NOT_SENT || (stored.providerTaskId && isRetryFree);
      return { status: canGoOn ? "paused" : "failed", issueCode };
    });
    if (task.issueCode === issueCode) this.emit("stopped", task);
  }
}
