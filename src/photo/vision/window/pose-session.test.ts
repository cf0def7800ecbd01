/*
 * Checks how a pose session behaves when its worker dies and when it is closed during loading.
 * Both hosts are replaced by fakes whose pending calls the test ends by hand.
 */
import { expect, it, vi } from "vitest";
import { type PoseHosts, PoseInferenceSession } from "./pose-session";

// The session makes a bitmap of each frame before it asks a host; an empty object will do, as
// neither fake looks at it.
vi.stubGlobal("createImageBitmap", async () => ({}));
vi.spyOn(console, "warn").mockImplementation(() => {});

const SOURCE = {} as ImageBitmap;
const ON_PAGE = { landmarks: [], confidence: 0.5 };

/** A worker that answers only its `open`, and only when it has a delegate. */
function openSession(delegate?: "GPU") {
  const waiting: ((error: unknown) => void)[] = [];
  const never = () => new Promise<never>((_, reject) => waiting.push(reject));
  const api = { open: async () => delegate ?? never(), detect: never };
  const stop = (reason: unknown = new Error("stopped")) => {
    // `splice(0)` empties the list, so a second `stop` finds nothing to reject.
    for (const reject of waiting.splice(0)) reject(reason);
  };
  const openOnPage = vi.fn(async () => ({ detect: () => ON_PAGE, close() {} }));
  const worker = { call: (ask: (given: typeof api) => unknown) => ask(api), stop } as unknown as PoseHosts["worker"];
  return { session: new PoseInferenceSession("lite", { worker, openOnPage }), waiting, stop, openOnPage };
}

it("answers on the page both frames that were under way when the worker died", async () => {
  const { session, waiting, stop, openOnPage } = openSession("GPU");
  const detections = Promise.all([session.detect(SOURCE, 0), session.detect(SOURCE, 40)]);
  // Both frames must be with the worker before it dies; otherwise one could go straight to the
  // page.
  await vi.waitFor(() => expect(waiting).toHaveLength(2));
  expect(session.mode).toBe("worker-gpu");
  stop();
  expect(await detections).toMatchObject([{ frame: ON_PAGE }, { frame: ON_PAGE }]);
  // Both frames share one tracker, hence a single opening.
  expect([session.mode, openOnPage.mock.calls.length]).toEqual(["main-thread", 1]);
});

it("ends a waiting call and refuses later ones when it is closed while the model loads", async () => {
  const { session, openOnPage } = openSession();
  const first = session.detect(SOURCE, 0);
  session.close();
  // The first call was waiting for `open`, the second is refused at the start; both get an
  // "AbortError", although `stop` rejects with a plain error.
  for (const call of [first, session.detect(SOURCE, 40)])
    await expect(call).rejects.toMatchObject({ name: "AbortError" });
  expect(openOnPage).not.toHaveBeenCalled();
});
