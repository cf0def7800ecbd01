/*
 * Checks that the bridge's channel list and its handlers agree, and that a window can't call a
 * channel whose row doesn't name its role. The tests start the main process through a fixture and
 * use an extra channel, stray, to upset the balance on purpose.
 */
import { expect, it, onTestFinished, vi } from "vitest";
import { invoke, joinChannelTables } from "../shell/channel-table";
import { APP_WINDOW_ROLES } from "../shell/window-roles";
import { startMainProcess } from "./main/main-process.fixture";

const stray = invoke("stray", { from: ["pet"] });

it("refuses a method name that two tables use", () => {
  expect(() => joinChannelTables([{ stray }, { stray }])).toThrow('"stray"');
});

it("refuses a row without a handler, and a handler that the bridge leaves out", async () => {
  const { channels } = (await startMainProcess()).shell;
  const { ALL_CHANNELS } = await import("./channel-tables");
  expect(() => channels.assertComplete({ ...ALL_CHANNELS, stray })).toThrow('"stray" has no handler');
  // Answering comes after the first check, which needs stray to have no handler. From here on the
  // handler exists but the real list has no such row, which is the opposite mismatch.
  channels.answer({ stray }, { stray() {} });
  expect(() => channels.assertComplete(ALL_CHANNELS)).toThrow('"stray" is missing from the bridge');
});

it("refuses every channel from every window that may not call it", async () => {
  const { call } = await startMainProcess();
  const { ALL_CHANNELS } = await import("./channel-tables");
  const warn = vi.spyOn(console, "warn").mockImplementation(() => {});
  onTestFinished(() => warn.mockRestore());
  for (const [method, row] of Object.entries(ALL_CHANNELS)) {
    if (row.mode === "push") continue;
    const refusal = `Blocked unauthorized IPC sender for "${row.channel}"`;
    for (const role of APP_WINDOW_ROLES.filter((role) => !row.from.includes(role))) {
      // The refusal names the channel but not the role, so a warning left from the previous role
      // would let this one pass unnoticed.
      warn.mockClear();
      if (row.mode === "invoke") await expect(call(role, method), role).rejects.toThrow(refusal);
      else {
        // Nobody waits for an answer, so the refusal is only logged.
        await call(role, method);
        await vi.waitFor(() => expect(warn.mock.calls.join(), role).toContain(refusal), { interval: 1 });
      }
    }
  }
});
