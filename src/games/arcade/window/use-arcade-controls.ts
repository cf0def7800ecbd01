/*
 * Merges the input router's frame and a pointer dragged over the canvas into one `ArcadeInput`.
 * The drag lives in a ref that the handlers write and `sample` reads, so moving the pointer
 * renders nothing anew.
 */
import { type PointerEvent, useRef } from "react";
import { stagePointOf } from "../../kit/window/canvas/hidpi-canvas";
import { useInputRouter } from "../../kit/window/use-input-router";
import { ARCADE_STAGE, type ArcadeInput } from "../arcade-rules";

/** The keys, the pad and a dragged pointer. Spread `dragHandlers` on the canvas of a game that can be dragged. */
export function useArcadeControls() {
  const router = useInputRouter();
  const drag = useRef<{ pointerId: number; x: number }>(null);

  const follow = (event: PointerEvent) => {
    drag.current = { pointerId: event.pointerId, x: stagePointOf(event, event.currentTarget, ARCADE_STAGE).x };
  };
  const dropDrag = () => {
    drag.current = null;
  };
  return {
    dropDrag,
    dragHandlers: {
      onPointerDown(event: PointerEvent) {
        // A second finger or another mouse button must not take over the drag.
        if (!event.isPrimary || event.button !== 0) return;
        // With the capture, moves still arrive once the pointer has left the canvas.
        event.currentTarget.setPointerCapture(event.pointerId);
        follow(event);
      },
      // After `dropDrag` no id matches, so a finger that is still down steers again only after a
      // new press.
      onPointerMove: (event: PointerEvent) => event.pointerId === drag.current?.pointerId && follow(event),
      onLostPointerCapture: dropDrag,
    },
    /** Call once a frame. */
    sample(): ArcadeInput | null {
      const frame = router.current?.sampleFrame();
      if (!frame) return null;
      const { moveX, moveY, primaryHeld, primaryPressed } = frame.players.p1;
      // Without a drag `pointerX` is null, while an x of 0 passes `??` unchanged.
      return { moveX, jump: primaryHeld || primaryPressed || moveY < 0, pointerX: drag.current?.x ?? null };
    },
  };
}
