import { useEffect } from "react";
import { shellChannels } from "../../../shell/channels";
import type { Rect } from "../../../shell/geometry";
import { bridgeFor } from "../../../shell/window/bridge-access";
import { visibleBounds } from "../../figure/window/visible-bounds";
import type { CharacterLook } from "./character-look";

const MEASURE_EVERY_MS = 500;
/** By then a whole breath and a whole round of the sleep letters have been measured. */
const MEASURES_BEFORE_CUT = 6;
const MEASURES_IN_ALL = 20;
/** In pixels of the page. */
const CELL = 5;
/** In widths of the window: room for small gestures that have not been measured yet. */
const MARGIN = 0.09;

/** The pet's canvas; null while the companion moves about or says something. */
function restingCanvas(): HTMLCanvasElement | null {
  if (document.querySelector("[data-status-bubble] p:not([hidden]), [role=status], button")) return null;
  return document.querySelector("canvas[data-state=idle], canvas[data-state=sleep]");
}

function drawnPart(canvas: HTMLCanvasElement): Rect | null {
  const cells = visibleBounds(canvas, { width: Math.ceil(innerWidth / CELL), height: Math.ceil(innerHeight / CELL) });
  if (!cells) return null;
  const margin = Math.round(MARGIN * innerWidth);
  const [x, y] = [Math.max(0, cells.x * CELL - margin), Math.max(0, cells.y * CELL - margin)];
  return {
    x,
    y,
    width: (cells.x + cells.width) * CELL + margin - x,
    height: (cells.y + cells.height) * CELL + margin - y,
  };
}

function around(a: Rect, b: Rect): Rect {
  const [x, y] = [Math.min(a.x, b.x), Math.min(a.y, b.y)];
  return {
    x,
    y,
    width: Math.max(a.x + a.width, b.x + b.width) - x,
    height: Math.max(a.y + a.height, b.y + b.height) - y,
  };
}

/** Fits the window's shape to the companion whenever it rests. Returns the function that stops this. */
function followShape(setShape: (part: Rect | null) => void): () => void {
  let rest: { state: string | undefined; part: Rect; measures: number } | null = null;
  const resetShape = () => {
    if (rest) setShape(null);
    rest = null;
  };

  const timer = setInterval(() => {
    const canvas = (rest?.measures ?? 0) < MEASURES_IN_ALL && restingCanvas();
    const part = canvas && drawnPart(canvas);
    if (!canvas || !part) return;
    rest = { state: canvas.dataset.state, part: around(rest?.part ?? part, part), measures: (rest?.measures ?? 0) + 1 };
    if (rest.measures >= MEASURES_BEFORE_CUT) setShape(rest.part);
  }, MEASURE_EVERY_MS);

  // The shape also cuts off what is drawn, so a companion that begins to move needs the whole window at once.
  const changes = new MutationObserver(() => restingCanvas()?.dataset.state === rest?.state || resetShape());
  changes.observe(document.body, { subtree: true, childList: true, attributeFilter: ["data-state", "hidden"] });

  return () => {
    clearInterval(timer);
    changes.disconnect();
    resetShape();
  };
}

/**
 * Cuts the window down to the resting companion where it can't let the mouse through (Linux), so that its empty corners
 * take no clicks. Another look or size is measured from the beginning.
 */
export function useWindowShape(look: CharacterLook | null, scale: number | undefined): void {
  useEffect(() => {
    const { setPetShape } = bridgeFor(shellChannels);
    const following = setPetShape(null).then((isNeeded) => (isNeeded ? followShape(setPetShape) : undefined));
    return () => void following.then((stop) => stop?.());
  }, [look, scale]);
}
