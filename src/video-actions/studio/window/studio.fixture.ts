// A studio whose main process, pictures and review are played by the test.
import { EventEmitter } from "node:events";
import { onTestFinished, vi } from "vitest";
import { computeStandardPoseCapability } from "../../../character/photo/standard-pose-capability";
import { boundsWhere } from "../../../rig/cutout/pixels/patch";
import { PASSED, videoAction } from "../../records/video.fixture";
import { createUltraVideoActionPack } from "../../records/video-pack";
import type { StoredCharacter } from "../../records/video-requests";
import type { UltraVideoTask } from "../../records/video-task";
import { type ActionVerdict, issuesOfFirstFrame } from "../../review/action-review";
import { limbsOverlap, reviewCharacterCutout } from "../../review/cutout-review";
import { drawFigure, type Figure, PORTRAIT, pixelsOf } from "../../review/figures.fixture";
import { sharesOf } from "../../review/frame-shares";
import type { CharacterCutout } from "./character-pictures";
import { nextStepOf } from "./next-step";
import type { StudioPage } from "./studio-state";
import type { StudioServices } from "./studio-store";
import { VideoStudio } from "./video-studio";

export const PHOTO = new File(["photo"], "me.png");
export const CLIP = new File(["clip"], "wave: 1.mp4");
export const ACCEPTED = PASSED as ActionVerdict;

/**
 * Draws the same figure twice: as given for the cutout and its review, and over green for the
 * first frame that issuesOfFirstFrame judges. What is expected of that frame is measured on the
 * cutout, so a change to the figure moves both sides together.
 */
export function cutoutOf(figure: Figure = {}): CharacterCutout {
  const cutout = pixelsOf(drawFigure(figure));
  const review = reviewCharacterCutout(cutout, "human");
  // The figure is spread last, so a test that names its own backdrop replaces the green one.
  const frame = pixelsOf(drawFigure({ backdrop: "#00ff00", ...figure }));
  // Each pixel has four bytes and the last is its alpha: pixel 2 is judged by byte 11. Anything at
  // 12 or below counts as empty. The assertion holds only for a figure that has at least one pixel
  // above that.
  const box = boundsWhere({ x: 0, y: 0, ...PORTRAIT }, (pixel) => cutout.data[4 * pixel + 3]! > 12)!;
  const subjectBounds = sharesOf(box, PORTRAIT);
  // Turns coverage of the whole canvas into coverage of the figure's own box. With a coverage of
  // 0.2 and a box 0.5 wide and 0.8 high, the fill is 0.2 / 0.5 / 0.8 = 0.5.
  const fill = review.metrics.canvasCoverage / subjectBounds.width / subjectBounds.height;
  const expected = {
    subjectKind: "human" as const,
    limbsOverlap: limbsOverlap(review),
    frame: { ...PORTRAIT, subjectBounds, fill },
  };
  return {
    ...PORTRAIT,
    cutoutDataUrl: "cutout",
    greenScreenDataUrl: "green",
    subjectBounds,
    fill,
    review,
    videoIssues: issuesOfFirstFrame(frame, expected),
  };
}

/**
 * Shared by all tasks of the module and not reset between studios. It becomes updatedAt in
 * milliseconds, so the first record is stamped 1 ms after the epoch, and the merge in TaskList
 * prefers the record made last.
 */
let changes = 0;

/** A first video of this character. Each call returns a later record than the one before. */
export function taskIn(status: UltraVideoTask["status"], fields: Partial<UltraVideoTask> = {}): UltraVideoTask {
  // One id feeds the request, the action and the result, so a test that passes only a jobId still
  // gets a consistent record.
  const { jobId = "job" } = fields;
  // The given fields come last and win over the derived ones. The cast hides what is left out: a
  // test that depends on createdAt, dedupeKey or durationSeconds has to pass them.
  return {
    jobId,
    requestId: `request-${jobId}`,
    actionId: jobId,
    resultActionId: status === "validating" || status === "ready" ? jobId : null,
    status,
    firstCreation: true,
    referenceImageSha256: "this character",
    issueCode: null,
    updatedAt: new Date(++changes).toISOString(),
    ...fields,
  } as UltraVideoTask;
}

interface Situation {
  hasKey?: boolean;
  hasCharacter?: boolean;
  /**
   * Answers isFirstUltraVideoAction with the opposite: once something is on the desktop, the next
   * action is not the first.
   */
  isOnDesktop?: boolean;
  tasks?: UltraVideoTask[];
  stored?: StoredCharacter[];
}

/**
 * Builds a real VideoStudio on played services and returns both, so a test can act on the studio,
 * push news from the main process and look at the calls. It must be called while a test runs,
 * since it registers a clean-up for that test.
 */
export function prepareStudio({
  hasKey = true,
  hasCharacter = true,
  isOnDesktop = false,
  tasks = [],
  stored = [],
}: Situation = {}) {
  const listeners = new Set<(task: UltraVideoTask) => void>();
  /** Tells the page that a picture has "arrived". */
  const arrivals = new EventEmitter();
  // Keyed by jobId: a later push for the same job replaces the record instead of adding one, and
  // of two given tasks with one jobId the last stays.
  const known = new Map(tasks.map((task) => [task.jobId, task]));
  /** Stores a task and tells the page, as the main process does. */
  function push(task: UltraVideoTask): UltraVideoTask {
    // Stored before the listeners hear of it, so one that asks for the list at once already finds
    // the new record. The listeners run synchronously, so the page has taken a pushed task before
    // the request that caused it is answered.
    known.set(task.jobId, task);
    for (const listener of listeners) listener(task);
    return task;
  }
  const now = new Date(0);
  // Its cutoutSha256 is the same text that taskIn puts into referenceImageSha256, which ties those
  // tasks to this character.
  const mother = {
    ...PORTRAIT,
    subjectKind: "human",
    cutoutDataUrl: "cutout",
    greenScreenDataUrl: "",
    cutoutSha256: "this character",
    updatedAt: "",
  } as const;
  // "job" is the default id in taskIn and "other" the one that a retry yields, so the results of
  // both can be found in the pack.
  const actions = ["idle", "job", "other"].map((id) => videoAction(id));
  type Main = StudioServices["main"];
  // The members made with vi.fn can be given other answers or have their calls checked by a test.
  // The plain functions answer from the situation alone.
  const main = {
    getUltraVideoCharacterMother: vi.fn<Main["getUltraVideoCharacterMother"]>(async () =>
      hasCharacter ? mother : null,
    ),
    saveUltraVideoCharacterMother: vi.fn(async () => mother),
    getStandardPoseCapability: async () => computeStandardPoseCapability(hasKey ? { region: "beijing" } : null),
    getUltraVideoCapability: async () => ({ configured: hasKey, model: "", resolution: "", region: null }),
    isFirstUltraVideoAction: vi.fn(async () => !isOnDesktop),
    getUltraVideoActionPack: vi.fn(async () => ({ ...createUltraVideoActionPack("pack", "character", now), actions })),
    getStoredVideoCharacters: vi.fn(async () => stored),
    returnUltraVideoActionToDesktop: vi.fn(async () => {}),
    onUltraVideoActionPackUpdated: () => () => {},
    getFormerVideoCharacter: vi.fn<Main["getFormerVideoCharacter"]>(async () => null),
    repairUltraVideoActionPack: vi.fn(async () => {}),
    generateUltraVideoFullBody: vi.fn<Main["generateUltraVideoFullBody"]>(),
    cancelUltraVideoFullBodyGeneration: vi.fn(async () => true),
    getUltraVideoFullBodyOrders: vi.fn<Main["getUltraVideoFullBodyOrders"]>(async () => []),
    onUltraVideoFullBodyArrived(listener) {
      arrivals.on("arrived", listener);
      return () => arrivals.off("arrived", listener);
    },
    giveUpUltraVideoFullBody: vi.fn(async () => {}),
    generateUltraVideoAction: vi.fn<Main["generateUltraVideoAction"]>(async () => push(taskIn("queued"))),
    saveUploadedUltraVideoAction: vi.fn<Main["saveUploadedUltraVideoAction"]>(async () => videoAction("upload")),
    deleteUltraVideoAction: vi.fn(async () => true),
    finalizeUltraVideoAction: vi.fn<Main["finalizeUltraVideoAction"]>(async ({ actionId, jobId }) => {
      // The task turns "ready" before the action is returned, so the page hears the push first.
      // Without a jobId no task changes.
      if (jobId) push(taskIn("ready", { jobId }));
      return videoAction(actionId);
    }),
    failUltraVideoTask: vi.fn<Main["failUltraVideoTask"]>(async (failure) =>
      push(taskIn("failed", { ...failure, resultActionId: failure.jobId })),
    ),
    retryUltraVideoTask: vi.fn(async () => push(taskIn("queued", { jobId: "other" }))),
    listUltraVideoTasks: async () => [...known.values()],
    onUltraVideoTaskUpdated(listener) {
      listeners.add(listener);
      return () => listeners.delete(listener);
    },
  } satisfies Partial<Main>;
  const services = {
    readCharacterPhoto: vi.fn<StudioServices["readCharacterPhoto"]>(async () => ({
      sourceDataUrl: "photo",
      byteSize: 5,
      hasTransparency: false,
      wouldLoseClothes: false,
      detectedSubjectKind: "human",
      detectionConfidence: 0.9,
    })),
    cloudCopyOf: async () => "cloud copy",
    prepareCharacterCutout: vi.fn(async () => cutoutOf()),
    readUltraVideoMetadata: async (file: File) => ({
      ...PORTRAIT,
      file,
      mimeType: "video/mp4" as const,
      duration: 20,
      defaultTrim: { startSeconds: 0, endSeconds: 15 },
      thumbnails: [],
    }),
    reviewUltraVideoAction: vi.fn<StudioServices["reviewUltraVideoAction"]>(async () => ACCEPTED),
    goTo: vi.fn(),
    notifyIfHidden: vi.fn(),
  };
  // The cast admits a main process with only some channels; calling one that is absent throws. The
  // mocks themselves are handed over, so an answer that a test changes later still takes effect.
  const studio = new VideoStudio({ ...services, main: main as Partial<Main> as Main });
  const quiet = vi.spyOn(console, "warn").mockImplementation(() => {});
  // Without this, console.warn would stay silent for the tests that follow.
  onTestFinished(() => quiet.mockRestore());

  let visit = new AbortController();
  function open(page: StudioPage): Promise<void> {
    // Ends the previous visit before the next begins, in the same order as the screen does when
    // its page changes.
    visit.abort();
    visit = new AbortController();
    return studio.open(page, visit.signal);
  }
  return {
    ...services,
    main,
    studio,
    open,
    push,
    arrivals,
    // Functions, so that each call reads the store anew; a state taken when the studio was made
    // would soon be out of date.
    state: () => studio.store.state,
    next: () => nextStepOf(studio.store.state),
  };
}
