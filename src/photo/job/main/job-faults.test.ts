// Whichever file operation fails, the next start finds the old job or the new one, with every file that it names.
import { existsSync } from "node:fs";
import { beforeEach, it, vi } from "vitest";
import { expectOldOrNewAfterEachFault } from "../../../companions/main/file-faults.fixture";
import { openStores, rigNamed, type Stores } from "../../../companions/main/stores.fixture";
import { markLocalRigPrepared } from "../photo-job";
import { AT, HASH, NEW_JOB } from "../photo-job.fixture";
import { storeKeyPose } from "./action-pack-run";
import { encodePhotoJob, PhotoJobStore } from "./job-store";

vi.mock("../../cloud/main/picture-thread", () => import("../../cloud/main/picture-thread.fixture"));
// The job store and the companion's files both write through the wrapped functions, so a fault can
// strike at any of their operations.
vi.mock("node:fs/promises", async (real) =>
  (await import("../../../shell/main/store/faulty-disk.fixture")).faultyFiles(await real()),
);

beforeEach(() => {
  vi.spyOn(console, "warn").mockImplementation(() => {});
});

/**
 * A new store for each use, so that what is seen comes from the disk and not from an earlier
 * object.
 */
const storeOf = ({ profiles }: Stores) => new PhotoJobStore(profiles.folderOf(profiles.activePetId), () => {});

/**
 * The photo's bytes are the job id itself, so the picture that `see` reads tells which job it
 * belongs to.
 */
const begin = ({ files }: Stores, jobId: string) =>
  files.savePhotoWithJob(
    Buffer.from(jobId),
    encodePhotoJob({ ...NEW_JOB, jobId }),
    new Map([[`${jobId}/source-cutout.png`, "cutout"]]),
  );

/**
 * `byteLength` is 4 for the four bytes of "pose".
 */
const KEY_POSE = {
  png: Buffer.from("pose"),
  size: { width: 2, height: 3 },
  artifact: {
    actionId: "sit",
    fileName: "sit.png",
    sha256: HASH,
    byteLength: 4,
    contentBounds: { x: 0, y: 0, width: 1, height: 1 },
  },
} as const;

/**
 * Gathers all that must change together. The presence of the asset folder is part of it, so a
 * discarded job whose files stay behind matches neither the old state nor the new.
 */
async function see(stores: Stores) {
  const job = await storeOf(stores).readPhotoProductionJob();
  // Each stored pose must have its own picture, and beside it the pack's shared `transparent.png`
  // and `manifest.json`.
  const poses =
    job?.photoActionPack.artifacts.flatMap(({ fileName }) => [fileName, "transparent.png", "manifest.json"]) ?? [];
  const named = job ? ["source-cutout.png", ...poses.map((name) => `photo-actions/${name}`)] : [];
  return {
    job: [job?.jobId, job?.localRigPreparedAt, existsSync(stores.pathOf("photo-production-assets"))],
    files: named.map((path) => [path, existsSync(stores.pathOf("photo-production-assets", job!.jobId, path))]),
    picture: await stores.files.readPetImage(),
    rig: (await stores.files.readRigDocument())?.rigId,
  };
}

// The first case begins a second job over an existing one, under a different id, so a mix of the
// two would show.
it.each<[string, (stores: Stores) => Promise<unknown>]>([
  ["beginning a job", (stores) => begin(stores, `${NEW_JOB.jobId}2`)],
  ["changing a job", (stores) => storeOf(stores).change((job) => ({ job: markLocalRigPrepared(job, AT) }))],
  ["storing a key pose", (stores) => storeKeyPose(storeOf(stores), NEW_JOB.jobId, KEY_POSE)],
  ["discarding a job", (stores) => storeOf(stores).discardStoredPhotoJob()],
])("survives a fault at each file operation of %s", async (_name, change) => {
  const stores = await openStores();
  await begin(stores, NEW_JOB.jobId);
  await stores.files.writeRigDocument(rigNamed("old"));
  await expectOldOrNewAfterEachFault(stores.root, { change, see });
});
