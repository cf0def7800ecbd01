// Video characters through the whole main process, against the cloud's stand-in.
import { readdir, rm, writeFile } from "node:fs/promises";
import { join } from "node:path";
import { beforeEach, describe, expect, it, vi } from "vitest";
import type { CloudStandIn } from "../../../services/cloud/stand-in";
import { connectToCloud } from "../../../services/cloud/stand-in.fixture";
import { templateSave } from "../../companions/main/stores.fixture";
import type { FullBodyReferenceResult } from "../../photo/cloud/full-body-reference";
import { motherOf, orderOf, plainPicture, uploadOf } from "../../video-actions/main/video-stores.fixture";
import { PASSED } from "../../video-actions/records/video.fixture";
import type { UltraVideoAction } from "../../video-actions/records/video-action";
import type { UltraVideoCharacterMother } from "../../video-actions/records/video-requests";
import type { UltraVideoTask, UltraVideoTaskStatus } from "../../video-actions/records/video-task";
import { buildNegativePrompt } from "../../video-actions/studio/prompts";
import { held, startVideoApp, type VideoApp } from "./video-app.fixture";

/**
 * Given to vi.waitUntil and expect.poll for steps that can outlast their default limit of one
 * second.
 */
const PATIENTLY = { timeout: 60_000 };

/**
 * Assigned anew before each test, so the exact lists that paidItems() is compared with hold the
 * orders of one test.
 */
let cloud: CloudStandIn;

beforeEach(async () => {
  vi.spyOn(console, "warn").mockImplementation(() => {});
  cloud = await connectToCloud();
});

// Follows one character from its order to its return. The first video becomes the default action,
// a later upload does not displace it, and a template that takes the desktop leaves the finished
// job in place to be used again.
it("makes a character of its first video, adds an upload, and brings it back from a template for nothing", async () => {
  const app = await startVideoApp();
  // The two requests differ in name alone and run at once. Both must get the same jobId, since a
  // second job would mean a second payment in the last expectation.
  const [task, twin] = await Promise.all([app.generate("one"), app.generate("two")]);
  expect(twin.jobId).toBe(task.jobId);
  // The runner is done at "validating". From there the task waits for finalize, which brings the
  // verdict on quality.
  expect(await app.settled(task)).toMatchObject({ status: "validating", displayName: "桌面常驻动作", loop: true });
  expect(await app.ask("getUltraVideoReferenceImage")).toBe(plainPicture("red"));

  await app.finalize(task);
  // Passing the first video makes the import window go away, some time after finalize has
  // answered.
  await vi.waitUntil(() => !app.shell.windows.get("import"), PATIENTLY);
  const upload = await app.ask<UltraVideoAction>("saveUploadedUltraVideoAction", uploadOf("Wave"));
  // The upload's actionId is paired with the jobId of the generated task. A verdict must not reach
  // a task through an action that isn't its own, so the call is refused and the upload is
  // finalized without that jobId below.
  await expect(app.finalize({ ...upload, jobId: task.jobId })).rejects.toThrow("ultra-video-task-invalid-transition");
  // The focus has to be there before finalize, because it decides whether the upload gets a
  // notification.
  app.shell.windows.get("import")?.focus();
  await app.finalize(upload);
  expect(await app.defaultActionId()).toBe(task.actionId);
  expect(app.pushed("onPlayUltraVideoAction")).toMatchObject([{ actionId: task.actionId }, { displayName: "Wave" }]);
  // None for the upload, whose screen had the focus.
  expect(app.notifications()).toEqual(["Desktop action generated", "Video character is ready"]);
  // The default action can't be deleted while the character stands on it; the upload beside it
  // can.
  await expect(app.ask("deleteUltraVideoAction", task.actionId)).rejects.toThrow("ultra-video-operation-failed");
  expect(await app.ask("deleteUltraVideoAction", upload.actionId)).toBe(true);

  // The template puts another character on the desktop. The third request then finds the old job,
  // which answers "ready" at once and makes its action the default again, with one paid video in
  // total.
  await app.companions.files.saveTemplateFaceProject(templateSave("doll"));
  expect(await app.generate("three")).toMatchObject({ jobId: task.jobId, status: "ready" });
  expect([await app.defaultActionId(), cloud.paidItems()]).toEqual([task.actionId, ["video"]]);
});

// A rejection doesn't use up the video. The same picture leads back to the same job and its check,
// while a changed source picture is a new order and the second payment.
it("reviews a rejected first video again for the same picture, and makes another for a new one", async () => {
  const app = await startVideoApp();
  const { jobId } = await app.settled(await app.generate("one"));
  const reject = () => app.ask("failUltraVideoTask", { jobId, issueCode: "ultra-video-quality-failed" });
  expect((await reject()).status).toBe("failed");
  // The answer is checked without waiting for a runner: the job is back at "validating" as soon as
  // the request returns.
  expect(await app.generate("two")).toMatchObject({ jobId, status: "validating" });
  await reject();
  await app.settled(await app.generate("three", { sourceImageDataUrl: plainPicture("green") }));
  expect(cloud.paidItems()).toEqual(["video", "video"]);
});

it("puts a new character in the place of the old one with its first video, uploaded or generated", async () => {
  const app = await startVideoApp();
  // Takes a generated task the whole way, from its order through the runner's end to a passed
  // check.
  const appear = async (task: UltraVideoTask) => app.finalize(await app.settled(task));
  await appear(await app.generate("red"));
  await appear(await app.generate("wave", { prompt: "Wave" }));
  // Read after the wave was finalized too, yet it is still the action of the first video, because
  // a further action of the same character leaves the default alone.
  const red = await app.defaultActionId();

  await app.ask("saveUltraVideoCharacterMother", motherOf("blue"));
  // Whether an action is the first depends on the character in the studio, not on the desktop,
  // where red still stands with two videos.
  expect(await app.ask("isFirstUltraVideoAction")).toBe(true);
  // The character's picture matches the mother saved above, and the source picture differs from
  // it, as for a pose made from that character.
  const blue = { characterReferenceDataUrl: plainPicture("blue"), sourceImageDataUrl: plainPicture("green") };
  await appear(await app.generate("blue", blue));
  // Pairs the default read before blue came with the one read now, to show that blue's first video
  // has replaced it.
  const [first, second] = [red, await app.defaultActionId()];
  expect(second).not.toBe(first);
  expect(await app.ask("isFirstUltraVideoAction")).toBe(false);

  await app.ask("saveUltraVideoCharacterMother", motherOf("white"));
  // An upload takes over as a generated video does: white's first action becomes the default at
  // once, and the character no longer waits for its first.
  const upload = await app.ask<UltraVideoAction>("saveUploadedUltraVideoAction", uploadOf("white"));
  await app.finalize(upload);
  expect([await app.defaultActionId(), await app.ask("isFirstUltraVideoAction")]).toEqual([upload.actionId, false]);
});

describe("a character that has given way to another in the studio", () => {
  it("waits in the pack with its late video, is not sold another, and comes back whole when the user says so", async () => {
    const app = await startVideoApp();
    const red = await app.ask<UltraVideoCharacterMother>("saveUltraVideoCharacterMother", motherOf("red"));
    // The video is finished but not yet checked when blue takes the studio, so its verdict comes
    // after its character has left.
    const task = await app.settled(await app.generate("red"));
    await app.ask("saveUltraVideoCharacterMother", motherOf("blue"));
    // The former character is looked up by the hash of the reference picture that its task has
    // kept, and comes back equal to what was saved.
    expect(await app.ask("getFormerVideoCharacter", task.referenceImageSha256)).toEqual(red);

    await app.ask("failUltraVideoTask", { jobId: task.jobId, issueCode: "ultra-video-quality-failed" });
    // A retry would order a new video for a character that is no longer in the studio, so it is
    // refused. The recheck after it works on the video that is already there and costs nothing.
    await expect(app.ask("retryUltraVideoTask", task.jobId)).rejects.toThrow("ultra-video-operation-failed");
    await app.ask("recheckUltraVideoTask", task.jobId);
    await app.finalize(task);
    // The late verdict completes the task but puts nothing on the desktop, since blue has the
    // studio by now. The character stays unconfirmed in the pack until it is returned.
    expect([(await app.settled(task)).status, await app.defaultActionId()]).toEqual(["ready", undefined]);

    expect(await app.ask("getStoredVideoCharacters")).toMatchObject([
      { cutoutDataUrl: red.cutoutDataUrl, isConfirmed: false, actions: [{ actionId: task.actionId }] },
    ]);
    // The return does three things at once, checked one by one below: the action becomes the
    // default, red is the studio's character again, and its entry in the pack is confirmed.
    await app.ask("returnUltraVideoActionToDesktop", task.actionId);
    expect(await app.defaultActionId()).toBe(task.actionId);
    expect(await app.ask("getUltraVideoCharacterMother")).toEqual(red);
    expect(await app.ask("getStoredVideoCharacters")).toMatchObject([{ isConfirmed: true, isOnDesktop: true }]);
    expect(cloud.paidItems()).toEqual(["video"]);
  });

  // The second item of a row does damage to the folder of the former character; null leaves it as
  // it is. The character must come back in each case, with less detail when the folder is of no
  // use.
  it.each<[string, ((folder: string) => Promise<void>) | null]>([
    ["with its pictures", null],
    ["though an earlier version kept only its cutout", (folder) => rm(folder, { recursive: true })],
    ["though its pictures are damaged", (folder) => writeFile(join(folder, "metadata.json"), "{")],
  ])("is taken up again while it stands on the desktop, %s", async (_, lose) => {
    const app = await startVideoApp();
    const red = await app.ask<UltraVideoCharacterMother>("saveUltraVideoCharacterMother", motherOf("red"));
    // The order carries the negative prompt for a pet. The cases that lose the folder expect "pet"
    // as the subject kind, though the stored character can no longer tell it.
    const task = await app.settled(await app.generate("red", { negativePrompt: buildNegativePrompt("pet") }));
    await app.finalize(task);
    await app.ask("saveUltraVideoCharacterMother", motherOf("blue"));
    // The folder appears when blue replaces red, so the search has to come after that. The pattern
    // ends in word characters, so it matches "former-character-ab12" but not
    // "former-character-ab12/metadata.json" inside it.
    const former = (await readdir(app.root, { recursive: true })).find((path) => /former-character-\w+$/.test(path))!;
    await lose?.(join(app.root, former));

    expect(await app.ask("getStoredVideoCharacters")).toMatchObject([{ isConfirmed: false, isOnDesktop: true }]);
    await app.ask("returnUltraVideoActionToDesktop", task.actionId);
    const { subjectKind, cutoutDataUrl, width } = red;
    // With the folder intact the subject kind is red's own. Without it the cutout and width still
    // have to match, and the kind has to be the one that the order was made for.
    expect(await app.ask("getUltraVideoCharacterMother")).toMatchObject(
      lose ? { subjectKind: "pet", cutoutDataUrl, width } : { subjectKind, cutoutDataUrl, width },
    );
    expect(await app.ask("isFirstUltraVideoAction")).toBe(false);
  });

  // Returning a clip to the desktop and returning its character to the studio are separate here.
  // The first call does the one and leaves the paid blue picture alone; the second call, with the
  // clip already on the desktop, does the other.
  it("doesn't come back in the place of a paid picture that has no video yet", async () => {
    const app = await startVideoApp();
    await app.ask("saveUltraVideoCharacterMother", motherOf("red"));
    const clip = await app.ask<UltraVideoAction>("saveUploadedUltraVideoAction", uploadOf("Wave"));
    await app.finalize(clip);
    const blue = await app.ask("saveUltraVideoCharacterMother", { ...motherOf("blue"), isPaid: true });
    // Takes the desktop away from the clip, so that the next call has something to bring back.
    await app.companions.files.saveTemplateFaceProject(templateSave("doll"));
    await app.ask("returnUltraVideoActionToDesktop", clip.actionId);
    expect(await app.defaultActionId()).toBe(clip.actionId);
    expect(await app.ask("getUltraVideoCharacterMother")).toEqual(blue);
    // From the desktop it comes for the studio alone, of which the page has asked.
    await app.ask("returnUltraVideoActionToDesktop", clip.actionId);
    expect(await app.ask("getUltraVideoCharacterMother")).toMatchObject({ cutoutDataUrl: plainPicture("red") });
  });
});

// The moment of the photo decides. Set before the order, it is what the video was made for and
// gives way by itself; set after the order, it stays until the action is returned by hand.
it.each([
  ["the photo that it was ordered for", true],
  ["a newer one only when the user says so", false],
])("takes the place of %s", async (_, isOlder) => {
  const app = await startVideoApp();
  const showPhoto = () => app.companions.files.savePetImage(plainPicture("tan"));
  if (isOlder) await showPhoto();
  const task = await app.settled(await app.generate("one"));
  if (!isOlder) await showPhoto();
  await app.finalize(task);
  // The task is "ready" in both cases. Just the default action differs, so a passed check doesn't
  // promise a place on the desktop.
  expect([(await app.settled(task)).status, await app.defaultActionId()]).toEqual([
    "ready",
    isOlder ? task.actionId : undefined,
  ]);
  // Runs in both cases. For the older photo the action is already the default and must stay so.
  await app.ask("returnUltraVideoActionToDesktop", task.actionId);
  expect(await app.defaultActionId()).toBe(task.actionId);
});

it("does without the picture of an action that can't be read", async () => {
  const app = await startVideoApp();
  await app.ask("saveUltraVideoCharacterMother", motherOf("red"));
  const clip = await app.ask<UltraVideoAction>("saveUploadedUltraVideoAction", uploadOf("Wave"));
  await app.finalize(clip);
  // The recursive listing gives paths relative to app.root, hence the join before writing.
  const picture = (await readdir(app.root, { recursive: true })).find((path) => path.endsWith("reference.png"))!;
  await writeFile(join(app.root, picture), "damaged");
  // The action still counts as the character's first although its picture is unreadable, so a
  // damaged file doesn't start the character over.
  expect(await app.ask("isFirstUltraVideoAction")).toBe(false);
  await app.companions.files.saveTemplateFaceProject(templateSave("doll"));
  // The character stays listed and confirmed, with null for its cutout instead of an error for the
  // whole list.
  expect(await app.ask("getStoredVideoCharacters")).toMatchObject([{ cutoutDataUrl: null, isConfirmed: true }]);
});

// The task is left at "validating" with no verdict. Closing the window is what brings the
// notification, and it comes later than the close itself, so the test polls for it.
it("tells of a video whose check was cut short by closing the window", async () => {
  const app = await startVideoApp();
  await app.settled(await app.generate("one"));
  app.shell.windows.get("import")?.close();
  await expect.poll(app.notifications).toContain("Desktop idle action awaiting review");
});

describe("a damaged pack", () => {
  // Each row holds the damage and the names that the pack still has after the repair. A cut video
  // costs its own action alone; a manifest that is broken or gone costs the upload too, which
  // can't be fetched again.
  it.each<[string, (folder: string, actionId: string) => Promise<void>, string[]]>([
    ["a video cut short", (folder, actionId) => writeFile(join(folder, actionId, "source.mp4"), "cut"), ["Wave"]],
    ["a manifest that makes no sense", (folder) => writeFile(join(folder, "manifest.json"), "{"), []],
    ["nothing left", (folder) => rm(folder, { recursive: true }), []],
  ])("with %s is repaired, and gets its video back for nothing", async (_, damage, kept) => {
    const app = await startVideoApp();
    const task = await app.settled(await app.generate("one"));
    // The upload, the verdict and the "ready" status are written straight into the stores, so the
    // pack holds two actions and a completed task before the damage.
    await app.videos.pack.saveUploadedVideoAction("wave", uploadOf("Wave"));
    await app.videos.pack.finalizeVideoActionQuality(task.actionId, PASSED);
    await app.videos.tasks.updateVideoTask(task.jobId, () => ({ status: "ready" }));
    const folder = (await readdir(app.root, { recursive: true })).find((path) => path.endsWith("ultra-video-actions"))!;
    await damage(join(app.root, folder), task.actionId);

    await app.ask("repairUltraVideoActionPack");
    expect((await app.videos.pack.loadVideoActionPack()).actions.map(({ displayName }) => displayName)).toEqual(kept);
    // The repair moves even a completed task back to "paused" when its video is gone, so that it
    // can be resumed.
    expect(await app.settled(task)).toMatchObject({ status: "paused", issueCode: "ultra-video-result-lost" });
    // Resuming fetches the video of the order that was already paid, and the new copy has to be
    // checked again.
    expect((await app.settled(await app.ask("resumeUltraVideoTask", task.jobId))).status).toBe("validating");
    expect(cloud.paidItems()).toEqual(["video"]);
  });
});

describe("after the process has died", () => {
  // Returns while the cloud's answer is still held back, which leaves the task in the middle of a
  // step. Awaiting the runner here would block until the hold is released.
  async function generateUntil(app: VideoApp, hold: ReturnType<typeof held>) {
    const task = await app.generate("one");
    await hold.reached;
    return task;
  }

  // The keys are the statuses in which the process dies. Each way stops the task at the request
  // that it is waiting for in that status, and held() as a default value gives every call a hold
  // of its own.
  const WAYS_TO_STOP = {
    submitting(app: VideoApp, hold = held()) {
      cloud.failNext(hold);
      return generateUntil(app, hold);
    },
    generating(app: VideoApp, hold = held()) {
      cloud.failNextVideoFetch(hold);
      return generateUntil(app, hold);
    },
    // The first fetch passes without a fault and the second is held, which leaves the task at
    // "downloading" instead of "generating".
    downloading(app: VideoApp, hold = held()) {
      cloud.failNextVideoFetch("none", hold);
      return generateUntil(app, hold);
    },
    // Needs no hold, because a task rests at this status until its verdict.
    validating: async (app: VideoApp) => app.settled(await app.generate("one")),
  };

  // A process that dies while submitting can't know whether the order arrived, so the task fails
  // rather than being sent again. Later statuses go on with the order that exists and end at
  // "validating".
  it.each<[keyof typeof WAYS_TO_STOP, UltraVideoTaskStatus, string]>([
    ["submitting", "failed", "Video creation did not finish"],
    ["generating", "validating", "Desktop action generated"],
    ["downloading", "validating", "Desktop action generated"],
    ["validating", "validating", "Desktop idle action awaiting review"],
  ])("a %s task ends as %s, paid for once", async (left, status, notification) => {
    const app = await startVideoApp();
    const task = await WAYS_TO_STOP[left](app);
    // Makes sure that the stored status is the intended one before restart copies the folder;
    // otherwise a row could pass while testing another moment.
    expect((await app.videos.tasks.readVideoTask(task.jobId)).status).toBe(left);

    const next = await app.restart();
    const issueCode = status === "failed" ? "ultra-video-submission-uncertain" : null;
    expect(await next.settled(task)).toMatchObject({ status, issueCode });
    // The failed submission leaves no action in the pack; the others leave exactly one, so a
    // resumed download doesn't store its video twice.
    expect((await next.videos.pack.loadVideoActionPack()).actions).toHaveLength(issueCode ? 0 : 1);
    expect([cloud.paidItems(), next.notifications()[0]]).toEqual([["video"], notification]);
  });

  it("a video that is in the pack needs no cloud, and one that has passed reaches the desktop", async () => {
    const app = await startVideoApp();
    const task = await app.settled(await app.generate("one"));
    // Sets the record back to a moment when the video was already in the pack but the task didn't
    // know of it yet.
    await app.videos.tasks.updateVideoTask(task.jobId, () => ({ status: "downloading", resultActionId: null }));
    // With the cloud closed, reaching "validating" proves that the start used the stored video
    // instead of fetching it.
    await cloud.close();
    const second = await app.restart();
    expect((await second.settled(task)).status).toBe("validating");

    // Just the pack gets the verdict, and the task still says "validating". The third start has to
    // bring the two together and put the action on the desktop.
    await second.videos.pack.finalizeVideoActionQuality(task.actionId, PASSED);
    const third = await second.restart();
    expect([(await third.settled(task)).status, await third.defaultActionId()]).toEqual(["ready", task.actionId]);
  });
});

it("keeps the video of a submission that is canceled midway, and lets no companion take over meanwhile", async () => {
  const app = await startVideoApp();
  const submission = held();
  cloud.failNext(submission);
  const task = await app.generate("one");
  await submission.reached;
  // While the order is under way a switch of companion throws; the same call at the end of the
  // test must pass once the task has settled.
  expect(() => app.companions.petSwitch.assertPetSwitchAllowed()).toThrow("A new look is being made");
  // The order has already left, so canceling can't take it back. It pauses the task, which keeps
  // the paid video within reach.
  expect(await app.ask("cancelUltraVideoGeneration", "one")).toMatchObject({
    stopped: true,
    mode: "paused-after-submit",
  });

  // Not awaited yet, because the first answer is still held. Resuming has to cope with a
  // submission that is still open and not send a second one.
  const resumed = app.ask("resumeUltraVideoTask", task.jobId);
  submission.releaseLater();
  expect((await app.settled(await resumed)).status).toBe("validating");
  const statuses = app.pushed("onUltraVideoTaskUpdated").map((pushed) => (pushed as UltraVideoTask).status);
  // "submitting" occurs once, and "generating" follows the pauses directly: the resumed task went
  // on with the first order.
  expect(statuses.join(" ")).toBe("queued submitting paused paused generating downloading validating");
  expect(await app.ask("cancelUltraVideoGeneration", "one")).toMatchObject({ stopped: false, mode: "unchanged" });
  expect(cloud.paidItems()).toEqual(["video"]);
  app.companions.petSwitch.assertPetSwitchAllowed();
});

it("cancels a task that was not sent for nothing, and can order it anew", async () => {
  const app = await startVideoApp();
  // Creates the record without a runner, so the task is queued and nothing has been sent when the
  // cancel comes.
  const old = await app.videos.tasks.createVideoTask(orderOf("one"));
  expect(await app.ask("cancelUltraVideoGeneration", "one")).toMatchObject({ mode: "cancelled-before-submit" });
  expect(cloud.paid).toEqual([]);
  // The retry makes a second task with the same dedupeKey and reference hash. The old record stays
  // "cancelled", as the last expectation shows.
  const again = await app.settled(await app.ask("retryUltraVideoTask", old.jobId));
  expect(again).toMatchObject({
    status: "validating",
    dedupeKey: old.dedupeKey,
    referenceImageSha256: old.referenceImageSha256,
  });
  expect((await app.settled(old)).status).toBe("cancelled");
});

it("only pauses a paid task for the cloud's trouble, asks again at the next start, and fails one that the cloud has given up", async () => {
  const app = await startVideoApp();
  // Both faults are set before the order. The server error meets the first fetch and pauses the
  // task; the other one shows after the restart, when the same order is asked for again and turns
  // out to have failed for good.
  cloud.failNext("no-picture");
  cloud.failNextVideoFetch("server-error");
  const task = await app.generate("one");
  expect(await app.settled(task)).toMatchObject({ status: "paused", issueCode: "wan-video-service-unavailable" });
  const next = await app.restart();
  expect(await next.settled(task)).toMatchObject({ status: "failed", issueCode: "wan-video-content-rejected" });
  expect(cloud.paidItems()).toEqual(["video"]);
});

// Without a clear answer there is no order to ask for again, so the task fails under a code of its
// own instead of pausing as for a server error.
it("warns that a submission without a clear answer may have been billed", async () => {
  const app = await startVideoApp();
  cloud.failNext("endless-answer");
  expect(await app.settled(await app.generate("one"))).toMatchObject({
    status: "failed",
    issueCode: "ultra-video-submission-uncertain",
  });
});

it("pays for nothing that the pack has no room for, counting the videos on their way", async () => {
  const app = await startVideoApp();
  const refused = await app.settled(await app.generate("refused"));
  await app.ask("failUltraVideoTask", { jobId: refused.jobId, issueCode: "ultra-video-quality-failed" });
  // The refused video, 62 uploads and the task created next make 1 + 62 + 1 = 64 places, and the
  // order after them is turned away before anything is sent.
  for (let count = 0; count < 62; count++) await app.videos.pack.saveUploadedVideoAction(`a${count}`, uploadOf("a"));
  await app.videos.tasks.createVideoTask(orderOf("on-its-way"));
  await expect(app.generate("one", { sourceImageDataUrl: plainPicture("green") })).rejects.toThrow(
    "ultra-video-pack-full",
  );
  expect(cloud.paid).toHaveLength(1);

  // The place of a video that is discarded is free for the next one.
  await app.settled(await app.ask("retryUltraVideoTask", refused.jobId));
  // The retried video has taken the place of the refused one: 62 uploads and the new action are
  // 63, with the 64th place still kept for the task on its way.
  const { actions } = await app.videos.pack.loadVideoActionPack();
  expect([actions.length, actions.some(({ actionId }) => actionId === refused.actionId)]).toEqual([63, false]);
});

it("works with uploads alone when there is no key", async () => {
  vi.stubEnv("DASHSCOPE_API_KEY", "");
  const app = await startVideoApp();
  const upload = () => app.ask<UltraVideoAction>("saveUploadedUltraVideoAction", uploadOf("Wave"));
  expect(await app.ask("getUltraVideoCapability")).toMatchObject({ configured: false, region: null });
  await expect(app.generate("one")).rejects.toThrow("ultra-video-operation-failed");
  // An upload needs a character in the studio to belong to. The same call succeeds once the mother
  // is saved.
  await expect(upload()).rejects.toThrow("ultra-video-operation-failed");

  await app.ask("saveUltraVideoCharacterMother", motherOf("red"));
  const action = await upload();
  await app.finalize(action);
  expect(await app.defaultActionId()).toBe(action.actionId);
});

it("has a photo completed, runs a request once at a time, and tells when the picture of a canceled one comes", async () => {
  const { ask, pushed } = await startVideoApp();
  const request = {
    requestId: "r",
    sourceDataUrl: plainPicture("red"),
    subjectKind: "pet",
    cloudConsent: true,
    rightsConfirmed: true,
  };
  const generate = () => ask("generateUltraVideoFullBody", request);
  expect(await generate()).toMatchObject({ subjectKind: "pet", backgroundCompliant: true });

  const { requestId } = await ask<FullBodyReferenceResult>("generateUltraVideoFullBody", request);
  await ask("giveUpUltraVideoFullBody", requestId);
  const hold = held();
  cloud.failNext(hold);
  // The expectation is attached before the cancel, so the rejection has a handler at the moment it
  // comes.
  const canceled = expect(generate()).rejects.toThrow(/^qwen-request-cancelled$/);
  // The same requestId is still running, so a second call is refused instead of joining the first.
  await expect(generate()).rejects.toThrow("ultra-full-body-request-already-running");
  await hold.reached;
  // The first cancel stops the request; the second finds nothing left to stop and answers false.
  expect([
    await ask("cancelUltraVideoFullBodyGeneration", "r"),
    await ask("cancelUltraVideoFullBodyGeneration", "r"),
  ]).toEqual([true, false]);
  await canceled;
  // The caller has been rejected already, and the cloud's answer comes after that. The page is
  // told of the picture by its requestId, once.
  hold.release();
  await expect.poll(() => pushed("onUltraVideoFullBodyArrived", "import"), PATIENTLY).toEqual([requestId]);
});

it("leads from a notification to the studio of its own companion, though another has taken the desktop", async () => {
  const app = await startVideoApp();
  const { profiles } = app.companions;
  // Read before the second profile is made, because that one becomes the active companion.
  const maker = profiles.activePetId;
  await app.settled(await app.generate("one"));
  await app.call("pets", "createPetProfile", { name: "Other" });
  const { desk } = await import("../../../browser-desktop/host/desk-link");
  // Acts as a click on the first notice. It has to show the import window and also switch back to
  // the companion that ordered the video.
  desk.emit("notice", { noticeId: desk.state.notices[0]!.id, clicked: true });
  await vi.waitFor(() => expect(app.shell.windows.get("import")?.isVisible()).toBe(true));
  expect(profiles.activePetId).toBe(maker);
});

it("has the companion tell what the system doesn't show", async () => {
  const app = await startVideoApp();
  const { Notification } = await import("../../../browser-desktop/electron/notices");
  // A plain function, not an arrow, so that this is the notification being shown and the failure
  // is emitted on it. The text then has to come as the companion's speech.
  vi.spyOn(Notification.prototype, "show").mockImplementation(function (this: InstanceType<typeof Notification>) {
    this.emit("failed", {}, "Notifications are not allowed for this application");
  });
  await app.settled(await app.generate("one"));
  await expect
    .poll(() => app.pushed("onCompanionSpeech"))
    .toEqual([expect.stringContaining("Desktop action generated")]);
});
