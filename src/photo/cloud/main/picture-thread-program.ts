// The whole program of a picture's thread: it does the one thing that it was started for.
import { parentPort, workerData } from "node:worker_threads";
import { recordOf, toFailure } from "../../../shell/failure";
import type { ThreadAnswer } from "./picture-thread";
import { pictureWork, withBuffers } from "./picture-work";

const { name, values } = workerData as { name: keyof typeof pictureWork; values: unknown[] };
const work = pictureWork[name] as (...values: unknown[]) => Promise<unknown>;

work(...values.map(withBuffers)).then(
  (value) => parentPort?.postMessage({ value } satisfies ThreadAnswer),
  (error) => parentPort?.postMessage({ failure: recordOf(toFailure(error)) } satisfies ThreadAnswer),
);
