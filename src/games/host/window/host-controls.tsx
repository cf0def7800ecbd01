/*
 * Provides the leave button and the difficulty badge that the host hands to a running game. Both
 * take their words from the current locale themselves, and both are marked to be ignored by the
 * runtime translation.
 */
import { formatMessage } from "../../../shell/texts";
import { useLocalizedMessages } from "../../../shell/window/desktop-i18n";
import { Button } from "../../../ui/button";
import { Badge } from "../../../ui/card";
import { difficultyNames, gameHostTexts } from "../host-texts";
import type { AiDifficultyId } from "../session/ai-difficulty";
import styles from "./host.module.css";

/**
 * Asks nothing itself: `onLeave` runs on the click, so a question to the player has to come from
 * the caller.
 */
export function LeaveButton({ onLeave }: { onLeave(): void }) {
  const words = useLocalizedMessages(gameHostTexts);
  return (
    <Button
      size="small"
      className={styles.leave}
      aria-label={words.leaveLabel}
      data-testid="desktop-game-leave"
      data-runtime-i18n-ignore="true"
      // A click must not take the keyboard from the game.
      onMouseDown={(event) => event.preventDefault()}
      onClick={onLeave}
    >
      × {words.leave}
    </Button>
  );
}

export function DifficultyBadge({ difficulty }: { difficulty: AiDifficultyId }) {
  const words = useLocalizedMessages(gameHostTexts);
  // Picks the locale's names first and then the level, which fills `{level}` in the badge's text.
  const level = useLocalizedMessages(difficultyNames)[difficulty];
  return (
    <Badge data-testid="desktop-game-ai-difficulty" data-runtime-i18n-ignore="true">
      {formatMessage(words.difficultyBadge, { level })}
    </Badge>
  );
}
