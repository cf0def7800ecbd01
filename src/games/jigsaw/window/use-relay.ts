/*
 * Each frame feeds the player's input and the elapsed time into the relay, while effects pause it
 * on loss of focus and store its progress. Changes are functions of the latest relay, so several
 * in one frame build on each other.
 */
import { useEffect, useEffectEvent, useRef, useState } from "react";
import { onFocusLoss } from "../../kit/window/focus-loss";
import { useFrameLoop } from "../../kit/window/use-frame-loop";
import { useInputRouter } from "../../kit/window/use-input-router";
import { DirectionRepeat } from "../direction-repeat";
import { placedCount } from "../jigsaw-rules";
import { advanceRelay, beginRelay, type Helper, handleJigsawPrimary, pauseRelay, putBack, steer } from "../relay";
import type { SavedJigsaw } from "../saved-jigsaw";
import { storeJigsaw } from "./stored-jigsaw";

const TICK_MS = 100;

/** Plays one jigsaw from the keyboard or a gamepad and by the clock, and keeps it stored. */
export function useRelay({ picture, state: start }: SavedJigsaw, helper: Helper) {
  const [relay, change] = useState(() => beginRelay(start));
  const [isPeeking, setPeeking] = useState(false);
  const [repeat] = useState(() => new DirectionRepeat());
  const router = useInputRouter();
  const untickedMs = useRef(0);
  const { state } = relay;

  useEffect(() => onFocusLoss(() => change((now) => pauseRelay(now, true))), []);

  useFrameLoop((elapsedMs, nowMs) => {
    const frame = router.current?.sampleFrame();
    if (!frame) return;
    const { moveX, moveY, primaryPressed, secondaryPressed, abilityHeld } = frame.players.p1;
    if (repeat.acts(moveX, moveY, nowMs)) change((now) => steer(now, moveX, moveY));
    if (secondaryPressed) change(putBack);
    // Comes after the put-back, so with both pressed in one frame the primary action meets an
    // empty hand.
    if (primaryPressed) change(handleJigsawPrimary);
    setPeeking(abilityHeld && state.phase === "playing");

    // Only playing time counts. Frames of 16 ms add up to a tick at the seventh, which passes on
    // the full 112 ms, so nothing is lost to rounding.
    untickedMs.current += state.phase === "playing" ? elapsedMs : 0;
    const tickMs = untickedMs.current;
    if (tickMs < TICK_MS) return;
    untickedMs.current = 0;
    change((now) => advanceRelay(now, tickMs, helper));
  });

  const store = useEffectEvent(() => storeJigsaw({ picture, state }));
  // Changes with the phase, the placed count or the whole second, which limits writing to about
  // once a second between placements.
  const worthStoring = `${state.phase} ${placedCount(state)} ${Math.floor(state.elapsedMs / 1000)}`;
  useEffect(() => store(), [worthStoring]);

  return { relay, change, isPeeking };
}
