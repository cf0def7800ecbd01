/*
 * Exercises the companion's window and speech bubble. Most tests start the whole main process and
 * act through its channels, while some build a bubble alone with a recording push function. Time
 * is moved by hand with fake timers, often to one millisecond before a limit and then onto it, so
 * that both sides of the limit are checked. Restarts are played by starting a second process on
 * the same root folder.
 */
import { afterEach, describe, expect, it, vi } from "vitest";
import { LOCAL_USER, startMainProcess, WORK_AREA } from "../../../app/main/main-process.fixture";
import { temporaryFolder } from "../../../shell/main/store/store.fixture";
import { presenceChannels } from "../../channels";
import { SpeechBubble } from "./speech-bubble";

/**
 * The process starts on the real clock and the timers become fake afterwards, so startup does not
 * hang on a timer that nobody advances.
 */
async function startWithClock() {
  const main = await startMainProcess();
  vi.useFakeTimers();
  vi.spyOn(console, "warn").mockImplementation(() => {});
  return main;
}

type Main = Awaited<ReturnType<typeof startWithClock>>;

function enterGame(games: Main["games"]): void {
  games.launchDesktopGame("dice");
  // The first request or, after a game, the second.
  for (const request of [1, 2]) games.enterDesktopGameWindow("dice", "dice-1", request);
}

afterEach(() => vi.useRealTimers());

const surface = (scale: number) => ({ scale, backingWidth: 300, backingHeight: 350, devicePixelRatio: 1 });

describe("resizing the pet", () => {
  it("hides it until its page has drawn at the latest size", async () => {
    const { call, pet, pushed } = await startWithClock();
    pet().setBounds({ x: 350, y: 150 });
    // The 9 is out of range and is not pushed. The window's center, 500 by 325, stays put: at 1.4
    // it measures 420 by 490, so its corner lies at 500 - 210 = 290 and 325 - 245 = 80.
    for (const scale of [1.2, 9, 1.4]) await call("controlPanel", "setPetScale", scale);
    expect(pushed("onPetScaleChanged")).toEqual([1.2, 1.4]);
    expect(pet().getBounds()).toEqual({ x: 290, y: 80, width: 420, height: 490 });

    // Neither report may show the window: the first is for a size already replaced, the second is
    // malformed.
    await call("pet", "petRenderSurfaceReady", surface(1.2));
    await call("pet", "petRenderSurfaceReady", { ...surface(1.4), devicePixelRatio: 0 });
    expect(pet().isVisible()).toBe(false);
    await call("pet", "petRenderSurfaceReady", surface(1.4));
    expect(pet().isVisible()).toBe(true);
  });

  it("keeps its feet on the screen, and shows it after 1.5 s without a word from the page", async () => {
    const { companions, pet } = await startWithClock();
    companions.size.applyPetScale(1.6);
    // Centered on the old middle, 500 by 495, the larger window would start at y 215 and end at
    // 775. It is moved up to 140, which puts its lower edge at 700.
    expect(pet().getBounds()).toEqual({ x: 260, y: 140, width: 480, height: 560 });
    vi.advanceTimersByTime(1500);
    expect(pet().isVisible()).toBe(true);
  });

  it("does not bring back a pet that the user has hidden", async () => {
    const { companions, pet } = await startWithClock();
    // Hidden before the resize, so there is no visibility to restore when the wait runs out.
    pet().hide();
    companions.size.applyPetScale(0.8);
    vi.advanceTimersByTime(1500);
    expect(pet().isVisible()).toBe(false);
  });
});

describe("the companion's place", () => {
  it("is where it was left, in whatever size, but with all of her in sight, after a restart", async () => {
    const { call, companions, pet, root } = await startWithClock();
    pet().setBounds({ x: 350, y: 150 });
    // Together the steps ask for x 800 and y 120, a center of 950 by 295. The fake clock stands
    // still, so the delayed save cannot run and stopping has to write the place down.
    for (let step = 0; step < 3; step++) await call("pet", "moveWindow", { deltaX: 150, deltaY: -10 });
    vi.useRealTimers();
    companions.stop();
    // Goes past the running window and changes just the stored scale. At 0.8 the window is 240 by
    // 280, so the same center gives y 155; x would be 830, and 820 is 10 pixels further in.
    await companions.settings.rememberPetScale(0.8);

    const later = await startMainProcess({ root, files: {} });
    expect(later.pet().getBounds()).toEqual({ x: 820, y: 155, width: 240, height: 280 });
  });

  it("is taken up again when its display comes back, unless it was moved meanwhile", async () => {
    const { call, pet, setDisplays } = await startWithClock();
    const second = { x: 1000, y: 0, width: 1200, height: 900 };
    setDisplays(WORK_AREA, second);
    await call("pet", "moveWindow", { deltaX: 900, deltaY: -50 });
    const left = pet().getBounds();

    setDisplays(WORK_AREA);
    // With its display gone the companion returns to the bottom center, but the place it was left
    // in is not forgotten.
    expect(pet().getBounds()).toMatchObject({ x: 350, y: 320 });
    setDisplays(WORK_AREA, second);
    expect(pet().getBounds()).toEqual(left);

    setDisplays(WORK_AREA);
    // A move of the user's own replaces the remembered place, so the returning display no longer
    // draws the companion back.
    await call("pet", "moveWindow", { deltaX: 7, deltaY: 0 });
    setDisplays(WORK_AREA, second);
    expect(pet().getBounds()).toMatchObject({ x: 357, y: 320 });
  });

  it.each([
    ["on a display that has gone", { x: 5000, y: 300 }],
    ["damaged", { x: "left", y: 300 }],
  ])("is the bottom center when the stored one is %s", async (_, place) => {
    const { pet } = await startMainProcess({ files: { ...LOCAL_USER, "companion-place.json": place } });
    expect(pet().getBounds()).toEqual({ x: 350, y: 320, width: 300, height: 350 });
  });
});

it.each([
  ["a few words", " Tea?\r\n\r\n\r\nAt \tfive. ", "Tea?\n\nAt five.", 10_000],
  ["the longest message", "桌".repeat(200), "桌".repeat(200), 43_000],
])("shows a friend's lines for as long as it takes to read them: %s", (_name, text, shown, shownMs) => {
  vi.useFakeTimers();
  const push = vi.fn();
  new SpeechBubble({ push }, { isCompanionInSight: true }, temporaryFolder).showMessage(text);
  expect(push.mock.calls).toEqual([[presenceChannels.onCompanionSpeech, shown]]);
  // One millisecond short of the reading time nothing has been cleared; the next one clears the
  // bubble.
  vi.advanceTimersByTime(shownMs - 1);
  expect(push).toHaveBeenCalledTimes(1);
  vi.advanceTimersByTime(1);
  expect(push).toHaveBeenLastCalledWith(presenceChannels.onCompanionSpeechClear);
});

it.each<[string, (main: Main) => unknown, (main: Main) => unknown]>([
  ["she is hidden", ({ pet }) => pet().hide(), ({ pet }) => pet().show()],
  ["a game has her window", ({ games }) => enterGame(games), ({ games }) => games.exitDesktopGameWindow()],
])("keeps a friend's words while %s, and has her say them when she is back", async (_name, leave, comeBack) => {
  const main = await startWithClock();
  const { companions, call, pushed } = main;
  main.pet().show();
  leave(main);
  // Ten messages are kept for later. The eleventh is turned down, and the caller learns it from
  // the false.
  const kept = Array.from({ length: 11 }, (_, index) => companions.speech.showMessage(`Tea ${index}?`));
  expect(kept).toEqual([...Array(10).fill(true), false]);
  // Ten minutes out of sight use up none of the time the words are due.
  vi.advanceTimersByTime(600_000);
  expect([pushed("onCompanionSpeech"), await call("pet", "getCompanionSpeech")]).toEqual([[], null]);

  comeBack(main);
  const said = Array.from({ length: 10 }, (_, index) => `Tea ${index}?`).join("\n");
  expect([pushed("onCompanionSpeech"), await call("pet", "getCompanionSpeech")]).toEqual([[said], said]);

  leave(main);
  companions.speech.showMessage("Never mind.");
  // Withdrawn while still unsaid, so the last thing pushed remains the earlier bubble.
  companions.speech.withdrawMessages();
  comeBack(main);
  expect(pushed("onCompanionSpeech").at(-1)).toBe(said);
});

it("says a friend's words to their end, whatever comes between, and also after a restart", async () => {
  const main = await startWithClock();
  const { companions, pushed, root } = main;
  main.pet().show();
  const said = () => pushed("onCompanionSpeech").at(-1);
  companions.speech.showMessage("Tea?");
  vi.advanceTimersByTime(2000);
  companions.speech.tellNews("Noor invites you to a game.");
  // The news holds the bubble for 12 s, then the interrupted words return.
  vi.advanceTimersByTime(11_999);
  expect(said()).toBe("Noor invites you to a game.");
  vi.advanceTimersByTime(1);
  expect(said()).toBe("Tea?");

  vi.advanceTimersByTime(8000);
  // "Tea?" has been back for 8 s, less than the 10 s it needs, so the new line joins it.
  companions.speech.showMessage("At five?");
  expect(said()).toBe("Tea?\nAt five?");
  vi.advanceTimersByTime(8000);
  companions.speech.showMessage("With cake.");
  // Another 8 s on, "Tea?" has had its time and leaves, while "At five?" has not.
  expect(said()).toBe("At five?\nWith cake.");
  vi.useRealTimers();
  await main.stop();

  const later = await startMainProcess({ root, files: {} });
  later.pet().show();
  expect(later.pushed("onCompanionSpeech")).toEqual(["At five?\nWith cake."]);
  vi.useFakeTimers();
  // Hiding and showing her has the words said anew, now that the fake clock is running.
  later.pet().hide();
  later.pet().show();
  expect(later.pushed("onCompanionSpeech")).toHaveLength(2);
  // Her page may take long to load.
  for (let load = 0; load < 2; load++) {
    // The two waits add up to 18 s, more than the words need, yet they are still there: each
    // request from the page starts their time again.
    vi.advanceTimersByTime(9000);
    expect(await later.call("pet", "getCompanionSpeech")).toBe("At five?\nWith cake.");
  }
  vi.advanceTimersByTime(10_000);
  vi.useRealTimers();
  await later.stop();
  const afterwards = await startMainProcess({ root, files: {} });
  afterwards.pet().show();
  expect(afterwards.pushed("onCompanionSpeech")).toEqual([]);
});

it("drops none of a friend's words for newer ones before the bubble has scrolled to them", () => {
  vi.useFakeTimers();
  const push = vi.fn();
  const speech = new SpeechBubble({ push }, { isCompanionInSight: true }, temporaryFolder);
  const [long, ...short] = ["桌".repeat(200), "Tea?", "At five?", "With cake."];
  speech.showMessage(long!);
  // The short lines arrive after 12, 24 and 36 s, within the 43 s of the long one. "Tea?" has then
  // been there for 24 s, but it stands below the long text and must stay.
  for (const text of short) {
    vi.advanceTimersByTime(12_000);
    speech.showMessage(text);
  }
  expect(push).toHaveBeenLastCalledWith(presenceChannels.onCompanionSpeech, [long, ...short].join("\n"));
});

it("shows a reply on one line, for 16 s from the latest one", async () => {
  const { call, pushed } = await startWithClock();
  await call("conversation", "showCompanionReplyBubble", "Good\nmorning");
  vi.advanceTimersByTime(10_000);
  // The first text is cut to 500 letters. The other two, one too long and one without anything to
  // show, neither appear nor extend the time.
  for (const text of ["x".repeat(600), "x".repeat(4001), " \u0007"])
    await call("conversation", "showCompanionReplyBubble", text);
  // The first reply's 16 s would end within this stretch, so a clear here would mean its timer had
  // outlived the newer reply.
  vi.advanceTimersByTime(15_999);
  expect(pushed("onCompanionSpeech")).toEqual(["Good morning", "x".repeat(500)]);
  expect(pushed("onCompanionSpeechClear")).toHaveLength(0);
  vi.advanceTimersByTime(1);
  expect(pushed("onCompanionSpeechClear")).toHaveLength(1);
});

it("tells news of others at most every 20 s, however much there is", () => {
  vi.useFakeTimers();
  const push = vi.fn();
  const speech = new SpeechBubble({ push }, { isCompanionInSight: true }, temporaryFolder);
  // No time passes between the calls, so one piece of news is told and the other 49 are turned
  // down.
  const told = Array.from({ length: 50 }, () => speech.tellNews("A friend would like to visit."));
  expect([told.filter(Boolean).length, push.mock.calls.length]).toEqual([1, 1]);
  vi.advanceTimersByTime(20_000);
  expect(speech.tellNews("And again.")).toBe(true);
});
