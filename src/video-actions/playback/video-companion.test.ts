/*
 * Drives a companion through a mocked bridge and a clock that is moved by hand, and reads back
 * which video would be shown. Each test begins with `start`, which waits for the pack and hands
 * out the listeners that the companion registered, so that a test can send requests and project
 * changes as the bridge would. What is shown is condensed into one short string for the
 * expectations.
 */
import { expect, it, vi } from "vitest";
import { createUltraVideoCharacterProject } from "../../character/project/project-creators";
import { ManualClock } from "../../shell/manual-clock.fixture";
import { videoAction } from "../records/video.fixture";
import { createUltraVideoActionPack } from "../records/video-pack";
import { createPendingUltraVideoQuality } from "../records/video-quality";
import { shownVideo, VideoCompanion, type VideoCompanionBridge } from "./video-companion";

const now = new Date(0);
const [WAVE, REST] = [videoAction("wave"), videoAction("rest")];
/**
 * Stands first in the pack, so that a companion which simply took the first action would be caught
 * showing it.
 */
const PENDING = videoAction("pending", { quality: createPendingUltraVideoQuality() });
const PACK = {
  ...createUltraVideoActionPack("ultra-video-actions", "ultra-video-primary", now),
  actions: [PENDING, WAVE, REST],
};

/**
 * Runs on the real timers, not on the manual clock: a timeout of 0 fires only after the promise
 * callbacks that are already queued.
 */
const loaded = () => new Promise<void>((resolve) => setTimeout(resolve, 0));

async function start(character: { defaultActionId: string; characterId?: string } = { defaultActionId: "rest" }) {
  // The name ties the mock's listener to its method's type, so that the tests can call the
  // recorded one with checked arguments.
  const listen = <Name extends keyof VideoCompanionBridge>() =>
    vi.fn((_listener: Parameters<VideoCompanionBridge[Name]>[0]) => () => {});
  const bridge = {
    getUltraVideoActionPack: async () => PACK,
    onUltraVideoActionPackUpdated: listen<"onUltraVideoActionPackUpdated">(),
    onPlayUltraVideoAction: listen<"onPlayUltraVideoAction">(),
    onCharacterProjectUpdated: listen<"onCharacterProjectUpdated">(),
    openImportWindow: vi.fn(),
    reportMissingCharacter: vi.fn(),
  };
  const [clock, project] = [new ManualClock(), createUltraVideoCharacterProject({ now, ...character })];
  const companion = new VideoCompanion(bridge, project, clock);
  companion.start();
  await loaded();
  return {
    bridge,
    clock,
    companion,
    play: bridge.onPlayUltraVideoAction.mock.calls[0]![0],
    changeProject: () => bridge.onCharacterProjectUpdated.mock.calls[0]![0](project),
    shown(isLively = true) {
      const { action, canStop } = shownVideo(companion.state, isLively);
      return action && `${action.actionId}${action.loop ? ", looping" : ""}${canStop ? ", with a stop" : ""}`;
    },
  };
}

it("rests in its default action, and plays a request that follows a change of the project", async () => {
  const { companion, play, changeProject, shown, bridge } = await start();
  expect([shown(), shown(false)]).toEqual(["rest, looping", "rest"]);
  changeProject();
  play(WAVE);
  await loaded();
  expect(shown()).toBe("wave, with a stop");
  companion.rest();
  expect(shown()).toBe("rest, looping");
  play(REST);
  // Requesting the action that it already rests in makes no difference while lively; otherwise the
  // request plays without looping and can be stopped.
  expect([shown(), shown(false)]).toEqual(["rest, looping", "rest, with a stop"]);
  expect(bridge.reportMissingCharacter).not.toHaveBeenCalled();
});

it("moves on from videos that fail, says so for six seconds, and tries them again after a repair", async () => {
  vi.spyOn(console, "error").mockImplementation(() => {});
  const { companion, clock, changeProject, shown, bridge } = await start();
  companion.reportFailure(REST, new Error("not decoded"));
  expect([shown(), companion.state.notice]).toEqual(["wave, looping", "restingFailed"]);
  clock.pass(5000);
  companion.reportFailure(WAVE, new Error("not keyed"));
  // The second failure starts the six seconds anew: it comes at 5000, so its notice is still there
  // at 10999 and gone at 11000.
  clock.pass(5999);
  expect([shown(), companion.state.notice]).toEqual([null, "requestedFailed"]);
  clock.pass(1);
  expect(companion.state.notice).toBeNull();
  // Two videos failed, but the window opens just once.
  expect(bridge.openImportWindow).toHaveBeenCalledOnce();

  changeProject();
  await loaded();
  expect(shown()).toBe("rest, looping");
});

it("asks for the screen when its default action has not passed", async () => {
  const { shown, bridge } = await start({ defaultActionId: "pending" });
  expect(shown()).toBe("wave, looping");
  expect(bridge.reportMissingCharacter).toHaveBeenCalledOnce();
});

it("shows nothing of another character's pack", async () => {
  vi.spyOn(console, "error").mockImplementation(() => {});
  const { shown, companion } = await start({ defaultActionId: "rest", characterId: "another" });
  // `isLoaded` tells a pack that isn't used from one that is still on its way.
  expect([shown(), companion.state.isLoaded]).toEqual([null, true]);
});
