import { type ReactNode, useRef, useState } from "react";
import { PaidPictureQuestion } from "./paid-picture-question";

export interface PaidPictureGuard {
  /** The photo screen tells whether it waits for a picture that is paid for, or holds one. */
  setAtStake(isAtStake: boolean): void;
  /**
   * Does at once what would throw the picture away, or asks first while there is one. Leaving the screen or its window
   * doesn't: the picture is shown again there.
   */
  beforeDiscarding(discard: () => void): void;
}

/** For the page around a photo screen. Render `question`. */
export function usePaidPictureGuard(): { guard: PaidPictureGuard; question: ReactNode } {
  const hasStake = useRef(false);
  const [asked, setAsked] = useState<{ discard(): void } | null>(null);
  const [guard] = useState<PaidPictureGuard>(() => ({
    setAtStake(isAtStake) {
      hasStake.current = isAtStake;
    },
    beforeDiscarding: (discard) => (hasStake.current ? setAsked({ discard }) : discard()),
  }));

  const close = () => setAsked(null);
  const discard = () => {
    close();
    asked?.discard();
  };
  return { guard, question: asked && <PaidPictureQuestion onKeep={close} onDiscard={discard} /> };
}
