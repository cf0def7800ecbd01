import { existsSync, readFileSync, rmSync, symlinkSync, writeFileSync } from "node:fs";
import { beforeEach, describe, expect, it, vi } from "vitest";
import { openStores, put } from "../../companions/main/stores.fixture";
import { PASSED } from "../records/video.fixture";
import { MAX_VIDEO_TASKS, type UltraVideoTask } from "../records/video-task";
import { motherOf, orderOf, plainPicture, uploadOf, videoStoresOf } from "./video-stores.fixture";

const readVideos = vi.hoisted(() => vi.fn());
vi.mock("node:fs", async (importReal) => {
  const real = await importReal<typeof import("node:fs")>();
  const createReadStream = (path: string) => {
    readVideos(path);
    return real.createReadStream(path);
  };
  return { ...real, createReadStream };
});
beforeEach(() => readVideos.mockClear());

async function open() {
  const { profiles, pathOf } = await openStores();
  return { ...videoStoresOf(profiles), pathOf };
}

const edit = (from: string, to: string) => (path: string) =>
  writeFileSync(path, readFileSync(path, "utf8").replace(from, to));

function replaceByLink(path: string): void {
  writeFileSync(`${path}.elsewhere`, readFileSync(path));
  rmSync(path);
  symlinkSync(`${path}.elsewhere`, path);
}

describe("the pack", () => {
  it.each<readonly [string, (path: string) => void, string]>([
    ["wave/source.mp4", edit("wave", "wove"), "manifest-asset-mismatch"],
    ["wave/source.mp4", rmSync, "manifest-asset-mismatch"],
    ...(process.platform === "win32" ? [] : [["wave/source.mp4", replaceByLink, "manifest-asset-mismatch"] as const]),
    ["manifest.json", edit("hobnest-asset:", "https:"), "manifest-asset-mismatch"],
    ["manifest.json", edit("ultra-video-primary", "another"), "pack-identity-mismatch"],
    ["manifest.json", edit('"schemaVersion": 1', '"schemaVersion": 2'), "manifest-invalid"],
    ["manifest.json", edit("{", ""), "manifest-invalid"],
  ])("refuses all work after harm to %s (%#), and leaves its manifest alone", async (name, harm, code) => {
    const { pack, pathOf } = await open();
    await pack.saveUploadedVideoAction("wave", uploadOf("wave"));
    harm(pathOf("ultra-video-actions", name));
    const manifest = () => readFileSync(pathOf("ultra-video-actions/manifest.json"), "utf8");
    const before = manifest();

    await expect(pack.loadVideoActionPack()).rejects.toThrow(`ultra-video-${code}`);
    await expect(pack.saveUploadedVideoAction("spin", uploadOf("spin"))).rejects.toThrow(`ultra-video-${code}`);
    expect(manifest()).toBe(before);
  });

  it.each([
    ["WAVE", {}, "action-id-collision"],
    ["manifest.json", {}, "action-id-collision"],
    ["../spin", {}, "invalid-action"],
    ["spin", { fileName: "clip.mov" }, "invalid-original-file-name"],
    ["spin", { videoData: Buffer.from("RIFF and so forth") }, "source-format-mismatch"],
    ["spin", { trimStartSeconds: 18, trimEndSeconds: 20.005 }, "invalid-action"],
  ])("refuses to save %s %o", async (actionId, changes, code) => {
    const { pack } = await open();
    const wave = await pack.saveUploadedVideoAction("wave", uploadOf("wave", { fileName: "CLIP.MP4" }));
    await expect(pack.saveUploadedVideoAction(actionId, uploadOf("spin", changes))).rejects.toThrow(
      `ultra-video-${code}`,
    );
    expect((await pack.loadVideoActionPack()).actions).toEqual([wave]);
  });

  it("keeps saves in call order, takes the shortest trim, and finalizes once", async () => {
    const { pack } = await open();
    const shortest = uploadOf("b", { trimStartSeconds: 8.3, trimEndSeconds: 8.6 });
    void pack.saveUploadedVideoAction("a", uploadOf("a"));
    void pack.saveUploadedVideoAction("b", shortest);
    await pack.finalizeVideoActionQuality("a", PASSED);

    expect((await pack.loadVideoActionPack()).actions).toMatchObject([
      { actionId: "a", quality: PASSED },
      { actionId: "b", durationSeconds: 0.3, quality: { status: "pending" } },
    ]);
    await expect(pack.finalizeVideoActionQuality("a", PASSED)).rejects.toThrow("ultra-video-quality-already-finalized");
    await expect(pack.finalizeVideoActionQuality("c", PASSED)).rejects.toThrow("ultra-video-action-not-found");
  });
});

it("reads the videos once, and at the next start only what has been touched", async () => {
  const { root, profiles, pathOf } = await openStores();
  const { pack } = videoStoresOf(profiles);
  for (const name of ["wave", "spin"]) await pack.saveUploadedVideoAction(name, uploadOf(name));
  const before = await pack.loadVideoActionPack();
  expect(readVideos).toHaveBeenCalledTimes(2);

  const wave = pathOf("ultra-video-actions/wave/source.mp4");
  writeFileSync(wave, readFileSync(wave));
  const next = videoStoresOf((await openStores(root)).profiles).pack;
  expect(await next.loadVideoActionPack()).toEqual(before);
  expect(readVideos.mock.calls.slice(2)).toEqual([[wave]]);
  await next.repairVideoActionPack();
  expect(readVideos).toHaveBeenCalledTimes(5);
});

describe("the tasks", () => {
  it("knows a request by its id for good, and by its content while it is open", async () => {
    const { tasks } = await open();
    const { jobId } = await tasks.createVideoTask(orderOf("wave"));
    const jobOf = async (requestId: string) => (await tasks.createVideoTask({ ...orderOf("wave"), requestId })).jobId;
    await tasks.updateVideoTask(jobId, () => ({ status: "paused" }));
    expect(await jobOf("again")).toBe(jobId);
    await tasks.updateVideoTask(jobId, () => ({ status: "cancelled" }));
    expect(await jobOf("wave")).toBe(jobId);
    expect(await jobOf("again")).not.toBe(jobId);
    await expect(tasks.updateVideoTask(jobId, () => ({ status: "generating" }))).rejects.toThrow("invalid-transition");
  });

  it("makes room by dropping the oldest finished task, but never an open one or the character's first", async () => {
    const { tasks, pathOf } = await open();
    const seed = await tasks.createVideoTask(orderOf("seed"));
    const stored = Array.from(
      { length: MAX_VIDEO_TASKS },
      (_, index): UltraVideoTask => ({ ...seed, jobId: `j${index}`, requestId: `r${index}` }),
    );
    const ready = { status: "ready", resultActionId: seed.actionId };
    Object.assign(stored[0]!, ready, { firstCreation: true });
    Object.assign(stored[2]!, ready, { jobId: seed.jobId });
    put(pathOf("ultra-video-tasks/tasks.json"), { schemaVersion: 1, tasks: stored });

    await tasks.createVideoTask(orderOf("new"));
    const kept = (await tasks.listVideoTasks()).map(({ requestId }) => requestId);
    expect(["r0", "r1", "r2", "new"].filter((id) => kept.includes(id))).toEqual(["r0", "r1", "new"]);
    expect(existsSync(pathOf("ultra-video-tasks", seed.jobId))).toBe(false);
    await expect(tasks.createVideoTask(orderOf("newer"))).rejects.toThrow("ultra-video-task-limit-reached");
  });

  it("notices a damaged picture, and leaves a damaged index alone until it is repaired", async () => {
    const { tasks, pathOf } = await open();
    const task = await tasks.createVideoTask(orderOf("wave"));
    put(pathOf("ultra-video-tasks", task.jobId, "source-image.bin"), "another picture");
    await expect(tasks.readSourceImage(task)).rejects.toThrow("ultra-video-task-source-corrupt");
    const index = pathOf("ultra-video-tasks/tasks.json");
    for (const [damaged, kept] of [
      [JSON.stringify({ schemaVersion: 1, tasks: [task, { ...task, status: "lost" }] }), [task]],
      ["{", []],
    ] as const) {
      put(index, damaged);
      await expect(tasks.createVideoTask(orderOf("spin"))).rejects.toThrow("ultra-video-task-index-invalid");
      expect(readFileSync(index, "utf8")).toBe(damaged);
      await tasks.repairVideoTasks();
      expect(await tasks.listVideoTasks()).toEqual(kept);
    }
  });
});

it("keeps a former character for its videos, and brings it back whole", async () => {
  const { mothers } = await open();
  const red = await mothers.saveCharacterMother({ ...motherOf("red"), sourceDataUrl: plainPicture("gray") });
  const blue = await mothers.saveCharacterMother(motherOf("blue"), true);
  expect(await mothers.readFormerCharacter(red.cutoutSha256)).toEqual(red);
  await mothers.saveCharacterMother((await mothers.readFormerCharacter(red.cutoutSha256))!);
  expect(await mothers.readCharacterMother()).toEqual(red);
  expect(await mothers.readFormerCharacter(blue.cutoutSha256)).toBeNull();
});

it("keeps the character's pictures as one set", async () => {
  const { mothers, pathOf } = await open();
  for (const pictures of [
    { ...motherOf("red"), sourceDataUrl: plainPicture("gray"), isPaid: true },
    motherOf("blue"),
  ]) {
    await mothers.saveCharacterMother(pictures);
    expect(await mothers.readCharacterMother()).toMatchObject(pictures);
  }
  const inFolder = (name: string) => pathOf("ultra-video-tasks/character-mother", name);
  vi.spyOn(console, "warn").mockImplementationOnce(() => {});
  put(inFolder("green-frame.png"), "another picture");
  expect(await mothers.readCharacterMother()).toMatchObject({ cutoutDataUrl: plainPicture("blue") });
  const cutout = inFolder("cutout.png");
  put(cutout, "another picture");
  await expect(mothers.readCharacterMother()).rejects.toThrow("ultra-video-character-mother-corrupt");
  rmSync(cutout);
  expect(await mothers.readCharacterMother()).toBeNull();
});
