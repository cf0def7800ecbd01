/*
 * Holds the canvas element and joins it to the editor. One effect reports the element's size and
 * handles the wheel; the other listens to the editor and the preview and repaints on the next
 * frame. Pointer events become adjustments of the editor's state, and the repaint follows from
 * that state, not from the handlers.
 */
import { type PointerEvent, useEffect, useRef } from "react";
import { clamp } from "../../../../shell/numbers";
import { useDesktopI18n, useLocalizedMessages } from "../../../../shell/window/desktop-i18n";
import { type Picture, resizeSurface } from "../../../../shell/window/surface";
import { cursorOf, movePointer, pressCanvas, turnWheel } from "../../canvas-gestures";
import { frameTexts } from "../../texts/frame-texts";
import { useEditor } from "../editor-context";
import type { CutPreview } from "./cut-preview";
import { drawEditorCanvas } from "./draw-editor-canvas";

const BUTTONS = { primary: 0, middle: 1 };

/**
 * Gives the pointer's place in CSS pixels from the canvas's top left corner, the same unit as the
 * stored canvas size.
 */
function pointOf({ currentTarget, clientX, clientY }: PointerEvent) {
  const { x, y } = currentTarget.getBoundingClientRect();
  return { x: clientX - x, y: clientY - y };
}

/** Draws at most once for each frame of the display, and only after a change. */
export function EditorCanvas({ picture, preview }: { picture: Picture; preview: CutPreview }) {
  const { editor, state } = useEditor();
  const { locale } = useDesktopI18n();
  const words = useLocalizedMessages(frameTexts);
  const element = useRef<HTMLCanvasElement>(null);

  useEffect(() => {
    const canvas = element.current!;
    const sizes = new ResizeObserver(() => {
      // A canvas that is collapsed or hidden measures 0; the size is then kept at 1, so that
      // nothing downstream gets an empty one.
      editor.show({ tools: { canvasSize: { width: canvas.clientWidth || 1, height: canvas.clientHeight || 1 } } });
    });
    sizes.observe(canvas);
    const zoom = (event: WheelEvent) => {
      event.preventDefault();
      editor.adjust(turnWheel(event.deltaY));
    };
    // React's own wheel listeners are passive, and Ctrl with the wheel would zoom the page.
    canvas.addEventListener("wheel", zoom, { passive: false });
    return () => {
      sizes.disconnect();
      canvas.removeEventListener("wheel", zoom);
    };
  }, [editor]);

  useEffect(() => {
    const context = element.current!.getContext("2d")!;
    // Also tells whether a frame is already asked for: while it is set, further changes ask for no
    // other.
    let cancelFrame: (() => void) | null = null;
    const draw = () => {
      cancelFrame = null;
      const { width, height } = editor.state.tools.canvasSize;
      // At a pixel ratio of 3, a canvas of 800 by 600 gets a surface of 1600 by 1200. The
      // transform then lets all drawing code go on counting in CSS pixels.
      const ratio = clamp(devicePixelRatio, 1, 2);
      resizeSurface(context, { width: Math.round(width * ratio), height: Math.round(height * ratio) });
      context.setTransform(ratio, 0, 0, ratio, 0, 0);
      // The extra pixel covers what rounding the surface's size may add at the right and bottom.
      context.clearRect(0, 0, width + 1, height + 1);
      // State is read when the frame comes, so several changes before it end in one picture of the
      // latest.
      drawEditorCanvas(context, editor.state, picture, preview.state.cut, locale);
    };
    const drawSoon = () => {
      cancelFrame ??= editor.world.clock.nextFrame(draw);
    };
    const subscriptions = [editor.subscribe(drawSoon), preview.subscribe(drawSoon)];
    drawSoon();
    // A frame still waiting would draw with the old picture or locale, so it is canceled along
    // with the subscriptions.
    return () => {
      for (const unsubscribe of subscriptions) unsubscribe();
      cancelFrame?.();
    };
  }, [editor, preview, picture, locale]);

  const press = (event: PointerEvent<HTMLCanvasElement>) => {
    if (state.busy || (event.button !== BUTTONS.primary && event.button !== BUTTONS.middle)) return;
    // First, so that what was typed into a field goes to the bone that it was typed for.
    event.currentTarget.focus();
    // Captured, the pointer keeps sending its moves here when a drag leaves the canvas.
    event.currentTarget.setPointerCapture(event.pointerId);
    editor.adjust(pressCanvas(pointOf(event), event.button === BUTTONS.middle || event.altKey));
  };

  // A release is followed by the loss of the capture, so commit can run twice for one press and
  // must bear having nothing left to do. It is also handed over as a bare function, so it can't
  // count on being called on the editor.
  return (
    <canvas
      ref={element}
      aria-label={words.canvas}
      tabIndex={-1}
      style={{ cursor: cursorOf(state) }}
      onPointerDown={press}
      onPointerMove={(event) => editor.adjust(movePointer(pointOf(event)))}
      onPointerUp={editor.commit}
      onLostPointerCapture={editor.commit}
      onPointerLeave={() => editor.show({ tools: { pointer: null } })}
      onContextMenu={(event) => event.preventDefault()}
    />
  );
}
