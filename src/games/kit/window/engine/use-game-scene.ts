import { useEffect, useEffectEvent, useRef, useState } from "react";
import type { GameScene } from "./game-scene";
import { mountScene } from "./mount-scene";

/**
 * Runs one scene for as long as the screen is open, in the `FittedStage` that gets `stageRef`. `create` is called once,
 * so the callbacks that it gives the scene must stay valid; to begin with another scene, give the screen a new key.
 * Only the companion's portrait may come later.
 */
export function useGameScene<Scene extends GameScene>(create: () => Scene, portrait: string | null = null) {
  const stageRef = useRef<HTMLDivElement>(null);
  const [scene, setScene] = useState<Scene | null>(null);
  const [paused, setPaused] = useState(false);
  const createScene = useEffectEvent(create);
  useEffect(() => {
    if (!stageRef.current) return;
    const created = createScene();
    created.onPausedChange = setPaused;
    setScene(created);
    return mountScene(stageRef.current, created);
  }, []);
  useEffect(() => scene?.showPortrait(portrait), [scene, portrait]);
  return { stageRef, scene, paused };
}
