// Runs in every application window before its page, and gives the page its only way to the main process.
import { contextBridge, ipcRenderer } from "electron";
import { ALL_CHANNELS } from "./app/channel-tables";
import type { ChannelAnswer, ChannelTable } from "./shell/channel-table";

function methodFor(row: ChannelTable[string]) {
  if (row.mode === "push") {
    return (callback: (...values: unknown[]) => void) => {
      const listener = (_event: unknown, ...values: unknown[]) => callback(...values);
      ipcRenderer.on(row.channel, listener);
      return () => void ipcRenderer.removeListener(row.channel, listener);
    };
  }

  const payloadOf = (args: unknown[]) => (row.shape ? [row.shape(...args)] : args);
  if (row.mode === "send") return (...args: unknown[]) => ipcRenderer.send(row.channel, ...payloadOf(args));
  return async (...args: unknown[]) => {
    const answer: ChannelAnswer = await ipcRenderer.invoke(row.channel, ...payloadOf(args));
    // An error that crosses to the page would arrive as its message alone; a plain record arrives whole.
    if (!answer.ok) throw answer.failure;
    return answer.value;
  };
}

contextBridge.exposeInMainWorld(
  "DesktopBridge",
  Object.fromEntries(Object.entries(ALL_CHANNELS).map(([method, row]) => [method, methodFor(row)])),
);
