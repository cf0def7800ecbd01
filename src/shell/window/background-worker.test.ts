/*
 * Lets one port of a message channel play the worker, so that a breakdown can be staged with a
 * plain event.
 */
import { expose } from "comlink";
import { expect, it, onTestFinished } from "vitest";
import { BackgroundWorker } from "./background-worker";

/**
 * `hang` never settles, so a call to it can end only through the rejection under test.
 */
const api = { double: (value: number) => value * 2, hang: () => new Promise(() => {}) };

it("fails all that waits when the worker breaks down, and starts another", async () => {
  const started: MessagePort[] = [];
  const background = new BackgroundWorker<typeof api>(() => {
    const { port1, port2 } = new MessageChannel();
    expose(api, port2);
    started.push(port1);
    // A port has no `terminate`, which `stop` calls on its worker.
    return Object.assign(port1, { terminate: () => port1.close() }) as unknown as Worker;
  });
  onTestFinished(() => background.stop());

  const waiting = [background.call(({ hang }) => hang()), background.call(({ hang }) => hang())];
  started[0]!.dispatchEvent(Object.assign(new Event("error"), { message: "out of memory" }));
  await Promise.all(waiting.map((call) => expect(call).rejects.toThrow("out of memory")));
  // The breakdown cleared the running worker, so this call starts the second one.
  expect([await background.call(({ double }) => double(4)), started.length]).toEqual([8, 2]);
});
