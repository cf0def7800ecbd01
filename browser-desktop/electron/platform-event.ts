import type { EventEmitter } from "node:events";

/** Emits an event whose listeners may call `preventDefault`, and tells whether none did. */
export function emitCancellable(emitter: EventEmitter, name: string, details: object = {}): boolean {
  let allowed = true;
  emitter.emit(name, {
    ...details,
    preventDefault: () => {
      allowed = false;
    },
  });
  return allowed;
}
