/*
 * Keeps the application's windows as plain records and sends the whole list to the desk after each
 * change. Setters, and changes reported by a window's page, go through #change, which replaces the
 * record and publishes. In the other direction, desk messages carry a window's id and end in the
 * same public methods that the application calls. The stacking order, the focused window and the
 * names in use are shared by all windows. Whether a window is destroyed is known to its
 * WebContents alone.
 */
import { EventEmitter } from "node:events";
import { clampToWorkArea } from "../../src/companions/presence/placement";
import type { Rect, Size } from "../../src/shell/geometry";
import { desk } from "../host/desk-link";
import type { DeskWindow } from "../messages";
import { emitCancellable } from "./platform-event";
import { screen } from "./screen";
import { session } from "./session";
import { WebContents } from "./web-contents";

type Options = Electron.BrowserWindowConstructorOptions;

/**
 * Grows to the right and downwards, as x and y stay: 300 by 200 with a least size of 400 by 100
 * becomes 400 by 200.
 */
const noSmaller = ({ width, height, ...place }: Rect, least: Size): Rect => ({
  ...place,
  width: Math.max(width, least.width),
  height: Math.max(height, least.height),
});

/** In the middle of the primary display and no larger than it, unless the options give a place. */
function firstBounds({ x, y, width = 800, height = 600 }: Options): Rect {
  // A place counts only with both coordinates; with just one of them the window is centred all the
  // same.
  if (x !== undefined && y !== undefined) return { x, y, width, height };
  const area = screen.getPrimaryDisplay().workArea;
  const size = { width: Math.min(width, area.width), height: Math.min(height, area.height) };
  // In a work area of 1000 by 700 at 0, 0 the default 800 by 600 lands at 100, 50.
  return {
    x: area.x + Math.floor((area.width - size.width) / 2),
    y: area.y + Math.floor((area.height - size.height) / 2),
    ...size,
  };
}

/**
 * These four lists name the Electron members that the class promises; through the implements
 * clause the compiler rejects one that is missing or has another signature.
 */
type Placement = "getBounds" | "setBounds" | "setMinimumSize" | "setAlwaysOnTop" | "isAlwaysOnTop" | "moveTop";
type Visibility = "show" | "showInactive" | "hide" | "isVisible" | "minimize" | "isMinimized" | "restore";
type Input = "focus" | "isFocused" | "setIgnoreMouseEvents" | "setVisibleOnAllWorkspaces";
type Life = "id" | "loadURL" | "close" | "destroy" | "isDestroyed";

export class BrowserWindow
  extends EventEmitter
  implements Pick<Electron.BrowserWindow, Placement | Visibility | Input | Life>
{
  static readonly events = new EventEmitter<{ "all-closed": []; "close-refused": []; focus: [BrowserWindow] }>();
  /** From the back to the front. */
  static #all: BrowserWindow[] = [];
  static #focused: BrowserWindow | null = null;
  static readonly #takenNames = new Set<string>();

  static getAllWindows = () => [...BrowserWindow.#all];
  static fromId = (id: number) => BrowserWindow.#all.find((window) => window.id === id) ?? null;

  /**
   * Reads each window through #view, so a destroyed window left in #all would make this throw for
   * the others too.
   */
  static #publish(): void {
    desk.update({ windows: BrowserWindow.#all.map((window) => window.#view) });
  }

  static {
    desk.on("window", ({ windowId, action }) => {
      // The desk may still name a window that has been destroyed here meanwhile; such a message is
      // dropped.
      const window = BrowserWindow.fromId(windowId);
      if (!window) return;
      // A focus from the desk goes through show(), which also restores a minimized window. The
      // remaining actions are named like the methods they call.
      if (action === "maximize") window.#toggleMaximized();
      else if (action === "focus") window.show();
      else window[action]();
    });
    // As a window manager would, and only once the application has had its say.
    screen.on("display-metrics-changed", () =>
      queueMicrotask(() => {
        for (const window of BrowserWindow.#all) window.#fitIntoWorkArea();
      }),
    );
    desk.on("bounds", ({ windowId, bounds }) => BrowserWindow.fromId(windowId)?.setBounds(bounds));
    desk.on("page", ({ windowId, event }) => BrowserWindow.fromId(windowId)?.webContents.onPageEvent(event));
    desk.on("navigation", (message) => BrowserWindow.fromId(message.windowId)?.webContents.onNavigation(message));
    desk.on("title", ({ windowId, title }) => {
      const window = BrowserWindow.fromId(windowId);
      if (window) window.#change({ title });
    });
  }

  readonly id = desk.nextId();
  readonly preloadPath: string | undefined;
  readonly #name: string;
  readonly #page: WebContents;
  /**
   * Replaced as a whole at each change and never altered in place.
   */
  #lastView: DeskWindow;
  /**
   * True from an accepted close() until destroy(), so that asking again in between does nothing.
   */
  #isClosing = false;
  /** Grows from one focus to the next; 0 until the first. */
  #lastFocus = 0;
  /**
   * Set while the window is maximized, and then the bounds to go back to.
   */
  #boundsBeforeMaximizing: Rect | null = null;

  constructor(options: Options = {}) {
    super();
    this.#name = options.name ?? `window ${this.id}`;
    // Checked before anything is created or listed, so a refused name leaves no half-made window
    // behind.
    if (BrowserWindow.#takenNames.has(this.#name)) throw new Error(`The name "${this.#name}" is already in use`);
    BrowserWindow.#takenNames.add(this.#name);
    const { partition, preload } = options.webPreferences ?? {};
    const pageSession = partition ? session.fromPartition(partition) : session.defaultSession;
    this.preloadPath = preload;
    this.#page = new WebContents(this.id, pageSession, (change) => this.#change(change));
    this.webContents.once("did-finish-load", () => this.emit("ready-to-show"));
    const minimumSize = { width: options.minWidth ?? 0, height: options.minHeight ?? 0 };
    // The role turns capitals into hyphenated small letters: "quickChat" becomes "quick-chat". The
    // minimum size is applied last and so wins over the limit that the display sets in
    // firstBounds().
    this.#lastView = {
      id: this.id,
      role: (options.name ?? "window").replace(/[A-Z]/g, (letter) => `-${letter.toLowerCase()}`),
      title: options.title ?? "",
      bounds: noSmaller(firstBounds(options), minimumSize),
      minimumSize,
      address: null,
      load: 0,
      isForeign: false,
      visible: false,
      minimized: false,
      hasFrame: options.frame ?? true,
      backgroundColor: options.backgroundColor ?? (options.transparent ? "transparent" : "#ffffff"),
      alwaysOnTop: options.alwaysOnTop ?? false,
      resizable: options.resizable ?? true,
      inTaskbar: !options.skipTaskbar,
      ignoresMouse: false,
      blocksId: options.modal ? (options.parent?.id ?? null) : null,
    };
    BrowserWindow.#all.push(this);
    BrowserWindow.#publish();
    // The window is listed as hidden first and then shown like any other. Its show and focus
    // events therefore fire before the caller can listen to the new object.
    if (options.show ?? true) this.show();
  }

  get webContents(): WebContents {
    this.#page.assertAlive();
    return this.#page;
  }

  isDestroyed = () => this.#page.isDestroyed();
  isVisible = () => this.#view.visible;
  isMinimized = () => this.#view.minimized;
  /**
   * A copy, so that a caller who alters the result doesn't alter the record.
   */
  getBounds = () => ({ ...this.#view.bounds });
  loadURL = (address: string) => this.webContents.loadURL(address);
  setBounds = (bounds: Partial<Rect>) =>
    this.#change({ bounds: noSmaller({ ...this.#view.bounds, ...bounds }, this.#view.minimumSize) });
  /** The window keeps its size until it is next changed. */
  setMinimumSize = (width: number, height: number) => this.#change({ minimumSize: { width, height } });
  setAlwaysOnTop = (alwaysOnTop: boolean) => this.#change({ alwaysOnTop });
  isAlwaysOnTop = () => this.#view.alwaysOnTop;
  /** Moves are always forwarded. */
  setIgnoreMouseEvents = (ignoresMouse: boolean) => this.#change({ ignoresMouse });
  /** The desk has one workspace, so every window is on all of them. */
  setVisibleOnAllWorkspaces(): void {}

  showInactive(): void {
    // As window managers on X11 do.
    if (process.platform === "linux" && !this.isVisible()) this.#fitIntoWorkArea();
    this.#switch("visible", true, "show");
  }

  show(): void {
    this.restore();
    this.showInactive();
    this.focus();
  }

  /**
   * The flag has to change before the focus is passed on: a window still counted as visible could
   * be picked as its own successor. The same holds for minimize().
   */
  hide(): void {
    this.#switch("visible", false, "hide");
    this.#passFocusOn();
  }

  minimize(): void {
    this.#switch("minimized", true, "minimize");
    this.#passFocusOn();
  }

  restore(): void {
    this.#switch("minimized", false, "restore");
  }

  focus(): void {
    this.moveTop();
    // The count lives in the desk's state because dialogs raise it too. It goes up even if this
    // window has the focus already, which makes each request a new state for the desk.
    this.#lastFocus = desk.state.focus.count + 1;
    desk.update({ focus: { windowId: this.id, count: this.#lastFocus } });
    BrowserWindow.events.emit("focus", this);
    const previous = BrowserWindow.#focused;
    if (previous === this) return;
    // Set before the events go out, so that listeners of blur and focus already get the new answer
    // from isFocused(). The previous window may be destroyed, as destroy() passes the focus on
    // after the page has gone.
    BrowserWindow.#focused = this;
    if (previous && !previous.isDestroyed()) previous.emit("blur");
    this.emit("focus");
  }

  isFocused(): boolean {
    this.#page.assertAlive();
    return BrowserWindow.#focused === this;
  }

  moveTop(): void {
    this.#page.assertAlive();
    // The end of the list is the front. A new array is made, so a loop over the old one isn't
    // disturbed.
    BrowserWindow.#all = [...BrowserWindow.#all.filter((window) => window !== this), this];
    BrowserWindow.#publish();
  }

  /** As in Electron, the page has its say before the window goes, and that takes a moment. */
  close(): void {
    this.#page.assertAlive();
    if (this.#isClosing) return;
    // The application's close listeners are asked before the page. A refusal by either leaves the
    // window open and calls off a quit under way, and close() may be tried again.
    if (!emitCancellable(this, "close") || !this.webContents.mayUnload()) {
      BrowserWindow.events.emit("close-refused");
      return;
    }
    this.#isClosing = true;
    setImmediate(() => this.destroy());
  }

  /**
   * Asks nobody, unlike close(), and does nothing the second time, as when the window was
   * destroyed before its delayed close came round.
   */
  destroy(): void {
    if (this.isDestroyed()) return;
    // The window must leave the list while its page is still alive, because publishing reads each
    // listed window.
    BrowserWindow.#all = BrowserWindow.#all.filter((window) => window !== this);
    BrowserWindow.#publish();
    this.#isClosing = false;
    this.#page.destroy();
    this.emit("closed");
    // As in Electron, not before all have heard of it.
    BrowserWindow.#takenNames.delete(this.#name);
    this.#passFocusOn();
    // Looked at last, since a listener of closed may have opened another window, and then nothing
    // has ended.
    if (BrowserWindow.#all.length === 0) BrowserWindow.events.emit("all-closed");
  }

  /**
   * Call when the window is gone from sight. As by a window manager, the keyboard then goes to one that has had it before,
   * and to one that lets the mouse through only where there is no other.
   */
  #passFocusOn(): void {
    if (BrowserWindow.#focused !== this) return;
    // A modal window blocks its parent for as long as it exists, even while it is hidden.
    const isBlocked = ({ id }: BrowserWindow) => BrowserWindow.#all.some((window) => window.#view.blocksId === id);
    // A window that was only ever shown with showInactive() has a #lastFocus of 0 and is not
    // considered.
    const waiting = BrowserWindow.#all.filter(
      (window) => window.#lastFocus > 0 && window.isVisible() && !window.isMinimized() && !isBlocked(window),
    );
    const next = waiting.toSorted((a, b) => a.#lastFocus - b.#lastFocus).at(-1);
    if (next) {
      next.focus();
      return;
    }
    // The count stays as it is, so the next focus() still gets a higher number than those before.
    BrowserWindow.#focused = null;
    desk.update({ focus: { ...desk.state.focus, windowId: null } });
    if (!this.isDestroyed()) this.emit("blur");
  }

  /** Every member that reads or changes the window goes through here, and so throws once it is destroyed. */
  get #view(): DeskWindow {
    this.#page.assertAlive();
    return this.#lastView;
  }

  #fitIntoWorkArea(): void {
    const { bounds, resizable } = this.#view;
    const inside = clampToWorkArea(bounds, screen.getDisplayMatching(bounds).workArea);
    // A window that can't be resized is only moved; setBounds() keeps the size it isn't given.
    this.setBounds(resizable ? inside : { x: inside.x, y: inside.y });
  }

  /**
   * The first call stores the bounds and fills the work area, the second brings them back: 800 by
   * 600 at 100, 50 returns to just that.
   */
  #toggleMaximized(): void {
    const before = this.#boundsBeforeMaximizing;
    this.#boundsBeforeMaximizing = before ? null : this.getBounds();
    this.setBounds(before ?? screen.getDisplayMatching(this.getBounds()).workArea);
  }

  /**
   * Emits only on a real change and after the desk has been told, so show() on a visible window
   * gives no second show event.
   */
  #switch(flag: "visible" | "minimized", value: boolean, event: string): void {
    if (this.#view[flag] === value) return;
    this.#change({ [flag]: value });
    this.emit(event);
  }

  #change(change: Partial<DeskWindow>): void {
    this.#lastView = { ...this.#view, ...change };
    BrowserWindow.#publish();
  }
}
