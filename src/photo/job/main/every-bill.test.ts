// Counts every bill while lines break, disks refuse and processes end: nothing is paid for twice, and nothing paid is lost.
import { cpSync } from "node:fs";
import { join } from "node:path";
import { beforeEach, describe, expect, it, onTestFinished, vi } from "vitest";
import { Counter } from "../../../../services/cloud/counter";
import { BrokenConnection, type Fault } from "../../../../services/cloud/faults";
import { photoProviderRoutes } from "../../../../services/cloud/photo-provider";
import { toPngDataUrl } from "../../../companions/files/main/data-url";
import { openStores } from "../../../companions/main/stores.fixture";
import type { BridgeOf } from "../../../shell/channel-table";
import { type Failure, toFailure } from "../../../shell/failure";
import { type Fetch, HttpClient } from "../../../shell/main/http-client";
import { disk, FAULTS } from "../../../shell/main/store/faulty-disk.fixture";
import { temporaryFolder } from "../../../shell/main/store/store.fixture";
import type { standardPoseChannels } from "../../cloud/channels";
import { resolveImageProviderConfig } from "../../cloud/image-config";
import { DiagnosticLog } from "../../cloud/main/diagnostic-log";
import { ImageClient } from "../../cloud/main/image-client";
import { OrderBook } from "../../cloud/main/order-book";
import { pictureWork } from "../../cloud/main/picture-work";
import { encodePngRgba } from "../../cloud/main/png-codec";
import { standardPoseHandlers } from "../../cloud/main/standard-pose-handlers";
import type { StandardPoseRequest } from "../../cloud/standard-pose";
import { KEYFRAME_ROLES, type KeyframePack, type PhotoActionPack, withActionArtifact } from "../packs";
import { HASH, NEW_JOB } from "../photo-job.fixture";
import { grantConsent, reviewPhotoJob } from "../resumption";
import { PHOTO_PROVIDER_PATH } from "../service-configs";
import { ActionPackRun } from "./action-pack-run";
import { JobRunner } from "./job-runner";
import { encodePhotoJob, PhotoJobStore } from "./job-store";
import { runKeyframePackGeneration } from "./keyframe-run";

// Vitest lifts this mock above the imports, so the stores and the order book get the wrapped
// functions too. The fixture is loaded inside the factory because no static import is ready by
// then. `cpSync` comes from `node:fs`, which stays real, so copying a folder is neither counted
// nor refused.
vi.mock("node:fs/promises", async (real) =>
  (await import("../../../shell/main/store/faulty-disk.fixture")).faultyFiles(await real()),
);
vi.mock("../../cloud/main/picture-thread", () => import("../../cloud/main/picture-thread.fixture"));
// The pauses between two tries.
vi.mock("node:timers/promises", () => ({ setTimeout: async () => {} }));

beforeEach(() => {
  vi.spyOn(console, "warn").mockImplementation(() => {});
});

/**
 * 8 × 8 pixels of 4 channels make the 256 bytes, all 255: an opaque white square.
 */
const PICTURE = await encodePngRgba({ width: 8, height: 8, pixels: new Uint8Array(256).fill(255) });
const PUBLIC = join(import.meta.dirname, "../../../../public");

/** The image service without a network, and with a picture of a few bytes. */
function openCloud() {
  const counter = new Counter();
  // A POST is an order and goes through `sell`, which does the billing; anything else is a
  // download, whose id is the last part of its address. One sale answers with a picture per
  // keyframe role, so the same answer serves a single pose and the whole keyframe order.
  const answer = (request: Request) =>
    request.method === "POST"
      ? counter.sell(request, { item: "picture", body: null }, () =>
          Response.json({
            output: {
              choices: KEYFRAME_ROLES.map(() => ({
                image: counter.publish(request, () => new Response(new Uint8Array(PICTURE))),
              })),
            },
          }),
        )
      : counter.routes["GET /files/:id"]!(request, request.url.split("/").at(-1)!);
  // The client gets this function in place of the network. A broken connection has to look like
  // the `TypeError` with which the platform's fetch rejects, or the client would not take it for a
  // line failure. Other errors pass unchanged, so that a mistake in the test's own service is not
  // mistaken for one.
  const fetch: Fetch = async (url, init) => {
    try {
      return await answer(new Request(url, init));
    } catch (error) {
      throw error instanceof BrokenConnection ? new TypeError("fetch failed") : error;
    }
  };
  const config = resolveImageProviderConfig({
    DASHSCOPE_API_KEY: counter.apiKey,
    HOBNEST_QWEN_IMAGE_API_URL: "https://127.0.0.1/orders",
  })!;
  return { counter, config, http: new HttpClient(fetch) };
}
type Cloud = ReturnType<typeof openCloud>;

/** A start of the application on a user-data folder. */
async function start(root: string, { config, http }: Cloud) {
  // Everything is opened anew, so a second start on the same root knows only what the first left
  // on disk, including the order book in `paid-orders`. The bills live in the cloud object and
  // outlast a start.
  const { profiles, files } = await openStores(root);
  const client = new ImageClient(http, config, new OrderBook(() => join(root, "paid-orders")));
  let pack: PhotoActionPack | undefined;
  // Keeps the pack as the windows were last told of it. A change stored with `tellsAnyway` reaches
  // this callback even when the disk refuses it, so `makePack` can return a state that the file
  // does not have.
  const store = new PhotoJobStore(profiles.folderOf(profiles.activePetId), (job) => {
    pack = job?.photoActionPack;
  });
  const services = { hasProvider: false, actions: client.config, keyframes: null };
  const signal = new AbortController().signal;

  /** Goes on with the pack as the next start does, or as the user's click on the paid button. */
  async function makePack({ withConsent }: { withConsent: boolean }) {
    // Follows `JobRunner.resume`: review first, then consent. The `false` says that no pack run is
    // alive, which holds because each call awaits its run to the end.
    const job = await store.change((stored, at) => {
      const reviewed = reviewPhotoJob(stored, services, false, at);
      return { job: withConsent ? grantConsent(reviewed, services) : reviewed };
    });
    // Without consent, only a pack that was agreed to earlier goes on. One that still awaits
    // consent is returned as reviewed, and nothing is ordered.
    if (job?.photoActionPack.state === "queued" && !job.awaitsConsent)
      await new ActionPackRun(store, job, client, { signal, mayBuy: () => true }).run();
    return pack;
  }

  /** The same for the keyframes, which are one order. */
  async function makeKeyframes({ withConsent }: { withConsent: boolean }) {
    const keyframes = { ...config, apiKey: config.apiKey, endpoint: config.endpoint };
    const keyframeServices = { hasProvider: false, actions: null, keyframes };
    const job = await store.change((stored, at) => {
      const reviewed = reviewPhotoJob(stored, keyframeServices, false, at);
      return { job: withConsent ? grantConsent(reviewed, keyframeServices) : reviewed };
    });
    if (job?.wanKeyframePack.state === "queued" && !job.awaitsConsent)
      await runKeyframePackGeneration(store, job, { http, orders: client.orders, config: keyframes }, signal);
    // Read back from the disk, unlike the result of `makePack`, so this is what a next start would
    // find.
    return (await store.readPhotoProductionJob())?.wanKeyframePack;
  }

  const cloud = {
    client,
    settingFault: null,
    orders: client.orders,
    // Runs the work at once with the one client. The ids are ignored and the signal never aborts,
    // so a failure seen by a test comes from the line, the disk or the picture work, not from a
    // cancellation.
    request: <Result>(
      _id: string,
      _twice: string,
      work: (client: ImageClient, signal: AbortSignal) => Promise<Result>,
    ) => work(client, signal),
    cancel: () => false,
    tellOfLate: () => {},
  };
  const handlers = standardPoseHandlers(cloud, new DiagnosticLog(() => root), PUBLIC);
  // The tests call the handlers as the page would call its bridge. The cast goes through
  // `unknown`, so the compiler does not check that the two agree.
  const poses = handlers as unknown as BridgeOf<typeof standardPoseChannels>;
  return { files, orders: client.orders, makePack, makeKeyframes, poses };
}

/** All but one of the poses are there. */
async function beginPack(root: string, cloud: Cloud) {
  const { files } = await start(root, cloud);
  const bounds = { x: 0, y: 0, width: 1, height: 1 };
  // These seven leave `lieSleep` as the one pose to buy, which is why the tests below can allow
  // exactly one bill. The poses exist in the job document only; of the files, just the two source
  // pictures are saved.
  const photoActionPack = (["idle", "walk", "run", "crouch", "kneel", "crawl", "sit"] as const).reduce(
    (pack, actionId) =>
      withActionArtifact(pack, {
        actionId,
        fileName: `${actionId}.png`,
        sha256: HASH,
        byteLength: 1,
        contentBounds: bounds,
      }),
    NEW_JOB.photoActionPack,
  );
  await files.savePhotoWithJob(
    PICTURE,
    encodePhotoJob({ ...NEW_JOB, photoActionPack }),
    new Map(["source-cutout.png", "source-original.jpg"].map((name) => [`${NEW_JOB.jobId}/${name}`, PICTURE])),
  );
}

const POSE: StandardPoseRequest = {
  requestId: "request-1",
  sourceDataUrl: toPngDataUrl(PICTURE),
  species: "human",
  facing: "front",
};

type App = Awaited<ReturnType<typeof start>>;
/**
 * Turns a rejection into its failure and a success into null, so that `toMatchObject` also fails
 * when the work unexpectedly succeeds. It takes work already begun: what throws before returning a
 * promise is not caught here.
 */
const failureOf = (work: unknown) => Promise.resolve(work).then(() => null, toFailure) as Promise<Failure | null>;

describe("on a line that breaks", () => {
  // The columns are the fault, the bills, and whether the client must say that money may be gone.
  // A lost order costs nothing, but from this side it looks just like a lost answer, so both are
  // unclear. A rate limit is a plain refusal, and leaves no doubt.
  it.each<[Fault, number, boolean]>([
    ["lost-order", 0, true],
    ["lost-answer", 1, true],
    ["half-answer", 1, true],
    ["rate-limited", 0, false],
  ])("a request with a %s is billed %i times, and tells whether money may be gone", async (fault, bills, isUnclear) => {
    const cloud = openCloud();
    const { poses } = await start(temporaryFolder(), cloud);
    cloud.counter.failNext(fault);
    expect(await failureOf(poses.generateStandardPose(POSE))).toMatchObject({ mayBeBilled: isUnclear });
    expect(cloud.counter.paid).toHaveLength(bills);
    // The page may have been closed before it could tell.
    expect(Boolean(await poses.getPaidStandardPose(["human"]))).toBe(isUnclear);
  });

  it("a paid picture is fetched until it comes, now or after the next start", async () => {
    const [root, cloud] = [temporaryFolder(), openCloud()];
    const { poses } = await start(root, cloud);
    // Three different download failures in a row are overcome within the one call that follows,
    // without a new order.
    cloud.counter.failNextDownload("lost-answer", "half-answer", "server-error");
    await poses.generateStandardPose(POSE);

    const second = { ...POSE, requestId: "request-2" };
    // Once settled, the first request is no longer offered, so what the next start finds must be
    // the second.
    await poses.settleStandardPose(POSE.requestId);
    // Five broken downloads outlast the tries of a single call. The order is paid by then, so the
    // failure must say both that money was spent and that another try is free.
    cloud.counter.failNextDownload(...Array(5).fill("half-answer"));
    expect(await failureOf(poses.generateStandardPose(second))).toMatchObject({ mayBeBilled: true, isRetryFree: true });
    const next = await start(root, cloud);
    expect(await next.poses.getPaidStandardPose(["human"])).toMatchObject(second);
    expect((await next.poses.fetchStandardPose(second.requestId)).dataUrl).toMatch(/^data:image\/png/);
    await next.poses.settleStandardPose(second.requestId);
    expect(await next.poses.getPaidStandardPose(["human"])).toBeNull();
    expect(cloud.counter.paid).toHaveLength(2);
  });
});

it("a paid picture that this computer fails to cut out is kept, and told to be, until it can", async () => {
  const cloud = openCloud();
  const { poses } = await start(temporaryFolder(), cloud);
  // Only the first cut fails; after that the spy falls through to the real function. The later
  // fetch must therefore succeed from the picture already paid for, with the bill still at one.
  vi.spyOn(pictureWork, "cutOut").mockRejectedValueOnce(new Error("The thread has no memory"));
  expect(await failureOf(poses.generateStandardPose(POSE))).toMatchObject({ mayBeBilled: true, isRetryFree: true });
  expect(await poses.fetchStandardPose(POSE.requestId)).toMatchObject({ requestId: POSE.requestId });
  expect(cloud.counter.paid).toHaveLength(1);
});

it("a provider's task is billed once, though its answer is lost, refused by the disk, and missed by a process that ends", async () => {
  // `setImmediate` stays real, because `passTime` needs it to let actual file work finish while
  // the clock is faked.
  vi.useFakeTimers({ toFake: ["Date", "setTimeout", "clearTimeout"] });
  onTestFinished(() => void vi.useRealTimers());
  const [root, { counter, ...cloud }] = [temporaryFolder(), openCloud()];
  const sell = photoProviderRoutes(counter)[`POST /${PHOTO_PROVIDER_PATH}`]!;
  const http = new HttpClient(async (url, init) => sell(new Request(url, init), ""));
  // With the dispatcher's margin of 60 000 ms, a claim lasts 660 000 ms, or 11 minutes. One
  // `passTime` covers 60 × 15 s = 15 minutes, so it outlasts any lease taken before it.
  const provider = { endpoint: `https://127.0.0.1/${PHOTO_PROVIDER_PATH}`, token: counter.apiKey, timeoutMs: 600_000 };
  const { files } = await start(root, { counter, ...cloud });
  const assets = ["source-cutout.png", "source-original.jpg"].map(
    (name) => [`${NEW_JOB.jobId}/${name}`, PICTURE] as const,
  );
  await files.savePhotoWithJob(PICTURE, encodePhotoJob(NEW_JOB), new Map(assets));

  // Stands for a process: fresh stores, order book and runner on the same folder. Images and
  // keyframes are null, so the provider's agents are the only work that can be billed.
  async function open() {
    const { profiles } = await openStores(root);
    const store = new PhotoJobStore(profiles.folderOf(profiles.activePetId), () => {});
    const clients = { http, orders: new OrderBook(() => root), images: null, keyframes: null, provider };
    const runner = new JobRunner(store, clients);
    onTestFinished(() => runner.abortPhotoJobWork());
    return runner;
  }
  /** A quarter of an hour, which the real work within it hardly notices. */
  async function passTime() {
    for (let step = 0; step < 60; step++) {
      await vi.advanceTimersByTimeAsync(15_000);
      // Advancing the fake clock does not wait for the disk. These turns of the event loop let
      // reads and writes end before the next 15 seconds pass, so that timers set after them are
      // not missed.
      for (let turn = 0; turn < 100; turn++) await new Promise(setImmediate);
    }
  }

  // One entry per order: the first is billed but its answer is lost, the second goes through, and
  // the third, which comes only after the restart, is cut off halfway.
  counter.failNext("lost-answer", "none", "half-answer");
  const first = await open();
  await first.resume({ withConsent: true });
  await vi.waitFor(() => expect(counter.paid).toHaveLength(2));
  // Both are billed by now, and neither has been stored.
  Object.assign(disk, { fault: FAULTS["a full disk"], since: 0 });
  await passTime();
  disk.fault = null;
  await passTime();
  // A result that could not be stored puts the dispatcher to rest, and only another `resume` wakes
  // it. So a quarter of an hour with a working disk brings no further order.
  expect(counter.paid).toHaveLength(2);

  first.abortPhotoJobWork();
  // Both runners share this process and hence the worker id, but the second has no runs of its
  // own. Its first dispatch therefore takes the claims left by the first as lost, and need not
  // wait for their leases to end.
  const second = await open();
  // Consent was stored by the first runner, so none is needed to go on.
  await second.resume({ withConsent: false });
  const approved = async () => {
    await passTime();
    const job = await second.store.readPhotoProductionJob();
    return job?.agents.filter(({ state }) => state === "approved").length;
  };
  // The photo's analysis, and the provider's three tasks.
  await vi.waitUntil(async () => (await approved()) === 4, { timeout: 60_000 });
  // Three tasks, three bills: asking again for the two missed results cost nothing.
  expect(counter.paid).toHaveLength(3);
});

describe("whichever file operation fails first", () => {
  /** Returns how many file operations the change took until `fault` struck, or in all. */
  async function strike(change: () => unknown, kind: keyof typeof FAULTS | null, since = 0): Promise<number> {
    // The count starts below zero, so with `since` 3 it begins at -3 and three operations succeed
    // before the fault. Adding `since` again at the end gives the operations made from the start
    // of the change.
    Object.assign(disk, { fault: kind && FAULTS[kind], since: -since });
    // The failure itself is dropped, since `check` judges what is left behind. The fault is lifted
    // before that, so the check works on a sound disk.
    await failureOf(change());
    disk.fault = null;
    return disk.since + since;
  }

  async function forEachFault(
    furnished: string,
    kinds: readonly (keyof typeof FAULTS)[],
    change: (app: App) => unknown,
    check: (app: App, cloud: Cloud, isKilled: boolean) => Promise<void>,
  ) {
    const copy = () => {
      const root = temporaryFolder();
      cpSync(furnished, root, { recursive: true });
      return root;
    };
    const whole = await start(copy(), openCloud());
    const operations = await strike(() => change(whole), null);
    // Were the operations not counted, the loop below would have nothing to do and the test would
    // pass without checking anything.
    expect(operations).toBeGreaterThan(10);
    for (const kind of kinds) {
      for (let since = 0; since < operations; since++) {
        // Each position gets its own folder and its own bills, and the application starts before
        // the fault is set, so that only the change is struck.
        const [root, cloud] = [copy(), openCloud()];
        const app = await start(root, cloud);
        await strike(() => change(app), kind, since);
        const isKilled = kind === "a crash";
        // After a crash, what the process remembered is gone, and a new start takes over the same
        // folder and cloud. After other faults the same application goes on, with its memory
        // intact.
        await check(isKilled ? await start(root, cloud) : app, cloud, isKilled).catch((error) => {
          throw new Error(`${kind} at operation ${since}: ${error.message}`);
        });
      }
    }
  }

  it.each([
    ["the last pose of a pack", "makePack", "lieSleep"],
    ["the keyframes", "makeKeyframes", "keyframes"],
  ] as const)("%s can be had by further clicks, and are billed once", async (_, make, order) => {
    const root = temporaryFolder();
    await beginPack(root, openCloud());
    await forEachFault(
      root,
      ["a full disk", "a crash"],
      (app) => app[make]({ withConsent: true }),
      async (app, { counter }, isKilled) => {
        let lost = 0;
        // Counts the times a pack says that money may be gone without having noted a paid order.
        // The action pack notes its paid poses in a list, the keyframe pack a single flag.
        const note = (pack?: PhotoActionPack | KeyframePack) => {
          const isPaid = pack && ("paidActions" in pack ? pack.paidActions?.length : "isPaid" in pack && pack.isPaid);
          if (pack?.mayBeBilled && pack.issueCode && !isPaid) lost++;
          return pack?.state;
        };
        // Has to be asked before any further click, since those enter orders of their own in the
        // book.
        const isKept = await app.orders.isMade(`${NEW_JOB.jobId}/${order}`);
        if (isKilled) note(await app[make]({ withConsent: false }));
        for (let clicks = 0; clicks < 3; clicks++)
          if (note(await app[make]({ withConsent: true })) === "complete") break;
        // A further call without consent must still find the pack complete.
        expect(await app[make]({ withConsent: false })).toMatchObject({ state: "complete" });
        // Only a process that ends between the bill and the note of it can lose a picture, and it says so.
        expect(counter.paid.length).toBeLessThanOrEqual(1 + (isKilled && !isKept ? lost : 0));
      },
    );
  });

  it("a standard pose is billed once at most, and is there again until the page is done with it", async () => {
    await forEachFault(
      temporaryFolder(),
      ["one failure", "a full disk", "a crash"],
      (app) => app.poses.generateStandardPose(POSE),
      async ({ poses }, { counter }, isKilled) => {
        const paid = await poses.getPaidStandardPose(["human"]);
        const failure = paid && (await failureOf(poses.fetchStandardPose(paid.requestId)));
        const isThere = paid !== null && failure === null;
        expect(counter.paid.length).toBeLessThanOrEqual(1);
        // A process that lives on must have the pose exactly when it was billed. After a crash a
        // billed pose may be missing, but then the request must still be on record and its fetch
        // must say that money may be gone; with no record, `failure` is null and the match fails.
        if (!isKilled) expect(isThere).toBe(counter.paid.length === 1);
        else if (!isThere && counter.paid.length === 1) expect(failure).toMatchObject({ mayBeBilled: true });
      },
    );
  });
});
