import { useEffect } from "react";
import { shellChannels } from "../../../shell/channels";
import type { Rect } from "../../../shell/geometry";
import { bridgeFor } from "../../../shell/window/bridge-access";
import { visibleBounds } from "../../figure/window/visible-bounds";
import type { CharacterLook } from "./character-look";

const MEASURE_EVERY_MS = 500;
/** By then a whole breath and a whole round of the sleep letters have been measured. */
const MEASURES = { beforeCut: 6, inAll: 20 };
/** How often a video has begun again. A hand may be out for a moment only, so each of its frames is measured. */
const ROUNDS = { beforeCut: 2, inAll: 4 };
/** In pixels of the page. */
const CELL = 5;
/** In widths of the window: room for small gestures that have not been measured yet. */
const MARGIN = 0.09;

/** What a resting companion shows. */
interface RestingPicture {
  canvas: HTMLCanvasElement;
  /** From which the canvas is drawn, unless the companion is drawn itself. */
  video: HTMLVideoElement | null;
  isLoop: boolean;
  /** Changes with all that may give it another outline. */
  state: string;
}

/**
 * Null while the companion moves about or says something. A video that the user has asked for has a button to stop it.
 * One that is dragged looks no different, but a quick hand would drag the pointer out of the shape.
 */
function restingPicture(): RestingPicture | null {
  if (document.querySelector("[data-status-bubble] p:not([hidden]), [role=status], button")) return null;
  const drawn = document.querySelector<HTMLCanvasElement>("canvas[data-state=idle], canvas[data-state=sleep]");
  if (drawn) return { canvas: drawn, video: null, isLoop: true, state: drawn.dataset.state! };
  const played = document.querySelector<HTMLElement>("[data-desktop-interaction=true]:not(:active)");
  const [canvas, video] = [played?.querySelector("canvas"), played?.querySelector("video")];
  const isLoop = played?.dataset.loop === "true";
  return canvas && video ? { canvas, video, isLoop, state: `${isLoop} ${video.src}` } : null;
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

/** Tells whether a part has grown. */
const sizeOf = ({ width, height }: Rect) => width + height;

/** Fits the window's shape to the companion whenever it rests. Returns the function that stops this. */
function followShape(setShape: (part: Rect | null) => void): () => void {
  let rest: { state: string; part: Rect; count: number; seconds: number } | null = null;
  let nextFrame = 0;
  const resetShape = () => {
    if (rest) setShape(null);
    rest = null;
  };

  const measure = () => {
    cancelAnimationFrame(nextFrame);
    const picture = restingPicture();
    const { beforeCut, inAll } = picture?.video ? ROUNDS : MEASURES;
    if (!picture || (rest?.count ?? 0) >= inAll) return;
    const { canvas, video, isLoop, state } = picture;
    if (video && !video.paused) nextFrame = requestAnimationFrame(measure);
    const drawn = drawnPart(canvas);
    if (!drawn) return;

    const seconds = video?.currentTime ?? 0;
    const isNext = !video || seconds < (rest?.seconds ?? 0);
    // A video that plays once has come to its end.
    const count = video?.paused && !isLoop ? inAll : (rest?.count ?? 0) + Number(isNext);
    // Until a video begins again, the one before it may still be in the picture.
    const part = rest?.count ? around(rest.part, drawn) : drawn;
    const isKnown = rest && rest.count >= beforeCut && sizeOf(rest.part) === sizeOf(part);
    rest = { state, part, count, seconds };
    if (count >= beforeCut && !isKnown) setShape(part);
  };
  const timer = setInterval(measure, MEASURE_EVERY_MS);

  // The shape also cuts off what is drawn, so a companion that begins to move needs the whole window at once.
  const followState = () => restingPicture()?.state === rest?.state || resetShape();
  const changes = new MutationObserver(followState);
  const attributeFilter = ["data-state", "hidden", "data-loop", "src"];
  changes.observe(document.body, { subtree: true, childList: true, attributeFilter });
  const onPlay = () => restingPicture()?.isLoop || resetShape();
  document.addEventListener("play", onPlay, { capture: true });
  document.addEventListener("mousedown", followState, { capture: true });

  return () => {
    clearInterval(timer);
    cancelAnimationFrame(nextFrame);
    changes.disconnect();
    document.removeEventListener("play", onPlay, { capture: true });
    document.removeEventListener("mousedown", followState, { capture: true });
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
