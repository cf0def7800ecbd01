/*
 * Turns React's mouse and pointer events into calls on one `PointerGestures`, which moves the
 * window through the bridge and reports interactions. Clicks and the menu are wired up in either
 * case, pressing and dragging only if the character moves its window.
 */
import { type DOMAttributes, type PointerEvent, useMemo } from "react";
import { shellChannels } from "../../../shell/channels";
import { bridgeFor } from "../../../shell/window/bridge-access";
import { type PetInteraction, PointerGestures } from "../pointer-gestures";
import { STAGE_HEIGHT, STAGE_WIDTH } from "../stage";

const RIGHT_BUTTON = 2;

/**
 * Screen coordinates keep their meaning while the window itself moves under the pointer.
 */
const onScreen = ({ screenX, screenY }: PointerEvent) => ({ x: screenX, y: screenY });

/**
 * Scales from the element's size on the page to the stage: 50 pixels into an element 200 wide is a
 * quarter of `STAGE_WIDTH`.
 */
function onStage({ clientX, clientY, currentTarget }: PointerEvent) {
  const { left, top, width, height } = currentTarget.getBoundingClientRect();
  return { x: ((clientX - left) * STAGE_WIDTH) / width, y: ((clientY - top) * STAGE_HEIGHT) / height };
}

function windowHandlers(gestures: PointerGestures): DOMAttributes<HTMLElement> {
  return {
    onPointerDown(event) {
      if (event.button === RIGHT_BUTTON) return;
      // A fast pointer leaves the window for a moment, and the drag has to go on.
      event.currentTarget.setPointerCapture(event.pointerId);
      gestures.press(onScreen(event));
    },
    onPointerMove: (event) => gestures.move(onScreen(event), onStage(event), event.timeStamp),
    onPointerUp: () => gestures.release(),
    // Also follows a normal pointer up, which ends the capture, so `release` has to bear being
    // called twice.
    onLostPointerCapture: () => gestures.release(),
    onPointerLeave: (event) => gestures.leave(event.timeStamp),
  };
}

/** The mouse handlers of the element that shows the character. `onInteraction` has to be the same in every render. */
export function usePointerGestures(
  movesWindow: boolean,
  onInteraction: (interaction: PetInteraction) => void,
): DOMAttributes<HTMLElement> {
  // The gestures keep their state between renders. A new `onInteraction` would replace them in the
  // middle of a drag.
  return useMemo(() => {
    const { moveWindow, setIgnoreMouse } = bridgeFor(shellChannels);
    const gestures = new PointerGestures({ moveWindow, setIgnoreMouse, onInteraction });
    return {
      ...(movesWindow && windowHandlers(gestures)),
      onClick: () => gestures.click("click"),
      onDoubleClick: () => gestures.click("dblclick"),
      onContextMenu(event) {
        event.preventDefault();
        gestures.openMenu();
      },
    };
  }, [movesWindow, onInteraction]);
}
