// Whatever breaks on the way to a paid video or picture: no click is billed twice, and what was billed can still be had.
import { beforeEach, describe, expect, it, vi } from "vitest";
import type { Fault as CloudFault } from "../../../services/cloud/faults";
import type { CloudStandIn } from "../../../services/cloud/stand-in";
import { connectToCloud } from "../../../services/cloud/stand-in.fixture";
import type { FullBodyReferenceResult } from "../../photo/cloud/full-body-reference";
import { disk, FAULTS } from "../../shell/main/store/faulty-disk.fixture";
import { plainPicture } from "../../video-actions/main/video-stores.fixture";
import type { FullBodyOrder } from "../../video-actions/records/video-requests";
import type { UltraVideoTask } from "../../video-actions/records/video-task";
import { held, startVideoApp, type VideoApp } from "./video-app.fixture";

// The factory is hoisted above the imports, so it has to import the fixture itself. The wrapped
// functions obey `disk.fault`, which a test can change at any moment.
vi.mock("node:fs/promises", async (real) =>
  (await import("../../shell/main/store/faulty-disk.fixture")).faultyFiles(await real()),
);

// Nobody waits between two tries.
vi.mock("node:timers/promises", async (real) => ({ ...(await real<object>()), setTimeout: async () => {} }));

/**
 * Places one fault at one point on a video's way. The fault is either the name of a cut or a hold
 * that stops the cloud there until it is released.
 */
type Step = (hold: CloudFault) => void;

let cloud: CloudStandIn;

/**
 * The keys serve as test titles and are compared with "the order" below. Each function reads
 * `cloud` when it is called, since every test gets a new one. For the video itself, the status
 * fetch is given "none" so that the fault meets the download after it.
 */
const STEPS: Record<string, Step> = {
  "the order": (fault) => cloud.failNext(fault),
  "a status": (fault) => cloud.failNextVideoFetch(fault as "none"),
  "the video": (fault) => cloud.failNextVideoFetch("none", fault as "none"),
};
/**
 * Each cut is tried at each step, which makes nine tests. At the order, "lost-order" never reaches
 * the cloud and costs 0 bills, while the two others cost 1 bill with no video to show for it. At
 * the later steps all three end with one video and one bill.
 */
const CUTS = ["lost-order", "lost-answer", "half-answer"] as const;

beforeEach(async () => {
  vi.spyOn(console, "warn").mockImplementation(() => {});
  // The disk is shared by all tests of the file, so a fault left by one would break the next.
  disk.fault = null;
  cloud = await connectToCloud();
});

/** What the user can do for nothing, until the video is there or must be ordered anew. */
async function fetchForNothing(app: VideoApp, task: UltraVideoTask) {
  let last = await app.settled(task);
  // Resumes a paused task once. A failed one is returned as it is, because going on from there
  // would take a new order.
  if (last.status === "paused") last = await app.settled(await app.ask("resumeUltraVideoTask", task.jobId));
  const { actions } = await app.videos.pack.loadVideoActionPack();
  return { status: last.status, issueCode: last.issueCode, videos: actions.length, bills: cloud.paid.length };
}

/**
 * The good end of every path: one video in the pack for exactly one bill.
 */
const HAD = { status: "validating", issueCode: null, videos: 1, bills: 1 };
/**
 * Leaves the bills out, as they depend on whether the order had reached the cloud before the line
 * broke.
 */
const NEVER_ANSWERED = { status: "failed", issueCode: "ultra-video-submission-uncertain", videos: 0 };

describe("a video", () => {
  it.each(Object.keys(STEPS).flatMap((step) => CUTS.map((cut) => [step, cut] as const)))(
    "survives a line that breaks at %s: %s",
    async (step, cut) => {
      const app = await startVideoApp();
      STEPS[step]!(cut);
      const outcome = await fetchForNothing(app, await app.generate("one"));
      // Without an answer to the order, nobody can tell the way to its video. Then the user is told, and decides.
      expect(outcome).toEqual(step === "the order" ? { ...NEVER_ANSWERED, bills: cut === "lost-order" ? 0 : 1 } : HAD);
    },
  );

  it.each(Object.keys(STEPS))("survives a disk that is full from %s on", async (step) => {
    const app = await startVideoApp();
    const hold = held();
    STEPS[step]!(hold);
    const task = await app.generate("one");
    await hold.reached;
    // The disk fills up only once the cloud holds the request, so the order was already written
    // down. What comes back after the release is what can't be stored.
    disk.fault = FAULTS["a full disk"]!;
    hold.release();
    expect(await app.settled(task)).toMatchObject({ status: "paused", issueCode: "ultra-video-store-write-failed" });
    app.showMessageBox.mockResolvedValue({ response: 0 });
    expect(await app.shell.unsavedWork.mayQuit()).toBe(false);
    disk.fault = null;
    // The box would still be answered with 0, which has just kept the app open. So this true means
    // that nothing is left unsaved once the disk has room again.
    expect(await app.shell.unsavedWork.mayQuit()).toBe(true);
    expect(await fetchForNothing(await app.restart(), task)).toEqual(HAD);
  });

  it.each(Object.keys(STEPS))("survives the death of the process at %s", async (step) => {
    const app = await startVideoApp();
    const hold = held();
    STEPS[step]!(hold);
    const task = await app.generate("one");
    await hold.reached;
    // The hold is never released, so the first app never gets its answer. At the order, the cloud
    // has billed by then, hence 1 bill and no video. At the later steps, the restarted app finds
    // its way to the video.
    const next = await app.restart();
    expect(await fetchForNothing(next, task)).toEqual(step === "the order" ? { ...NEVER_ANSWERED, bills: 1 } : HAD);
  });

  it("is not ordered when the disk can't even take the order, and names the disk", async () => {
    const app = await startVideoApp();
    // Only `writeFile` fails; for any other operation the fault returns false. The refusal must
    // take its code from this ENOSPC and come before anything is sent, so nothing is paid.
    disk.fault = (operation) => {
      if (operation === "writeFile") throw Object.assign(new Error("No space"), { code: "ENOSPC" });
      return false;
    };
    const refusal = { code: "disk-full", message: "ultra-video-operation-failed" };
    await expect(app.generate("one")).rejects.toMatchObject(refusal);
    expect(cloud.paid).toEqual([]);
  });

  // Two ways to go on from the same unsent task. The second ignores that task and clicks anew, and
  // still both must end with one video and one bill.
  it.each<[string, (app: VideoApp, task: UltraVideoTask) => Promise<UltraVideoTask>]>([
    ["goes on with it", (app, { jobId }) => app.ask("resumeUltraVideoTask", jobId)],
    ["orders it again", (app) => app.generate("one")],
  ])("that the disk keeps from being sent waits until the user %s, over the next start too", async (_, goOn) => {
    const app = await startVideoApp();
    // The first change of the tasks is late enough for `generate` to return a task, and early
    // enough for the order not to have gone out.
    app.videos.tasks.once("changed", () => {
      disk.fault = FAULTS["a full disk"]!;
    });
    const task = await app.generate("one");
    expect(await app.settled(task)).toMatchObject({ status: "paused", issueCode: "ultra-video-not-sent" });
    disk.fault = null;
    const next = await app.restart();
    // The disk is no longer to blame.
    const leftUnsent = { status: "paused", issueCode: "ultra-video-left-unsent" };
    // The restart alone must not send the order: the task is still paused and nothing is paid
    // until the user acts.
    expect([await next.settled(task), cloud.paid]).toMatchObject([leftUnsent, []]);
    expect(await fetchForNothing(next, await goOn(next, task))).toEqual(HAD);
  });

  it("whose order is unanswered is asked about when the user quits, and waited for all the same", async () => {
    const app = await startVideoApp();
    const hold = held();
    cloud.failNext(hold);
    const task = await app.generate("one");
    await hold.reached;
    app.showMessageBox.mockResolvedValue({ response: 0 });
    expect(await app.shell.unsavedWork.mayQuit()).toBe(false);
    app.videos.stop();
    // The answer comes only after the stop has begun. If the queues counted as idle before it, the
    // restarted app would find an unanswered order and end as failed, not with the video.
    hold.releaseLater();
    const { whenQueuesAreIdle } = await import("../../shell/main/store/ordered-queue");
    await whenQueuesAreIdle();
    expect(await fetchForNothing(await app.restart(), task)).toEqual(HAD);
  });
});

describe("a character's picture", () => {
  // Gives every order a request id of its own, so a picture that comes back for a later click was
  // not found by that click's id.
  let clicks = 0;
  const order = (app: VideoApp, cloudConsent = true) =>
    app.ask<FullBodyReferenceResult>("generateUltraVideoFullBody", {
      requestId: `click-${clicks++}`,
      sourceDataUrl: plainPicture("red"),
      subjectKind: "pet",
      cloudConsent,
      rightsConfirmed: true,
    });
  // The first order that the app still keeps, or null when it keeps none.
  const kept = async (app: VideoApp) => (await app.ask<FullBodyOrder[]>("getUltraVideoFullBodyOrders"))[0] ?? null;

  /** Orders a picture, and returns when the cloud is drawing it. */
  async function drawing(app: VideoApp) {
    const hold = held();
    cloud.failNext(hold);
    const picture = order(app);
    // Keeps a rejection from counting as unhandled while nobody awaits the picture, as when the
    // process dies. A caller that awaits the returned promise still gets it.
    picture.catch(() => {});
    await hold.reached;
    return { picture, release: hold.release };
  }

  it("is paid for once, whoever has stopped waiting for it, and kept until it is given up", async () => {
    const app = await startVideoApp();
    const { picture, release } = await drawing(app);
    const closeDuring = async (request: Promise<unknown>) => {
      // Waits for a later call to be answered, so that the request is under way when its window
      // closes.
      await kept(app);
      app.shell.windows.get("import")!.close();
      await expect(request).rejects.toThrow("qwen-request-cancelled");
    };
    await closeDuring(picture);
    expect(await kept(app)).toMatchObject({ isLost: false });
    // A second click while the cloud is still drawing joins the same order. With the two after the
    // release, one of them after a restart, four clicks lead to a single paid item.
    await closeDuring(order(app));
    release();
    await expect.poll(app.notifications).toContain("Character created");
    const { dataUrl, requestId } = await order(app);
    const next = await app.restart();
    expect([await kept(next), (await order(next)).dataUrl]).toMatchObject([{ isLost: false }, dataUrl]);
    expect(cloud.paidItems()).toEqual(["full-body"]);

    // Giving the picture up is what ends the order, so only the click after it is billed again, as
    // the second.
    await next.ask("giveUpUltraVideoFullBody", requestId);
    expect(await kept(next)).toBeNull();
    await order(next);
    expect(cloud.paid).toHaveLength(2);
  });

  it("survives a full disk, and is not ordered when the disk can't take the order", async () => {
    const app = await startVideoApp();
    const { picture, release } = await drawing(app);
    disk.fault = FAULTS["a full disk"]!;
    release();
    // The picture can't be written, but this click and the next one still get it. After it is
    // given up, a new order is refused before it reaches the cloud, and the bills stay at 1.
    const { dataUrl } = await picture;
    expect((await order(app)).dataUrl).toBe(dataUrl);
    await app.ask("giveUpUltraVideoFullBody", (await kept(app))!.requestId);
    await expect(order(app)).rejects.toThrow("ultra-video-operation-failed");
    expect(cloud.paid).toHaveLength(1);
  });

  // Each way of losing the picture returns the app to look at afterwards, which is the restarted
  // one when the process died.
  it.each([
    ["the process dies", (app: VideoApp) => drawing(app).then(() => app.restart())],
    [
      "the line breaks",
      async (app: VideoApp) => {
        cloud.failNext("lost-answer");
        await expect(order(app)).rejects.toMatchObject({ mayBeBilled: true });
        return app;
      },
    ],
  ])("that may have been billed is told of when %s before it arrives", async (_, lose) => {
    const app = await lose(await startVideoApp());
    expect(await kept(app)).toMatchObject({ subjectKind: "pet", isLost: true });
    expect(cloud.paid).toHaveLength(1);
  });

  it("that is made but can't be fetched is had later, for nothing", async () => {
    const app = await startVideoApp();
    // Enough broken downloads to use up the tries of the first click. The picture is already made
    // and billed, so the error calls a retry free, and the next click only fetches it.
    cloud.failNextDownload(...Array(5).fill("half-answer"));
    await expect(order(app)).rejects.toMatchObject({ mayBeBilled: true, isRetryFree: true });
    expect(await kept(app)).toMatchObject({ isLost: false });
    expect((await order(app)).dataUrl).toMatch(/^data:image/);
    expect(cloud.paid).toHaveLength(1);
  });

  it("that is on its way when the process dies is had at the next start, for nothing", async () => {
    const app = await startVideoApp();
    const hold = held();
    cloud.failNextDownload(hold);
    order(app).catch(() => {});
    await hold.reached;
    const next = await app.restart();
    expect(await kept(next)).toMatchObject({ isLost: false });
    expect((await order(next)).dataUrl).toMatch(/^data:image/);
    expect(cloud.paid).toHaveLength(1);
  });

  it("that can't be fetched without the key is not shown as failed, and is there again with it", async () => {
    const app = await startVideoApp();
    await order(app);
    const pose = { requestId: "request-1", sourceDataUrl: plainPicture("red"), species: "human", facing: "front" };
    // Puts a paid pose next to the picture, so that both kinds of order go through the same two
    // restarts.
    await app.cloud.orders.place("standard-pose/request-1", pose, async () => ["https://127.0.0.1/pose.png"]);
    const waiting = async (next: VideoApp) => [await kept(next), await next.ask("getPaidStandardPose", ["human"])];
    // The environment changes before the restart, so that the new app starts with it. Both orders
    // must then read as null, not as lost, and come back after the second restart.
    vi.stubEnv("DASHSCOPE_API_KEY", "");
    const keyless = await app.restart();
    expect(await waiting(keyless)).toEqual([null, null]);
    vi.stubEnv("DASHSCOPE_API_KEY", cloud.env.DASHSCOPE_API_KEY);
    expect(await waiting(await keyless.restart())).toMatchObject([{ isLost: false }, pose]);
  });

  it("that got lost after it was found is not bought again to be shown", async () => {
    const app = await startVideoApp();
    const { requestId } = await order(app);
    // Without consent to the cloud, a picture that is already there is still handed out. Once it
    // is marked lost, the same request has to fail, as showing it would mean buying it.
    expect((await order(app, false)).requestId).toBe(requestId);
    await app.cloud.orders.markLost(`full-body/${requestId}`);
    await expect(order(app, false)).rejects.toMatchObject({ code: "qwen-action-interrupted", mayBeBilled: true });
    expect(cloud.paid).toHaveLength(1);
  });

  it("that the cloud has refused leaves nothing behind", async () => {
    const app = await startVideoApp();
    cloud.failNext("server-error");
    // A clear refusal differs from a lost answer: nothing can have been billed, so no order is
    // kept to warn the user of.
    await expect(order(app)).rejects.toMatchObject({ mayBeBilled: false });
    expect([await kept(app), cloud.paid]).toEqual([null, []]);
  });
});
