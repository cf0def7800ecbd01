import { type BrowserWindow, dialog, type MessageBoxOptions } from "electron";
import { logFor } from "../log";
import type { LocaleRow } from "../texts";
import { unsavedWorkTexts } from "../unsaved-work-texts";
import type { WindowRole } from "../window-roles";
import { WINDOW_TITLES } from "../window-texts";
import { type AppWindows, bringForward } from "./app-windows";
import type { MainLocale } from "./main-locale";
import type { PetWindowHost } from "./pet-window-host";

const log = logFor("shell");

const [KEEP, DISCARD] = [0, 1];

type Question = Record<"message" | "detail" | "keep" | "discard", LocaleRow>;

const { applyQuestion, saveQuestion, consequence, keep, discard } = unsavedWorkTexts;
const QUESTIONS = {
  import: { message: applyQuestion, detail: consequence, keep, discard },
  rigEditor: { message: saveQuestion, detail: consequence, keep, discard },
};
const ORDER_QUESTION: Question = {
  message: unsavedWorkTexts.quitQuestion,
  detail: unsavedWorkTexts.orderConsequence,
  keep: unsavedWorkTexts.wait,
  discard: unsavedWorkTexts.quitAnyway,
};
type WorkWindow = keyof typeof QUESTIONS;
const WORK_WINDOWS = Object.keys(QUESTIONS) as WorkWindow[];
const isWorkWindow = (role: WindowRole): role is WorkWindow => role in QUESTIONS;

/** Asks before changes are lost that the creator has not applied or the rig editor not saved, or an order that is paid for. */
export class UnsavedWork {
  readonly #windows: AppWindows;
  readonly #petWindow: PetWindowHost;
  readonly #locale: MainLocale;
  /** The windows with work, and whether leaving its screen would end it too. */
  readonly #holders = new Map<WindowRole, { endsWithScreen: boolean }>();
  /** Those that are being asked. */
  readonly #questions = new Map<Question, Promise<boolean>>();
  /** Brings the open question about paid orders forward. */
  #raiseOrderQuestion = () => {};
  readonly #orders: (() => Promise<boolean>)[] = [];

  constructor(windows: AppWindows, petWindow: PetWindowHost, locale: MainLocale) {
    this.#windows = windows;
    this.#petWindow = petWindow;
    this.#locale = locale;
    for (const role of WORK_WINDOWS) windows.onOpened(role, (window) => this.#guard(role, window));
    windows.beforeLeading((role, lead) => {
      if (isWorkWindow(role) && this.#holders.get(role)?.endsWithScreen) this.#unlessKept(role, lead);
      else lead();
    });
  }

  /** What a window's page says of its own work. */
  report(role: WindowRole, exists: boolean, endsWithScreen = false): void {
    if (exists) this.#holders.set(role, { endsWithScreen });
    else this.#holders.delete(role);
  }

  /** For orders that are paid for and would be lost with the process, though not with a window. */
  countOrders(wouldAnyBeLost: () => Promise<boolean>): void {
    this.#orders.push(wouldAnyBeLost);
  }

  /** Resolves to false when the user would rather stay. */
  async mayQuit(): Promise<boolean> {
    if (!(await this.mayBeLost())) return false;
    for (const wouldAnyBeLost of this.#orders) if (await wouldAnyBeLost()) return this.#askOnce(ORDER_QUESTION);
    return true;
  }

  /** Resolves to false when the user would rather go on editing; without unsaved work, to true at once. */
  async mayBeLost(): Promise<boolean> {
    for (const role of WORK_WINDOWS) if (!(await this.mayBeLostIn(role))) return false;
    return true;
  }

  async mayBeLostIn(role: WorkWindow): Promise<boolean> {
    const window = this.#windows.get(role);
    if (!window || !this.#holders.has(role)) return true;
    return this.#askOnce(QUESTIONS[role], window);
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
      this.#unlessKept(role, () => this.#windows.get(role) === window && this.closeAnyway(role));
    });
  }

  /** Does what ends a window's work: at once when all is saved, else when the user agrees. */
  #unlessKept(role: WorkWindow, end: () => void): void {
    const endOrAsk = async () => {
      if (!this.#holders.has(role) || (await this.mayBeLostIn(role))) end();
    };
    endOrAsk().catch((error) => log.warn("Could not ask about unsaved work:", error));
  }

  /** The question comes forward each time, since the user may have minimized it. */
  #askOnce(question: Question, window?: BrowserWindow): Promise<boolean> {
    const open = this.#questions.get(question);
    if (window) bringForward(window);
    else if (open) this.#raiseOrderQuestion();
    this.#petWindow.giveWayToDialog();
    const answer = open ?? this.#ask(question, window).finally(() => this.#questions.delete(question));
    this.#questions.set(question, answer);
    return answer;
  }

  async #ask(question: Question, window?: BrowserWindow): Promise<boolean> {
    const say = (text: LocaleRow) => this.#locale.localize(text);
    const options: MessageBoxOptions = {
      type: "question",
      title: say(WINDOW_TITLES.app),
      message: say(question.message),
      detail: say(question.detail),
      buttons: [say(question.keep), say(question.discard)],
      defaultId: KEEP,
      cancelId: KEEP,
      noLink: true,
    };
    if (window) return (await dialog.showMessageBox(window, options)).response === DISCARD;

    // The window in use would cover the box, so that belongs to it. Without a window, a box comes forward only as a new one.
    const owner = this.#petWindow.windowInUse;
    const box = new AbortController();
    this.#raiseOrderQuestion = () => (owner && !owner.isDestroyed() ? bringForward(owner) : box.abort());
    const shown = { ...options, signal: box.signal };
    const { response } = await (owner ? dialog.showMessageBox(owner, shown) : dialog.showMessageBox(shown));
    return box.signal.aborted ? this.#ask(question) : response === DISCARD;
  }
}
