import { EventEmitter } from "node:events";
import { expect, it } from "vitest";
import type { WebSocket } from "ws";
import type { HostMessage } from "../messages";
import { fromWire } from "../wire";
import { desk } from "./desk-link";

/** Attaches a desk, and returns all that it is told. */
function attachDesk(): HostMessage[] {
  const told: HostMessage[] = [];
  const send = ({ buffer }: Uint8Array<ArrayBuffer>) => told.push(fromWire(buffer));
  desk.attach(Object.assign(new EventEmitter(), { send, close() {} }) as unknown as WebSocket);
  return told;
}

it("tells a new desk everything and then only what changes, always before the next message", async () => {
  const tray = { icon: "large", toolTip: "", menu: [] };
  const focus = { windowId: 1, count: 1 };
  const push: HostMessage = { type: "push", windowId: 1, channel: "seen", values: [] };

  desk.update({ tray });
  const first = attachDesk();
  desk.update({ focus });
  desk.send(push);
  desk.update({ windows: [] });
  await Promise.resolve();
  expect(first).toEqual([{ type: "state", state: desk.state }, push, { type: "state", state: { windows: [] } }]);

  desk.update({ popup: null });
  const second = attachDesk();
  await Promise.resolve();
  expect(second).toEqual([{ type: "state", state: { ...desk.state, tray, focus } }]);
  expect(first).toHaveLength(3);
});
