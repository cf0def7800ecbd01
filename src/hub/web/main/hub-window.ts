import { once } from "node:events";
import { BrowserWindow, session, shell as system } from "electron";
import { type AppWindows, bringForward, SANDBOXED_PAGE } from "../../../shell/main/app-windows";
import type { MainLocale } from "../../../shell/main/main-locale";
import { silenceSpellChecker } from "../../../shell/main/spell-checker";
import { openingBounds } from "../../../shell/window-geometry";
import { WINDOW_TITLES } from "../../../shell/window-texts";
import { HubRejection } from "../../api-error";
import { parseWebUrl } from "../../origins";
import { isHubOriginUrl, mayRedirect, placeForNewWindow } from "../window-guards";

/** The hub's cookies outlive a restart, and are not shared with the application's pages. */
const HUB_PARTITION = "persist:velmora-hub";
/** A page needs no click to open tabs in the user's browser. */
const TAB_INTERVAL_MS = 1000;
/** A window without a page is not shown, so nobody could close one that waits for a hub that never answers. */
const FIRST_ANSWER_MS = 30_000;

function confine(window: BrowserWindow, webOrigin: string): void {
  const pages = session.fromPartition(HUB_PARTITION);
  silenceSpellChecker(pages);
  pages.setPermissionCheckHandler(() => false);
  pages.setPermissionRequestHandler((_asker, _permission, answer) => answer(false));

  // A page that guards an unsent draft would otherwise refuse to close, and with that refuse the quit. Electron asks nobody.
  window.webContents.on("will-prevent-unload", (event) => event.preventDefault());

  let lastTabAt = 0;
  window.webContents.setWindowOpenHandler(({ url }) => {
    const place = placeForNewWindow(url, webOrigin);
    if (place === "hub-window") window.loadURL(url).catch(() => {});
    if (place === "browser" && Date.now() - lastTabAt >= TAB_INTERVAL_MS) {
      lastTabAt = Date.now();
      system.openExternal(url).catch(() => {});
    }
    return { action: "deny" };
  });
  window.webContents.on("will-navigate", (event) => {
    if (!isHubOriginUrl(event.url, webOrigin)) event.preventDefault();
  });
  window.webContents.on("will-redirect", (event) => {
    if (!mayRedirect(event.url, webOrigin, event.isMainFrame)) event.preventDefault();
  });
}

interface HubWindowOptions {
  locale: MainLocale;
  windows: Pick<AppWindows, "workArea" | "icon">;
  onOpened?(window: BrowserWindow): void;
  onClosed?(): void;
}

/** The window with the hub's own web pages. It has no bridge, and never leaves the hub's web origin. */
export class HubWindow {
  readonly #options: HubWindowOptions;
  #window: BrowserWindow | null = null;
  #loadsStarted = 0;

  constructor(options: HubWindowOptions) {
    this.#options = options;
  }

  /**
   * Completes when a page is there, even if its pictures are not, or if it has already led on to another one.
   * A window that has never had anything to show does not outlast a failure.
   */
  async showHubWindow(address: string, webOrigin: string): Promise<void> {
    if (!isHubOriginUrl(address, webOrigin)) throw new HubRejection("invalidHubUrl");
    if (this.#window) bringForward(this.#window);
    if (this.#window?.webContents.getURL() === address) return;

    const isNew = !this.#window;
    const window = this.#window ?? this.#create(webOrigin);
    const load = ++this.#loadsStarted;
    try {
      const signal = AbortSignal.timeout(FIRST_ANSWER_MS);
      await Promise.race([once(window.webContents, "did-navigate", { signal }), window.loadURL(address)]);
    } catch (error) {
      // Given up for a later page, which the window is loading now.
      if (load !== this.#loadsStarted) return;
      if (isNew && !window.isDestroyed()) window.destroy();
      throw error;
    }
  }

  closeIfShowing(path: string): void {
    if (this.#window && parseWebUrl(this.#window.webContents.getURL())?.pathname === path) this.#window.close();
  }

  #create(webOrigin: string): BrowserWindow {
    const { workArea, icon } = this.#options.windows;
    const window = new BrowserWindow({
      name: "hub",
      title: this.#options.locale.localize(WINDOW_TITLES.hubChat),
      ...openingBounds({ width: 1180, height: 800, minWidth: 840, minHeight: 620 }, workArea),
      icon,
      show: false,
      autoHideMenuBar: true,
      backgroundColor: "#f7f8fc",
      webPreferences: { ...SANDBOXED_PAGE, partition: HUB_PARTITION },
    });
    confine(window, webOrigin);
    window.once("ready-to-show", () => bringForward(window));
    window.once("closed", () => {
      this.#window = null;
      this.#options.onClosed?.();
    });
    this.#window = window;
    this.#options.onOpened?.(window);
    return window;
  }
}
