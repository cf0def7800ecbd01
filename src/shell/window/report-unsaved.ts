import { shellChannels } from "../channels";
import { bridgeFor } from "./bridge-access";
import { askBeforeTabIsLeft } from "./tab-leaving";

/** What would end the work: leaving its screen, or only closing the window. */
type EndsWith = "screen" | "window";

const unsaved = new Map<string, EndsWith>();
askBeforeTabIsLeft(() => unsaved.size > 0);

/** While any kind of work is unsaved, whatever would end it asks first. Call as often as it may have changed. */
export function reportUnsaved(kind: string, isUnsaved: boolean, endsWith: EndsWith = "screen"): void {
  if (isUnsaved === unsaved.has(kind)) return;
  if (isUnsaved) unsaved.set(kind, endsWith);
  else unsaved.delete(kind);
  bridgeFor(shellChannels).reportUnsavedWork(unsaved.size > 0, [...unsaved.values()].includes("screen"));
}

/** Whether other work than that kind is unsaved. */
export const isOtherWorkUnsaved = (kind: string) => [...unsaved.keys()].some((other) => other !== kind);
