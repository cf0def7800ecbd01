/*
 * Keeps one WebSocket open to the host and holds the latest desk state that came over it. Incoming
 * messages either merge into the state and wake the subscribers, go to the push receiver of one
 * window, or settle a pending call. Outgoing ones pass through `send`, which needs an open socket,
 * so the first messages belong in the `onOpen` callback. The close of the socket sets `ending`,
 * and subscribers hear of that just as they hear of new state.
 */
import {
  type DeskDisplay,
  type DeskMessage,
  type DeskState,
  type DeskWindow,
  type HostMessage,
  TAKEN_OVER,
} from "../messages";
import { fromWire, toWire } from "../wire";

export type Ending = "quit" | "taken-over";
type PushReceiver = (channel: string, values: unknown[]) => void;

/** The desk's end of the line to the host, shared by the desk and all its frames. */
export class DeskConnection {
  state: DeskState | null = null;
  ending: Ending | null = null;
  displays: DeskDisplay[] = [];

  readonly #socket = new WebSocket(`ws://${location.host}${location.pathname}`);
  readonly #listeners = new Set<() => void>();
  readonly #pushReceivers = new Map<number, PushReceiver>();
  readonly #calls = new Map<number, { resolve(value: unknown): void; reject(error: Error): void }>();
  #lastCallId = 0;

  constructor(onOpen: () => void) {
    this.#socket.binaryType = "arraybuffer";
    this.#socket.addEventListener("open", onOpen);
    this.#socket.addEventListener("message", ({ data }) => this.#receive(fromWire<HostMessage>(data)));
    this.#socket.addEventListener("close", ({ code }) => {
      // Every close code other than TAKEN_OVER counts as "quit".
      this.ending = code === TAKEN_OVER ? "taken-over" : "quit";
      this.#changed();
    });
  }

  /**
   * An arrow function in a field, so that React can call it without `this` and gets the same
   * function at every render, which spares it from subscribing anew.
   */
  subscribe = (listener: () => void) => {
    this.#listeners.add(listener);
    return () => void this.#listeners.delete(listener);
  };

  windowById(windowId: number): DeskWindow | undefined {
    return this.state?.windows.find(({ id }) => id === windowId);
  }

  /**
   * A message is dropped, not queued, while the socket is connecting or once it is closing.
   */
  send(message: DeskMessage): void {
    if (this.#socket.readyState === WebSocket.OPEN) this.#socket.send(toWire(message));
  }

  call(message: (callId: number) => DeskMessage): Promise<unknown> {
    // Ids start at 1 and are not reused, so an answer finds its own call even when answers come
    // out of order.
    const callId = ++this.#lastCallId;
    return new Promise((resolve, reject) => {
      this.send(message(callId));
      // Registering after the send misses nothing, because an answer can arrive only in a later
      // task.
      this.#calls.set(callId, { resolve, reject });
    });
  }

  setDisplays(displays: DeskDisplay[]): void {
    this.displays = displays;
    this.send({ type: "displays", displays });
  }

  /** A window's newest page replaces the one before. */
  receivePushes(windowId: number, receiver: PushReceiver): void {
    this.#pushReceivers.set(windowId, receiver);
  }

  #receive(message: HostMessage): void {
    if (message.type === "state") {
      // The first message holds all of it.
      this.state = { ...this.state, ...message.state } as DeskState;
      // A window that is gone or has lost its address has no page left to receive pushes. Deleting
      // from a Map while walking its keys is allowed.
      for (const id of this.#pushReceivers.keys()) if (!this.windowById(id)?.address) this.#pushReceivers.delete(id);
      this.#changed();
    } else if (message.type === "push") {
      this.#pushReceivers.get(message.windowId)?.(message.channel, message.values);
    } else {
      const call = this.#calls.get(message.callId);
      // Removed before it is settled, so a second answer with the same id finds nothing. An empty
      // error text still rejects, since only undefined means success.
      this.#calls.delete(message.callId);
      if (message.error === undefined) call?.resolve(message.value);
      else call?.reject(new Error(message.error));
    }
  }

  #changed(): void {
    for (const listener of this.#listeners) listener();
  }
}
