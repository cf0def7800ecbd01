/*
 * Drives RendererRecovery on fake time with a plain event emitter as its page. Each test emits
 * page events, lets the timers run and checks which reloads or reports follow.
 */
import { EventEmitter } from "node:events";
import type { WebContents } from "electron";
import { afterEach, beforeEach, expect, it, vi } from "vitest";
import { RendererRecovery } from "./renderer-recovery";

beforeEach(() => {
  vi.useFakeTimers();
  vi.spyOn(console, "warn").mockImplementation(() => {});
});
afterEach(() => vi.useRealTimers());

function watchedPage() {
  const page = Object.assign(new EventEmitter(), { reloadIgnoringCache: vi.fn(), forcefullyCrashRenderer: vi.fn() });
  const onRecovered = vi.fn();
  const recovery = new RendererRecovery(page as unknown as WebContents, { onRecovering: () => {}, onRecovered });
  return {
    page,
    recovery,
    onRecovered,
    crash: (reason = "crashed") => page.emit("render-process-gone", {}, { reason }),
  };
}

/**
 * The fake clock moves Date.now() along with the timers, so the difference is the delay of the
 * timer that fired.
 */
function timeToNextReload(): number {
  const start = Date.now();
  vi.advanceTimersToNextTimer();
  return Date.now() - start;
}

it("waits longer after each crash of a minute, and starts afresh after a quiet one", () => {
  const { page, crash } = watchedPage();
  const delays = Array.from({ length: 7 }, () => {
    crash();
    // This one finds a reload pending and must change nothing, or the delays would grow by two
    // steps a round.
    crash();
    return timeToNextReload();
  });
  // The sixth would be 250 * 2 ** 5 = 8000, but is capped at 5000.
  expect(delays).toEqual([250, 500, 1000, 2000, 4000, 5000, 5000]);
  expect(page.reloadIgnoringCache).toHaveBeenCalledTimes(7);

  // Longer than the 60-second window, so the earlier crashes no longer count.
  vi.advanceTimersByTime(61_000);
  crash();
  expect(timeToNextReload()).toBe(250);
});

it("tries again when the reload fails, and shows the pet only once a page has really loaded", () => {
  const { page, crash, onRecovered } = watchedPage();
  crash();
  timeToNextReload();
  // This schedules the second reload; the finish after it finds that timer pending and reports
  // nothing.
  page.emit("did-fail-load", {}, -2, "ERR_FAILED", "", true);
  page.emit("did-finish-load");
  expect(onRecovered).not.toHaveBeenCalled();

  expect(timeToNextReload()).toBe(500);
  page.emit("did-finish-load");
  expect(onRecovered).toHaveBeenCalledOnce();
});

it("ends and reloads a page that hangs for ten seconds, but not one that comes round", () => {
  const { page } = watchedPage();
  page.emit("unresponsive");
  vi.advanceTimersByTime(9000);
  page.emit("responsive");
  vi.runAllTimers();
  expect(page.reloadIgnoringCache).not.toHaveBeenCalled();

  page.emit("unresponsive");
  // Ten seconds until the page is ended, then 250 ms until its reload.
  vi.advanceTimersByTime(10_250);
  expect(page.forcefullyCrashRenderer).toHaveBeenCalledOnce();
  expect(page.reloadIgnoringCache).toHaveBeenCalledOnce();
});

it("leaves a clean exit alone, and everything once the application quits", () => {
  const { page, crash, recovery } = watchedPage();
  crash("clean-exit");
  vi.runAllTimers();
  crash();
  // Clears the pending reload, and the crash after it schedules none.
  recovery.stop();
  crash();
  vi.runAllTimers();
  expect(page.reloadIgnoringCache).not.toHaveBeenCalled();
});
