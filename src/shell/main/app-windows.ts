import { randomUUID } from "node:crypto";
import { BrowserWindow, type BrowserWindowConstructorOptions, screen } from "electron";
import type { PushRow } from "../channel-table";
import type { Rect } from "../geometry";
import { logFor } from "../log";
import { boundsBesidePet, boundsInARow, openingBounds } from "../window-geometry";
import type { PageWindowRole, WindowRole } from "../window-roles";
import type { AppPage } from "./app-page";
import type { MainLocale } from "./main-locale";
import { PAGE_WINDOWS } from "./page-window-options";

const log = logFor("shell");

/** What every window's page is denied, the hub's included. */
export const SANDBOXED_PAGE = {
  contextIsolation: true,
  nodeIntegration: false,
  sandbox: true,
  webSecurity: true,
  webviewTag: false,
} satisfies Electron.WebPreferences;

/** On X11 the bounds of a window leave out its frame, whose title bar takes as much at most. */
const TITLE_BAR_HEIGHT = process.platform === "linux" && process.versions.electron ? 40 : 0;

/** On macOS a modal window is a sheet, which has no title bar and so no close button. */
const CAN_CLOSE_MODAL_WINDOWS = process.platform !== "darwin";

/** Restores, shows and focuses an open window. */
export function bringForward(window: BrowserWindow): void {
  if (window.isMinimized()) window.restore();
  window.show();
  window.focus();
}

type BeforeLeading = (role: WindowRole, lead: () => void) => void;

const roomOn = ({ workArea }: Electron.Display): Rect => ({
  ...workArea,
  height: workArea.height - TITLE_BAR_HEIGHT,
});

export interface AppWindowsOptions {
  page: AppPage;
  locale: MainLocale;
  bridgeScript: string;
  icon: string;
}

/** The open application windows, at most one of each role. */
export class AppWindows {
  readonly #options: AppWindowsOptions;
  readonly #open = new Map<WindowRole, BrowserWindow>();
  readonly #openListeners: [WindowRole, (window: BrowserWindow) => void][] = [];
  #beforeLeading: BeforeLeading = (_role, lead) => lead();
  #isPetFixed = () => false;

  constructor(options: AppWindowsOptions) {
    this.#options = options;
  }

  /** Ask at the moment of use and keep nothing: a window may be closed and created anew. */
  get(role: WindowRole): BrowserWindow | null {
    const window = this.#open.get(role);
    return window && !window.isDestroyed() ? window : null;
  }

  /** The path of the picture that stands for each of the application's windows. */
  get icon(): string {
    return this.#options.icon;
  }

  /** The room for a new window: it opens where the pet is. */
  get workArea(): Rect {
    const pet = this.get("pet");
    return roomOn(pet ? screen.getDisplayMatching(pet.getBounds()) : screen.getPrimaryDisplay());
  }

  /** Calls the listener with every window of the role that is created from now on, before its page loads. */
  onOpened(role: WindowRole, listener: (window: BrowserWindow) => void): void {
    this.#openListeners.push([role, listener]);
  }

  /** Decides whether and when an open window is led from one route to another. */
  beforeLeading(decide: BeforeLeading): void {
    this.#beforeLeading = decide;
  }

  /** While this is so, the pet window steps aside for no other. */
  fixPetWhile(isFixed: () => boolean): void {
    this.#isPetFixed = isFixed;
  }

  /** Creates a window with the bridge and locks it to the application page. It loads nothing yet. */
  create(role: WindowRole, options: BrowserWindowConstructorOptions): BrowserWindow {
    const { page, bridgeScript } = this.#options;
    const window = new BrowserWindow({
      name: role,
      show: false,
      icon: this.icon,
      ...options,
      webPreferences: { ...options.webPreferences, ...SANDBOXED_PAGE, preload: bridgeScript },
    });
    window.webContents.setWindowOpenHandler(() => ({ action: "deny" }));
    window.webContents.on("will-navigate", (event) => {
      if (!page.isAppPageUrl(event.url)) event.preventDefault();
    });

    this.#open.set(role, window);
    window.on("closed", () => {
      if (this.#open.get(role) === window) this.#open.delete(role);
    });
    for (const [wanted, listener] of this.#openListeners) if (wanted === role) listener(window);
    return window;
  }

  /** Opens a page window, or brings the open one forward and leads it to the route without a reload. */
  show(role: PageWindowRole, route: string = PAGE_WINDOWS[role].route): BrowserWindow {
    const address = this.#options.page.addressOf(route);
    const open = this.get(role);
    if (!open) {
      const window = this.#createPageWindow(role);
      window.loadURL(address).catch((error) => {
        if (!window.isDestroyed()) log.warn(`The ${role} window did not load:`, error);
      });
      return window;
    }
    bringForward(open);
    if (open.webContents.isCrashed() || open.webContents.getURL() !== address) {
      // An address that differs only in its fragment does not reload the page.
      this.#beforeLeading(role, () => void open.loadURL(address).catch(() => {}));
    }
    return open;
  }

  showPetsWindow({ create = false, section }: { create?: boolean; section?: "trophies" } = {}): BrowserWindow {
    // The request makes the address a new one, so that an open manager does again what it is asked for.
    const query = new URLSearchParams({
      ...(create && { create: "1" }),
      ...(section && { section }),
      request: randomUUID(),
    });
    return this.show("pets", `/pets?${query}`);
  }

  /** Tells those of the row's windows that are open. Nothing is kept for a window that opens later. */
  push<Values extends unknown[]>(row: PushRow<Values>, ...values: NoInfer<Values>): void {
    for (const role of row.to) this.pushTo(role, row, ...values);
  }

  pushTo<Values extends unknown[]>(role: WindowRole, row: PushRow<Values>, ...values: NoInfer<Values>): void {
    const page = this.get(role)?.webContents;
    // A closing window outlives its page by a moment.
    if (page && !page.isDestroyed()) page.send(row.channel, ...values);
  }

  /** Call when the displays have changed. A window that was made for a larger one can be made to fit this one. */
  followDisplays(): void {
    for (const [role, { options }] of Object.entries(PAGE_WINDOWS)) {
      const window = this.get(role as PageWindowRole);
      if (!window) continue;
      const room = roomOn(screen.getDisplayMatching(window.getBounds()));
      const { minWidth, minHeight } = openingBounds(options(room), room);
      window.setMinimumSize(minWidth, minHeight);
    }
  }

  #createPageWindow(role: PageWindowRole): BrowserWindow {
    const kind = PAGE_WINDOWS[role];
    const pet = this.get("pet");
    const { workArea } = this;
    const options = kind.options(workArea);
    const bounds = openingBounds(options, workArea);
    const window = this.create(role, {
      title: this.#options.locale.localize(kind.title),
      ...options,
      ...bounds,
      ...(pet && kind.placement === "modal-to-pet" && CAN_CLOSE_MODAL_WINDOWS && { parent: pet, modal: true }),
    });
    if (pet && kind.placement) {
      const neighbor = { ...window.getBounds(), minWidth: bounds.minWidth };
      if (kind.placement === "in-a-row-with-pet" && !this.#isPetFixed()) {
        const row = boundsInARow(neighbor, pet.getBounds(), screen.getDisplayMatching(pet.getBounds()).workArea);
        window.setBounds(row.window);
        pet.setBounds(row.pet);
      } else window.setBounds(boundsBesidePet(neighbor, pet.getBounds(), workArea));
    }
    if (!options.show) window.once("ready-to-show", () => bringForward(window));
    return window;
  }
}
