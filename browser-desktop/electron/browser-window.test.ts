/*
 * Checks which window gets the keyboard when the focused one is destroyed, hidden or minimized,
 * down to the point where none is left.
 */
import { expect, it, vi } from "vitest";

it("passes the keyboard of a window that goes on to the last one that can use it", async () => {
  // Other tests leave windows open.
  vi.resetModules();
  const { desk } = await import("../host/desk-link");
  const { BrowserWindow } = await import("./browser-window");
  const area = { x: 0, y: 0, width: 1000, height: 700 };
  // Windows without a place are centred on the primary display, so one has to be known before the
  // first opens.
  desk.emit("displays", { displays: [{ id: 1, bounds: area, workArea: area, scaleFactor: 1 }] });
  const open = (name: string, options = {}) => new BrowserWindow({ name, ...options });
  const [pet, owner, first, minimized, hidden] = ["pet", "owner", "first", "minimized", "hidden"].map((name) =>
    open(name),
  );
  const question = open("question", { parent: owner, modal: true });
  const last = open("last");
  open("never used", { show: false }).showInactive();
  pet!.setIgnoreMouseEvents(true);
  minimized!.minimize();
  hidden!.hide();
  pet!.moveTop();

  const ends = [() => last.destroy(), () => question.hide(), () => first!.minimize(), () => pet!.hide()];
  const inUse = ends.map((end) => {
    end();
    return BrowserWindow.getAllWindows().find((window) => window.isFocused())?.id;
  });
  // After question is hidden, first was focused later than owner. Then owner is passed over for
  // pet, because the hidden question still blocks it.
  expect(inUse).toEqual([question.id, first!.id, pet!.id, undefined]);
});
