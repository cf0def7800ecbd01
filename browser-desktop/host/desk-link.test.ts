/*
 * Drives a fresh desk link with fake sockets that decode each frame, so the expectations compare
 * plain messages. Updates only collect changes; a direct send or the next microtask flushes them.
 */
import { EventEmitter } from "node:events";
import { expect, it, vi } from "vitest";
import type { WebSocket } from "ws";
import type { HostMessage } from "../messages";
import { fromWire } from "../wire";

/** Returns all that a new desk is told. */
function attachTo(desk: typeof import("./desk-link").desk): HostMessage[] {
  const told: HostMessage[] = [];
  const send = ({ buffer }: Uint8Array<ArrayBuffer>) => told.push(fromWire(buffer));
  desk.attach(Object.assign(new EventEmitter(), { send, close() {} }) as unknown as WebSocket);
  return told;
}

it("tells a new desk everything and then only what changes, always before the next message", async () => {
  // Other tests leave windows on it.
  vi.resetModules();
  // Imported after the reset, so this link starts with empty state and no socket.
  const { desk } = await import("./desk-link");
  const tray = { icon: "large", toolTip: "", menu: [] };
  const focus = { windowId: 1, count: 1 };
  const push: HostMessage = { type: "push", windowId: 1, channel: "seen", values: [] };

  desk.update({ tray });
  const first = attachTo(desk);
  desk.update({ focus });
  desk.send(push);
  desk.update({ windows: [] });
  // Lets the queued flush run; the push had already forced out the full state.
  await Promise.resolve();
  expect(first).toEqual([{ type: "state", state: desk.state }, push, { type: "state", state: { windows: [] } }]);

  desk.update({ popup: null });
  const second = attachTo(desk);
  await Promise.resolve();
  // Attaching queues the whole state again, and the pending popup change merges into it, so one
  // message suffices.
  expect(second).toEqual([{ type: "state", state: { ...desk.state, tray, focus } }]);
  expect(first).toHaveLength(3);
});
