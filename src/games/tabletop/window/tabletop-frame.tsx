import type { ReactNode } from "react";
import type { GameSheet } from "../../kit/art/game-art";
import { GAME_STAGE_ART } from "../../kit/art/stage-art";
import type { GameOutcome } from "../../kit/game-props";
import { FittedStage } from "../../kit/window/fitted-stage";
import { GameFrame, type KeyHint, ScoreSlot } from "../../kit/window/game-frame";
import { TABLETOP_LABELS } from "../labels";
import type { Side } from "../tabletop-rules";
import type { Portraits } from "./players";
import styles from "./tabletop-frame.module.css";
import type { TabletopControls } from "./use-tabletop-match";

const CLOTHS = { rps: "teal", gomoku: "scarf", dice: "plum" } as const;

/** The backdrops have two pixels for each of the stage's units. */
const PIXELS_PER_UNIT = 2;

interface TabletopFrameProps {
  game: keyof typeof CLOTHS;
  controls: TabletopControls;
  portraits: Portraits;
  /** Loaded ahead, because each is on the screen for less than a second. */
  sheets: readonly GameSheet[];
  score: Readonly<Record<Side, number>>;
  /** Whose turn it is, in a game that has turns. */
  turn?: Side;
  roundLabel: ReactNode;
  status: ReactNode;
  hints: readonly KeyHint[];
  phase: string;
  roundOutcome: GameOutcome | null;
  /** Brings up the result card. */
  matchOutcome: GameOutcome | null;
  children: ReactNode;
}

/** The screen of a tabletop game. On its stage 1em is 16 units, so everything there scales with the window. */
export function TabletopFrame(props: TabletopFrameProps) {
  const { game, controls, portraits, sheets, score, turn, roundLabel, status, hints, matchOutcome } = props;
  const backdrop = GAME_STAGE_ART[game];
  const slotOf = (side: Side) => (
    <ScoreSlot
      label={TABLETOP_LABELS.sides[side]}
      value={score[side]}
      cloth={side === "player" ? "honey" : "teal"}
      active={turn === side}
    />
  );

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
      result={matchOutcome && { outcome: matchOutcome, detail: status, compact: true }}
      data-testid={`${game}-game`}
      data-game-paused={controls.paused}
      data-game-phase={props.phase}
      data-round-outcome={props.roundOutcome ?? "waiting"}
      data-match-winner={{ win: "player", loss: "pet", draw: "none" }[matchOutcome ?? "draw"]}
      data-reduced-motion={controls.pace.reducedMotion}
      data-sound-enabled={controls.audio.enabled}
      data-last-sound-event={controls.audio.lastEvent}
    >
      <FittedStage
        width={backdrop.width / PIXELS_PER_UNIT}
        height={backdrop.height / PIXELS_PER_UNIT}
        className={styles.stage}
        data-game={game}
        data-paused={controls.paused}
        inert={controls.paused}
      >
        <img className={styles.backdrop} src={backdrop.src} alt="" draggable={false} />
        {sheets.map(({ id, src }) => (
          <img key={id} src={src} alt="" hidden />
        ))}
        {props.children}
        <p className={styles.banner} role="status" data-over={Boolean(matchOutcome)}>
          <b>{roundLabel}</b>
          <span>{status}</span>
        </p>
      </FittedStage>
    </GameFrame>
  );
}
