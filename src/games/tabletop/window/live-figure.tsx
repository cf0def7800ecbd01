/*
 * Shows the companion as a picture until its movements have loaded, then draws it on a canvas in
 * the same place. Loading sets the state that both mounts the canvas and starts the frame loop.
 * Each frame that is due fits the canvas to the parent element and then draws.
 */
import { useEffect, useRef, useState } from "react";
import { stageSizeAt } from "../../../pet-window/canvas/render-surface";
import { logFor } from "../../../shell/log";
import { resizeSurface } from "../../../shell/window/surface";
import type { CompanionRole } from "../../kit/companion-role";
import { pixelDensity } from "../../kit/window/canvas/hidpi-canvas";
import { LiveCompanion } from "../../kit/window/live-companion";
import { useFrameLoop } from "../../kit/window/use-frame-loop";
import styles from "./players.module.css";

const log = logFor("tabletop");

interface LiveFigureProps {
  /** The companion's portrait, which stands here until the companion can move. */
  src: string;
  alt: string;
  plays: CompanionRole;
}

/** The companion at the table, with its own movements and its own face. It stands as large as its portrait. */
export function LiveFigure({ src, alt, plays }: LiveFigureProps) {
  const canvas = useRef<HTMLCanvasElement>(null);
  const [companion, setCompanion] = useState<LiveCompanion | null>(null);
  // Runs once for each mounting. The cleanup releases the companion even if it is still loading.
  useEffect(() => {
    const arriving = new LiveCompanion("left");
    // A failure is only logged. The state stays null, so the picture remains and the frame loop
    // does not start.
    arriving.load(["cheer", "think"]).then(
      () => setCompanion(arriving.isReady ? arriving : null),
      (error) => log.warn("The companion plays as a picture", error),
    );
    return () => arriving.release();
  }, []);

  useFrameLoop((_, nowMs) => {
    const context = canvas.current?.getContext("2d");
    const seat = canvas.current?.parentElement;
    if (!companion?.isDue(nowMs) || !context || !seat) return;
    const { x, y, width, height } = companion.outline;
    // The smaller ratio keeps the whole outline inside the seat. An outline of 100 by 200 in a
    // seat of 150 by 200 gets scale 1, not 1.5.
    const scale = Math.min(seat.clientWidth / width, seat.clientHeight / height);
    const shown = stageSizeAt(scale);
    // The outline, not the canvas, is centered and stands on the seat's bottom edge. With x 20,
    // width 100, scale 1 and a seat 150 wide, left is 5 and the outline's middle falls at 75.
    Object.assign(context.canvas.style, {
      left: `${seat.clientWidth / 2 - (x + width / 2) * scale}px`,
      top: `${seat.clientHeight - (y + height) * scale}px`,
      width: `${shown.width}px`,
      height: `${shown.height}px`,
    });
    const density = pixelDensity();
    // Drawing has to follow this, because setting a canvas's size clears it.
    resizeSurface(context, {
      width: Math.round(shown.width * density),
      height: Math.round(shown.height * density),
    });
    companion.accompany(context, plays, nowMs);
  }, companion !== null);

  return (
    <>
      <img src={src} alt={alt} draggable={false} data-stand-in={companion !== null} />
      {companion && <canvas ref={canvas} className={styles.live} />}
    </>
  );
}
