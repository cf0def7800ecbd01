/*
 * Checks that `CutPreview` shows only the latest cut and closes the ones it no longer needs, with
 * a manual clock and builds that finish on demand.
 */
import { expect, it, vi } from "vitest";
import { createEmptyCutout } from "../../../../rig/cutout/cutout";
import type { CutoutRig } from "../../../../rig/cutout/window/cutout-rig";
import { ManualClock } from "../../../../shell/manual-clock.fixture";
import { CutPreview } from "./cut-preview";

it("keeps the last cut until the latest request is done, and frees every other", async () => {
  const clock = new ManualClock();
  const builds: { signal: AbortSignal; finish(): Promise<{ cut: CutoutRig; close: () => void }> }[] = [];
  // Each build stays pending until the test calls its `finish`, so builds can be completed out of
  // order.
  const build = (_: unknown, signal: AbortSignal) =>
    new Promise<CutoutRig>((resolve) => {
      const close = vi.fn();
      const cut = { wholeCanvas: { close }, baseCanvas: {}, parts: [], joints: [] } as unknown as CutoutRig;
      const finish = async () => {
        resolve(cut);
        return { cut, close };
      };
      builds.push({ signal, finish });
    });
  const preview = new CutPreview(clock, build, () => expect.unreachable());
  let requests = 0;
  const ask = (times: number) => {
    // Every request differs by its opacity, so none is taken for a repetition of the one before.
    for (let time = 0; time < times; time++)
      preview.request({ cutout: createEmptyCutout(), veil: { columns: 1, rows: 1, opacities: [1 / ++requests] } });
    clock.pass(1000);
  };

  ask(1);
  const first = await builds[0]!.finish();
  // Five requests in a row start only one build, since each restarts the timer before the clock
  // moves on.
  ask(5);
  ask(1);
  expect(builds.slice(1).map(({ signal }) => signal.aborted)).toEqual([true, false]);
  expect(preview.state).toEqual({ cut: first.cut, isCutting: true });
  const latest = await builds[2]!.finish();
  // The overtaken build finishes last, yet its cut must be closed instead of shown.
  const overtaken = await builds[1]!.finish();
  expect(preview.state).toEqual({ cut: latest.cut, isCutting: false });
  // The same again, as after a save.
  requests--;
  // Counting back makes the opacity 1/7 once more, equal to the last request, so no fourth build
  // starts.
  ask(1);
  expect(builds).toHaveLength(3);
  expect([first, overtaken, latest].map(({ close }) => vi.mocked(close).mock.calls.length)).toEqual([1, 1, 0]);
});
