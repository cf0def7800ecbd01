import { useEffect, useState } from "react";
import { onFocusLoss } from "./focus-loss";

/** The pause of a game that is no engine scene. Losing the focus pauses; a game that is not `running` never is paused. */
export function useGamePause(running: boolean): [paused: boolean, setPaused: (paused: boolean) => void] {
  const [paused, setPaused] = useState(false);
  if (paused && !running) setPaused(false);
  useEffect(() => (running ? onFocusLoss(() => setPaused(true)) : undefined), [running]);
  return [paused && running, setPaused];
}
