import { type CSSProperties, type ReactNode, useId } from "react";
import { LOOKS } from "../../../../actions/faces/looks";
import { useLocalizedMessages } from "../../../../shell/window/desktop-i18n";
import { Button } from "../../../../ui/button";
import { Card, type Cloth } from "../../../../ui/card";
import { classNames } from "../../../../ui/class-names";
import type { CompanionRole } from "../../companion-role";
import { GAME_FRAME_TEXTS } from "../../frame-texts";
import type { GameOutcome } from "../../game-props";
import { Verbatim } from "../verbatim";
import styles from "./cards.module.css";
import type { RestartControl } from "./frame-controls";
import { KeyCap } from "./key-hints";
import { Rosette } from "./rosette";
import { useCardFocus } from "./use-card-focus";

export interface GameResult {
  /** A plain word for the outcome if left out. */
  title?: ReactNode;
  /** One line: the score, or why the match ended. */
  detail?: ReactNode;
  /** Anything more, above the buttons. */
  children?: ReactNode;
  /** The player's picture, in a game whose opponent is the companion. */
  player?: string;
  /** The main button in other words than "Play again", in the current locale. */
  again?: string;
  /** Buttons beside it. */
  actions?: ReactNode;
  /** A low strip without a veil, where the final position should stay in sight. */
  compact?: boolean;
}

const CLOTHS: Record<GameOutcome, Cloth> = { win: "honey", loss: "plum", draw: "teal" };

const ROLES: Record<GameOutcome, CompanionRole> = {
  win: { state: "cheer", every: 1900 },
  loss: { state: "skeletalIdle", look: LOOKS.sulking },
  draw: { state: "skeletalIdle", look: LOOKS.sheepish, arms: [0.3, 0.3] },
};

/** A player who is still hammering Space must not start the next match by it. */
const FOCUS_DELAY_MS = 1000;

const SCRAP_CLOTHS: readonly Cloth[] = ["honey", "scarf", "teal", "plum", "honey"];
const SCRAPS = Array.from({ length: 40 }, (_, index) => ({
  index,
  cloth: SCRAP_CLOTHS[index % SCRAP_CLOTHS.length],
  style: { "--across": ((index * 17) % 40) / 20 - 1, "--lift": ((index * 7) % 11) / 10 } as CSSProperties,
}));

interface ResultCardProps extends GameResult {
  outcome: GameOutcome;
  portrait?: string | null;
  restart?: RestartControl;
}

export function ResultCard(card: ResultCardProps) {
  const { outcome, title, detail, children, player, again, actions, compact, portrait, restart } = card;
  const texts = useLocalizedMessages(GAME_FRAME_TEXTS);
  const restartButton = useCardFocus(FOCUS_DELAY_MS);
  const titleId = useId();
  return (
    <div
      className={classNames(styles.veil, styles.result, compact && styles.compact)}
      data-testid="game-result-card"
      data-outcome={outcome}
    >
      {outcome === "win" &&
        SCRAPS.map(({ index, cloth, style }) => (
          <i key={index} data-cloth={cloth} className={styles.scrap} style={style} />
        ))}
      <Card role="dialog" aria-labelledby={titleId} className={styles.card}>
        <div data-cloth={CLOTHS[outcome]} className={styles.emblem}>
          <Rosette portrait={player ?? portrait} plays={player ? undefined : ROLES[outcome]} />
        </div>
        <div className={styles.words}>
          <h2 id={titleId}>{title ?? <Verbatim>{texts[outcome]}</Verbatim>}</h2>
          {detail && <p>{detail}</p>}
        </div>
        {children}
        <div className={styles.actions}>
          {restart && (
            <Button ref={restartButton} tone="primary" data-runtime-i18n-ignore="true" onClick={restart.run}>
              {again ?? restart.label} <KeyCap>R</KeyCap>
            </Button>
          )}
          {actions}
        </div>
      </Card>
    </div>
  );
}
