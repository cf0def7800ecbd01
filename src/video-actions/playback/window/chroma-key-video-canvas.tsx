/*
 * Ties a hidden video element and a visible canvas to a player that lives as long as the clip's
 * settings stay the same. One effect builds the player and disposes of it, the other only suspends
 * or resumes it. The player reports back through its listener into state, which drives the button,
 * the clock and the failure mark. The screen outlives the players, so a new clip can dissolve in
 * over the picture of the last one.
 */
import { useEffect, useEffectEvent, useRef, useState } from "react";
import { withOneDecimal } from "../../../shell/decimals";
import { useDesktopI18n, useLocalizedMessages } from "../../../shell/window/desktop-i18n";
import { Button } from "../../../ui/button";
import { classNames } from "../../../ui/class-names";
import { Notices } from "../../../ui/notice";
import { videoTexts } from "../video-texts";
import { ChromaKeyPlayer, type VideoClip } from "./chroma-key-player";
import { ChromaKeyScreen } from "./chroma-key-screen";
import styles from "./chroma-key-video-canvas.module.css";

interface ChromaKeyVideoCanvasProps extends Omit<VideoClip, "autoPlay"> {
  autoPlay?: boolean;
  /** Set while nobody can see it. */
  paused?: boolean;
  /** Another number plays the same clip from its start. */
  take?: number;
  showControls?: boolean;
  className?: string;
  canvasClassName?: string;
  ariaLabel?: string;
  onEnded?(): void;
  onRenderError?(error: Error): void;
}

const CLOCK_STEP_SECONDS = 0.12;

/** A green-screen clip, played with the screen keyed out. It fills its container; the green itself never shows. */
export function ChromaKeyVideoCanvas(props: ChromaKeyVideoCanvasProps) {
  const {
    src,
    trimStart,
    trimEnd,
    loop,
    autoPlay = false,
    closeUp,
    paused = false,
    take,
    showControls = false,
  } = props;
  const messages = useLocalizedMessages(videoTexts);
  const { locale } = useDesktopI18n();
  const video = useRef<HTMLVideoElement>(null);
  const canvas = useRef<HTMLCanvasElement>(null);
  const screen = useRef<ChromaKeyScreen>(null);
  const player = useRef<ChromaKeyPlayer>(null);
  const [isPlaying, setPlaying] = useState(false);
  const [hasFailed, setFailed] = useState(false);
  const [seconds, setSeconds] = useState(0);

  // Read through an effect event, so that a change of the pause doesn't rebuild the player and
  // restart the clip.
  const isPaused = useEffectEvent(() => paused);
  const onEnded = useEffectEvent(() => props.onEnded?.());
  const onFailure = useEffectEvent((error: Error) => {
    setFailed(true);
    props.onRenderError?.(error);
  });
  const onFrame = useEffectEvent((now: number) => {
    // Spares a render per frame: with 1.00 on the clock, a frame at 1.08 is ignored and one at
    // 1.15 is shown. The absolute value lets a loop's jump backwards through.
    if (showControls && Math.abs(now - seconds) >= CLOCK_STEP_SECONDS) setSeconds(now);
  });

  useEffect(() => {
    if (!video.current || !canvas.current) return;
    setFailed(false);
    setPlaying(false);
    // The clock shows the larger of this and the trim's start, so a clip trimmed to 2 seconds
    // begins at 2.0.
    setSeconds(0);
    screen.current ??= new ChromaKeyScreen(canvas.current);
    const started = new ChromaKeyPlayer(
      video.current,
      screen.current,
      { src, trimStart, trimEnd, loop, autoPlay, closeUp },
      { onPlayingChange: setPlaying, onFrame, onEnded, onFailure },
    );
    // The effect below runs only when the pause changes, so a player built during a pause must be
    // told here.
    started.setSuspended(isPaused());
    player.current = started;
    // Detaches the old player's listeners before the next one takes over the same video element.
    return () => started.dispose();
  }, [src, trimStart, trimEnd, loop, autoPlay, closeUp, take]);
  useEffect(() => player.current?.setSuspended(paused), [paused]);

  return (
    <div className={classNames(styles.player, props.className)}>
      <video ref={video} className={styles.source} muted tabIndex={-1} aria-hidden />
      <canvas
        ref={canvas}
        className={classNames(styles.canvas, props.canvasClassName)}
        role="img"
        aria-label={props.ariaLabel ?? messages.preview}
        data-render-state={hasFailed ? "failed" : "ready"}
      />
      {showControls && hasFailed && <Notices error={messages.keyingFailed} />}
      {showControls && (
        <div className={styles.controls}>
          <Button size="small" disabled={hasFailed} onClick={() => player.current?.togglePlayback()}>
            {isPlaying ? messages.pause : messages.play}
          </Button>
          <span>{`${withOneDecimal(Math.max(trimStart, seconds), locale)}s / ${withOneDecimal(trimEnd, locale)}s`}</span>
        </div>
      )}
    </div>
  );
}
