import { type CSSProperties, useEffect, useRef } from "react";
import { expectedBounds } from "../../review/action-review";
import { trimOf } from "./action-maker";
import type { UltraVideoFileInfo } from "./read-clip";
import styles from "./studio-stage.module.css";
import type { StudioCharacter } from "./studio-state";
import { useStudio } from "./use-studio";

const percent = (share: number) => `${100 * share}%`;

/** The user's clip as it is, played within its trim. An outline shows where the review expects the character. */
export function ClipPreview({ clip, character }: { clip: UltraVideoFileInfo; character: StudioCharacter }) {
  const { state } = useStudio();
  const player = useRef<HTMLVideoElement>(null);
  const { startSeconds = 0, endSeconds = clip.duration } = trimOf(state)?.trim ?? {};

  useEffect(() => {
    const address = URL.createObjectURL(clip.file);
    player.current!.src = address;
    return () => URL.revokeObjectURL(address);
  }, [clip]);

  useEffect(() => {
    player.current!.currentTime = startSeconds;
  }, [startSeconds]);

  function keepWithinTrim(video: HTMLVideoElement): void {
    if (video.currentTime < endSeconds) return;
    video.currentTime = startSeconds;
    if (!state.loop) video.pause();
  }

  const aspect = clip.width / clip.height;
  const { x, y, width, height } = expectedBounds(character, aspect);
  return (
    <div className={styles.monitor} style={{ "--aspect": aspect } as CSSProperties}>
      <video
        ref={player}
        muted
        controls
        controlsList="nodownload nofullscreen noplaybackrate noremoteplayback"
        disablePictureInPicture
        loop={state.loop}
        onTimeUpdate={({ currentTarget }) => keepWithinTrim(currentTarget)}
      />
      <span style={{ left: percent(x), top: percent(y), width: percent(width), height: percent(height) }} />
    </div>
  );
}
