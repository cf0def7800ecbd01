import { invoke, push, send, type } from "./channel-table";
import type { Rect } from "./geometry";
import type { DesktopLocale } from "./locale";
import { APP_WINDOW_ROLES, WORKPLACES } from "./window-roles";

const asDelta = (deltaX: number, deltaY: number) => ({ deltaX, deltaY });

export const shellChannels = {
  setDesktopLocale: invoke("set-desktop-locale", {
    from: APP_WINDOW_ROLES,
    takes: type<[locale: DesktopLocale]>(),
    answers: type<DesktopLocale>(),
  }),
  moveWindow: send("move-window", { from: ["pet"], shape: asDelta }),
  /** Like `moveWindow`, but it stops at the edge of the desktop. */
  walkWindow: send("walk-window", { from: ["pet"], shape: asDelta }),
  setIgnoreMouse: send("set-ignore-mouse", { from: ["pet"], takes: type<[ignore: boolean]>() }),
  /** Null is the whole window. Returns false on systems that need no shape. */
  setPetShape: invoke("pet-shape:set", { from: ["pet"], takes: type<[part: Rect | null]>(), answers: type<boolean>() }),
  quitApp: send("quit-app", { from: ["pet"] }),
  openPetManager: send("open-pet-manager", { from: ["pet"], takes: type<[section?: "trophies"]>() }),
  closeRigEditor: send("close-rig-editor", { from: ["rigEditor"] }),
  /** Call as the page opens a file chooser, of which the main process hears nothing. */
  reportFileChooser: send("file-chooser:open", { from: WORKPLACES }),
  reportUnsavedWork: send("unsaved-work:report", {
    from: ["import", "rigEditor"],
    takes: type<[exists: boolean, endsWithScreen: boolean]>(),
  }),

  // The pet page is never throttled, so it can't tell by itself that its window is hidden or the screen is locked.
  isPetInSight: invoke("pet-sight:get", { from: ["pet"], answers: type<boolean>() }),
  onPetSightChanged: push("pet-sight:changed", { to: ["pet"], carries: type<[inSight: boolean]>() }),
};
