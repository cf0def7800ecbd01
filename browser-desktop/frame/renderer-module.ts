import type { DeskConnection } from "../desk/connection";
import type { FrameIdentity } from "../messages";

type Listener = (event: object, ...values: unknown[]) => void;

/** When a method rejects, a page gets nothing of the error but its message. */
function withBareErrors(method: unknown): unknown {
  if (typeof method !== "function") return method;
  return (...args: unknown[]) => {
    const answer = method(...args);
    if (!(answer instanceof Promise)) return answer;
    return answer.catch((reason) => {
      throw reason instanceof Error ? new Error(reason.message) : reason;
    });
  };
}

/** What `electron` resolves to in a preload script. */
export function rendererModule(connection: DeskConnection, identity: () => FrameIdentity) {
  let listeners: { channel: string; listener: Listener }[] = [];
  const { windowId, isMainFrame } = identity();
  if (isMainFrame) {
    connection.receivePushes(windowId, (channel, values) => {
      // Cloned, so that the page gets arrays and objects of its own classes and not the desk's.
      for (const entry of listeners) if (entry.channel === channel) entry.listener({}, ...structuredClone(values));
    });
  }

  return {
    contextBridge: {
      exposeInMainWorld(name: string, api: object) {
        const members = Object.entries(api).map(([member, value]) => [member, withBareErrors(value)]);
        Object.defineProperty(window, name, { value: Object.freeze(Object.fromEntries(members)) });
      },
    },
    ipcRenderer: {
      send: (channel: string, ...values: unknown[]) =>
        connection.send({ type: "send", frame: identity(), channel, values }),
      invoke: async (channel: string, ...values: unknown[]) =>
        structuredClone(
          await connection.call((callId) => ({ type: "invoke", frame: identity(), channel, values, callId })),
        ),
      on(channel: string, listener: Listener) {
        listeners = [...listeners, { channel, listener }];
      },
      removeListener(channel: string, listener: Listener) {
        listeners = listeners.filter((entry) => entry.channel !== channel || entry.listener !== listener);
      },
    },
  };
}
