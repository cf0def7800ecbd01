/*
 * Gives the main process an application object whose windows are shown by a desk. It learns from
 * the desk when it is ready and in which locale, and from BrowserWindow's shared events when the
 * last window has gone or one has refused to close. quit() only asks: the exit follows once
 * before-quit, the closing of the windows and will-quit have all gone unrefused. isQuitting
 * carries that state between the steps and decides what the loss of the last window means.
 */
import { EventEmitter, once } from "node:events";
import { readFileSync } from "node:fs";
import { homedir } from "node:os";
import { join } from "node:path";
import { desk } from "../host/desk-link";
import { BrowserWindow } from "./browser-window";
import { takeInstanceLock } from "./instance-lock";
import { emitCancellable } from "./platform-event";

/** Built, this file is dist/browser-desktop/host.cjs. */
const APP_PATH = join(__dirname, "..", "..");
const manifest: { productName: string; version: string; main: string } = JSON.parse(
  readFileSync(join(APP_PATH, "package.json"), "utf8"),
);

function appDataFolder(): string {
  if (process.platform === "win32") return process.env.APPDATA ?? join(homedir(), "AppData", "Roaming");
  if (process.platform === "darwin") return join(homedir(), "Library", "Application Support");
  // Unlike ?? above, || also passes over a variable that is set but empty.
  return process.env.XDG_CONFIG_HOME || join(homedir(), ".config");
}

type Members = "isPackaged" | "whenReady" | "getAppPath" | "getPath" | "setPath" | "getLocale" | "getVersion";

/** For the owner only, and outside every user-data folder. */
export const ownFolder = () => join(appDataFolder(), "browser-desktop");

class App extends EventEmitter implements Pick<Electron.App, Members | "requestSingleInstanceLock" | "quit" | "exit"> {
  readonly isPackaged = false;
  readonly mainScript = join(APP_PATH, manifest.main);
  /** The browser has been started already, with whatever switches its user gave it. */
  readonly commandLine = { appendSwitch() {} };
  isQuitting = false;

  readonly #paths = new Map<string, string>([
    // Not Electron's own folder: what that one's secure storage sealed could not be read here.
    ["userData", join(appDataFolder(), `${manifest.productName} (browser desktop)`)],
  ]);
  #locale = "en";
  /** The platform is ready when there is a screen: when a desk has reported its displays and said hello. */
  readonly #ready = once(desk, "hello").then(() => {});

  constructor() {
    super();
    // The first hello also settles #ready, but promise callbacks run after this listener, so the
    // locale is known to whoever awaited whenReady().
    desk.on("hello", ({ locale }) => {
      this.#locale = locale;
    });
    BrowserWindow.events.on("all-closed", () => {
      if (this.isQuitting) this.#finishQuitting();
      else this.emit("window-all-closed");
    });
    BrowserWindow.events.on("focus", (window) => this.emit("browser-window-focus", {}, window));
    // One refusal calls off the whole quit, so that losing the last window later is reported as
    // window-all-closed again.
    BrowserWindow.events.on("close-refused", () => {
      this.isQuitting = false;
    });
  }

  whenReady = () => this.#ready;
  getAppPath = () => APP_PATH;
  getVersion = () => manifest.version;
  getLocale = () => this.#locale;

  getPath(name: string): string {
    const path = this.#paths.get(name);
    if (!path) throw new Error(`Failed to get '${name}' path`);
    return path;
  }

  setPath(name: string, path: string): void {
    this.#paths.set(name, path);
  }

  /**
   * The userData path is read at the call, so a setPath() for it has to come first.
   */
  requestSingleInstanceLock(): boolean {
    return takeInstanceLock(this.getPath("userData"), ownFolder(), () => this.emit("second-instance"));
  }

  quit(): void {
    if (this.isQuitting) return;
    this.isQuitting = true;
    const windows = emitCancellable(this, "before-quit") ? BrowserWindow.getAllWindows() : null;
    if (!windows) this.isQuitting = false;
    else if (windows.length === 0) this.#finishQuitting();
    else for (const window of windows) window.close();
  }

  /**
   * Reached with no window left. If will-quit is cancelled the application runs on, and a later
   * quit() gets here again right after before-quit.
   */
  #finishQuitting(): void {
    if (emitCancellable(this, "will-quit")) this.exit(0);
    else this.isQuitting = false;
  }

  exit(code = 0): void {
    this.isQuitting = true;
    void desk.close().then(() => process.exit(code));
  }
}

export const app = new App();
