import { Failure } from "../../../shell/failure";
import type { LocaleRow } from "../../../shell/texts";
import { findAction } from "../../records/video-pack";
import { needsRunner, QUALITY_FAILED, type UltraVideoTask } from "../../records/video-task";
import { actionTexts } from "../action-texts";
import { problemTexts } from "../problem-texts";
import { taskTexts } from "../task-texts";
import { describeTaskIssue } from "../wording";
import { finalizeAction } from "./finalize-action";
import { reopenCharacter } from "./saved-character";
import { readStored } from "./stored-videos";
import { isOfCharacter, type StudioCharacter } from "./studio-state";
import { log, type StudioServices, type StudioStore } from "./studio-store";

/** Keeps the latest record of each task: a request's answer may arrive after a newer push. */
function merge(known: UltraVideoTask[], news: UltraVideoTask[]): UltraVideoTask[] {
  const latestFirst = [...news, ...known].sort((a, b) => b.updatedAt.localeCompare(a.updatedAt));
  return latestFirst.filter((task, index) => latestFirst.findIndex(({ jobId }) => jobId === task.jobId) === index);
}

const versionOf = ({ jobId, updatedAt }: UltraVideoTask) => `${jobId} ${updatedAt}`;

/** The cloud's tasks on the actions page. Each video that arrives is reviewed, one after the other. */
export class TaskList {
  /** Ends when the actions page is left. */
  #visit = AbortSignal.abort();
  #isReviewing = false;
  /** A task whose verdict couldn't be stored stays "validating", and must not be reviewed for ever. */
  readonly #reviewed = new Set<string>();
  readonly #asking = new Set<string>();

  constructor(
    private readonly store: StudioStore,
    private readonly services: StudioServices,
  ) {}

  /** Call it once the character is loaded, since videos are held against that. */
  async follow(visit: AbortSignal): Promise<void> {
    const { main } = this.services;
    this.#visit = visit;
    this.#reviewed.clear();
    const stopListening = main.onUltraVideoTaskUpdated((task) => this.take([task]));
    visit.addEventListener("abort", stopListening);
    this.take(await main.listUltraVideoTasks());
  }

  take(news: UltraVideoTask[]): void {
    if (this.#visit.aborted) return;
    const { tasks: known, phase } = this.store.state;
    const tasks = merge(known, news);
    this.store.set({ tasks });
    const wasRunning = ({ jobId }: UltraVideoTask) => known.some((task) => task.jobId === jobId && needsRunner(task));
    const failed = tasks.find((task) => task.status === "failed" && wasRunning(task));
    // A failed default action has a card of its own.
    if (failed && phase === "add-action") this.store.set({ error: describeTaskIssue(failed), notice: null });
    void this.#reviewNext();
  }

  async stop({ requestId }: UltraVideoTask): Promise<void> {
    await this.#ask(requestId, problemTexts.stopFailed, async () => {
      const { task, mode } = await this.services.main.cancelUltraVideoGeneration(requestId);
      if (mode === "cancelled-before-submit") this.store.set({ notice: taskTexts.cancelledBeforeCloud });
      return task;
    });
  }

  resume({ jobId }: UltraVideoTask): Promise<void> {
    return this.#ask(jobId, problemTexts.resumeFailed, () => this.services.main.resumeUltraVideoTask(jobId));
  }

  /** Orders the same video again, and pays for it. */
  retry({ jobId }: UltraVideoTask): Promise<void> {
    this.store.set({ consent: false });
    return this.#ask(jobId, problemTexts.generationFailed, () => this.services.main.retryUltraVideoTask(jobId));
  }

  /** Takes up a stored video again, without the cloud. One that has passed goes straight back on the desktop. */
  recheck({ jobId }: UltraVideoTask): Promise<void> {
    return this.#ask(jobId, problemTexts.recheckFailed, () => this.services.main.recheckUltraVideoTask(jobId));
  }

  /** A second click sends nothing while the first is unanswered. */
  async #ask(id: string, fallback: LocaleRow, request: () => Promise<UltraVideoTask | null>): Promise<void> {
    if (this.#asking.has(id)) return;
    this.#asking.add(id);
    this.store.set({ error: null, notice: null, result: null });
    try {
      const task = await request();
      if (task) this.take([task]);
    } catch (error) {
      this.store.fail(error, fallback);
    } finally {
      this.#asking.delete(id);
    }
  }

  async #reviewNext(): Promise<void> {
    const { tasks } = this.store.state;
    const task = tasks.find((each) => each.status === "validating" && !this.#reviewed.has(versionOf(each)));
    if (!task || this.#isReviewing) return;
    this.#reviewed.add(versionOf(task));
    this.#isReviewing = true;
    const tasksNow = await this.#review(task, this.#visit)
      .then(() => this.services.main.listUltraVideoTasks())
      .catch((error) => log.warn("The verdict on a video was not stored", error));
    this.#isReviewing = false;
    this.take(tasksNow ?? []);
  }

  /** A review that is interrupted says nothing about the video: its task waits for the next visit. */
  async #review(task: UltraVideoTask, visit: AbortSignal): Promise<void> {
    const { main } = this.services;
    const { jobId, resultActionId } = task;
    const isFormer = !isOfCharacter(task, this.store.state);
    try {
      const action = findAction(await main.getUltraVideoActionPack(), resultActionId);
      const character = await this.#characterOf(task, visit);
      if (!action || !character) throw new Error("The task's video is not in the pack");
      const outcome = await finalizeAction(this.services, { action, character, jobId }, visit);
      if (visit.aborted) return;
      const stored = await readStored(this.services);
      if (visit.aborted) return;
      const isWaiting = stored.some((each) => !each.isOnDesktop && findAction(each, resultActionId));
      // The work on the present character goes on. The former one may be on the desktop all the same.
      if (isFormer) this.store.set({ stored, notice: isWaiting ? actionTexts.formerSaved : outcome.notice });
      else if (!isWaiting) this.store.set(outcome);
      else this.store.set({ stored, source: "stored", chosenVideoId: resultActionId, asksForDesktop: true });
    } catch (error) {
      if (visit.aborted) return;
      // Another video of a former character is not for sale, so the reasons would lead nowhere.
      const failure = isFormer ? new Failure(QUALITY_FAILED, { cause: error }) : error;
      this.store.fail(failure, problemTexts.validationUnknown);
      await main.failUltraVideoTask({ jobId, issueCode: QUALITY_FAILED });
    }
  }

  /** The character from which the task's video was made, which may have given way to another one since. */
  async #characterOf(task: UltraVideoTask, visit: AbortSignal): Promise<StudioCharacter | null> {
    const { state } = this.store;
    if (!task.referenceImageSha256 || isOfCharacter(task, state)) return state.character;
    const former = await this.services.main.getFormerVideoCharacter(task.referenceImageSha256);
    return former ? reopenCharacter(this.services, former, visit) : state.character;
  }
}
