import { EventEmitter } from "node:events";
import { type BrowserWindow, screen } from "electron";
import { shellChannels } from "../channels";
import type { Point, Rect } from "../geometry";
import { logFor } from "../log";
import {
  centeredOn,
  centerOf,
  exactPlace,
  PET_BASE_HEIGHT,
  PET_BASE_WIDTH,
  petHomeBounds,
  petWindowSize,
  rectContains,
  stepWithinDesktop,
  withPartInside,
} from "../window-geometry";
import { WORKPLACES } from "../window-roles";
import { WINDOW_TITLES } from "../window-texts";
import type { AppPage } from "./app-page";
import type { AppWindows } from "./app-windows";
import type { MainLocale } from "./main-locale";
import { FLOATING_WINDOW, ROW_WINDOWS } from "./page-window-options";
import { RendererRecovery } from "./renderer-recovery";

const log = logFor("shell");

/**
 * Electron on Linux forwards no moves to a window that lets the mouse through. The page could never take the mouse
 * back and the companion could never be clicked, so there the window keeps it, and is cut to shape instead.
 */
const CAN_PASS_MOUSE_THROUGH = !(process.platform === "linux" && process.versions.electron);

/** On X11 an empty list of rectangles does not take the shape away: it leaves nothing of the window. */
const WHOLE_WINDOW: Rect = { x: 0, y: 0, width: 8192, height: 8192 };

const isOnScreen = (point: Point) => screen.getAllDisplays().some(({ workArea }) => rectContains(workArea, point));

function workAreaNear(bounds: Rect): Rect {
  const { x, y } = centerOf(bounds);
  return screen.getDisplayNearestPoint({ x: Math.round(x), y: Math.round(y) }).workArea;
}

interface PetWindowEvents {
  /** The page crashed, hangs or did not load, and will be reloaded. */
  recovering: [];
  /** The reloaded page is there; the window may be shown again. */
  recovered: [];
  /** Another page has taken the place of the one before, for whatever reason. */
  navigated: [];
  /** The user has carried the companion elsewhere, or it has walked. */
  moved: [];
  /** The companion may have come into sight, or gone out of it. */
  sightChanged: [];
  /** The displays have changed under a game board, whose size only the game knows. */
  boardDisplaced: [];
  closed: [];
}

/** The transparent window that carries the companion: its place, its mouse pass-through and its recovery. */
export class PetWindowHost extends EventEmitter<PetWindowEvents> {
  /** The size in which the window is created. Whoever changes it also resizes the open window. */
  scale = 1;
  /** The middle of where the companion was last left. A new window opens there. */
  place: Point | null = null;
  /** The part of the window that the companion takes up at rest, at scale 1. A new window opens with all of it in sight. */
  figure: Rect = { x: 0, y: 0, width: PET_BASE_WIDTH, height: PET_BASE_HEIGHT };

  readonly #windows: AppWindows;
  readonly #page: AppPage;
  readonly #locale: MainLocale;
  #recovery: RendererRecovery | null = null;
  #boundsAfterGame: Rect | null = null;
  #screenLocked = false;
  #passThrough = true;
  #movedTo: Point | null = null;
  #isPlaceGone = false;
  /** The window whose controls pet and chat leave free. */
  #inUse: BrowserWindow | null = null;
  #isDialogOpen = false;

  constructor(windows: AppWindows, page: AppPage, locale: MainLocale) {
    super();
    this.#windows = windows;
    this.#page = page;
    this.#locale = locale;
    windows.fixPetWhile(() => this.isGameBoard);
    for (const role of WORKPLACES) windows.onOpened(role, (window) => this.stayBehind(window));
    for (const role of ROW_WINDOWS) {
      windows.onOpened(role, (window) => window.on("closed", () => this.#returnFromRow()));
    }
  }

  get window(): BrowserWindow | null {
    return this.#windows.get("pet");
  }

  /** Whether anybody could see the window now. */
  get isInSight(): boolean {
    const { window } = this;
    return !this.#screenLocked && window !== null && window.isVisible() && !window.isMinimized();
  }

  /** Whether anybody could see the companion itself now. */
  get isCompanionInSight(): boolean {
    return this.isInSight && !this.isGameBoard;
  }

  /** The large window in which the user works at this moment. */
  get windowInUse(): BrowserWindow | null {
    return this.#inUse;
  }

  /** While the window is a game board it takes the mouse everywhere, and stays where it is. */
  get isGameBoard(): boolean {
    return this.#boundsAfterGame !== null;
  }

  /** Where the companion will stand once the window is no longer a game board; null while it is none. */
  get boundsAfterGame(): Rect | null {
    return this.#boundsAfterGame;
  }

  set boundsAfterGame(bounds: Rect | null) {
    this.#boundsAfterGame = bounds;
    this.#tellSight();
  }

  /** The open window, or a new one, which is hidden. */
  ensureWindow(): BrowserWindow {
    return this.window ?? this.#createPetWindow();
  }

  /** Brings the window into view, without taking the focus unless it is a game board. It asks nothing about sign-in. */
  reveal(): boolean {
    const { window } = this;
    if (!window) return false;
    if (window.isMinimized()) window.restore();
    this.keepPetOnScreen();
    if (this.isGameBoard) this.focusGameWindow();
    else if (!window.isVisible()) this.#showInPlace(window);
    window.setAlwaysOnTop(true);
    // X11 forgets this whenever the window is hidden.
    if (process.platform === "linux") window.setVisibleOnAllWorkspaces(true);
    window.moveTop();
    return true;
  }

  focusGameWindow(): void {
    this.setShape(null);
    this.window?.setIgnoreMouseEvents(false);
    this.window?.show();
    this.window?.focus();
  }

  /** Moves still reach the page, which takes the mouse back as soon as it is over the character. */
  setMousePassThrough(passThrough: boolean): void {
    this.#passThrough = passThrough;
    this.window?.setIgnoreMouseEvents(passThrough && CAN_PASS_MOUSE_THROUGH && !this.isGameBoard, { forward: true });
  }

  /**
   * Cuts the window down to a part of it, for drawing and for the mouse alike; null is all of it.
   * Returns false where the mouse passes through anyway, so that the page need not go on measuring.
   */
  setShape(part: Rect | null): boolean {
    if (CAN_PASS_MOUSE_THROUGH) return false;
    this.window?.setShape([part && !this.isGameBoard ? part : WHOLE_WINDOW]);
    return true;
  }

  moveBy(deltaX: number, deltaY: number): void {
    const { window } = this;
    if (!window || this.isGameBoard) return;
    const { x, y } = exactPlace(window.getBounds(), this.#movedTo);
    this.#movedTo = { x: x + Math.round(deltaX), y: y + Math.round(deltaY) };
    // With the size, because on displays with a fractional scale a window that is only moved grows by rounding.
    this.settle({ ...this.#movedTo, ...petWindowSize(this.scale) });
  }

  /** Puts the companion where it will also stand after a restart. */
  settle(bounds: Rect): void {
    this.window?.setBounds(bounds);
    this.place = centerOf(bounds);
    this.emit("moved");
  }

  /** Moves as far as the desktop goes: no pointer holds a walking pet, so beyond the edge it would be lost. */
  walkBy(deltaX: number, deltaY: number): void {
    const { window } = this;
    if (!window) return;
    const workAreas = screen.getAllDisplays().map(({ workArea }) => workArea);
    const { x, y } = stepWithinDesktop(window.getBounds(), { x: deltaX, y: deltaY }, workAreas);
    if (x !== 0 || y !== 0) this.moveBy(x, y);
  }

  /** Call when the displays have changed. With the one on which it was left, the companion comes back to its place. */
  followDisplays(): void {
    const { place } = this;
    const wasPlaceGone = this.#isPlaceGone;
    this.#isPlaceGone = place !== null && !isOnScreen(place);
    const isPlaceBack = wasPlaceGone && !this.#isPlaceGone;
    if (this.isGameBoard) this.emit("boardDisplaced");
    else if (isPlaceBack) this.#returnToPlace();
    else this.keepPetOnScreen();
  }

  /** Fetches the window home when its center is on no display's work area. */
  keepPetOnScreen(): void {
    const { window } = this;
    if (!window || this.isGameBoard) return;
    const bounds = window.getBounds();
    if (!isOnScreen(centerOf(bounds))) window.setBounds(petHomeBounds(bounds, workAreaNear(bounds)));
  }

  setScreenLocked(locked: boolean): void {
    this.#screenLocked = locked;
    this.#tellSight();
  }

  clearRecoveryTimers(): void {
    this.#recovery?.stop();
  }

  /** While that window is in use, neither pet nor chat may stand over its controls. */
  stayBehind(large: BrowserWindow): void {
    const giveWay = () => {
      this.#isDialogOpen = false;
      this.#inUse = large;
      this.#float(false);
      large.moveTop();
    };
    // The window before it may lose the focus only after another one is in use.
    const comeBack = () => {
      if (this.#inUse !== large) return;
      this.#inUse = null;
      this.#float(true);
    };
    // A restored window is in use, and need not be told so by a change of the focus.
    large.on("focus", giveWay).on("restore", giveWay).on("minimize", comeBack).on("closed", comeBack);
    large.on("blur", () => !this.#isDialogOpen && comeBack());
    if (large.isVisible()) giveWay();
  }

  /**
   * Call as a window in use opens one of the system's dialogs. That takes the focus, but its buttons may not be covered
   * either: pet and chat stay behind until the window has the focus back.
   */
  giveWayToDialog(): void {
    this.#isDialogOpen = true;
  }

  #float(isAbove: boolean): void {
    // A game board decides for itself what may cover it.
    if (!isAbove || !this.isGameBoard) this.window?.setAlwaysOnTop(isAbove);
    this.#windows.get("conversation")?.setAlwaysOnTop(isAbove);
  }

  /** The companion has stepped aside for these windows, and stays there until the last of them is closed. */
  #returnFromRow(): void {
    if (!this.#isPlaceGone && !ROW_WINDOWS.some((role) => this.#windows.get(role))) this.#returnToPlace();
  }

  #returnToPlace(): void {
    if (!this.place) return;
    const bounds = this.#inSight(centeredOn(this.place, petWindowSize(this.scale)));
    if (this.isGameBoard) this.#boundsAfterGame = bounds;
    else this.window?.setBounds(bounds);
  }

  #createPetWindow(): BrowserWindow {
    const { place } = this;
    const size = petWindowSize(this.scale);
    this.#isPlaceGone = place !== null && !isOnScreen(place);
    const isPlaceThere = place && !this.#isPlaceGone;
    const bounds = isPlaceThere
      ? this.#inSight(centeredOn(place, size))
      : petHomeBounds(size, screen.getPrimaryDisplay().workArea);
    this.place ??= centerOf(bounds);
    const window = this.#windows.create("pet", {
      ...bounds,
      ...FLOATING_WINDOW,
      // Taskbars on Linux overlook that a window is to be skipped, but never show one of this type.
      ...(process.platform === "linux" && { type: "toolbar" }),
      // The window is hardly ever the active one, and macOS would spend the first click or drag on activating it.
      acceptFirstMouse: true,
      title: this.#locale.localize(WINDOW_TITLES.app),
      webPreferences: { backgroundThrottling: false },
    });
    const recovery = new RendererRecovery(window.webContents, {
      onRecovering: () => this.emit("recovering"),
      onRecovered: () => {
        this.setMousePassThrough(true);
        this.emit("recovered");
      },
    });
    this.#recovery = recovery;

    this.setMousePassThrough(true);
    window.webContents.on("did-finish-load", () => this.#renewPassThrough(window));
    window.webContents.on("did-navigate", () => {
      this.setShape(null);
      this.emit("navigated");
    });
    window.setVisibleOnAllWorkspaces(true, { visibleOnFullScreen: true });
    const tellSight = () => this.#tellSight();
    window.on("show", tellSight).on("hide", tellSight).on("minimize", tellSight).on("restore", tellSight);
    window.on("closed", () => {
      recovery.stop();
      this.boundsAfterGame = null;
      this.emit("closed");
    });
    window.loadURL(this.#page.addressOf()).catch((error) => {
      if (window.isDestroyed()) return;
      log.error("The companion's page has not loaded and is tried again:", error);
      recovery.schedule("initial-load-failed");
    });
    return window;
  }

  #inSight(bounds: Rect): Rect {
    const { x, y, width, height } = this.figure;
    const part = { x: x * this.scale, y: y * this.scale, width: width * this.scale, height: height * this.scale };
    return withPartInside(bounds, part, workAreaNear(bounds));
  }

  /** Window managers on X11 bring a window that appears wholly onto the screen, and with it a companion out of its corner. */
  #showInPlace(window: BrowserWindow): void {
    const bounds = { ...window.getBounds(), ...exactPlace(window.getBounds(), this.#movedTo) };
    window.showInactive();
    if (process.platform !== "linux") return;
    // Electron passes on only a place that is new to it.
    window.setBounds({ ...bounds, x: bounds.x + 1 });
    window.setBounds(bounds);
  }

  /** On Windows the forwarding of moves can end with the page it began with, and begins anew only from "off". */
  #renewPassThrough(window: BrowserWindow): void {
    window.setIgnoreMouseEvents(false);
    this.setMousePassThrough(this.#passThrough);
  }

  #tellSight(): void {
    this.#windows.push(shellChannels.onPetSightChanged, this.isInSight);
    this.emit("sightChanged");
  }
}
