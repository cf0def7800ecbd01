// What a desktop does outside the application's windows. A page may do none of it unasked, so each is a notice on the desk.
import { EventEmitter } from "node:events";
import { desk } from "../host/desk-link";
import type { DeskNotice } from "../messages";

/**
 * Only notifications have an entry, which stays until the desk answers the notice.
 */
const clickListeners = new Map<number, () => void>();

function post(notice: DeskNotice): void {
  desk.update({ notices: [...desk.state.notices, notice] });
}

desk.on("notice", ({ noticeId, clicked }) => {
  // Either answer takes the notice off the desk, but only a click reaches the listener.
  desk.update({ notices: desk.state.notices.filter(({ id }) => id !== noticeId) });
  if (clicked) clickListeners.get(noticeId)?.();
  clickListeners.delete(noticeId);
});

export class Notification extends EventEmitter implements Pick<Electron.Notification, "show"> {
  static isSupported = () => true;

  constructor(private readonly options: Electron.NotificationConstructorOptions = {}) {
    super();
  }

  show(): void {
    const id = desk.nextId();
    // Registered before the notice is posted, so that an answer finds it. Each call takes a new
    // id, so showing twice makes two notices that emit on the same object.
    clickListeners.set(id, () => this.emit("click"));
    post({ id, kind: "notification", title: this.options.title ?? "", body: this.options.body ?? "" });
  }
}

export const clipboard = {
  // Resolves once the notice is posted, which doesn't mean that the text has been copied.
  writeText: async (text: string) => post({ id: desk.nextId(), kind: "clipboard", text }),
} satisfies Pick<Electron.Clipboard, "writeText">;

export const shell = {
  openExternal: async (address: string) => post({ id: desk.nextId(), kind: "link", address }),
} satisfies Pick<Electron.Shell, "openExternal">;
