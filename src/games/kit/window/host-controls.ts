import { createContext, type ReactNode, type Ref } from "react";
import type { GameSettlement } from "../game-props";
import type { MatchQuestion } from "./frame/use-match-question";

/** What a frame offers the host while it is on the board. */
export interface MatchOnBoard {
  isDecided: boolean;
  /** Asks before the match is given up. Once it is decided, only a question that `isAskedAfterMatch` is asked. */
  ask(question: MatchQuestion): void;
}

/** What the host adds to every game's frame, which finds a place for each so that nothing overlaps. */
export interface HostControls {
  /** Under the title: one line, at most 18 pixels high. */
  badge?: ReactNode;
  /** At the right end of the header: at most 34 pixels high. */
  exit?: ReactNode;
  /** Between the header and the stage, which gives way to it. */
  strip?: ReactNode;
  match?: Ref<MatchOnBoard>;
  /** Called once for each match, as soon as it is decided. */
  onSettlement?(settlement: GameSettlement): void;
  /** Called with true when a match's end is shown, and with false when another match takes its place. */
  onOver?(isOver: boolean): void;
}

export const HostControlsContext = createContext<HostControls>({});

/** The host's note about a win. It is shown with the result card, so that it doesn't give the result away earlier. */
export const ResultNoticeContext = createContext<ReactNode>(null);
