// The main process in the test's own process, on the browser desktop's windows with no page in them.

import { EventEmitter } from "node:events";
import { join } from "node:path";
import type { PopupOptions } from "electron";
import { onTestFinished, vi } from "vitest";
import { put } from "../../companions/main/stores.fixture";
import type { HubAccount } from "../../companions/sign-in/main/sign-in";
import type { ChannelAnswer } from "../../shell/channel-table";
import { Failure } from "../../shell/failure";
import type { Rect } from "../../shell/geometry";
import { readNetworkSettings } from "../../shell/main/network-config";
import { scramblingStorage, temporaryFolder } from "../../shell/main/store/store.fixture";
import type { WindowRole } from "../../shell/window-roles";
import type { MenuEntry } from "../menus/menu-entry";

/**
 * The one display that each start begins with. Its bounds and its work area are the same, so no
 * edge is taken up by a task bar.
 */
export const WORK_AREA = { x: 0, y: 0, width: 1000, height: 700 };
/**
 * Written into the folder when a test names no files. A test that passes its own `files` replaces
 * these altogether, so it has to spread them in to keep them.
 */
export const LOCAL_USER = {
  "companion-local-mode.json": { enabled: true },
  "companion-red-scarf-onboarding.json": { shownAt: "long ago" },
};

interface Options {
  root?: string;
  files?: Readonly<Record<string, unknown>>;
  /**
   * Any object signs the hub device in, even an empty one. Its fields override the signed-in
   * answers.
   */
  hub?: Partial<HubAccount>;
}

/**
 * Must run after the module reset. The desktop's modules are imported here and not at the top, so
 * that they are the same instances that the app's modules get when they load next.
 */
async function fakeElectron(root: string) {
  const { desk } = await import("../../../browser-desktop/host/desk-link");
  const { pageAddresses } = await import("../../../browser-desktop/host/page-addresses");
  const { BrowserWindow } = await import("../../../browser-desktop/electron/browser-window");
  const { Notification } = await import("../../../browser-desktop/electron/notices");
  const { desktopCapturer, screen, systemPreferences } = await import("../../../browser-desktop/electron/screen");
  const { session } = await import("../../../browser-desktop/electron/session");
  const { Tray, nativeImage } = await import("../../../browser-desktop/electron/tray");
  pageAddresses.deskOrigin = "http://127.0.0.1";
  // Ids follow the order of the areas: two areas become the displays 1 and 2.
  const setDisplays = (...areas: Rect[]) =>
    desk.emit("displays", {
      displays: areas.map((area, index) => ({ id: index + 1, bounds: area, workArea: area, scaleFactor: 1 })),
    });
  setDisplays(WORK_AREA);

  const handlers = new Map<string, (...args: unknown[]) => unknown>();
  // Both `handle` and `on` of ipcMain land in this one map, so `call` needn't know a channel's
  // kind. A second registration on a channel replaces the first.
  const listen = (channel: string, handler: (...args: unknown[]) => unknown) => handlers.set(channel, handler);
  const menus = { tray: [] as MenuEntry[], onPopup: (_entries: MenuEntry[], _options: PopupOptions) => {} };
  vi.spyOn(Tray.prototype, "setContextMenu").mockImplementation((menu) => {
    menus.tray = Reflect.get(menu ?? {}, "entries");
  });
  const appEvents = new EventEmitter();
  // Listeners get an empty event first and the window second, in the order in which Electron
  // passes them.
  BrowserWindow.events.on("focus", (window) => appEvents.emit("browser-window-focus", {}, window));
  const electron = {
    app: {
      on: appEvents.on.bind(appEvents),
      getPath: () => root,
      getAppPath: () => root,
      getVersion: () => "1.0.0",
      getLocale: () => "en",
      quit: vi.fn(),
    },
    BrowserWindow,
    desktopCapturer,
    dialog: { showMessageBox: vi.fn<() => Promise<{ response: number }>>() },
    ipcMain: { handle: listen, on: listen },
    Menu: {
      // The entries stay readable on the built menu, which is where the spy on the tray's context
      // menu finds them.
      buildFromTemplate: (entries: MenuEntry[]) => ({
        entries,
        // Looks `onPopup` up at the time of the popup, so a test may replace it long after the
        // menu was built.
        popup: (options: PopupOptions) => menus.onPopup(entries, options),
      }),
      setApplicationMenu() {},
    },
    nativeImage,
    Notification,
    net: { fetch: session.defaultSession.fetch },
    powerMonitor: new EventEmitter(),
    protocol: { handle() {} },
    safeStorage: scramblingStorage(),
    screen,
    session,
    systemPreferences,
    Tray,
  };
  // The spy has no implementation of its own, so messages still reach the desk while `pushed` can
  // read them back.
  return { electron, handlers, menus, setDisplays, toDesk: vi.spyOn(desk, "send") };
}

/**
 * The order counts: the stored files are there before anything can read them, the modules are
 * reset before Electron is replaced, and the app is imported last, as `doMock` touches only
 * imports that come after it.
 */
export async function startMainProcess({ root = temporaryFolder(), files = LOCAL_USER, hub }: Options = {}) {
  for (const [name, content] of Object.entries(files)) put(join(root, name), content);
  vi.resetModules();
  const { electron, handlers, menus, setDisplays, toDesk } = await fakeElectron(root);
  vi.doMock("electron", () => electron);
  vi.doMock("../../photo/cloud/main/picture-thread", () => import("../../photo/cloud/main/picture-thread.fixture"));
  const { ALL_CHANNELS: rows } = await import("../channel-tables");
  const { createFeatures } = await import("./features");
  const { startFeatures, stopFeatures } = await import("./life-cycle");
  // Imported after the reset like the features, because an instance from before it would know
  // nothing of this app's queues.
  const { whenQueuesAreIdle } = await import("../../shell/main/store/ordered-queue");
  const features = createFeatures(readNetworkSettings({ env: {}, configFolders: [], isPackaged: false }));
  const { shell } = features;
  const stop = async () => {
    stopFeatures(features);
    await whenQueuesAreIdle();
  };
  // An order that is under way is waited for, which takes its time on a busy machine.
  onTestFinished(stop, 60_000);

  const signedIn = { hasStoredCredential: async () => true, isAcceptedByServer: async () => true };
  // Done before the start, so that the features find the device signed in from their first
  // question on.
  if (hub) Object.assign(features.hubDevice, signedIn, hub);
  await startFeatures(features);

  /** Sends what a window's bridge would, and returns what the handler does. */
  async function call(role: WindowRole, method: string, ...values: unknown[]) {
    // Creates the role's window if it isn't open, so a call can itself add a window to the desk.
    const window = shell.windows.get(role) ?? shell.windows.create(role, {});
    const sender = window.webContents;
    const senderFrame = Object.assign(sender.mainFrame, { url: shell.page.addressOf() });
    // A method that has no row throws here, while a channel that nobody listens to gives
    // undefined.
    const answer = await handlers.get(rows[method]!.channel)?.({ sender, senderFrame }, ...values);
    // A channel of the kind "send" has no answer.
    const result = answer as ChannelAnswer | undefined;
    // A refusal comes back as an answer and not as a rejection. It is thrown again with its code
    // and fields, so that tests can match on them.
    if (result?.ok === false) throw new Failure(result.failure.code, result.failure);
    return result?.value;
  }

  return {
    root,
    ...features,
    stop,
    call,
    showMessageBox: electron.dialog.showMessageBox,
    quit: electron.app.quit,
    powerMonitor: electron.powerMonitor,
    setDisplays,
    pet: () => shell.petWindow.window!,
    visibleWindows: () =>
      (["pet", "welcome", "onboarding"] as const).filter((role) => shell.windows.get(role)?.isVisible()),
    trayMenu: () => menus.tray,
    spaceMenuPlace: () =>
      new Promise((resolve) => {
        // The listener is in place before the call that opens the menu, and the promise settles
        // with the popup, not with the call's answer.
        menus.onPopup = (_entries, { x, y }) => resolve({ x, y });
        void call("pet", "showSpaceMenu");
      }),
    contextMenu: () =>
      new Promise<MenuEntry[]>((resolve) => {
        // The promise resolves to the entries, the first argument. The popup's options come second
        // and are dropped.
        menus.onPopup = resolve;
        void call("pet", "showContextMenu");
      }),
    /** The first value of everything that has been pushed to a window on a channel. */
    pushed: (method: string, role: WindowRole = "pet") =>
      toDesk.mock.calls.flatMap(([message]) =>
        message.type === "push" &&
        message.channel === rows[method]!.channel &&
        message.windowId === shell.windows.get(role)?.webContents.id
          ? [message.values[0]]
          : [],
      ),
  };
}
