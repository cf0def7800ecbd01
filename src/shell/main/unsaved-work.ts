import { type BrowserWindow, dialog } from "electron";
import { logFor } from "../log";
import { unsavedWorkTexts } from "../unsaved-work-texts";
import { WINDOW_TITLES } from "../window-texts";
import { type AppWindows, bringForward } from "./app-windows";
import type { MainLocale } from "./main-locale";

const log = logFor("shell");

const [KEEP, DISCARD] = [0, 1];

/** Asks before changes in the creator that have not been applied are lost. */
export class UnsavedWork {
  /** The creator's page reports it. Whoever has to close the window without a question clears it first. */
  exists = false;

  readonly #windows: AppWindows;
  readonly #locale: MainLocale;
  #question: Promise<boolean> | null = null;

  constructor(windows: AppWindows, locale: MainLocale) {
    this.#windows = windows;
    this.#locale = locale;
    windows.onOpened("import", (creator) => this.#guard(creator));
  }

  /** Resolves to false when the user would rather go on editing; without unsaved work, to true at once. */
  async mayBeLost(): Promise<boolean> {
    if (!this.exists) return true;
    this.#question ??= this.#ask().finally(() => (this.#question = null));
    return this.#question;
  }

  #guard(creator: BrowserWindow): void {
    const forget = () => (this.exists = false);
    forget();
    creator.webContents.on("did-navigate", forget).on("render-process-gone", forget);
    creator.on("close", (event) => {
      if (!this.exists) return;
      event.preventDefault();
      this.mayBeLost().then(
        (mayClose) => mayClose && !creator.isDestroyed() && creator.close(),
        (error) => log.warn("Could not ask about unsaved work:", error),
      );
    });
  }

  async #ask(): Promise<boolean> {
    const creator = this.#windows.get("import");
    if (!creator) return true;
    const say = (key: keyof typeof unsavedWorkTexts) => this.#locale.localize(unsavedWorkTexts[key]);
    bringForward(creator);
    const { response } = await dialog.showMessageBox(creator, {
      type: "question",
      title: this.#locale.localize(WINDOW_TITLES.app),
      message: say("question"),
      detail: say("consequence"),
      buttons: [say("keep"), say("discard")],
      defaultId: KEEP,
      cancelId: KEEP,
      noLink: true,
    });
    if (response === DISCARD) this.exists = false;
    return !this.exists;
  }
}
