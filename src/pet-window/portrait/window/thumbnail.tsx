import { useEffect, useEffectEvent, useRef } from "react";
import { logFor } from "../../../shell/log";
import styles from "./thumbnail.module.css";

const log = logFor("pet");

/** The repaint of an existing picture waits this long, so that a drag costs the live preview no frames. */
const REPAINT_DELAY_MS = 220;
const MAX_PIXEL_RATIO = 2;

type Paint = (context: CanvasRenderingContext2D) => void;

let lastTurn = Promise.resolve();

/** Pictures are painted one to a task, in the order in which they are ready. */
function takeTurn(): Promise<void> {
  lastTurn = lastTurn.then(() => new Promise((resolve) => setTimeout(resolve)));
  return lastTurn;
}

interface ThumbnailProps {
  /** Names all that the picture depends on; it is painted again when this changes. */
  subject: string;
  /** Loads what the picture needs, and returns what paints it in the canvas's pixels. */
  prepare(): Paint | Promise<Paint>;
}

/** A still picture that fills its box. The old one stays until the new one is painted. */
export function Thumbnail({ subject, prepare }: ThumbnailProps) {
  const element = useRef<HTMLCanvasElement>(null);

  const repaint = useEffectEvent(async (canvas: HTMLCanvasElement, signal: AbortSignal) => {
    const paint = await prepare();
    await takeTurn();
    const context = canvas.getContext("2d");
    if (signal.aborted || !context) return;
    const ratio = Math.min(MAX_PIXEL_RATIO, devicePixelRatio || 1);
    Object.assign(canvas, { width: canvas.clientWidth * ratio, height: canvas.clientHeight * ratio });
    paint(context);
    canvas.dataset.painted = "";
  });

  useEffect(() => {
    const canvas = element.current!;
    const current = new AbortController();
    const start = () => repaint(canvas, current.signal).catch((error) => log.warn("A picture is left blank:", error));
    const timer = setTimeout(start, "painted" in canvas.dataset ? REPAINT_DELAY_MS : 0);
    return () => {
      clearTimeout(timer);
      current.abort();
    };
  }, [subject]);

  return <canvas ref={element} aria-hidden className={styles.thumbnail} />;
}
