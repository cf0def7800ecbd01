import { EventEmitter } from "node:events";
import type { WebSocket } from "ws";
import { type DeskMessage, type DeskMessages, type DeskState, type HostMessage, TAKEN_OVER } from "../messages";
import { fromWire, toWire } from "../wire";

type DeskEvents = { [Type in keyof DeskMessages]: [message: DeskMessages[Type]] };

/** The host's end of the line to the desk: it keeps what is on the desktop, and emits what the user does there. */
class DeskLink extends EventEmitter<DeskEvents> {
  #state: DeskState = {
    windows: [],
    focus: { windowId: null, count: 0 },
    tray: null,
    popup: null,
    dialogs: [],
    notices: [],
    schemes: { base: "", names: [] },
  };
  #socket: WebSocket | null = null;
  /** What the desk has not been told yet. */
  #news: Partial<DeskState> = {};
  #lastId = 0;

  get state(): Readonly<DeskState> {
    return this.#state;
  }

  get isShown(): boolean {
    return this.#socket !== null && this.#socket.readyState === this.#socket.OPEN;
  }

  nextId(): number {
    return ++this.#lastId;
  }

  /** There is one desk at a time: the newest tab takes over. */
  attach(socket: WebSocket): void {
    this.#socket?.close(TAKEN_OVER);
    this.#socket = socket;
    socket.binaryType = "arraybuffer";
    socket.on("error", (error) => console.warn("The line to the desktop page broke:", error.message));
    socket.on("message", (data) => {
      if (socket !== this.#socket) return;
      const message = fromWire<DeskMessage>(data as ArrayBuffer);
      (this as EventEmitter).emit(message.type, message);
    });
    this.update(this.#state);
  }

  /** All changes of one turn of the event loop reach the desk together, so that nothing flickers. */
  update(change: Partial<DeskState>): void {
    this.#state = { ...this.#state, ...change };
    this.#news = { ...this.#news, ...change };
    queueMicrotask(() => this.#flush());
  }

  send(message: HostMessage): void {
    this.#flush();
    this.#socket?.send(toWire(message));
  }

  async reply(callId: number, answer: () => unknown): Promise<void> {
    const asker = this.#socket;
    try {
      const value = await answer();
      // A reloaded desk counts its calls from the start, and would take this for the answer to another one.
      if (asker === this.#socket) this.send({ type: "reply", callId, value });
    } catch (error) {
      if (asker === this.#socket) this.send({ type: "reply", callId, error: String(error) });
    }
  }

  /** Resolves when the desk has been told the last state, or after a moment. */
  close(): Promise<void> {
    this.#flush();
    const socket = this.#socket;
    if (!socket || socket.readyState === socket.CLOSED) return Promise.resolve();
    return new Promise((resolve) => {
      socket.once("close", () => resolve());
      socket.close();
      setTimeout(resolve, 500);
    });
  }

  #flush(): void {
    const state = this.#news;
    if (Object.keys(state).length === 0) return;
    this.#news = {};
    this.#socket?.send(toWire({ type: "state", state } satisfies HostMessage));
  }
}

export const desk = new DeskLink();
