// The whole main process as the receiver, with a bare transport as the friend's desktop.
import { expect, it, onTestFinished, vi } from "vitest";
import type { LocalDisplayCaptureStatus } from "../../companion-link/capture/capture-status";
import { listeningDesktop, requestSignal } from "../../companion-link/link.fixture";
import type { LocalDevCompanionStatus } from "../../companion-link/link-status";
import { LoopbackCompanionSession } from "../../companion-link/loopback/main/loopback-session";
import { linesOf } from "../menus/menu-entry.fixture";
import { startMainProcess, WORK_AREA } from "./main-process.fixture";

/**
 * Brings a fresh process to the point where a friend has joined and asked to see the screen, but
 * nobody has answered yet. On the way it checks that no display is listed and none can be armed
 * before the request. The tests then go on with the returned helpers, in the order arm,
 * askForScreen, report as started; share does all three.
 */
async function askedToShare() {
  const app = await startMainProcess();
  const { session } = await import("../../../browser-desktop/electron/session");
  const { desk } = await import("../../../browser-desktop/host/desk-link");
  const call = <Answer>(method: string, ...values: unknown[]) =>
    app.call("controlPanel", method, ...values) as Promise<Answer>;
  const { heard, callbacks } = listeningDesktop();
  const friend = new LoopbackCompanionSession(callbacks);
  // Ends the friend's session even when an expectation fails halfway.
  onTestFinished(() => void friend.end());

  const { sessionCode, sessionId } = await call<LocalDevCompanionStatus>("startLocalDevCompanionReceiver");
  await friend.joinController(sessionCode);
  expect(await call("listLocalDisplayCaptureDisplays")).toEqual([]);
  await expect(call("armLocalDisplayCapture", "1")).rejects.toMatchObject({ code: "no-request-to-answer" });
  friend.sendLiveSignal(requestSignal(sessionId));
  // The signal travels through the link, so the entry in the tray tells when the request has
  // arrived.
  await expect.poll(() => linesOf(app.trayMenu())).toContain("Decline this live companion request");

  const panel = app.shell.windows.get("controlPanel")!;
  const arm = async () => (await call<LocalDisplayCaptureStatus>("armLocalDisplayCapture", "1")).requestId;
  // Asks as the panel unless another page is given.
  const isPermitted = (asker: unknown = panel.webContents) => {
    const details = { isMainFrame: true, requestingUrl: app.shell.page.addressOf(), mediaTypes: ["video"] };
    return session.defaultSession.askFor("display-capture", asker, details);
  };
  // The defaults form a request that is granted once armed. A test overrides single fields to see
  // that each of them counts.
  const askForScreen = (change: object = {}) =>
    session.defaultSession.chooseDisplayMedia({
      frame: panel.webContents.mainFrame,
      securityOrigin: "hobnest-app://page/",
      videoRequested: true,
      audioRequested: false,
      userGesture: true,
      ...change,
    });
  // Goes through the whole consent and shows the pet. The function it returns keeps the requestId,
  // so it can still ask for the pet's area after sharing has ended.
  const share = async () => {
    const requestId = await arm();
    await askForScreen();
    expect(await call("reportLocalDisplayCaptureStarted", requestId)).toBe(true);
    app.pet().show();
    return () => call("getLocalDisplayPetArea", requestId);
  };
  return { ...app, desk, panel, call, arm, isPermitted, askForScreen, share, friend, signals: heard.signals };
}

it("gives the chosen screen once, to the panel alone, on a click and without sound", async () => {
  const { call, arm, isPermitted, askForScreen, pet, panel } = await askedToShare();
  // The friend's request alone opens nothing: without arming, the panel has neither the permission
  // nor a screen.
  expect([await isPermitted(), await askForScreen()]).toEqual([false, null]);
  expect(await call("listLocalDisplayCaptureDisplays")).toMatchObject([
    { id: "1", label: "Display 1", isPrimary: true },
  ]);
  // The id must match exactly; 01 is not taken for display 1.
  await expect(call("armLocalDisplayCapture", "01")).rejects.toMatchObject({ code: "display-gone" });

  const requestId = await arm();
  // An armed capture blocks a second one until it has stopped.
  await expect(arm()).rejects.toMatchObject({ code: "capture-not-stopped" });
  expect([await isPermitted(pet().webContents), await isPermitted()]).toEqual([false, true]);
  // The panel can't report a start before it has been given the screen.
  expect(await call("reportLocalDisplayCaptureStarted", requestId)).toBe(false);
  // Each request differs from a good one in a single point; the last has a mere copy of the
  // panel's frame, so the frame must be the very same object. None of them uses up the permission,
  // as the good request after the loop still gets the screen.
  for (const unfit of [
    { userGesture: false },
    { audioRequested: true },
    { securityOrigin: "https://example.com/" },
    { frame: pet().webContents.mainFrame },
    { frame: { ...panel.webContents.mainFrame } },
  ]) {
    expect(await askForScreen(unfit), JSON.stringify(unfit)).toBeNull();
  }
  // The first good request takes the screen, and with it both the second request and the
  // permission are void.
  expect([await askForScreen(), await askForScreen(), await isPermitted()]).toEqual(["screen:1:0", null, false]);
});

it("offers no screen where the browser can't capture its tab", async () => {
  const { desk, call } = await askedToShare();
  // The desktop's greeting says what the browser can do, and a later one replaces what was known
  // before.
  desk.emit("hello", { locale: "en", canCaptureTab: false });
  expect(await call("listLocalDisplayCaptureDisplays")).toEqual([]);
});

it.each<[string, { displays?: number; status?: string }, object]>([
  ["takes the one source that Wayland gives for the one display", {}, [{ id: "1" }]],
  ["can't tell which of two displays it is", { displays: 2 }, { code: "no-screen-source" }],
  ["says that macOS has not allowed it", { status: "denied" }, { code: "screen-recording-forbidden" }],
])("%s", async (_name, { displays = 1, status = "granted" }, outcome) => {
  const { call, setDisplays, arm, askForScreen } = await askedToShare();
  const { desktopCapturer, systemPreferences } = await import("../../../browser-desktop/electron/screen");
  setDisplays(...[WORK_AREA, { ...WORK_AREA, x: 1000 }].slice(0, displays));
  // One source is offered in every case. With a single display it can only be that one, while with
  // two there is no telling which it shows.
  vi.spyOn(desktopCapturer, "getSources").mockResolvedValue([{ id: "screen:7:0", name: "", display_id: "" }]);
  vi.spyOn(systemPreferences, "getMediaAccessStatus").mockReturnValue(status);
  // Turns a failure into a value, so that one matcher serves both the list and the error codes.
  expect(await call("listLocalDisplayCaptureDisplays").catch((failure) => failure)).toMatchObject(outcome);
  // The cases that expect an error end here, since there is nothing to arm.
  if (!Array.isArray(outcome)) return;
  await arm();
  expect(await askForScreen()).toBe("screen:7:0");
});

it("tells where the circle is only while the pet stands on the shared display", async () => {
  const { share, pet, games, call } = await askedToShare();
  const petArea = await share();
  pet().setBounds({ x: 100, y: 50, width: 300, height: 350 });
  // The centre is the middle of the pet's window: 100 + 300 / 2 = 250 across and 225 = 50 + 350 /
  // 2 down, measured on a display of 1000 by 700.
  const circle = { centerX: 250, centerY: 225, displayWidth: 1000, displayHeight: 700, radius: 240 };
  expect([await petArea(), await call("getLocalDisplayPetArea", "another")]).toEqual([circle, null]);
  pet().hide();
  expect(await petArea()).toBeNull();
  pet().show();
  // From 850, a pet 300 wide reaches to 1150, past the display's edge at 1000, so no circle is
  // told.
  pet().setBounds({ x: 850 });
  expect(await petArea()).toBeNull();
  // Puts the pet back where it had a circle, so that the null below can only come from the running
  // game.
  pet().setBounds({ x: 100 });
  Object.defineProperty(games, "activeDesktopGame", { value: "whack" });
  expect(await petArea()).toBeNull();
});

type Sharer = Awaited<ReturnType<typeof askedToShare>>;
/**
 * Keeps the id and changes only the width, which is enough to count as another display.
 */
const SMALLER = { id: 1, bounds: { ...WORK_AREA, width: 900 }, workArea: WORK_AREA, scaleFactor: 1 };

// The last column is the phase of the friend's link afterwards. Locking and sleeping end the link
// itself, while the others end only the sharing and leave the friend connected.
it.each<[string, (sharer: Sharer) => unknown, string]>([
  ["the screen locks", ({ powerMonitor }) => powerMonitor.emit("lock-screen"), "error"],
  ["the computer sleeps", ({ powerMonitor }) => powerMonitor.emit("suspend"), "error"],
  ["the display changes", ({ desk }) => desk.emit("displays", { displays: [SMALLER] }), "connected"],
  ["the panel closes", ({ panel }) => panel.destroy(), "connected"],
  ["the panel's page crashes", ({ panel }) => panel.webContents.forcefullyCrashRenderer(), "connected"],
  ["the panel loads anew", ({ panel }) => panel.webContents.emit("did-navigate"), "connected"],
])("stops sharing when %s", async (_name, happen, friendsLink) => {
  const sharer = await askedToShare();
  const petArea = await sharer.share();
  happen(sharer);
  // The area is gone at once, without waiting for the signals to the friend.
  expect(await petArea()).toBeNull();
  // Only the first two signals are compared, as more may follow them.
  await expect.poll(() => sharer.signals.map(({ type }) => type).slice(0, 2)).toEqual(["accept", "stop"]);
  await expect.poll(() => sharer.friend.getStatus().phase).toBe(friendsLink);
});

it("takes the window from a page that does not let go of the screen, and opens a new one in its place", async () => {
  const { share, call, panel, shell, friend, signals } = await askedToShare();
  await share();
  panel.show();
  panel.setBounds({ x: 40, y: 30, width: 500, height: 620 });
  const bounds = panel.getBounds();
  // The timers are replaced only after sharing has begun and before the stop, so that the time
  // limit started by the stop can be run through without waiting.
  vi.useFakeTimers({ toFake: ["setTimeout", "clearTimeout"] });
  onTestFinished(() => void vi.useRealTimers());
  // The page never reports that it has let go. After the two seconds below its window is
  // destroyed, which ends the capture for certain.
  await call("stopLocalDisplayCapture");
  vi.advanceTimersByTime(2000);
  vi.useRealTimers();
  expect(panel.isDestroyed()).toBe(true);
  await expect.poll(() => shell.windows.get("controlPanel")?.getBounds()).toEqual(bounds);
  // The friend hears stopped although the page stayed silent, and the link outlives the window.
  await expect.poll(() => signals.map(({ type }) => type)).toEqual(["accept", "stop", "stopped"]);
  expect(friend.getStatus().phase).toBe("connected");
});

it("hands the pet window ICE servers only while it fishes", async () => {
  const { call, games } = await startMainProcess();
  await expect(call("pet", "getCompanionIceConfig")).rejects.toThrow("Blocked");
  // Puts a running game in place without launching one. The same call that was blocked before is
  // now answered.
  Object.defineProperty(games, "activeDesktopGame", { value: "fishing" });
  expect(await call("pet", "getCompanionIceConfig")).toMatchObject({ networkMode: "loopback" });
});
