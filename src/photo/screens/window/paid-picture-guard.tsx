import { type ReactNode, useRef, useState } from "react";
import { useLocalizedMessages } from "../../../shell/window/desktop-i18n";
import { reportUnsaved } from "../../../shell/window/report-unsaved";
import { Question } from "../../../ui/question";
import { paidPictureTexts } from "../texts/paid-picture-texts";

export interface PaidPictureGuard {
  /** The photo screen tells whether it holds a picture that has been paid for, or waits for one. */
  setAtStake(isAtStake: boolean): void;
  /** Does at once what would end the work on the photo, or asks first while a picture is at stake. */
  beforeDiscarding(discard: () => void): void;
}

/** For the page around a photo screen, whose own controls lead away from it too. Render `question`. */
export function usePaidPictureGuard(): { guard: PaidPictureGuard; question: ReactNode } {
  const words = useLocalizedMessages(paidPictureTexts);
  const isAtStake = useRef(false);
  const [asked, setAsked] = useState<{ discard(): void } | null>(null);
  const [guard] = useState<PaidPictureGuard>(() => ({
    setAtStake(value) {
      isAtStake.current = value;
      reportUnsaved("paid-picture", value);
    },
    beforeDiscarding: (discard) => (isAtStake.current ? setAsked({ discard }) : discard()),
  }));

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
  return { guard, question };
}
