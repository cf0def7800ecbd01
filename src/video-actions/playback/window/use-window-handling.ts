import { type DOMAttributes, type MouseEvent, useRef } from "react";
import { menuChannels } from "../../../companions/channels";
import { shellChannels } from "../../../shell/channels";
import type { Point } from "../../../shell/geometry";
import { bridgeFor } from "../../../shell/window/bridge-access";

export const takeClicks = () => bridgeFor(shellChannels).setIgnoreMouse(false);

const screenPoint = (event: MouseEvent): Point => ({ x: event.screenX, y: event.screenY });

/** Handlers that let an element stand for the pet window: it takes clicks under the pointer, drags and has the menu. */
export function useWindowHandling(): DOMAttributes<HTMLElement> {
  const draggedFrom = useRef<Point | null>(null);
  const endDrag = () => {
    draggedFrom.current = null;
  };
  return {
    onMouseDown(event) {
      if (event.button !== 0 || (event.target as Element).closest("button")) return;
      event.preventDefault();
      draggedFrom.current = screenPoint(event);
      takeClicks();
    },
    onMouseMove(event) {
      takeClicks();
      const [from, to] = [draggedFrom.current, screenPoint(event)];
      if (!from || (from.x === to.x && from.y === to.y)) return;
      draggedFrom.current = to;
      bridgeFor(shellChannels).moveWindow(to.x - from.x, to.y - from.y);
    },
    onMouseUp: endDrag,
    onMouseLeave() {
      endDrag();
      bridgeFor(shellChannels).setIgnoreMouse(true);
    },
    onContextMenu(event) {
      event.preventDefault();
      endDrag();
      takeClicks();
      bridgeFor(menuChannels).showContextMenu();
    },
  };
}
