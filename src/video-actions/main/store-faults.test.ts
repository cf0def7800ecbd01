// No video is lost: whichever file operation fails, the next start finds the old state or the new one.
import { it, vi } from "vitest";
import { expectOldOrNewAfterEachFault } from "../../companions/main/file-faults.fixture";
import { openStores } from "../../companions/main/stores.fixture";
import { PASSED } from "../records/video.fixture";
import { motherOf, orderOf, uploadOf, videoStoresOf } from "./video-stores.fixture";

// Vitest lifts this call above the imports, so the stores load with the faulty file functions. The
// fixture is imported inside the factory because the file's own imports are not ready by then.
vi.mock("node:fs/promises", async (real) =>
  (await import("../../shell/main/store/faulty-disk.fixture")).faultyFiles(await real()),
);

type VideoStores = ReturnType<typeof videoStoresOf>;

/**
 * Reads the state back through the stores, source images and cutout included, so that a record
 * whose picture is gone does not pass for a whole one.
 */
async function see({ pack, tasks, mothers }: VideoStores) {
  const { actions } = await pack.loadVideoActionPack();
  // The reads of all tasks start together; Promise.all below keeps them in list order, so two
  // states can be compared.
  const seenTasks = (await tasks.listVideoTasks()).map(async (task) => [
    task.requestId,
    task.status,
    await tasks.readSourceImage(task),
  ]);
  return {
    actions: actions.map(({ displayName, quality }) => [displayName, quality.status]),
    tasks: await Promise.all(seenTasks),
    cutout: (await mothers.readCharacterMother())?.cutoutDataUrl,
  };
}

// The setup stores "old" but not "new". The same save call therefore adds an action in the first
// row and replaces one in the second.
it.each<[string, (stores: VideoStores, jobId: string) => Promise<unknown>]>([
  ["saving an action", ({ pack }) => pack.saveUploadedVideoAction("new", uploadOf("new"))],
  ["replacing an action", ({ pack }) => pack.saveUploadedVideoAction("old", uploadOf("new"))],
  ["finalizing an action", ({ pack }) => pack.finalizeVideoActionQuality("old", PASSED)],
  ["deleting an action", ({ pack }) => pack.deleteVideoAction("old")],
  ["creating a task", ({ tasks }) => tasks.createVideoTask(orderOf("new"))],
  ["advancing a task", ({ tasks }, jobId) => tasks.updateVideoTask(jobId, () => ({ status: "submitting" }))],
  ["replacing the character's pictures", ({ mothers }) => mothers.saveCharacterMother(motherOf("blue"))],
])("survives a fault at each file operation of %s", async (_name, change) => {
  const { root, profiles } = await openStores();
  const { pack, tasks, mothers } = videoStoresOf(profiles);
  await pack.saveUploadedVideoAction("old", uploadOf("old"));
  await mothers.saveCharacterMother(motherOf("red"));
  const { jobId } = await tasks.createVideoTask(orderOf("old"));

  await expectOldOrNewAfterEachFault(root, {
    // Both callbacks build new video stores on the profiles they are given, so nothing remembered
    // by the stores of the setup can hide what is on the disk.
    change: (stores) => change(videoStoresOf(stores.profiles), jobId),
    see: (stores) => see(videoStoresOf(stores.profiles)),
  });
});
