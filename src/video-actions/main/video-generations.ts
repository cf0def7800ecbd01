import { randomUUID } from "node:crypto";
import { toPngDataUrl } from "../../companions/files/main/data-url";
import { sha256Of } from "../../shell/main/digest";
import { videoPackChannels } from "../channels";
import { RESTING_ACTION_NAME } from "../records/action-name";
import { hasPassed } from "../records/video-action";
import { findAction } from "../records/video-pack";
import type { UltraVideoGenerationRequest, UltraVideoTaskFailure } from "../records/video-requests";
import {
  isOpenVideoTask,
  isUnsent,
  LEFT_UNSENT,
  needsRunner,
  SUBMISSION_UNCERTAIN,
  type UltraVideoTask,
  VIDEO_DISCARDED,
  VIDEO_LOST,
  type VideoCancelResult,
  wasInterrupted,
} from "../records/video-task";
import { showOnDesktop } from "./pack-changes";
import { assertRoomInPack } from "./pack-room";
import { decodePicture } from "./stored-pictures";
import { isFirstCreation, isOfConfirmedCharacter } from "./video-characters";
import { UltraVideoActionStoreError, UltraVideoTaskStoreError } from "./video-errors";
import type { VideoParts } from "./video-parts";
import type { VideoOrder } from "./video-task-store";

/** What the user can do about generated videos. Its callers take turns, so each step sees what the last one left. */
export class VideoGenerations {
  readonly #parts: VideoParts;

  constructor(parts: VideoParts) {
    this.#parts = parts;
  }

  /** Takes up what the last run left unfinished. Call at the start, and when another companion has become active. */
  async resumeVideoTasks(): Promise<void> {
    const { companions, tasks, runners, pack, notifications } = this.#parts;
    const petId = companions.profiles.activePetId;
    const stored = await tasks.listVideoTasks();
    if (companions.petSwitch.isUnderWay || companions.profiles.activePetId !== petId) return;
    for (const task of stored.filter(needsRunner)) {
      // The order may be days old by now, so it is the user who has it sent and pays.
      if (task.status === "queued" && !runners.has(task.jobId)) await this.#stop(task.jobId, "paused", LEFT_UNSENT);
      else runners.startVideoTaskRunner(task.jobId);
    }
    // The cloud keeps a finished video for a day only.
    for (const task of stored.filter(wasInterrupted)) await this.resume(task.jobId);
    for (const task of stored.filter(({ status }) => status === "validating")) {
      const action = findAction(await pack.loadVideoActionPack(), task.actionId);
      // The run ended between the verdict and its last write.
      if (action && hasPassed(action)) await this.recheckVideoTask(task.jobId);
      else notifications.awaitsReview(task);
    }
  }

  async generate({ cloudConsent, rightsConfirmed, ...request }: UltraVideoGenerationRequest): Promise<UltraVideoTask> {
    const { tasks } = this.#parts;
    if (!(await isFirstCreation(this.#parts, request.characterReferenceDataUrl)))
      return this.#order({ ...request, firstCreation: false });

    // The same first video is paid for once, however often it is asked for.
    const picture = sha256Of(decodePicture(request.sourceImageDataUrl).buffer);
    const earlier = (await tasks.listVideoTasks()).filter(
      (task) => task.firstCreation && task.sourceImageSha256 === picture && task.prompt === request.prompt,
    );
    const open = earlier.find(isOpenVideoTask);
    if (open) return this.#send(open);
    const pack = await this.#parts.pack.loadVideoActionPack();
    const finished = earlier.find((task) => findAction(pack, task.resultActionId));
    if (finished) return this.recheckVideoTask(finished.jobId);
    return this.#order({ ...request, displayName: RESTING_ACTION_NAME, loop: true, firstCreation: true });
  }

  async cancel(requestId: unknown): Promise<VideoCancelResult> {
    const { tasks, runners } = this.#parts;
    const found = (await tasks.listVideoTasks()).find((task) => task.requestId === requestId);
    if (!found) return { stopped: false, mode: "unchanged", task: null };

    let mode: VideoCancelResult["mode"] = "unchanged";
    const task = await tasks.updateVideoTask(found.jobId, (stored) => {
      if (!needsRunner(stored) && stored.status !== "paused") return null;
      mode = isUnsent(stored) ? "cancelled-before-submit" : "paused-after-submit";
      return isUnsent(stored)
        ? { status: "cancelled", issueCode: "ultra-video-task-cancelled" }
        : { status: "paused", issueCode: null };
    });
    const stopped = mode !== "unchanged";
    if (stopped) runners.cancel(task.jobId);
    return { stopped, mode, task };
  }

  async resume(jobId: string): Promise<UltraVideoTask> {
    const { tasks, runners } = this.#parts;
    const found = await tasks.readVideoTask(jobId);
    if (found.status !== "paused") return found;
    if (isUnsent(found)) {
      await this.#assertForSale(found);
      return this.#goOn(jobId, "queued");
    }
    // A submission that was under way may yet bring the cloud's id.
    await runners.whenEnded(jobId);
    if (!(await tasks.readVideoTask(jobId)).providerTaskId) return this.#stop(jobId, "failed", SUBMISSION_UNCERTAIN);
    return this.#goOn(jobId, "generating");
  }

  /**
   * Orders the same video anew, which only the confirmed character can use. The old task stays as it is, but for a refused
   * video, which makes room.
   */
  async retry(jobId: string): Promise<UltraVideoTask> {
    const { tasks, pack } = this.#parts;
    const old = await tasks.readVideoTask(jobId);
    if (old.status !== "failed" && old.status !== "cancelled") return old;
    await this.#assertForSale(old);
    const { displayName, loop, firstCreation, prompt, durationSeconds, width, height } = old;
    const reference = await tasks.readReferenceImage(old);
    const order = {
      requestId: `ultra-${randomUUID()}`,
      displayName,
      loop,
      firstCreation,
      prompt,
      negativePrompt: old.negativePrompt ?? undefined,
      durationSeconds,
      width,
      height,
      sourceImageDataUrl: await tasks.readSourceImage(old),
      characterReferenceDataUrl: reference ? toPngDataUrl(reference) : undefined,
    };
    const task = await this.#order(order, old.resultActionId);
    if (old.resultActionId) {
      await tasks.updateVideoTask(jobId, () => ({ resultActionId: null, issueCode: VIDEO_DISCARDED }));
      await pack.deleteVideoAction(old.resultActionId);
    }
    return task;
  }

  /** The video stays in the pack, pending, so that it can be reviewed again without the cloud. */
  async failReview({ jobId, issueCode }: UltraVideoTaskFailure): Promise<UltraVideoTask> {
    const task = await this.#parts.tasks.readVideoTask(jobId);
    return task.status === "validating" ? this.#stop(jobId, "failed", issueCode) : task;
  }

  /** Sends a task's video to the review again, or straight to the desktop when it has passed already. */
  async recheckVideoTask(jobId: string): Promise<UltraVideoTask> {
    const { tasks, pack } = this.#parts;
    const found = (await tasks.listVideoTasks()).find((task) => task.jobId === jobId);
    const action = found && findAction(await pack.loadVideoActionPack(), found.resultActionId);
    if (found?.resultActionId && !action) return this.#markVideoLost(jobId);
    if (!found || action?.actionId !== found.actionId) {
      throw new UltraVideoTaskStoreError("ultra-video-task-result-not-found");
    }
    if (action.quality.status === "pending") {
      return tasks.updateVideoTask(jobId, () => ({ status: "validating", issueCode: null }));
    }
    if (!hasPassed(action)) throw new UltraVideoActionStoreError("ultra-video-quality-already-finalized");

    await showOnDesktop(this.#parts, action, found.firstCreation, jobId);
    return tasks.readVideoTask(jobId);
  }

  /**
   * Repairs the pack and the list of tasks. The generated videos that are given up can be fetched again, for as long as the
   * cloud keeps them.
   */
  async repairPack(): Promise<void> {
    const { companions, pack, tasks } = this.#parts;
    await pack.repairVideoActionPack();
    await tasks.repairVideoTasks();
    companions.shell.windows.push(videoPackChannels.onUltraVideoActionPackUpdated);
    const repaired = await pack.loadVideoActionPack();
    // The oldest first, so that they keep their order.
    for (const { jobId, status, resultActionId } of (await tasks.listVideoTasks()).reverse()) {
      const wasWanted = status === "ready" || status === "validating";
      if (wasWanted && !findAction(repaired, resultActionId)) await this.#markVideoLost(jobId);
    }
  }

  async #assertForSale(task: UltraVideoTask): Promise<void> {
    if (!(await isOfConfirmedCharacter(this.#parts, task))) throw new Error("Another character has taken its place");
  }

  #markVideoLost(jobId: string): Promise<UltraVideoTask> {
    return this.#parts.tasks.updateVideoTask(jobId, () => ({
      status: "paused",
      resultActionId: null,
      issueCode: VIDEO_LOST,
    }));
  }

  async #order(order: VideoOrder, discardedId: string | null = null): Promise<UltraVideoTask> {
    const { client, tasks } = this.#parts;
    if (!client.region) throw new Error("The video service has no key");
    await assertRoomInPack(this.#parts, discardedId);
    return this.#send(await tasks.createVideoTask(order));
  }

  /** The user has ordered it, perhaps for the second time. What was sent before is not sent again. */
  async #send(task: UltraVideoTask): Promise<UltraVideoTask> {
    if (task.status === "paused" && isUnsent(task)) return this.#goOn(task.jobId, "queued");
    this.#parts.runners.startVideoTaskRunner(task.jobId);
    return task;
  }

  /** From a pause only: what a runner has in hand must not be sent twice. */
  async #goOn(jobId: string, status: "queued" | "generating"): Promise<UltraVideoTask> {
    const task = await this.#parts.tasks.updateVideoTask(jobId, (stored) =>
      stored.status === "paused" ? { status, issueCode: null } : null,
    );
    this.#parts.runners.startVideoTaskRunner(jobId);
    return task;
  }

  async #stop(jobId: string, status: "failed" | "paused", issueCode: string): Promise<UltraVideoTask> {
    const task = await this.#parts.tasks.updateVideoTask(jobId, () => ({ status, issueCode }));
    this.#parts.notifications.didNotFinish(task);
    return task;
  }
}
