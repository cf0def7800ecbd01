import { type ReactNode, useState } from "react";
import { useLocalizedMessages } from "../../../../shell/window/desktop-i18n";
import { Button } from "../../../../ui/button";
import { Dialog } from "../../../../ui/dialog";
import { GAME_FRAME_TEXTS } from "../../frame-texts";
import styles from "./cards.module.css";

/** All its texts are in the current locale. */
export interface MatchQuestion {
  title: string;
  note: string;
  /** The button that gives the match up. */
  answer: string;
  onAnswer(): void;
  /** More buttons. */
  choices?: ReactNode;
  /** Also asks once the match is decided, because a friend may be waiting for the next round. */
  isAskedAfterMatch?: boolean;
}

interface QuestionedMatch {
  isDecided: boolean;
  paused: boolean;
  onPausedChange?(paused: boolean): void;
}

/** Asks before a match is given up. Meanwhile the match waits, and then goes on if it ran before. Render `question`. */
export function useMatchQuestion({ isDecided, paused, onPausedChange }: QuestionedMatch) {
  const texts = useLocalizedMessages(GAME_FRAME_TEXTS);
  const [asked, setAsked] = useState<(MatchQuestion & { wasRunning: boolean }) | null>(null);

  function ask(question: MatchQuestion) {
    if (isDecided && !question.isAskedAfterMatch) return question.onAnswer();
    // The dialog takes the keyboard from the game, which then pauses as if the window had lost the focus.
    dispatchEvent(new Event("blur"));
    setAsked({ ...question, wasRunning: !paused && !isDecided });
  }
  function stay() {
    setAsked(null);
    if (asked?.wasRunning) onPausedChange?.(false);
  }

  const question = asked && (
    <div data-runtime-i18n-ignore="true">
      <Dialog title={asked.title} onClose={stay}>
        <p>{asked.note}</p>
        <div className={styles.answers}>
          {/* The dialog focuses its first button, so that one must do no harm. */}
          <Button tone="primary" onClick={stay}>
            {texts.keepPlaying}
          </Button>
          <Button data-testid="game-give-up" onClick={asked.onAnswer}>
            {asked.answer}
          </Button>
          {asked.choices}
        </div>
      </Dialog>
    </div>
  );
  return { ask, dismiss: () => setAsked(null), question };
}
