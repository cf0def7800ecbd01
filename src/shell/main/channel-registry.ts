import { type IpcMainEvent, type IpcMainInvokeEvent, ipcMain } from "electron";
import type { ChannelAnswer, ChannelTable, InvokeRow, PushRow, RequestRow } from "../channel-table";
import { recordOf, toFailure } from "../failure";
import { logFor } from "../log";
import type { WindowRole } from "../window-roles";
import type { AppPage } from "./app-page";
import type { AppWindows } from "./app-windows";

const log = logFor("shell");

export interface ChannelCall {
  /** The window that called. */
  role: WindowRole;
  /** All that was sent, for the few channels that carry more than one value. */
  values: readonly unknown[];
}

/** The payload comes from a page, so it is `unknown` until the handler has passed it through a schema. */
type Handler<Answer> = (payload: unknown, call: ChannelCall) => Answer | Promise<Answer>;

/** One handler for every row of a table that a page can call. */
export type ChannelHandlers<Table> = {
  [Method in keyof Table as Table[Method] extends PushRow ? never : Method]: Table[Method] extends InvokeRow<
    infer _Args,
    infer Answer
  >
    ? Handler<Answer>
    : Handler<unknown>;
};

class UntrustedSenderError extends Error {}

/** Puts handlers behind their channels, and the sender check in front of every one. */
export class ChannelRegistry {
  readonly #windows: AppWindows;
  readonly #page: AppPage;
  readonly #answered = new Set<RequestRow>();

  constructor(windows: AppWindows, page: AppPage) {
    this.#windows = windows;
    this.#page = page;
  }

  /** Call once for each table, before the first window is created. */
  answer<Table extends ChannelTable>(table: Table, handlers: ChannelHandlers<Table>): void {
    for (const [method, handler] of Object.entries(handlers as Record<string, Handler<unknown>>)) {
      const row = table[method] as RequestRow;
      this.#answered.add(row);
      const run = async (event: IpcMainEvent | IpcMainInvokeEvent, values: unknown[]) =>
        handler(values[0], { role: this.#assertTrustedSender(event, row), values });

      if (row.mode === "invoke") {
        ipcMain.handle(row.channel, (event, ...values) => toAnswer(run(event, values)));
      } else {
        ipcMain.on(row.channel, (event, ...values) => {
          run(event, values).catch((error) =>
            error instanceof UntrustedSenderError
              ? log.warn(`Ignored unauthorized or stale ${row.channel} event:`, error)
              : log.error(`The handler of ${row.channel} failed:`, error),
          );
        });
      }
    }
  }

  /** Call when every table is answered. It throws unless the bridge has exactly the requests that have a handler. */
  assertComplete(bridge: ChannelTable): void {
    const offered = Object.values(bridge).filter((row) => row.mode !== "push");
    const unanswered = offered.find((row) => !this.#answered.has(row));
    if (unanswered) throw new Error(`The channel "${unanswered.channel}" has no handler`);
    const unreachable = [...this.#answered].find((row) => !offered.includes(row));
    if (unreachable) throw new Error(`The channel "${unreachable.channel}" is missing from the bridge`);
  }

  #assertTrustedSender({ sender, senderFrame }: IpcMainEvent | IpcMainInvokeEvent, row: RequestRow): WindowRole {
    const role = row.from.find((allowed) => this.#windows.get(allowed)?.webContents.id === sender.id);
    if (role && senderFrame && senderFrame === sender.mainFrame && this.#page.isAppPageUrl(senderFrame.url))
      return role;
    throw new UntrustedSenderError(`Blocked unauthorized IPC sender for "${row.channel}"`);
  }
}

async function toAnswer(result: Promise<unknown>): Promise<ChannelAnswer> {
  try {
    return { ok: true, value: await result };
  } catch (error) {
    return { ok: false, failure: recordOf(toFailure(error)) };
  }
}
