/*
 * Shows the player which sound and key belong to each action, and what the microphone is picking
 * up. The map follows the order of the duel's actions and draws each sound from its own line. The
 * card depends on values that change all the time, the loudness and the match's notice, so it is
 * kept apart from the memoised map.
 */
import { type CSSProperties, memo } from "react";
import { useLocalizedMessages } from "../../../shell/window/desktop-i18n";
import { KeyCap } from "../../kit/window/frame/key-hints";
import { LISTENER_LABELS } from "../bark-duel-phrases";
import { actionTexts, gestureTexts } from "../duel-texts";
import type { Notice } from "../notices";
import { DUEL_ACTIONS, type DuelAction } from "../rules/duel-state";
import { DUEL_KEYS } from "./use-duel";
import type { ListenerStatus } from "./use-duel-voice";
import styles from "./voice-strip.module.css";
import { Words } from "./words";

/** Each sound as a line of yarn: time runs to the right, and pitch upwards. */
const GESTURE_LINES: Readonly<Record<DuelAction, string>> = {
  attack: "M10 10h8",
  defend: "M4 16q2.5-3 5 0t5 0 5 0 5 0",
  "move-left": "M5 16q11 0 17-12",
  "move-right": "M5 4q6 12 17 12",
  jump: "M2 15q4-10 12-10t12 6",
  combo: "M3 10h3m6.5 0h3m6.5 0h3",
  skill: "M3 9v2m5.5-6v10M14 2v16m5.5-12v8M25 9v2",
};

/** Every action with its key and its sound; those that the player has tried are ticked. */
export const VoiceMap = memo(function VoiceMap({ learned }: { learned?: ReadonlySet<DuelAction> }) {
  // The memo around this component compares the learned set by identity. A newly tried action
  // needs a new set to be ticked; adding to the old one would not cause a render.
  const [actions, gestures] = [useLocalizedMessages(actionTexts), useLocalizedMessages(gestureTexts)];
  return (
    <ul className={styles.map}>
      {DUEL_ACTIONS.map((action) => (
        <li key={action} data-action={action} data-learned={learned?.has(action)}>
          <b>
            <KeyCap>{DUEL_KEYS[action].replace("Key", "")}</KeyCap>
            {actions[action]}
          </b>
          <span>
            <svg viewBox="0 0 28 20" aria-hidden="true">
              <path d={GESTURE_LINES[action]} />
            </svg>
            {gestures[action]}
          </span>
        </li>
      ))}
    </ul>
  );
});

interface ListenCardProps {
  listener: ListenerStatus;
  /** 1 is the loudness from which a sound counts. */
  loudness: number;
  /**
   * Stays a notice until Words renders it, so the match need not know the language.
   */
  status: Notice;
}

export function ListenCard({ listener, loudness, status }: ListenCardProps) {
  // Half the loudness, at most 1: a sound that just counts, at 1, fills half, and 2 or more fills
  // it all. The cast is needed because the type lacks custom properties.
  const level = { "--level": Math.min(1, loudness / 2).toFixed(1) } as CSSProperties;
  return (
    <p className={styles.listen} data-testid="duel-listener" data-status={listener}>
      <i style={level} />
      <b>{LISTENER_LABELS[listener]}</b>
      <Words of={status} />
    </p>
  );
}
