import { type ReactNode, useRef, useState } from "react";
import { useLocalizedMessages } from "../../../shell/window/desktop-i18n";
import { Question } from "../../../ui/question";
import { paidPictureTexts } from "../texts/paid-picture-texts";

export interface PaidPictureGuard {
  /** The photo screen tells whether it waits for a picture that is paid for, or holds one. */
  setAtStake(isAtStake: boolean): void;
  /**
   * Does at once what would throw the picture away, or asks first while there is one. Leaving the screen or its window
   * doesn't: the picture is shown again there.
   */
  beforeDiscarding(discard: () => void): void;
}

/** Asks before a paid picture goes. Render `question`. */
export function usePaidPictureQuestion(): { ask(discard: () => void): void; question: ReactNode } {
  const words = useLocalizedMessages(paidPictureTexts);
  const [asked, setAsked] = useState<{ discard(): void } | null>(null);
  const close = () => setAsked(null);
  const discard = () => {
    close();
    asked?.discard();
  };
  const question = asked && (
    <Question title={words.question} no={words.keep} yes={words.discard} onNo={close} onYes={discard}>
      {words.consequence}
    </Question>
  );
  return { ask: (discard) => setAsked({ discard }), question };
}

/** For the page around a photo screen. Render `question`. */
export function usePaidPictureGuard(): { guard: PaidPictureGuard; question: ReactNode } {
  const { ask, question } = usePaidPictureQuestion();
  const hasStake = useRef(false);
  const [guard] = useState<PaidPictureGuard>(() => ({
    setAtStake(isAtStake) {
      hasStake.current = isAtStake;
    },
    beforeDiscarding: (discard) => (hasStake.current ? ask(discard) : discard()),
  }));
  return { guard, question };
}
