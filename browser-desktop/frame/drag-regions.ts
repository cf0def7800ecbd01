import { clamp } from "../../src/shell/numbers";
import type { DeskConnection } from "../desk/connection";

/** So much of a dragged window stays on the desk, to be taken hold of again. */
const KEPT_IN_REACH = 80;

/** The nearest element that names an `--app-region` decides, since its descendants inherit it. */
const isInDragRegion = (element: Element) => getComputedStyle(element).getPropertyValue("--app-region") === "drag";

/** Moves a window without a frame by the parts of its page that are styled `--app-region: drag`. */
export function followDragRegions(connection: DeskConnection, windowId: number): void {
  const takeHold = (press: PointerEvent) => {
    const view = connection.windowById(windowId);
    const area = connection.displays[0]?.workArea;
    const handle = press.target;
    if (!view || !area || view.hasFrame || press.button !== 0) return;
    if (!(handle instanceof Element) || !isInDragRegion(handle)) return;
    // In Electron a page hears nothing of a press in a drag region.
    press.preventDefault();
    press.stopPropagation();

    const from = view.bounds;
    const grip = { x: press.screenX - from.x, y: press.screenY - from.y };
    const move = ({ screenX, screenY }: PointerEvent) => {
      const x = clamp(screenX - grip.x, KEPT_IN_REACH - from.width, area.width - KEPT_IN_REACH);
      const y = clamp(screenY - grip.y, 0, area.height - KEPT_IN_REACH);
      connection.send({ type: "bounds", windowId, bounds: { ...from, x: Math.round(x), y: Math.round(y) } });
    };
    handle.setPointerCapture(press.pointerId);
    addEventListener("pointermove", move);
    addEventListener("lostpointercapture", () => removeEventListener("pointermove", move), { once: true });
  };
  addEventListener("pointerdown", takeHold, true);
  // Else the browser would take the finger to scroll the page.
  const keepFinger = (event: TouchEvent) => isInDragRegion(event.target as Element) && event.preventDefault();
  addEventListener("touchstart", keepFinger, { capture: true, passive: false });
}
