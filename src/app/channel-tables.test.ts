import { expect, it } from "vitest";
import { invoke, joinChannelTables } from "../shell/channel-table";
import { startMainProcess } from "./main/main-process.fixture";

const stray = invoke("stray", { from: ["pet"] });

it("refuses a method name that two tables use", () => {
  expect(() => joinChannelTables([{ stray }, { stray }])).toThrow('"stray"');
});

it("refuses a row without a handler, and a handler that the bridge leaves out", async () => {
  const { channels } = (await startMainProcess()).shell;
  const { ALL_CHANNELS } = await import("./channel-tables");
  expect(() => channels.assertComplete({ ...ALL_CHANNELS, stray })).toThrow('"stray" has no handler');
  channels.answer({ stray }, { stray() {} });
  expect(() => channels.assertComplete(ALL_CHANNELS)).toThrow('"stray" is missing from the bridge');
});
