import { useEffect, useMemo, useState, useSyncExternalStore } from "react";
import { type AudioStatus, GameAudio } from "./game-audio";

/** The record changes with every sound; its actions stay the same for as long as the screen is open. */
export type TabletopAudioHandle = AudioStatus &
  Pick<GameAudio, "play" | "playTones" | "setPaused" | "stopAll" | "toggle">;

/** The sound of a game screen. Pass the user's wish for reduced motion as `brief`. */
export function useTabletopAudio(brief = false): TabletopAudioHandle {
  const [audio] = useState(() => new GameAudio());
  useEffect(() => {
    audio.brief = brief;
  }, [audio, brief]);
  useEffect(() => () => audio.close(), [audio]);
  const status = useSyncExternalStore(audio.subscribe, audio.getStatus);
  return useMemo(() => {
    const { play, playTones, setPaused, stopAll, toggle } = audio;
    return { ...status, play, playTones, setPaused, stopAll, toggle };
  }, [audio, status]);
}
