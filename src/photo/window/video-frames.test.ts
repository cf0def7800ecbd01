import { expect, it, vi } from "vitest";
import { seekVideoTo } from "./video-frames";

it("waits for the frame itself, which may come after the event, but not for good: a hidden window gets none", async () => {
  vi.useFakeTimers({ toFake: ["setTimeout", "clearTimeout"] });
  const requestVideoFrameCallback = vi.fn();
  const video = Object.assign(new EventTarget(), { currentTime: 0, requestVideoFrameCallback });
  const seek = () => {
    const arrived = vi.fn();
    void seekVideoTo(video as unknown as HTMLVideoElement, 2, new AbortController().signal).then(arrived);
    // The call above has added its listener by now, as it runs synchronously up to its first wait.
    video.dispatchEvent(new Event("seeked"));
    return arrived;
  };

  const seen = seek();
  await vi.advanceTimersByTimeAsync(100);
  expect(seen).not.toHaveBeenCalled();
  // Reports the frame by hand, through the callback of the latest seek.
  requestVideoFrameCallback.mock.lastCall![0]();
  await vi.advanceTimersByTimeAsync(0);
  expect(seen).toHaveBeenCalled();

  const hidden = seek();
  await vi.advanceTimersByTimeAsync(500);
  expect(hidden).toHaveBeenCalled();
  vi.useRealTimers();
});
