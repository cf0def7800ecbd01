import { app } from "electron";
import { z } from "zod";
import type { shellChannels } from "../channels";
import { between } from "../value-schemas";
import type { ChannelHandlers } from "./channel-registry";
import type { Shell } from "./shell";

const moveStep = between(-1024, 1024);
const windowMoveDelta = z.object({ deltaX: moveStep, deltaY: moveStep });

export function shellHandlers({ locale, windows, petWindow }: Shell): ChannelHandlers<typeof shellChannels> {
  return {
    setDesktopLocale: (tag) => locale.report(tag),
    moveWindow: (payload) => {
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
    quitApp: () => app.quit(),
    openPetManager: (section) => windows.showPetsWindow(section === "trophies" ? { section } : {}),
    closeRigEditor: () => windows.get("rigEditor")?.close(),
    isPetInSight: () => petWindow.isInSight,
  };
}
