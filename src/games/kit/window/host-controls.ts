import { createContext, type ReactNode } from "react";

/** What the host adds to every game's frame, which finds a place for each so that nothing overlaps. */
export interface HostControls {
  /** Under the title: one line, at most 18 pixels high. */
  badge?: ReactNode;
  /** At the right end of the header: at most 34 pixels high. */
  exit?: ReactNode;
  /** Between the header and the stage, which gives way to it. */
  strip?: ReactNode;
  /** Hears whether the match is over, after which nothing is lost by leaving. */
  onEndedChange?(isEnded: boolean): void;
}

export const HostControlsContext = createContext<HostControls>({});
