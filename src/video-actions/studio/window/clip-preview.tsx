/*
 * Plays the chosen clip in a muted video element and confines it to the trim held in the studio's
 * state. Effects load the file and seek whenever a pin moves, while the element's own events keep
 * isPlaying, and with it the button, in step with what it really does.
 */
import { type CSSProperties, useEffect, useRef, useState } from "react";
import { Button } from "../../../ui/button";
import { videoTexts } from "../../playback/video-texts";
import { expectedBounds } from "../../review/action-review";
import { studioTexts } from "../studio-texts";
import { actionSettingsOf, trimOf } from "./action-maker";
import type { UltraVideoFileInfo } from "./read-clip";
import styles from "./studio-stage.module.css";
import type { StudioCharacter } from "./studio-state";
import { useStudio } from "./use-studio";

const percent = (share: number) => `${100 * share}%`;

/** The user's clip as it is, played within its trim. An outline shows where the review expects the character. */
export function ClipPreview({ clip, character }: { clip: UltraVideoFileInfo; character: StudioCharacter }) {
  const { state, say } = useStudio();
  const player = useRef<HTMLVideoElement>(null);
  const [isPlaying, setPlaying] = useState(false);
  // Without a trim the whole clip is played, from 0 to its duration.
  const { startSeconds = 0, endSeconds = clip.duration } = trimOf(state)?.trim ?? {};

  // An object URL keeps the file alive until it is revoked, so each one is released when the clip
  // changes or the preview goes.
  useEffect(() => {
    const address = URL.createObjectURL(clip.file);
    player.current!.src = address;
    return () => URL.revokeObjectURL(address);
  }, [clip]);

  // The frame at the pin that was moved last is shown; at first, the start's.
  useEffect(() => {
    player.current!.currentTime = endSeconds;
  }, [endSeconds]);
  // Must stay after the effect for the end: on mounting both run in this order, and the later seek
  // wins.
  useEffect(() => {
    player.current!.currentTime = startSeconds;
  }, [startSeconds]);

  function play(video: HTMLVideoElement): void {
    // With a trim from 2 to 5 seconds, a player at 5 starts again from 2, while one paused at 3.2
    // goes on from there.
    if (video.currentTime >= endSeconds) video.currentTime = startSeconds;
    // The promise is rejected if playback can't start or is interrupted, and the button must then
    // offer to play again.
    video.play().catch(() => setPlaying(false));
  }

  function keepWithinTrim(video: HTMLVideoElement): void {
    // Seeking fires this event too. Without the check of isPlaying, showing the end's frame in a
    // paused player would jump straight back to the start.
    if (!isPlaying || video.currentTime < endSeconds) return;
    video.currentTime = startSeconds;
    if (actionSettingsOf(state).loop) play(video);
    else video.pause();
  }

  const aspect = clip.width / clip.height;
  const { x, y, width, height } = expectedBounds(character, aspect);
  return (
    <div className={styles.monitor} style={{ "--aspect": aspect } as CSSProperties}>
      <video
        ref={player}
        muted
        onPlay={() => setPlaying(true)}
        onPause={() => setPlaying(false)}
        onTimeUpdate={({ currentTarget }) => keepWithinTrim(currentTarget)}
      />
      <span style={{ left: percent(x), top: percent(y), width: percent(width), height: percent(height) }} />
      <Button size="small" onClick={() => (isPlaying ? player.current?.pause() : play(player.current!))}>
        {say(isPlaying ? videoTexts.pause : studioTexts.play)}
      </Button>
    </div>
  );
}
