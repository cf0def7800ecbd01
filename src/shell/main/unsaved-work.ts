import { type BrowserWindow, dialog } from "electron";
import { logFor } from "../log";
import { unsavedWorkTexts } from "../unsaved-work-texts";
import { WINDOW_TITLES } from "../window-texts";
import type { AppWindows } from "./app-windows";
import type { MainLocale } from "./main-locale";

const log = logFor("shell");

const [KEEP, DISCARD] = [0, 1];

/** Asks before the creator is closed with changes that have not been applied. */
export class UnsavedWork {
  /** The creator's page reports it. Whoever has to close the window without a question clears it first. */
  exists = false;

  readonly #locale: MainLocale;
  #isAsking = false;

  constructor(windows: AppWindows, locale: MainLocale) {
    this.#locale = locale;
    windows.onOpened("import", (creator) => this.#guard(creator));
  }

  #guard(creator: BrowserWindow): void {
    const forget = () => (this.exists = false);
    forget();
    creator.webContents.on("did-navigate", forget).on("render-process-gone", forget);
    creator.on("close", (event) => {
      if (!this.exists) return;
      event.preventDefault();
      if (!this.#isAsking) this.#ask(creator).catch((error) => log.warn("Could not ask about unsaved work:", error));
    });
  }

  async #ask(creator: BrowserWindow): Promise<void> {
    const say = (key: keyof typeof unsavedWorkTexts) => this.#locale.localize(unsavedWorkTexts[key]);
    this.#isAsking = true;
    const { response } = await dialog
      .showMessageBox(creator, {
        type: "question",
        title: this.#locale.localize(WINDOW_TITLES.app),
        message: say("question"),
        detail: say("consequence"),
        buttons: [say("keep"), say("discard")],
        defaultId: KEEP,
        cancelId: KEEP,
        noLink: true,
      })
      .finally(() => (this.#isAsking = false));
    if (response !== DISCARD || creator.isDestroyed()) return;
    this.exists = false;
    creator.close();
  }
}
