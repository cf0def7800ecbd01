import { TAB_LEAVING } from "../../src/shell/window/tab-leaving";
import type { DeskDisplay, DeskMessages } from "../messages";
import { DeskConnection } from "./connection";
import { Pointer } from "./pointer";

export const TASKBAR_HEIGHT = 44;

function tabAsDisplay(): DeskDisplay {
  const bounds = { x: 0, y: 0, width: innerWidth, height: innerHeight };
  return {
    id: 1,
    bounds,
    workArea: { ...bounds, height: innerHeight - TASKBAR_HEIGHT },
    scaleFactor: devicePixelRatio,
  };
}

export const connection = new DeskConnection(() => {
  connection.setDisplays([tabAsDisplay()]);
  // Firefox offers only windows and whole screens.
  const canCaptureTab = "BrowserCaptureMediaStreamTrack" in window;
  connection.send({ type: "hello", locale: navigator.language, canCaptureTab });
});
addEventListener("resize", () => connection.setDisplays([tabAsDisplay()]));

// All windows would go with the tab, so the browser asks where one of them would.
addEventListener("beforeunload", (leaving) => {
  for (const { contentDocument } of document.querySelectorAll("iframe")) {
    const page = contentDocument?.defaultView;
    if (page && !page.dispatchEvent(new page.Event(TAB_LEAVING, { cancelable: true }))) leaving.preventDefault();
  }
});

export const pointer = new Pointer();
pointer.follow(window);

function tellOfPage(role: string, event: DeskMessages["page"]["event"]): void {
  const open = connection.state?.windows.find((window) => window.role === role);
  if (!open) throw new Error(`No "${role}" window is open`);
  connection.send({ type: "page", windowId: open.id, event });
}

/** What the frames share with the desk, and the happenings of a real desktop that a test can set off. */
const desktop = {
  connection,
  pointer,
  setDisplays: (displays: DeskDisplay[]) => connection.setDisplays(displays),
  power: (event: DeskMessages["power"]["event"]) => connection.send({ type: "power", event }),
  killRenderer: (role: string) => tellOfPage(role, "crashed"),
  /** As if the window's page had a `beforeunload` handler, which the desk can't see in a foreign frame. */
  holdUnload: (role: string) => tellOfPage(role, "holds-unload"),
};

declare global {
  interface Window {
    desktop: typeof desktop;
  }
}
window.desktop = desktop;
