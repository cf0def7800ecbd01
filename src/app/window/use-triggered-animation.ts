import { useEffect, useEffectEvent, useRef } from "react";
import { actionChannels } from "../../companions/channels";
import type { AnimationState } from "../../rig/clips/clip";
import { bridgeFor } from "../../shell/window/bridge-access";

/**
 * Plays what menus and friends ask of the companion. While nobody can see it, the last thing asked waits until it is
 * back: the friend has been told that it arrived.
 */
export function useTriggeredAnimation(play: (state: AnimationState) => void, isAway: boolean): void {
  const waiting = useRef<AnimationState>(null);

  const playOrKeep = useEffectEvent((state: AnimationState) => {
    // The farewell ends the application, whether it is seen or not.
    if (isAway && state !== "exit") waiting.current = state;
    else play(state);
  });
  useEffect(() => bridgeFor(actionChannels).onTriggerAnimation((state) => playOrKeep(state)), []);

  useEffect(() => {
    if (isAway || !waiting.current) return;
    play(waiting.current);
    waiting.current = null;
  }, [isAway, play]);
}
