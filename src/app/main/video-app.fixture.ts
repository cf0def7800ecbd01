// Video characters through the whole main process, as the test's own page asks for them.
import { EventEmitter, once } from "node:events";
import { cpSync } from "node:fs";
import { onTestFinished } from "vitest";
import { temporaryFolder } from "../../shell/main/store/store.fixture";
import { generationOf } from "../../video-actions/main/video-stores.fixture";
import { PASSED } from "../../video-actions/records/video.fixture";
import type { UltraVideoTask } from "../../video-actions/records/video-task";
import { startMainProcess } from "./main-process.fixture";

export async function startVideoApp(root?: string) {
  const main = await startMainProcess({ root });
  const { desk } = await import("../../../browser-desktop/host/desk-link");
  const { tasks, runners } = main.videos;
  const ask = <Answer = UltraVideoTask>(method: string, payload?: unknown) =>
    main.call("import", method, payload) as Promise<Answer>;
  const generate = (name: string, changes = {}) => ask("generateUltraVideoAction", generationOf(name, changes));
  /** The task as its runner leaves it. */
  const settled = async ({ jobId }: UltraVideoTask) => runners.whenEnded(jobId).then(() => tasks.readVideoTask(jobId));
  const finalize = ({ actionId, jobId }: { actionId: string; jobId?: string }) =>
    ask("finalizeUltraVideoAction", { actionId, jobId, quality: PASSED });
  return {
    ...main,
    ask,
    generate,
    settled,
    finalize,
    defaultActionId: async () => (await main.companions.files.readCharacterProject())?.ultraVideo?.defaultActionId,
    notifications: () => desk.state.notices.flatMap((notice) => (notice.kind === "notification" ? notice.title : [])),
    /** Starts anew on what the disk holds at this moment, as after the death of the process. */
    async restart() {
      const root = temporaryFolder();
      cpSync(main.root, root, { recursive: true });
      runners.stop();
      const next = await startVideoApp(root);
      await next.videos.resumeVideoTasks();
      return next;
    },
  };
}

export type VideoApp = Awaited<ReturnType<typeof startVideoApp>>;

/** A fault that holds an answer back, until the test ends at the latest. */
export function held() {
  const steps = new EventEmitter();
  const [reached, released] = [once(steps, "reached"), once(steps, "released")];
  const until = () => {
    steps.emit("reached");
    return released;
  };
  const release = () => void steps.emit("released");
  onTestFinished(release);
  /** Long after anything that does not wait for the answer. */
  const releaseLater = () => void setTimeout(release, 300);
  return { until, reached, release, releaseLater };
}
