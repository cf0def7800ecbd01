import { shellChannels } from "../channels";
import { bridgeFor } from "./bridge-access";

const unsaved = new Set<string>();

/** While any kind of work is unsaved, closing the page's window asks first. Call as often as it may have changed. */
export function reportUnsaved(kind: string, isUnsaved: boolean): void {
  if (isUnsaved === unsaved.has(kind)) return;
  if (isUnsaved) unsaved.add(kind);
  else unsaved.delete(kind);
  bridgeFor(shellChannels).reportUnsavedWork(unsaved.size > 0);
}
