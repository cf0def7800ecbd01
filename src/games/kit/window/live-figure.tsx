import { useEffect, useRef, useState } from "react";
import { stageSizeAt } from "../../../pet-window/canvas/render-surface";
import { STAGE_HEIGHT } from "../../../pet-window/canvas/stage";
import type { AnimationState } from "../../../rig/clips/clip";
import type { Rect } from "../../../shell/geometry";
import { logFor } from "../../../shell/log";
import { resizeSurface } from "../../../shell/window/surface";
import type { CompanionRole } from "../companion-role";
import { pixelDensity } from "./canvas/hidpi-canvas";
import { LiveCompanion, NO_SPRITES } from "./live-companion";
import styles from "./live-figure.module.css";
import { useFrameLoop } from "./use-frame-loop";

const log = logFor("companion");

interface LiveFigureProps {
  /** The companion's portrait, which stands here until the companion can move. */
  src: string;
  alt: string;
  plays: CompanionRole;
  /** The states among those that it plays for which a doll may have sprites. */
  sprites?: readonly AnimationState[];
  /** The side to which an animal looks. */
  facing?: "left" | "right";
  /** For a small seat: a person in a photo, slender and with a small head, is shown down to the hips. */
  isCloseUp?: boolean;
}

/** The box of a person's head and body, with the arms at rest, in heights of the person. */
const BUST = { width: 0.38, height: 0.5 };

function bustOf({ x, y, width, height }: Rect): Rect {
  const breadth = Math.min(width, BUST.width * height);
  return { x: x + (width - breadth) / 2, y, width: breadth, height: BUST.height * height };
}

/** Scales and moves the canvas so that this box of it fits the seat, centered on its lower edge. */
function fitInto(seat: Element, context: CanvasRenderingContext2D, { x, y, width, height }: Rect): void {
  const scale = Math.min(seat.clientWidth / width, seat.clientHeight / height);
  const shown = stageSizeAt(scale);
  Object.assign(context.canvas.style, {
    left: `${seat.clientWidth / 2 - (x + width / 2) * scale}px`,
    top: `${seat.clientHeight - (y + height) * scale}px`,
    width: `${shown.width}px`,
    height: `${shown.height}px`,
  });
  const density = pixelDensity();
  resizeSurface(context, {
    width: Math.round(shown.width * density),
    height: Math.round(shown.height * density),
  });
}

/** The companion among a page's elements, with its own movements and its own face, as large as its portrait. */
export function LiveFigure({
  src,
  alt,
  plays,
  sprites = NO_SPRITES,
  facing = "left",
  isCloseUp = false,
}: LiveFigureProps) {
  const canvas = useRef<HTMLCanvasElement>(null);
  const [companion, setCompanion] = useState<LiveCompanion | null>(null);
  useEffect(() => {
    const arriving = new LiveCompanion(facing);
    arriving.load(sprites).then(
      () => setCompanion(arriving.isReady ? arriving : null),
      (error) => log.warn("The companion plays as a picture", error),
    );
    return () => arriving.release();
  }, [sprites, facing]);

  useEffect(() => {
    const context = canvas.current?.getContext("2d");
    const seat = canvas.current?.parentElement;
    if (!companion || !context || !seat) return;
    const { outline } = companion;
    const isCut = isCloseUp && companion.isPerson;
    const shown = isCut ? bustOf(outline) : outline;
    if (isCut) context.canvas.style.clipPath = `inset(0 0 ${100 * (1 - (shown.y + shown.height) / STAGE_HEIGHT)}% 0)`;
    const fit = () => fitInto(seat, context, shown);
    fit();
    // Measuring the seat in every frame would lay out the whole page each time.
    const sizes = new ResizeObserver(fit);
    sizes.observe(seat);
    return () => sizes.disconnect();
  }, [companion, isCloseUp]);

  useFrameLoop((_, nowMs) => {
    const context = canvas.current?.getContext("2d");
    if (context && companion?.isRepaintDue(nowMs)) companion.paintOnto(context, plays, nowMs);
  }, companion !== null);

  return (
    <>
      <img src={src} alt={alt} draggable={false} className={styles.portrait} data-stand-in={companion !== null} />
      {companion && <canvas ref={canvas} className={styles.live} data-person={companion.isPerson || undefined} />}
    </>
  );
}
