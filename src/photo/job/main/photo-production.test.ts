import { existsSync, readFileSync } from "node:fs";
import { join } from "node:path";
import { beforeEach, expect, it, onTestFinished, vi } from "vitest";
import { connectToCloud } from "../../../../services/cloud/stand-in.fixture";
import { drawPerson } from "../../../../tools/drawn/person";
import { startMainProcess } from "../../../app/main/main-process.fixture";
import { PHOTO_ACTION_PACK_ACTIONS } from "../../../character/photo/photo-actions";
import { validateSpritePack } from "../../../character/sprites/sprite-pack";
import { toPngDataUrl } from "../../../companions/files/main/data-url";
import { put, rigNamed, TEMPLATE_ID, treeOf } from "../../../companions/main/stores.fixture";
import type { PackState } from "../packs";
import type { PhotoProductionJob } from "../photo-job";

const PATIENTLY = { timeout: 90_000 };
/**
 * Both pictures show the same drawn person, and just the cut-out lacks a background. Sharing them
 * between tests also makes the appearance hash the same from job to job.
 */
const PHOTOS = {
  originalDataUrl: toPngDataUrl(drawPerson(0, { scale: 0.1 })),
  cutoutDataUrl: toPngDataUrl(drawPerson(0, { scale: 0.1, background: "none" })),
};
const EVERY_ACTION = PHOTO_ACTION_PACK_ACTIONS.map((id) => `action:${id}`);

const ACTIONS_ONLY = { HOBNEST_PHOTO_PROVIDER_URL: "" };
/**
 * With a model name that is not supported there is no client for action pictures, and
 * PhotoProduction reads the keyframe settings only in that case.
 */
const KEYFRAMES_ONLY = { ...ACTIONS_ONLY, HOBNEST_PHOTO_IMAGE_MODEL: "none of ours" };
const PROVIDER_ONLY = { DASHSCOPE_API_KEY: "" };

beforeEach(() => {
  vi.spyOn(console, "warn").mockImplementation(() => {});
});

/**
 * A fault that holds a request until open is called. It opens by itself when the test finishes, so
 * that a request left hanging cannot block the cleanup.
 */
function gate() {
  let open = () => {};
  const opened = new Promise<void>((resolve) => (open = resolve));
  onTestFinished(() => open());
  return { until: () => opened, open };
}

/**
 * Without a root it starts afresh; with the root of an earlier process it takes over the files
 * that one left.
 */
async function startOn(root?: string) {
  const main = await startMainProcess({ root });
  const { whenQueuesAreIdle } = await import("../../../shell/main/store/ordered-queue");
  const ask = (method: string, payload?: unknown) =>
    main.call("import", method, payload) as Promise<PhotoProductionJob>;
  const job = () => ask("getPhotoProductionJob");
  // Taken once at the start, so after a switch of companions it still points to the folder of the
  // first one.
  const folder = main.companions.profiles.activeStorageRoot();
  // Nothing may still write when the folder is removed.
  onTestFinished(async () => {
    // Cancelling may fail when a test has broken the job, and that must not keep the cleanup from
    // waiting for the queues.
    await ask("cancelPhotoProduction").catch(() => {});
    await whenQueuesAreIdle();
  });
  return {
    ...main,
    ask,
    job,
    folder,
    consent: () => ask("resumePhotoProduction", { withConsent: true }),
    assetOf: ({ jobId }: PhotoProductionJob, path: string) => join(folder, "photo-production-assets", jobId, path),
    // Polls until the pack has the state, then reads the job once more so that the caller can
    // check the other fields.
    async packReaches(state: PackState, pack: "photoActionPack" | "wanKeyframePack" = "photoActionPack") {
      await expect.poll(async () => (await job())[pack].state, PATIENTLY).toBe(state);
      return (await job())[pack];
    },
    /** Opens the progress panel, and waits for all that this sets going in the stores. */
    async look() {
      await ask("resumePhotoProduction");
      await whenQueuesAreIdle();
      return job();
    },
  };
}

async function begin(env: Record<string, string>) {
  const cloud = await connectToCloud();
  // Stubbed after the cloud is connected, so that these values have the last word, and before the
  // process starts and reads them.
  for (const [name, value] of Object.entries(env)) vi.stubEnv(name, value);
  const main = await startOn();
  return { cloud, main, begun: await main.ask("beginPhotoProduction", PHOTOS) };
}

it("makes the cut-out the companion, replaces an earlier job, and sends nothing before the user agrees", async () => {
  const { cloud, main, begun } = await begin({});
  await main.call("pet", "saveRigDocument", rigNamed("fitted"));
  expect((await main.job()).localRigPreparedAt).not.toBeNull();
  const jpeg = "data:image/jpeg;base64,/9j/";
  await expect(main.ask("beginPhotoProduction", { ...PHOTOS, cutoutDataUrl: jpeg })).rejects.toThrow(
    "Photo cutout must be a PNG",
  );

  const second = await main.ask("beginPhotoProduction", PHOTOS);
  // The same photos give the same appearance hash but a new job id, so the second job cannot be
  // confused with the first.
  expect([second.appearanceHash, second.jobId === begun.jobId]).toEqual([begun.appearanceHash, false]);
  // The asset folder holds the second job alone, which shows that the files of the first were
  // removed. The empty name stands for the job's own folder.
  expect(treeOf(join(main.folder, "photo-production-assets"))).toEqual(
    ["", "source-cutout.png", "source-original.png"].map((name) => join(second.jobId, name)),
  );
  expect([await main.call("pet", "getRigDocument"), main.pushed("onUpdatePetImage").at(-1)]).toEqual([
    null,
    PHOTOS.cutoutDataUrl,
  ]);

  const job = await (await startOn(main.root)).look();
  expect(job).toMatchObject({
    photoActionPack: { state: "queued", estimatedUsd: 0.229368 },
    wanKeyframePack: { state: "not-configured" },
  });
  // Looking at the job after a restart has queued the pack, but no agent has made an attempt and
  // nothing was paid.
  expect([job.agents[1]!.attemptCount, cloud.paid]).toEqual([0, []]);
});

it("keeps what a failure half way left, and asks for the missing actions only, and only when the user does", async () => {
  const { cloud, main, begun } = await begin(ACTIONS_ONLY);
  // The fourth request is refused unpaid, and the seventh is paid for but brings a JPEG where a
  // PNG is needed. That leaves six usable actions of eight.
  cloud.failNext("none", "none", "none", "rate-limited", "none", "none", "jpeg");
  // Two consents and a look at the same time must share one run. If they did not, some actions
  // would show up twice among the paid items.
  await Promise.all([main.consent(), main.consent(), main.look()]);
  expect(await main.packReaches("partial")).toMatchObject({ completed: 6, issueCode: "qwen-rate-limited" });
  expect(cloud.paidItems()).toEqual(EVERY_ACTION.filter((item) => item !== "action:crouch"));

  const restarted = await startOn(main.root);
  expect((await restarted.look()).photoActionPack.state).toBe("partial");
  const partialUrl = await restarted.call("pet", "getPhotoActionPackUrl");
  expect(partialUrl).toContain(`hobnest-asset://photo-action/${begun.jobId}/photo-actions/manifest.json`);

  // Holds the first of the new purchases, so that the next lines can see that the partial pack
  // keeps its address while the run is under way.
  const held = gate();
  cloud.failNext(held);
  await restarted.consent();
  expect(await restarted.call("pet", "getPhotoActionPackUrl")).toBe(partialUrl);
  held.open();
  expect(await restarted.packReaches("complete")).toMatchObject({ completed: 8, issueCode: null });
  // The first run paid for seven items, so what follows them belongs to the second: the refused
  // crouch, and sit, whose JPEG could not be used.
  expect(cloud.paidItems().slice(7)).toEqual(["action:crouch", "action:sit"]);
  // The revision in the address follows the number of artifacts, so the grown pack has a new
  // address and a page reads the manifest again.
  expect(await restarted.call("pet", "getPhotoActionPackUrl")).not.toBe(partialUrl);

  const { actions } = validateSpritePack(
    JSON.parse(readFileSync(main.assetOf(begun, "photo-actions/manifest.json"), "utf8")),
  );
  expect(Object.keys(actions)).toEqual(PHOTO_ACTION_PACK_ACTIONS);
  // One digit of precision accepts a difference below 0.05, so the anchor may lie between about
  // 0.88 and 0.98.
  expect(actions.idle!.frames[0]!.anchor.y).toBeCloseTo(0.93, 1);
});

it("goes on in its own companion's folder after a switch, while an imported copy waits for consent", async () => {
  const { cloud, main, begun } = await begin(ACTIONS_ONLY);
  const held = gate();
  // The first picture is held across the switch and the seven others fail, so exactly one action
  // can be completed.
  cloud.failNext(held, ...Array(7).fill("server-error"));
  await main.consent();
  await expect.poll(cloud.paidItems, PATIENTLY).toHaveLength(1);

  const { profiles, petSwitch } = main.companions;
  const { exportProfileBackup } = await import("../../../companions/backup/main/backup-export");
  const { importProfileBackup } = await import("../../../companions/backup/main/backup-import");
  const backup = await exportProfileBackup(profiles, profiles.activePetId, main.root);
  await petSwitch.switchBy(() => importProfileBackup(profiles, backup));
  held.open();
  // Read from disk, because the channels answer for the active companion, which after the switch
  // is the imported copy.
  const storedPack = () =>
    JSON.parse(readFileSync(join(main.folder, "photo-production-job.json"), "utf8")).photoActionPack;
  await expect.poll(storedPack, PATIENTLY).toMatchObject({ state: "partial", completed: 1 });
  expect(existsSync(main.assetOf(begun, "photo-actions/idle.png"))).toBe(true);

  // The copy starts with no completed action and waits for consent, so importing a backup cannot
  // spend money by itself.
  expect(await main.look()).toMatchObject({ awaitsConsent: true, photoActionPack: { state: "queued", completed: 0 } });
  expect(cloud.paid).toHaveLength(1);
});

type Main = Awaited<ReturnType<typeof startOn>>;

it.each<[string, (main: Main) => Promise<unknown>]>([
  ["canceled", (main) => main.ask("cancelPhotoProduction")],
  [
    "dropped by a commit",
    (main) => main.companions.files.commitPhotoRig({ picture: Buffer.from("new"), document: rigNamed("new") }),
  ],
])("stops buying, and leaves no file, when it is %s", async (_name, end) => {
  const { cloud, main } = await begin(ACTIONS_ONLY);
  const signals: AbortSignal[] = [];
  // Requests never get an answer here and end only by their signal, so the test shows that the
  // abort itself reaches the purchase under way.
  vi.spyOn(main.shell.http, "request").mockImplementation((_url, { signal }) => {
    signals.push(signal!);
    return new Promise((_, reject) => signal!.addEventListener("abort", reject));
  });
  await main.consent();
  await expect.poll(() => signals, PATIENTLY).toHaveLength(1);
  await end(main);
  // There is still one signal, now aborted, so no further request followed the first. Looking
  // again does not bring the job back.
  expect([await main.look(), signals.map(({ aborted }) => aborted), cloud.paid]).toEqual([null, [true], []]);
  expect(treeOf(main.folder).filter((path) => path.startsWith("photo-production"))).toEqual([]);
});

it.each(["video", "template"] as const)(
  "buys nothing more for a %s character, and keeps what is paid for",
  async (kind) => {
    const { cloud, main, begun } = await begin(ACTIONS_ONLY);
    const held = gate();
    // The first purchase is under way when the character changes. It may finish and is kept, while
    // the actions after it are no longer bought.
    cloud.failNext(held);
    await main.consent();
    await expect.poll(cloud.paidItems, PATIENTLY).toHaveLength(1);
    const { createTemplateFaceCharacterProject, createUltraVideoCharacterProject } = await import(
      "../../../character/project/project-creators"
    );
    const now = new Date();
    await main.companions.files.writeCharacterProject(
      kind === "template"
        ? createTemplateFaceCharacterProject({ now, templateId: TEMPLATE_ID })
        : createUltraVideoCharacterProject({ now, defaultActionId: "idle" }),
    );
    held.open();
    expect(await main.packReaches("cancelled")).toMatchObject({ completed: 1 });
    expect(existsSync(main.assetOf(begun, "photo-actions/idle.png"))).toBe(true);
    // A restart followed by a look must not take up the cancelled pack again.
    expect((await (await startOn(main.root)).look()).photoActionPack.state).toBe("cancelled");
    expect(cloud.paid).toHaveLength(1);
  },
);

it("takes a job whose id leads out of its folder for none", async () => {
  const { main, begun } = await begin(ACTIONS_ONLY);
  // Joined to the asset folder, this id would lead above the companion's own folder. The job has
  // to read as absent, and cancelling must delete nothing, which the surviving pet image shows.
  put(join(main.folder, "photo-production-job.json"), { ...begun, jobId: "../.." });
  expect([await main.job(), await main.ask("cancelPhotoProduction")]).toEqual([null, false]);
  expect(existsSync(join(main.folder, "pet-image.png"))).toBe(true);
});

it("says so when there is nothing to consent to", async () => {
  const { main, begun } = await begin({ ...ACTIONS_ONLY, ...PROVIDER_ONLY });
  expect([begun.photoActionPack.state, begun.agents[1]!.state]).toEqual(["not-configured", "waiting-service"]);
  await expect(main.consent()).rejects.toThrow("qwen-not-configured");
});

it("buys keyframes where no action pack can be bought, and does not repeat a request that was cut short", async () => {
  const { cloud, main, begun } = await begin(KEYFRAMES_ONLY);
  // The gate is never opened by the test, so for the first process the request has no outcome when
  // the second one starts.
  cloud.failNext(gate());
  await main.consent();
  await expect.poll(cloud.paidItems, PATIENTLY).toEqual(["keyframes"]);

  const restarted = await startOn(main.root);
  // The unfinished request comes back as "queued" and waiting for consent, because the restart
  // cannot simply send a paid request again.
  expect(await restarted.look()).toMatchObject({ awaitsConsent: true, wanKeyframePack: { state: "queued" } });
  await restarted.consent();
  expect((await restarted.packReaches("complete", "wanKeyframePack")).completed).toBe(6);
  // Six pictures and the manifest.
  expect(treeOf(main.assetOf(begun, "wan-keyframes"))).toHaveLength(7);
  // One is the request that was cut short, the other the one the user agreed to after the restart.
  expect(cloud.paid).toHaveLength(2);
});

it.each([
  ["unauthorized", "wan-api-request-failed"],
  ["endless-answer", "wan-response-too-large"],
  ["no-picture", "wan-no-images-returned"],
  ["endless-picture", "wan-invalid-image"],
] as const)("fails the keyframes for %s", async (fault, issueCode) => {
  const { cloud, main } = await begin(KEYFRAMES_ONLY);
  cloud.failNext(fault);
  await main.consent();
  // Each fault strikes at another step: the status, the size of the answer, its list of addresses
  // and the download of a picture.
  expect(await main.packReaches("failed", "wanKeyframePack")).toMatchObject({ issueCode });
});

it("takes three agents through the remote provider, each with what the earlier ones made", async () => {
  const { cloud, main, begun } = await begin(PROVIDER_ONLY);
  await main.consent();
  await expect
    .poll(async () => (await main.job()).agents[4], PATIENTLY)
    .toMatchObject({ id: "rig-binding", state: "waiting-service" });
  const { agents, previousPercent } = await main.job();
  expect([previousPercent, cloud.paid.length]).toEqual([38, 3]);
  // The third request carries files of both earlier agents, so the results are handed on and not
  // just stored.
  expect(cloud.paid[2]!.body).toMatchObject({
    idempotencyKey: `${begun.jobId}:part-decomposition:1`,
    dependencyFields: expect.arrayContaining([
      "dependency.identity-lock.identity-face.png",
      "dependency.view-synthesis.view-back.png",
    ]),
  });
  expect(existsSync(main.assetOf(begun, `${agents[3]!.artifactDirectory}/parts/part-26.png`))).toBe(true);
});

it("has an agent wait for a provider that is busy, and counts a rejection when an artifact is missing", async () => {
  const { cloud, main } = await begin(PROVIDER_ONLY);
  cloud.failNext("rate-limited", "no-picture");
  await main.consent();
  // Looks through every job pushed so far, since these states are passing and a poll of the
  // current job could miss them. The slice takes the agents at positions 1 and 2.
  const outcomes = () =>
    (main.pushed("onPhotoProductionUpdated") as PhotoProductionJob[]).flatMap(({ agents }) => agents.slice(1, 3));
  // A busy provider leaves the count of rejections at 0, while an answer without its picture
  // raises it to 1 and puts the agent back in the queue.
  await expect.poll(outcomes, PATIENTLY).toEqual(
    expect.arrayContaining([
      expect.objectContaining({ state: "waiting-service", qaFailureCount: 0, issueCodes: ["provider-rate-limited"] }),
      expect.objectContaining({
        state: "queued",
        qaFailureCount: 1,
        issueCodes: [expect.stringMatching(/^provider-missing-[a-z-]+-png$/)],
      }),
    ]),
  );
});

it("drops the job with the picture that it was made for", async () => {
  const { main, begun } = await begin({});
  await main.ask("savePetImage", PHOTOS.originalDataUrl);
  // The path "." stands for the job's asset folder itself, so this checks that the folder is gone
  // along with the job.
  expect([await main.job(), existsSync(main.assetOf(begun, "."))]).toEqual([null, false]);
});
