import { useEffect, useMemo, useState } from "react";
import { useStore } from "../../../shell/window/use-store";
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
  const status = useStore(audio);
  return useMemo(() => {
    const { play, playTones, setPaused, stopAll, toggle } = audio;
    return { ...status, play, playTones, setPaused, stopAll, toggle };
  }, [audio, status]);
}
