import { useEffect, useState } from "react";
import { onFocusLoss } from "./focus-loss";

/** The pause of a game without an engine scene. While it is `running`, it is paused when the focus is lost. */
export function useGamePause(running: boolean): [paused: boolean, setPaused: (paused: boolean) => void] {
  const [paused, setPaused] = useState(false);
  if (paused && !running) setPaused(false);
  useEffect(() => (running ? onFocusLoss(() => setPaused(true)) : undefined), [running]);
  return [paused && running, setPaused];
}
