/*
 * Fits a tabletop game into the common game frame. The controls of the running match supply pause,
 * restart, sound and settlement, while the game itself supplies its scores, texts and pieces. The
 * outer frame gets the score slots and the result, and the stage inside it gets the banner and the
 * pieces. Both receive the same paused flag, so they stop together.
 */
import type { ReactNode } from "react";
import type { GameSheet } from "../../kit/art/game-art";
import type { GameOutcome } from "../../kit/game-props";
import { GameFrame, type KeyHint, ScoreSlot } from "../../kit/window/game-frame";
import { TABLETOP_LABELS } from "../tabletop-phrases";
import type { Side } from "../tabletop-rules";
import type { Portraits } from "./players";
import { TabletopStage } from "./tabletop-stage";
import type { TabletopControls } from "./use-tabletop-match";

/**
 * The keys are also the list of games that the frame accepts, through the type of `game`.
 */
const CLOTHS = { rps: "teal", gomoku: "scarf", dice: "plum" } as const;

interface TabletopFrameProps {
  game: keyof typeof CLOTHS;
  controls: TabletopControls;
  portraits: Portraits;
  /**
   * Passed on to the stage, which loads them before they are needed.
   */
  sheets: readonly GameSheet[];
  score: Readonly<Record<Side, ReactNode>>;
  /** Whose turn it is, in a game that has turns. */
  turn?: Side;
  roundLabel: ReactNode;
  /**
   * Appears twice, in the stage's banner and as the detail of the result.
   */
  status: ReactNode;
  hints: readonly KeyHint[];
  phase: string;
  /**
   * Null while the round is open, which the frame's data attribute shows as "waiting".
   */
  roundOutcome: GameOutcome | null;
  /** Brings up the result card. */
  matchOutcome: GameOutcome | null;
  children: ReactNode;
}

/** The screen of a tabletop game. */
export function TabletopFrame(props: TabletopFrameProps) {
  const { game, controls, portraits, sheets, score, turn, roundLabel, status, hints, matchOutcome } = props;
  // In a game without turns `turn` is undefined and matches neither side, so no slot is marked
  // active.
  const slotOf = (side: Side) => (
    <ScoreSlot
      label={TABLETOP_LABELS.sides[side]}
      value={score[side]}
      cloth={side === "player" ? "honey" : "teal"}
      active={turn === side}
    />
  );

  // The data attributes expose the match's state on the element. The winner reads "none" both for
  // a draw and for a match that is not yet decided, so it cannot tell these apart.
  return (
    <GameFrame
      game={game}
      cloth={CLOTHS[game]}
      status={
        <>
          {slotOf("player")}
          {slotOf("pet")}
        </>
      }
      hints={hints}
      audio={controls.audio}
      portrait={portraits.pet}
      paused={controls.paused}
      onPausedChange={controls.setPaused}
      onRestart={controls.restart}
      settlement={controls.settlement}
      result={{ detail: status, player: portraits.player, compact: true }}
      data-testid={`${game}-game`}
      data-game-paused={controls.paused}
      data-game-phase={props.phase}
      data-round-outcome={props.roundOutcome ?? "waiting"}
      data-match-winner={{ win: "player", loss: "pet", draw: "none" }[matchOutcome ?? "draw"]}
      data-reduced-motion={controls.pace.reducedMotion}
      data-sound-enabled={controls.audio.enabled}
      data-last-sound-event={controls.audio.lastEvent}
    >
      <TabletopStage
        game={game}
        sheets={sheets}
        paused={controls.paused}
        roundLabel={roundLabel}
        status={status}
        isOver={Boolean(matchOutcome)}
      >
        {props.children}
      </TabletopStage>
    </GameFrame>
  );
}
