/*
 * Builds the stores, the runners and the player for video characters, and connects them to the
 * pages, windows and companion switch. Work from the pack, reference and task channels can go
 * through one queue, which taking up stored tasks shares. Queued work, running tasks and paid
 * drawings hold back a switch, because the stores follow the active companion. Construction comes
 * first, then `start`, then `resumeVideoTasks` once there are windows to tell.
 */
import { setTimeout as delay } from "node:timers/promises";
import type { Companions } from "../../companions/main/companions";
import type { CloudPictures } from "../../photo/cloud/main/cloud-pictures";
import { logFor } from "../../shell/log";
import { OrderedQueue } from "../../shell/main/store/ordered-queue";
import {
  videoFullBodyChannels,
  videoPackChannels,
  videoPlaybackChannels,
  videoReferenceChannels,
  videoTaskChannels,
} from "../channels";
import { CharacterMotherStore } from "./character-mother-store";
import { fullBodyHandlers } from "./full-body-handlers";
import { FullBodyOrders } from "./full-body-orders";
import { VideoActionPlayer } from "./video-action-player";
import { VideoClient } from "./video-client";
import { VideoGenerations } from "./video-generations";
import { videoHandlers } from "./video-handlers";
import { VideoMode } from "./video-mode";
import { VideoNotifications } from "./video-notifications";
import { VideoPackStore } from "./video-pack-store";
import type { VideoParts } from "./video-parts";
import { VideoTaskRunners } from "./video-task-runners";
import { VideoTaskStore } from "./video-task-store";

const log = logFor("video");

/** Video characters in the main process. Building it touches no file. */
export class VideoActions implements VideoParts {
  readonly pack: VideoPackStore;
  readonly tasks: VideoTaskStore;
  readonly mothers: CharacterMotherStore;
  readonly drawings: FullBodyOrders;
  readonly client: VideoClient;
  readonly runners: VideoTaskRunners;
  readonly mode: VideoMode;
  readonly notifications: VideoNotifications;
  readonly player: VideoActionPlayer;
  /**
   * Field initializers run before the constructor's body, so the stores are not assigned yet when
   * `this` is handed over. They can be used only after construction.
   */
  readonly #generations = new VideoGenerations(this);
  readonly #turns = new OrderedQueue();
  /**
   * Counts the work given to #inTurn, both waiting and running. Work that resumeVideoTasks queues
   * is not in it.
   */
  #unfinishedTurns = 0;

  constructor(
    readonly companions: Companions,
    private readonly cloud: CloudPictures,
  ) {
    const { shell, profiles } = companions;
    this.pack = new VideoPackStore(profiles);
    this.tasks = new VideoTaskStore(profiles);
    this.mothers = new CharacterMotherStore(profiles);
    this.drawings = new FullBodyOrders(cloud.orders, profiles);
    // The wait takes the signal, so an abort ends it at once with a rejection instead of after the
    // full time.
    this.client = new VideoClient(shell.http, process.env, (milliseconds, signal) =>
      delay(milliseconds, null, { signal }),
    );
    // The runners and the player are given the stores themselves, so these have to be assigned
    // first.
    this.runners = new VideoTaskRunners(this.tasks, this.pack, this.client);
    this.mode = new VideoMode(companions);
    this.notifications = new VideoNotifications(companions);
    this.player = new VideoActionPlayer(companions, this.pack);
  }

  /** Answers the pages. Call before the first window is created. */
  start(): void {
    const { shell, petSwitch, profiles } = this.companions;
    shell.channels.answer(
      { ...videoPackChannels, ...videoReferenceChannels, ...videoTaskChannels },
      videoHandlers(this, this.#generations, (work) => this.#inTurn(work)),
    );
    shell.channels.answer(videoFullBodyChannels, fullBodyHandlers(this.cloud, this.drawings, this.companions));
    this.cloud.on("late", (kind) => this.notifications.drawn(kind));
    shell.channels.answer(videoPlaybackChannels, {
      getPlayableVideoActions: () => this.player.playableVideoActions(),
      triggerUltraVideoAction: (actionId) => this.player.playVideoAction(actionId),
    });

    shell.windows.onOpened("import", (screen) => {
      // Remembered at opening, since reviews are listed for whoever is active at closing. After a
      // switch these would be another companion's.
      const petId = profiles.activePetId;
      screen.on("closed", () => {
        if (!shell.appQuitting && profiles.activePetId === petId) void this.#tellOfUnfinishedReviews();
      });
    });
    this.tasks.on("changed", (task) => shell.windows.push(videoTaskChannels.onUltraVideoTaskUpdated, task));
    this.runners.on("stopped", (task) => this.notifications.didNotFinish(task));
    this.runners.on("saved", (task) => {
      shell.windows.push(videoPackChannels.onUltraVideoActionPackUpdated);
      this.notifications.generated(task);
    });
    // Stores and runners work on the active companion, so it has to stay while any of them is under way.
    const isAtWork = () => this.runners.isRunning || this.#unfinishedTurns > 0 || this.drawings.isAtStake;
    shell.unsavedWork.countOrders(async () => this.runners.isOrdering || this.tasks.wouldBeLost());
    petSwitch.refuseWhile(isAtWork, "look-generating");
    petSwitch.on("switched", () => void this.resumeVideoTasks());
  }

  /** Call when the windows are there. It never fails. */
  resumeVideoTasks(): Promise<void> {
    // Goes to the queue directly: #inTurn would refuse it if the switch still counted as under way
    // when "switched" is emitted.
    return this.#turns
      .run(() => this.#generations.resumeVideoTasks())
      .catch((error) => log.warn("Unable to take up the stored video tasks:", error));
  }

  /** Call when the application quits. */
  stop(): void {
    this.runners.stop();
  }

  /** Videos are reviewed on the screen that has just been closed, and would wait there unnoticed. */
  async #tellOfUnfinishedReviews(): Promise<void> {
    try {
      const tasks = await this.tasks.listVideoTasks();
      for (const task of tasks) if (task.status === "validating") this.notifications.awaitsReview(task);
    } catch (error) {
      log.warn("Unable to read the stored video tasks:", error);
    }
  }

  async #inTurn<Result>(work: () => Promise<Result>): Promise<Result> {
    // Checked on entry, not when the turn comes. The count rises in the same synchronous step, so
    // no switch can slip in between, and from then on isAtWork holds one back.
    if (this.companions.petSwitch.isUnderWay) throw new Error("The companion is leaving the desktop");
    this.#unfinishedTurns++;
    // The count falls after a failure too; otherwise one failed turn would block switching until
    // the next start. With three calls queued it goes 3, 2, 1, and only 0 lifts this hold.
    return this.#turns.run(work).finally(() => this.#unfinishedTurns--);
  }
}
