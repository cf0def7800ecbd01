/*
 * Drives the client with hand-made workers, so that the tests decide when a reply or a breakdown
 * comes. The replies are passed straight to the handlers that the client has installed on the
 * fake. Between them the tests follow a bitmap that is handed on, one that arrives late and one
 * that can't be sent.
 */
import { expect, it, vi } from "vitest";
import { RED_TO_BLUE } from "../recolor.fixture";
import { RecolorWorkerClient } from "./recolor-worker-client";

const bitmap = () => ({ close: vi.fn() }) as unknown as ImageBitmap;
/**
 * The client overwrites onmessage and onerror when it starts the worker, and the tests then call
 * what it put there.
 */
const fakeWorker = () => ({ postMessage: vi.fn(), terminate: vi.fn(), onmessage: vi.fn(), onerror: vi.fn() });

/**
 * Hands out the fakes in order, one for each start.
 */
function clientOf(...workers: ReturnType<typeof fakeWorker>[]) {
  const client = new RecolorWorkerClient(() => workers.shift() as unknown as Worker);
  return (picture = bitmap()) => client.requestWorkerRecolor(picture, RED_TO_BLUE);
}

it("gives each reply to its own request, in any order, and closes a picture that nobody waits for", async () => {
  const worker = fakeWorker();
  const request = clientOf(worker);
  const [first, second, result, stray] = [request(), request(), bitmap(), bitmap()];
  worker.onmessage({ data: { type: "recolored", requestId: 2, bitmap: result } });
  // The first reply with id 2 has used up the request, so this one finds nobody.
  worker.onmessage({ data: { type: "recolored", requestId: 2, bitmap: stray } });
  worker.onmessage({ data: { type: "error", requestId: 1, message: "no luck" } });
  await expect(first).rejects.toThrow("no luck");
  expect(await second).toBe(result);
  expect(stray.close).toHaveBeenCalled();
});

it("fails all that waits when the worker breaks down, and starts another", async () => {
  const [broken, next] = [fakeWorker(), fakeWorker()];
  const request = clientOf(broken, next);
  const waiting = [request(), request()];
  // An event without a message brings out the client's own text.
  broken.onerror({});
  await Promise.all(waiting.map((result) => expect(result).rejects.toThrow("模板换色线程异常")));
  expect(broken.terminate).toHaveBeenCalled();

  next.postMessage.mockImplementation(() => {
    throw new Error("can't be cloned");
  });
  const unsent = bitmap();
  await expect(request(unsent)).rejects.toThrow("can't be cloned");
  expect(unsent.close).toHaveBeenCalled();
});
