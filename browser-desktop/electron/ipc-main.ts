/*
 * Brings the messages of pages to the application's listeners and handlers. Each message names its
 * frame, from which the event with its sender is built anew. A send is just emitted, while invoke,
 * media and display-media carry a callId and are answered through desk.reply().
 */
import { EventEmitter } from "node:events";
import { desk } from "../host/desk-link";
import type { FrameIdentity } from "../messages";
import { BrowserWindow } from "./browser-window";

/** Null when the window has closed meanwhile. */
function eventFrom(frame: FrameIdentity) {
  const sender = BrowserWindow.fromId(frame.windowId)?.webContents;
  return sender ? { sender, senderFrame: sender.frameOf(frame) } : null;
}

type InvokeHandler = (event: unknown, ...values: unknown[]) => unknown;

class IpcMain extends EventEmitter {
  readonly #handlers = new Map<string, InvokeHandler>();

  constructor() {
    super();
    desk.on("send", ({ frame, channel, values }) => {
      const event = eventFrom(frame);
      // Nobody waits for a send, so one from a closed window is dropped; an invoke gets an error
      // instead.
      if (event) this.emit(channel, event, ...values);
    });
    desk.on("invoke", ({ frame, channel, values, callId }) =>
      desk.reply(callId, () => {
        const [event, handler] = [eventFrom(frame), this.#handlers.get(channel)];
        if (!handler) throw new Error(`No handler registered for '${channel}'`);
        if (!event) throw new Error("The window has closed");
        return handler(event, ...values);
      }),
    );
    desk.on("media", ({ frame, mediaTypes, callId }) =>
      desk.reply(callId, () => {
        const event = eventFrom(frame);
        const details = { isMainFrame: frame.isMainFrame, requestingUrl: event?.senderFrame.url ?? "", mediaTypes };
        // With its window gone, a request counts as denied.
        return event?.sender.session.askFor("media", event.sender, details) ?? false;
      }),
    );
    // As in Electron: first the permission, then the choice of a source.
    desk.on("display-media", ({ frame, audioRequested, userGesture, callId }) =>
      desk.reply(callId, async () => {
        const event = eventFrom(frame);
        if (!event) return null;
        const { sender, senderFrame } = event;
        const mediaTypes = audioRequested ? ["video", "audio"] : ["video"];
        const details = { isMainFrame: frame.isMainFrame, requestingUrl: senderFrame.url, mediaTypes };
        // A denial ends it here, and the session isn't asked to choose a source.
        if (!(await sender.session.askFor("display-capture", sender, details))) return null;
        // Resolving "/" drops path, query and fragment, but leaves a slash at the end.
        const securityOrigin = new URL("/", senderFrame.url).href;
        const wanted = { videoRequested: true, audioRequested, userGesture };
        return sender.session.chooseDisplayMedia({ frame: senderFrame, securityOrigin, ...wanted });
      }),
    );
  }

  /**
   * Kept apart from the emitter's listeners, as an invoke has a single result and so allows one
   * handler per channel.
   */
  handle(channel: string, handler: InvokeHandler): void {
    if (this.#handlers.has(channel)) throw new Error(`Attempted to register a second handler for '${channel}'`);
    this.#handlers.set(channel, handler);
  }
}

export const ipcMain = new IpcMain();
