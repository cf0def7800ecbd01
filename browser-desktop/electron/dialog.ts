/*
 * Shows file and message dialogs on the desk and turns the user's answers into the results that
 * Electron's callers expect. A dialog is an entry in the desk's state: ask() adds or replaces it
 * and waits for the answer with its id, and dismiss() takes it out. The file dialog goes round
 * this loop, with a new listing each time, until a fitting path or a cancel comes. borrowFocus()
 * wraps both kinds to give the owner its blur and focus events.
 */
import { readdir, stat } from "node:fs/promises";
import { homedir } from "node:os";
import { dirname, join, resolve } from "node:path";
import { desk } from "../host/desk-link";
import type { DeskDialog, DeskMessages, FolderListing } from "../messages";
import { BrowserWindow } from "./browser-window";

type Answer = DeskMessages["dialog"]["answer"];

/** Shows a dialog, or the next state of one that is shown, and waits for the user. */
function ask(shown: DeskDialog): Promise<Answer> {
  desk.update({ dialogs: [...desk.state.dialogs.filter(({ id }) => id !== shown.id), shown] });
  return new Promise((settle) => {
    desk.on("dialog", function hear({ dialogId, answer }) {
      // Several dialogs may be open, and each one's listener hears the answers to all.
      if (dialogId !== shown.id) return;
      desk.off("dialog", hear);
      settle(answer);
    });
  });
}

/** Like any window, a dialog takes the focus from the one that it belongs to, and gives it back. */
async function borrowFocus<Answer>(owner: unknown, answer: Promise<Answer>): Promise<Answer> {
  // Without a window the first argument is the options object, which fails this test, and no
  // events are sent.
  if (!(owner instanceof BrowserWindow && owner.isFocused())) return answer;
  owner.emit("blur");
  const given = await answer;
  if (!owner.isDestroyed()) owner.emit("focus");
  return given;
}

/** The window in use gets the keyboard back. */
function dismiss(dialogId: number): void {
  const { dialogs, focus } = desk.state;
  desk.update({ dialogs: dialogs.filter(({ id }) => id !== dialogId), focus: { ...focus, count: focus.count + 1 } });
}

async function listFolder(path: string, foldersOnly: boolean): Promise<FolderListing | null> {
  const found = await readdir(path, { withFileTypes: true }).catch(() => null);
  if (!found) return null;
  // Names that begin with a dot are left out. Folders come first, then names in order: files b and
  // a with folder z give z, a, b.
  const entries = found
    .filter((entry) => !entry.name.startsWith(".") && (entry.isDirectory() || !foldersOnly))
    .map((entry) => ({ name: entry.name, path: join(path, entry.name), isFolder: entry.isDirectory() }))
    .sort((a, b) => Number(b.isFolder) - Number(a.isFolder) || a.name.localeCompare(b.name));
  // At the root dirname() returns the path itself, which is how the top is recognised.
  return { path, parent: dirname(path) === path ? null : dirname(path), entries };
}

/** Electron's dialogs take their window first, or none. */
type WithWindow<Options> = [options: Options] | [window: unknown, options: Options];

async function showOpenDialog(
  ...args: WithWindow<Electron.OpenDialogOptions>
): Promise<Electron.OpenDialogReturnValue> {
  const { title = "", buttonLabel, defaultPath, properties } = args.length === 2 ? args[1] : args[0];
  const wantsFolder = properties?.includes("openDirectory") ?? false;
  const id = desk.nextId();
  // Falls back from the default path to the home folder, and to an empty listing if that can't be
  // read either.
  let listing = (defaultPath ? await listFolder(defaultPath, wantsFolder) : null) ??
    (await listFolder(homedir(), wantsFolder)) ?? { path: homedir(), parent: null, entries: [] };
  let missing = false;

  for (;;) {
    const answer = await ask({ id, kind: "open", title, buttonLabel, wantsFolder, listing, missing });
    if ("browse" in answer) {
      // Relative to the folder shown: "../logs" in /srv/data leads to /srv/logs. If it can't be
      // read, the old listing stays and is marked as missing.
      const next = await listFolder(resolve(listing.path, answer.browse), wantsFolder);
      missing = !next;
      listing = next ?? listing;
      continue;
    }
    const path = "choose" in answer && answer.choose !== null ? resolve(listing.path, answer.choose) : null;
    // True if nothing is there, and also for a file where a folder is wanted or the reverse. A
    // cancel has no path and passes.
    missing = path !== null && (await stat(path).catch(() => null))?.isDirectory() !== wantsFolder;
    if (missing) continue;
    dismiss(id);
    return { canceled: path === null, filePaths: path === null ? [] : [path] };
  }
}

async function showMessageBox(
  ...args: WithWindow<Electron.MessageBoxOptions>
): Promise<Electron.MessageBoxReturnValue> {
  const options = args.length === 2 ? args[1] : args[0];
  const { title = "", message, detail, buttons = ["OK"], cancelId = 0, signal } = options;
  const id = desk.nextId();
  // An abort is played back as an answer from the user, so it takes the same way out. Once the
  // dialog is answered, ask() no longer listens for it.
  signal?.addEventListener("abort", () => desk.emit("dialog", { dialogId: id, answer: { button: cancelId } }));
  const answer = await ask({ id, kind: "message", title, message, detail, buttons, cancelButton: cancelId });
  dismiss(id);
  return { response: "button" in answer ? answer.button : cancelId, checkboxChecked: false };
}

export const dialog = {
  showOpenDialog: (...args: WithWindow<Electron.OpenDialogOptions>) => borrowFocus(args[0], showOpenDialog(...args)),
  showMessageBox: (...args: WithWindow<Electron.MessageBoxOptions>) => borrowFocus(args[0], showMessageBox(...args)),
  /** It can't block as Electron's does; the desk keeps showing it after the application has quit. */
  showErrorBox: (title: string, message: string) => void showMessageBox({ title, message }),
} satisfies Pick<Electron.Dialog, "showOpenDialog" | "showMessageBox" | "showErrorBox">;
