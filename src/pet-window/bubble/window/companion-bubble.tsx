import { useEffect, useState } from "react";
import { presenceChannels } from "../../../companions/channels";
import type { AnimationEngine } from "../../../rig/engine/animation-engine";
import { logFor } from "../../../shell/log";
import { followPushedValue } from "../../../shell/pushed-value";
import { bridgeFor } from "../../../shell/window/bridge-access";
import { displayClock } from "../../../shell/window/display-clock";
import { BubbleTiming, NO_BUBBLE } from "../bubble-timing";

const log = logFor("pet");

type StatusBubble = typeof import("./status-bubble").StatusBubble;

const BUBBLE_FONT = '700 14px "Nunito Variable"';

/** Loads the bubble later, since the first frame shouldn't wait for its phrases in six languages. */
function useStatusBubble(): StatusBubble | null {
  const [component, setComponent] = useState<StatusBubble | null>(null);
  useEffect(() => {
    // Else the first words would change their shape before the user's eyes when their letters arrive.
    void document.fonts.load(BUBBLE_FONT).catch((error) => log.warn("The bubble's font is missing:", error));
    import("./status-bubble").then(
      ({ StatusBubble }) => setComponent(() => StatusBubble),
      (error) => log.error("The status bubble could not be loaded:", error),
    );
  }, []);
  return component;
}

/** Tells what the companion is saying and, if an engine moves it, what it is doing. A `notice` goes before both. */
export function CompanionBubble({ engine, notice }: { engine?: AnimationEngine; notice?: string | null }) {
  const StatusBubble = useStatusBubble();
  const [{ state, speech, visible }, setContent] = useState(NO_BUBBLE);

  useEffect(() => {
    const presence = bridgeFor(presenceChannels);
    const timing = new BubbleTiming(displayClock, setContent);
    engine?.setStateChangeCallback((next) => timing.showState(next));
    const subscriptions = [
      // The bubble may come after the words, as it does when a game ends.
      followPushedValue<string | null>(
        presence.getCompanionSpeech,
        presence.onCompanionSpeech,
        (text) => text !== null && timing.showSpeech(text),
        () => log.warn("What the companion is saying can't be read"),
      ),
      presence.onCompanionSpeechClear(() => timing.clearSpeech()),
    ];
    return () => {
      engine?.setStateChangeCallback();
      for (const unsubscribe of subscriptions) unsubscribe();
      timing.stop();
    };
  }, [engine]);

  return StatusBubble && <StatusBubble state={state} visible={visible || !!notice} companionText={notice ?? speech} />;
}
