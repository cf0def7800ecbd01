// `npm run models` fetches the networks that are missing. `npm start` runs it beside the application with `--quiet`.
import { mkdir } from "node:fs/promises";
import { join, resolve } from "node:path";
import { FETCHED_MODELS, type FetchedModel } from "../../src/photo/models/fetched-models";
import { discardLeftovers } from "../../src/shell/main/store/leftovers";
import { storageErrorOf } from "../../src/shell/main/store/writable-folder";
import { fetchModel, isFetched } from "./fetch-model";
import { MODEL_SOURCES, type ModelSource } from "./model-sources";

/**
 * Each ends the sentence that `provide` begins with "The model that".
 */
const PURPOSES: Record<FetchedModel, string> = {
  animalPose: "finds an animal's joints",
  background: "removes a photo's background",
  segmenter: "tells hair, face and clothes apart",
};

/**
 * A relative HOBNEST_MODELS_DIR counts from two folders above this one, not from the working
 * directory, and an absolute one replaces that base. `||` treats an empty variable like an unset
 * one.
 */
const folder = resolve(import.meta.dirname, "../..", process.env.HOBNEST_MODELS_DIR || "models");
const isQuiet = process.argv.includes("--quiet");
const showsProgress = !isQuiet && process.stdout.isTTY;

/** Node hides why a connection failed in the error's cause. */
const reasonOf = (error: unknown): string =>
  error instanceof Error ? (error.cause ? reasonOf(error.cause) : error.message) : String(error);

const pathOf = (model: FetchedModel) => join(folder, FETCHED_MODELS[model]);

/**
 * A failed fetch is reported and sets the exit code but isn't thrown, so the loop below goes on to
 * the next model.
 */
async function provide(model: FetchedModel, source: ModelSource): Promise<void> {
  const path = pathOf(model);
  const title = `The model that ${PURPOSES[model]}`;
  if (await isFetched(source, path)) {
    if (!isQuiet) console.log(`${title} is there.`);
    return;
  }
  // The size is that of the download, so for an archive not that of the model in it: 50,709,303
  // bytes give 51 MB.
  console.log(`${title} is being fetched (${Math.round(source.bytes / 1e6)} MB) …`);
  // Rounded down, so that 100 % appears only with the last byte. `\r` lets the next number
  // overwrite this one.
  const onProgress = (share: number) => showsProgress && process.stdout.write(`${Math.floor(100 * share)} %\r`);
  try {
    await fetchModel(source, path, { onProgress });
    console.log(`${title} has arrived.`);
  } catch (error) {
    console.error(`${title} could not be fetched: ${reasonOf(error)}. "npm run models" tries again.`);
    process.exitCode = 1;
  }
}

const models = Object.entries(MODEL_SOURCES) as [FetchedModel, ModelSource][];
const areFetched = await Promise.all(models.map(([model, source]) => isFetched(source, pathOf(model))));
// With every model in place, nobody asks whether the folder can be written to.
if (areFetched.includes(false)) {
  await mkdir(folder, { recursive: true }).catch(() => {});
  if (storageErrorOf(folder)) {
    console.error(`No models are fetched, as ${folder} can't be written to. HOBNEST_MODELS_DIR names another folder.`);
    process.exit(1);
  }
}

await discardLeftovers(folder);
// One at a time, as each download is held in memory whole and the progress has a single line.
for (const [model, source] of models) await provide(model, source);
