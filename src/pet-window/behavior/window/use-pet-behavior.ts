/*
 * Ties a PetBehavior to the life of a React component. The first effect builds it with the
 * window's bridges as its host and feeds it keys and speech events; the second passes on the
 * automatic setting. The host reports facing and travel back through state setters, which makes
 * the component render, while the returned commands reach the current behavior through a ref.
 */
import { useEffect, useMemo, useRef, useState } from "react";
import { menuChannels, presenceChannels } from "../../../companions/channels";
import type { AnimationState } from "../../../rig/clips/clip";
import type { AnimationEngine } from "../../../rig/engine/animation-engine";
import { shellChannels } from "../../../shell/channels";
import { bridgeFor } from "../../../shell/window/bridge-access";
import { displayClock } from "../../../shell/window/display-clock";
import type { PetInteraction } from "../../canvas/pointer-gestures";
import { isArrowKey, type WalkFacing } from "../arrow-walk";
import { PetBehavior } from "../pet-behavior";
import { isEditableElement, takesSpaceKey } from "./key-targets";

interface PetBehaviorSettings {
  enabled?: boolean;
  automaticBehaviorEnabled?: boolean;
}

function listenToKeys(behavior: PetBehavior, signal: AbortSignal): void {
  const onKeyDown = (event: KeyboardEvent) => {
    const { code, target, altKey, ctrlKey, metaKey } = event;
    if (metaKey) {
      // macOS reports no key's release while Command is down.
      behavior.stopWalking();
    } else if (isArrowKey(code) && !altKey && !ctrlKey && !isEditableElement(target)) {
      event.preventDefault();
      behavior.pressArrow(code);
    } else if (code === "Space" && !takesSpaceKey(target)) {
      event.preventDefault();
      // Only after preventDefault, so that a held Space doesn't scroll the page although it opens
      // the menu just once.
      if (event.repeat) return;
      // The menu takes the keyboard, so the release of an arrow key would never arrive.
      behavior.stopWalking();
      bridgeFor(menuChannels).showSpaceMenu();
    }
  };
  const onKeyUp = (event: KeyboardEvent) => {
    // A release counts only if the behavior held that key; others, such as those of arrows pressed
    // in a text field, keep their default action.
    if (isArrowKey(event.code) && behavior.releaseArrow(event.code)) event.preventDefault();
  };
  addEventListener("keydown", onKeyDown, { signal });
  addEventListener("keyup", onKeyUp, { signal });
  addEventListener("blur", () => behavior.stopWalking(), { signal });
  document.addEventListener("visibilitychange", () => document.hidden && behavior.stopWalking(), { signal });
}

/** Runs the companion's behavior on this window's keyboard and bridge. It does nothing unless `enabled`. */
export function usePetBehavior(
  engine: AnimationEngine,
  { enabled = true, automaticBehaviorEnabled = true }: PetBehaviorSettings = {},
) {
  // Null while disabled, before the first effect has run and after its cleanup; commands given
  // then do nothing.
  const running = useRef<PetBehavior | null>(null);
  const [facing, onLocomotionFacingChange] = useState<WalkFacing>();
  const [isTravelling, onTravelChange] = useState(false);

  useEffect(() => {
    if (!enabled) return;
    const { walkWindow, quitApp } = bridgeFor(shellChannels);
    const { showContextMenu } = bridgeFor(menuChannels);
    const host = { walkWindow, quitApp, showContextMenu, onLocomotionFacingChange, onTravelChange };
    const behavior = new PetBehavior({ engine, clock: displayClock, random: Math.random, host });
    const listening = new AbortController();
    listenToKeys(behavior, listening.signal);
    const stopHearing = bridgeFor(presenceChannels).onCompanionSpeech(() => behavior.wake());
    running.current = behavior;
    // The ref is cleared and the listeners are removed before the behavior stops, so nothing can
    // start one of its timers again afterwards.
    return () => {
      running.current = null;
      listening.abort();
      stopHearing();
      behavior.stop();
    };
  }, [engine, enabled]);

  // A change of `engine` or `enabled` creates a new behavior, which needs the setting too.
  useEffect(() => {
    // Effects run in the order they are declared, so the one above has already filled the ref. A
    // new PetBehavior starts with automatic behavior off and wouldn't sleep without this call.
    running.current?.setAutomaticBehavior(automaticBehaviorEnabled);
  }, [engine, enabled, automaticBehaviorEnabled]);

  // Made once and reading the ref at call time, so the functions keep their identity when the
  // engine changes and can stand in dependency lists.
  const commands = useMemo(
    () => ({
      handleInteraction: (interaction: PetInteraction) => running.current?.handleInteraction(interaction),
      triggerAnimation: (state: AnimationState) => running.current?.triggerAnimation(state),
      wake: () => running.current?.wake(),
    }),
    [],
  );
  return { ...commands, facing, isTravelling };
}
