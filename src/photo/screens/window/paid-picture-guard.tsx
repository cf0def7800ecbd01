import { type ReactNode, useRef, useState } from "react";
import { useLocalizedMessages } from "../../../shell/window/desktop-i18n";
import { reportUnsaved } from "../../../shell/window/report-unsaved";
import { Question } from "../../../ui/question";
import { paidPictureTexts } from "../texts/paid-picture-texts";

export type PaidStake = "order" | "picture";

export interface PaidPictureGuard {
  /** The photo screen tells whether it waits for a picture that is being paid for, or holds one. */
  setAtStake(stake: PaidStake | null): void;
  /** Does at once what would end the work on this photo, or asks first while a picture is at stake. */
  beforeDiscarding(discard: () => void): void;
  /** The same for what only leads away from the screen: a picture that has come is shown again there. */
  beforeLeaving(leave: () => void): void;
}

/** For the page around a photo screen, whose own controls lead away from it too. Render `question`. */
export function usePaidPictureGuard(): { guard: PaidPictureGuard; question: ReactNode } {
  const words = useLocalizedMessages(paidPictureTexts);
  const stake = useRef<PaidStake | null>(null);
  const [asked, setAsked] = useState<{ discard(): void } | null>(null);
  const [guard] = useState<PaidPictureGuard>(() => ({
    setAtStake(value) {
      stake.current = value;
      reportUnsaved("paid-picture", value === "order");
    },
    beforeDiscarding: (discard) => (stake.current ? setAsked({ discard }) : discard()),
    beforeLeaving: (leave) => (stake.current === "order" ? setAsked({ discard: leave }) : leave()),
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
