/*
 * Draws one scene three times with the layer functions mocked, so that only the bookkeeping of
 * `Scenery` is tested.
 */
import { expect, it, vi } from "vitest";
import { drawSustainedActivityBackdrop, isSustainedActivityReady } from "../../scenes/window/scene-layers";
import { Scenery, type SceneryCue } from "./scenery";

vi.mock("../../scenes/window/scene-layers");

it("goes on with a scene whose pictures were released while nobody looked", () => {
  const scenery = new Scenery();
  const cue = {
    context: { restore() {} },
    state: "readBook",
    species: "human",
    act: { progress: 0 },
    character: { body: {} },
  } as SceneryCue;
  // In the middle frame the pictures are gone, but the state still names the same activity, so its
  // start is kept.
  for (const [now, isReady] of [
    [100, true],
    [60_000, false],
    [60_100, true],
  ] as const) {
    vi.mocked(isSustainedActivityReady).mockReturnValue(isReady);
    scenery.drawAround({ ...cue, now }, () => ({ width: 1, height: 1, description: "", expressionAnchor: null }));
  }
  // The third argument is the timing. A restarted scene would report 60,100 here.
  expect(vi.mocked(drawSustainedActivityBackdrop).mock.lastCall?.[2]).toMatchObject({ startedAt: 100 });
});
