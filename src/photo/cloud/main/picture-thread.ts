import { readFileSync } from "node:fs";
import { join } from "node:path";
import { Worker } from "node:worker_threads";
import { app } from "electron";
import { type QwenImageErrorCode, QwenImageProviderError } from "../provider-error";
import { type PictureWork, withBuffers } from "./picture-work";

/** On its way between threads an error keeps its message, but not its class. */
export type ThreadAnswer = { value: unknown } | { refusal: QwenImageErrorCode } | { error: unknown };

/** Runs one piece of picture work beside the main thread, which has the companion to move. */
export function inPictureThread<Name extends keyof PictureWork>(
  name: Name,
  ...values: Parameters<PictureWork[Name]>
): ReturnType<PictureWork[Name]> {
  // As text, since a thread can't read the archive that the packaged application lies in.
  const program = readFileSync(join(app.getAppPath(), "dist", "picture-thread.cjs"), "utf8");
  const answer = new Promise<unknown>((resolve, reject) => {
    const thread = new Worker(program, { eval: true, workerData: { name, values } });
    thread.once("error", reject).once("exit", () => reject(new Error("A picture's thread ended early")));
    thread.once("message", (message: ThreadAnswer) => {
      if ("value" in message) resolve(withBuffers(message.value));
      else reject("refusal" in message ? new QwenImageProviderError(message.refusal) : message.error);
    });
  });
  return answer as ReturnType<PictureWork[Name]>;
}
