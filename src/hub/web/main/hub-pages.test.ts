/*
 * Runs the real HubPages, HubConfigStore and HubWindow against a fake electron. A FakeWindow notes
 * the address it is sent to and leaves the outcome to the `load` mock, so a test can let a page
 * arrive, fail or hang. Windows enter the shared set when constructed and leave it when closed,
 * and the assertions read their addresses from there.
 */
import { EventEmitter } from "node:events";
import { beforeEach, expect, it, vi } from "vitest";
import { Session } from "../../../../browser-desktop/electron/session";
import { MainLocale } from "../../../shell/main/main-locale";
import { temporaryFolder } from "../../../shell/main/store/store.fixture";
import { authStatus } from "../../auth/auth-status";
import { HubConfigStore } from "../../main/config-store";
import { HUB_DEFAULT_WEB_ORIGIN as HUB } from "../../origins";
import { HubPages } from "./hub-pages";
import { HubWindow } from "./hub-window";

const openWindows = new Set<FakeWindow>();
/**
 * With nothing queued it returns undefined, which wins HubWindow's race at once, so the page
 * counts as there.
 */
const load = vi.fn<(address: string) => Promise<void>>();
const openExternal = vi.fn();
const writeText = vi.fn();

/** The browser desktop can't see what a foreign page does, so the window's events are raised by hand. */
class FakeWindow extends EventEmitter {
  address = "";
  webContents = Object.assign(new EventEmitter(), { getURL: () => this.address, setWindowOpenHandler: vi.fn() });
  constructor() {
    super();
    openWindows.add(this);
  }
  loadURL(address: string) {
    this.address = address;
    return load(address);
  }
  /**
   * Emits `closed` only while the window is still in the set. HubWindow needs that event to drop
   * its reference, or the next opener would reuse a dead window.
   */
  destroy = () => openWindows.delete(this) && this.emit("closed");
  close = this.destroy;
  isDestroyed = () => !openWindows.has(this);
  isMinimized = () => false;
  show() {}
  focus() {}
}

vi.mock("electron", () => ({
  // `vi.mock` is hoisted above the class, so the getter puts off reading FakeWindow until a window
  // is created.
  get BrowserWindow() {
    return FakeWindow;
  },
  clipboard: { writeText: (text: string) => writeText(text) },
  session: { fromPartition: () => new Session() },
  shell: { openExternal: async (url: string) => openExternal(url) },
}));

let pages: HubPages;
beforeEach(() => {
  const folder = temporaryFolder();
  pages = new HubPages(
    new HubConfigStore({ getStorageDirectory: () => folder }),
    new HubWindow({
      locale: new MainLocale(() => "en"),
      windows: { workArea: { x: 0, y: 0, width: 1440, height: 900 }, icon: "" },
    }),
  );
  openWindows.clear();
  vi.resetAllMocks();
});

const shown = () => [...openWindows].map(({ address }) => address);
/**
 * `searchParams` undoes one layer of encoding, so the path keeps its own, as in `c%3A1`.
 */
const nextPath = () => new URL(shown()[0]!).searchParams.get("next");
const approval = { deviceCode: "d", expiresAt: 1, intervalMs: 1000, userCode: "1234", verificationUriComplete: null };
const openApproval = (verificationUri = `${HUB}/companion/connect`) =>
  pages.openHubApproval({ ...approval, verificationUri });

// Control characters, half a surrogate pair and outer spaces are dropped before encoding. An empty
// rest, 161 characters against a limit of 160, and a number give the plain path.
it.each([
  ["\u0007 a & b\n", "/contacts?add=1&q=a%20%26%20b"],
  ["cut \ud83d", "/contacts?add=1&q=cut"],
  ["\u0007 \u007f", "/contacts"],
  ["x".repeat(161), "/contacts"],
  [7, "/contacts"],
])("searches the contacts for case %#", async (text, path) => {
  await pages.openHubContacts(text);
  expect(nextPath()).toBe(path);
});

it("opens the chat at a conversation, in the same window", async () => {
  await pages.openHubChatWindow({ targetMembershipId: "m" });
  expect(nextPath()).toBe("/chat");
  await pages.openHubChatWindow({ conversationId: "c:1" });
  expect([nextPath(), openWindows.size]).toEqual(["/chat?open=c%3A1", 1]);
});

it("keeps the window on the hub", async () => {
  // This is refused before a window exists, so the login below creates the one whose guards are
  // tried.
  await expect(openApproval("https://other.example/")).rejects.toThrow("invalidHubUrl");
  await pages.openHubLogin();
  for (const name of ["will-navigate", "will-redirect"]) {
    const cancelled: string[] = [];
    for (const url of [`${HUB}/chat`, "https://other.example/"]) {
      [...openWindows][0]!.webContents.emit(name, {
        url,
        isMainFrame: true,
        preventDefault: () => cancelled.push(url),
      });
    }
    expect(cancelled).toEqual(["https://other.example/"]);
  }
});

it("copies the code for a page that asks for it, and closes only the approval page once connected", async () => {
  await openApproval();
  pages.followAuthStatus(authStatus("connected"));
  expect([writeText.mock.calls, shown()]).toEqual([[["1234"]], []]);

  await openApproval();
  // The same window now shows the login address, whose path is not that of the approval page, so
  // `connected` leaves it open.
  await pages.openHubContacts();
  pages.followAuthStatus(authStatus("connected"));
  expect(nextPath()).toBe("/contacts");
});

it("destroys a new window whose page fails or never comes, but not one that has gone on to a later page", async () => {
  load.mockRejectedValueOnce(new Error("ERR_FAILED"));
  await expect(pages.openHubLogin()).rejects.toThrow("ERR_FAILED");
  expect(shown()).toEqual([]);

  load.mockReturnValueOnce(new Promise(() => {}));
  // A signal that has already aborted takes the place of the 30 seconds' wait.
  vi.spyOn(AbortSignal, "timeout").mockReturnValueOnce(AbortSignal.abort());
  await expect(pages.openHubLogin()).rejects.toThrow();
  expect(shown()).toEqual([]);

  // The second call raises the load number before the first failure is handled, so that failure is
  // swallowed and the window stays.
  load.mockRejectedValueOnce(new Error("ERR_ABORTED"));
  await Promise.all([pages.openHubContacts("first"), pages.openHubContacts("second")]);
  expect(nextPath()).toBe("/contacts?add=1&q=second");
});

it("takes a page as open once it is there, although it never finishes loading or leads on by itself", async () => {
  load.mockImplementation(async () => {
    await Promise.resolve();
    [...openWindows][0]!.webContents.emit("did-navigate");
    await new Promise(setImmediate);
    throw new Error("ERR_ABORTED");
  });
  await pages.openHubLogin();
  // Lets the late ERR_ABORTED happen first. The navigation has already won the race, so it must
  // not destroy the window.
  await new Promise(setImmediate);
  expect(shown()).toHaveLength(1);
});

it("lets a page open one tab in the user's browser, not a flood", async () => {
  await pages.openHubLogin();
  const [askToOpen] = [...openWindows][0]!.webContents.setWindowOpenHandler.mock.lastCall!;
  // The calls fall within one second, so only the first gets past the tab interval.
  for (let tab = 0; tab < 50; tab++) askToOpen({ url: "https://other.example/" });
  expect(openExternal).toHaveBeenCalledOnce();
});
