/*
 * Maps the shell's channels to the objects that do the work, mostly the pet window. Payloads are
 * checked or narrowed here first, and what doesn't fit is ignored or falls back to a harmless
 * default; only the locale tag is handed on as it came.
 */
import { app } from "electron";
import { z } from "zod";
import type { shellChannels } from "../channels";
import { between } from "../value-schemas";
import type { AppWindows } from "./app-windows";
import type { ChannelHandlers } from "./channel-registry";
import type { MainLocale } from "./main-locale";
import type { PetWindowHost } from "./pet-window-host";
import type { UnsavedWork } from "./unsaved-work";

const moveStep = between(-1024, 1024);
const windowMoveDelta = z.object({ deltaX: moveStep, deltaY: moveStep });
const pixels = z.int().min(0).max(4096);
/**
 * A part is at least one pixel wide and high, so a shape can't leave nothing of the window.
 */
const windowPart = z.object({ x: pixels, y: pixels, width: pixels.min(1), height: pixels.min(1) });

interface Parts {
  locale: MainLocale;
  windows: AppWindows;
  petWindow: PetWindowHost;
  unsavedWork: UnsavedWork;
}

export function shellHandlers({
  locale,
  windows,
  petWindow,
  unsavedWork,
}: Parts): ChannelHandlers<typeof shellChannels> {
  return {
    setDesktopLocale: (tag) => locale.report(tag),
    moveWindow: (payload) => {
      // A payload that doesn't parse has no data, and the window stays where it is.
      const delta = windowMoveDelta.safeParse(payload).data;
      if (delta) petWindow.moveBy(delta.deltaX, delta.deltaY);
    },
    walkWindow: (payload) => {
      const delta = windowMoveDelta.safeParse(payload).data;
      if (delta) petWindow.walkBy(delta.deltaX, delta.deltaY);
    },
    setIgnoreMouse: (ignore) => {
      if (typeof ignore === "boolean") petWindow.setMousePassThrough(ignore);
    },
    // Unlike a bad move, a bad part is not ignored: it becomes null, which gives the whole window
    // back.
    setPetShape: (part) => petWindow.setShape(windowPart.safeParse(part).data ?? null),
    quitApp: () => app.quit(),
    openPetManager: (section) => windows.showPetsWindow(section === "trophies" ? { section } : {}),
    closeRigEditor: () => windows.get("rigEditor")?.close(),
    reportFileChooser: () => petWindow.giveWayToDialog(),
    reportUnsavedWork: (exists, { role, values }) => unsavedWork.report(role, exists === true, values[1] === true),
    isPetInSight: () => petWindow.isInSight,
  };
}
