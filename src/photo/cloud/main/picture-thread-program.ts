// The whole program of a picture's thread: it does the one thing that it was started for.
import { parentPort, workerData } from "node:worker_threads";
import { QwenImageProviderError } from "../provider-error";
import type { ThreadAnswer } from "./picture-thread";
import { pictureWork, withBuffers } from "./picture-work";

const { name, values } = workerData as { name: keyof typeof pictureWork; values: unknown[] };
const work = pictureWork[name] as (...values: unknown[]) => Promise<unknown>;
const answer = (content: ThreadAnswer) => parentPort?.postMessage(content);

work(...values.map(withBuffers)).then(
  (value) => answer({ value }),
  (error) => answer(error instanceof QwenImageProviderError ? { refusal: error.code } : { error }),
);
