import type { ReactNode } from "react";
import { formatMessage } from "../../../shell/texts";
import { useLocalizedMessages } from "../../../shell/window/desktop-i18n";
import { Button } from "../../../ui/button";
import { Badge } from "../../../ui/card";
import { difficultyNames, gameHostTexts } from "../host-texts";
import type { AiDifficultyId } from "../session/ai-difficulty";
import styles from "./host.module.css";

/** The game's frame keeps that much of its top row free. */
function tellWidthToFrame(controls: HTMLElement): () => void {
  const board = controls.parentElement?.style;
  const watch = new ResizeObserver(() => board?.setProperty("--host-controls-width", `${controls.offsetWidth}px`));
  watch.observe(controls);
  return () => {
    watch.disconnect();
    board?.removeProperty("--host-controls-width");
  };
}

/** The host's corner of a running game: what it has to say, and the way out. */
export function HostControls({ onLeave, children }: { onLeave(): void; children: ReactNode }) {
  const words = useLocalizedMessages(gameHostTexts);
  return (
    <div ref={tellWidthToFrame} className={styles.controls} data-runtime-i18n-ignore="true">
      {children}
      <Button
        size="small"
        className={styles.leave}
        aria-label={words.leaveLabel}
        data-testid="desktop-game-leave"
        // A click must not take the keyboard from the game.
        onMouseDown={(event) => event.preventDefault()}
        onClick={onLeave}
      >
        × {words.leave}
      </Button>
    </div>
  );
}

export function DifficultyBadge({ difficulty }: { difficulty: AiDifficultyId }) {
  const words = useLocalizedMessages(gameHostTexts);
  const level = useLocalizedMessages(difficultyNames)[difficulty];
  return <Badge data-testid="desktop-game-ai-difficulty">{formatMessage(words.difficultyBadge, { level })}</Badge>;
}
