import { type BrowserWindow, dialog } from "electron";
import { logFor } from "../log";
import { unsavedWorkTexts } from "../unsaved-work-texts";
import type { WindowRole } from "../window-roles";
import { WINDOW_TITLES } from "../window-texts";
import { type AppWindows, bringForward } from "./app-windows";
import type { MainLocale } from "./main-locale";
import type { PetWindowHost } from "./pet-window-host";

const log = logFor("shell");

const [KEEP, DISCARD] = [0, 1];

const QUESTIONS = { import: unsavedWorkTexts.applyQuestion, rigEditor: unsavedWorkTexts.saveQuestion };
type WorkWindow = keyof typeof QUESTIONS;
const WORK_WINDOWS = Object.keys(QUESTIONS) as WorkWindow[];

/** Asks before changes are lost that the creator has not applied, or the rig editor not saved. */
export class UnsavedWork {
  readonly #windows: AppWindows;
  readonly #petWindow: PetWindowHost;
  readonly #locale: MainLocale;
  readonly #holders = new Set<WindowRole>();
  readonly #questions = new Map<WorkWindow, Promise<boolean>>();

  constructor(windows: AppWindows, petWindow: PetWindowHost, locale: MainLocale) {
    this.#windows = windows;
    this.#petWindow = petWindow;
    this.#locale = locale;
    for (const role of WORK_WINDOWS) windows.onOpened(role, (window) => this.#guard(role, window));
  }

  /** What a window's page says of its own work. */
  report(role: WindowRole, exists: boolean): void {
    if (exists) this.#holders.add(role);
    else this.#holders.delete(role);
  }

  /** Resolves to false when the user would rather go on editing; without unsaved work, to true at once. */
  async mayBeLost(): Promise<boolean> {
    for (const role of WORK_WINDOWS) if (!(await this.#mayBeLostIn(role))) return false;
    return true;
  }

  /** For a window whose work is saved or has lost its subject: it closes without a question. */
  closeAnyway(role: WindowRole): void {
    this.#holders.delete(role);
    this.#windows.get(role)?.close();
  }

  /** Call when the application quits: nothing holds it up. */
  forget(): void {
    this.#holders.clear();
  }

  #guard(role: WorkWindow, window: BrowserWindow): void {
    const forget = () => this.report(role, false);
    forget();
    window.webContents.on("did-navigate", forget).on("render-process-gone", forget);
    window.on("close", (event) => {
      if (!this.#holders.has(role)) return;
      event.preventDefault();
      this.#mayBeLostIn(role).then(
        (mayClose) => mayClose && this.#windows.get(role) === window && this.closeAnyway(role),
        (error) => log.warn("Could not ask about unsaved work:", error),
      );
    });
  }

  async #mayBeLostIn(role: WorkWindow): Promise<boolean> {
    const window = this.#windows.get(role);
    if (!window || !this.#holders.has(role)) return true;
    const question = this.#questions.get(role) ?? this.#ask(role, window).finally(() => this.#questions.delete(role));
    this.#questions.set(role, question);
    return question;
  }

  async #ask(role: WorkWindow, window: BrowserWindow): Promise<boolean> {
    bringForward(window);
    this.#petWindow.giveWayToDialog();
    const { response } = await dialog.showMessageBox(window, {
      type: "question",
      title: this.#locale.localize(WINDOW_TITLES.app),
      message: this.#locale.localize(QUESTIONS[role]),
      detail: this.#locale.localize(unsavedWorkTexts.consequence),
      buttons: [this.#locale.localize(unsavedWorkTexts.keep), this.#locale.localize(unsavedWorkTexts.discard)],
      defaultId: KEEP,
      cancelId: KEEP,
      noLink: true,
    });
    return response === DISCARD;
  }
}
