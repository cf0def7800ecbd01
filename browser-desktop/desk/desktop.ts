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
  connection.send({ type: "hello", locale: navigator.language });
});
addEventListener("resize", () => connection.setDisplays([tabAsDisplay()]));

export const pointer = new Pointer();
pointer.follow(window);

/** What the frames share with the desk, and the happenings of a real desktop that a test can set off. */
const desktop = {
  connection,
  pointer,
  setDisplays: (displays: DeskDisplay[]) => connection.setDisplays(displays),
  power: (event: DeskMessages["power"]["event"]) => connection.send({ type: "power", event }),
  killRenderer(role: string): void {
    const victim = connection.state?.windows.find((window) => window.role === role);
    if (!victim) throw new Error(`No "${role}" window is open`);
    connection.send({ type: "page", windowId: victim.id, event: "crashed" });
  },
};

declare global {
  interface Window {
    desktop: typeof desktop;
  }
}
window.desktop = desktop;
